#include "sampleworld/models/scenery.h"

#include <utility>

#include "sampleworld/models/noise.h"

namespace morva::sample {
namespace {

/// A whole turn about an axis, in so many seconds.
std::vector<SceneModel::Key> turning(Vector3 axis, float seconds) {
  std::vector<SceneModel::Key> keys;
  for (int quarter = 0; quarter <= 4; ++quarter)
    keys.push_back(
        {seconds * float(quarter) / 4, {}, Quaternion::about(axis, 90.f * float(quarter))});
  return keys;
}

/// Runs `build` with the builder's place moved within it.
void within(Builder& builder, const Matrix4& place, auto build) {
  Matrix4 before = std::exchange(builder.place, builder.place * place);
  build();
  builder.place = before;
}

Color mixed(Color a, Color b, int seed) { return lerp(a, b, random(seed, 7)); }

}  // namespace

void addTree(Builder& builder, int seed) {
  float height = 1.8f + random(seed, 1) * 0.8f, width = 1.3f + random(seed, 2) * 0.5f;
  builder.stuff = Stuff::Bark;
  builder.tint = {};
  builder.repeats = 0.8f;
  builder.lathe(
      {
          {-0.3f,        .42f},
          {0.15f,        .27f},
          {height * .6f, .19f},
          {height + .5f, .13f}
  },
      7);

  builder.stuff = Stuff::Leaves;
  builder.repeats = 0.42f;
  for (int i = 0; i < 5; ++i) {
    float angle = (float(i) + random(seed, 10 + i)) * 2 * kPi / 4, out = i == 4 ? 0 : width * 0.62f;
    float size = width * (i == 4 ? 0.95f : 0.62f + 0.2f * random(seed, 20 + i));
    float up = height + (i == 4 ? 1.1f : 0.35f + 0.5f * random(seed, 30 + i));
    float shade = i == 4 ? 1 : 0.86f + 0.1f * random(seed, 40 + i);
    Color green = mixed({.92f, 1, .80f, 1}, {1, .96f, .72f, 1}, seed);
    builder.tint = {green.r * shade, green.g * shade, green.b * shade, 1};
    builder.blob({std::sin(angle) * out, up, std::cos(angle) * out}, {size, size * 0.85f, size},
                 0.22f, seed * 7 + i);
  }
  builder.tint = {};
}

void addFir(Builder& builder, int seed) {
  float height = 4.2f + random(seed, 1) * 1.6f, width = 1.25f + random(seed, 2) * 0.3f;
  builder.stuff = Stuff::Bark;
  builder.repeats = 0.8f;
  builder.lathe(
      {
          {-0.3f, .30f},
          {1.1f,  .2f }
  },
      6);
  builder.stuff = Stuff::Needles;
  builder.repeats = 0.5f;
  constexpr int kLayers = 4;
  for (int layer = 0; layer < kLayers; ++layer) {
    float part = float(layer) / kLayers, low = 0.7f + part * (height - 1.4f);
    float radius = width * (1 - part * 0.72f), top = low + (height - 0.7f) * 0.42f;
    float light = 0.80f + 0.2f * part;
    builder.tint = {light, light, light, 1};
    within(
        builder, Matrix4::rotation(Quaternion::about({0, 1, 0}, 360 * random(seed, 50 + layer))),
        [&] {
          builder.lathe(
              {
                  {low + .16f, radius * .3f },
                  {low,        radius       },
                  {low + .45f, radius * .66f},
                  {top,        0            }
          },
              9);
        });
  }
  builder.tint = {};
}

void addBush(Builder& builder, int seed) {
  builder.stuff = Stuff::Leaves;
  builder.repeats = 0.6f;
  for (int i = 0; i < 3; ++i) {
    float size = 0.42f + 0.22f * random(seed, i), angle = float(i) * 2.1f + random(seed, 9) * 6;
    builder.tint = i ? Color{.88f, .94f, .82f, 1} : Color{.96f, 1, .84f, 1};
    builder.blob({std::sin(angle) * .38f, size * .62f, std::cos(angle) * .38f},
                 {size, size * .85f, size}, 0.25f, seed * 5 + i);
  }
  builder.tint = {};
}

void addRock(Builder& builder, int seed) {
  builder.stuff = Stuff::Rock;
  builder.repeats = 0.5f;
  float size = 0.5f + 0.7f * random(seed, 1);
  builder.blob({0, size * .25f, 0}, {size, size * .75f, size * .85f}, 0.5f, seed);
  if (random(seed, 2) > 0.4f)
    builder.blob({size * .95f, size * .1f, size * .3f}, {size * .45f, size * .4f, size * .45f},
                 0.5f, seed + 1);
}

void addHouse(Builder& builder, int seed) {
  float width = 2.2f + 0.7f * random(seed, 1), depth = 1.8f + 0.4f * random(seed, 2);
  float wall = 2.3f, ridge = wall + 1.9f, over = 0.38f;
  Vector3 size{width, wall, depth};

  builder.stuff = Stuff::Wall;
  builder.repeats = 0.5f;
  builder.box({-width - .08f, -1, -depth - .08f}, {width + .08f, .45f, depth + .08f});

  builder.stuff = Stuff::Plaster;
  builder.tint = mixed({1, .97f, .90f, 1}, {.98f, .90f, .80f, 1}, seed);
  builder.repeats = 0.4f;
  for (float side : {1.f, -1.f}) {
    float x = size.x * side, z = size.z * side;
    builder.face({
        {-x, .45f, z},
        {x,  .45f, z},
        {x,  wall, z},
        {-x, wall, z}
    });
    builder.face({
        {x, .45f,  z },
        {x, .45f,  -z},
        {x, wall,  -z},
        {x, ridge, 0 },
        {x, wall,  z }
    });
  }
  builder.tint = {};

  builder.stuff = Stuff::Planks;
  builder.repeats = 0.9f;
  builder.tint = {.74f, .62f, .52f, 1};
  constexpr float kBeam = 0.09f;
  for (float x : {-width, width})
    for (float z : {-depth, depth})
      builder.box({x - kBeam, .45f, z - kBeam}, {x + kBeam, wall - .14f, z + kBeam});
  for (float z : {-depth, depth})
    builder.box({-width, wall - .30f, z - kBeam}, {width, wall - .14f, z + kBeam});
  for (float x : {-width, width}) {
    builder.box({x - kBeam, wall - .30f, -depth}, {x + kBeam, wall - .14f, depth});
    builder.box({x - kBeam, wall, -kBeam}, {x + kBeam, ridge - .1f, kBeam});
  }
  builder.box({-width * .08f, .45f, depth}, {width * -.02f, wall - .14f, depth + .06f});

  // The door, two windows with their frames, and the light behind the glass
  float door = -width * 0.52f;
  builder.box({door - .50f, .45f, depth}, {door + .50f, 2.0f, depth + .05f});
  builder.stuff = Stuff::Plaster;
  builder.tint = mixed({.42f, .66f, .66f, 1}, {.80f, .42f, .36f, 1}, seed + 3);
  builder.box({door - .40f, .45f, depth}, {door + .40f, 1.92f, depth + .08f});
  builder.stuff = Stuff::Planks;
  builder.tint = {.92f, .88f, .80f, 1};
  builder.box({door - .52f, .2f, depth}, {door + .52f, .45f, depth + .5f});
  auto window = [&](float x) {
    builder.tint = {.95f, .90f, .82f, 1};
    builder.box({x - .40f, 1.02f, depth}, {x + .40f, 1.86f, depth + .08f});
    builder.stuff = Stuff::Cloth;
    builder.tint = {.55f, .72f, .86f, 1};
    for (float pane : {-.17f, .17f})
      builder.face({x + pane - .14f, 1.12f, depth + .09f}, {.28f, 0, 0}, {0, .64f, 0});
    builder.stuff = Stuff::Leaves;
    builder.tint = {1, .80f, .78f, 1};
    builder.blob({x, 1.0f, depth + .16f}, {.40f, .12f, .12f}, .3f, seed);
    builder.stuff = Stuff::Planks;
  };
  window(width * 0.28f);
  window(width * 0.74f);

  builder.stuff = random(seed, 4) > 0.65f ? Stuff::Thatch : Stuff::Roof;
  builder.tint = mixed({1, .96f, .92f, 1}, {.80f, .90f, 1, 1}, seed + 5);
  builder.repeats = 0.42f;
  float slope = (ridge - wall) / depth, low = wall - over * slope;
  float x = width + over, z = depth + over, thick = .16f;
  for (float side : {1.f, -1.f}) {
    builder.face({
        {-x * side, low,   z * side},
        {x * side,  low,   z * side},
        {x * side,  ridge, 0       },
        {-x * side, ridge, 0       }
    });
    builder.face({
        {x * side,  low - thick,   z * side},
        {-x * side, low - thick,   z * side},
        {-x * side, ridge - thick, 0       },
        {x * side,  ridge - thick, 0       }
    });
    builder.face({
        {-x * side, low - thick, z * side},
        {x * side,  low - thick, z * side},
        {x * side,  low,         z * side},
        {-x * side, low,         z * side}
    });
    for (float end : {1.f, -1.f})
      builder.face({
          {x * end, low - thick,   z * side * end},
          {x * end, ridge - thick, 0             },
          {x * end, ridge,         0             },
          {x * end, low,           z * side * end}
      });
  }
  builder.stuff = Stuff::Wall;
  builder.tint = {.95f, .86f, .80f, 1};
  builder.repeats = 0.8f;
  builder.box({width * .45f, wall, -depth * .55f},
              {width * .45f + .55f, ridge + .55f, -depth * .55f + .55f});
  builder.tint = {};
}

void addWindmill(Builder& builder) {
  builder.stuff = Stuff::Wall;
  builder.tint = {};
  builder.repeats = 0.4f;
  builder.lathe(
      {
          {-1,   2.05f},
          {1.4f, 1.85f}
  },
      12);
  builder.stuff = Stuff::Plaster;
  builder.lathe(
      {
          {1.4f, 1.75f},
          {5.4f, 1.25f}
  },
      12);
  builder.stuff = Stuff::Planks;
  builder.tint = {.80f, .68f, .56f, 1};
  builder.lathe(
      {
          {1.34f, 1.95f},
          {1.36f, 2.0f },
          {1.55f, 2.0f },
          {1.56f, 1.7f }
  },
      12);
  builder.box({-.45f, -.2f, 1.6f}, {.45f, 1.3f, 2.06f});
  builder.stuff = Stuff::Roof;
  builder.tint = {};
  builder.lathe(
      {
          {5.25f, 1.1f },
          {5.3f,  1.65f},
          {7.1f,  .12f },
          {7.4f,  0    }
  },
      12);

  builder.stuff = Stuff::Planks;
  builder.tint = {.72f, .60f, .50f, 1};
  builder.repeats = 0.9f;
  within(builder, Matrix4::translation({0, 5.0f, 1.85f}), [&] {
    builder.moving(turning({0, 0, 1}, 14), [&] {
      builder.box({-.16f, -.16f, -.9f}, {.16f, .16f, .12f});
      for (float turn : {0.f, 90.f, 180.f, 270.f}) {
        auto arm = [&](float x, float y) {
          return Quaternion::about({0, 0, 1}, turn) * Vector3{x, y, 0};
        };
        auto bar = [&](float left, float right, float low, float high, float front) {
          Vector3 out{0, 0, front};
          Vector3 a = arm(left, low) + out, b = arm(right, low) + out, c = arm(right, high) + out,
                  d = arm(left, high) + out;
          builder.face({a, b, c, d});
          builder.face({d, c, b, a});
        };
        builder.tint = {.72f, .60f, .50f, 1};
        bar(-.06f, .06f, 0, 4.1f, .02f);
        for (int i = 0; i < 7; ++i)
          bar(.06f, .78f, 1.0f + float(i) * .5f, 1.06f + float(i) * .5f, .02f);
        builder.tint = {1, .97f, .90f, 1};
        bar(.06f, .74f, .95f, 4.05f, 0);
      }
    });
  });
  builder.tint = {};
}

void addFlag(Builder& builder, Color color) {
  builder.stuff = Stuff::Planks;
  builder.tint = {.86f, .78f, .70f, 1};
  builder.repeats = 0.8f;
  builder.lathe(
      {
          {-.3f, .07f},
          {4.2f, .05f},
          {4.3f, .1f },
          {4.4f, 0   }
  },
      6);
  // Each strip hangs on the one before it, so the cloth waves.
  builder.stuff = Stuff::Cloth;
  builder.tint = color;
  constexpr float kWide = .45f;
  for (int strip = 0; strip < 4; ++strip) {
    float x = .05f + float(strip) * kWide;
    std::vector<SceneModel::Key> keys;
    for (int step = 0; step <= 8; ++step) {
      float phase = float(step) / 8 * 2 * kPi, lag = float(strip) * 0.9f;
      auto edge = [&](float at) { return std::sin(phase - at) * 0.11f * at; };
      float near = edge(lag), far = edge(lag + 0.9f);
      keys.push_back({
          float(step) * .3f,
          {0, 0, near},
          Quaternion::about({0, 1, 0   },
            -degrees(std::atan2(far - near, kWide)))
      });
    }
    within(builder, Matrix4::translation({x, 3.4f, 0}), [&] {
      builder.moving(std::move(keys), [&] {
        constexpr Vector3 kAlong{kWide + .02f, 0, 0}, kUp{0, 1.2f, 0};
        builder.face({0, -.6f, 0}, kAlong, kUp);
        builder.face({kWide + .02f, -.6f, 0}, -kAlong, kUp);
      });
    });
  }
  builder.tint = {};
}

void addFence(Builder& builder, float length) {
  builder.stuff = Stuff::Planks;
  builder.tint = {.92f, .84f, .74f, 1};
  builder.repeats = 0.9f;
  int posts = std::max(2, int(length / 1.2f) + 1);
  for (int i = 0; i < posts; ++i) {
    float x = length * float(i) / float(posts - 1);
    builder.box({x - .07f, -.4f, -.07f}, {x + .07f, .95f, .07f});
  }
  for (float y : {.38f, .72f}) builder.box({0, y - .06f, -.04f}, {length, y + .06f, .04f});
  builder.tint = {};
}

void addLamp(Builder& builder) {
  builder.stuff = Stuff::Planks;
  builder.tint = {.62f, .56f, .56f, 1};
  builder.repeats = 0.8f;
  builder.lathe(
      {
          {-.2f, .16f},
          {.2f,  .1f },
          {2.3f, .06f}
  },
      6);
  builder.lathe(
      {
          {2.85f, .26f},
          {2.88f, .26f},
          {3.1f,  0   }
  },
      6);
  builder.stuff = Stuff::Cloth;
  builder.tint = {1, .93f, .62f, 1};
  builder.lathe(
      {
          {2.3f,  .12f},
          {2.85f, .2f }
  },
      6);
  builder.tint = {};
}

void addWell(Builder& builder) {
  builder.stuff = Stuff::Wall;
  builder.tint = {};
  builder.repeats = 0.7f;
  builder.lathe(
      {
          {-.3f, .95f},
          {.75f, .9f },
          {.8f,  .95f},
          {.82f, .72f},
          {.2f,  .7f }
  },
      12);
  builder.stuff = Stuff::Water;
  builder.lathe(
      {
          {.45f, .7f},
          {.45f, 0  }
  },
      12);
  builder.stuff = Stuff::Planks;
  builder.tint = {.84f, .72f, .60f, 1};
  for (float x : {-.85f, .85f}) builder.box({x - .07f, .6f, -.07f}, {x + .07f, 2.2f, .07f});
  builder.box({-.85f, 1.75f, -.05f}, {.85f, 1.85f, .05f});
  builder.stuff = Stuff::Roof;
  builder.tint = {};
  for (float side : {1.f, -1.f}) {
    float x = 1.2f * side, z = .85f * side;
    builder.face({
        {-x, 2.0f,  z},
        {x,  2.0f,  z},
        {x,  2.65f, 0},
        {-x, 2.65f, 0}
    });
    builder.face({
        {x,  1.98f, z},
        {-x, 1.98f, z},
        {-x, 2.63f, 0},
        {x,  2.63f, 0}
    });
  }
}

}  // namespace morva::sample
