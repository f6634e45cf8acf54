// Which kinds of lines the player wants to read in the message log. Nobody talks where they
// wouldn't read the answers.
#include "bridge/options.h"
#include "engine/ui/label.h"
#include "foundation/localized_text.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/widgets/toggle_expansion.h"

namespace morva {
namespace {

// ChatFilterFlag is the only state, and the toggles just mirror it. Both buttons change it through
// filter(), which draws the toggles again, so the two can't drift apart.
class MenuChatFilterSetting : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    // Shows the stored filter before the menu's own start goes on.
    UpdateToggleDisplayState();
    return UIHierarchyMenu::InitializeAsync();
  }

  // The shift binds first, then one bit is turned over: a flag of 5 with bit 2 becomes 1, and a
  // second tap makes it 5 again.
  void ChangeFlg(int32 bit) { filter(options().ChatFilterFlag ^ 1 << bit); }
  void OnSelectButtonResetFilterSetting() { filter(0); }

  MEMBERS(MenuChatFilterSetting, UIHierarchyMenu, _toggles, ChangeFlg,
          OnSelectButtonResetFilterSetting)

 private:
  void filter(int32 bits) {
    options().ChatFilterFlag = bits;
    UpdateToggleDisplayState();
  }
  void UpdateToggleDisplayState() {
    constexpr const char* kLabels[][2] = {
        {"say_filter_off"_text, "say_filter_on"_text},
        {"shout_filter_off"_text, "shout_filter_on"_text},
        {"tell_filter_off"_text, "tell_filter_on"_text},
        {"party_filter_off"_text, "party_filter_on"_text},
        {"guild_filter_off"_text, "guild_filter_on"_text},
        {"trade_filter_off"_text, "trade_filter_on"_text},
        {"battle_filter_off"_text, "battle_filter_on"_text},
    };
    for (size_t bit = 0; bit < _toggles.size(); ++bit) {
      // A set bit hides, so a toggle is on when its bit is clear: a flag of 2 switches off only
      // the second toggle, the shouts.
      const bool isShown = !(options().ChatFilterFlag >> bit & 1);
      // No tap stands behind this change, so nobody is notified of it.
      _toggles[bit]->SetIsOnAndSwapImageWithoutNotify(isShown);
      // The bool picks the column, off at 0 and on at 1. There must be no more toggles than rows
      // of labels.
      _toggles[bit]->SetText(kLabels[bit][isShown]);
    }
  }

  std::vector<Ref<ToggleExpansion>> _toggles;  // by the filter's bits
};

const auto inMenus = menuRows({{22, SETTING_LIST, "filter"_text, "UI_Menu_ChatFilterSetting"}});

}  // namespace
}  // namespace morva
