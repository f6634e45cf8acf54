/*
 * Fills the description even while its part is hidden, but dresses the avatar only when it is
 * shown.
 */
#include "features/item/window_item_and_avatar_preview.h"

namespace morva {

void WindowItemAndAvatarPreview::SetTransmitData(const WindowTransmitData& data) {
  _avatar->object().setActive(data.IsShowAvatar);
  _itemPart->setActive(data.IsShowDetailWindow);
  _item->show(*data.Item);
  if (data.IsShowAvatar) _avatar->tryOn(*data.Item->kind);
}

}  // namespace morva
