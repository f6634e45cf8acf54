/*
 * Instantiates Wire for the records of abnormal states in one place, with codec.h at hand. The
 * elements of the two vector records have their own lines, while Abnormal, which only names bits,
 * has none.
 */
#include "net/packets/abnormal.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<MesAbnormalPacket>;
template struct Wire<MesPeriodicAbnormalPacket>;
template struct Wire<MesEndAbnormalPacket>;
template struct Wire<MesMonsterAbnormalPacket>;
template struct Wire<MesMonsterPeriodicAbnormalPacket>;
template struct Wire<MesMonsterAbnormalDamagePacketRes>;
template struct Wire<MesMonsterAbnormalTimePacket>;
template struct Wire<MesMonsterAbnormalTimeVector>;
template struct Wire<MesPlayerAbnormalTimePacket>;
template struct Wire<MesPlayerAbnormalTimeVector>;
template struct Wire<GetAbnormalTimePacket>;
template struct Wire<EraseClientAbnormalPacket>;

}  // namespace morva
