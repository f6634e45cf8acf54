#include "features/target/actions.h"

#include "battle/monster_manager.h"
#include "bridge/chara_id.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "features/chat/player_chat_input.h"
#include "features/friend_block/block.h"
#include "features/guild/member_actions.h"
#include "features/mail/window_report_user.h"
#include "features/mail/window_write_mail.h"
#include "features/party/party.h"
#include "features/profile/window_chara_profile_view.h"
#include "features/target/individual_filter.h"
#include "features/trade/menu_item_trade.h"
#include "foundation/localized_text.h"
#include "net/requests/friend.h"
#include "net/requests/friend_block.h"
#include "net/requests/group.h"
#include "net/requests/party.h"
#include "net/requests/party_lottery.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/friend_status.h"
#include "state/group.h"
#include "state/guild.h"
#include "state/party.h"
#include "state/party_lottery.h"
#include "text/game_master_name.h"
#include "ui/awaited.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/windows/ask.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

constexpr const char* kSilent = "";

bool isBlocked(int32 uuid) { return customer().part<BlockList>().has(uuid); }

// ---- Whether it can be done

const char* untilOffline(const TargetPlayer& whom) {
  return customer().part<OnlinePeople>().has(whom.uuid) ? nullptr : kSilent;
}

const char* partyRefusal(const TargetPlayer& whom) {
  if (!AreaManager::Instance()->isNormalField() || !GroupManager::GetTargetOnlinFlag(whom.uuid))
    return kSilent;
  return isBlocked(whom.uuid) ? "blacklist_character"_text : nullptr;
}

const char* friendRefusal(const TargetPlayer& whom) {
  if (isBlocked(whom.uuid)) return "blacklist_character"_text;
  if (!GroupManager::GetTargetOnlinFlag(whom.uuid)) return kSilent;
  return customer().part<Friends>().isFull() ? "targetmenu_frined_max"_text : nullptr;
}

const char* roomRefusal(const TargetPlayer& whom) {
  const auto& room = customer().part<ChatRoom>();
  if (!room.isIn()) return kSilent;
  if (room.isFull()) return "group_err_full"_text;
  if (room.find(whom.uuid)) return "group_already_join"_text;
  return GroupManager::GetTargetOnlinFlag(whom.uuid) ? nullptr : kSilent;
}

/// Only its leader says who leads it and who has to go.
const char* leaderRefusal(const TargetPlayer& whom) {
  const auto& room = customer().part<ChatRoom>();
  return room.isLedBy(customer().loginAvatarUuid) && room.find(whom.uuid) ? nullptr : kSilent;
}

const char* filterRefusal(const TargetPlayer& whom) {
  return individualFilter().contains(whom.uuid) ? kSilent : nullptr;
}

const char* drawRefusal(const TargetPlayer& whom) {
  const auto& lottery = customer().part<PartyLottery>();
  const bool isOpen = lottery.running.contains(whom.uuid) && lottery.running.at(whom.uuid);
  return isOpen && customer().part<Party>().members.empty() ? nullptr : kSilent;
}

// ---- What happens

Task<bool> whisper(TargetPlayer whom, Ref<SceneObject>, CancelToken) {
  if (options().ChatFilterFlag >> GetChatFilterBit(MSG_TELL) & 1) {
    textLog().say(MSG_ERROR, "guild_menu_tell_chat_filtered");
    co_return false;
  }
  const auto chat = PlayerChatInput::Instance();
  chat->setTellTargetUUID(whom.uuid);
  if (chat->TellTargetUUID() != 0) chat->KeyBoardOpen(MSG_TELL);
  co_return true;
}

Task<bool> inviteToParty(TargetPlayer whom, Ref<SceneObject>, CancelToken) {
  const bool isIn = customer().part<Party>().find(whom.uuid);
  isIn ? textLog().say(MSG_ERROR, "targetmenu_party_invite") : PartyInvite(whom.uuid);
  co_return !isIn;
}

