#include "features/chat/player_chat_input.h"

#include "bridge/connection.h"
#include "bridge/options.h"
#include "engine/base/at_end.h"
#include "engine/object/scene.h"
#include "engine/task/waits.h"
#include "features/chat/speech.h"
#include "features/target/actions.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "state/customer.h"
#include "state/friend_status.h"
#include "state/group.h"
#include "state/guild.h"
#include "state/news.h"
#include "state/party.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/ui_surroundings.h"
#include "ui/ui_utility.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_field.h"

namespace morva {
namespace {

const auto placedPlayerChatInput = inScenes<PlayerChatInput>("Game", "Island");

/// To whom the player spoke as the link broke. The next words are meant for the same people.
struct BrokenTalk {
  int32 channel = MSG_SAY, tellTarget = 0;
};
PerLogin<BrokenTalk> brokenTalk;

/// Somebody would hear the player, who needn't want to read the answers.
bool isHeard(const ChatChannel& channel) { return !channel.isOpen || channel.isOpen(); }

/// The player reads why, or sees where there is somebody to talk to.
void refuse(const ChatChannel& channel, const char* why) {
  if (why == channel.closed && channel.partnersMenu)
    MenuCreater::CreateMenuAsync(channel.partnersMenu);
  else
    textLog().say(MSG_ERROR, why);
}

const char* untilOffline(const TargetPlayer& whom) {
  return customer().part<OnlinePeople>().has(whom.uuid) ? nullptr : kNotOffered;
}

Task<bool> whisper(TargetPlayer whom, Ref<SceneObject>, CancelToken) {
  if (options().ChatFilterFlag >> GetChatFilterBit(MSG_TELL) & 1) {
    textLog().say(MSG_ERROR, "guild_menu_tell_chat_filtered");
    co_return false;
  }
  PlayerChatInput::Instance()->whisper(whom.uuid);
  co_return true;
}

const auto whispering = playerActions({{eEditType::Chat, "chat"_text, untilOffline, {}, whisper}});

}  // namespace

void PlayerChatInput::onCreate() {
  Singleton::onCreate();
  uiSurroundings().openChatKeyboard = [] {
    if (auto chat = Instance()) chat->KeyBoardOpen();
  };
  for (auto change :
       {CHANGE_FLAG::GROUP_CHAT, CHANGE_FLAG::PARTY, CHANGE_FLAG::GUILD, CHANGE_FLAG::FRIEND})
    onChange(change).add(_listening, bind(this, &PlayerChatInput::leaveEmptyChannel));
  goOnTalking();
}

void PlayerChatInput::onDestroy() {
  uiSurroundings().openChatKeyboard = nullptr;
  if (!NativeConnection::reconnection().isAfterLoss)
    *brokenTalk = {};
  else if (_chatType != MSG_SAY || brokenTalk->channel == MSG_SAY)  // else it still waits
    *brokenTalk = {_chatType, _tellTarget};
}

/// On islands the server tells of the guild a while after the link is there again.
Task<> PlayerChatInput::goOnTalking() {
  constexpr double kToBeTold = 30;  // seconds. Who comes together later are others
  _tellTarget = brokenTalk->tellTarget;
  const auto isThere = [] { return isHeard(*chatChannel(brokenTalk->channel)); };
  const bool goesOn = co_await until(isThere, kToBeTold, whileAlive());
  const auto talk = std::exchange(*brokenTalk, {});  // not before: the link may break again
  if (goesOn && talk.channel != MSG_SAY) speakIn(talk.channel);
}

bool PlayerChatInput::setChatType(int32 type) {
  const auto* channel = chatChannel(type);
  if (!channel) return false;
  if (const char* why = channel->refusal()) {
    refuse(*channel, why);
    return false;
  }
  *brokenTalk = {};  // the player has chosen
  speakIn(type);
  return true;
}

void PlayerChatInput::speakIn(int32 type) {
  _chatType = type;
  OnChangedChatTypeAction();
}

/// Whoever was there has gone: the player speaks aloud again.
void PlayerChatInput::leaveEmptyChannel() {
  if (!isHeard(*chatChannel(_chatType))) speakIn(MSG_SAY);
}

int32 PlayerChatInput::TellTargetUUID() const {
  const int32 uuid = _nextTellTarget ? _nextTellTarget : _tellTarget;
  const bool isKnown = customer().part<Friends>().find(uuid) || customer().part<Guild>().find(uuid);
  return isKnown ? uuid : 0;
}

void PlayerChatInput::KeyBoardOpen(int32 channel) {
  if (!_isWriting) write(channel == kPresent ? _chatType : channel);
}

Task<> PlayerChatInput::whisper(int32 uuid) {
  if (_isWriting) co_return;
  _nextTellTarget = uuid;
  const AtEnd goBack([&] {  // a fall closes the field, too
    _nextTellTarget = 0;
    OnChangedChatTypeAction();  // whoever shows whom the player talks to has looked meanwhile
  });
  if (TellTargetUUID() != 0 && co_await write(MSG_TELL)) _tellTarget = uuid;
}

/// The channel, and who alone hears the player.
std::string PlayerChatInput::audience(int32 channel) const {
  std::string words(GetTypeNameShort(channel));
  if (channel == MSG_TELL) words += ": " + knownPlayer(TellTargetUUID()).name;
  if (channel == MSG_GROUP) words += ": " + customer().part<ChatRoom>().about.title;
  return words;
}

/// Others may bear the same name. 0 is whoever is near.
int32 PlayerChatInput::idOfHearers(int32 channel) const {
  switch (channel) {
    case MSG_TELL:
      return TellTargetUUID();
    case MSG_GROUP:
      return customer().part<ChatRoom>().about.groupuuid;
    case MSG_PARTY:
      return customer().part<Party>().idOf(customer().loginAvatarUuid);
    case MSG_GUILD:
      return customer().part<Guild>().about.guilduuid;
    default:
      return 0;
  }
}

Task<bool> PlayerChatInput::write(int32 channel) {
  _isWriting = true;
  const AtEnd free([self = Ref(this)] {
    if (self) self->_isWriting = false;
  });
  const int32 hearers = idOfHearers(channel);
  const auto typed = co_await ask<WindowInputField>(
      {.Title = "chat_input",
       .Message = audience(channel),
       .EnterButtonText = "chat_send",
       .CancelButtonText = "cancel",
       .TypesAtOnce = true,
       .KeptAs = fmt::format("line {} {}", channel, idOfHearers(channel))},
      object());
  if (typed.value_or("").empty()) co_return false;
  // Whom it is meant for may have gone meanwhile. Then nobody else is to hear it.
  const ChatChannel& spoken = *chatChannel(channel);
  if (!isHeard(spoken)) {
    refuse(spoken, spoken.closed);
    co_return false;
  }
  if (channel == MSG_GROUP && isOutdated(idOfHearers(channel) != hearers)) co_return false;
  if (const char* hidden = spoken.refusal())
    textLog().say(MSG_ERROR, hidden);  // others hear what the player's own log hides
  else if (spoken.isOpen)
    setChatType(channel);
  say(spoken, replaced(*typed, UIUtility::TEXT_NBSP, " "), TellTargetUUID());
  co_return true;
}

}  // namespace morva
