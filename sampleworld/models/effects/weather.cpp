// Flat scenes that are laid over the whole field: snow, and petals in the wind.
#include "sampleworld/models/builder.h"
#include "sampleworld/models/effects/effects.h"
#include "sampleworld/models/noise.h"

namespace morva::sample {
namespace {

/// The field's camera sees 20 units to each side, and a bit more than 11 up and down.
constexpr float kWide = 22, kHigh = 24;

/// Its light has to outshine meadows.
void flake(Builder& builder, Vector3 at, float size, float) {
  for (const float part : {1.f, .7f}) builder.sign(at, size * part);
}

/// Round, with a tip.
void petal(Builder& builder, Vector3 at, float size, float turn) {
  constexpr int kCorners = 7;
  std::array<Vector3, kCorners> corners;
  for (int i = 0; i < kCorners; ++i) {
    const float angle = 2 * kPi * float(i) / kCorners, out = size * (i ? .6f : 1);
    const Vector2 corner{std::cos(angle) * out, std::sin(angle) * out * .8f};
    corners[size_t(i)] = at + Vector3{corner.x * std::cos(turn) - corner.y * std::sin(turn),
                                      corner.x * std::sin(turn) + corner.y * std::cos(turn), 0};
  }
  builder.face(corners);
}

struct Fall {
  void (*piece)(Builder& builder, Vector3 at, float size, float turn);
  Stuff stuff;
  Color color;          // added to what lies behind
  float size, seconds;  // of the nearest ones, and for the whole way down
  float drift;          // aside, meanwhile
  int count;            // in each of three distances
};

/// All of it falls by its own height, and then begins anew without anybody noticing.
Bytes falling(const Fall& fall) {
  Builder builder;
  builder.isLit = false;
  builder.stuff = fall.stuff;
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
            const float turn = random(i, distance, 4) * 2 * kPi;
            for (const float height : {0.f, kHigh})
              fall.piece(builder, at + Vector3{0, height, 0}, size, turn);
          }
        });
  }
  return writeScene(builder.model());
}

}  // namespace

Entries weatherFiles() {
  return {
      {"env_effect_0.d4d", falling({flake, Stuff::Glow, {1, 1, 1}, .34f, 3.5f, 1.6f, 70})},
      {"env_effect_1.d4d", falling({petal, Stuff::Plaster, {.8f, .1f, .5f}, .34f, 5, 6, 34})},
  };
}

}  // namespace morva::sample
