// What players do on islands.
#include "island/farm/menu_island_cultivation.h"
#include "island/money/window_island_rezuv_box.h"
#include "island/pet_care/pet_menu.h"
#include "island/things/use_thing.h"
#include "net/packets/farm.h"
#include "net/packets/fishing.h"
#include "net/packets/house.h"
#include "net/packets/money.h"
#include "net/packets/pet_care.h"
#include "net/packets/stall.h"
#include "net/requests/farm.h"
#include "state/farm.h"
#include "state/island.h"
#include "state/pet_care.h"
#include "tests/scenes/late_answers.h"

namespace morva {
namespace {

constexpr int32 kWoolly = 701, kTree = 1;

void openPet(OnIsland&) { openPetMenu(kWoolly); }
void openBox(OnIsland& game) {
  CreateWindow<WindowIslandRezuvBox>({});
  ASSERT_TRUE(game.until([] { return OnIsland::sees("15億"); }));
}
void openPlanter(OnIsland& game) {
  ASSERT_TRUE(game.until([] { return bool(customer().part<Farm>().planters[kTree].plant); }));
  for (const auto& [uuid, thing] : OnIsland::things().getIslandObjList())
    if (thing->getObjType() == IslandObject::PLANTER && thing->mother() == kTree)
      return void(useThing(thing));
}

std::string pet() {
  const auto* shown = petCare().find(kWoolly);
  return fmt::format("skill {} points {}", shown ? shown->status.status.skill : -1,
                     customer().part<IslandState>().islandPoints);
}
void readPoints() { send(PI_IslandPoint); }

std::string plant() {
  const auto& plant = customer().part<Farm>().planters[kTree].plant;
  return plant && plant->stage != Plant::NONE
             ? fmt::format("grown {} for {}", plant->stage, plant->days)
             : "none";
}
void readPlants() { RequestPlants({}); }

constexpr const char *kPets = "IslandPets: it is fed, named or shown between the taps",
                     *kHouses = "PetHouses: whoever moves walks first",
                     *kFish = "FishingTrip: a fish has to be caught",
                     *kGrown = "OnFarm: something has to be sown, watered or reaped first",
                     *kStalls = "Market, AtStall: one stands before a stall",
                     *kThings = "Island: things are placed, packed and looked at";

}  // namespace

PlayedDeeds deedsOnIslands() {
  return {.played =
              {
                  {.name = "letsAPetForget",
                   .id = PI_PetSkillForget,
                   .taps = {"忘れさせる", "忘れさせる", "はい"},
                   .toldLate = "できました",
                   .isOnIsland = true,
                   .shows = pet,
                   .readAnew = readPoints,
                   .prepare = openPet},
                  {.name = "teachesAPet",
                   .id = PI_PetEggSkill,
                   .taps = {"覚えさせる", "覚えさせる", "もこもこの卵", "select", "はい"},
                   .toldLate = "できました",
                   .isOnIsland = true,
                   .shows = pet,
                   .readAnew = readPoints,
                   .prepare = openPet},
                  {.name = "putsMoneyIntoTheBox",
                   .id = PI_DepositMoney,
                   .taps = {"deposit", "3", "0", "0", "determine"},
                   .toldLate = "できました",
                   .isOnIsland = true,
                   .prepare = openBox},
                  {.name = "clearsAPlanter",
                   .id = PI_CultivationDestruction,
                   .taps = {"clear", "はい"},
                   .toldLate = "プランターは空になりました。",
                   .isOnIsland = true,
                   .shows = plant,
                   .readAnew = readPlants,
                   .prepare = openPlanter},
              },
          .unplayed = {{PI_PetHatchOut, kPets},
                       {PI_PetRename, kPets},
                       {PI_PetFeed, kPets},
                       {PI_PetSynthesize, kPets},
                       {PI_PetRelease, kPets},
                       {PI_WildPetKeep, kPets},
                       {PI_DepositStragePet, kHouses},
                       {PI_PickUpStragePet, kHouses},
                       {PI_ShiftPetHouse, kHouses},
                       {PI_PickUpStragePetToHut, kHouses},
                       {PI_Graft_FishingStart, kFish},
                       {PI_Graft_FishingResultAddFish, kFish},
                       {PI_Graft_FishingResultBundleSell, kFish},
                       {PI_Graft_FishingResultSell, kFish},
                       {PI_Graft_FishingMenuSell, kFish},
                       {PI_CultivationSeeds, kGrown},
                       {PI_CultivationWatering, kGrown},
                       {PI_CultivationHarvest, kGrown},
                       {PI_HarvestListUpdate, kGrown},
                       {PI_PickupMoney, "Belongings: as money is put in"},
                       {PI_ExchangeRezuvToMoneyTicket, "Belongings: as money is put in"},
                       {PI_ExchangeDepositRezuvToMoneyTicket, "Belongings: as money is put in"},
                       {PI_ExchangeMoneyTicketToRezuv, "Belongings: as money is put in"},
                       {PI_ExchangeMoneyTicketToDepositRezuv, "Belongings: as money is put in"},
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
