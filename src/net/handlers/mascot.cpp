// The mascots that other players have with them.
#include "net/packets/mascot.h"

#include "engine/base/log.h"
#include "net/on.h"
#include "state/customer.h"
#include "state/position.h"

namespace morva {
namespace {

void ReceiveOtherMascot(const MascotOtherEquipInfomationPacket& mascots) {
  if (auto* who = customer().part<Neighbours>().find(mascots.otherAvatarUuid))
    who->newMascots = std::make_shared<MascotInformationEquipPacket>(mascots.otherEquip);
}
const auto otherMascot = on<ReceiveOtherMascot>();

void ReceiveOtherMascotSetting(const ResultPacket& answer) {
  if (answer.result == 1) logWarning("the server doesn't know whose mascots to tell of");
}
const auto otherMascotSetting = on<ReceiveOtherMascotSetting>(PI_MascotDispSetting);

}  // namespace
}  // namespace morva
