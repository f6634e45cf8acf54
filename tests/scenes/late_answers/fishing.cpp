// What players do with the fish of their islands.
#include "net/packets/fishing.h"

#include "bridge/connection.h"
#include "state/fishing.h"
#include "state/island.h"
#include "state/script_state.h"
#include "tests/island/fishing/angler.h"
#include "tests/scenes/late_answers.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

Fishing& fishing() { return customer().part<Fishing>(); }

// Assigns the scene through islandScene() and then begins the angling. The parameter has no name
// because it is there only to fit .prepare.
void standAtWater(OnIsland&) {
  using namespace NativeConnection;
  islandScene() = ISLAND_SCENE_MYINVIT;
  Angler::begin();
}
// Goes all the way from the water to a landed fish: hook() comes before land(), and the wait ends
// once the message of a new record can be seen. The rows that keep or sell the catch tap their
// buttons from there.
void landFish(OnIsland& game) {
  standAtWater(game);
  Angler angler{game};
  angler.hook(), angler.land();
  ASSERT_TRUE(game.until([] { return OnIsland::sees("新記録！"); }));
}
void landFishWithoutRoom(OnIsland& game) {
  // The extension is the least capacity with its sign turned, so the two cancel out: 50 and -50
  // would leave 0. It has to be in the flags before the player taps "keep".
  customer().part<ScriptState>().flags.push_back(
      {FlagListPacket::FLAG_EXTEND_FISHBOX, -Fishing::kLeastCapacity});
  landFish(game);
}
void openBox(OnIsland& game) {
  // A fish left in the box from before is enough. Only an empty box has one caught and kept first.
  if (fishing().box->empty()) {
    landFish(game);
    game.tap("keep");
    // Keeping takes effect later than the tap. Without this wait the menu could open on an empty
    // box, with no fish to choose.
    ASSERT_TRUE(game.until([] { return !fishing().box->empty(); }));
  }
  game.result(MenuCreater::CreateMenuAsync("UI_Menu_IslandFishing"));
}

// Points and box stand in one text because a sale can touch both. With 30 points and fish 7 of
// kind 501 it reads "points 30, fish 7 501". Inside the loop, fish means the entry and not this
// function.
std::string fish() {
  std::string all = fmt::format("points {}", customer().part<IslandState>().islandPoints);
  for (const auto& fish : fishing().box.value())
    all += fmt::format(", fish {} {}", fish.uuid, fish.fishID);
  return all;
}
// Asks for both things that fish() prints, the points and the box, which come by separate packets.
void readFish() { send(PI_IslandPoint), send(PI_Graft_FishingBoxList); }

// Fills in what the rows share and hands the copy back. It overwrites shows and readAnew, so a row
// can't bring its own through here.
PlayedDeed withFish(PlayedDeed deed) {
  deed.isOnIsland = true;
  deed.shows = fish, deed.readAnew = readFish;
  return deed;
}

}  // namespace

// keepsAFish and sellsAFishForWantOfRoom both begin with "keep". It is the preparation that makes
// the second one end in a sale, with two more taps and another packet.
PlayedDeeds deedsWithFish() {
  return {.played = {
              withFish({.name = "casts",
                        .id = PI_Graft_FishingStart,
                        .taps = {"fish"},
                        .toldLate = "使ったえさは戻りません",
                        .delay = 6,
                        .prepare = standAtWater}),
              withFish({.name = "keepsAFish",
                        .id = PI_Graft_FishingResultAddFish,
                        .taps = {"keep"},
                        .told = "を魚ボックスに入れました。",
                        .isOnce = true,
                        .prepare = landFish}),
              withFish({.name = "sellsAFish",
                        .id = PI_Graft_FishingResultSell,
                        .taps = {"sell", "はい"},
                        .told = "ポイントで売りました。",
                        .isNeverRefused = true,
                        .isOnce = true,
                        .prepare = landFish}),
              withFish({.name = "sellsAFishForWantOfRoom",
                        .id = PI_Graft_FishingResultBundleSell,
                        .taps = {"keep", "これで決める", "はい"},
                        .told = "ポイントで売りました。",
                        .isOnce = true,
                        .prepare = landFishWithoutRoom}),
              withFish({.name = "sellsAFishOfTheBox",
                        .id = PI_Graft_FishingMenuSell,
                        .taps = {"fish", "海ます", "sell", "はい"},
                        .told = "ポイントで売りました。",
                        .prepare = openBox}),
          }};
}

}  // namespace morva
