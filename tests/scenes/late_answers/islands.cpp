// What stands on islands, and which of them a player has.
#include "bridge/connection.h"
#include "island/house/island_house_manager.h"
#include "island/land/island_area_manager.h"
#include "island/things/island_layout.h"
#include "net/packets/house.h"
#include "net/requests/island.h"
#include "sampleworld/world/island.h"
#include "state/island.h"
#include "tests/scenes/late_answers.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

// Used both to put a thing down and to find it again. They must be the items whose names the
// packing rows tap.
constexpr int32 kSheep = 51003, kCarpet = 51066;

bool stands(int32 item) {
  return std::ranges::any_of(OnIsland::things().getIslandObjList(),
                             [=](const auto& one) { return one.second->item() == item; });
}

/// One of them stands there, and can be packed.
void openThings(OnIsland& game, int32 item, Vector2 at) {
  // Puts a thing down only if none stands there, so repeated runs don't pile up sheep or carpets.
  if (!stands(item)) {
    const auto thing = game.things().CreateObj(item, at);
    thing->accept();
    game.things().putDown(*thing);
    IslandLayout::changed();
    // The new thing is saved before the list opens, so that packing it is a change against what
    // was saved.
    game.result(IslandLayout::save());
  }
  game.result(MenuCreater::CreateMenuAsync("UI_Menu_IslandPossessionObjectList"));
}
void openThingsOutdoors(OnIsland& game) { openThings(game, kSheep, {26, 36}); }
void openThingsInHouse(OnIsland& game) {
  // Being in the house isn't enough: the scene has to be there too before things can be put down.
  const auto isInside = [] {
    return IslandAreaManager::Instance()->isInHouse() && OnIsland::isThere();
  };
  // Who is inside already stays there. Otherwise the house asks first, and "はい" leads in.
  if (!isInside()) {
    IslandHouseManager::Instance()->useHouse(OnIsland::standing(IslandObject::HOUSE));
    game.tap("はい");
    ASSERT_TRUE(game.until(isInside));
  }
  openThings(game, kCarpet, {8, 16});
}
// Leaves the question of the house open, because answering it is the deed of the row.
void openHouse(OnIsland&) {
  IslandHouseManager::Instance()->useHouse(OnIsland::standing(IslandObject::HOUSE));
}
// Takes the paid items and then the islands, the two things that places() prints, and gets the
// result of each before going on.
void readPlaces(OnIsland& game) {
  game.result(RequestIslandPaidItems({}));
  game.result(RequestIslandList({}));
}
/// Who has looked at another place goes back first.
void openPlaces(OnIsland& game) {
  if (IslandAreaManager::Instance()->islandNo() != 1) {
    game.result(NativeConnection::moveToIsland(1, {}));
    // Waits for the old island to go before waiting for the new one. Without this the next wait
    // would be met at once by the island the player is just leaving.
    ASSERT_TRUE(game.until([] { return !OnIsland::isThere(); }));
    ASSERT_TRUE(game.until(OnIsland::isThere));
  }
  game.result(MenuCreater::CreateMenuAsync("UI_Menu_IslandLoginSelect"));
}
void openSettledPlaces(OnIsland& game) {
  game.world.islands.tell("Mira", [](auto& mira) {
    auto& place = mira.template part<sample::Islands>().at(2);
    // Fills place 2 in the sample world only if it is empty, so that there is something to clear.
    if (!place.item) place = {sample::kLand, {{sample::kLand, 2, 0, 0, 0, 0, 0, 0}}};
  });
  // The place was filled behind the client's back, so the client has to read it before the menu
  // opens.
  readPlaces(game);
  openPlaces(game);
}

// Once the sheep is packed the text is empty.
std::string sheep() { return stands(kSheep) ? "a sheep stands" : ""; }
// Places count from 1 up to and including kPlaces. After them come the paid items, where 2 of item
// 9 read "2 of 9 ". An item with none left is skipped, so it reads the same as one that is gone.
std::string places() {
  std::string all;
  for (int32 place = 1; place <= IslandAreaManager::kPlaces; ++place)
    all += fmt::format("{} ", IslandAreaManager::Instance()->itemIn(place));
  for (const auto& paid : customer().part<IslandState>().paidItems)
    if (paid.num) all += fmt::format("{} of {} ", paid.num, paid.itemID);
  return all;
}

}  // namespace

// Putting an island down and clearing one both go to "next" first. They differ in what they need
// there, so only clearing prepares with openSettledPlaces.
PlayedDeeds deedsOnIslands() {
  return {.played = {
              {.name = "packsAThing",
               .id = PI_IslandWriteArange,
               .taps = {"配置済み", "もこもこ羊", "putAway", "はい"},
               .toldLate = "アイランドの保存：完了しました",
               .isOnIsland = true,
               .isAhead = true,
               .delay = 12,
               .shows = sheep,
               .prepare = openThingsOutdoors},
              {.name = "packsAThingInTheHouse",
               .id = PI_HouseWriteArange,
               .taps = {"配置済み", "じゅうたん", "putAway", "はい"},
               .toldLate = "アイランドの保存：完了しました",
               .isOnIsland = true,
               .isAhead = true,
               .delay = 12,
               .prepare = openThingsInHouse},
              {.name = "givesAHouseItsInside",
               .id = PI_HouseAdd,
               .taps = {"はい"},
               .toldLate = "完了しました",
               .isOnIsland = true,
               .shows = places,
               .retell = readPlaces,
               .prepare = openHouse},
              {.name = "putsAnIslandIntoAPlace",
               .id = PI_IslandAdd,
               .taps = {"next", "put", "ひろびろ島", "置く", "はい"},
               .toldLate = "完了しました",
               .isOnIsland = true,
               .shows = places,
               .retell = readPlaces,
               .prepare = openPlaces},
              {.name = "clearsAPlace",
               .id = PI_IslandDestruction,
               .taps = {"next", "clear", "はい"},
               .toldLate = "完了しました",
               .isOnIsland = true,
               .shows = places,
               .retell = readPlaces,
               .prepare = openSettledPlaces},
          }};
}

}  // namespace morva
