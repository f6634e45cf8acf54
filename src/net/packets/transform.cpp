/*
 * Compiles the wire code of the transform records once, for other sources to link to.
 */
#include "net/packets/transform.h"

#include "net/packets/codec.h"

namespace morva {

// The key is sent alone under three ids and is also a member of other records, so it has its own
// line.
template struct Wire<TransformItemKeyPacket>;
template struct Wire<TransformItemPacket>;
template struct Wire<TransformItemArray>;
template struct Wire<TransformItemKeyArray>;
template struct Wire<TransformItemListPageNoticePacketRes>;
template struct Wire<TransformResultPacket>;
template struct Wire<TransformOffPacketRes>;
template struct Wire<AroundTransformPacketRes>;
template struct Wire<TransformFavoriteResultPacket>;
template struct Wire<TransformCompositePacket>;
template struct Wire<TransformCompositePacketRes>;
template struct Wire<TransformItemIsUpdatedNoticePacketRes>;
template struct Wire<MagicalCookiePacketRes>;

}  // namespace morva
