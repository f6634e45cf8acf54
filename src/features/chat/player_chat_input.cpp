#include "features/chat/player_chat_input.h"

#include "bridge/options.h"
#include "engine/base/at_end.h"
#include "engine/object/scene.h"
#include "foundation/localized_text.h"
#include "net/requests/chat.h"
#include "presentation/overlay/text_log.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/party.h"
#include "text/typed_text.h"
#include "text/word_check.h"
#include "ui/ui_surroundings.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_field.h"

namespace morva {
namespace {

const auto placedPlayerChatInput = inScenes<PlayerChatInput>("Game");

template <class Group, size_t least>
bool isIn() {
  return customer().part<Group>().members.size() >= least;
}

/// What keeps the player from speaking there.
constexpr struct Channel {
  int32 type;
  const char* hidden;            // the player's own filter
  bool (*isOpen)() = nullptr;    // none: it always is
  const char* closed = nullptr;  // else
} kChannels[] = {
    {MSG_SAY, "say_chat_error"_text},
    {MSG_SHOUT, "shout_chat_error"_text},
    {MSG_TELL, "tell_chat_error"_text,
     [] { return PlayerChatInput::Instance()->TellTargetUUID() != 0; }, "tell_chat_error2"_text},
    {MSG_PARTY, "party_chat_error"_text, isIn<Party, 2>, "party_chat_error2"_text},
    {MSG_GUILD, "guild_chat_error"_text, isIn<Guild, 1>, "guild_chat_error2"_text},
    {MSG_TRADE, "trade_chat_error"_text},
};

}  // namespace

void PlayerChatInput::onCreate() {
  Singleton::onCreate();
  uiSurroundings().openChatKeyboard = [] {
    if (auto chat = Instance()) chat->KeyBoardOpen();
  };
}

void PlayerChatInput::onDestroy() { uiSurroundings().openChatKeyboard = nullptr; }

void PlayerChatInput::setChatType(int32 type) {
  const auto channel = std::ranges::find(kChannels, type, &Channel::type);
  if (channel == std::end(kChannels)) return;
  const bool isHidden = options().ChatFilterFlag >> GetChatFilterBit(type) & 1;
  if (isHidden || (channel->isOpen && !channel->isOpen())) {
    textLog().SetLog(MSG_ERROR, getRString(isHidden ? channel->hidden : channel->closed));
    return;
  }
  _chatType = type;
  OnChangedChatTypeAction();
}

int32 PlayerChatInput::TellTargetUUID() const {
  const bool isKnown =
      customer().part<Friends>().find(_tellTarget) || customer().part<Guild>().find(_tellTarget);
  return isKnown ? _tellTarget : 0;
}

void PlayerChatInput::KeyBoardOpen(int32 channel) {
  if (!_isWriting) write(channel);
}

Task<> PlayerChatInput::write(int32 channel) {
  _isWriting = true;
  const AtEnd free([self = Ref(this)] {
    if (self) self->_isWriting = false;
  });
  const auto typed = co_await ask<WindowInputField>(
      {.Title = "chat_input", .EnterButtonText = "chat_send", .CancelButtonText = "cancel"},
      object());
  const auto text = Trim2(typed.value_or(""), TRIM_CHAT);
  if (text.empty()) co_return;
  if (channel != kPresent) setChatType(channel);
  SendChat(_chatType, string_searchNGWord(text), TellTargetUUID());
}

}  // namespace morva
