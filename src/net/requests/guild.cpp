#include "net/requests/guild.h"

#include "net/ask.h"
#include "net/packets/guild.h"

namespace morva {

Task<bool> SendGuildCreate(std::string name, CancelToken token) {
  const CreatePacket wish{.guildname = std::move(name)};
  const auto answer = co_await ask<ResultPacket>(wish, kPatience, token);
  co_return answer && answer->result == 0;
}

}  // namespace morva
