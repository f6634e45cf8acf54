// All that players set, on pages.
#include "engine/settings/preferences.h"
#include "engine/ui/scroll_view.h"
#include "features/options/option_control.h"
#include "foundation/localized_text.h"
#include "foundation/screen_signals.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

class MenuSystemSetting : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    _tabs->OnButton_Select(0);
    return UIHierarchyMenu::InitializeAsync();
  }

  /// The server keeps how many shortcuts there are.
  void onDestroy() override {
    const auto shortcuts = ShortCutManager::Instance();
    // Saved only while shortcuts are being arranged. The manager is tested for null, as it may be
    // gone by now.
    if (shortcuts && shortcuts->isBeingArranged) shortcuts->SaveShortCut();
    // Closing the menu saves the options. A failure is only reported; the menu closes all the
    // same.
    if (!preferences().saveNow()) makeToast(getRString("not_stored"_text));
    UIHierarchyMenu::onDestroy();
  }

  void turn(ButtonExpansionGroup::ButtonData page) {
    for (size_t i = 0; i < _pages.size(); ++i)
      _pages[i]->object().setActive(i == size_t(page.index));
    _pages[size_t(page.index)]->setNormalizedPosition({0, 1});
  }

  Task<> reset() {
    const std::string question =
        getRString("initialize_all") + "\n" + getRString("are_you_ok_normal");
    // Without a yes nothing is touched.
    if (!co_await agrees(question, object(), "initialize")) co_return;
    resetOptions();
    // Each control reads its value again; those on pages that were never opened have no row yet
    // and skip it.
    for (auto& control : object().allBelow<OptionControl>(true)) control->refresh();
  }

  MEMBERS(MenuSystemSetting, UIHierarchyMenu, _tabs, _pages, turn, reset)

 private:
  Ref<ButtonExpansionGroup> _tabs;
  // Page i belongs to tab i, as turn() goes by the index of the tab alone.
  std::vector<Ref<ScrollView>> _pages;
};

const auto inMenus = menuRows({{20, SETTING_LIST, "system"_text, "UI_Menu_SystemSetting"}});

}  // namespace
}  // namespace morva
