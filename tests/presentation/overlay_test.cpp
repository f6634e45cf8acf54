#include "presentation/overlay/number_motion.h"

namespace morva {
namespace {

TEST(Numbers, leapDigitByDigitFallAsWordsAndRiseAsExperience) {
  using enum NumberKind;
  const struct {
    NumberKind kind;
    int32 time, length, index;
    NumberDrift drift;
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
  EXPECT_FALSE(NumberMotion::isOver(-300, 3));
  EXPECT_TRUE(NumberMotion::isOver(-301, 3));
}

}  // namespace
}  // namespace morva