Task<bool> inviteToRoom(TargetPlayer whom, Ref<SceneObject>, CancelToken) {
  if (!customer().part<ChatRoom>().isIn()) co_return false;  // it ended while the player thought
  SendGroupInvite(whom.uuid);
  textLog().say(MSG_INFO, "group_invite_target", whom.shownName());
  co_return true;
}

template <void (*send)(int32 uuid)>
Task<bool> rearrangeRoom(TargetPlayer whom, Ref<SceneObject>, CancelToken) {
  send(whom.uuid);
  co_return true;
}

Task<bool> befriend(TargetPlayer whom, Ref<SceneObject>, CancelToken) {
  const bool isRefused = friendRefusal(whom);  // it may have changed while the player thought
  if (!isRefused) FriendInvite(whom.uuid);
  co_return !isRefused;
}

Task<bool> strikeOff(TargetPlayer whom, Ref<SceneObject>, CancelToken token) {
  const auto answer = co_await awaited(FriendRemove(whom.uuid, token).showsItself());
  co_return answer && answer->result == 0;
}

Task<bool> showCard(TargetPlayer whom, Ref<SceneObject> menu, CancelToken) {
  CreateWindow<WindowCharaProfileView>({.uuid = whom.uuid}, menu);
  co_return true;
}

/// The player has something to do with them already.
bool isAcquaintance(int32 uuid) {
  return customer().part<Party>().find(uuid) || customer().part<Friends>().find(uuid) ||
         customer().part<Guild>().find(uuid) || customer().part<ChatRoom>().find(uuid);
}

const char* tradeRefusal(int32 uuid) {
  if (AreaManager::Instance()->isBattleField()) return "targetmenu_partyfield"_text;
  if (!isAcquaintance(uuid)) return "targetmenu_other_trade"_text;
  return InCombatPlayer() ? "targetmenu_battle_trade"_text : nullptr;
}

Task<bool> tradeWith(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token) {
  if (const char* why = tradeRefusal(whom.uuid)) {
    textLog().say(MSG_ERROR, why);
    co_return false;
  }
  if (!co_await agrees(asTyped(getRString("invite_group_trade_dialog"_text, whom.shownName())),
                       menu, "trade"_text) ||
      !co_await inviteToTrade(whom.uuid, menu, token))
    co_return false;
  MenuCreater::CreateMenuAsync("UI_Menu_ItemTrade");  // in place of this one
  throw Cancelled();
}

Task<bool> block(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token) {
  return registerPlayer(whom.uuid, menu, token);
}
Task<bool> blockByID(TargetPlayer, Ref<SceneObject> menu, CancelToken token) {
  return registerCharacterID(menu, token);
}

Task<bool> forgive(TargetPlayer whom, Ref<SceneObject>, CancelToken token) {
  const auto tell = [](const ResultPacket& answer) {
    if (answer.result != 0) textLog().say(MSG_ERROR, "blacklist_refused"_text);
  };
  const auto answer = co_await awaited(CustomerBlackListErase(whom.uuid, token).tells(tell));
  co_return answer && answer->result == 0;
}

Task<bool> writeMail(TargetPlayer whom, Ref<SceneObject> menu, CancelToken) {
  CreateWindow<WindowWriteMail>({.TargetUUID = whom.uuid}, menu);
  co_return true;
}

Task<bool> report(TargetPlayer whom, Ref<SceneObject> menu, CancelToken) {
  return ask<WindowReportUser>({whom}, menu);
}

Task<bool> chase(TargetPlayer whom, Ref<SceneObject>, CancelToken) {
  Player::Instance()->follow(whom.uuid);
  co_return true;
}

Task<bool> hideWords(TargetPlayer whom, Ref<SceneObject> menu, CancelToken) {
  individualFilter().insert(whom.uuid);
  co_await tell(asTyped(getRString("individual_filter_added", whom.shownName())), menu);
  co_return true;
}

