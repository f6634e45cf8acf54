/*
 * Keeps the player's block list in two forms that arrive in separate packets, the entries with
 * names and the bare uuids, and raises the same flag when either is replaced.
 */
#include "state/friend_block.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

BlockList& blocked() { return customer().part<BlockList>(); }

void RecieveBlackListList(const Compressed<PlayerUuidNamePacket>& list) {
  blocked().named = list;
  customer().raise(CHANGE_FLAG::BLACKLIST);
}
const auto blackListList = on<RecieveBlackListList>(PI_BlackListList);

void RecieveBlackListFull(const Compressed<PlayerUuidPacket>& list) {
  // Cleared first, so that whoever is no longer blocked drops out.
  blocked().all.clear();
  for (const auto& who : list) blocked().all.insert(who.playeruuid);
  customer().raise(CHANGE_FLAG::BLACKLIST);
}
const auto blackListFull = on<RecieveBlackListFull>(PI_BlackListFull);

void RecieveBlackListUpdateRequest(const ZeroPacket&) {
  customer().raise(CHANGE_FLAG::UPDATE_BLACKLIST);
}
const auto updateRequest = on<RecieveBlackListUpdateRequest>(PI_BlackListUpdateRequest);

}  // namespace
}  // namespace morva
