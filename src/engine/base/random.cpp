/*
 * Draws all numbers from one 64-bit Mersenne Twister, which starts from the system's randomness
 * until seedRandom sets it.
 */
#include "engine/base/random.h"

#include <random>

#include "engine/base/global.h"

namespace morva {
namespace {

struct Generator {
  std::mt19937_64 numbers{std::random_device{}()};
};
Global<Generator> generator;

}  // namespace

void seedRandom(uint64 seed) { generator->numbers.seed(seed); }

int32 randomBetween(int32 low, int32 high) {
  if (high <= low) return low;
  // Widened before subtracting: from -2147483648 to 2147483647 the range is 4294967295, too large
  // for an int32.
  uint64 range = uint64(int64(high) - low);
  return int32(low + int64(generator->numbers() % range));
}

// The upper 24 bits fit a float exactly, so the largest result is 16777215 / 16777216 and nothing
// rounds up to 1.
float randomFraction() { return float(generator->numbers() >> 40) / float(1 << 24); }

}  // namespace morva
