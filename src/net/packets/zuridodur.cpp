/*
 * Compiles the wire code for arucristas, released statuses, extra points and igniting in one
 * place, which other sources link to.
 */
#include "net/packets/zuridodur.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<ArucristaUnitPacket>;
// A page is 25 bytes: five units of an int32 and an int8 each, with no count before them.
template struct Wire<ArucristaStatusPacket>;
template struct Wire<ArucristaArrayPacket>;
template struct Wire<ArucristaPagePacket>;
template struct Wire<ArucristaAttachPacket>;
template struct Wire<ArucristaExtractPacket>;
template struct Wire<ArucristaExtractPacketRes>;
template struct Wire<ArucristaExtractPacketResNew>;
template struct Wire<ArucristaChangePacket>;
template struct Wire<ArucristaChangePacketRes>;
template struct Wire<ArucristaChangePacketResNew>;
template struct Wire<ReleaseExpChangePacketRes>;
template struct Wire<QuotaExperiencePacket>;
template struct Wire<ReleaseStatus>;
template struct Wire<ExtraStatusUnit>;
template struct Wire<ExtraStatus>;
template struct Wire<IgniteStatusPacket>;

}  // namespace morva
