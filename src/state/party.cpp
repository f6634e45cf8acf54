#include "state/party.h"

#include "state/customer.h"

namespace morva {

void PartyMembers::setNear(int32 uuid, bool isNear) {
  for (auto& member : all) {
    if (member.baseinfo.playeruuid != uuid) continue;
    member.state = isNear ? ONLINE : OFFLINE;
    customer().raise(CHANGE_FLAG::PARTY);
  }
}

void PartyMembers::loseAll() {
  for (auto& member : all) member.state = OFFLINE;
  customer().raise(CHANGE_FLAG::PARTY);
}

}  // namespace morva
