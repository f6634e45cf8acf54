/*
 * Taps and drags on a simulated screen of 1920 x 1080 are checked by the order of the callbacks
 * they cause. Listeners on the pictures append their object's name and the event to one static
 * string. A test moves fingers, compares that string and empties it through heard(), so that the
 * next comparison starts afresh.
 */
#include "engine/ui/pointer.h"

#include "engine/ui/control.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "tests/engine/ui/screen.h"

namespace morva {
namespace {

/// Notes what it hears.
class Ear : public Component, public PressListener, public DragListener {
 public:
  static inline std::string heard;
  void note(const char* what) { heard += object().name() + ":" + what + " "; }
  void onPointerDown(const Pointer&) override { note("down"); }
  void onPointerUp(const Pointer&) override { note("up"); }
  void onPointerExit(const Pointer&) override { note("exit"); }
  void onPointerClick(const Pointer&) override { note("click"); }
  void onDragBegin(const Pointer&) override { note("begin"); }
  void onDragEnd(const Pointer&) override { note("end"); }
  MEMBERS(Ear, Component)
};
// Listens to no drags, so one that begins on the row is left to the list around it.
class PressEar : public Component, public PressListener {
 public:
  void onPointerUp(const Pointer&) override { Ear::heard += object().name() + ":up "; }
  void onPointerClick(const Pointer&) override { Ear::heard += object().name() + ":click "; }
  MEMBERS(PressEar, Component)
};

struct PointerTest : testing::Test {
  // The pad covers x 0 to 600 and the list x 1320 to 1920. As y grows upwards, the row at the
  // list's top lies between 880 and 1080.
  PointerTest() {
    Ear::heard.clear();
    canvas = &screen.show(R"(
      <Canvas>
        <Picture id="pad" class="Ear" anchor="left" size="600,1080"/>
        <Picture id="list" class="Ear" anchor="right" size="600,1080">
          <Picture id="row" class="PressEar" anchor="top wide" size="0,200"><Picture/></Picture>
        </Picture>
      </Canvas>)");
  }
  std::string heard() { return std::exchange(Ear::heard, ""); }
  SceneObject* canvas;
  Screen screen;
};

TEST_F(PointerTest, goesToTheNearestListener) {
  screen.tap({100, 500});
  EXPECT_EQ(heard(), "pad:down pad:up pad:click ");
  screen.tap({1900, 1000});
  EXPECT_EQ(heard(), "row:up row:click ");
}

TEST_F(PointerTest, takesARowsClickWhenItsListIsDragged) {
  // 100 pixels make a drag: the list takes over, and the row hears up without a click. 15 pixels
  // remain a click. The pad listens to both, so its own drag keeps the click.
  screen.drag({1900, 1000}, {1900, 900});
  EXPECT_EQ(heard(), "row:up list:begin list:end ");
  screen.drag({1900, 1000}, {1900, 985});
  EXPECT_EQ(heard(), "row:up row:click ") << "a fingertip rolls a little";
  screen.drag({100, 500}, {100, 600});
  EXPECT_EQ(heard(), "pad:down pad:begin pad:up pad:click pad:end ");
}

TEST_F(PointerTest, keepsEachFingerWhereItWentDown) {
  screen.touch(Touch::Began, {100, 500}, 1);
  screen.touch(Touch::Began, {1900, 100}, 2);
  // Finger 1 is now over the list, yet the pad goes on hearing it. Having left the pad, it ends
  // without a click.
  screen.touch(Touch::Held, {1700, 500}, 1);
  screen.touch(Touch::Ended, {1900, 100}, 2);
  screen.touch(Touch::Ended, {1700, 500}, 1);
  EXPECT_EQ(heard(), "pad:down list:down pad:exit pad:begin list:up list:click pad:up pad:end ");
}

TEST_F(PointerTest, beginsWhereAQuickFingerWentDown) {
  // Without a frame in between, both phases arrive in the same step; down must still come before
  // exit.
  input().touch(1, Touch::Began, {100, 500});  // and is elsewhere before the next frame
  screen.touch(Touch::Held, {1700, 500});
  screen.touch(Touch::Ended, {1700, 500});
  EXPECT_EQ(heard(), "pad:down pad:exit pad:begin pad:up pad:end ");
}

TEST_F(PointerTest, takesATapWhereAnotherTouchHasJustEnded) {
  screen.drag({100, 500}, {1900, 1000});
  heard();
  screen.tap({1900, 1000});
  EXPECT_EQ(heard(), "row:up row:click ");
}

TEST_F(PointerTest, passesOverTheSecondOfTwoTapsWhereSomethingElseCameUp) {
  const auto ask = [&] { screen.show("<Canvas><Picture id='yes' class='Ear'/></Canvas>"); };
  screen.tap({100, 500});
  EXPECT_EQ(heard(), "pad:down pad:up pad:click ");
  ask();
  // Four pixels from the first tap, where a new picture now covers the pad: it hears down and up,
  // but no click.
  screen.tap({104, 500});
  EXPECT_EQ(heard(), "yes:down yes:up ") << "a finger that stays may hold it";
  stepFrame(.2);
  screen.tap({104, 500});
  EXPECT_EQ(heard(), "yes:down yes:up yes:click ") << "who taps on and on means what is there";
  ask();
  screen.tap({100, 500});
  EXPECT_EQ(heard(), "yes:down yes:up yes:click ") << "who goes on through several means each";
}

TEST_F(PointerTest, aSecondTapLeavesSlidersAndTheChosenField) {
  screen.tap({100, 500});
  canvas->setActive(false);
  selectObject(*canvas);
  screen.tap({100, 500});
  EXPECT_EQ(selectedObject().get(), canvas) << "it may have just begun to be edited";

  auto& shown = screen.show(
      "<Canvas><Picture id='s' class='Slider' anchor='left' size='600,1080'/></Canvas>");
  const auto& slider = *shown.findBelow<Slider>();
  // Right after a tap in the same place, even a move of 15 pixels must not set the slider; .3
  // seconds later a tap does.
  screen.drag({100, 500}, {115, 500});
  EXPECT_EQ(slider.value, 0) << "however the thumb rolls";
  stepFrame(.3);
  screen.tap({100, 500});
  EXPECT_GT(slider.value, 0);
}

TEST_F(PointerTest, takesASecondTapForWhatSurroundedTheFirst) {
  screen.tap({1900, 1000});
  canvas->below("row")->setActive(false);
  heard();
  // The point now belongs to the list, which was already around the row at the first tap, so the
  // click counts.
  screen.tap({1900, 1000});
  EXPECT_EQ(heard(), "list:down list:up list:click ");
}

}  // namespace
}  // namespace morva
