/*
 * Plays sequences of touches on small canvases and checks how they are read as a drag, a pinch or
 * a tap. Fingers are told apart by their number, and what each went down on decides who receives
 * its movement. The cases with several fingers make sure that a gesture neither jumps nor carries
 * on when one of them is lifted or replaced.
 */
#include "ui/touch_values.h"

#include "tests/engine/ui/screen.h"

namespace morva {
namespace {

TEST(TouchValues, aDragIsReadAsItsWay) {
  Screen screen;
  auto& canvas = screen.show("<Canvas><Picture id='p' class='DragMoveValueFunction'/></Canvas>");
  auto& drag = *canvas.at("p")->find<DragMoveValueFunction>();
  int clicks = 0;
  drag._nonDragClickEvent.add([&] { ++clicks; });
  screen.tap({100, 100});
  EXPECT_EQ(clicks, 1);
  screen.touch(Touch::Began, {100, 100});
  screen.touch(Touch::Held, {200, 100});
  screen.touch(Touch::Held, {230, 140});
  // The way counts from the point where the drag was recognized, {200, 100}, and not from where
  // the finger went down: 230 - 200 and 140 - 100.
  EXPECT_EQ(drag.DragValue(), (Vector2{30, 40}));
  // The way is 50 long, so 30 / 50 and 40 / 50.
  EXPECT_EQ(drag.DragValueNormalized(), (Vector2{0.6f, 0.8f}));
  drag.ResetDraggingValue();
  EXPECT_EQ(drag.DragValue(), Vector2());
  screen.touch(Touch::Ended, {230, 140});
  EXPECT_EQ(drag.DragValue(), Vector2());
  // Still the one from the tap: letting go after a drag is no click, even though the value was
  // reset.
  EXPECT_EQ(clicks, 1);
}

/// After a pinch nobody wants the camera to swing.
TEST(TouchValues, aFingerThatIsLeftOverDragsAnew) {
  for (const int lifted : {1, 2}) {
    Screen screen;
    auto& canvas = screen.show("<Canvas><Picture id='p' class='DragMoveValueFunction'/></Canvas>");
    auto& drag = *canvas.at("p")->find<DragMoveValueFunction>();
    screen.touch(Touch::Began, {400, 100}, 1);
    screen.touch(Touch::Began, {500, 100}, 2);
    screen.touch(Touch::Held, {300, 100}, 1);
    screen.touch(Touch::Held, {600, 100}, 2);
    // The numbers 1 and 2 add up to 3, and the fingers' last positions 300 and 600 to 900, which
    // is how the lifted finger's place is found below.
    const int left = 3 - lifted;
    const float x = left == 1 ? 300 : 600;
    screen.touch(Touch::Ended, {900 - x, 100}, lifted);
    screen.touch(Touch::Held, {x + 1, 100}, left);
    screen.touch(Touch::Held, {x + 8, 100}, left);
    // Measured from where the finger was when it remained alone, or one further. Counted from its
    // first touch, finger 1 would give 308 - 400 = -92, and the camera would leap.
    EXPECT_NEAR(drag.DragValue().x, 8, 1) << lifted;
  }
}

TEST(TouchValues, aDragEndsWhenItsAreaIsSwitchedOff) {
  Screen screen;
  auto& canvas = screen.show("<Canvas><Picture id='p' class='DragMoveValueFunction'/></Canvas>");
  auto& drag = *canvas.at("p")->find<DragMoveValueFunction>();
  int ended = 0;
  drag._endDragEvent.add([&] { ++ended; });
  screen.touch(Touch::Began, {100, 100});
  screen.touch(Touch::Held, {200, 100});
  ASSERT_TRUE(drag.IsDragging);
  drag.object().setActive(false);
  stepFrame();
  // The finger is still down when the area returns, yet its further movement must neither resume
  // the drag nor end it a second time.
  drag.object().setActive(true);
  EXPECT_FALSE(drag.IsDragging);
  screen.touch(Touch::Held, {300, 100});
  screen.touch(Touch::Ended, {300, 100});
  EXPECT_FALSE(drag.IsDragging);
  EXPECT_EQ(ended, 1);
}

TEST(TouchValues, twoFingersPinchWhatBothWentDownOn) {
  Screen screen;
  auto& canvas = screen.show(R"(
    <Canvas>
      <Picture id="world" class="PinchValueFunctuion"/>
      <Picture id="other" anchor="right tall" size="300,0"/>
    </Canvas>)");
  auto& pinch = *canvas.at("world")->find<PinchValueFunctuion>();
  auto spread = [&](float second) {
    screen.touch(Touch::Began, {800, 500}, 1);
    screen.touch(Touch::Began, {second, 500}, 2);
    for (int i = 1; i <= 3; ++i) {
      // Both fingers move 20 outwards per step, so their distance grows by 40.
      input().touch(1, Touch::Held, {800.f - 20 * float(i), 500});
      screen.touch(Touch::Held, {second + 20 * float(i), 500}, 2);
    }
    float value = pinch.PinchValue();
    screen.touch(Touch::Ended, {700, 500}, 1);
    screen.touch(Touch::Ended, {second, 500}, 2);
    return value;
  };
  // The distance goes from 200 over 240 and 280 to 320. The first movement sets the start, which
  // leaves 320 - 240 = 80 and not 120.
  EXPECT_EQ(spread(1000), 80);
  EXPECT_EQ(spread(1000), 80) << "a new pinch starts at 0";
  // 1800 lies on the strip at the right, so finger 2 belongs to the other picture.
  EXPECT_EQ(spread(1800), 0) << "the second finger is somewhere else";
}

TEST(TouchValues, aPinchEndsWithEitherOfItsFingers) {
  Screen screen;
  auto& canvas = screen.show(R"(
    <Canvas>
      <Picture id="world" class="PinchValueFunctuion"/>
      <Picture id="button" class="Button" anchor="right tall" size="300,0"/>
    </Canvas>)");
  auto& pinch = *canvas.at("world")->find<PinchValueFunctuion>();
  // The finger that comes in for the lifted one lands once on the same picture and once on the
  // button.
  for (float next : {100.f, 1800.f}) {
    screen.touch(Touch::Began, {800, 500}, 1);
    screen.touch(Touch::Began, {1000, 500}, 2);
    for (float x : {1020.f, 1040.f, 1060.f}) screen.touch(Touch::Held, {x, 500}, 2);
    // Only finger 2 moves, and its first step is the start again: 260 - 220.
    EXPECT_EQ(pinch.PinchValue(), 40);
    input().touch(1, Touch::Ended, {800, 500});
    input().touch(3, Touch::Began, {next, 500});
    for (float x : {1070.f, 1080.f}) {
      screen.touch(Touch::Held, {x, 500}, 2);
      // The finger that remains doesn't form a new pinch with finger 3, not even when that one is
      // on the same picture.
      EXPECT_EQ(pinch.PinchValue(), 0) << next;
    }
    // Both fingers are lifted so that the next round begins with none on the screen.
    screen.touch(Touch::Ended, {next, 500}, 3);
    screen.touch(Touch::Ended, {1080, 500}, 2);
  }
}

/// Who turns or zooms the view begins on somebody, or beside something.
TEST(TouchValues, aTapIsOneFingerThatStaysWhereItIs) {
  Screen screen;
  auto& canvas = screen.show(R"(
    <Canvas>
      <Picture id="world" class="Raycaster DragMoveValueFunction PinchValueFunctuion"/>
      <Picture id="thumb" class="Button" anchor="right tall" size="300,0"/>
    </Canvas>)");
  int taps = 0;
  canvas.at("world")->find<Raycaster>()->OnTap = [&](Vector2) { ++taps; };
  const Vector2 here{400, 400}, there{800, 400}, thumb{1800, 400};
  using Step = std::tuple<Touch::Phase, Vector2, int>;
  using enum Touch::Phase;
  // A roll of 12 is still a tap. The farthest point counts, not the last, so a drag that returns
  // is none. With two fingers on the view the order matters: a finger that comes second and leaves
  // first taps beside the resting one, while lifting the first one first counts as a gesture. What
  // the resting finger did before the tap began is ignored, but a long way during the tap spoils
  // it. Fingers on the button don't matter.
  const struct {
    const char* what;
    std::vector<Step> steps;
    int taps;
  } cases[] = {
      {"a tap", {{Began, here, 1}, {Ended, here, 1}}, 1},
      {"a fingertip rolls", {{Began, here, 1}, {Held, {412, 400}, 1}, {Ended, {412, 400}, 1}}, 1},
      {"a drag", {{Began, here, 1}, {Held, there, 1}, {Ended, there, 1}}, 0},
      {"a drag that comes back",
       {{Began, here, 1}, {Held, there, 1}, {Held, here, 1}, {Ended, here, 1}},
       0},
      {"two fingers",
       {{Began, here, 1}, {Began, there, 2}, {Ended, here, 1}, {Ended, there, 2}},
       0},
      {"a tap after them", {{Began, here, 1}, {Ended, here, 1}}, 1},
      {"beside a palm",
       {{Began, there, 2}, {Began, here, 1}, {Ended, here, 1}, {Ended, there, 2}},
       1},
      {"beside a palm that moved before, and trembles",
       {{Began, there, 2},
        {Held, {830, 400}, 2},
        {Began, here, 1},
        {Held, {831, 400}, 2},
        {Ended, here, 1},
        {Ended, {831, 400}, 2}},
       1},
      {"while another finger turns the view",
       {{Began, there, 2}, {Began, here, 1}, {Held, thumb, 2}, {Ended, here, 1}, {Ended, thumb, 2}},
       0},
      {"while the other thumb walks",
       {{Began, thumb, 2}, {Began, here, 1}, {Ended, here, 1}, {Ended, thumb, 2}},
       1},
  };
  for (const auto& [what, steps, expected] : cases) {
    // The cases share one screen, so each must lift every finger it puts down, or it would disturb
    // the next.
    taps = 0;
    for (const auto& [phase, at, finger] : steps) screen.touch(phase, at, finger);
    EXPECT_EQ(taps, expected) << what;
  }
}

}  // namespace
}  // namespace morva
