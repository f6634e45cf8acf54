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
  return ask<TransformFavoriteResultPacket>(
      isFavorite ? Asked<TransformFavoriteResultPacket>(PI_TransformFavoriteOn)
                 : PI_TransformFavoriteOff,
      item, kShapePatience, std::move(token));
}

Task<Reply<TransformCompositePacketRes>> RequestTransformSynthesis(TransformCompositePacket wish,
                                                                   CancelToken token) {
  return ask<TransformCompositePacketRes>(std::move(wish), kShapePatience, std::move(token));
}

}  // namespace morva
