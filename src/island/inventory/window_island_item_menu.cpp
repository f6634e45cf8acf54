#include "island/inventory/window_island_item_menu.h"

namespace morva {

/// It is gone before it answers: the answer often opens the next window.
void WindowIslandItemMenu::SetTransmitData(WindowTransmitData data) {
  data.Setting.taken = [close = bind(this, &WindowIslandItemMenu::Destory),
                        answer = data.CallBack](ItemBag::Items things) {
    close();
    answer(std::move(things));
  };
  for (const auto& turner : _turners)
    turner->object().setActive(data.Setting.categories.size() > 1);
  _islandInventoryDisplay->SettingIslandInventory(std::move(data.Setting));
}

}  // namespace morva
