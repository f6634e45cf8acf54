/*
 * Asks for the stamp card with kPatience, under the caller's token.
 */
#include "net/requests/bonus.h"

namespace morva {

Task<Reply<StampSeat>> requestStamp(CancelToken token) {
  return ask<StampSeat>(PI_PointStamp, kPatience, std::move(token));
}

}  // namespace morva
