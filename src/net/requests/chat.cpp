#include "net/requests/chat.h"

#include "net/ask.h"
#include "net/packets/chat.h"
#include "net/send.h"
#include "state/chat_log.h"

namespace morva {

void SendChat(int32 type, const std::string& text, int32 target) {
  constexpr std::pair<int32, PacketIdToClient> kChannels[] = {
      {ChatLog::SAY, PI_ChatSay},     {ChatLog::SHOUT, PI_ChatShout},
      {ChatLog::PARTY, PI_ChatParty}, {ChatLog::GUILD, PI_ChatGuild},
      {ChatLog::TRADE, PI_ChatTrade}, {ChatLog::GROUP, PI_ChatGroup},
  };
  if (type == ChatLog::TELL) send(ChatUuidPacket{target, text});
  for (const auto& [known, id] : kChannels)
    if (known == type) send(id, ChatPacket{text});
}

Task<std::shared_ptr<NoticeChatLogPacketArray>> RequestNoticeChatLogAsync(CancelToken token) {
  constexpr double kToTell = 3;
  constexpr int kTries = 2;
  for (int i = 0; i < kTries; ++i)
    if (auto notices = co_await ask<NoticeChatLogPacketArray>(PI_NoticeChatLog, kToTell, token))
      co_return notices.record;
  co_return nullptr;
}

}  // namespace morva
