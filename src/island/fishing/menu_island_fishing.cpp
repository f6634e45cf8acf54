// What the player has to do with fishing while they don't fish: skill and tackle, the fish box, the
// records, options and help.
#include "foundation/localized_text.h"
#include "island/fishing/window_fishing_help.h"
#include "island/fishing/window_fishing_tackle.h"
#include "state/customer.h"
#include "state/fishing.h"
#include "ui/menu_rows.h"
#include "ui/paged_menu.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

constexpr const char* kOverview = "UI_Fishing_Overview";

class MenuIslandFishing : public PagedMenu {
 public:
  Task<bool> InitializeAsync() override {
    openPage(kOverview);
    return PagedMenu::InitializeAsync();
  }
  // From any other page this leads to the overview; only from there does it close the menu.
  void back() { page() == kOverview ? Destory() : openPage(kOverview); }

  MEMBERS(MenuIslandFishing, PagedMenu, back)
};

class FishingOverview : public Component {
 public:
  void onStart() override { show(); }
  // The window saves each pick as it is made, so the texts are read anew whatever way it was
  // closed.
  Task<> chooseTackle() {
    co_await ask<WindowFishingTackle>({}, object());
    show();
  }
  void help() { CreateWindow<WindowFishingHelp>({}, object()); }
  // Takes the page's name and passes it to the menu above this page in the hierarchy.
  void open(std::string page) { object().findAbove<PagedMenu>()->openPage(page); }

  MEMBERS(FishingOverview, Component, _skill, _box, _rod, _float, _bait, chooseTackle, help, open)

 private:
  // Runs at the start and after the tackle window. It doesn't watch the box, so the count is that
  // of the last call.
  void show() {
    const auto& fishing = customer().part<Fishing>();
    // The division drops the rest: 1234 points are shown as 12.
    _skill(std::to_string(Fishing::skillPoints() / 100));
    _box(getRString("fishing_menu_fish_boxinfo"_text, fishing.box->size(), Fishing::capacity()));
    // An empty reference means that nothing was chosen or that it has left the bag. Each of the
    // three can be empty by itself.
    const auto name = [](const ItemRef& item) {
      return item ? item->kind->name : getRString("fishing_menu_select_no"_text);
    };
    const auto tackle = FishingTackle::chosen();
    _rod(name(tackle.rod)), _float(name(tackle.floater)), _bait(name(tackle.bait));
  }

  UIEvent<std::string> _skill, _box, _rod, _float, _bait;
};

// Nothing here reads it; initialising it is what hands the row to menuRows().
const auto inMenus = menuRows({{.id = 30,
                                .list = ISLAND_LIST,
                                .label = "island_fishing"_text,
                                .menu = "UI_Menu_IslandFishing",
                                .places = MenuRow::ISLAND,
                                .icon = "ui_tex_icon_menulist_13"}});

}  // namespace
}  // namespace morva
