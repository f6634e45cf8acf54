/*
 * Blocks players and lifts the block again. The target menu, a typed character ID and the island's
 * menu all lead to registerPlayer(), which looks for a reason against it, fetches the name and
 * asks the player. Only then does blockPlayer() send the request, and once that succeeds, it calls
 * off invitations and may throw the blocked one out of party and room. Lifting a block goes its
 * own short way through forgive().
 */
#include "features/friend_block/block.h"

#include "bridge/chara_id.h"
#include "bridge/connection.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "features/target/actions.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "net/packets/figure.h"
#include "net/requests/account.h"
#include "net/requests/friend_block.h"
#include "net/requests/group.h"
#include "net/requests/party.h"
#include "net/requests/party_invitation.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/group.h"
#include "state/island.h"
#include "state/party.h"
#include "state/settings/feature_config.h"
#include "ui/done_or_told.h"
#include "ui/log/text_log.h"
#include "ui/menu_rows.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_input_field.h"
#include "ui/windows/window_yes_no_select.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

/// Null when nothing speaks against it.
const char* refusalOf(int32 uuid) {
  const auto& blocked = customer().part<BlockList>();
  // This test comes first, so that refusalOf(0) gives the text for a character that doesn't exist;
  // registerPlayer() relies on that.
  if (uuid < 1) return "blacklist_add_non"_text;
  if (blocked.has(uuid)) return "blacklist_fail"_text;
  if (std::ranges::count(customer().part<AccountAvatars>().uuids, uuid))
    return "blacklist_my_chara_failed"_text;
  return blocked.isFull() ? "targetmenu_blacklist_max"_text : nullptr;
}

/// Leaders may want them out of the party and the room, too.
void throwOut(int32 uuid) {
  const auto& party = customer().part<Party>();
  // The party and the room are judged apart, so one call may throw somebody out of both, either or
  // neither. Each needs its own option, the player as leader and the blocked one as a member; the
  // party also needs a normal field.
  if (options().BlackListRegisterKickPartyMemberFlag == Options::SETTING_ON && party.find(uuid) &&
      party.isLeader(customer().loginAvatarUuid) && AreaManager::Instance()->isNormalField())
    PartyKick(uuid, {}).tellsIfLate(logIfDone, getRString("party_kick"_text));
  const auto& room = customer().part<ChatRoom>();
  if (options().BlackListRegisterKickGroupMemberFlag == Options::SETTING_ON && room.find(uuid) &&
      room.isLedBy(customer().loginAvatarUuid))
    doneOrTold(SendGroupKick(uuid, {}), "group_target_kick"_text);
}

Task<bool> block(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token) {
  // The name that the menu knows isn't passed on: registerPlayer() asks the server for it. The
  // last argument is left out, so the whole account is blocked.
  return registerPlayer(whom.uuid, menu, token);
}
Task<bool> blockByID(TargetPlayer, Ref<SceneObject> menu, CancelToken token) {
  return registerCharacterID(menu, token);
}

AnswerWords wordsOfForgiving(const ResultPacket& answer) {
  if (answer.result != 0)
    return {.text = "blacklist_refused"_text, .isGood = false, .isLogged = true};
  return {.text = getRString("deed_done"_text, getRString("black_list"_text)), .isLogged = true};
}
Task<bool> forgive(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token) {
  const auto answer =
      co_await awaited(CustomerBlackListErase(whom.uuid, token), menu, wordsOfForgiving);
  co_return answer->result == 0;
}

const auto blocking = playerActions({
    {eEditType::BlackListRegistration, "targetmenu_blacklist"_text, {}, {}, block},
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
});

constexpr MenuRow::Condition kVisitor{
    [] { return NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_INVIT; },
    "only_as_guest"_text};
// The row opens no menu, so the player's object stands in for one and its lifetime ends the task.
// Unlike the other ways, this blocks the whole account only if the feature's setting is 1.
Task<> blockIslandOwner() {
  const auto player = Player::Instance();
  const int32 owner = customer().part<IslandState>().owner.avatar;
  co_await registerPlayer(owner, player->object(), player->whileAlive(),
                          featureConfig().isUseBlackListFull == 1);
}
const auto inMenus = menuRows({{.id = 35,
                                .list = ISLAND_SETTING_LIST,
                                .label = "island_add_blacklist"_text,
                                .places = MenuRow::ISLAND,
                                .act =
                                    [] {
                                      // The task is started and not waited for: the row answers
                                      // true at once, whatever the player decides later.
                                      blockIslandOwner();
                                      return true;
                                    },
                                .only = &kVisitor}});

}  // namespace

Task<bool> blockPlayer(int32 uuid, std::string name, bool isWholeAccount, CancelToken token) {
  // registerPlayer() has tested this already, but the list may have filled while the player was
  // being asked, and others can call this directly.
  if (customer().part<BlockList>().isFull()) {
    textLog().say(MSG_INFO, "targetmenu_blacklist_max");
    co_return false;
  }
  // It captures nothing and is handed the uuid and the name, so it doesn't depend on this task's
  // variables. Invitations, party and room are touched only after the server has accepted the
  // block.
  const auto tell = [](const ResultPacket& answer, int32 whom, const std::string& called) {
    if (answer.result != 0) return textLog().say(MSG_ERROR, "blacklist_refused"_text);
    InviteAllCancel(whom);
    throwOut(whom);
    textLog().say(MSG_INFO, "format_blacklist_add"_text, called);
  };
  const auto answer =
      co_await awaited(BlackListAdd({uuid, name}, isWholeAccount, token).tells(tell, uuid, name));
  co_return answer->result == 0;
}

Task<bool> registerPlayer(int32 uuid, Ref<SceneObject> menu, CancelToken token,
                          bool isWholeAccount) {
  const char* refusal = refusalOf(uuid);
  std::string name;
  if (!refusal) {
    const auto answer = co_await awaited(RequestAvatarName(uuid, token));
    // Without an answer there is no name to ask about, so it ends here, before any window opens.
    if (!answer) co_return false;
    name = answer->avatarName;
    // An empty name means that nobody has this number, and it is refused with the same text as a
    // number below 1.
    if (name.empty()) refusal = refusalOf(0);
  }
  if (refusal) {
    co_await ask<WindowConfirm>({.MessageText = refusal, .ButtonText = "close"}, menu);
    co_return false;
  }
  // The name is put in first, then each "@@" becomes a line break: "a@@b" is shown as two lines.
  const std::string question = replaced(getRString("blacklist_add_confirm", name), "@@", "\n");
  if (!co_await ask<WindowYesNoSelect>({.Title = "black_list",
                                        .Message = question,
                                        .YesButtonText = "determine",
                                        .NoButtonText = "cancel",
                                        .UseRichTextFlag = false},
                                       menu))
    co_return false;
  co_return co_await blockPlayer(uuid, name, isWholeAccount, token);
}

Task<bool> registerCharacterID(Ref<SceneObject> menu, CancelToken token) {
  const auto typed = co_await ask<WindowInputField>({.Title = "blacklist_add_button",
                                                     .Message = "blacklist_add_text",
                                                     .Placeholder = "group_input",
                                                     .EnterButtonText = "determine",
                                                     .CancelButtonText = "cancel"},
                                                    menu);
  // One test covers both a window closed without an answer and an empty input.
  if (typed.value_or("").empty()) co_return false;
  // Whatever the typed ID turns into, refusalOf() judges it: a number below 1 ends in a window
  // that says so.
  co_return co_await registerPlayer(ConvertCharaID::getUuid(*typed), menu, token);
}

}  // namespace morva
