/*
 * Builds the codec for the chat records.
 */
#include "net/packets/chat.h"

#include "net/packets/codec.h"

namespace morva {

// Six ids share this body, so the id must come from the sender, not the record.
template struct Wire<ChatPacket>;
template struct Wire<ChatUuidPacket>;
template struct Wire<VoicePacket>;
template struct Wire<ChatHistoryPacket>;
template struct Wire<ChatHistoryPacketRes>;
template struct Wire<NoticeChatLogPacket>;
template struct Wire<NoticeChatLogPacketArray>;

}  // namespace morva
