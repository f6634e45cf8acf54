// The islands, what stands on them, and what their owner has.
#include "net/packets/island.h"

#include "net/on.h"
#include "state/customer.h"
#include "state/farm.h"
#include "state/island.h"
#include "state/pet_care.h"
#include "state/position.h"

namespace morva {
namespace {

IslandState& island() { return customer().part<IslandState>(); }

/// Nobody who was near is near any more.
void stand(const IslandArangeDataPacket& layout) {
  island().layout = layout;
  customer().part<Neighbours>().loseAll();
}

void RecieveIslandLogin(const IslandLoginPacketRes& answer) {
  if (answer.result != 0) return petCare().stay();
  stand(answer.arangeData);
  petCare().arrive(answer.wild);
  island().islands = answer.islandList;
  customer().part<Farm>().arrive();
}
const auto islandLogin = on<RecieveIslandLogin>();

/// The player stands on another of the islands now.
void ReceiveIslandMove(const IslandArangeDataPacket& layout) { stand(layout); }
const auto islandMove = on<ReceiveIslandMove>(PI_IslandMove);

/// Whoever asked to pass knows whether this layout counts. The server has them on the other side.
void passDoor(const IslandArangeDataPacket& /*layout*/) { customer().part<Neighbours>().loseAll(); }
const auto doorPassed = on<passDoor>(PI_HouseIn, PI_HouseOut);

void RecieveIslandGetSetting(std::shared_ptr<IslandCustomerStatusPacket> settings) {
  island().settings = std::move(settings);
}
const auto islandSettings = on<RecieveIslandGetSetting>(PI_IslandReadCustomerStatus);

void RecieveIslandGetChargeIslandList(const IslandBillingObjectPacketArray& page) {
  auto& items = island().paidItems;
  if (island().hasPaidItems) items.clear();  // it begins anew
  items.insert(items.end(), page.list.begin(), page.list.end());
  island().hasPaidItems = page.page >= page.max;
}
const auto paidItems = on<RecieveIslandGetChargeIslandList>();

void ReceiveGetIslandList(const GetIslandListPacketRes& answer) {
  island().islands = answer.islandList;
}
const auto islandList = on<ReceiveGetIslandList>();

void RecieveGetIslandPoint(const IslandPointPacketRes& points) {
  island().islandPoints = points.point;
  island().maxIslandPoints = points.maxpoint;
}
const auto islandPoints = on<RecieveGetIslandPoint>();

void RecieveIslandForceLogout(const ZeroPacket&) { customer().raise(CHANGE_FLAG::OUT_ISLAND); }
const auto forcedLogout = on<RecieveIslandForceLogout>(PI_IslandForcedLogout);

}  // namespace
}  // namespace morva
