/*
 * Without the island weapon the leading slots are copied into the older record, which must not
 * have more slots than worn.
 */
#include "net/requests/equipment.h"

#include "net/packets/equipment.h"
#include "net/send.h"

namespace morva {

void SendEquipChange(const EquipChangePacket& worn, bool hasIslandWeapon) {
  EquipChangePacketDontHaveIslandWeapon older;
  std::copy_n(worn.itemuuid.begin(), older.itemuuid.size(), older.itemuuid.begin());
  if (hasIslandWeapon)
    send(PI_EquipChange, worn);
  else
    send(PI_EquipChange, older);
}

}  // namespace morva
