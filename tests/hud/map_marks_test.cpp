#include "hud/map_marks.h"

#include "tests/engine/ui/screen.h"

namespace morva {
namespace {

TEST(MapMarks, followWhoeverIsSeenToMove) {
  Screen screen;
  auto& canvas = screen.show("<Canvas><Object id='map' size='100,100'/></Canvas>");
  auto& marks = SceneObject::create("marks", canvas.at("map").get()).add<MapMarks>();
  marks.sprites = {Sprite::load("dot")};
  marks.cell = {1 / 50.f, 1 / 50.f};  // two units
  const struct {
    std::optional<MapMarks::Mark> mark;
    bool isNew;
    Vector2 middle;  // from the map's
  } kCases[] = {
      {{{{10, 20}}}, true, {-30, 10}},    {{{{10.2f, 20}}}, false, {-30, 10}},
      {{{{10.3f, 20}}}, true, {-29, 10}}, {{{{10.3f, 20}, 0xFFFF0000}}, true, {-29, 10}},
      {std::nullopt, true, {}},           {std::nullopt, false, {}},
  };
  for (const auto& one : kCases) {
    canvas.find<Canvas>()->update();
    marks.follow(one.mark);
    EXPECT_EQ(canvas.changed(), one.isNew);
    QuadBatch batch;
    marks.paint({batch, {}, 1, 1});
    ASSERT_EQ(batch.empty(), !one.mark);
    if (batch.empty()) continue;
    const auto corners = batch.corners();
    const Vector2 middle = (corners[0].position + corners[2].position) / 2;
    EXPECT_NEAR(middle.x, one.middle.x, .01f);
    EXPECT_NEAR(middle.y, one.middle.y, .01f);
  }
}

}  // namespace
}  // namespace morva
