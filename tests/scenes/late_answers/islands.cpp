// What players do on islands.
#include "island/farm/menu_island_cultivation.h"
#include "island/things/use_thing.h"
#include "net/packets/farm.h"
#include "net/packets/house.h"
#include "net/packets/stall.h"
#include "net/requests/farm.h"
#include "state/farm.h"
#include "state/island.h"
#include "tests/scenes/late_answers.h"

namespace morva {
namespace {

constexpr int32 kTree = 1;

void openPlanter(OnIsland& game) {
  ASSERT_TRUE(game.until([] { return bool(customer().part<Farm>().planters[kTree].plant); }));
  for (const auto& [uuid, thing] : OnIsland::things().getIslandObjList())
    if (thing->getObjType() == IslandObject::PLANTER && thing->mother() == kTree)
      return void(useThing(thing));
}

std::string plant() {
  const auto& plant = customer().part<Farm>().planters[kTree].plant;
  return plant && plant->stage != Plant::NONE
             ? fmt::format("grown {} for {}", plant->stage, plant->days)
             : "none";
}
void readPlants() { RequestPlants({}); }

constexpr const char *kGrown = "OnFarm: something has to be sown, watered or reaped first",
                     *kStalls = "Market, AtStall: one stands before a stall",
                     *kThings = "Island: things are placed, packed and looked at";

}  // namespace

PlayedDeeds deedsOnIslands() {
  return {.played =
              {
                  {.name = "clearsAPlanter",
                   .id = PI_CultivationDestruction,
                   .taps = {"clear", "はい"},
                   .toldLate = "プランターは空になりました。",
                   .isOnIsland = true,
                   .shows = plant,
                   .readAnew = readPlants,
                   .prepare = openPlanter},
              },
          .unplayed = {{PI_CultivationSeeds, kGrown},
                       {PI_CultivationWatering, kGrown},
                       {PI_CultivationHarvest, kGrown},
                       {PI_HarvestListUpdate, kGrown},
                       {PI_VendorShelfUpdate, kStalls},
                       {PI_VendorMoney, kStalls},
                       {PI_VendorItemBuy, kStalls},
                       {PI_VendorItemBuyDeposit, kStalls},
                       {PI_VendorItemBuyRemote, kStalls},
                       {PI_VendorItemBuyRemoteDeposit, kStalls},
                       {PI_IslandWriteArange, kThings},
                       {PI_HouseWriteArange, kThings},
                       {PI_HouseAdd, kThings},
                       {PI_IslandAdd, kThings},
                       {PI_IslandDestruction, kThings}}};
}

}  // namespace morva
