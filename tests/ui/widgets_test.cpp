/*
 * Puts single widgets on a small canvas, operates them by touch or by direct calls, and checks
 * what they show and which callbacks they call. Time matters for held buttons, so those tests step
 * the frames themselves. Many cases guard a state that is easily lost, such as the colour of a
 * disabled button, the choice in a group that isn't active yet, or the last valid number in a
 * field.
 */
#include "engine/object/world.h"
#include "foundation/setting.h"
#include "tests/engine/ui/screen.h"
#include "ui/widgets/button_expansion_group.h"
#include "ui/widgets/gauges.h"
#include "ui/widgets/images.h"
#include "ui/widgets/input_for_pc.h"
#include "ui/widgets/number_select_display.h"
#include "ui/widgets/toggle_expansion.h"
#include "ui/widgets/translate_text.h"

namespace morva {
namespace {

struct WidgetsTest : testing::Test {
  Screen screen;
};

TEST_F(WidgetsTest, aHeldButtonRepeatsFasterAndFaster) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <ButtonExpansion id="b" class="Picture" size="200,200" HoldDownEventRepeatedlyFlag="true"/>
    </Canvas>)");
  auto& button = *canvas.at("b")->find<ButtonExpansion>();
  int clicked = 0;
  std::vector<double> held;
  const Vector2 at{960, 540};
  button.SetSelectedEvent([&] { ++clicked; });
  // Captured by reference and set after the frame that sees the press, so that the recorded times
  // count from there.
  double start = 0;
  button.SetHoldDownEvent([&] { held.push_back(clock().frameTime() - start); });

  input().touch(1, Touch::Began, at);
  stepFrame(0.01);
  start = clock().frameTime();
  // 130 frames of 0.01 make 1.3 seconds, just enough for the fifth call.
  for (int i = 0; i < 130; ++i) stepFrame(0.01);
  screen.touch(Touch::Ended, at);
  // The first call comes after 0.7 seconds, the next ones after pauses of 0.4, 0.1, 0.05 and 0.05.
  const double kExpected[] = {0.7, 1.1, 1.2, 1.25, 1.3};
  // An assertion, because the loop reads five elements.
  ASSERT_EQ(held.size(), 5u);
  for (size_t i = 0; i < 5; ++i) EXPECT_NEAR(held[i], kExpected[i], 0.051);
  EXPECT_EQ(clicked, 0) << "a long press is no click";

  input().touch(1, Touch::Began, at);
  stepFrame(0.01);
  // Half a second is short of the first repeat at 0.7, so letting go still counts as a click.
  for (int i = 0; i < 50; ++i) stepFrame(0.01);
  screen.touch(Touch::Ended, at);
  EXPECT_EQ(clicked, 1) << "half a second has done nothing else yet";
  screen.tap(at);
  EXPECT_EQ(clicked, 2);
}

TEST_F(WidgetsTest, aSlowPressIsAClickToo) {
  auto& canvas = screen.show(R"(
    <Canvas><ButtonExpansion id="b" class="Picture" size="200,200"/></Canvas>)");
  int clicked = 0;
  auto& button = *canvas.at("b")->find<ButtonExpansion>();
  button.SetSelectedEvent([&] { ++clicked; });
  screen.touch(Touch::Began, {960, 540});
  // A full second would be a hold above, but this button has no hold event that could replace the
  // click.
  for (int i = 0; i < 10; ++i) stepFrame(0.1);
  EXPECT_EQ(*button.graphic->tint, *button.pressedTint) << "it looks as if it had been let go";
  screen.touch(Touch::Ended, {960, 540});
  EXPECT_EQ(clicked, 1);
}

TEST_F(WidgetsTest, aHeldButtonThatDisappearsIsLetGo) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <ButtonExpansion id="b" class="Picture" size="200,200" HoldDownEventRepeatedlyFlag="true"/>
    </Canvas>)");
  int held = 0;
  canvas.at("b")->find<ButtonExpansion>()->SetHoldDownEvent([&] {
    ++held;
    // The button goes inactive inside its own callback, while the finger is still down.
    canvas.at("b")->setActive(false);  // as the last page of a book does
  });
  screen.touch(Touch::Began, {960, 540});
  // Two seconds would bring many repeats if the hold went on.
  for (int i = 0; i < 20; ++i) stepFrame(0.1);
  EXPECT_EQ(held, 1);
}

TEST_F(WidgetsTest, aDisabledButtonSaysSo) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <ButtonExpansion id="b" class="Picture" size="200,200"><Label color="#FF0000"/></ButtonExpansion>
    </Canvas>)");
  auto& button = *canvas.at("b")->find<ButtonExpansion>();
  std::string told;
  button.SetSelectedEvent([&] { told += 'y'; });
  button.SetDisabledEvent([&] { told += 'n'; });
  button.SetInteractable(false);
  EXPECT_EQ(button.buttonText->color, ButtonExpansion::DefaultDisableTextColor);
  screen.tap({960, 540});
  button.SetInteractable(true);
  // The colour comes back from the label's own #FF0000, so it has to be remembered before the
  // disabled one is put over it.
  EXPECT_EQ(button.buttonText->color, (Color{1, 0, 0, 1}));
  screen.tap({960, 540});
  // One press each: the disabled button calls only the one event, the enabled one only the other.
  EXPECT_EQ(told, "ny");
}

