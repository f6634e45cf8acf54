/*
 * Checks where rows, columns and grids put their children and how a box grows with its text.
 * places() writes all active children into one string, so a whole layout is compared at once.
 */
#include "engine/ui/layout.h"

#include "engine/ui/label.h"
#include "tests/engine/ui/screen.h"

namespace morva {
namespace {

std::string places(SceneObject& parent) {
  std::string result;
  // Corner 1 is top left, between bottom left and top right. As y goes up, it is turned round
  // below to count down from the top of the parent.
  Vector2 corner = rectOf(parent).corners()[1];
  for (auto& child : parent.children()) {
    if (!child->active()) continue;
    auto corners = rectOf(*child).corners();
    result += fmt::format("{},{} {}x{}  ", corners[1].x - corner.x, corner.y - corners[1].y,
                          corners[2].x - corners[0].x, corners[2].y - corners[0].y);
  }
  return result;
}

TEST(Layout, arrangesChildren) {
  Screen screen;
  // In the row, 500 less 10 of padding, 90 of fixed widths and 20 of gaps leaves 380 to grow. In
  // the column, 50 units in 300 begin at 125, and the inactive child takes neither room nor gap.
  // In the grid, two cells and a gap need 210 of 230, so the third wraps.
  const struct {
    const char *parent, *children, *expected;
  } kCases[] = {
      {"Row size='500,100' spacing='10' padding='5,5,5,5'",
       "<Object size='50,20'/><LayoutChild grow='1'/><Object size='40,20'/>",
       "5,5 50x90  65,5 380x90  455,5 40x90  "},
      {"Column size='100,300' spacing='10' stretch='false' alignment='0.5'",
       "<Object size='50,20'/><Object active='false'/><Object size='40,20'/>",
       "25,125 50x20  30,155 40x20  "},
      {"Grid size='230,300' cell='100,50' spacing='10'", "<Object/><Object/><Object/>",
       "0,0 100x50  110,0 100x50  0,60 100x50  "},
  };
  for (auto& one : kCases) {
    // The tag is what stands before the first blank, so a parent needs at least one attribute.
    std::string tag(one.parent, strchr(one.parent, ' '));
    auto& canvas = screen.show(
        fmt::format("<Canvas><{} id='it'>{}</{}></Canvas>", one.parent, one.children, tag));
    EXPECT_EQ(places(*canvas.at("it")), one.expected) << one.parent;
  }
}

TEST(Layout, fitsAroundContentThatChanges) {
  Screen screen;
  auto& canvas = screen.show(R"(
    <Canvas>
      <Column id="box" class="FitContent" anchor="top left" fitWidth="false" size="200,0"
          minimum="0,60" padding="10,10,10,10">
        <Label id="text" class="FitContent" fitWidth="false" fontSize="20" text="x"/>
      </Column>
    </Canvas>)");
  auto& box = rectOf(*canvas.at("box"));
  // One line with its padding stays under the minimum of 60. Four lines take 100, which makes 120
  // with the padding, and one frame must do for the label and then the box.
  EXPECT_EQ(box.size(), (Vector2{200, 60}));
  canvas.below("text")->find<Label>()->text = "a\nb\nc\nd";
  stepFrame();
  EXPECT_EQ(box.size(), (Vector2{200, 120}));
}

}  // namespace
}  // namespace morva
