// The player's mascots, and those that other players have with them.
#include "net/packets/mascot.h"

#include "engine/base/log.h"
#include "net/on.h"
#include "state/customer.h"
#include "state/mascot.h"
#include "state/position.h"

namespace morva {
namespace {

void RecieveMascotPossessionNumMsg(const MascotEquipableNumPacket& all) {
  // The list is replaced whole, and before the flag is raised, so whoever reacts to the flag reads
  // the new one.
  customer().part<OwnMascots>().owned = all.array;
  customer().raise(RECIEVED::DATA_FROM_SERVER_MASCOT_LIST);
}
const auto owned = on<RecieveMascotPossessionNumMsg>();

void RecieveMascotEquipInformationMsg(const MascotInformationEquipPacket& equipped) {
  customer().part<OwnMascots>().equipped = equipped;
  customer().raise(RECIEVED::DATA_FROM_SERVER_MASCOT_EQUIP_LIST);
}
const auto equipped = on<RecieveMascotEquipInformationMsg>();

void ReceiveOtherMascot(const MascotOtherEquipInfomationPacket& mascots) {
  // Mascots of someone who isn't among the neighbours are dropped. A new object is made for each
  // packet, so whoever still holds the former pointer keeps unchanged data.
  if (auto* who = customer().part<Neighbours>().find(mascots.otherAvatarUuid))
    who->newMascots = std::make_shared<MascotInformationEquipPacket>(mascots.otherEquip);
}
const auto otherMascot = on<ReceiveOtherMascot>();

void ReceiveOtherMascotSetting(const ResultPacket& answer) {
  // Result 1 is only logged and changes no state; other results pass in silence.
  if (answer.result == 1) logWarning("the server doesn't know whose mascots to tell of");
}
const auto otherMascotSetting = on<ReceiveOtherMascotSetting>(PI_MascotDispSetting);

}  // namespace
}  // namespace morva
