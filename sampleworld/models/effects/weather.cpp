// Flat scenes that are laid over the whole field: snow, and petals in the wind.
#include "sampleworld/models/builder.h"
#include "sampleworld/models/effects/effects.h"
#include "sampleworld/models/noise.h"

namespace morva::sample {
namespace {

/// The field's camera sees 20 units to each side, and a bit more than 11 up and down.
constexpr float kWide = 22, kHigh = 24;

struct Fall {
  Color color;
  float size, seconds;  // of the nearest ones, and for the whole way down
  float drift;          // aside, meanwhile
  int count;            // in each of three distances
  float core = .7f;     // of the size, twice as bright
};

/// All of it falls by its own height, and then begins anew without anybody noticing.
Bytes falling(const Fall& fall) {
  Builder builder;
  builder.isLit = false;
  builder.stuff = Stuff::Glow;
  for (int distance = 0; distance < 3; ++distance) {
    const float far = 1 + float(distance) * .6f, seconds = fall.seconds * far;
    builder.tint = fall.color * Color{1 / far, 1 / far, 1 / far};
    const float sway = fall.drift / 4;
    builder.moving(
        {
            {0, {0, 0, 0}, {}},
            {seconds / 4, {sway * 2, -kHigh / 4, 0}, {}},
            {seconds / 2, {sway, -kHigh / 2, 0}, {}},
            {seconds * 3 / 4, {-sway, -kHigh * 3 / 4, 0}, {}},
            {seconds, {0, -kHigh, 0}, {}},
        },
        [&] {
          for (int i = 0; i < fall.count; ++i) {
            const Vector3 at{(random(i, distance, 1) * 2 - 1) * kWide,
                             random(i, distance, 2) * kHigh - kHigh / 2, -float(distance) * .1f};
            const float size = fall.size / far * (.6f + random(i, distance, 3) * .8f);
            for (const float height : {0.f, kHigh}) {
              const Vector3 place = at + Vector3{0, height, 0};
              builder.sign(place, size);
              builder.sign(place, size * fall.core);  // its light has to outshine meadows
            }
          }
        });
  }
  return writeScene(builder.model());
}

}  // namespace

Entries weatherFiles() {
  return {
      {"env_effect_0.d4d", falling({{1, 1, 1}, .34f, 3.5f, 1.6f, 70})},
      {"env_effect_1.d4d", falling({{1, .45f, .62f}, .42f, 5, 6, 34})},
  };
}

}  // namespace morva::sample
