// The guild's shop.
#include "state/guild_shop.h"

#include "net/on.h"
#include "net/requests/bag.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceivePrivateGuildPoint(const PacketInt& points) {
  customer().part<PrivateGuildPoint>().value = points.value;
}
const auto guildPoints = on<ReceivePrivateGuildPoint>(PI_PrivateGuildPoint);

void ReceiveBuyGuildShop(const ResultPacket& answer) {
  if (answer.result == 0) SendItemList();
}
const auto guildPurchase = on<ReceiveBuyGuildShop>(PI_BuyGuildShop);

}  // namespace
}  // namespace morva
