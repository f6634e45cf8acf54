// The player's friends.
#include "bridge/options.h"
#include "features/target/menu_people.h"
#include "foundation/localized_text.h"
#include "net/requests/friend_status.h"
#include "state/customer.h"
#include "state/friend_status.h"
#include "state/news.h"
#include "state/party.h"
#include "ui/menu_rows.h"
#include "ui/status_names.h"

namespace morva {
namespace {

// Names come from the player's friends, and who is online from OnlinePeople. The menu asks for the
// latter once as it opens and draws again when news of either comes in.
class MenuFriendListSetting : public MenuPeople {
 public:
  Task<bool> InitializeAsync() override {
    std::vector<int32> uuids;
    for (const auto& one : people()) uuids.push_back(one.uuid);
    RequestMultiPlayerOnlineStatus(uuids);
    // A changed status leaves the same people in the list, so their rows are only refreshed.
    // Changed friends need the rebuild below, as people() then gives another list.
    onChange(CHANGE_FLAG::PLAYER_ONLINE_STATUS)
        .add(_listening, bind(this, &MenuFriendListSetting::refresh));
    onChange(CHANGE_FLAG::FRIEND).add(_listening, bind(this, &MenuFriendListSetting::rebuild));
    return MenuPeople::InitializeAsync();
  }

  MEMBERS(MenuFriendListSetting, MenuPeople)

 protected:
  // Made anew from the state at each call, so a rebuild finds friends who were added or removed
  // meanwhile.
  std::vector<TargetPlayer> people() const override {
    std::vector<TargetPlayer> friends;
    for (const auto& one : customer().part<Friends>().members)
      friends.push_back({one.playeruuid, one.name});
    return friends;
  }
  std::string noteOf(const TargetPlayer& one) const override {
    // Whoever isn't among the online people is shown as offline before any status is looked up;
    // statusOf() makes the same choice.
    return isThere(one) ? onlineStatusNote(one.uuid, options().OnlineStatusMenuFriendDispFlag)
                        : getRString("offline"_text);
  }
  std::string statusOf(const TargetPlayer& one) const override {
    return isThere(one) ? onlineStatusName(one.uuid, options().OnlineStatusMenuFriendDispFlag)
                        : getRString("offline"_text);
  }
  void onDone(eEditType) override { refresh(); }

 private:
  static bool isThere(const TargetPlayer& one) {
    return customer().part<OnlinePeople>().has(one.uuid);
  }
};

const auto inMenus = menuRows({{15, COMMUNITY_LIST, "friend"_text, "UI_Menu_FriendListSetting"}});

}  // namespace
}  // namespace morva
