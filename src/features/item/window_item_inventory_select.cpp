/*
 * Wraps the inventory panel in a window that closes when the panel ends or an item is taken.
 */
#include "features/item/window_item_inventory_select.h"

namespace morva {

void WindowItemInventorySelect::SetTransmitData(WindowTransmitData data) {
  auto& settings = data.InventorySetting;
  const auto close = bind(this, &WindowItemInventorySelect::Destory);
  settings.DestroyCallBack = close;
  // Without a callback from the opener, the one already in the settings stays, and taking an item
  // doesn't close the window.
  if (data.SelectItemCallBack)
    settings.SelectItemCallBack = [close, take = data.SelectItemCallBack](ItemRef item,
                                                                          int32 count) {
      close();
      take(std::move(item), count);
    };
  _itemInventoryDisplay->SettingItemInventory(std::move(settings));
}

}  // namespace morva
