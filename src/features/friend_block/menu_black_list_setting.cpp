// Whom the player has blocked.
#include "features/target/menu_people.h"
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/news.h"
#include "ui/menu_rows.h"

namespace morva {
namespace {

class MenuBlackListSetting : public MenuPeople {
 public:
  Task<bool> InitializeAsync() override {
    // Waited for before the menu sets itself up, so that the names have been asked for by the time
    // it calls people().
    co_await readBlocked();
    // What is known is shown at once, and the reading that follows isn't waited for. News of
    // BLACKLIST only rebuilds and starts no further reading.
    onChange(CHANGE_FLAG::UPDATE_BLACKLIST).add(_listening, [this] { rebuild(), readBlocked(); });
    onChange(CHANGE_FLAG::BLACKLIST).add(_listening, [this] { rebuild(); });
    co_return co_await MenuPeople::InitializeAsync();
  }

  // No row needs to be chosen, as blockByID() ignores the player it is given.
  void registerByID() { press(eEditType::BlackListRegistrationInputCharaUUID); }

  MEMBERS(MenuBlackListSetting, MenuPeople, registerByID)

 protected:
  std::vector<TargetPlayer> people() const override {
    std::vector<TargetPlayer> blocked;
    for (const auto& one : customer().part<BlockList>().named)
      blocked.push_back({one.playeruuid, one.name});
    return blocked;
  }
};

const auto inMenus = menuRows({{21, SETTING_LIST, "black_list"_text, "UI_Menu_BlackListSetting"}});

}  // namespace
}  // namespace morva
