/*
 * Drives buttons, toggles, sliders, scroll views and input fields with touches and keys, and
 * checks what they show and what they tell their listeners. Places are in pixels with y going up,
 * on a screen of 1920 x 1080 whose middle is {960, 540}. Tests build a canvas from XML, find a
 * control in it by name and, where events matter, collect them in a local variable to compare.
 */
#include "engine/ui/input_field.h"
#include "engine/ui/opacity_group.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "tests/engine/ui/screen.h"

namespace morva {
namespace {

struct ControlsTest : testing::Test {
  // Needs an object of that name with a T on it, since both results are dereferenced straight
  // away.
  template <class T>
  T& find(SceneObject& canvas, std::string_view name) {
    return *canvas.below(name)->find<T>();
  }
  Screen screen;
};

TEST_F(ControlsTest, aDisabledButtonAnswersNothing) {
  auto& canvas = screen.show(
      "<Canvas class='OpacityGroup'><Picture id='b' class='Button' size='100,100'/></Canvas>");
  int pressed = 0;
  auto& button = find<Button>(canvas, "b");
  button.press.add([&] { ++pressed; });
  screen.tap({960, 540});
  EXPECT_EQ(pressed, 1);
  EXPECT_EQ(button.graphic->tint, Color());
  // The group on the canvas switches off what lies below it; nothing is set on the button itself.
  canvas.find<OpacityGroup>()->interactable = false;
  screen.tap({960, 540});
  EXPECT_EQ(pressed, 1);
  EXPECT_EQ(button.graphic->tint, button.disabledTint);
}

TEST_F(ControlsTest, oneToggleOfAGroupIsOn) {
  auto& canvas = screen.show(R"(
    <Canvas class="ToggleGroup">
      <Picture id="a" class="Toggle" group="#Canvas" on="true" anchor="left" size="100,100"/>
      <Picture id="b" class="Toggle" group="#Canvas" anchor="right" size="100,100"/>
    </Canvas>)");
  auto &a = find<Toggle>(canvas, "a"), &b = find<Toggle>(canvas, "b");
  std::string told;
  a.change.add([&](bool on) { told += on ? "a+" : "a-"; });
  b.change.add([&](bool on) { told += on ? "b+" : "b-"; });
  // The first tap turns b on, and a tells that it is off before b tells that it is on. The second
  // tap would leave none on, which the group doesn't allow yet, so nothing is told.
  screen.tap({1900, 540});
  screen.tap({1900, 540});
  EXPECT_TRUE(b.on && !a.on);
  EXPECT_EQ(told, "a-b+");
  auto& group = *canvas.find<ToggleGroup>();
  int allOff = 0;
  group.allOff.add([&] { ++allOff; });
  group.allowNone = true;
  screen.tap({1900, 540});
  EXPECT_FALSE(group.on());
  EXPECT_EQ(allOff, 1);
  a.setOn(true);
  EXPECT_EQ(group.on(), Ref<Toggle>(a));
  // allowNone limits what a tap can do, but not switchOff().
  group.allowNone = false;
  group.switchOff();
  EXPECT_FALSE(group.on());
  EXPECT_EQ(allOff, 2);
}

TEST_F(ControlsTest, aSliderTellsOnlyWhatFingersDo) {
  auto& canvas = screen.show(
      "<Canvas><Picture id='s' class='Slider' maximum='10' wholeNumbers='true' size='1000,50'/>"
      "</Canvas>");
  auto& slider = find<Slider>(canvas, "s");
  std::vector<float> told;
  slider.change.add([&](float value) { told.push_back(value); });
  // Beyond the maximum, so it is cut to 10. Nothing is told, as no finger did it.
  slider.setValue(99);
  EXPECT_EQ(slider.value, 10);
  // The slider reaches from x = 460 to 1460, which is 100 pixels for each unit. The finger goes
  // from 3.2 to 7.2, which whole numbers make 3 to 7.
  screen.drag({460 + 320, 540}, {460 + 720, 540});
  EXPECT_EQ(told, (std::vector<float>{3, 4, 5, 6, 7}));
}

TEST_F(ControlsTest, aScrollViewStopsAtTheEndsOfItsContent) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <Picture id="v" class="ScrollView ClipMask" content="#content" size="400,400">
        <Object id="content" anchor="top wide" size="0,1000"/>
      </Picture>
    </Canvas>)");
  auto& view = find<ScrollView>(canvas, "v");
  EXPECT_EQ(view.normalizedPosition().y, 1);
  std::vector<float> told;
  view.change.add([&](Vector2 at) { told.push_back(at.y); });
  // 600 of the 1000 units are out of sight, and a position of 1 is the top. The first step told is
  // 75, a quarter of the drag, so it is 1 - 75 / 600 = 0.875.
  screen.drag({960, 400}, {960, 700});
  const float lifted = view.content->position().y;
  EXPECT_GE(lifted, 300);
  EXPECT_FLOAT_EQ(told.at(0), 1 - 75 / 600.f);
  for (int i = 0; i < 90; ++i) stepFrame();
  EXPECT_GT(view.content->position().y, lifted) << "goes on by itself";
  // This is past the lower end, so the view comes to rest at 0, with the content lifted by the
  // full 600.
  view.setNormalizedPosition({0, -1});
  stepFrame();
  EXPECT_NEAR(told.back(), 0, 1e-5);
  EXPECT_FLOAT_EQ(view.content->position().y, 600);
}

