#include "net/requests/friend_block.h"

#include "net/ask.h"
#include "state/customer.h"
#include "state/friend_block.h"

namespace morva {

Task<bool> ResetBlackListDataAsync(CancelToken token) {
  auto named = co_await ask<Compressed<PlayerUuidNamePacket>>(PI_BlackListList, kPatience, token);
  if (!named) co_return false;
  auto all = co_await ask<Compressed<PlayerUuidPacket>>(PI_BlackListFull, kPatience, token);
  if (!all) co_return false;
  auto& blocked = customer().part<BlockList>();
  blocked.named = std::move(*named.record);
  blocked.all.clear();
  for (const auto& who : *all) blocked.all.insert(who.playeruuid);
  co_return true;
}

}  // namespace morva
