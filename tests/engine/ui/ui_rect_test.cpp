/*
 * Rectangles are checked as pixel edges on a canvas of 1920 x 1080, first from template
 * attributes, then after code has changed a parent.
 */
#include "engine/ui/ui_rect.h"

#include "tests/engine/ui/screen.h"

namespace morva {
namespace {

std::array<float, 4> pixels(SceneObject& object) {
  auto corners = rectOf(object).corners();
  return {corners[0].x, corners[0].y, corners[2].x, corners[2].y};
}

TEST(UIRect, standsWhereItsAttributesSay) {
  Screen screen;
  // A margin counts left, top, right, bottom, unlike the expected edges: 1,2,3,4 gives 1080 - 2 =
  // 1078 as top. The anchor 0.5,0,1,0.5 is the lower right quarter, x 960 to 1920 and y 0 to 540,
  // before 10 is taken off each side.
  const struct {
    const char* attributes;
    std::array<float, 4> expected;  // left, bottom, right, top
  } kCases[] = {
      {"", {0, 0, 1920, 1080}},
      {"size='200,100'", {860, 490, 1060, 590}},
      {"size='200,100' pos='10,20' anchor='bottom'", {870, 20, 1070, 120}},
      {"anchor='top wide' size='0,80'", {0, 1000, 1920, 1080}},
      {"margin='1,2,3,4' anchor='fill'", {1, 4, 1917, 1078}},
      {"size='200,100' anchor='fill'", {0, 0, 1920, 1080}},
      {"anchor='0.5,0,1,0.5' margin='10,10,10,10'", {970, 10, 1910, 530}},
      {"anchor='top right' size='50,50' pivot='0,0' pos='-100,-90'", {1820, 990, 1870, 1040}},
  };
  for (auto& one : kCases) {
    auto& canvas =
        screen.show(fmt::format("<Canvas><Object id='it' {}/></Canvas>", one.attributes));
    EXPECT_EQ(pixels(*canvas.at("it")), one.expected) << one.attributes;
    destroyNow(canvas);
  }
}

TEST(UIRect, followsItsParentAtOnce) {
  Screen screen;
  auto& canvas = screen.show(
      "<Canvas><Object id='a' size='400,200'><Object id='plain'><Object id='b' anchor='right tall' "
      "size='50,0'/></Object></Object></Canvas>");
  auto& outer = rectOf(*canvas.at("a"));
  auto& inner = rectOf(*canvas.below("b"));
  int told = 0;
  inner.sizeChanged().add([&] { ++told; });
  // Centered at 960, a width of 600 ends at 1260, so the inner 50 begin at 1210.
  outer.setSize({600, 300});
  EXPECT_EQ(pixels(*canvas.below("b")), (std::array<float, 4>{1210, 390, 1260, 690}));
  // The lower left corner now stands at the center, so the right edge is 960 + 600 = 1560. That
  // moves b without resizing it, and sizeChanged stays silent.
  outer.setPivot({0, 0});
  EXPECT_EQ(pixels(*canvas.below("b")), (std::array<float, 4>{1510, 540, 1560, 840}));
  EXPECT_EQ(told, 1);
  inner.object().setParent(&canvas, Keep::Local);
  EXPECT_EQ(inner.size().y, 1080);
}

}  // namespace
}  // namespace morva
