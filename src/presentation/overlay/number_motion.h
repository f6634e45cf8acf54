// Where the numbers and words that rise over a fight are at a given time.
#pragma once
#include <optional>

#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace morva {

enum class NumberKind {
  Digits,      // each leaps by itself, one after the other
  Word,        // leaps as a whole and falls on
  Experience,  // rises slowly, later than the others
};

/// How far chance takes one aside while it leaps, and up; in units of the canvas.
struct NumberDrift {
  int32 x = 0, y = 0;
  static NumberDrift random(bool shakes);
};

namespace NumberMotion {

inline constexpr int32 kFontSize = 67;
inline constexpr int32 kExperienceSize = 44;
/// A number's clock counts down, in milliseconds, from here; a delay comes before that.
inline constexpr int32 START_TIME = 1450;

/// The middle of a digit, a word, or a line of experience, seen from the point over which it rises;
/// none while it doesn't show.
std::optional<Vector2> placeOf(NumberKind kind, int32 time, int32 length, int32 index,
                               NumberDrift drift);
/// All of it is gone.
constexpr bool isOver(int32 time, int32 length) { return time + 100 * length < 0; }

/// Swings between two colours.
Color pulse(uint32 color, uint32 other, int32 time, float speed);

}  // namespace NumberMotion
}  // namespace morva
