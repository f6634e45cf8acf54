/*
 * Fills one scrolling list with a main list or with the one below a category, and acts on the row
 * chosen. _type and _category together name the list; show() rebuilds title, back button and rows
 * from them, in the player's stored order. Other parts open and close it through the hooks that
 * onCreate() sets. It closes when a script starts, or when the count of menus changes and no
 * companion is open.
 */
#include "hud/menu_list_display.h"

#include "bridge/connection.h"
#include "engine/object/existing.h"
#include "hud/menu_categories.h"
#include "ui/icons.h"
#include "ui/ui_hierarchy_base.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"
#include "ui/windows/window_menu_list_display_sort.h"

namespace morva {
namespace {

using namespace NativeConnection;

/// Menus that stand beside the open list.
constexpr const char* kCompanions[] = {"MenuPossessionItemListTag",
                                       "MenuIslandPossessionObjectListTag"};

std::vector<Ref<SceneObject>> companions() {
  std::vector<Ref<SceneObject>> open;
  for (const char* tag : kCompanions) std::ranges::copy(findTagged(tag), std::back_inserter(open));
  return open;
}

std::shared_ptr<Sprite> iconOf(int32 category) {
  const char* name = menuRow(category)->icon;
  return name ? icon(name) : nullptr;
}

}  // namespace

bool isMenuListOpen() {
  const auto list = existing<MenuListDisplay>();
  return list && list->IsMenuActive();
}

void MenuListDisplay::onCreate() {
  Singleton::onCreate();
  // Read before onStart() shows the first list, which is sorted by these orders.
  _orders.load();
  _group->show(false);
  auto& around = uiSurroundings();
  around.menuListShown = isMenuListOpen;
  // Looks the list up on each call instead of holding this, so a call after the list is gone does
  // nothing.
  around.showMenuList = [](bool shown) {
    if (auto list = existing<MenuListDisplay>()) list->SetMenuListActive(shown);
  };
  auto menus = existing<UIHierarchyManager>();
  if (!menus) return;
  menus->OnChangedScriptManagerExeFlagAction.add(_listening, [this](bool runs) {
    if (runs) SetMenuListActive(false);
  });
  menus->OnChangedMenuHierarchyCountAction.add(_listening, [this] {
    if (companions().empty()) SetMenuListActive(false);
  });
}

void MenuListDisplay::onStart() {
  SetListType(islandScene() == ISLAND_SCENE_GAME ? Default : Island);
}

void MenuListDisplay::SetMenuListActive(bool active) {
  _group->show(active);
  // Comes after the group has changed, because listeners ask isMenuListOpen(), which reads the
  // group.
  OnChangedMenuActiveAction();
}

void MenuListDisplay::SetListType(eListTypes type) {
  _type = type;
  _isOnIsland(islandScene() != ISLAND_SCENE_GAME);
  _typeButtonText(type == Default ? "menu_title_islandmenu" : "menu_title_morvamenu");
  showMainList();
}

void MenuListDisplay::showMainList() {
  // A main list starts without companions. They are gathered into a vector of their own first, so
  // closing them doesn't disturb the loop.
  for (auto& open : companions()) open->find<UIHierarchyBase>()->ForcedDestory();
  show(-1);
}

void MenuListDisplay::accompany() {
  // A list that is already open keeps the category it shows.
  if (IsMenuActive()) return;
  show(-1);
  SetMenuListActive(true);
}

int32 MenuListDisplay::shownList() const {
  return _category >= 0 ? _category : _type == Island ? ISLAND_LIST : MAIN_LIST;
}

/// Of the field, of the island's ordinary menus, and of the island's own in each of its states.
MenuOrders::List MenuListDisplay::orderOf(int32 list) const {
  // Indexed by the island scene, 0 to 3. In scene 2 the island's own menus are stored as type 1 +
  // 200 = 201, the ordinary ones as 0 + 100 = 100. The ordinary ones share one order in scenes 1
  // to 3.
  constexpr int32 kOrdinary[] = {0, 100, 100, 100}, kOwn[] = {0, 400, 200, 300};
  const int32 place = (_type == Default ? kOrdinary : kOwn)[islandScene()];
  return {.Type = _type + place, .Hierarchy = list >= 0, .ParentId = std::max(list, 0)};
}

void MenuListDisplay::show(int32 category) {
  _category = category;
  const char* mainTitle = _type == Default ? "menu_title_morvamenu" : "menu_title_islandmenu";
  _titleText(category >= 0 ? menuRow(category)->label : mainTitle);
  _hasBackButton(category >= 0);
  const int32 list = shownList();
  // Rows with and without an icon have separate name columns; each name goes into one of them and
  // the other stays empty.
  const auto nameIf = [](bool hasIcon) {
    return [hasIcon](int32 id) {
      return bool(menuRow(id)->icon) == hasIcon ? menuCategoryName(id) : "";
    };
  };
  _list->show(_orders.sorted(orderOf(list), defaultMenuList(list)),
              {column(iconOf), column([](int32 id) { return menuRow(id)->icon != nullptr; }),
               column(nameIf(true)), column(nameIf(false))},
              bind(this, &MenuListDisplay::choose));
  _list->toStart();
}

void MenuListDisplay::choose(int32 category) {
  // A refused row leaves the list as it is, and the log gives the reason.
  if (!IsValidCategory(category, true)) return;
  // Below a category, a choice that succeeds closes the list. In a main list, a row with a list of
  // its own opens that, and one without acts at once; its result isn't used, so the list isn't
  // closed here.
  if (_category >= 0) {
    if (chooseMenuCategory(category)) SetMenuListActive(false);
  } else if (defaultMenuList(category).empty()) {
    chooseMenuCategory(category);
  } else {
    show(category);
  }
}

void MenuListDisplay::OnSelectButtonMenuSort() {
  const auto ids = defaultMenuList(shownList());
  CreateWindow<WindowMenuListDisplaySort>(
      {.DefaultCategoryList = ids,
       .CategoryList = _orders.sorted(orderOf(shownList()), ids),
       .CategoryName = menuCategoryName,
       .SortCallBack = bind(this, &MenuListDisplay::setOrder)});
}

void MenuListDisplay::setOrder(std::optional<std::vector<int32>> order) {
  // No order becomes an empty one, which makes MenuOrders forget the list and brings back the
  // default order.
  _orders.set(orderOf(shownList()), order.value_or(std::vector<int32>()));
  show(_category);
}

}  // namespace morva
