/*
 * Simulates a phone that gets slower with each person shown, and checks that the number of visible
 * people settles instead of swinging.
 */
#include "characters/vicinage_manager.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "foundation/fps.h"

namespace morva {
namespace {

TEST(VicinageManager, findsHowManyPeopleThePhoneCanShow) {
  clock().stop();
  SceneObject::create("rate").add<FPS>();
  auto& near = SceneObject::create("near").add<VicinageManager>();
  near.initialize();
  // Each person gets another x, 256 apart; the last, 25600, still fits into uint16.
  for (int32 uuid = 1; uuid <= 100; ++uuid)
    near.setVicinageData({.uuid = uuid}, {.uuid = uuid, .x = uint16(uuid * 256)}, -1);
  const auto shown = [&] {
    return int32(std::ranges::count_if(near.getVicinageArray(),
                                       [](auto& one) { return one.thing->GetVisible(); }));
  };
  double each = 0;  // seconds that the phone needs to draw one of them
  const auto pass = [&](double seconds) {
    for (double time = 0; time < seconds;) {
      // The crowd sets the length of the frame, and the frame then influences the crowd. With all
      // 100 shown at .0003 each, a frame takes .045 seconds; with 50 it takes .03.
      const double frame = .015 + each * shown();
      time += frame;
      stepFrame(frame);
      near.update();
    }
  };
  pass(3);
  EXPECT_EQ(shown(), 100);
  for (const double cost : {.0003, .0005}) {
    each = cost;
    pass(1.1);
    EXPECT_GT(shown(), 50) << "a slow second hides the crowd";
    pass(30);
    const int32 found = shown();
    EXPECT_GT(found, 30);
    for (int second = 0; second < 30; ++second) {
      pass(1);
      EXPECT_EQ(shown(), found) << "a crowd comes and goes";
    }
  }
}

}  // namespace
}  // namespace morva