TEST_F(WidgetsTest, aCopyOfADisabledButtonKnowsItsColor) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <ButtonExpansion id="b" class="Picture" interactable="false"><Label color="#FF0000"/></ButtonExpansion>
    </Canvas>)");
  // At the time of the copy the label shows the disabled colour. The copy must not take that for
  // its normal one.
  auto& copy = instantiate(canvas.at("b")->find<ButtonExpansion>(), &canvas);
  copy.SetInteractable(true);
  EXPECT_EQ(copy.buttonText->color, (Color{1, 0, 0, 1}));
}

TEST_F(WidgetsTest, tabsOfAPageCanBeChosenBeforeItIsOpened) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <ButtonExpansionGroup id="tabs" active="false"><ButtonExpansion/><ButtonExpansion/></ButtonExpansionGroup>
    </Canvas>)");
  auto& group = *canvas.at("tabs")->find<ButtonExpansionGroup>();
  // The group is still inactive here, so whatever it prepares on activation must not overwrite
  // this choice.
  group.OnButton_Select(1);
  canvas.at("tabs")->setActive(true);
  EXPECT_TRUE(group.CheckSelectedIndex(1));
}

TEST_F(WidgetsTest, aTabCountsAtOnceOrAtItsSecondPress) {
  auto& canvas = screen.show(R"(
    <Canvas class="ButtonExpansionGroup" m_immediateExecution="false">
      <ButtonExpansion><Label color="#00FF00"/></ButtonExpansion><ButtonExpansion/>
    </Canvas>)");
  auto& group = *canvas.find<ButtonExpansionGroup>();
  // No tab has been chosen yet, and the label's own green is already replaced.
  EXPECT_EQ(canvas.findBelow<Label>()->color, group.m_notSelectedColor) << "from the start on";
  std::string told;
  using Tab = ButtonExpansionGroup::ButtonData;
  group.m_selectedEvent.add([&](const Tab& tab) { told += tab.name + "! "; });
  group.m_selectedMessageEvent.add([&](const Tab& tab) { told += tab.name + "? "; });
  for (int32 tab : {1, 1, 0, 7}) group.OnButton_Select(tab);
  // The first press on 1 only announces it, the second carries it out. 0 is announced in turn, and
  // 7 does nothing, as there are two tabs.
  EXPECT_EQ(told, "button_1? button_1! button_0? ");
  group.SetImmediateExecution(true);
  group.OnButton_Select(1);
  EXPECT_TRUE(told.ends_with("button_1! "));
  EXPECT_TRUE(group.CheckSelectedIndex(1) && !group.CheckSelectedIndex(0));
}

TEST_F(WidgetsTest, aToggleShowsItsStateWhoeverSwitchedIt) {
  auto& canvas = screen.show(R"(
    <Canvas class="ToggleGroup">
      <ToggleExpansion id="a" class="Picture" group="#Canvas" swapTargetImage="#a" on="true"
          useSwapGraphicImage="true"/>
      <ToggleExpansion id="b" class="Picture" group="#Canvas" swapTargetImage="#b"
          useSwapGraphicImage="true"/>
    </Canvas>)");
  auto checked = std::make_shared<Sprite>(), empty = std::make_shared<Sprite>();
  for (auto& toggle : canvas.allBelow<ToggleExpansion>())
    toggle->swapIsOnSprite = checked, toggle->swapIsOffSprite = empty;
  // Switching b on makes the group switch a off. Nobody is notified, yet both pictures must
  // follow.
  canvas.at("b")->find<ToggleExpansion>()->SetIsOnAndSwapImageWithoutNotify(true);
  stepFrame();
  EXPECT_EQ(canvas.at("a")->find<Picture>()->sprite, empty);
  EXPECT_EQ(canvas.at("b")->find<Picture>()->sprite, checked);
}

TEST_F(WidgetsTest, textsAreTranslatedOrShownAsTheyAre) {
  // Set before the canvas is shown, as the text is already expected in English right after that.
  Setting::SetAppLanguage(Setting::LANGUAGE_ENGLISH);
  auto& canvas = screen.show("<Canvas><TranslateText id='t' text='yes'/></Canvas>");
  auto& text = *canvas.at("t")->find<TranslateText>();
  EXPECT_EQ(text.text, "Yes");
  text.SetText("Nobody's key");
  // A text without a row is shown unchanged.
  EXPECT_EQ(text.text, "Nobody's key");
  auto& copy = *instantiate(canvas).at("t")->find<TranslateText>();
  copy.SetText("no");
  EXPECT_EQ(copy.text, "No");
}

