// Who has turned into something else, and with what.
#pragma once
#include "net/deed.h"
#include "net/packets/transform.h"

namespace morva {

/// Of somebody nearby.
void SendOtherTransform(int32 uuid);

/// Of everybody nearby whom a cookie has changed.
void SendAroundCookie();

/// The player wants to turn into something, or to have the own shape again.
void SendTransformOn(const TransformItemKeyPacket& item);
void SendTransformOff();

/// Marks one of the player's items, or takes the mark away.
Task<Reply<TransformFavoriteResultPacket>> RequestTransformFavorite(TransformItemKeyPacket item,
                                                                    bool isFavorite,
                                                                    CancelToken token);
/// Makes the first item into a better one. The others go into it.
Settling<TransformCompositePacketRes> RequestTransformSynthesis(TransformCompositePacket wish,
                                                                CancelToken token);

}  // namespace morva
