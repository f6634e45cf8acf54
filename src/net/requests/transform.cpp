/*
 * Turns wishes about shapes into packets. The Send functions queue a record, or a bare id, and
 * hear nothing back, while the Request ones hand the caller an answer to wait for, with the same
 * patience for both.
 */
#include "net/requests/transform.h"

namespace morva {
namespace {

constexpr Patience kShapePatience{30};

}  // namespace

void SendOtherTransform(int32 uuid) { send(PI_OtherTransform, PacketInt{uuid}); }

void SendAroundCookie() { send(PI_AroundCookie); }

void SendTransformOn(const TransformItemKeyPacket& item) { send(PI_TransformOn, item); }
void SendTransformOff() { send(PI_TransformOff); }

Task<Reply<TransformFavoriteResultPacket>> RequestTransformFavorite(TransformItemKeyPacket item,
                                                                    bool isFavorite,
                                                                    CancelToken token) {
  // The packet id alone tells on from off. Wrapping the first id gives both branches one type, to
  // which the second converts.
  return ask<TransformFavoriteResultPacket>(
      isFavorite ? Asked<TransformFavoriteResultPacket>(PI_TransformFavoriteOn)
                 : PI_TransformFavoriteOff,
      item, kShapePatience, std::move(token));
}

Settling<TransformCompositePacketRes> RequestTransformSynthesis(TransformCompositePacket wish,
                                                                CancelToken token) {
  return askAndSettle<TransformCompositePacketRes>(
      wish, kShapePatience, std::move(token), kStoredAlready, [] { send(PI_TransformItemList); });
}

}  // namespace morva
