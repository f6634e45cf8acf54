// What the player wears.
#include "state/equipment.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

auto& equipment() { return customer().part<Equipment>(); }

void RecieveEquipListNew(const EquipChangePacket& worn) {
  equipment().worn = worn;
  customer().raise(CHANGE_FLAG::EQUIP);
}
const auto equipListNew = on<RecieveEquipListNew>(PI_EquipListNew);

void RecieveEquipList(const EquipChangePacketDontHaveIslandWeapon& worn) {
  equipment().worn = {};
  std::ranges::copy(worn.itemuuid, equipment().worn.itemuuid.begin());
  customer().raise(CHANGE_FLAG::EQUIP);
}
const auto equipList = on<RecieveEquipList>(PI_EquipList);

void RecieveEquipChange(const ResultPacket& answer) {
  if (answer.result != 0) customer().raise(CHANGE_FLAG::EQP_CHANGE_FAILED);
}
const auto equipChange = on<RecieveEquipChange>(PI_EquipChange);

}  // namespace
}  // namespace morva