TEST_F(WidgetsTest, aNumberStaysInItsRange) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <NumberSelectDisplay id="n" _inputFieldNumberValue="#f"/>
      <InputField id="f"/>
    </Canvas>)");
  auto& number = *canvas.at("n")->find<NumberSelectDisplay>();
  auto& field = *canvas.at("f")->find<InputField>();
  std::vector<int32> told;
  number.SetSettingData(
      {.CallBack = [&](int32 value) { told.push_back(value); }, .Current = 1, .Min = 1, .Max = 99});
  // As many characters as the maximum 99 has digits.
  EXPECT_EQ(field.characterLimit, 2);
  // The order matters: "0" is raised to the minimum, and the two invalid inputs show the 57
  // entered before them. The last one doesn't fit into an int32 and is dismissed, not cut to 99.
  const std::pair<const char*, const char*> kTyped[] = {
      {"0", "1"},
      {"57", "57"},
      {"x", "57"},
      {"99999999999", "57"},
  };
  for (auto& [typed, shown] : kTyped) {
    number.SubmitInputValue(typed);
    EXPECT_EQ(field.text, shown) << typed;
  }
  EXPECT_TRUE(told.empty()) << "submitting is silent";
  number.OnEndEditInputValue("100");
  number.OnSelectValueIncrease();
  number.OnSelectValueDecrease();
  // 100 is cut to 99, the increase can't go beyond that, and the decrease leads to 98. Three calls
  // make two reports.
  EXPECT_EQ(told, (std::vector{99, 98}));
}

TEST_F(WidgetsTest, aButtonEndsTheTyping) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <InputForPC id="typing" _inputField="#f" _button="#b"/>
      <InputField id="f" text="old"/>
      <ButtonExpansion id="b" class="Picture" size="200,200"/>
    </Canvas>)");
  auto& typing = *canvas.at("typing")->find<InputForPC>();
  auto& field = *canvas.at("f")->find<InputField>();
  // The "old" from the template is cleared before the player types.
  EXPECT_EQ(field.text, "");
  field.setText("Mira");
  EXPECT_FALSE(typing.IsEndInput);
  screen.tap({960, 540});
  EXPECT_TRUE(typing.IsEndInput);
  // The text is taken from the field when the button is tapped.
  EXPECT_EQ(typing.InputStr, "Mira");
}

TEST_F(WidgetsTest, gaugesAndSizesShowWhatTheyAreTold) {
  auto& canvas = screen.show(R"(
    <Canvas>
      <GaugeExpansion id="g" _gaugeImageUesd="#used" _gaugeImageCurrent="#rest">
        <Object id="used"/><Object id="rest"/>
      </GaugeExpansion>
      <DownloadBar id="d" _perText="#p" _valueText="#v"/><Label id="p"/><Label id="v"/>
    </Canvas>)");
  auto& gauge = *canvas.at("g")->find<GaugeExpansion>();
  gauge.SetUsedPercent(25);
  gauge.SetValueCurrentAndMax(30, 40);
  auto& rest = rectOf(*canvas.below("rest"));
  EXPECT_EQ(rectOf(*canvas.below("used")).anchorMax().x, 0.25f);
  // The rest begins where the used part ends, at 0.25. Its right edge is 30 / 40 of the whole
  // gauge and isn't shifted by the used part.
  EXPECT_EQ((Vector2{rest.anchorMin().x, rest.anchorMax().x}), (Vector2{0.25f, 0.75f}));
  gauge.SetUsedPercent(250);
  // More than 100 percent is cut to the full width.
  EXPECT_EQ(rectOf(*canvas.below("used")).anchorMax().x, 1);

  auto& bar = *canvas.at("d")->find<DownloadBar>();
  auto text = [&](const char* id) { return *canvas.at(id)->find<Label>()->text; };
  bar.SetDownloadSize(0);
  // Even a size of 0 is shown as 0.01MB.
  EXPECT_EQ(text("v"), "0MB/0.01MB");
  bar.SetDownloadSize(52'428'800);
  bar.SetProgressValue(0.5f);
  // A megabyte is a million bytes here: 52.4288 is rounded to 52.43, and half of it, 26.2144, to
  // 26.21.
  EXPECT_EQ(text("p") + " " + text("v"), "50% 26.21MB/52.43MB");
  bar.SetDownloadSize(3'000'000'000);
  // A new size sets the progress back to 0, and zeros behind the point are left out.
  EXPECT_EQ(text("v"), "0MB/3000MB");
}

TEST_F(WidgetsTest, greyScalesCombineBitByBit) {
  Color merged = GrayScaleImage().Merge2Colors({}, {0.5f, 0.5f, 0.5f, 1});
  // The tolerance is wider than one step of 1 / 255, about 0.004, which rounding to whole bytes
  // can cost.
  EXPECT_NEAR(merged.r, 0.5f, 0.01f);
  EXPECT_EQ(merged.a, 1);
}

}  // namespace
}  // namespace morva
