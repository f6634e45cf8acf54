// How strong the character is, and all that makes it stronger: a page for each.
#include "characters/player.h"
#include "features/status/status_view.h"
#include "features/zuridodur/zuridodur.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "state/settings/feature_config.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// Keeps a set of views of which one is active: the points, four growth pages and faith. All
// switching goes through show(), and the index of a view in _views is its value in Views.
class MenuCharacterStatus : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    const auto player = Player::Instance();
    _faithButton->object().setActive(featureConfig().isUseFaith == 1);
    // Grey is only a colour here: openFaith() checks again and tells the player why the page stays
    // shut. Without a player the button is grey too.
    _faithButton->SetTextColor(
        Color::argb(player && player->IsUseFaith() ? COLOR_WHITE : COLOR_GRAY));
    _isGrowthOpen(NativeConnection::checkZuridodur());
    show(kPoints);
    return UIHierarchyMenu::InitializeAsync();
  }

  /// Out of a part of a page, to the first page, and out of the menu.
  void goBack() {
    // The view shown goes first; it returns true when it had a part of its own to leave. Otherwise
    // any other page leads to the points, and the points lead out of the menu.
    if (_views.at(_shown)->goBack()) return;
    if (_shown == kPoints) return Destory();
    show(kPoints);
  }
  void openGrowth() { show(kFirstGrowth); }
  /// Nothing lies beyond either end.
  void turn(int32 way) {
    // From page 4, a step of 1 gives 5, which is cut back to 4, and show() then does nothing.
    // Without the upper bound the step would land on kFaith.
    show(std::clamp(int32(_shown) + way, int32(kFirstGrowth), int32(kLastGrowth)));
  }
  void openFaith() {
    const auto player = Player::Instance();
    if (player && player->IsUseFaith()) return show(kFaith);
    tell("faith_unlock_text", object(), "");
  }

  MEMBERS(MenuCharacterStatus, UIHierarchyMenu, _views, _faithButton, _isGrowthOpen, _showsGrowth,
          _growthTitle, _hasPrevious, _hasNext, goBack, openGrowth, turn, openFaith)

 private:
  /// As the template's list has them.
  enum Views : size_t { kPoints, kFirstGrowth, kLastGrowth = 4, kFaith };

  void show(size_t view) {
    constexpr const char* kTitles[] = {"zuridodur_arucrista"_text, "zuridodur_statusopen"_text,
                                       "zuridodur_specialstatus"_text, "zuridodur_ignite"_text};
    // Asking for the page already shown neither hides nor reopens it.
    if (_shown == view) return;
    _shown = view;
    for (size_t i = 0; i < _views.size(); ++i) _views[i]->object().setActive(i == view);
    const bool isGrowth = view >= kFirstGrowth && view <= kLastGrowth;
    _showsGrowth(isGrowth);
    // The titles begin with the first growth page, so view 1 takes title 0 and view 4 takes title
    // 3. Other views would read outside the table.
    if (isGrowth) _growthTitle(kTitles[view - kFirstGrowth]);
    _hasPrevious(view > kFirstGrowth);
    _hasNext(view < kLastGrowth);
    // Last, when the view is already active and the others are hidden.
    _views[view]->open();
  }

  std::vector<Ref<StatusView>> _views;
  Ref<ButtonExpansion> _faithButton;
  UIEvent<bool> _isGrowthOpen, _showsGrowth, _hasPrevious, _hasNext;
  UIEvent<std::string> _growthTitle;
  // No view has this index, so the first show(kPoints) is not taken for a repetition.
  size_t _shown = SIZE_MAX;
};

const auto inMenus = menuRows({{7, CHARACTER_LIST, "status"_text, "UI_Menu_CharacterStatus"}});

}  // namespace
}  // namespace morva
