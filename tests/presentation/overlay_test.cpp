/*
 * Checks where floating numbers stand at given moments, and that crowded gauges thin out until
 * none covers another. The first test asks pure functions; the second feeds plates for ninety
 * frames, paints the overlay layer into a batch of quads and measures the corners it gets back.
 */
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "gfx/camera_manager.h"
#include "presentation/overlay/name_plate.h"
#include "presentation/overlay/number_motion.h"
#include "presentation/overlay/overlay_layer.h"

namespace morva {
namespace {

TEST(Numbers, leapDigitByDigitFallAsWordsAndRiseAsExperience) {
  using enum NumberKind;
  // The time counts down from 800 and runs on below zero. With three digits, 33 apart and centred,
  // index 0 stands at (0 - 1) * 33 = -33 and index 1 at 0.
  const struct {
    NumberKind kind;
    int32 time, length, index;
    NumberDrift drift;
    // Without a value the digit isn't drawn at that moment.
    std::optional<Vector2> place;
  } cases[] = {
      {Digits, 800, 3, 0, {}, {}},                     // not yet
      {Digits, 799, 3, 0, {}, Vector2{-33, 197}},      // begins low, left of the middle
      {Digits, 750, 3, 1, {}, {}},                     // the next one follows 0.1 s later
      {Digits, 700, 3, 1, {}, Vector2{0, 197}},        //
      {Digits, 400, 3, 0, {}, Vector2{-33, 268}},      // at its highest
      {Digits, 400, 3, 0, {80, 9}, Vector2{7, 277}},   // half of its way aside
      {Digits, -250, 3, 0, {}, Vector2{-33, 197}},     // stays where it fell
      {Word, 400, 4, 0, {}, Vector2{0, 268}},          //
      {Word, -400, 4, 0, {}, Vector2{0, -17}},         // falls on
      {Experience, 0, 8, 0, {}, {}},                   // later than the others
      {Experience, -800, 8, 0, {}, Vector2{0, 335}},   //
      {Experience, -800, 16, 1, {}, Vector2{0, 291}},  // the second line, below the first
  };
  for (auto& at : cases)
    EXPECT_EQ(NumberMotion::placeOf(at.kind, at.time, at.length, at.index, at.drift), at.place)
        << int(at.kind) << " at " << at.time;
  // The limit itself still belongs to the number's life; one millisecond later it is over.
  EXPECT_FALSE(NumberMotion::isOver(-300, 3));
  EXPECT_TRUE(NumberMotion::isOver(-301, 3));
}

TEST(NamePlates, leaveOutWhoseNameWouldOnlyCoverOthers) {
  clock().stop();
  auto& cameras = SceneObject::create("cameras").add<CameraManager>();
  cameras.mainCamera = SceneObject::create("camera").add<Camera>();
  cameras.mainCamera->lookAt({0, 3, 0}, {0, 3, 40});
  SceneObject::create("plates").add(*ClassInfo::named("NamePlates"));
  std::vector<NamePlate> crowd(50);
  NamePlate friends;
  for (int frame = 0; frame < 90; ++frame) {
    for (auto& plate : crowd) plate.SetDrawParameter({0, 3, 40}, {.name = "", .hp = 200});
    // One unit farther away than the crowd, so it is kept for its precedence and not for being
    // nearest. Its hp of 100 against 200 makes its filling the shortest.
    friends.SetDrawParameter({0, 3, 41}, {.name = "", .hp = 100, .comesFirst = true});
    stepFrame();
  }
  QuadBatch batch;
  findAny<OverlayLayer>()->paint({batch, {}, 1, 1});
  const auto corners = batch.corners();
  std::vector<float> heights;  // of the gauges; each has a frame, and what fills it
  float shortest = 1000;
  // Four corners of the frame come first, then four of the filling, so 4 and 6 are opposite
  // corners of the filling.
  for (size_t quad = 0; quad < corners.size(); quad += 8) {
    heights.push_back(corners[quad].position.y);
    shortest = std::min(shortest, corners[quad + 6].position.x - corners[quad + 4].position.x);
  }
  EXPECT_LT(shortest, 60) << "the friend's isn't left out";
  std::ranges::sort(heights);
  // With a single gauge the loop below would compare nothing.
  ASSERT_GT(heights.size(), 1);
  for (size_t i = 1; i < heights.size(); ++i) EXPECT_GT(heights[i] - heights[i - 1], 12);
}

}  // namespace
}  // namespace morva
