/*
 * Holds the one compiled copy of the wire code for crystas, strengthening and making items; the
 * header only declares the records.
 */
#include "net/packets/strengthen.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<CristaAttachPacket>;
template struct Wire<CristaExtractPacket>;
template struct Wire<CristaExtractPacketRes>;
template struct Wire<EquipSynthesizePacket>;
template struct Wire<EquipSynthesizePacketRes>;
template struct Wire<CreateAndStrengthPacket>;
template struct Wire<CreateAndStrengthPacketRes>;

}  // namespace morva
