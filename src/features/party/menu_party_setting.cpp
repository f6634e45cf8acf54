// The player's party, and the area that it has to itself.
#include "battle/monster_manager.h"
#include "bridge/chara_id.h"
#include "bridge/connection.h"
#include "features/party/party.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/area_for_party.h"
#include "net/requests/party.h"
#include "state/customer.h"
#include "state/jobs.h"
#include "state/news.h"
#include "state/party.h"
#include "state/status.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"
#include "world/area/area_manager.h"
#include "world/area/party_only_time.h"
#include "world/area/towns.h"
#include "world/area/warp.h"

namespace morva {
namespace {

const Party& party() { return customer().part<Party>(); }
int32 me() { return customer().loginAvatarUuid; }
bool leads() { return party().isLeader(me()); }
int32 leader() { return party().idOf(0); }  // 0 without a party
std::string nameOf(const AvatarDataPacket& who) {
  return ConvertCharaID::getName(who.name, who.playeruuid);
}

// Shows the members with what may be done to the party, and the state of its own area. Buttons
// call the plain public methods, each of which starts a task and returns at once. Since a task may
// wait long for the player or the server, conditions that can change are looked at when it starts,
// and for kicking, creating and entering again after the question.
class MenuPartySetting : public UIHierarchyMenu {
 public:
  // Listens before the first showing, so no change of the party slips between. The area is unknown
  // at that point, so its texts are empty and its buttons off. Reading it isn't awaited, and the
  // menu opens without waiting for the server.
  Task<bool> InitializeAsync() override {
    onChange(CHANGE_FLAG::PARTY).add(_listening, bind(this, &MenuPartySetting::followParty));
    _leader = leader();
    showParty();
    showArea();
    const bool isReady = co_await UIHierarchyMenu::InitializeAsync();
    readArea();
    co_return isReady;
  }

  // Both clocks are moved on before either result is tested. Written as one condition, a change of
  // the first would skip the second in that step.
  void onStep() override {
    const bool hasAreaChanged = _area && _area->updateTime();
    const bool hasBonusChanged = _bonus && _bonus->updateTime();
    if (hasAreaChanged || hasBonusChanged) showArea();
  }

  void disband() { disbandAsync(); }
  void leave() { leaveAsync(); }
  void kick() { kickAsync(); }
  void createArea() { createAreaAsync(); }
  void enterArea() { enterAreaAsync(); }
  void checkBonusJobs() { checkBonusJobsAsync(); }

  MEMBERS(MenuPartySetting, UIHierarchyMenu, _list, _nobody, _areaText, _bonusText, _jobText,
          _nextText, _disband, _leave, _kick, _create, _enter, disband, leave, kick, createArea,
          enterArea, checkBonusJobs)

 private:
  // ---- What shows

  /// Its own area is its leader's.
  void followParty() {
    showParty();
    // Only a new leader calls for asking the server again. Others may come and go without it.
    if (_leader != leader()) _leader = leader(), readArea();
  }

  void showParty() {
    // Forgets the chosen member once they have left, so that a kick can't be aimed at them.
    if (!party().find(_chosen)) _chosen = 0;
    _list->show(party().members,
                {column(nameOf),
                 column([this](const AvatarDataPacket& who) { return who.playeruuid == _chosen; }),
                 column([](const AvatarDataPacket& who) {
                   return getRString("character_status_lv") + std::to_string(who.level) + "  " +
                          jobName(who.job);
                 }),
                 column([](const AvatarDataPacket& who) {
                   return bool(who.flag & AvatarDataPacket::LEADER);
                 })},
                [this](const AvatarDataPacket& who) {
                  // The player's own row can't be chosen, which keeps them from kicking
                  // themselves.
                  if (who.playeruuid != me()) _chosen = who.playeruuid;
                });
    _nobody(party().members.empty());
    showButtons();
  }

  void showButtons() {
    _disband->SetInteractable(leads());
    _kick->SetInteractable(leads());
    // Not leading isn't enough, as that also holds for somebody without a party.
    _leave->SetInteractable(!party().members.empty() && !leads());
    _create->SetInteractable(mayCreate());
    _enter->SetInteractable(mayEnter());
  }

  // Tells two kinds of nothing apart: no answer yet, when _area is empty, and an answer with area
  // 0, when no area is open. The second still shows the time until one can be made.
  void showArea() {
    const bool isOpen = _area && _area->areaID != 0;
    const auto clock = [](const char* key, int32 seconds) {
      // Splits seconds into hours, minutes and seconds: 3725 gives 1, 2 and 5.
      return getRString(key, seconds / 3600, seconds / 60 % 60, seconds % 60);
    };
    // Here minutes aren't carried into hours, so 4500 seconds show as 75 and 0.
    _areaText(isOpen
                  ? getRString("party_only_area_name_and_remining_time", getAreaName(_area->areaID),
                               _area->remainingTime / 60, _area->remainingTime % 60)
                  : "");
    _bonusText(isOpen ? getRString("party_only_area_bonus", _area->expBonus, _area->dropBonus)
                      : "");
    _jobText(_bonus ? clock("party_only_area_bonus_job_update_info"_text, _bonus->seconds) : "");
    _nextText(_area ? clock("create_party_only_area_remaining_time"_text, _area->createTime) : "");
    showButtons();
  }

  static bool isInField() {
    return NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_GAME &&
           AreaManager::Instance()->isNormalField();
  }
  // Stays false until the server has told of the area, so a caller that gets true may read _area.
  // An area already open isn't ruled out here, and createAreaAsync answers that with a message.
  bool mayCreate() const {
    return _area && _area->isCreatePartyOnlyArea() && !InCombat() && isAnyMonsterThere() &&
           isInField();
  }
  bool mayEnter() const { return _area && _area->areaID != 0 && !InCombat() && isInField(); }
  // Wider than isInField: the party may also be changed from within its own area.
  static bool mayChangeParty() {
    const auto area = AreaManager::Instance();
    return area->isNormalField() || area->isPartyOnlyArea();
  }