void tellOfDraw(const EnterPartyLotteryPacketResultPacket& answer, const std::string& gameMaster) {
  constexpr std::pair<int32, const char*> kRefusals[] = {
      {-1, "targetmenu_not_party_application"_text},
      {-2, "targetmenu_party_application_already_applied"_text},
      {-3, "targetmenu_party_application_not_exist_game_master"_text},
  };
  if (answer.result == 0) {
    textLog().say(MSG_SYSTEM, "party_recruitment_chat_wait_result", gameMaster);
    textLog().say(MSG_SYSTEM, "party_recruitment_chat_your_num", answer.applicationNumber);
    return;
  }
  const char* why = "connection_error"_text;
  for (const auto& [result, text] : kRefusals)
    if (answer.result == result) why = text;
  textLog().say(MSG_ERROR, why);
}

Task<bool> enterDraw(TargetPlayer whom, Ref<SceneObject>, CancelToken token) {
  const auto answer = co_await awaited(
      RequestEnterPartyLottery(whom.uuid, token).tells(tellOfDraw, whom.shownName()));
  co_return answer && answer->result == 0;
}

// ---- The table

struct Action {
  eEditType type;
  const char* label;
  const char* (*refusal)(const TargetPlayer& whom);  // none: always
  const char* question[2];  // its lines, each with the other's name; none: it isn't asked
  Task<bool> (*act)(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token);
};
constexpr Action kActions[] = {
    {eEditType::Chat, "chat"_text, untilOffline, {}, whisper},
    {eEditType::PartyInvitation,
     "targetmenu_party"_text,
     partyRefusal,
     {"invite_group_party_dialog"_text},
     inviteToParty},
    {eEditType::GroupInvitation,
     "group_target_group"_text,
     roomRefusal,
     {"invite_group_dialog"_text},
     inviteToRoom},
    {eEditType::FriendInvitation,
     "guild_application_friend"_text,
     friendRefusal,
     {"invite_group_friend_dialog"_text},
     befriend},
    {eEditType::GuildKick,
     "kick_name"_text,
     guildKickRefusal,
     {"invite_group_kick_dialog"_text},
     kickFromGuild},
    {eEditType::GuildAssignment,
     "send_guild_m_authority"_text,
     guildHeirRefusal,
     {"is_this_guild_m"_text, "you_are_submaster"_text},
     makeGuildMaster},
    {eEditType::GuildChangeAuthority,
     "authority_setting"_text,
     guildRankRefusal,
     {},
     changeGuildRank},
    {eEditType::GuildInvitation,
     "targetmenu_guild"_text,
     guildInviteRefusal,
     {"invite_group_guild_dialog"_text},
     inviteToGuild},
    {eEditType::Profile, "chara_profile"_text, {}, {}, showCard},
    {eEditType::ItemTrade, "trade"_text, {}, {}, tradeWith},
    {eEditType::BlackListRegistration, "targetmenu_blacklist"_text, {}, {}, block},
    {eEditType::TargetSendMail, "targetmenu_write_letter"_text, {}, {}, writeMail},
    {eEditType::TargetReport, "targetmenu_report"_text, {}, {}, report},
    {eEditType::TargetChase, "target_chase"_text, {}, {}, chase},
    {eEditType::PersonalFilter,
     "individual_filter"_text,
     filterRefusal,
     {"individual_filter_description"_text, "individual_filter_question"_text},
     hideWords},
    {eEditType::FriendDelete,
     "delete"_text,
     {},
     {"format_blacklist_delete"_text, "are_you_ok"_text},
     strikeOff},
    {eEditType::BlackListDelete,
     "delete"_text,
     {},
     {"format_blacklist_delete"_text, "are_you_ok"_text},
     forgive},
    {eEditType::BlackListRegistrationInputCharaUUID,
     "blacklist_add_button"_text,
     {},
     {},
     blockByID},
    {eEditType::GroupChatAssignment,
     "group_target_master"_text,
     leaderRefusal,
     {"invite_group_master_dialog"_text},
     rearrangeRoom<SendGroupAssignment>},
    {eEditType::GroupChatKick,
     "group_target_kick"_text,
     leaderRefusal,
     {"invite_group_kick_dialog"_text},
     rearrangeRoom<SendGroupKick>},
};
/// All that can be asked of a game master.
constexpr Action kDraw{eEditType::PartyInvitation,
                       "targetmenu_party_application"_text,
                       drawRefusal,
                       {"targetmenu_party_application_dialog"_text},
                       enterDraw};

