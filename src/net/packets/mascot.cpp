/*
 * Explicitly instantiates Wire for each record in mascot.h, nested ones included, so that the
 * template's code for them is generated in this translation unit.
 */
#include "net/packets/mascot.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<UnitMascotInformationEquipPacket>;
template struct Wire<MascotInformationEquipPacket>;
template struct Wire<MascotEquipChangePacket>;
template struct Wire<MascotOtherEquipInfomationPacket>;
template struct Wire<MascotEquipableNumPacketUnit>;
template struct Wire<MascotEquipableNumPacket>;
template struct Wire<MascotDispSettingPacket>;
template struct Wire<MascotUpdatePossessionNumPacket>;
template struct Wire<MascotGetInformationEquipPacket>;

}  // namespace morva
