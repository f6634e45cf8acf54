// What the guild tells its members and gives them: its notice, home, portal, rations and storage.
#include "battle/monster_manager.h"
#include "bridge/connection.h"
#include "features/guild/answers.h"
#include "features/guild/guild_skills.h"
#include "features/guild/rights.h"
#include "features/guild_home/guild_home.h"
#include "features/guild_home/moving.h"
#include "foundation/localized_text.h"
#include "state/account_ban.h"
#include "state/buff.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/news.h"
#include "text/banned_words.h"
#include "ui/awaited.h"
#include "ui/paged_menu.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_field.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

const Guild& guild() { return customer().part<Guild>(); }
// levelIn() picks the skill's own level, or the guild's for a skill that has none, such as PORTAL.
std::string statusOf(const GuildSkill& skill) {
  return skill.statusAt(skill.levelIn(guild().state));
}
bool isLearned(const GuildSkill& skill) { return skill.worksAt(skill.levelIn(guild().state)); }

// Result 0 is success; any other value gives the text for failure. Both come under the skill's
// name as title.
AnswerWords wordsOfRations(const ResultPacket& answer) {
  const bool isGiven = answer.result == 0;
  return {isGiven ? "guild_skill_rationing_got_item"_text : "guild_skill_rationing_failed"_text,
          isGiven, GuildSkill::RATIONING.name};
}

class GuildNoticePage : public Component {
 public:
  void onStart() override {
    for (auto change :
         {CHANGE_FLAG::GUILD, CHANGE_FLAG::GUILD_INFO, CHANGE_FLAG::GUILD_HOME_UPDATE})
      onChange(change).add(_listening, bind(this, &GuildNoticePage::show));
    show();
  }

  void editNotice() { editNoticeAsync(); }
  void goHome() { goHomeAsync(); }
  void moveHome() { moveGuildHome(object(), whileAlive()); }
  void usePortal() { usePortalAsync(); }
  void setPortal() { setPortalAsync(); }
  void ration() { rationAsync(); }
  void openStorage() { openStorageAsync(); }

  MEMBERS(GuildNoticePage, Component, _notice, _home, _portal, _rations, _storage, _others,
          _editNotice, _goHome, _moveHome, _usePortal, _setPortal, _takeRations, editNotice, goHome,
          moveHome, usePortal, setPortal, ration, openStorage)

 private:
  // Fills the texts and decides which buttons can be pressed. It reads everything anew, so it can
  // run after any of the changes onStart() listens to.
  void show() {
    const auto& portal = guild().portal;
    const auto home = NativeConnection::getGuildHomeDataFromNative();
    // Half an answer counts as none: the place is written when both the area and the server have
    // names.
    const bool isKnown = !home.areaName.empty() && !home.serverName.empty();
    _notice(guild().about.notice);
    const std::string place =
        isKnown ? fmt::format("[{}][{}]  ", home.areaName, home.serverName) : "";
    // The place and the note that the home can't be entered may stand together; with neither, the
    // text is empty.
    _home(place + (mayGoToGuildHome() ? "" : getRString("guildhome_invalid"_text)));
    // On an island the portal can't be used, so the town's name gives way to a note and the button
    // is disabled below.
    const bool isOnIsland = NativeConnection::islandScene() != NativeConnection::ISLAND_SCENE_GAME;
    _portal(statusOf(GuildSkill::PORTAL) + "  " +
            (isOnIsland ? getRString("guild_skill_portal_not_on_island"_text)
                        : towns().GetTownName(portal.areaid)));
    _rations(statusOf(GuildSkill::RATIONING));
    _storage(statusOf(GuildSkill::STORAGE));
    const auto named = [](const GuildSkill& skill) {
      return getRString(skill.name) + "  " + statusOf(skill);
    };
    _others(named(GuildSkill::LINK) + "\n" + named(GuildSkill::TACTICS) + "\n" +
            named(GuildSkill::GATHERING));
    // These two go by rank alone, while setting the portal can also be granted to a lower rank.
    for (auto& button : {_editNotice, _moveHome})
      button->SetInteractable(GroupManager::CheckHasAuthorityToEdit());
    _setPortal->SetInteractable(GroupManager::mayInGuild(
        MemberPacket::FG_SUBMASTER, ResGuildExtendAuthorityPacket::SET_PORTAL));
    // A learned portal that leads nowhere yet still has its button enabled; usePortalAsync() tells
    // the player so.
    _usePortal->SetInteractable(isLearned(GuildSkill::PORTAL) && !isOnIsland);
    _takeRations->SetInteractable(isLearned(GuildSkill::RATIONING));
    _goHome->SetInteractable(mayGoToGuildHome());
    const bool isThere = AreaManager::Instance()->isGuildHomeArea();
    _goHome->SetText(isThere ? "guildhome_leave"_text : "guildhome_go"_text);
  }
  // Closes the whole menu and this page with it, so callers do it as their last step.
  void leaveMenu() { object().findAbove<UIHierarchyMenu>()->Destory(); }

