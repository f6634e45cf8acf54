/*
 * Checks how a canvas fits its contents to screens of various shapes and to the margins that a
 * device keeps free. Each case makes a screen, sets the margins on the desktop host, shows a small
 * template and reads the resulting rectangles. Sizes are in canvas units, which equal pixels on a
 * screen of 2400 x 1080 but not on one of 1600 x 1200.
 */
#include "engine/host/desktop_host.h"
#include "tests/engine/ui/screen.h"
#include "ui/canvas_settings_person.h"

namespace morva {
namespace {

// The larger side margin is taken from both sides, so the contents stay centred: margins of 100
// and 20 cost 200 units. Without the wide setting the width is 1920. A top margin of 120 in 1200
// lowers just the upper anchor, to 0.9.
TEST(CanvasSettings, keepsContentsInTheSafeArea) {
  const struct {
    int width, height;
    Vector4 margins;  // left, bottom, right, top
    const char* wide;
    float expectedWidth;  // of the contents, in units
    std::pair<float, float> expectedSpan;
  } kCases[] = {
      {2400, 1080, {0, 0, 120, 0}, "true", 2400 - 240, {0, 1}},
      {2400, 1080, {60, 0, 60, 0}, "true", 2400 - 120, {0, 1}},
      {2400, 1080, {100, 0, 20, 0}, "true", 2400 - 200, {0, 1}},
      {2400, 1080, {0, 0, 120, 0}, "false", 1920, {0, 1}},
      {1600, 1200, {0, 0, 0, 120}, "true", 1920, {0, 1080 / 1200.f}},
  };
  for (auto& one : kCases) {
    Screen screen(one.width, one.height);
    dynamic_cast<DesktopHost&>(host()).margins = one.margins;
    auto& canvas = screen.show(fmt::format(
        "<Canvas class='CanvasSettingsPerson' sortingLayerName='UI_Window' "
        "safeAreaContents='#content' useWideSafeAreaContent='{}'><Object id='content'/></Canvas>",
        one.wide));
    auto& content = rectOf(*canvas.at("content"));
    const auto& m = one.margins;
    const std::string what =
        fmt::format("{}x{} {} {} {}", one.width, one.height, m.x, m.z, one.wide);
    EXPECT_EQ(content.size().x, one.expectedWidth) << what;
    EXPECT_EQ(std::pair(content.anchorMin().y, content.anchorMax().y), one.expectedSpan) << what;
    // The layer's name in the template becomes a number, which is 3 for UI_Window.
    EXPECT_EQ(canvas.find<Canvas>()->sortingLayer, 3);
  }
}

/// Menus are as wide as the base, whatever a camera hole takes.
TEST(CanvasSettings, leavesTheWholeWidthBesideAHole) {
  const struct {
    int width, height;
    Vector4 margins;
  } kCases[] = {
      {1200, 1000, {50, 0, 0, 0}}, {1600, 900, {0, 0, 80, 0}}, {1680, 720, {90, 40, 0, 0}}};
  for (auto& one : kCases) {
    Screen screen(one.width, one.height);
    dynamic_cast<DesktopHost&>(host()).margins = one.margins;
    auto& canvas = screen.show(
        "<Canvas class='CanvasSettingsPerson'><Object id='safe' class='SafeArea'/></Canvas>");
    // A little under 1920, to leave room for rounding in the scale.
    EXPECT_GE(rectOf(*canvas.at("safe")).size().x, 1919.9f) << one.width << "x" << one.height;
  }
}

/// As half a tablet is, or a foldable that has just been opened.
TEST(CanvasSettings, followsAScreenThatStandsUpright) {
  Screen screen(1680, 720);
  auto& canvas = screen.show("<Canvas class='CanvasSettingsPerson'/>");
  // The device changes while the canvas is already shown, and one frame must be enough to follow
  // it. The width alone decides the scale: 720 / 1920 = 0.375, whatever the height.
  setDevice(std::make_unique<EmptyDevice>(720, 747));
  stepFrame();
  EXPECT_FLOAT_EQ(canvas.find<Canvas>()->scale(), 720 / 1920.f);
}

}  // namespace
}  // namespace morva
