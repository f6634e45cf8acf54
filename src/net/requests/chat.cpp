/*
 * Sends chat lines and commands, and asks for notices. Only PI_ChatTell carries the target; other
 * channels drop it.
 */
#include "net/requests/chat.h"

#include "net/ask.h"
#include "net/packets/buff.h"
#include "net/packets/chat.h"
#include "net/send.h"

namespace morva {

void SendChat(Sent channel, const std::string& text, int32 target) {
  if (channel == PI_ChatTell)
    send(ChatUuidPacket{target, text});
  else
    send(channel, ChatPacket{text});
}

void SendGetItem(int32 item, int32 count) {
  // Item 4001 and count 2 are said as "#getitem 4001 2".
  SendChat(PI_ChatSay, fmt::format("#getitem {} {}", item, count));
}

void SendChatBuff(int32 event) { send(ChatBuffPacket{event}); }

Task<std::shared_ptr<NoticeChatLogPacketArray>> RequestNoticeChatLogAsync(CancelToken token) {
  constexpr double kToTell = 3;
  constexpr int kTries = 2;
  // Two tries of 3 seconds each, so silence takes up to 6.
  for (int i = 0; i < kTries; ++i)
    if (auto notices = co_await ask<NoticeChatLogPacketArray>(PI_NoticeChatLog, kToTell, token))
      co_return notices.record;
  co_return nullptr;
}

}  // namespace morva