TEST_F(ControlsTest, aScrollBarIsHeldWhereverTheFingerTakesItsHandle) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <Picture id="v" class="ScrollView" content="#content" verticalBar="#bar">
        <Object id="content" anchor="top wide" size="0,108000"/>
        <ScrollBar id="bar" class="Picture" handle="#handle" anchor="right tall" size="100,0">
          <Object id="handle"/>
        </ScrollBar>
      </Picture>
    </Canvas>)");
  auto& view = find<ScrollView>(canvas, "v");
  // The content is a hundred times as long as the view, but the handle still takes 0.08 of the
  // bar, about 86 pixels, and travels over the other 0.92. At the top it reaches down to about
  // 994, so 1010 is on it but off its middle, and the view must not jump.
  screen.touch(Touch::Began, {1900, 1010});
  EXPECT_NEAR(view.normalizedPosition().y, 1, 1e-4f);
  // Half of the handle's travel moves the view by half.
  screen.touch(Touch::Held, {1900, 1010 - 1080 * 0.92f / 2});
  EXPECT_NEAR(view.normalizedPosition().y, 0.5f, 1e-4f);
  screen.touch(Touch::Ended, {1900, 1010 - 1080 * 0.92f / 2});
  // 270 is at 0.25 of the bar, away from the handle, so the middle of the handle goes there. Its
  // lower end is then at 0.25 - 0.04 = 0.21, and 0.21 / 0.92 is about 0.23.
  screen.tap({1900, 270});
  EXPECT_NEAR(view.normalizedPosition().y, (0.25f - 0.04f) / 0.92f, 1e-4f);
}

TEST_F(ControlsTest, aScrollBarHasAHandleOnlyWhereThereIsMoreToSee) {
  // An empty content, one that fits into the 400 of the view and one that doesn't.
  for (int length : {0, 300, 500}) {
    auto& canvas = screen.show(fmt::format(R"(
      <Canvas>
        <Picture class="ScrollView" content="#content" verticalBar="#bar" size="400,400">
          <Object id="content" anchor="top wide" size="0,{}"/>
          <ScrollBar id="bar" handle="#handle" anchor="right tall" size="14,0">
            <Object id="handle"/>
          </ScrollBar>
        </Picture>
      </Canvas>)",
                                           length));
    EXPECT_EQ(canvas.below("handle")->active(), length > 400);
  }
}

TEST_F(ControlsTest, aFlickedScrollViewGlidesUntilItIsTouched) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <Picture id="v" class="ScrollView ClipMask" content="#content" size="400,400">
        <Object id="content" anchor="top wide" size="0,9000"/>
      </Picture>
    </Canvas>)");
  auto& content = *find<ScrollView>(canvas, "v").content;
  screen.touch(Touch::Began, {960, 400});
  input().touch(1, Touch::Held, {960, 500});
  screen.touch(Touch::Ended, {960, 500});
  const float lifted = content.position().y;
  for (int i = 0; i < 5; ++i) stepFrame();
  EXPECT_GT(content.position().y, lifted + 100);
  // A new touch takes hold of the gliding content, which must then stand still as long as the
  // finger does.
  screen.touch(Touch::Began, {960, 400});
  const float touched = content.position().y;
  for (int i = 0; i < 5; ++i) stepFrame();
  EXPECT_EQ(content.position().y, touched);
}

