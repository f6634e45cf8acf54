// What the player wears.
#include "state/equipment.h"

#include "net/on.h"
#include "state/chat_log.h"
#include "state/customer.h"

namespace morva {
namespace {

auto& equipment() { return customer().part<Equipment>(); }

/// Clothes change how strong the player is.
void RecieveEquipListNew(const EquipChangePacket& worn) {
  // The packet tells all that is worn, so it replaces the former one as a whole.
  equipment().worn = worn;
  customer().raise(CHANGE_FLAG::EQUIP);
  customer().raise(CHANGE_FLAG::STATUS);
}
const auto equipListNew = on<RecieveEquipListNew>(PI_EquipListNew);

void RecieveEquipList(const EquipChangePacketDontHaveIslandWeapon& worn) {
  // The shorter packet fills the first places; those beyond keep what a new EquipChangePacket
  // starts with. Passing it on to the other handler raises the same two flags.
  EquipChangePacket all;
  std::ranges::copy(worn.itemuuid, all.itemuuid.begin());
  RecieveEquipListNew(all);
}
const auto equipList = on<RecieveEquipList>(PI_EquipList);

void RecieveEquipChange(const ResultPacket& answer) {
  // A yes changes nothing here: what is worn is set by the list handlers above.
  if (answer.result == 0) return;
  customer().part<ChatLog>().error(IDIOM_EQUIP_FAIL);
  customer().raise(CHANGE_FLAG::EQP_CHANGE_FAILED);
}
const auto equipChange = on<RecieveEquipChange>(PI_EquipChange);

}  // namespace
}  // namespace morva
