// Whom the player has blocked.
#include "features/target/menu_people.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/news.h"

namespace morva {
namespace {

class MenuBlackListSetting : public MenuPeople {
 public:
  Task<bool> InitializeAsync() override {
    co_await readBlocked();
    onChange(CHANGE_FLAG::UPDATE_BLACKLIST).add(_listening, [this] { rebuild(), readBlocked(); });
    onChange(CHANGE_FLAG::BLACKLIST).add(_listening, [this] { rebuild(); });
    co_return co_await MenuPeople::InitializeAsync();
  }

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

}  // namespace
}  // namespace morva
