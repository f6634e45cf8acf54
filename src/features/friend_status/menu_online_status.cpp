// Where the player chooses the own online status, and puts those on offer in order.
#include "features/friend_status/online_status.h"
#include "foundation/localized_text.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_rows.h"
#include "ui/status_names.h"
#include "ui/ui_hierarchy_menu.h"

namespace morva {
namespace {

class MenuOnlineStatus : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    _offered = offeredStatuses();
    show();
    return UIHierarchyMenu::InitializeAsync();
  }
  /// From now on the player exchanges places, or no longer does.
  void reorder() {
    _isReordering = !_isReordering;
    _first = -1;
    show();
  }
  void reset() { keep(usualStatuses()); }

  MEMBERS(MenuOnlineStatus, UIHierarchyMenu, _list, reorder, reset)

 private:
  enum Action { PRESS, TOGGLE };  // the buttons of a row

  void show() {
    _list->show(_offered,
                {column([](const OfferedStatus& one) { return onlineStatusName(one.status); }),
                 column([](const OfferedStatus& one) { return one.status == ownOnlineStatus(); }),
                 column(&OfferedStatus::isShown),
                 column([this](const OfferedStatus& one, int32 row) { return wordsOf(one, row); })},
                bind(this, &MenuOnlineStatus::choose));
  }

  /// What a tap on the row does, as a text's key.
  std::string wordsOf(const OfferedStatus& one, int32 row) const {
    if (!_isReordering)
      return one.status == ownOnlineStatus() ? "online_status_set_current"_text
                                             : "online_status_set_change"_text;
    return _first == -1    ? "online_status_list_swap"
           : _first == row ? "online_status_list_swap_selected"
                           : "online_status_list_swap_shift";
  }

  void choose(const OfferedStatus& one, ListChoice choice) {
    auto offered = _offered;
    if (choice.action == TOGGLE) {
      offered[size_t(choice.row)].isShown = !one.isShown;
      keep(std::move(offered));
    } else if (!_isReordering) {
      chooseOnlineStatus(one.status);
    } else if (_first == -1 || _first == choice.row) {
      _first = _first == -1 ? choice.row : -1;
    } else {
      std::swap(offered[size_t(_first)], offered[size_t(choice.row)]);
      _first = -1;
      keep(std::move(offered));
    }
  }

  void keep(std::vector<OfferedStatus> offered) {
    _offered = std::move(offered);
    offerStatuses(_offered);
    show();
  }

  Ref<ListScroll> _list;
  std::vector<OfferedStatus> _offered;
  bool _isReordering = false;
  int32 _first = -1;  // the row that changes places with the next one
};

const auto inMenus = menuRows({{60, COMMUNITY_LIST, "online_status"_text, "UI_Menu_OnlineStatus",
                                MenuRow::GAME, &FeatureConfig::isUseOnlineStatus}});

}  // namespace
}  // namespace morva
