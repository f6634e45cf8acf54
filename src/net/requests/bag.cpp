#include "net/requests/bag.h"

#include "net/ask.h"

namespace morva {

Task<std::shared_ptr<AutoUseItemPacket>> RequestAutoUseItem(CancelToken token) {
  constexpr Patience kWait = 6;  // the field doesn't begin before
  const auto item =
      co_await ask<AutoUseItemPacket>(PI_LoadAutoItemData, AutoUseItemPacket{}, kWait, token);
  co_return item.record;
}

}  // namespace morva
