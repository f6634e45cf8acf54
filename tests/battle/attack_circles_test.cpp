#include "battle/attack_circles.h"

#include <gtest/gtest.h>

namespace morva {
namespace {

constexpr Vector3 kMonster{100, 5, 200};

struct Expected {
  Vector3 at;
  float wait = 0;
};

TEST(AttackCircles, lieWhereTheServerReckonsThem) {
  const struct {
    const char* row;
    int32 random;
    float heading;  // of the target, in degrees
    std::vector<Expected> circles;
  } cases[] = {
      {"1,260,4,1,5,20,10,1,1,4", 77, 0, {{kMonster}}},
      // All around, at 3 + 50 % of 4 units; the number is a heading, too.
      {"2,260,4,2,2,20,10,1,4,3,7,0",
       2'147'483'250,
       0,
       {{{105, 5, 200}}, {{100, 5, 195}}, {{95, 5, 200}}, {{100, 5, 205}}}},
      // Below 0 the radius shrinks.
      {"2,260,4,2,2,20,10,1,1,3,7,1", -250, 90, {{{101, 5, 200}}}},
      // A fan that begins at the target, each half a second after the last.
      {"3,260,4,3,2,20,10,1,2,4,4,180,5,0,1", 0, 0, {{{100, 5, 204}}, {{104, 5, 200}, 500}}},
      // A line that runs away, with no sway and with some.
      {"4,260,4,4,2,20,10,1,2,2,10,3,0,90,0,0", 12345, 0, {{{102, 5, 200}}, {{106, 5, 200}, 300}}},
      {"4,260,4,4,2,20,10,1,1,2,10,3,0,0,30,0", 180, 0, {{{99, 5, 201.7321f}}}},
  };
  for (const auto& [row, random, heading, expected] : cases) {
    SCOPED_TRACE(row);
    const auto circles = layOut(*readAttackLine(row), kMonster, random, radians(heading));
    ASSERT_TRUE(circles);
    ASSERT_EQ(circles->size(), expected.size());
    for (size_t i = 0; i < expected.size(); ++i) {
      EXPECT_LT(length((*circles)[i].at - expected[i].at), 1e-3f) << i;
      EXPECT_EQ((*circles)[i].wait, expected[i].wait) << i;
    }
  }
}

TEST(AttackCircles, areNoneForARowThatDoesNotFitItsPattern) {
  for (auto* row : {"5,260,4,1,5,20,10,1,1,4", "1,260,4,1,5,20,10,1,1",
                    "2,260,4,1,5,20,10,1,0,3,8,0", "2,260,4,1,5,20,10,1,2000000000,3,8,0"})
    EXPECT_FALSE(layOut(*readAttackLine(row), kMonster, 0, 0)) << row;
  EXPECT_FALSE(readAttackLine("1,2,3"));
}

}  // namespace
}  // namespace morva
