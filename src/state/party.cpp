#include "state/party.h"

#include "state/customer.h"

namespace morva {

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
