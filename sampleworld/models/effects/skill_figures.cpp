// What single skills look like: sparks that each go their way, over a ring or a flare.
#include "sampleworld/models/effects/effects.h"
#include "sampleworld/models/effects/glow.h"

namespace morva::sample {
namespace {

/// How sparks go, while `part` of their time passes.
enum Way {
  Cut,     // in an arc through the target, close behind each other
  Whirl,   // around it
  Drop,    // down on it, one after another
  Rise,    // up around it
  Thrust,  // out of the ground, and stay a moment
  Burst,   // away from it
  Gather,  // to it
  Drift,   // slowly through each other
};

struct Figure {
  int id;
  Way way;
  uint32 color;
  int sparks;
  float reach;  // in units
  int frames;
  Light::Shape shape = Light::Spark;
};
constexpr Figure kFigures[] = {
    // Blades
    {5, Cut, 0x5A5A6E, 4, 1.4f, 6},
    {6, Cut, 0xE09321, 3, 1.1f, 6},
    {7002, Cut, 0xE15912, 5, 1, 7},
    {7003, Whirl, 0xE1C080, 8, 1.7f, 9},
    {7007, Thrust, 0x7D99E1, 2, .5f, 7},
    {7008, Rise, 0x5E8EE0, 5, .8f, 12},
    {7009, Cut, 0x5A5A6E, 7, 1.8f, 8},
    {7012, Burst, 0xE1C312, 6, 1.3f, 8, Light::Flare},
    {7375, Cut, 0xE1408B, 9, 2, 10},
    {5009, Burst, 0xE11616, 12, 2.4f, 9},
    {7343, Cut, 0x387FE1, 8, 2.2f, 8},
    {17343, Cut, 0xE1387F, 8, 2.2f, 8},
    {17371, Whirl, 0x21AFE0, 4, 1.2f, 8},
    // The elements
    {1001, Thrust, 0xE15305, 5, .7f, 9},
    {1002, Drop, 0xE1460F, 9, 1.8f, 13, Light::Flare},
    {2001, Thrust, 0x21A1E0, 6, .9f, 12},
    {2002, Drop, 0x6CBAE1, 14, 2.6f, 16},
    {3001, Drop, 0xBDE021, 2, .2f, 6},
    {3002, Drop, 0xE1D032, 5, 1.2f, 9},
    {3003, Whirl, 0x54E131, 10, 1.8f, 14},
    {4002, Thrust, 0xE18914, 11, 2.4f, 12},
    {8001, Burst, 0x5A5A6E, 14, 3, 12, Light::Flare},
    {17265, Drop, 0xE1A92C, 9, 1.6f, 14, Light::Flare},
    // Light
    {90, Rise, 0xE1CB53, 9, 3, 14},  // out of a treasure
    {5001, Rise, 0xE1CB53, 4, .7f, 11},
    {5002, Rise, 0x53E168, 7, .9f, 13},
    {5004, Drop, 0xE1CD7D, 6, .9f, 14, Light::Flare},
    // Darkness, and the dead
    {6003, Gather, 0x7621E0, 8, 1.8f, 10},
    {7017, Burst, 0x5F33E1, 5, 1.6f, 9, Light::Ring},
    {7021, Burst, 0x5FE117, 9, 1.5f, 10},
    {7317, Drop, 0xE10F5E, 1, .1f, 18, Light::Flare},
    {17356, Drop, 0x9E1AE1, 8, 1.4f, 10},
    // Others
    {7023, Drift, 0x7D7DE1, 6, 1.2f, 16, Light::Flare},
    {7028, Burst, 0xE1B10A, 8, 1.2f, 9},
    {7029, Whirl, 0x6DE114, 6, 1, 7},
    {7030, Drift, 0x303060, 7, 1.4f, 18, Light::Flare},
    {7036, Drift, 0x7148E1, 4, .9f, 14, Light::Ring},
    {7099, Gather, 0xE148AE, 6, 2.2f, 12, Light::Ring},
    {17198, Cut, 0x6161E1, 6, 1.6f, 9},
};

Vector3 placeOf(const Figure& figure, int spark, float part) {
  const float turn = float(spark) / float(figure.sparks), reach = figure.reach;
  const auto around = [&](float turns, float radius, float height) {
    const float angle = turns * 2 * kPi;
    return Vector3{std::sin(angle) * radius, height, std::cos(angle) * radius};
  };
  // The golden section scatters them, however many there are.
  const float spread = std::fmod(float(spark) * .618f, 1.f);
  switch (figure.way) {
    case Cut:
      return around(part * .6f - turn * .12f - .3f, reach, 1.6f - part * 1.1f + turn * .3f);
    case Whirl:
      return around(turn + part * 1.5f, reach, .7f + turn * .8f);
    case Drop:
      return around(spread, reach * std::sqrt(turn), 5 * (1 - part));
    case Rise:
      return around(turn + part * .4f, reach * (1 - part * .4f), .2f + part * 2.6f);
    case Thrust:
      return around(spread, reach * std::sqrt(turn), std::min(part * 4, 1.f) * .9f);
    case Burst:
      return around(turn, reach * std::sqrt(part), 1 + std::sin(part * kPi) * spread);
    case Gather:
      return around(turn + part * .3f, reach * (1 - part), 1 + (1 - part) * spread);
    case Drift:
      return around(turn + part * (spark % 2 ? .3f : -.3f), reach * spread, .5f + spread);
  }
  return {};
}

Bytes made(const Figure& figure) {
  const bool isLate = figure.way == Drop;  // each begins behind the last
  std::vector<Light> lights{{Light::Ring,
                             Light::Lying,
                             1,
                             {{0, {}, {0, .1f, 0}, sized(.2f)},
                              {figure.frames / 2, {}, {0, .1f, 0}, sized(figure.reach)},
                              {figure.frames - 1, {}, {0, .1f, 0}, sized(0)}}}};
  for (int i = 0; i < figure.sparks; ++i) {
    Light light{figure.shape, Light::Crossed, figure.shape == Light::Spark ? .6f : .45f, {}};
    const float start = isLate ? .5f * float(i) / float(figure.sparks) : 0;
    for (int frame = 0; frame < figure.frames; ++frame) {
      const float time = float(frame) / float(figure.frames - 1);
      const float part = std::clamp((time - start) / (1 - start), 0.f, 1.f);
      light.keys.push_back({frame,
                            {},
                            placeOf(figure, i, part),
                            sized(std::sqrt(std::max(std::sin(part * kPi), 0.f)))});
    }
    lights.push_back(std::move(light));
  }
  return glowingFigure(rgb(figure.color), figure.frames, {lights});
}

}  // namespace

bool hasSkillFigure(int skill) {
  return std::ranges::find(kFigures, skill, &Figure::id) != std::end(kFigures);
}

Entries skillFigureFiles() {
  Entries files;
  for (const auto& figure : kFigures) files[fmt::format("effect_{}.d4d", figure.id)] = made(figure);
  return files;
}

}  // namespace morva::sample
