/*
 * Checks that a blinking tween takes over the time and direction of one already running, provided
 * that both have the same length and the running one can be seen.
 */
#include "foundation/tween_synchronizer.h"

#include "tests/foundation/frames.h"

namespace morva {
namespace {

struct TweenSync : Frames {
  static Ref<Tween> blink(float seconds = 1, SceneObject* target = nullptr) {
    auto& made = tween(seconds, [](float) {}).loops(Tween::kEndless, Tween::Loop::BackAndForth);
    return target ? made.of(*target) : made;
  }
};

TEST_F(TweenSync, aNewOneJoinsTheOthersWhereTheyAre) {
  auto first = blink();
  TweenSynchronizer::Register(first);
  frames(4, 0.1);
  // How long first has run by then. After 1.4 s it is 0.4 s into its second, backward pass, so
  // elapsed() is 0.4 both times and only the direction differs.
  for (float behind : {0.4f, 1.4f}) {
    auto next = blink();
    TweenSynchronizer::SyncWithPrimary(next);
    EXPECT_NEAR(next->elapsed(), 0.4f, 1e-4);
    EXPECT_EQ(next->backwards(), behind > 1);
    frames(10, 0.1);
  }
  auto slower = blink(2);
  TweenSynchronizer::SyncWithPrimary(slower);
  EXPECT_EQ(slower->elapsed(), 0) << "another length is another group";
}

TEST_F(TweenSync, whatNobodySeesLeadsNobody) {
  auto& hidden = SceneObject::create("hidden");
  auto unseen = blink(1, &hidden), paused = blink(), ended = blink();
  // Registered while all three still run, so any of them that wrongly led would hand on 0.4
  // instead of 0.
  for (auto& tween : {unseen, paused, ended}) TweenSynchronizer::Register(tween);
  frames(4, 0.1);
  hidden.setActive(false);
  paused->pause();
  ended->stop();
  auto next = blink();
  TweenSynchronizer::SyncWithPrimary(next);
  EXPECT_EQ(next->elapsed(), 0);
}

}  // namespace
}  // namespace morva
