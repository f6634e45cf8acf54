// The guild's menu.
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/news.h"
#include "ui/menu_rows.h"
#include "ui/paged_menu.h"
#include "ui/widgets/button_expansion_group.h"

namespace morva {
namespace {

// Looked up by the tab's index, so these must stand in the order of the tabs, one for each.
constexpr const char* kPages[] = {"UI_Guild_Members", "UI_Guild_Notice", "UI_Guild_Skills"};

class MenuGuildSetting : public PagedMenu {
 public:
  Task<bool> InitializeAsync() override {
    // The same test as kMember: once the player has no guild, its menu has nothing to show and
    // closes itself.
    onChange(CHANGE_FLAG::GUILD).add(_listening, [this] {
      if (customer().part<Guild>().members.empty()) Destory();
    });
    _tabs->OnButton_Select(0);
    return PagedMenu::InitializeAsync();
  }
  // The storage has no tab; it is opened from the notice page, so that is where back leads. From
  // the other pages it closes the menu.
  void back() { page() == "UI_Guild_Storage" ? openPage("UI_Guild_Notice") : Destory(); }
  void chooseTab(ButtonExpansionGroup::ButtonData tab) {
    // Pressing the tab of the open page doesn't load it again.
    if (page() != kPages[tab.index]) openPage(kPages[tab.index]);
  }

  MEMBERS(MenuGuildSetting, PagedMenu, _tabs, back, chooseTab)

 private:
  Ref<ButtonExpansionGroup> _tabs;
};

// The row below keeps a pointer to this, so it has to live as long as the row.
constexpr MenuRow::Condition kMember{[] { return !customer().part<Guild>().members.empty(); },
                                     "independents_guild"_text};
const auto inMenus = menuRows({{.id = 14,
                                .list = COMMUNITY_LIST,
                                .label = "guild"_text,
                                .menu = "UI_Menu_GuildSetting",
                                .only = &kMember}});

}  // namespace
}  // namespace morva
