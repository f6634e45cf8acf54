// What players grow on their islands.
#include "net/packets/farm.h"

#include "island/farm/harvest.h"
#include "island/farm/menu_island_cultivation.h"
#include "island/things/use_thing.h"
#include "net/requests/farm.h"
#include "state/farm.h"
#include "tests/scenes/late_answers.h"

namespace morva {
namespace {

// Planter numbers, as mother() gives them and as the planters of the farm are keyed. Sowing opens
// number 2, while watering, reaping and clearing open number 1.
constexpr int32 kTree = 1, kEmpty = 2;

Farm& farm() { return customer().part<Farm>(); }

// Goes through the things of the island and returns the first planter whose mother() is the number
// asked for, or nullptr when there is none. openHarvest dereferences the result at once, so
// planter 1 has to stand by then.
Ref<IslandObject> planter(int32 index) {
  for (const auto& [uuid, thing] : OnIsland::things().getIslandObjList())
    if (thing->getObjType() == IslandObject::PLANTER && thing->mother() == index) return thing;
  return nullptr;
}
// The number is a template argument, so that each planter gets a plain function of the shape that
// .prepare takes.
template <int32 index>
void openPlanter(OnIsland& game) {
  // Waits for the plant in planter 1 even when planter 2 is to be opened, since an empty planter
  // has no plant to wait for. If the wait fails, ASSERT_TRUE returns here and nothing is used.
  ASSERT_TRUE(game.until([] { return bool(farm().planters[kTree].plant); }));
  useThing(planter(index));
}
/// Oranges lie in it.
void openHarvest(OnIsland& game) {
  ASSERT_TRUE(game.until([] { return bool(farm().planters[kTree].plant); }));
  // Harvests only into an empty box. When something still lies there, a second run opens the
  // window on that.
  if (farm().box->empty())
    game.result(SendHarvest(planter(kTree)->uuid(), [] {}, {}).showsItself());
  CreateWindow<WindowIslandHarvestMenu>({});
}

// Puts plants and box into one text, so that a change in either can be seen by comparing. A plant
// at stage 3 after 2 days with flags 0 reads "3 for 2 days: 0 ". Stage NONE adds nothing, just
// like a planter without a plant.
std::string shown() {
  std::string all;
  for (const auto& [index, planter] : farm().planters)
    if (const auto& plant = planter.plant; plant && plant->stage != Plant::NONE)
      all += fmt::format("{} for {} days: {} ", plant->stage, plant->days, plant->flags);
  for (const auto& stack : farm().box.value())
    all += fmt::format("{} of {} ", stack.num, stack.itemID);
  return all;
}
void readPlants() { RequestPlants({}); }

}  // namespace

// Each preparation here first waits for a plant in planter 1, so no row gets going without one,
// not even sowing.
PlayedDeeds deedsOnFarm() {
  return {.played = {
              {.name = "sows",
               .id = PI_CultivationSeeds,
               .taps = {"はい", "ハーブの種", "select", "next", "next", "たいひ", "select", "はい"},
               .toldLate = "種をまきました。",
               .isOnIsland = true,
               .shows = shown,
               .readAnew = readPlants,
               .prepare = openPlanter<kEmpty>},
              {.name = "waters",
               .id = PI_CultivationWatering,
               .taps = {"water", "はい"},
               .toldLate = "水をやりました。",
               .isOnIsland = true,
               .shows = shown,
               .readAnew = readPlants,
               .prepare = openPlanter<kTree>},
              {.name = "reaps",
               .id = PI_CultivationHarvest,
               .taps = {"reap", "はい"},
               .toldLate = "収穫しました！",
               .isOnIsland = true,
               .shows = shown,
               .readAnew = readPlants,
               .prepare = openPlanter<kTree>},
              {.name = "clearsAPlanter",
               .id = PI_CultivationDestruction,
               .taps = {"clear", "はい"},
               .toldLate = "プランターは空になりました。",
               .isOnIsland = true,
               .shows = shown,
               .readAnew = readPlants,
               .prepare = openPlanter<kTree>},
              {.name = "takesTheHarvest",
               .id = PI_HarvestListUpdate,
               .taps = {"オレンジ", "take", "はい"},
               .toldLate = "受け取る：完了しました",
               .isOnIsland = true,
               .shows = shown,
               .prepare = openHarvest}}};
}

}  // namespace morva
