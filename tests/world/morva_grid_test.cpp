/*
 * Places a grid on the ground and moves it: a spacing of 0.5 and a weight of 3 both become 1, and
 * the quad reaches half of w and h to each side.
 */
#include "world/morva_grid.h"

#include <gtest/gtest.h>

namespace morva {
namespace {

TEST(MorvaGrid, followsWhatIsPlaced) {
  auto& grid = MorvaGrid::Create({.center = {5, 1, 5}, .w = 4, .h = 8, .space = 0.5f, .weight = 3});
  EXPECT_EQ(grid.look().space, 1);
  EXPECT_EQ(grid.look().weight, 1);
  EXPECT_EQ(grid.mesh->bounds().low, (Vector3{3, 1, 1}));
  EXPECT_EQ(grid.mesh->bounds().high, (Vector3{7, 1, 9}));

  const auto quad = grid.mesh;
  grid.DisableGrid();
  grid.EnableGrid({5.75f, 1, 5});
  EXPECT_TRUE(grid.IsEnableGrid());
  EXPECT_EQ(grid.mesh, quad);
  // A move of 0.75 only scrolls the texture. The next makes it 1.5 from where the quad was built,
  // so the quad itself moves.
  EXPECT_EQ(grid.materials[0]->textures[0].scroll.x, -0.75f);
  grid.EnableGrid({6.5f, 1, 5});
  EXPECT_EQ(grid.mesh->bounds().low.x, 4.5f) << "small steps add up";
}

}  // namespace
}  // namespace morva
