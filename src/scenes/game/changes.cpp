/*
 * Turns the server's change flags into calls and lines of the log. CheckChangeFlag hands the table
 * kOrder to tellChanges, and the small functions before it are what its rows call. Those that need
 * the player, the bag or the area look them up at each call and do nothing while they are missing,
 * so a pass may run before these exist. Rows with an empty flag, such as that of tellFortune,
 * belong to each pass and must decide for themselves whether there is anything to do.
 */
#include "scenes/game/changes.h"

#include "battle/monster_news.h"
#include "characters/player.h"
#include "characters/status_news.h"
#include "features/account_ban/account_ban.h"
#include "features/chat/chat_news.h"
#include "features/faith/faith.h"
#include "features/group/follow_room.h"
#include "features/guild_home/guild_home.h"
#include "features/item/item_manager.h"
#include "features/party_lottery/lottery_news.h"
#include "features/zuridodur/zuridodur.h"
#include "foundation/localized_text.h"
#include "net/requests/guild.h"
#include "scenes/game/fortune.h"
#include "scenes/game/overflow.h"
#include "scenes/game/stamp.h"
#include "skills/presentation/buff_news.h"
#include "skills/presentation/messages.h"
#include "skills/rules/book.h"
#include "skills/rules/casting.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/guild.h"
#include "state/news.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

using enum CHANGE_FLAG;
using namespace NativeConnection;

void tellNewMail() { textLog().say(MSG_INFO, "new_mes_recevied"); }

void tellGuildNotice() {
  auto& guild = customer().part<Guild>();
  const auto& notice = guild.about.notice;
  // Stores the notice as told and compares it with what was told before. With "A" after "", it is
  // said; in the next call "A" meets "A" and nothing happens. Without a guild toldNotice stays
  // untouched.
  if (!guild.about.guilduuid || std::exchange(guild.toldNotice, notice) == notice) return;
  // Checked after the exchange, so that an emptied notice is remembered too: "A", then "", then
  // "A" again is told twice.
  if (notice.empty()) return;
  textLog().say(MSG_GUILD, "guild_mes");
  textLog().SetLog(MSG_GUILD, notice);
}

void tellOfBag() {
  if (auto items = ItemManager::Instance()) items->bagChanged();
}

void resetSkillDelay() {
  if (auto player = Player::Instance()) player->ResetSkillDelay();
}

void wearWhatServerSays() {
  if (auto player = Player::Instance()) player->wearWhatServerSays();
}

/// Great magic that is being cast takes another time now.
void recalculateCast() {
  // The chain below stops at the first condition that fails: cast.skill is read only when there is
  // a player, and its id only while a skill is being cast.
  const auto player = Player::Instance();
  if (featureConfig().isUseGreatMagicRecalcurateCast != 0 && player && player->cast.skill &&
      SkillManager::CheckGreatMagic(player->cast.skill->m_skillID) &&
      SkillManager::CheckMaltiCast())
    player->SkillCastAnimation_Recalculation();
}

// The bonus is asked for first, so that a cast under way is recalculated after it and not before.
void takeServerBonus() {
  GetServerBonusStatus();
  recalculateCast();
}

// Receives the text keys at the end of the rows in kOrder; other players see none of them.
void traceForGameMasters(const char* key) {
  if (isGameMaster()) textLog().say(MSG_ERROR, key);
}

// A feature that reads the store adds its reader to its change.
constexpr ChangeStep<CHANGE_FLAG> kOrder[] = {
    {SKILL, SkillManager::readSkillLists, {}, "server_up_item"_text},
    {ITEM, tellOfBag, {}, "server_up_item"_text},
    {{}, showOverflow},
    {EVENT, {}, loadMissionMarks, "server_up_quest"_text},
    {EVENT_FLAG, {}, loadMissionMarks, "server_up_flg"_text},
    {MONSTER, {}, {}, "server_up_monster"_text},
    {FRIEND, {}, {}, "server_up_friend"_text},
    {PARTY, {}, {}, "server_up_party"_text},
    {EQUIP, getPlayerFigureOnly, {}, "server_up_equip"_text},
    {GUILD, {}, {}, "server_up_guild"_text},
    {GUILD_INFO, tellGuildNotice, AskAboutOwnGuild},
    {MAIL_NEW, tellNewMail},
    {BLACKLIST, {}, {}, "server_up_black_list"_text},
    {UPDATE_BLACKLIST},
    {{}, getChatInfoFromNative, getServerMessageFromNative},
    {{}, getMonsterHyperModeFromNative},
    {BUFF, getBuffListFromNative, {}, "server_up_state_add"_text},
    {STATUS, getUserStatusFromNative, {}, "server_up_status"_text},
    {RECEIVE_STATUS_LIST},
    {EVENT_EXECUTE, {}, {}, "server_sc_request"_text},
    {{}, checkBanDialog},
    {BAN, setBanDataFromNative, {}, "server_up_ban"_text},
    {LOGOUTTIMER, setLogoutTimerFromNative, {}, "server_up_logout_timer"_text},
    {STAMP, showStampCard},
    {RESET_SKILL_DELAY, resetSkillDelay},
    {EQP_CHANGE_FAILED, wearWhatServerSays},
    {PLAYER_ONLINE_STATUS},
    {GUILD_HOME_UPDATE, followGuildHome},
    {GUILD_QUSET_UPDATE},
    {{}, tellFortune},
    {GROUP_CHAT, followChatRoom},
    {ZURIDODUR, UpdateZuridodur},
    {SERVER_BONUS_STATUS, takeServerBonus},
    {RECYCLE},
    {CHANGE_FLAG_BEGIN_PARTY_LOTTERY, BeginPartyLotteryResult},
    {CHANGE_FLAG_PARTY_LOTTERY_RESULT, AddPartyLotteryResultLog},
    {FAITH_LEVEL_INFO, UpdateFaithLevel},
    {FAITH_STATUS_INFO},
    {OUT_ISLAND},
};

}  // namespace

// Takes the area that is current at the call, so callers needn't know or remember which one it is.
void loadMissionMarks() {
  if (auto area = AreaManager::Instance()) area->markers.MissionMarkerLoad(area->getAreaID());
}

// The field's frame leaves this out while a warp is under way, unless a script is paused, so
// changes then wait for a later pass.
void CheckChangeFlag() { tellChanges(kOrder, traceForGameMasters); }

}  // namespace morva
