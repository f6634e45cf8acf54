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
  blocked().all.clear();
  for (const auto& who : list) blocked().all.insert(who.playeruuid);
  customer().raise(CHANGE_FLAG::BLACKLIST);
}
const auto blackListFull = on<RecieveBlackListFull>(PI_BlackListFull);

void RecieveBlackListAdd(const ResultPacket& answer) {
  const auto who = std::exchange(blocked().adding, {});
  if (answer.result != 0 || who.playeruuid == 0) return;
  blocked().add(who);
  customer().raise(CHANGE_FLAG::UPDATE_BLACKLIST);
}
const auto blackListAdd = on<RecieveBlackListAdd>(PI_BlackListAdd, PI_CustomerBlackListAdd);

void RecieveBlackListErase(const ResultPacket& answer) {
  const int32 who = std::exchange(blocked().erasing, 0);
  if (answer.result != 0) return;
  blocked().remove(who);
  customer().raise(CHANGE_FLAG::UPDATE_BLACKLIST);
}
const auto blackListErase = on<RecieveBlackListErase>(PI_CustomerBlackListErase);

void RecieveBlackListUpdateRequest(const ZeroPacket&) {
  customer().raise(CHANGE_FLAG::UPDATE_BLACKLIST);
}
const auto updateRequest = on<RecieveBlackListUpdateRequest>(PI_BlackListUpdateRequest);

}  // namespace
}  // namespace morva
