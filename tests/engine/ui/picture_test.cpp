/*
 * Draws pictures and checks single pixels of what comes out. draw() sets up device, camera and
 * canvas, keeps the canvas in shown and returns the image. A test that changes something
 * afterwards steps a frame and reads the screen again. Pixels are counted from the top left.
 */
#include "engine/ui/picture.h"

#include "engine/draw/mesh_renderer.h"
#include "engine/ui/canvas.h"
#include "tests/engine/draw/offscreen.h"
#include "tests/engine/ui/screen.h"

namespace morva {
namespace {

/// Pictures on a real screen of 64 x 64 pixels.
struct PictureTest : testing::Test {
  Image draw(const std::string& xml) {
    setDevice(std::make_unique<GlDevice>("", 64, 64, true));
    auto& camera = SceneObject::create("camera").add<Camera>();
    camera.background = {0, 0, 0, 1};
    // With this reference size a unit of the canvas is one pixel, so sizes in the XML can be
    // compared with places in the image.
    shown = screen.show("<Canvas referenceSize='64,64'>" + xml + "</Canvas>");
    stepFrame();
    return device().screen().read();
  }
  static constexpr Color kWhite, kBlack{0, 0, 0, 1}, kRed{1, 0, 0, 1};
  Ref<SceneObject> shown;
  Screen screen;
};

TEST_F(PictureTest, fillsTheShareThatItIsTold) {
  // Each case fills one half, so the points at 10 and 54 lie well away from the edge at 32. Around
  // begins at the top and goes clockwise, which gives the right half.
  const struct {
    const char* mode;
    bool topLeft, topRight, bottomLeft, bottomRight;
  } kCases[] = {
      {"mode='filled across'", true, false, true, false},
      {"mode='filled across' fromFarEnd='true'", false, true, false, true},
      {"mode='filled up'", false, false, true, true},
      {"mode='filled around'", false, true, false, true},
  };
  for (auto& one : kCases) {
    Image image = draw(fmt::format("<Picture amount='0.5' {}/>", one.mode));
    auto expected = [](bool filled) { return filled ? kWhite : kBlack; };
    expectColor(image, 10, 10, expected(one.topLeft), one.mode);
    expectColor(image, 54, 10, expected(one.topRight), one.mode);
    expectColor(image, 10, 54, expected(one.bottomLeft), one.mode);
    expectColor(image, 54, 54, expected(one.bottomRight), one.mode);
    // The next draw() makes another canvas, and this one would still be there.
    destroyNow(shown);
  }
}

TEST_F(PictureTest, modelsStandBetweenABackgroundAndTheRest) {
  // Only builds the canvas; its image is dropped, as the model is still to come.
  draw(R"(
    <Picture class="BehindModels" color="#00FF00"/>
    <Picture anchor="left" size="16,64"/>)");
  auto& model = SceneObject::create("model");
  model.setLayer(kUILayer);
  model.setLocal({
      {32, 32, 0},
      {},
      {24, 24, 24},
  });
  auto& renderer = model.add<MeshRenderer>();
  renderer.mesh = square(kRed);
  renderer.materials = {std::make_shared<Material>()};
  stepFrame();
  Image image = device().screen().read();
  // The left picture ends at x = 16. The model stands around the middle and leaves the corner at
  // 60, 4 to the background.
  expectColor(image, 4, 32, kWhite, "in front of the model");
  expectColor(image, 12, 32, kWhite, "in front of the model");
  expectColor(image, 40, 32, kRed, "the model");
  expectColor(image, 60, 4, {0, 1, 0, 1}, "behind it");
}

TEST_F(PictureTest, shiftsItsColors) {
  constexpr Color kBrick{0.8f, 0.4f, 0.4f, 1}, kGrey{0.4f, 0.4f, 0.4f, 1};
  // x turns the hue by a share of the full circle, so 1/3 makes red green. y and z scale
  // saturation and brightness by 1 + shift: brick has a saturation of 0.5, times 1.5 is 0.75, and
  // 0.8 * (1 - 0.75) = 0.2 for the weaker channels. Grey has no saturation to scale and no hue to
  // turn, so it stays.
  const struct {
    Color color;
    Vector3 shift;
    Color seen;
  } kCases[] = {
      {kBrick, {}, {0.8f, 0.4f, 0.4f, 1}},
      {kBrick, {1 / 3.f, 0, 0}, {0.4f, 0.8f, 0.4f, 1}},
      {kBrick, {-1 / 3.f, 0, 0}, {0.4f, 0.4f, 0.8f, 1}},
      {kBrick, {0, 0.5f, 0}, {0.8f, 0.2f, 0.2f, 1}},
      {kBrick, {0, -1, 0}, {0.8f, 0.8f, 0.8f, 1}},
      {kBrick, {0, 0, -0.5f}, {0.4f, 0.2f, 0.2f, 1}},
      {kGrey, {0.5f, 1, 0}, kGrey},
  };
  // The small picture is drawn after the shifted one and has a plain colour, to show that the
  // shift doesn't carry over to it.
  draw("<RawPicture id='p'/><Picture size='8,8' color='#804040'/>");
  auto& picture = *shown->below("p")->find<RawPicture>();
  for (auto& one : kCases) {
    picture.texture = std::make_shared<Texture>(Image(1, 1, one.color), Filter::Point);
    picture.shift = one.shift;
    stepFrame();
    Image image = device().screen().read();
    expectColor(image, 8, 8, one.seen,
                fmt::format("{} {} {}", one.shift.x, one.shift.y, one.shift.z));
    expectColor(image, 32, 32, {0.5f, 0.25f, 0.25f, 1}, "what follows it");
  }
}

}  // namespace
}  // namespace morva