  // The current notice is part of the key under which the input is kept, so a text begun for one
  // notice has another key than one begun for the next.
  Task<> editNoticeAsync() {
    const auto typed = co_await ask<WindowInputField>({.Title = "guild_infomation",
                                                       .Message = "change_topics",
                                                       .EnterButtonText = "determine",
                                                       .CancelButtonText = "cancel",
                                                       .CharacterLimit = 48,
                                                       .InitInputText = guild().about.notice,
                                                       .KeptAs = "notice " + guild().about.notice},
                                                      object());
    // Cancelled or empty input changes nothing, so a notice can't be erased this way.
    if (!typed || typed->empty()) co_return;
    // Banned words are replaced before the comparison, so that what is compared is what would be
    // sent. The comparison uses the notice as it is now, not the one the window started with.
    const std::string notice = convertNGWordStr(*typed);
    if (notice != guild().about.notice)
      co_await agreed(SendGuildNotice(notice, whileAlive()), object());
  }

  Task<> goHomeAsync() {
    if (co_await goToGuildHome(object(), whileAlive())) leaveMenu();
  }

  // The town is remembered before the question and compared after it, so nobody travels to a place
  // they didn't agree to. If the question named town 3 and the portal now leads to 5, the player
  // is asked again about 5; if it now leads to 0, they read that there is none.
  Task<> usePortalAsync() {
    const int32 town = guild().portal.areaid;
    if (town == 0)
      co_return co_await tell("guild_error_portal"_text, object(), "guild_skill_portal");
    const std::string question = getRString("guild_sklll_portal_dialog_text") + "\n" +
                                 getRString("guild_skill_portal_set_place_text") +
                                 towns().GetTownName(town);
    if (!co_await agrees(question, object(), "guild_skill_portal")) co_return;
    if (guild().portal.areaid != town) co_return co_await usePortalAsync();  // it leads elsewhere
    if (co_await agreed(GuildUsePortal(whileAlive()), object())) leaveMenu();
  }

  // Whether the player is in a town is tested after they agree, so it holds for where they stand
  // at that moment and not when the question came up.
  Task<> setPortalAsync() {
    const auto area = AreaManager::Instance();
    const std::string question = getRString("guild_skill_portal_check_set_current_position") +
                                 "\n" + towns().GetTownName(area->getAreaID());
    if (!co_await agrees(question, object(), "guild_skill_portal")) co_return;
    if (!area->IsInTown())
      co_return co_await tell("guild_skill_portal_not_in_town", object(), "guild_skill_portal");
    co_await agreed(GuildSetPortal(whileAlive()), object());
  }

  Task<> rationAsync() {
    constexpr int16 kRationed = 201;
    const char* title = GuildSkill::RATIONING.name;
    // Tested before the question, so a player who still has the effect is told at once and no
    // request goes out.
    if (customer().part<BuffManager>().has(kRationed))
      co_return co_await tell("guild_skill_used_ration_already", object(), title);
    if (!co_await agrees("guild_skill_rationing_dialog_text", object(), title)) co_return;
    co_await awaited(GuildUseRationing(whileAlive()), object(), wordsOfRations);
  }

  // Gives the first reason that applies, or null when the storage may be opened: the player's own
  // limits on trade, then the right within the guild, then monsters nearby. The skill's level
  // isn't tested, as STORAGE has an effect from level 0.
  static const char* whyNoStorage() {
    if (!mayTrade() || isBanned()) return "guild_storage_banned"_text;
    if (!GroupManager::hasGuildRight(ResGuildExtendAuthorityPacket::STORAGE))
      return "guildhome_authority_error"_text;
    return isAnyMonsterThere() ? "guild_storage_not_here"_text : nullptr;
  }
  // The storage takes this page's place in the menu; MenuGuildSetting::back() returns here.
  Task<> openStorageAsync() {
    const char* title = GuildSkill::STORAGE.name;
    if (const char* why = whyNoStorage()) co_return co_await tell(why, object(), title);
    if (co_await agrees("guild_storage_warning", object(), title))
      object().findAbove<PagedMenu>()->openPage("UI_Guild_Storage");
  }

  UIEvent<std::string> _notice, _home, _portal, _rations, _storage, _others;
  Ref<ButtonExpansion> _editNotice, _goHome, _moveHome, _usePortal, _setPortal, _takeRations;
};

}  // namespace
}  // namespace morva
