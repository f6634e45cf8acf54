/*
 * Shows an item's details, filled in even while hidden, and tries it on the avatar only when that
 * shows.
 */
#include "features/items/window_item_and_avatar_preview.h"

namespace morva {

void WindowItemAndAvatarPreview::SetTransmitData(const WindowTransmitData& data) {
  _showsAvatar(data.IsShowAvatar);
  _showsItem(data.IsShowDetailWindow);
  _item->show(*data.Item);
  if (data.IsShowAvatar) _avatar->tryOn(*data.Item->kind);
}

}  // namespace morva
