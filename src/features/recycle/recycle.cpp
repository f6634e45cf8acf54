/*
 * Decides whether a piece of finery may be recycled, and opens the menu for it. openRecycling()
 * first refuses places where there is combat, then shows a notice once, and only then looks at the
 * item. The new menu gets the item in the callback of its creation.
 */
#include "features/recycle/recycle.h"

#include "characters/player.h"
#include "engine/settings/preferences.h"
#include "features/recycle/recycle_menu.h"
#include "foundation/localized_text.h"
#include "state/item.h"
#include "state/preset.h"
#include "ui/in_app/ask.h"
#include "ui/menu_creater.h"
#include "world/area/area_manager.h"

namespace morva {

bool canBeRecycled(const Item& item) {
  using Slot = Player::Slot;
  const auto& worn = Player::Instance()->m_equipUUID;
  // Compares uuids, so a second piece of the same kind isn't taken for the worn one.
  const bool isWorn =
      std::ranges::any_of(std::initializer_list<Slot>{Slot::ISLAND_HAT, Slot::ISLAND_BODY,
                                                      Slot::ISLAND_DECORATION, Slot::ISLAND_WEAPON},
                          [&](Slot slot) { return worn[slot] == item.uuid; });
  return !isWorn && !item.isLock() && !item.isSeal() && !isDressupPreset(item.uuid);
}

Task<> openRecycling(ItemRef item) {
  constexpr const char* kIsTold = "RECYCLE_DIALOG";
  if (!AreaManager::Instance()->IsInNoncombatArea()) {
    co_await tellInApp("zuridodur_extract_cannot"_text);
    co_return;
  }
  if (preferences().get(kIsTold, 0) == 0) {
    // Noted before the wait, so that a second call meanwhile doesn't show the notice again.
    preferences().set(kIsTold, 1);
    co_await tellInApp(fmt::format("{}\n{}\n{}\n{}", getRString("recycle_change_notice1"_text),
                                   getRString("recycle_change_notice2"_text),
                                   getRString("recycle_change_notice3"_text),
                                   getRString("recycle_change_notice4"_text)));
  }
  // Asked only after the notice, as a menu may have opened or the item been put on or locked while
  // it stood.
  if (MenuCreater::IsLoaded() || !canBeRecycled(*item)) co_return;
  // RecycleMenu doesn't open without an item, so it has to be set here.
  MenuCreater::CreateMenuAsync("UI_Menu_AvatarRecycle", {}, [item](UIHierarchyMenu& menu) {
    dynamic_cast<RecycleMenu&>(menu).setTargetItem(item);
  });
}

}  // namespace morva
