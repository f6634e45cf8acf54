// What is said in the game.
#include "net/packets/chat.h"

#include "net/on.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/friend_block.h"

namespace morva {
namespace {

/// The operators can't be blocked.
template <ChatLog::Type type>
void RecieveVoice(const VoicePacket& voice) {
  // The block is checked before the line is stored, so what a blocked player says now doesn't
  // appear after they are unblocked.
  if (type != ChatLog::GM && customer().part<BlockList>().has(voice.uuid)) return;
  customer().part<ChatLog>().lines.push_back({type, voice.message, voice.uuid, voice.name});
}
// The packet's id alone decides the type of the line, so a new channel needs its own entry here.
// The array behind this list lives as long as the list itself.
const auto voices = {
    on<RecieveVoice<ChatLog::SAY>>(PI_VoiceSay),
    on<RecieveVoice<ChatLog::SHOUT>>(PI_VoiceShout),
    on<RecieveVoice<ChatLog::PARTY>>(PI_VoiceParty),
    on<RecieveVoice<ChatLog::GUILD>>(PI_VoiceGuild),
    on<RecieveVoice<ChatLog::TELL>>(PI_VoiceTell),
    on<RecieveVoice<ChatLog::TRADE>>(PI_VoiceTrade),
    on<RecieveVoice<ChatLog::GM>>(PI_VoiceGM),
    on<RecieveVoice<ChatLog::GROUP>>(PI_VoiceGroup),
};

}  // namespace
}  // namespace morva
