/*
 * Generates the wire code of each familiar packet here, by explicit instantiation, which needs the
 * template's full definition and the complete packet types.
 */
#include "net/packets/familiar.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<FamiliarMovePacket>;
template struct Wire<FamiliarChangeTargetPacket>;
template struct Wire<FamiliarWaitPacket>;
template struct Wire<FamiliarUseSkillPacket>;
template struct Wire<FamiliarChangeSupportSkillTargetPacket>;
template struct Wire<FamiliarInfoPacket>;
template struct Wire<FamiliarUnsummonPacket>;

}  // namespace morva
