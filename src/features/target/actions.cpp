/*
 * Keeps one table of what players can do to each other, and decides from it what a button shows
 * and what a press does. Rows are added through playerActions and found by type and by whether the
 * target has a game master's name. refusalOf is asked both when a button is drawn and when it is
 * pressed, as party, friends or guild may have changed in between. ExcutionEvent then puts the
 * row's question, if it has one, and runs its act.
 */
#include "features/target/actions.h"

#include <map>

#include "bridge/chara_id.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/base/refuse_to_start.h"
#include "foundation/localized_text.h"
#include "net/deed.h"
#include "state/customer.h"
#include "state/friend_status.h"
#include "state/group.h"
#include "state/guild.h"
#include "state/news.h"
#include "state/party.h"
#include "text/game_master_name.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

Task<bool> chase(TargetPlayer whom, Ref<SceneObject>, CancelToken) {
  Player::Instance()->follow(whom.uuid, whom.shownName());
  co_return true;
}

// The result is kept only so that the row is added while the program's static objects are set up.
const auto chasing = playerActions({{eEditType::TargetChase, "target_chase"_text, {}, {}, chase}});

/// By their types, and whether they are for game masters.
using Actions = std::map<std::pair<eEditType, bool>, PlayerAction>;
// A static inside the function is made at the first call, so rows can be added from static objects
// in whatever order those are set up.
Actions& known() {
  static Actions all;
  return all;
}

/// Null for what nobody does to that player. Whoever is blocked can be forgiven.
const PlayerAction* actionFor(eEditType type, const TargetPlayer& whom) {
  // A game master's name finds only rows meant for game masters; there is no falling back to the
  // ordinary row. Deleting from the blacklist is the exception and always uses the ordinary one.
  const bool isMaster = isGameMasterName(whom.name) && type != eEditType::BlackListDelete;
  const auto found = known().find({type, isMaster});
  return found == known().end() ? nullptr : &found->second;
}

/// Things may have changed since the button was shown, and while the player thought: they read why.
bool isRefusedNow(eEditType type, const TargetPlayer& whom) {
  const char* why = refusalOf(type, whom);
  const bool hasReason = why && *why;
  if (hasReason) textLog().say(MSG_ERROR, why);
  return hasReason;
}

}  // namespace

// A type may have one ordinary row and one for game masters. A second row with the same pair is
// not inserted, and the start is refused.
bool playerActions(std::initializer_list<PlayerAction> actions) {
  for (const auto& action : actions)
    if (!known().emplace(std::pair(action.type, action.isForGameMasters), action).second)
      refuseToStart("what players do to others has two rows of type {}", int32(action.type));
  return true;
}

std::string TargetPlayer::shownName() const { return ConvertCharaID::getName(name, uuid); }

TargetPlayer knownPlayer(int32 uuid) {
  TargetPlayer player{uuid};
  // The first group that knows the uuid gives the name, as later ones are skipped once it is
  // filled. Neighbours come last, and a player whom nobody knows keeps an empty name.
  const auto look = [&](const auto& group) {
    const auto* who = player.name.empty() ? group.find(uuid) : nullptr;
    if (who) player.name = who->name;
  };
  look(customer().part<Party>()), look(customer().part<Friends>()), look(customer().part<Guild>());
  look(customer().part<ChatRoom>());
  if (const auto near = neighbourOf(uuid); near && player.name.empty()) player.name = near->m_name;
  return player;
}

// The value passed is not used; its type alone picks this overload.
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

void TargetEditButton::onCreate() {
  using enum CHANGE_FLAG;
  // Each of these can change whether the action is allowed, so the button is worked out again for
  // the same player.
  for (auto change : {FRIEND, PARTY, GUILD, BLACKLIST, GROUP_CHAT})
    onChange(change).add(_listening, [this] { update(_whom); });
}

void TargetEditButton::update(const TargetPlayer& whom) {
  constexpr Color kUsual{1, 1, 1, 1}, kRare{1, 235.f / 255, 4.f / 255, 1};
  _whom = whom;
  // Null means that nothing stands against it, and a text is a reason to be read on pressing: both
  // leave the button usable. An empty text turns it off.
  const char* why = refusalOf(does, whom);
  const bool isOffered = !why || *why;  // whoever presses it all the same reads why not
  // A button that is off takes its label from the ordinary row, so a type used on buttons needs
  // one: at throws without it.
  const PlayerAction& action = isOffered ? *actionFor(does, whom) : known().at({does, false});
  button().SetText(action.label);
  button().SetTextColor(action.isForGameMasters ? kRare : kUsual);
  button().SetInteractable(isOffered);
}

const char* refusalOf(eEditType type, const TargetPlayer& whom) {
  const auto* action = actionFor(type, whom);
  if (!action) return kNotOffered;
  // A row without a refusal function is open to everyone it is found for.
  return action->refusal ? action->refusal(whom) : nullptr;
}

Task<bool> ExcutionEvent(eEditType type, TargetPlayer whom, Ref<SceneObject> menu,
                         CancelToken token) {
  const auto* action = actionFor(type, whom);
  if (!action || isRefusedNow(type, whom)) co_return false;
  // The lines that are set are joined by line breaks, each with the player's name put in. A row
  // without them acts at once.
  std::string message;
  for (const char* line : action->question)
    if (line) message += (message.empty() ? "" : "\n") + getRString(line, whom.shownName());
  // The order matters: no question while the same deed is still unanswered, and a second look at
  // the refusal only after the player agrees, since things may have changed meanwhile.
  if (!message.empty() &&
      (isStillAsked(action->deed) || !co_await agrees(asTyped(message), menu, action->label) ||
       isRefusedNow(type, whom)))
    co_return false;
  co_return co_await action->act(whom, menu, token);
}

}  // namespace morva