  // ---- What the player decides

  static std::string areYouSure(const std::string& what) {
    return what + "\n" + getRString("are_you_ok_normal");
  }

  Task<> disbandAsync() {
    if (mayChangeParty() && leads()) co_await part("party_disband_simasu"_text, PartyDissolution);
  }

  Task<> leaveAsync() {
    if (mayChangeParty() && !leads()) co_await part("party_out_simasu"_text, PartyRemove);
  }

  // The key serves both as the question's text and as the last argument of agrees. The request is
  // made only after a yes, and its token ties it to this menu's life.
  Task<> part(const char* what, PartyAnswer (*deed)(CancelToken)) {
    if (co_await agrees(areYouSure(getRString(what)), object(), what))
      co_await awaited(deed(whileAlive()).showsItself());
  }

  Task<> kickAsync() {
    const auto* who = party().find(_chosen);
    if (!leads()) co_return;
    if (!who) {
      co_await ask<WindowConfirm>({.TitleText = "party_kick",
                                   .MessageText = "party_kick_menber",
                                   .ButtonText = "understanding"},
                                  object());
      co_return;
    }
    // Copied before the question, because the pointer leads into the member list, which may be
    // replaced while the player decides.
    const int32 uuid = who->playeruuid;
    const bool isSure =
        co_await agrees(asTyped(areYouSure(getRString("format_partymenu_kick", nameOf(*who)))),
                        object(), "party_kick");
    // The member may have left in the meantime, so they are looked up again by the copied number.
    if (!isSure || isOutdated(!party().find(uuid))) co_return;
    co_await awaited(
        PartyKick(uuid, whileAlive()).tellsIfLate(logIfDone, getRString("party_kick"_text)));
  }

  // ---- The party's own area

  Task<> readArea() {
    // Without an answer the former state stays. What has come is shown at once, before the second
    // request is waited for.
    if (const auto area = co_await RequestPartyOnlyAreaInfo(whileAlive())) _area.emplace(*area);
    showArea();
    if (const auto time = co_await RequestBonusJobRemainingTime(whileAlive()))
      _bonus.emplace().seconds = time->seconds;
    showArea();
  }

  Task<> createAreaAsync() {
    const char* title = "create_party_only_area"_text;
    if (!mayCreate()) co_return;
    // mayCreate has just made sure that _area holds something. The player is told why nothing is
    // made, since the button stays on in this case.
    if (_area->areaID != 0)
      co_return co_await tell("create_party_only_area_dialog_error", object(), title);
    // A fight may have begun or the monsters gone while the question stood open, so the same
    // conditions are tested again.
    if (!co_await agrees("create_party_only_area_dialog", object(), title) ||
        isOutdated(!mayCreate()))
      co_return;
    const auto answer =
        co_await awaited(CreatePartyOnlyArea(AreaManager::Instance()->getAreaID(), whileAlive()));
    // Only a definite refusal ends here. No answer at all goes on to read the area anew.
    if (answer && answer->result == 1) co_return co_await tell("server_refused", object(), title);
    co_await answered(readArea());  // also after a silence: it may have been made late
  }

  Task<> enterAreaAsync() {
    if (!mayEnter() ||
        !co_await agrees("warp_party_only_area", object(), "enter_party_only_area") ||
        isOutdated(!mayEnter()))
      co_return;
    auto area = AreaManager::Instance();
    // Remembers the present area as the one to return to, which has to happen before the warp
    // leads away from it.
    area->m_partyOnlyAreaRetAreaID = area->getAreaID();
    setWarp(AreaManager::PARTY_ONLY_AREA_ID, 0, 0);
    Destory();
  }

  Task<> checkBonusJobsAsync() {
    const auto answer = co_await awaited(RequestPartyOnlyAreaBonusJob(whileAlive()));
    if (!answer) co_return;
    const auto* leader = party().leader();
    // The bonus goes by the leader's job, or by the player's own where there is no leader.
    const int32 job = leader ? leader->job : customer().part<PlayerStatus>().status.bJobs;
    const auto name = [&](size_t place) {
      // The answer lists three jobs for each tier, one tier after another: tier 2 and place 1 give
      // index 7.
      const int32 bonus = answer->jobs[size_t(jobTier(job)) * 3 + place];
      // Jobs that the party already has stand out in red.
      return GroupManager::JobExistsAtTheParty(bonus) ? AddTextColorTag(jobName(bonus), COLOR_RED)
                                                      : jobName(bonus);
    };
    tell(getRString("check_bonus_job_dialog", name(0), name(1), name(2)), object(),
         "check_bonus_job");
  }

  Ref<ListScroll> _list;
  UIEvent<bool> _nobody;  // the player is in no party
  UIEvent<std::string> _areaText, _bonusText, _jobText, _nextText;
  Ref<ButtonExpansion> _disband, _leave, _kick, _create, _enter;
  // 0 stands for nobody chosen and for no leader. _leader is the one whose area was last asked
  // for.
  int32 _chosen = 0, _leader = 0;
  // Empty until the first answer, so it has to be tested before use.
  std::optional<PartyOnlyAreaInfo> _area;
  std::optional<BonusJobRemainingTime> _bonus;
};

const auto inMenus = menuRows({{13, COMMUNITY_LIST, "party"_text, "UI_Menu_PartySetting"}});

}  // namespace
}  // namespace morva
