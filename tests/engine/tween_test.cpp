/*
 * Runs tweens in frames of 0.1 seconds with the clock stopped, and checks what their callbacks
 * see. The fixture's show keeps the last part it was given in shown, where -1 means that it hasn't
 * been called since.
 */
#include "engine/tween/tween.h"

#include "engine/app/frame.h"
#include "engine/base/clock.h"

namespace morva {
namespace {

struct TweenTest : testing::Test {
  TweenTest() { clock().stop(); }
  void frames(int count) {
    while (count--) stepFrame(0.1);
  }
  std::function<void(float)> show = [this](float part) { shown = part; };
  float shown = -1;
};

TEST_F(TweenTest, endsOnceAndIsNoneThen) {
  std::string did;
  Ref<Tween> moving;
  // 0.1 of 0.25 seconds is 0.4 of the way, which OutQuad turns into 1 - 0.6 * 0.6 = 0.64. The
  // callback takes moving by reference, as it is assigned only after the chain is built, and must
  // find it empty.
  moving =
      tween(0.25f, show).curve(Curve::OutQuad).then([&] { did += moving ? "alive " : "none "; });
  frames(1);
  EXPECT_NEAR(shown, 1 - 0.6f * 0.6f, 1e-5f);
  frames(5);
  EXPECT_EQ(shown, 1);
  EXPECT_EQ(did, "none ");
}

TEST_F(TweenTest, goesBackAndForth) {
  Ref<Tween> pulse = tween(1, show).loops(Tween::kEndless, Tween::Loop::BackAndForth);
  // 1.4 seconds are once forth and 0.4 of the way back, so 1 - 0.4 = 0.6 is shown.
  frames(14);
  EXPECT_NEAR(shown, 0.6f, 1e-4f);
  EXPECT_TRUE(pulse->backwards());
  EXPECT_NEAR(pulse->elapsed(), 0.4f, 1e-4f);

  pulse->pause();
  frames(3);
  EXPECT_NEAR(shown, 0.6f, 1e-4f);
  // 2.25 lies in the third loop, which goes forth again. It is shown at once, though the tween
  // stays paused.
  pulse->goTo(2.25f);
  EXPECT_NEAR(shown, 0.25f, 1e-4f);
  EXPECT_FALSE(pulse->playing());

  pulse->stop();
  EXPECT_FALSE(pulse);

  tween(0.2f, show).loops(2, Tween::Loop::BackAndForth);
  frames(5);
  EXPECT_EQ(shown, 0);
}

TEST_F(TweenTest, endsWithItsTarget) {
  auto& object = SceneObject::create("moved");
  bool done = false;
  tween(1, show).of(object).then([&] { done = true; });
  frames(1);
  destroyNow(Ref(object));
  shown = -1;
  frames(1);
  EXPECT_EQ(shown, -1);
  EXPECT_FALSE(done);
}

TEST_F(TweenTest, callbacksMayBeginAndStopOthers) {
  Ref<Tween> other = tween(1, show);
  int begun = 0;
  tween(0, [](float) {}).then([&] {
    // This happens while tweens are being run, and another one throws; the hundred new ones must
    // still run once each.
    other->stop();
    for (int i = 0; i < 100; ++i) tween(0, [&](float) { ++begun; });
  });
  tween(1, [](float) { throw std::runtime_error("broken"); });
  ExpectError error("broken in a tween");
  frames(2);
  EXPECT_EQ(begun, 100);
  EXPECT_FALSE(other);
}

TEST(Curve, allBeginAndEndInPlace) {
  // Goes through the names of the enum, so a new curve is checked without a change here.
  for (auto [name, curve] : enumNames(Curve::Linear)) {
    EXPECT_NEAR(eased(curve, 0), 0, 1e-6f) << name;
    EXPECT_NEAR(eased(curve, 1), 1, 1e-6f) << name;
    if (name.starts_with("inOut")) EXPECT_NEAR(eased(curve, 0.5f), 0.5f, 1e-6f) << name;
    if (name.starts_with("out")) EXPECT_GT(eased(curve, 0.5f), 0.5f) << name;
  }
}

}  // namespace
}  // namespace morva
