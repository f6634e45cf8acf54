/*
 * Lists the players nearby, and rebuilds the list when somebody comes, an online status changes or
 * an action is done. openPlayerMenu() aims at one player and hands the uuid over in first; without
 * it the current target is used. Once the base has built the list, that player is chosen if
 * listed.
 */
#include "features/target/menu_vicinage_player_target.h"

#include "battle/targeting.h"
#include "bridge/options.h"
#include "characters/vicinage_manager.h"
#include "features/target/menu_people.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "net/requests/friend_status.h"
#include "net/requests/party_lottery.h"
#include "state/customer.h"
#include "state/news.h"
#include "state/settings/feature_config.h"
#include "text/game_master_name.h"
#include "ui/awaited.h"
#include "ui/menu_creater.h"
#include "ui/menu_rows.h"
#include "ui/status_names.h"
#include "world/target.h"

namespace morva {
namespace {

class MenuVicinagePlayerTarget : public MenuPeople {
 public:
  /// Whom it is opened for, who may be out of the picture and can't be aimed at then. 0 leaves it
  /// to the player's aim.
  int32 first = 0;

  Task<bool> InitializeAsync() override {
    // Comes before the list is built, because people() leaves out whoever isHiddenByBlock()
    // reports.
    co_await readBlocked();
    co_await MenuPeople::InitializeAsync();
    askStatuses({});
    VicinageManager::Instance()->OnSomebodyCame.add(_listening, [this] {
      // A copy, since rebuild() replaces the vector that listed() refers to. With 1 and 2 listed
      // before and 3 arriving, only 3 is asked about.
      const auto before = listed();
      rebuild();
      askStatuses(before);
    });
    onChange(CHANGE_FLAG::PLAYER_ONLINE_STATUS)
        .add(_listening, bind(this, &MenuVicinagePlayerTarget::rebuild));
    if (!first && target().type == Target::VICINAGE) first = target().id;
    // A uuid that isn't listed leaves nobody chosen, and the details stay hidden.
    const auto found = std::ranges::find(listed(), first, &TargetPlayer::uuid);
    if (found != listed().end()) choose(*found);
    co_return true;
  }

  MEMBERS(MenuVicinagePlayerTarget, MenuPeople)

 protected:
  std::vector<TargetPlayer> people() const override {
    const bool showsGameMasters = featureConfig().isUseTarvelChannelPartyLottery != 0;
    std::vector<TargetPlayer> near;
    for (const auto& [uuid, who] : VicinageManager::Instance()->getVicinageArray())
      if (!who->IsSummonedMonster() && !VicinageManager::isHiddenByBlock(*who) &&
          (showsGameMasters || !isGameMasterName(who->m_name)))
        near.push_back({uuid, who->m_name});
    return near;
  }
  std::string noteOf(const TargetPlayer& one) const override {
    return onlineStatusNote(one.uuid, options().OnlineStatusMenuTargetDispFlag);
  }
  std::string statusOf(const TargetPlayer& one) const override {
    return onlineStatusName(one.uuid, options().OnlineStatusMenuTargetDispFlag);
  }
  // choose() sends no packet for a game master's uuid; the request about the draw goes out here
  // instead.
  void onChosen(const TargetPlayer& whom) override {
    if (isGameMasterName(whom.name)) askForDraw(whom.uuid);
  }
  void onDone(eEditType) override { rebuild(); }

 private:
  /// But not of those.
  void askStatuses(const std::vector<TargetPlayer>& known) {
    std::vector<int32> uuids;
    for (const auto& one : listed())
      if (!std::ranges::count(known, one.uuid, &TargetPlayer::uuid)) uuids.push_back(one.uuid);
    RequestMultiPlayerOnlineStatus(std::move(uuids));
  }
  Task<> askForDraw(int32 uuid) {
    // A yes doesn't change who is listed, so refresh() is enough to have the notes and buttons
    // worked out again.
    if (co_await awaited(RequestIsPartyLottery(uuid, whileAlive()))) refresh();
  }
};

const auto inMenus =
    menuRows({{19, COMMUNITY_LIST, "quest_target"_text, "UI_Menu_VicinagePlayerTarget"}});

}  // namespace

void openPlayerMenu(int32 uuid) {
  setTarget(Target::VICINAGE, uuid);
  // The cast relies on this template carrying a MenuVicinagePlayerTarget, and first has to be set
  // before InitializeAsync() reads it.
  MenuCreater::CreateMenuAsync("UI_Menu_VicinagePlayerTarget", {}, [uuid](UIHierarchyMenu& menu) {
    static_cast<MenuVicinagePlayerTarget&>(menu).first = uuid;
  });
}

}  // namespace morva
