#include "net/requests/chat.h"

#include "net/ask.h"
#include "net/packets/chat.h"

namespace morva {

Task<std::shared_ptr<NoticeChatLogPacketArray>> RequestNoticeChatLogAsync(CancelToken token) {
  constexpr double kToTell = 3;
  constexpr int kTries = 2;
  for (int i = 0; i < kTries; ++i)
    if (auto notices = co_await ask<NoticeChatLogPacketArray>(PI_NoticeChatLog, kToTell, token))
      co_return notices.record;
  co_return nullptr;
}

}  // namespace morva
