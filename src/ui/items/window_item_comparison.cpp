/*
 * Fills the two sheets; neither item may be null.
 */
#include "ui/items/window_item_comparison.h"

namespace morva {

void WindowItemComparison::SetTransmitData(const WindowTransmitData& data) {
  _left->show(*data.LeftItem);
  _right->show(*data.RightItem);
}

}  // namespace morva
