/*
 * Shows places on a 100 by 100 map and checks when the canvas counts as changed and where the last
 * mark is painted. One MapMarks serves all cases, so each is judged against what the one before it
 * left. Their order therefore matters.
 */
#include "hud/map_marks.h"

#include "tests/engine/ui/screen.h"

namespace morva {
namespace {

TEST(MapMarks, followWhoeverIsSeenToMove) {
  Screen screen;
  auto& canvas = screen.show("<Canvas><Object id='map' size='100,100'/></Canvas>");
  auto& marks = SceneObject::create("marks", canvas.at("map").get()).add<MapMarks>();
  marks.sprites = {Sprite::load("dot")};
  marks.colors = {0xFFFFFFFF, 0xFFFF0000};
  marks.cell = {1 / 50.f, 1 / 50.f};  // two units
  const struct {
    std::vector<Vector2> places;
    std::vector<uint8> looks;
    bool isNew;
    // The place 10, 20 is 20, 40 in units, so it lies at 20 - 50 = -30 and, with y turned upward,
    // 50 - 40 = 10. A move of 0.4 is only 0.8 units and leaves the mark there.
    Vector2 last;  // as it is painted, from the map's middle
    uint32 color = 0xFFFFFFFF;
  } kCases[] = {
      {{{5, 5}, {10, 20}}, {0, 0}, true, {-30, 10}},
      {{{5, 5}, {10.4f, 20}}, {0, 0}, false, {-30, 10}},
      {{{5, 5}, {10, 20.5f}}, {0, 0}, true, {-30, 9}},
      {{{5, 5}, {10, 20.5f}}, {0, 1}, true, {-30, 9}, 0xFFFF0000},
      {{{10, 20.5f}}, {1}, true, {-30, 9}, 0xFFFF0000},
      {{}, {}, true, {}},
      {{}, {}, false, {}},
  };
  for (const auto& one : kCases) {
    canvas.find<Canvas>()->update();
    marks.show(one.places, one.looks);
    EXPECT_EQ(canvas.changed(), one.isNew);
    QuadBatch batch;
    marks.paint({batch, {}, 1, 1});
    const auto corners = batch.corners();
    ASSERT_EQ(corners.size(), 4 * one.places.size());
    if (corners.empty()) continue;
    const auto last = corners.last(4);
    EXPECT_EQ((last[0].position + last[2].position) / 2, one.last);
    EXPECT_EQ(last[0].color, one.color);
  }
}

}  // namespace
}  // namespace morva
