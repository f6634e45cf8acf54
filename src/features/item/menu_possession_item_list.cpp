/*
 * Puts the bag screen into the main list of menus and sets up its inventory panel when it opens.
 * The panel gets its categories, its functions and the way to close this menu in one call, and the
 * base class finishes the opening afterwards.
 */
#include "features/item/menu_possession_item_list.h"

#include "engine/object/existing.h"
#include "engine/task/waits.h"
#include "foundation/localized_text.h"
#include "hud/menu_list_display.h"
#include "ui/menu_rows.h"

namespace morva {
namespace {

const auto inMenus = menuRows({{.id = 1,
                                .list = MAIN_LIST,
                                .label = "item"_text,
                                .menu = "UI_Menu_PossessionItemList",
                                .icon = "ui_tex_icon_menulist_2"}});

}  // namespace

Task<bool> MenuPossessionItemList::InitializeAsync() {
  using Panel = ItemInventoryDisplay;
  using enum ItemBag::Menu;
  co_await nextFrame(whileAlive());
  _itemInventoryDisplay->SettingItemInventory(
      {.ActiveCategoryList = {MENU_HEAL, MENU_USE, MENU_COLLECT, MENU_EQUIP, MENU_CRYSTA,
                              MENU_CHARGE},
       .ActiveFunctionList = {Panel::Use, Panel::Preview, Panel::Dispose, Panel::Lock,
                              Panel::MultipleSelect},
       .DestroyCallBack = bind(this, &MenuPossessionItemList::Destory)});
  // The list of menus may not be there; then the bag opens without it, and the result is the same.
  if (auto list = existing<MenuListDisplay>()) list->accompany();
  co_return co_await UIHierarchyMenu::InitializeAsync();
}

}  // namespace morva
