#include "state/party.h"

#include "state/customer.h"

namespace morva {

const AvatarDataPacket* Party::onlineMember(int32 number, int32 player) const {
  for (const auto& who : members)
    if (who.playeruuid != player && stateOf(who.playeruuid) != OFFLINE && number-- == 0)
      return &who;
  return nullptr;
}

void Party::setNear(int32 uuid, bool isNear) {
  if (!find(uuid)) return;
  _states[uuid] = isNear ? ONLINE : OFFLINE;
  customer().raise(CHANGE_FLAG::PARTY);
}

void Party::loseAll() {
  _states.clear();
  customer().raise(CHANGE_FLAG::PARTY);
}

}  // namespace morva