TEST_F(ControlsTest, anInputFieldTakesWhatItMay) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <Picture id="f" class="InputField" label="#l" characterLimit="4" size="400,80">
        <Label id="l"/>
      </Picture>
    </Canvas>)");
  auto& field = find<InputField>(canvas, "f");
  std::string told;
  field.submit.add([&](const std::string& text) { told += "submit " + text + " "; });
  field.endEdit.add([&](const std::string& text) { told += "end " + text + " "; });
  // A result of 0 refuses the character; anything else is taken in its place.
  field.filters.push_back([](char32_t c) { return c == 'x' ? 0 : c == ' ' ? U'\u00A0' : c; });
  input().text("lost");
  screen.tap({960, 540});
  // The x is refused and doesn't count, the blank is replaced, and the limit of 4 then keeps out c
  // and d. It counts characters, not bytes: あ has three bytes in UTF-8.
  input().text("aあ xbcd");
  stepFrame();
  EXPECT_EQ(field.text, "aあ\u00A0b");
  // Puts the caret before the b, so that Backspace takes the replaced blank.
  screen.press(Key::Left);
  screen.press(Key::Backspace);
  EXPECT_EQ(field.text, "aあb");
  screen.press(Key::Enter);
  EXPECT_EQ(told, "submit aあb end aあb ");
  screen.tap({960, 540});
  screen.tap({10, 10});
  EXPECT_FALSE(field.editing()) << "a touch outside ends editing";
  field.setText("");
  screen.tap({960, 540});
  input().entry()->compose("いう");
  screen.tap({10, 10});
  EXPECT_EQ(field.text, "いう") << "it stood there, though the input method wasn't done with it";
}

TEST_F(ControlsTest, aTypedNumberReplacesTheOldOneButASecondTapEditsIt) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <Picture id="f" class="InputField" label="#l" text="1" integersOnly="true" size="400,80">
        <Label id="l" align="left"/>
      </Picture>
    </Canvas>)");
  auto& field = find<InputField>(canvas, "f");
  // The first tap marks the whole text, so typing replaces the 1. After that the caret stands
  // behind what was typed, and the 0 is added.
  screen.tap({960, 540});
  input().text("１2");  // Japanese keyboards write wide digits
  stepFrame();
  EXPECT_EQ(field.text, "12");
  input().text("0");
  stepFrame();
  EXPECT_EQ(field.text, "120");
  screen.tap({10, 10});
  // The second tap drops the mark and sets the caret. 1100 is to the right of the digits, so it
  // goes behind them. Were the text still marked, 5 would be all that is left.
  for (int i = 0; i < 2; ++i) screen.tap({1100, 540});
  input().text("5");
  stepFrame();
  EXPECT_EQ(field.text, "1205");
}

TEST_F(ControlsTest, anInputFieldShowsWhereItIsTypedInto) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <Picture id="f" class="InputField" label="#l" size="400,80">
        <Label id="l" align="left" wrap="false"/>
      </Picture>
    </Canvas>)");
  auto& field = find<InputField>(canvas, "f");
  // Tells where the end of the text stands on the screen. size() counts bytes, which are the
  // characters too in the plain text used here.
  auto caret = [&] {
    return field.label->rect().toScreen(
        {field.label->characterBox(uint32(field.text.size())).x, 0});
  };
  screen.tap({960, 540});
  input().text("a text that is much longer than its field");
  stepFrame();
  // The right edge of the field is at 960 + 200 = 1160. The text is pushed left until its end
  // stands there.
  EXPECT_NEAR(caret().x, 1160, 0.1f);
  screen.press(Key::Home);
  // The label moves back to show the beginning, so the end of the text runs out past the edge.
  EXPECT_GT(caret().x, 1200);
  screen.tap({10, 10});
  EXPECT_EQ(field.label->rect().position(), Vector2());
}

}  // namespace
}  // namespace morva
