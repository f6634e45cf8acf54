// The guild's shop.
#include "state/guild_shop.h"

#include "net/on.h"
#include "net/packets/basic.h"
#include "net/packets/guild_shop.h"
#include "state/customer.h"

namespace morva {
namespace {

void ReceivePrivateGuildPoint(const PacketInt& points) {
  // Assigned, not added, and without raising a flag. Leaving the guild sets the value back to 0 in
  // forgetGuild.
  customer().part<PrivateGuildPoint>().value = points.value;
}
const auto guildPoints = on<ReceivePrivateGuildPoint>(PI_PrivateGuildPoint);

}  // namespace
}  // namespace morva
