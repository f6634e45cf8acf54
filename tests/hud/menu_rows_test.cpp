// Every feature adds its own rows, and players still find them where they always were.
#include "ui/menu_rows.h"

#include <gmock/gmock.h>

#include "bridge/connection.h"

namespace morva {
namespace {

std::vector<std::string> labels(int32 list) {
  std::vector<std::string> found;
  for (int32 id : defaultMenuList(list)) found.push_back(menuRow(id)->label);
  return found;
}

TEST(MenuRows, standInTheOrderThatPlayersKnow) {
  using namespace NativeConnection;
  using testing::ElementsAre;
  // Each list is asked for once its scene is set, as islandScene() keeps whatever was last written
  // to it.
  islandScene() = ISLAND_SCENE_GAME;
  EXPECT_THAT(labels(MAIN_LIST),
              ElementsAre("charcter", "item", "community", "to_island", "setting", "logout"));
  EXPECT_THAT(labels(LOGOUT_LIST), ElementsAre("to_island", "change_server", "change_character",
                                               "to_title", "end_aply"));
  islandScene() = ISLAND_SCENE_INVIT;
  EXPECT_THAT(labels(ISLAND_LIST),
              ElementsAre("island_menu_set", "island_fishing", "island_menu_moveend"));
}

TEST(MenuRows, standAboveARowThatThereIs) {
  for (int32 id : allMenuRows()) {
    const MenuRow& row = *menuRow(id);
    // The name in above is a label, and a row of that label in another list doesn't count. A
    // string is built from above, so this may run only where above isn't null.
    const auto isBelow = [&](int32 other) {
      return menuRow(other)->list == row.list && menuRow(other)->label == std::string(row.above);
    };
    if (row.above) EXPECT_TRUE(std::ranges::any_of(allMenuRows(), isBelow)) << row.label;
  }
}

TEST(MenuRows, sayWhyTheyAreGrey) {
  // A row without a condition in only passes; one that has it must be able to give the player a
  // reason.
  for (int32 id : allMenuRows())
    if (const auto* only = menuRow(id)->only) EXPECT_TRUE(only->refusal) << menuRow(id)->label;
}

}  // namespace
}  // namespace morva
