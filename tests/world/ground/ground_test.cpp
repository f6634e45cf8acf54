/*
 * Asks ground made of cells for heights and colours, with bridges as further floors and with what
 * scripts change. A cell holds a number that falls as the ground rises: 156 means (256 - 156) / 10
 * = 10 high, and 0 is a wall. Scripts act in two ways: setHmapAdd replaces the number of a cell,
 * while a script height is a block subtracted from the ground below it and taken away by its id.
 * Most tests build small maps by hand, so each expected number can be worked out from the cells.
 */
#include "world/ground/ground.h"

#include "engine/draw/mesh_renderer.h"
#include "state/settings/feature_config.h"
#include "world/ground/ground_view.h"

namespace morva {
namespace {

/// Cells of one number but for some.
struct Cell {
  int32 x, z;
  uint8 value;
};
// Others are written over the filling at z * width + x, row by row; they must lie inside the map.
GroundCells cells(int32 width, int32 height, uint8 value, std::vector<Cell> others = {}) {
  GroundCells made{width, height, Bytes(size_t(width * height), value)};
  for (auto [x, z, other] : others) made.values[size_t(z * width + x)] = other;
  return made;
}

TEST(Ground, answersAnywhere) {
  HeightMap bridge(cells(3, 2, 56));
  // The bridge now covers x 4 to 6 and z 5 to 6.
  bridge.setMapOffset({4, 5});
  Ground ground({HeightMap(cells(10, 8, 156, {{2, 2, 0}, {3, 2, 1}})), bridge});
  ground.getHeightMap().setHmapAdd(7, 1, 200);
  // The block begins at 8 - 2 / 2 = 7, so 30 falls on x 7 and 255 on x 8. The first gives 156 - 30
  // = 126, a height of 13, and the second goes below 0 and ends as a wall.
  ground.addScriptHeight({.m_id = 1,
                          .m_centerX = 8,
                          .m_centerY = 5,
                          .m_width = 2,
                          .m_height = 1,
                          .m_heightData = {30, 255}});
  const struct {
    const char* what;
    float x, z, height;
    // The camera's colour leaves out a raise of 30 but takes one of 255 as a wall.
    int32 color, cameraColor;
  } kQuestions[] = {
      {"ground", 1.5f, 1.5f, 10, 156, 156},
      {"a wall", 2.9f, 2.1f, 25.5f, 0, 0},
      {"only the camera passes", 3.5f, 2.5f, 25.5f, 1, 1},
      {"below the bridge", 5.5f, 5.5f, 10, 156, 156},
      {"changed by a script", 7.5f, 1.5f, 5.6f, 200, 200},
      {"raised by a script", 7.5f, 5.5f, 13, 126, 156},
      {"raised to a wall", 8.5f, 5.5f, 25.5f, 0, 0},
      {"just before the border", -0.5f, 0, 10, 156, 156},
      {"outside", 10.5f, 5, 25.5f, 0, 0},
      {"far outside", -1e30f, 1e30f, 25.5f, 0, 0},
  };
  for (auto [what, x, z, height, color, cameraColor] : kQuestions) {
    EXPECT_NEAR(ground.getHeight(x, z), height, 1e-4) << what;
    EXPECT_EQ(ground.getColor(x, z), color) << what;
    EXPECT_EQ(ground.getColorAndScriptHeight255(x, z), cameraColor) << what;
  }
  // The height from the file ignores the 200 that a script has set in this cell.
  EXPECT_NEAR(ground.getFileHeight(7.5f, 1.5f), 10, 1e-4);

  EXPECT_NEAR(ground.getFloorHeight(5.5f, 5.5f, 1), 20, 1e-4) << "before one goes up there";
  ground.changeHeightMap(2);
  EXPECT_EQ(ground.currentFloor(), 0) << "there is none";
  ground.changeHeightMap(1);
  EXPECT_NEAR(ground.getHeight(5.5f, 5.5f), 20, 1e-4);
  EXPECT_NEAR(ground.getHeight(1.5f, 1.5f), 10, 1e-4) << "beside the bridge";
}

TEST(HeightMap, isSmoothBetweenCellsButNotAtWalls) {
  for (int32 exact : {0, 1}) {
    featureConfig().isUseHmapGetPixel = exact;
    HeightMap map(cells(12, 6, 100,
                        {
                            {9, 2, 120},
                            {11, 2, 80},
                            {5, 3, 0},
                        }));
    // Turns a height back into a cell's number, so that the expectations can be compared with the
    // cells above.
    const auto value = [&](float x, float z) {
      return 256 - map.getHeight_Level(x, z, 0.1f) / map.scaleY;
    };
    // x 10 is the border between 120 and 100.
    EXPECT_NEAR(value(10, 2.5f), 110, 0.01) << "the border's mean";
    EXPECT_NEAR(value(10.5f, 2.5f), 100, 0.01);
    EXPECT_NEAR(value(4.5f, 3.5f), 100, 0.01) << "a wall pulls nothing up";
    // With a radius of 0.1 the point reaches to 5.05, into the wall. With the flag at 1 only the
    // cell below the point counts.
    EXPECT_NEAR(value(4.95f, 3.5f), exact ? 100 : 0, 0.01) << "within reach of the wall";
    map.setHmapAdd(10, 2, 50);
    // Smoothed with its neighbour of 120, it would be 85.
    EXPECT_NEAR(value(10, 2.5f), 50, 0.01) << "what a script sets isn't smoothed";
    EXPECT_NEAR(256 - map.getHeightAround(4.95f, 3.5f, 0.3f) / map.scaleY, exact ? 100 : 0, 0.01);
  }
}

TEST(HeightMap, findsTheNearestPlaceToWalk) {
  auto found = HeightMap(cells(6, 6, 0,
                               {
                                   {4, 4, 156},
                                   {0, 0, 156},
                               }))
                   .getMovablePoint(2.5f, 3.5f);
  ASSERT_TRUE(found);
  // (4, 4) is two cells away and (0, 0) three. The answer is the middle of the cell, and a map of
  // nothing but 1 has no place to walk.
  EXPECT_EQ(Vector2(found->x, found->z), Vector2(4.5f, 4.5f));
  EXPECT_FALSE(HeightMap(cells(6, 6, 1)).getMovablePoint(2, 2));
}

TEST(HeightMap, keepsScriptsFromOpeningWalls) {
  HeightMap map(cells(4, 4, 156, {{1, 1, 0}}));
  map.setKeepsWalls(true);
  // Opening the wall is refused, yet it may become a 1, which nobody can walk on either.
  map.setHmapAdd(1, 1, 150);
  EXPECT_EQ(map.getColor(1, 1), 0);
  map.setHmapAdd(1, 1, 1);
  map.setHmapAdd(2, 2, 0);
  EXPECT_EQ(map.getColor(1, 1), 1);
  // True while cells set by a script remain, and false once both are removed.
  EXPECT_TRUE(map.CheckRootScript(3, 3, 3.5f, 3.5f));
  map.removeHmap(2, 2);
  map.removeHmap(1, 1);
  EXPECT_FALSE(map.CheckRootScript(3, 3, 3.5f, 3.5f));
}

TEST(Ground, rotatesWhatScriptsRaise) {
  const struct {
    int32 degrees, width;
    Bytes data;
  } kTurns[] = {
      {0, 3, {1, 2, 3, 4, 5, 6}},   {90, 2, {4, 1, 5, 2, 6, 3}}, {180, 3, {6, 5, 4, 3, 2, 1}},
      {270, 2, {3, 6, 2, 5, 1, 4}}, {45, 3, Bytes(6)},           {450, 2, {4, 1, 5, 2, 6, 3}},
      {-90, 2, Bytes(6)},
  };
  for (const auto& [degrees, width, data] : kTurns) {
    // The fifth and sixth bytes are width and height, and width * height bytes must follow; fewer
    // throw.
    auto block = ScriptHeight::read(Bytes{0, 0, 0, 0, 3, 2, 1, 2, 3, 4, 5, 6});
    block.rotate(degrees);
    EXPECT_EQ(block.m_width, width) << degrees;
    EXPECT_EQ(block.m_heightData, data) << degrees;
  }
  EXPECT_THROW(ScriptHeight::read(Bytes{0, 0, 0, 0, 3, 2, 1}), DataError);
}

TEST(Ground, keepsTheHighestOfWhatScriptsRaise) {
  Ground ground({HeightMap(cells(8, 8, 200))});
  EXPECT_FALSE(ground.removeScriptHeight(1));
  const auto before = ground.changes();
  // All three blocks cover the same cells, from x -2 to 1. They don't add up: the highest counts,
  // 200 - 80 = 120, and 200 - 60 = 140 after its removal.
  for (int32 id : {50, 80, 60})
    ground.addScriptHeight({.m_id = id,
                            .m_centerX = 0,
                            .m_centerY = 4,
                            .m_width = 4,
                            .m_height = 1,
                            .m_heightData = Bytes(4, uint8(id))});
  EXPECT_EQ(ground.getColor(1, 4), 120);
  EXPECT_EQ(ground.getColor(2, 4), 200);
  // A cell at x -1 must not slip to the end of the row before.
  EXPECT_EQ(ground.getColor(7, 3), 200) << "what lies outside is cut off";
  EXPECT_TRUE(ground.removeScriptHeight(80));
  EXPECT_EQ(ground.getColor(1, 4), 140);
  EXPECT_NE(ground.changes(), before);
}

TEST(Ground, showsWhatScriptsMadeOfIt) {
  HeightMap bridge(cells(2, 2, 56));
  bridge.setMapOffset({3, 1});
  Ground ground({HeightMap(cells(4, 4, 156)), bridge});
  ground.addScriptHeight({.m_width = 1, .m_height = 1, .m_heightData = {100}});
  auto& view = showGround(ground);
  ASSERT_EQ(view.children().size(), 2u);
  // The view mirrors x, so an offset of 3 is drawn at -3.
  EXPECT_EQ(view.children()[1]->localPosition(), Vector3(-3, 0, 1));
  const auto& mesh = view.children()[0]->find<MeshRenderer>()->mesh->data();
  // 156 - 100 = 56 is 20 high, and the view is drawn 0.01 above the ground.
  EXPECT_NEAR(mesh.positions[0].y, 20.01f, 1e-4);
  EXPECT_NEAR(mesh.positions[1].y, 10.01f, 1e-4);
}

}  // namespace
}  // namespace morva
