/*
 * Shows the player's island things under four tabs and acts on the one that is chosen. Setup hands
 * the display two callbacks, which lead to take and look. Depending on the choice, take hatches an
 * egg, places a thing from the bag or packs what stands on the island. Hatching and packing get
 * close as their callback, while placing and looking close the menu from here.
 */
#include "island/inventory/menu_island_possession_object_list.h"

#include <algorithm>

#include "engine/object/existing.h"
#include "engine/task/waits.h"
#include "foundation/localized_text.h"
#include "hud/menu_list_display.h"
#include "island/pet_care/pet_flows.h"
#include "island/things/island_object_manager.h"
#include "island/things/island_tools.h"
#include "ui/menu_rows.h"

namespace morva {
namespace {

const auto inMenus = menuRows({{.id = 27,
                                .list = ISLAND_LIST,
                                .label = "island_menu_obj"_text,
                                .menu = "UI_Menu_IslandPossessionObjectList",
                                .places = MenuRow::EDIT | MenuRow::OPEN,
                                .only = &kOnOwnIsland,
                                .icon = "ui_tex_icon_menulist_8"}});

}  // namespace

Task<bool> MenuIslandPossessionObjectList::InitializeAsync() {
  using Setting = IslandInventorySetting;
  using enum IslandCategory;
  co_await nextFrame(whileAlive());
  const Ref self(this);
  const std::vector categories{PLACED, READY, PAID, EGGS};  // as the tabs stand
  _islandInventoryDisplay->SettingIslandInventory(
      {.categories = categories,
       .commands = {Setting::PUT_AWAY, Setting::SWITCHING, Setting::LOOK, Setting::NARROW_DOWN},
       .taken =
           [self](const ItemBag::Items& things) {
             // Both callbacks test self first, so they do nothing once the menu is destroyed. Only
             // the first thing is used, so the list must not be empty.
             if (self) self->take(things[0]);
           },
       .lookedFor =
           [self](const ItemRef& thing) {
             if (self) self->look(*thing);
           }});
  // A display that begins with another category is left as it is.
  if (isToPlace && _islandInventoryDisplay->category() == PLACED)
    _islandInventoryDisplay->turnCategory(1);
  // The tabs stand in the order of categories, so the position found is the button's index: PAID
  // gives 2.
  const auto shown = std::ranges::find(categories, _islandInventoryDisplay->category());
  _tabs->SelectButton(int32(shown - categories.begin()));
  if (auto list = existing<MenuListDisplay>()) list->accompany();
  co_return co_await UIHierarchyMenu::InitializeAsync();
}

void MenuIslandPossessionObjectList::close() {
  if (auto list = existing<MenuListDisplay>()) list->SetMenuListActive(false);
  Destory();
}

void MenuIslandPossessionObjectList::take(ItemRef chosen) {
  if (chosen->type() == ItemDB::TYPE_EGG)
    return void(
        PetFlows::hatch(std::move(chosen), bind(this, &MenuIslandPossessionObjectList::close)));
  const Item& thing = *chosen;
  if (!IslandCategoryInfo::of(_islandInventoryDisplay->category()).isPlaced()) {
    // The menu stays open when place returns false, so that something else can be chosen.
    if (IslandTools::place(thing.id)) close();
    return;
  }
  std::vector<Ref<IslandObject>> all;
  // A uuid means that one object; with 0, all objects of the same item are packed together.
  for (const auto& [uuid, one] : IslandObjectManager::Instance()->getIslandObjList())
    if (thing.uuid ? uuid == thing.uuid : one->item() == thing.id) all.push_back(one);
  IslandTools::pack(std::move(all), bind(this, &MenuIslandPossessionObjectList::close));
}

void MenuIslandPossessionObjectList::look(const Item& thing) {
  IslandTools::lookAt(thing.uuid);
  close();
}

}  // namespace morva
