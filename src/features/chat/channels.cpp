/*
 * Keeps the one table of channels and answers from it. chatChannel finds a row by its type, and
 * the row's refusal() tells whether the player can talk there now. The rows hold functions, not
 * results, so membership and the whisper's target are read anew at each question.
 */
#include "features/chat/channels.h"

#include "bridge/options.h"
#include "features/chat/player_chat_input.h"
#include "foundation/localized_text.h"
#include "net/packets/chat.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/guild.h"
#include "state/party.h"

namespace morva {
namespace {

template <class Group, size_t least>
bool isIn() {
  // The guild asks for 1 member and the party for 2, so a party of one counts as closed.
  return customer().part<Group>().members.size() >= least;
}

constexpr ChatChannel kChannels[] = {
    // in the order in which players read of their macros
    {MSG_TRADE, PI_ChatTrade, {"@tr ", "macro_tr"_text}, "trade_chat_error"_text},
    {MSG_GROUP,
     PI_ChatGroup,
     {"@gr ", "macro_gr"_text},
     nullptr,
     [] { return customer().part<ChatRoom>().isIn(); },
     "group_chat_error2"_text,
     "UI_Menu_GroupChat"},
    {MSG_GUILD,
     PI_ChatGuild,
     {"@gu ", "macro_gu"_text},
     "guild_chat_error"_text,
     isIn<Guild, 1>,
     "guild_chat_error2"_text},
    {MSG_SHOUT, PI_ChatShout, {"@sh ", "macro_sh"_text}, "shout_chat_error"_text},
    {MSG_SAY, PI_ChatSay, {"@sa ", "macro_sa"_text}, "say_chat_error"_text},
    {MSG_PARTY,
     PI_ChatParty,
     {"@p ", "macro_p"_text},
     "party_chat_error"_text,
     isIn<Party, 2>,
     "party_chat_error2"_text},
    {MSG_TELL,
     PI_ChatTell,
     {},
     "tell_chat_error"_text,
     [] { return PlayerChatInput::Instance()->TellTargetUUID() != 0; },
     "tell_chat_error2"_text,
     "UI_Menu_FriendListSetting"},
};

}  // namespace

const char* ChatChannel::refusal() const {
  const int32 filter = GetChatFilterBit(type);
  // The player's filter is told before a closed channel. The shift comes first, then the mask: a
  // flag of 8 with filter 3 gives 1, hidden. A row without a hidden text, like the group's, skips
  // this.
  if (hidden && options().ChatFilterFlag >> filter & 1) return hidden;
  return isOpen && !isOpen() ? closed : nullptr;
}

std::span<const ChatChannel> chatChannels() { return kChannels; }

const ChatChannel* chatChannel(int32 type) {
  const auto found = std::ranges::find(kChannels, type, &ChatChannel::type);
  // The pointer leads into the constant table, so it stays valid and nobody has to free it.
  return found == std::end(kChannels) ? nullptr : found;
}

}  // namespace morva
