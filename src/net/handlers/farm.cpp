// The planters, and what they bore.
#include "state/farm.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

Farm& farm() { return customer().part<Farm>(); }

void RecievePlanterObjDataList(const ObjectIndexDataPacketRes& things) {
  // Only planterList is read from the packet.
  farm().list(things.planterList);
}
const auto planters = on<RecievePlanterObjDataList>();

void RecieveCultivationDataList(const CultivationDataVector& plants) {
  // Nothing is cleared beforehand, so a plant missing from this list isn't removed by this
  // handler.
  for (const auto& plant : plants.array) farm().see(plant);
}
const auto plants = on<RecieveCultivationDataList>();

void RecieveCultivationSeeds(const CultivationDataPacket& plant) {
  // A seedID of 0 names no seed, so such a packet never reaches sow.
  if (plant.seedID != 0) farm().sow(plant);
}
const auto seeds = on<RecieveCultivationSeeds>();

void RecieveReadHarvestList(const CultivationHarvestDataPacketVector& box) {
  farm().fill(box.array);
}
// Both harvest handlers take the same packet type, so the type can't tell them apart and each has
// to name its id.
const auto harvestBox = on<RecieveReadHarvestList>(PI_ReadHarvestList);

void RecieveCultivationHarvest(const CultivationHarvestDataPacketVector& harvest) {
  farm().reap(harvest.array);
}
const auto harvest = on<RecieveCultivationHarvest>(PI_CultivationHarvest);

}  // namespace
}  // namespace morva