const Action& actionOf(eEditType type) { return *std::ranges::find(kActions, type, &Action::type); }

/// Null for what nobody does to that player. Whoever is blocked can be forgiven.
const Action* actionFor(eEditType type, const TargetPlayer& whom) {
  if (!isGameMasterName(whom.name) || type == eEditType::BlackListDelete) return &actionOf(type);
  return type == kDraw.type ? &kDraw : nullptr;
}

/// Things may have changed since the button was shown, and while the player thought: they read why.
bool isRefusedNow(eEditType type, const TargetPlayer& whom) {
  const char* why = refusalOf(type, whom);
  const bool hasReason = why && *why;
  if (hasReason) textLog().say(MSG_ERROR, why);
  return hasReason;
}

}  // namespace

std::string TargetPlayer::shownName() const { return ConvertCharaID::getName(name, uuid); }

TargetPlayer knownPlayer(int32 uuid) {
  TargetPlayer player{uuid};
  const auto look = [&](const auto& group) {
    const auto* who = player.name.empty() ? group.find(uuid) : nullptr;
    if (who) player.name = who->name;
  };
  look(customer().part<Party>()), look(customer().part<Friends>()), look(customer().part<Guild>());
  look(customer().part<ChatRoom>());
  if (const auto near = neighbourOf(uuid); near && player.name.empty()) player.name = near->m_name;
  return player;
}

EnumNames<eEditType> enumNames(eEditType) {
  using enum eEditType;
  return {
      {"Chat", Chat},
      {"PartyInvitation", PartyInvitation},
      {"GroupInvitation", GroupInvitation},
      {"FriendInvitation", FriendInvitation},
      {"GuildKick", GuildKick},
      {"GuildAssignment", GuildAssignment},
      {"GuildChangeAuthority", GuildChangeAuthority},
      {"GuildInvitation", GuildInvitation},
      {"Profile", Profile},
      {"ItemTrade", ItemTrade},
      {"BlackListRegistration", BlackListRegistration},
      {"TargetSendMail", TargetSendMail},
      {"TargetReport", TargetReport},
      {"TargetChase", TargetChase},
      {"PersonalFilter", PersonalFilter},
      {"FriendDelete", FriendDelete},
      {"BlackListDelete", BlackListDelete},
      {"BlackListRegistrationInputCharaUUID", BlackListRegistrationInputCharaUUID},
      {"GroupChatAssignment", GroupChatAssignment},
      {"GroupChatKick", GroupChatKick},
  };
}

void TargetEditButton::update(const TargetPlayer& whom) {
  constexpr Color kUsual{1, 1, 1, 1}, kRare{1, 235.f / 255, 4.f / 255, 1};
  const bool isOffered = !refusalOf(does, whom);
  const Action& action = isOffered ? *actionFor(does, whom) : actionOf(does);
  button().SetText(action.label);
  button().SetTextColor(&action == &kDraw ? kRare : kUsual);
  button().SetInteractable(isOffered);
}

const char* refusalOf(eEditType type, const TargetPlayer& whom) {
  const auto* action = actionFor(type, whom);
  if (!action) return kSilent;
  return action->refusal ? action->refusal(whom) : nullptr;
}

Task<bool> ExcutionEvent(eEditType type, TargetPlayer whom, Ref<SceneObject> menu,
                         CancelToken token) {
  const auto* action = actionFor(type, whom);
  if (!action || isRefusedNow(type, whom)) co_return false;
  std::string message;
  for (const char* line : action->question)
    if (line) message += (message.empty() ? "" : "\n") + getRString(line, whom.shownName());
  if (!message.empty() &&
      (!co_await agrees(asTyped(message), menu, action->label) || isRefusedNow(type, whom)))
    co_return false;
  co_return co_await action->act(whom, menu, token);
}

}  // namespace morva
