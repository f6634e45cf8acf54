/*
 * Looks for party members among the customer's neighbours, and raises the party change when the
 * uuid it is given is a member's.
 */
#include "state/party.h"

#include "state/customer.h"
#include "state/position.h"

namespace morva {

bool Party::isNear(int32 uuid) { return customer().part<Neighbours>().all.contains(uuid); }

const AvatarDataPacket* Party::nearMember(int32 number, int32 player) const {
  // number drops only at near members, as && stops before it for others.
  for (const auto& who : members)
    if (who.playeruuid != player && isNear(who.playeruuid) && number-- == 0) return &who;
  return nullptr;
}

void Party::tellNear(int32 uuid) const {
  if (find(uuid)) customer().raise(CHANGE_FLAG::PARTY);
}

}  // namespace morva
