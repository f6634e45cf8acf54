/*
 * Computes small square pictures of surfaces from formulas. paint() chooses the painter for a kind
 * of stuff. Most painters hand paintEach a function that gives the color at each pixel, while
 * leaves, needles and grass come from dabs, which lays overlapping strokes on a plain color. No
 * state is kept here, so the fixed numbers in each painter decide its look.
 */
#include "sampleworld/models/materials.h"

#include "sampleworld/models/noise.h"

namespace morva::sample {
namespace {

constexpr int kSide = 64;

Color shaded(Color color, float light) {
  return {color.r * light, color.g * light, color.b * light, color.a};
}

/// Paints every pixel; `x` and `y` run from 0 to 1.
Picture paintEach(auto colorAt) {
  Picture picture(kSide, kSide);
  // Dividing by kSide and not by kSide - 1 ends x and y at 63/64: int(y * rows) stays below rows,
  // and the last column can be followed by the first without a doubled edge.
  for (int y = 0; y < kSide; ++y)
    for (int x = 0; x < kSide; ++x) picture.at(x, y) = colorAt(float(x) / kSide, float(y) / kSide);
  return picture;
}

/// How far a point lies from the edge of its brick, 0 at the joint; each brick has its own shade.
struct Brick {
  float edge, shade;
};
// Wants x and y from 0 to below 1. With an even number of rows the half-brick shift also fits
// where the picture meets its own copy above or below.
Brick brick(float x, float y, int columns, int rows, int seed) {
  int row = int(y * float(rows));
  float along = x * float(columns) + (row % 2 ? 0.5f : 0);
  // Joins the halves of a brick that the right edge cuts: with 4 columns, x = 0.95 in an odd row
  // gives along = 4.3 and so column 0, the brick that also starts this row at x = 0.
  int column = int(along) % columns;
  float inX = along - std::floor(along), inY = y * float(rows) - float(row);
  // Turns distances across into brick heights, so that upright and level joints come out equally
  // wide: with 4 columns and 6 rows a brick is 1.5 times as wide as high.
  float aspect = float(rows) / float(columns);
  float edge = std::min(std::min(inX, 1 - inX) * aspect, std::min(inY, 1 - inY));
  return {edge, random(column, row, seed)};
}

/// Dabs of a brush, the later ones above the earlier ones.
Picture dabs(Color back, Color dark, Color bright, int count, float width, float height, int seed) {
  Picture picture(kSide, kSide, back);
  for (int i = 0; i < count; ++i) {
    float x = random(i, 1, seed) * kSide, y = random(i, 2, seed) * kSide;
    float lean = (random(i, 3, seed) - 0.5f) * 2.4f, layer = float(i) / float(count);
    Color color = lerp(dark, bright, layer * 0.75f + random(i, 4, seed) * 0.25f);
    int reach = int(std::max(width, height)) + 1;
    for (int dy = -reach; dy <= reach; ++dy)
      for (int dx = -reach; dx <= reach; ++dx) {
        // Turns the offset into the dab's own leaning axes, where the dab is a circle of radius 1;
        // width and height are thus half its size and must not be 0.
        float u = (float(dx) * std::cos(lean) + float(dy) * std::sin(lean)) / width;
        float v = (float(dy) * std::cos(lean) - float(dx) * std::sin(lean)) / height;
        if (u * u + v * v > 1) continue;
        // Lets a dab cut by one edge go on at the opposite one. Adding kSide first keeps % from
        // giving a negative index: int(x) = 1 with dx = -4 becomes 61. This holds while reach is
        // no more than kSide.
        int px = (int(x) + dx + kSide) % kSide, py = (int(y) + dy + kSide) % kSide;
        picture.at(px, py) = shaded(color, 1.04f - 0.16f * (v + 1) / 2);
      }
  }
  return picture;
}

Picture bark() {
  return paintEach([](float x, float y) {
    // The last two numbers equal the factors of x and y, as in every such call here. Change them
    // together, so that the picture still continues on all sides.
    float grain = roughness(x * 12, y * 3, 1, 12, 3), crack = noise(x * 10, y * 2, 2, 10, 2);
    return shaded(lerp(Color{.52f, .37f, .25f}, Color{.70f, .54f, .38f}, grain),
                  crack < 0.25f ? 0.8f : 1.f);
  });
}

Picture rock() {
  return paintEach([](float x, float y) {
    float rough = roughness(x * 6, y * 6, 11, 6, 6), moss = roughness(x * 4, y * 4, 17, 4, 4);
    Color stone = lerp(Color{.60f, .59f, .58f}, Color{.88f, .86f, .82f}, rough);
    return moss > 0.62f ? lerp(stone, Color{.60f, .68f, .42f}, 0.5f) : stone;
  });
}

Picture wall() {
  return paintEach([](float x, float y) {
    auto [edge, shade] = brick(x, y, 4, 6, 21);
    float rough = roughness(x * 10, y * 10, 23, 10, 10);
    if (edge < 0.09f) return shaded(Color{.62f, .58f, .52f}, 0.85f + 0.2f * rough);
    Color stone = lerp(Color{.72f, .68f, .62f}, Color{.90f, .86f, .78f}, shade);
    return shaded(stone, 0.86f + 0.18f * rough);
  });
}

Picture plaster() {
  return paintEach([](float x, float y) {
    return shaded(Color{.99f, .95f, .86f}, 0.90f + 0.12f * roughness(x * 5, y * 5, 31, 5, 5));
  });
}

Picture planks() {
  return paintEach([](float x, float y) {
    constexpr int kPlanks = 4;
    float across = x * kPlanks, in = across - std::floor(across);
    float shade = 0.86f + 0.2f * random(int(across), 0, 41);
    float grain = roughness(x * 24, y * 3, 43, 24, 3);
    // With 16 pixels a plank, `in` goes in steps of 0.0625: only 0 is under 0.06, and the last,
    // 0.9375, stays below 0.96. The dark joint is therefore one pixel wide.
    if (in < 0.06f || in > 0.96f) shade *= 0.62f;
    return shaded(lerp(Color{.62f, .43f, .27f}, Color{.80f, .60f, .40f}, grain), shade);
  });
}

Picture roof() {
  return paintEach([](float x, float y) {
    constexpr int kColumns = 6, kRows = 6;
    int row = int(y * kRows);
    float along = x * kColumns + (row % 2 ? 0.5f : 0), in = along - std::floor(along);
    // `round` falls from 1 in the middle of a tile to 0.35 at its sides (1 - 1.3 * 0.25 * 2),
    // which makes the tile look arched.
    float down = y * kRows - float(row), round = 1 - 1.3f * (in - 0.5f) * (in - 0.5f) * 2;
    float shade = 0.80f + 0.25f * random(int(along) % kColumns, row, 51);
    // Each tile's lower edge throws a shadow on the next row.
    float light = down < 0.18f ? 0.68f : 0.9f + 0.18f * down;
    if (in < 0.05f || in > 0.95f) light *= 0.8f;
    return shaded(Color{.96f, .56f, .40f}, shade * light * round);
  });
}

Picture thatch() {
  return paintEach([](float x, float y) {
    float straw = roughness(x * 40, y * 4, 61, 40, 4);
    float layer = y * 4 - std::floor(y * 4);
    return shaded(lerp(Color{.74f, .60f, .34f}, Color{.98f, .87f, .58f}, straw),
                  layer < 0.12f ? 0.78f : 0.94f + 0.1f * layer);
  });
}

Picture cloth() {
  return paintEach([](float x, float y) {
    float weave = 0.97f + 0.03f * float((int(x * 32) + int(y * 32)) % 2);
    return shaded(Color{1, 1, 1}, weave);
  });
}

Picture water() {
  return paintEach([](float x, float y) {
    float wave = roughness(x * 4, y * 8, 71, 4, 8);
    Color color = lerp(Color{.30f, .58f, .78f}, Color{.52f, .80f, .90f}, wave);
    // Pale lines appear where the wave passes 0.58, like contours on a map; 0.018 sets how wide
    // they are.
    return std::abs(wave - 0.58f) < 0.018f ? Color{.90f, .98f, 1} : color;
  });
}

Picture sky() {
  return paintEach([](float, float y) {
    Color high{.36f, .62f, .92f}, low{.74f, .88f, .98f}, haze{.97f, .96f, .90f};
    return y < .7f ? lerp(high, low, y / .7f) : lerp(low, haze, (y - .7f) / .3f);
  });
}

Picture glow() {
  return paintEach([](float x, float y) {
    // Doubled, the distance is 1 at the middle of each side. The corners lie beyond that, and max
    // keeps them black instead of letting the square below brighten them again.
    float far = std::hypot(x - .5f, y - .5f) * 2, light = std::max(0.f, 1 - far);
    light *= light;
    return Color{light, light * .9f, light * .6f, 1};
  });
}

}  // namespace

Picture paint(Stuff stuff) {
  switch (stuff) {
    case Stuff::Bark:
      return bark();
    case Stuff::Leaves:
      return dabs({.32f, .48f, .20f}, {.38f, .56f, .23f}, {.78f, .88f, .42f}, 420, 3.4f, 2.2f, 81);
    case Stuff::Needles:
      return dabs({.20f, .40f, .26f}, {.24f, .46f, .28f}, {.60f, .80f, .48f}, 520, 1.2f, 4.2f, 91);
    case Stuff::Rock:
      return rock();
    case Stuff::Wall:
      return wall();
    case Stuff::Plaster:
      return plaster();
    case Stuff::Planks:
      return planks();
    case Stuff::Roof:
      return roof();
    case Stuff::Thatch:
      return thatch();
    case Stuff::Cloth:
      return cloth();
    case Stuff::Sky:
      return sky();
    case Stuff::Glow:
      return glow();
    case Stuff::Grass:
      return dabs({.86f, .88f, .86f}, {.84f, .87f, .82f}, {1, 1, .95f}, 700, 1.1f, 3.2f, 101);
    case Stuff::Water:
      return water();
  }
  // Reached only with a value outside the enumeration, as the switch returns for every named one.
  return Picture(1, 1);
}

}  // namespace morva::sample
