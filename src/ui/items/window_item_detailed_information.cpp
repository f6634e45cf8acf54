/*
 * Shows one item, which must not be null, and calls back, if asked to, when the window is
 * destroyed.
 */
#include "ui/items/window_item_detailed_information.h"

namespace morva {

void WindowItemDetailedInformation::SetTransmitData(const WindowTransmitData& data) {
  _onDestroyCallBack = data.OnDestroyCallBack;
  _item->show(*data.Item);
}

void WindowItemDetailedInformation::onDestroy() {
  UIHierarchyWindow::onDestroy();
  if (_onDestroyCallBack) _onDestroyCallBack();
}

}  // namespace morva
