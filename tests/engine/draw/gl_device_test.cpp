/*
 * Draws directly with the device, without cameras or objects, and compares pixels with colors
 * worked out by hand. A Picture supplies the target and the view; begin has to come before draw,
 * as it selects the target and clears it to kBackground. Most tests draw a square that fills the
 * picture and read the middle. The last ones cover batches of quads, changes to what was already
 * drawn, and a lost drawing context.
 */
#include "engine/draw/gl/gl_device.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/draw/clearing_rule.h"
#include "engine/draw/quad_batch.h"
#include "engine/input/window_events.h"
#include "tests/engine/draw/offscreen.h"

namespace morva {
namespace {

constexpr Color kBackground{0.25f, 0.5f, 1, 1};

/// 16 x 16 pixels, seen from (0, 0, 0) along z; 2 units wide and high.
struct Picture {
  Offscreen offscreen;
  RenderTexture target{16, 16};
  // The view points to the target beside it, so a copied Picture would still draw into the
  // original.
  View view{.target = &target,
            .projection = Matrix4::orthographic(-1, 1, -1, 1, 0, 10),
            .fog = {.on = false}};

  // Each begin starts from a clean background, so the cases of a loop don't see each other.
  void begin(std::span<const Matrix4> bones = {}) {
    device().begin(view, bones);
    device().clear(kBackground, true);
  }
  void draw(const Mesh& mesh, const Material& material, Vector3 at = {0, 0, 5}) {
    device().draw({.mesh = &mesh, .material = &material, .place = Matrix4::translation(at)});
  }
  Color middle() const { return target.read().color(8, 8); }
};

TEST(GlDevice, showsTheFirstRowOfAPictureOnTop) {
  Picture picture;
  Image image(2, 2, {1, 0, 0, 1});
  // One green pixel in a red picture tells top from bottom and left from right, and the point
  // filter keeps the quarters sharp.
  image.setColor(0, 0, {0, 1, 0, 1});
  Material material;
  material.textures[0].texture = std::make_shared<Texture>(image, Filter::Point);
  picture.begin();
  picture.draw(*square(), material);
  Image seen = picture.target.read();
  expectColor(seen, 3, 3, {0, 1, 0, 1});
  expectColor(seen, 12, 3, {1, 0, 0, 1});
  expectColor(seen, 3, 12, {1, 0, 0, 1});
}

TEST(GlDevice, combinesTexturesByTheirFormulas) {
  Picture picture;
  auto texture = std::make_shared<Texture>(Image(1, 1, {0.4f, 0.8f, 1, 0.6f}));
  auto mesh = square({0.5f, 0.25f, 0, 1});
  // With texture t and vertex color c, Add gives t + c up to 1, as .8 + .25 does. Blend gives c *
  // (1 - t), so .5 * .6 = .3. Decal mixes by the texture's alpha: .5 * .4 + .4 * .6 = .44.
  // Modulate multiplies, and Replace takes t alone.
  const std::pair<Combine, Color> cases[] = {
      {Combine::Add, {0.9f, 1, 1, 0.6f}},        {Combine::Blend, {0.3f, 0.05f, 0, 0.6f}},
      {Combine::Decal, {0.44f, 0.58f, 0.6f, 1}}, {Combine::Modulate, {0.2f, 0.2f, 0, 0.6f}},
      {Combine::Replace, {0.4f, 0.8f, 1, 0.6f}},
  };
  // Each unit is tried with the other one empty, and both must give the same colors.
  for (size_t unit : {0, 1})
    for (auto& [combine, expected] : cases) {
      Material material;
      material.textures[unit] = {.texture = texture, .combine = combine};
      picture.begin();
      picture.draw(*mesh, material);
      expectColor(picture.target.read(), 8, 8, expected, std::to_string(int(combine)));
    }
}

TEST(GlDevice, showsTwoNewTexturesAtOnce) {
  Picture picture;
  Material material;
  // Neither texture was drawn before, so preparing the second must not displace the first. The
  // product of both is (.5, .5, 0).
  material.textures[0].texture = std::make_shared<Texture>(Image(1, 1, {1, 0.5f, 0, 1}));
  material.textures[1].texture = std::make_shared<Texture>(Image(1, 1, {0.5f, 1, 1, 1}));
  picture.begin();
  picture.draw(*square(), material);
  expectColor(picture.target.read(), 8, 8, {0.5f, 0.5f, 0, 1});
}

TEST(GlDevice, blendsWithThePicture) {
  Picture picture;
  auto mesh = square({0.5f, 0.5f, 0.5f, 0.5f});
  using enum BlendFactor;
  // The result is source * first factor + background * second, up to 1. For red in the second case
  // that is .5 * .5 + .25 * .5 = .375. The last case doubles the product: .5 * .25 + .25 * .5 =
  // .25.
  const std::tuple<BlendFactor, BlendFactor, Color> cases[] = {
      {One, Zero, {0.5f, 0.5f, 0.5f, 0.5f}},
      {SourceAlpha, OneMinusSourceAlpha, {0.375f, 0.5f, 0.75f, 0.75f}},
      {SourceAlpha, One, {0.5f, 0.75f, 1, 1}},
      {DestinationColor, Zero, {0.125f, 0.25f, 0.5f, 0.5f}},
      {DestinationColor, SourceColor, {0.25f, 0.5f, 1, 1}},
  };
  for (auto& [source, destination, expected] : cases) {
    Material material{.source = source, .destination = destination};
    picture.begin();
    picture.draw(*mesh, material);
    expectColor(picture.target.read(), 8, 8, expected);
  }
}

TEST(GlDevice, testsAndWritesDepthAsTheMaterialSays) {
  Picture picture;
  auto red = square({1, 0, 0, 1}), green = square({0, 1, 0, 1});
  Material plain, over{.depthTest = DepthTest::Always}, traceless{.depthWrite = false};
  struct {
    const Material *near, *far;
    Color expected;
  } cases[] = {
      {&plain, &plain, {1, 0, 0, 1}},
      {&plain, &over, {0, 1, 0, 1}},
      {&traceless, &plain, {0, 1, 0, 1}},
  };
  for (auto& [near, far, expected] : cases) {
    picture.begin();
    picture.draw(*red, *near, {0, 0, 3});
    picture.draw(*green, *far, {0, 0, 6});
    EXPECT_EQ(picture.middle(), expected);
  }
}

TEST(GlDevice, cullsTheSameSideOfAMirroredMesh) {
  Picture picture;
  auto mesh = square({1, 0, 0, 1});
  // A negative scale reverses the winding of the triangles, so the device has to swap the culled
  // side for the same face to stay visible.
  for (float mirror : {1.f, -1.f})
    for (Cull cull : {Cull::Off, Cull::Front, Cull::Back}) {
      Material material{.cull = cull};
      picture.begin();
      device().draw({.mesh = mesh.get(),
                     .material = &material,
                     .place = Matrix4::placed({0, 0, 5}, {}, {mirror, 1, 1})});
      // The background's red is .25 and the square's is 1, so less than .5 means that the square
      // was culled.
      EXPECT_EQ(picture.middle().r < 0.5f, cull == Cull::Front) << mirror;
    }
}

TEST(GlDevice, clearsTheWayToWhatIsKeptInSight) {
  constexpr int32 kScenery = 1;
  // The rule is shared by the whole program, so the old one is kept and put back at the end, or
  // later tests would draw by this one.
  const auto rule = std::exchange(
      makesWay, [](const Material& material) { return material.queue == kScenery ? .4f : 0; });
  Picture picture;
  // Read as planes, the first ground lies 9 units below the middle of the picture and the second
  // runs right through it.
  const Vector4 farBelow{0, 1, 0, 9}, here{0, 1, 0, 0};
  struct {
    const char* what;
    float depth;
    Vector4 ground;
    bool isScenery;
    // Only what makes way, stands nearer than the place at depth 8 and rises above the ground is
    // left out; each of the other rows breaks one of these conditions.
    bool isSeen;
  } const cases[] = {
      {"leaves before it", 3, farBelow, true, false},
      {"leaves behind it", 9, farBelow, true, true},
      {"the ground", 3, here, true, true},
      {"an effect", 3, farBelow, false, true},
  };
  const auto mesh = square({1, 0, 0, 1});
  for (const auto& [what, depth, ground, isScenery, isSeen] : cases) {
    picture.view.clearing = {.place = {0, 0, 8}, .radius = 1, .ground = ground};
    Material material{.queue = isScenery ? kScenery : 0};
    material.textures[0].texture = std::make_shared<Texture>(Image(1, 1, {1, 0, 0, 1}));
    picture.begin();
    picture.draw(*mesh, material, {0, 0, depth});
    EXPECT_EQ(picture.middle() == Color(1, 0, 0, 1), isSeen) << what;
  }
  makesWay = rule;
}

TEST(GlDevice, showsWhatIsKeptInSightThroughWhoStandsRightBeforeIt) {
  Picture picture;
  picture.view.clearing = {.place = {0, 0, 8}, .radius = 1, .ground = {0, 1, 0, 9}};
  Material figure{.shader = Shader::Figure};
  figure.textures[0].texture = std::make_shared<Texture>(Image(1, 1, {1, 0, 0, 1}));
  const auto isRed = [&](float depth) {
    picture.begin();
    picture.draw(*square(), figure, {0, 0, depth});
    const Image seen = picture.target.read();
    int red = 0;
    // Counts the pure red among the 16 pixels in the middle. Behind the place all of them remain;
    // before it at least 5 must be gone.
    for (int x = 6; x < 10; ++x)
      for (int y = 6; y < 10; ++y) red += seen.color(x, y) == Color(1, 0, 0, 1);
    return red;
  };
  EXPECT_EQ(isRed(9), 16);
  EXPECT_LT(isRed(7), 12) << "close together, as in a crowd";
}

TEST(GlDevice, thickensFogWithDepth) {
  Picture picture;
  // Fog grows evenly from depth 2 to 6, so depth 3 gets (3 - 2) / (6 - 2) = .25. As the square is
  // black and the fog white, the red channel is the amount of fog.
  picture.view.fog = {.on = true, .color = {1, 1, 1, 1}, .start = 2, .end = 6};
  auto mesh = square({0, 0, 0, 1});
  Material foggy, clear{.fog = false}, light{.destination = BlendFactor::One};
  auto seen = [&](const Material& material, float depth) {
    picture.begin();
    picture.draw(*mesh, material, {0, 0, depth});
    return picture.middle().r;
  };
  EXPECT_NEAR(seen(foggy, 1), 0, 0.01);
  EXPECT_NEAR(seen(foggy, 3), 0.25, 0.01);
  EXPECT_NEAR(seen(foggy, 9), 1, 0.01);
  EXPECT_NEAR(seen(clear, 9), 0, 0.01);
  // Blending towards white would add white to the picture, so fog has to take added light to black
  // instead.
  EXPECT_NEAR(seen(light, 9), kBackground.r, 0.01) << "added light fades away";
  // Start and end are now equal, which would divide by zero in the formula; the fog must become a
  // sharp edge at 2.
  picture.view.fog.end = 2;
  EXPECT_NEAR(seen(foggy, 1.9f), 0, 0.01);
  EXPECT_NEAR(seen(foggy, 2.1f), 1, 0.01);
}

TEST(GlDevice, movesSkinnedVerticesByTheirBones) {
  Picture picture;
  MeshData data = square({1, 0, 0, 1})->data();
  data.bindPoses.resize(300);
  // Bone 299 doesn't fit into a byte, so this also checks that indices are kept wide enough.
  data.boneWeights.assign(4, {.bones = {299, 0}, .weights = {0.5f, 0.5f}});
  Mesh mesh(data);
  std::vector<Matrix4> bones(301);
  bones[1] = Matrix4::translation({2, 0, 5});
  bones[300] = Matrix4::translation({0, 0, 5});  // half way between both: 1 to the right
  Material material;
  picture.begin(bones);
  // Indices count from firstBone: 299 means bones[300] and 0 means bones[1]. No place is given, as
  // the bones already hold the depth of 5.
  device().draw({.mesh = &mesh, .material = &material, .firstBone = 1});
  Image seen = picture.target.read();
  expectColor(seen, 4, 8, kBackground);
  expectColor(seen, 12, 8, {1, 0, 0, 1});
}

TEST(GlDevice, leavesOutWhatIsTransparentBelowTheThreshold) {
  Picture picture;
  auto texture = std::make_shared<Texture>(Image(1, 1, {1, 1, 1, 0}));
  // The material doesn't blend, so a pixel that is not left out would show up despite its alpha of
  // 0.
  Material material{.shader = Shader::Figure, .alphaThreshold = 0.005f};
  material.textures[0].texture = texture;
  picture.begin();
  picture.draw(*square(), material);
  expectColor(picture.target.read(), 8, 8, kBackground);
}

TEST(GlDevice, drawsQuadsInsideTheirClip) {
  Picture picture;
  auto shown = std::make_shared<RenderTexture>(4, 4);
  device().begin({.target = shown.get()}, {});
  // The red is already multiplied by its alpha of .5, as the second quad's blending expects.
  device().clear(Color{0.5f, 0, 0, 0.5f}, true);

  QuadBatch batch;
  batch.clip(Rect{0, 0, 8, 16});
  batch.add(nullptr, {0, 0, 16, 8}, {0, 0, 0, 0.5f});
  // Applies to the quads added from here on; the black one before keeps the usual blending.
  batch.blend(QuadBatch::Blend::Premultiplied);
  batch.add(shown, {0, 8, 16, 8});
  // Here y points up, so the quad at y 0 to 8 appears in the lower rows of the picture that is
  // read.
  picture.view.projection = Matrix4::orthographic(0, 16, 0, 16, -1, 1);
  picture.begin();
  device().draw(batch, {});
  Image seen = picture.target.read();
  expectColor(seen, 4, 12, {0.125f, 0.25f, 0.5f, 1});
  // Premultiplied red is added as it is: .5 + .25 * .5 = .625. Multiplying it by alpha again would
  // give .375.
  expectColor(seen, 4, 4, {0.625f, 0.25f, 0.5f, 1});
  expectColor(seen, 12, 12, kBackground);
}

TEST(GlDevice, drawsWhatChangedInATextureOrBatch) {
  Picture picture;
  picture.view.projection = Matrix4::orthographic(0, 2, 0, 2, -1, 1);
  auto texture = std::make_shared<Texture>(Image(2, 2, {1, 0, 0, 1}), Filter::Point);
  QuadBatch batch;
  batch.add(texture, {0, 0, 2, 2});
  picture.begin();
  device().draw(batch, {});
  // Only one pixel of the 5 x 5 image fits at (1, 1); the rest is cut off, and the other three
  // pixels stay red.
  texture->write(1, 1, Image(5, 5, {0, 1, 0, 1}));
  batch.add(nullptr, {0, 0, 1, 1}, {0, 0, 0, 1});
  // The batch was drawn before both changes, so this draw must pick up the new pixel and the added
  // quad instead of what was sent first.
  device().draw(batch, {});
  Image seen = picture.target.read();
  expectColor(seen, 4, 4, {1, 0, 0, 1});
  expectColor(seen, 12, 12, {0, 1, 0, 1});
  expectColor(seen, 4, 12, {0, 0, 0, 1});
}

/// A phone comes back to the game, and its library couldn't keep the drawing context.
void loseContext() {
  // Asked for while a context is still current, because the next call releases it.
  SDL_Window* window = SDL_GL_GetCurrentWindow();
  SDL_GL_MakeCurrent(window, nullptr);
  SDL_GL_MakeCurrent(window, SDL_GL_CreateContext(window));
  SDL_Event event{.type = SDL_RENDER_DEVICE_RESET};
  SDL_PushEvent(&event);
  // Takes the pushed event at once, so the device hears of the loss before the next draw.
  takeWindowEvents();
}

TEST(GlDevice, drawsOnWhenTheContextWasLost) {
  Picture picture;
  const auto mesh = square();
  Material material;
  material.textures[0].texture = std::make_shared<Texture>(Image(1, 1, {0, 1, 0, 1}));
  QuadBatch batch;
  // In this view the quad covers the upper right quarter, so mesh and batch can be checked in one
  // picture.
  batch.add(std::make_shared<Texture>(Image(1, 1, {1, 0, 0, 1})), {0, 0, 1, 1});
  const auto expectBoth = [&] {
    picture.begin();
    picture.draw(*mesh, material);
    device().draw(batch, {});
    Image seen = picture.target.read();
    expectColor(seen, 4, 12, {0, 1, 0, 1});
    expectColor(seen, 12, 4, {1, 0, 0, 1});
  };
  auto other = std::make_shared<RenderTexture>(4, 4);
  // Gives the other target its name in the old context, which matters when it is released below.
  device().begin({.target = other.get()}, {});
  expectBoth();
  loseContext();
  // Mesh, textures, target and batch were all used in the old context and have to be made again
  // from what the program still holds.
  expectBoth();
  other = nullptr;  // what it was called in the old context is another's name in this one
  device().present();
  // If the release had gone by the old name, something in use now could be missing from this
  // picture.
  expectBoth();
}

}  // namespace
}  // namespace morva
