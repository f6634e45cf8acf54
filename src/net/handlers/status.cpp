// How the player's character is.
#include "net/packets/status.h"

#include "net/environment.h"
#include "net/on.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/status.h"

namespace morva {
namespace {

using enum CHANGE_FLAG;

auto& playerStatus() { return customer().part<PlayerStatus>(); }

/// While the server holds levels back the client shows the highest one that is open.
void capLevel(AvatarStatus& status) {
  const auto cap = environmentValue(EnvironmentValue::LevelCap);
  if (!customer().part<MorvaAvatar>().sealFlag || !cap || *cap >= status.bLevel) return;
  status.bLevel = int16(*cap);
  status.bStatusPoint =
      int16(*cap * 3 + 13 -
            (status.bStr + status.bAgi + status.bVit + status.bInt + status.bDex + status.bLuk));
}

void RecieveStatusList(const AvatarStatus& status) {
  playerStatus().originalLevel = status.bLevel;
  playerStatus().status = status;
  capLevel(playerStatus().status);
  customer().raise(STATUS);
  customer().raise(RECEIVE_STATUS_LIST);
}
const auto statusList = on<RecieveStatusList>();

/// Of one's own, whatever uuid it bears.
void RecieveHpMpChange(const HpMpChangePacketRes& change) {
  playerStatus().status.bHP = change.bHP;
  playerStatus().status.bMP = change.bMP;
  customer().raise(STATUS);
}
const auto hpMpChange = on<RecieveHpMpChange>();

void RecieveStatusAllocation(const ResultPacket&) { customer().raise(STATUS); }
const auto allocation = on<RecieveStatusAllocation>(PI_StatusAllocation);

}  // namespace
}  // namespace morva
