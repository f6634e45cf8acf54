/*
 * Adds trees, buildings, boats, sky and other scenery to a Builder. A function sets the stuff and
 * tint with use() and then adds boxes, faces, lathes and blobs in the builder's current place;
 * what moves goes through moving() with a list of keys. Place, stuff, tint and isLit are state of
 * the builder that outlasts a call, so place and isLit are set back after a change. Seeds pick
 * sizes, colors and shapes. Some functions afterwards change the mesh they just made through
 * meshes.back(), which works only before another mesh follows.
 */
#include "sampleworld/models/scenery.h"

#include <utility>

#include "sampleworld/models/noise.h"

namespace morva::sample {
namespace {

constexpr Vector3 kUp{0, 1, 0};

/// Runs `build` with the builder's place moved within it.
void within(Builder& builder, const Matrix4& place, const std::function<void()>& build) {
  // The new place is multiplied on the right, so `place` is measured inside the former one, with
  // its scale and turn. The old value is kept, which lets calls nest.
  Matrix4 before = std::exchange(builder.place, builder.place * place);
  build();
  builder.place = before;
}

/// What is built while it lives is larger by a factor: the measures below are those of dolls'
/// things.
class Enlarged {
 public:
  // Needs a named variable: a temporary would end at once and take the enlargement with it.
  // Factors multiply if the place was already scaled.
  Enlarged(Builder& builder, float factor) : _builder(builder), _before(builder.place) {
    builder.place = builder.place * Matrix4::scaling({factor, factor, factor});
  }
  ~Enlarged() { _builder.place = _before; }

 private:
  Builder& _builder;
  Matrix4 _before;
};

Color gray(float light) { return {light, light, light, 1}; }
Color mixed(Color a, Color b, int seed) { return lerp(a, b, random(seed, 7)); }

/// A whole turn, in so many seconds.
std::vector<SceneModel::Key> turning(Vector3 axis, float seconds) {
  std::vector<SceneModel::Key> keys;
  // Goes in quarters because a turn of 360 degrees is the same orientation as none, so two keys
  // alone would show no movement. For 14 seconds the keys lie at 0, 3.5, 7, 10.5 and 14, and the
  // last matches the first, so the loop has no jump.
  for (float quarter : {0.f, 1.f, 2.f, 3.f, 4.f})
    keys.push_back({seconds * quarter / 4, {}, Quaternion::about(axis, 90 * quarter)});
  return keys;
}

}  // namespace

void addTree(Builder& builder, int seed) {
  Enlarged enlarged(builder, 1.5f);
  float height = 1.8f + random(seed, 1) * 0.8f, width = 1.4f + random(seed, 2) * 0.5f;
  builder.use(Stuff::Bark, .8f);
  // A lathe takes pairs of height and radius from one end of the outline to the other. This trunk
  // starts below 0, so that uneven ground does not bare its foot, and ends inside the leaves.
  builder.lathe(6, {-.3f, .42f, .15f, .27f, height + .5f, .14f});

  Color green = mixed({.92f, 1, .80f, 1}, {1, .96f, .72f, 1}, seed);
  for (int i = 0; i < 3; ++i) {
    bool isTop = i == 2;
    // The two lower balls lie half a turn apart, on opposite sides of the trunk; the third sits in
    // the middle above them.
    float angle = float(i) * kPi + random(seed, 10) * 2 * kPi, out = isTop ? 0 : width * .6f;
    float size = width * (isTop ? 1 : .7f + .16f * random(seed, 20 + i));
    float up = height + (isTop ? 1.1f : .4f + .4f * random(seed, 30 + i));
    builder.use(Stuff::Leaves, .42f, green * gray(isTop ? 1 : .9f));
    builder.blob({std::sin(angle) * out, up, std::cos(angle) * out}, {size, size * .85f, size},
                 .22f, seed * 7 + i);
  }
}

void addFir(Builder& builder, int seed) {
  Enlarged enlarged(builder, 1.6f);
  float height = 4.2f + random(seed, 1) * 1.6f, width = 1.25f + random(seed, 2) * 0.3f;
  builder.use(Stuff::Bark, .8f);
  builder.lathe(5, {-.3f, .3f, 1.1f, .2f});
  for (int layer = 0; layer < 4; ++layer) {
    // The layers overlap. With a height of 5 they begin at .7, 1.6, 2.5 and 3.4 and are about 1.8
    // high, so a layer's tip is hidden in the next one, and the last rises above 5.
    float part = float(layer) / 4, low = .7f + part * (height - 1.4f);
    float radius = width * (1 - part * .72f), top = low + (height - .7f) * .42f;
    builder.use(Stuff::Needles, .5f, gray(.8f + .2f * part));
    // Turns a layer by an angle of its own, so that the seven edges of the layers need not line
    // up.
    within(builder, Matrix4::rotation(Quaternion::about(kUp, 360 * random(seed, 50 + layer))),
           [&] { builder.lathe(7, {low + .16f, radius * .3f, low, radius, top, 0}); });
  }
}

void addOldFir(Builder& builder) {
  builder.use(Stuff::Bark, .8f, gray(.8f));
  builder.lathe(8, {-.3f, .95f, .6f, .6f, 14, .1f});
  for (int layer = 0; layer < 5; ++layer) {
    // The layers begin at 3.8 and go up to 12.2 while their radius shrinks from 3.2 to 1.2. The
    // last tip, at 16.2, covers the trunk's end at 14.
    const float low = 3.8f + 2.1f * float(layer), radius = 3.2f - .5f * float(layer);
    builder.use(Stuff::Needles, .5f, gray(.75f + .06f * float(layer)));
    within(builder, Matrix4::rotation(Quaternion::about(kUp, 40 * float(layer))),
           [&] { builder.lathe(8, {low + .3f, radius * .3f, low, radius, low + 4, 0}); });
  }
  builder.use(Stuff::Cloth, .8f, {1, .8f, .35f, 1});
  // This stays set on the builder, so it must be turned on again below, or whatever is built next
  // would be unlit too.
  builder.isLit = false;
  for (int drop = 0; drop < 9; ++drop) {
    // Winds the drops round the trunk from .9 up to 2.9. Their distance of .56 is close to the
    // bark's radius at these heights, so they are partly sunk in it.
    const float angle = float(drop) * 2.4f, low = .9f + .25f * float(drop);
    builder.blob({std::sin(angle) * .56f, low, std::cos(angle) * .56f}, {.09f, .3f, .09f}, 0, drop);
  }
  builder.isLit = true;
}

void addBush(Builder& builder, int seed) {
  Enlarged enlarged(builder, 1.25f);
  for (int i = 0; i < 2; ++i) {
    // The two balls are 2.6 radians apart, not quite opposite each other, and the seed turns them
    // as a pair.
    float size = .46f + .22f * random(seed, i), angle = float(i) * 2.6f + random(seed, 9) * 6;
    builder.use(Stuff::Leaves, .6f, i ? Color{.88f, .94f, .82f, 1} : Color{.96f, 1, .84f, 1});
    builder.blob({std::sin(angle) * .34f, size * .62f, std::cos(angle) * .34f},
                 {size, size * .85f, size}, .25f, seed * 5 + i);
  }
}

void addRock(Builder& builder, int seed) {
  constexpr float kSmall = .45f;
  builder.use(Stuff::Rock, .4f);
  builder.blob({0, .25f, 0}, {1, .75f, .85f}, .5f, seed);
  // The small stone beside the big one depends on the seed, as does its shape.
  if (random(seed, 2) > .4f)
    builder.blob({.95f, .1f, .3f}, {kSmall, kSmall, kSmall}, .5f, seed + 1);
}

namespace {

/// A roof along x, with its eaves at `low` and beyond the walls.
void addRoof(Builder& builder, float halfLength, float halfWidth, float low, float ridge) {
  constexpr float kThick = .16f;
  Vector3 along{2 * halfLength, 0, 0}, down{0, -kThick, 0};
  for (float side : {1.f, -1.f}) {
    // Both vectors change sign with the side, which keeps the face turned up and outward. For a
    // half width of 1, eaves at 2 and a ridge at 3, the slope is (0, 1, -1) on one side and (0, 1,
    // 1) on the other; both end at z = 0.
    Vector3 eave{-halfLength * side, low, halfWidth * side}, slope{0, ridge - low, -eave.z};
    builder.face(eave, along * side, slope);
    // The underside starts at the other end and runs back, which turns the face downward.
    builder.face(eave + along * side + down, -along * side, slope);
    builder.face(eave + down, along * side, -down);
    for (float end : {1.f, -1.f}) {
      Vector3 corner{halfLength * end, low - kThick, halfWidth * side};
      // The gable edge has to face away from the house. Where side and end differ, the same order
      // of corners would face inward, so it starts from the ridge instead.
      side == end ? builder.face(corner, slope, -down)
                  : builder.face(corner + slope, -slope, -down);
    }
  }
}

// `middle` lies on the surface of a wall that faces +z. Frame and panes stand .08 and .09 in front
// of it, so they do not share a plane and flicker.
void addWindow(Builder& builder, Vector3 middle, int seed) {
  auto [x, y, z] = middle;
  builder.use(Stuff::Planks, .9f, {.95f, .90f, .82f, 1});
  builder.box({x - .4f, y - .42f, z}, {x + .4f, y + .42f, z + .08f});
  builder.use(Stuff::Cloth, .9f, {.55f, .72f, .86f, 1});
  for (float left : {-.31f, .03f})
    builder.face({x + left, y - .32f, z + .09f}, {.28f, 0, 0}, {0, .64f, 0});
  builder.use(Stuff::Leaves, .9f, {1, .80f, .78f, 1});
  builder.blob({x, y - .44f, z + .16f}, {.4f, .12f, .12f}, .3f, seed);
}

}  // namespace

void addHouse(Builder& builder, int seed) {
  Enlarged enlarged(builder, 1.65f);
  float width = 2.2f + .7f * random(seed, 1), depth = 1.8f + .4f * random(seed, 2);
  constexpr float kFloor = .45f, kWall = 2.3f, kRidge = 4.2f, kBeam = .09f, kEaves = .38f;

  builder.use(Stuff::Wall, .5f);
  // The base reaches down to -1, so the house can stand on a slope without a gap beneath it.
  builder.box({-width - .08f, -1, -depth - .08f}, {width + .08f, kFloor, depth + .08f});
  builder.use(Stuff::Plaster, .4f, mixed({1, .97f, .90f, 1}, {.98f, .90f, .80f, 1}, seed));
  // One pass makes a long wall, an end wall and the gable above that; the signs in x and z turn
  // them outward on both passes. The ridge runs along x.
  for (float side : {1.f, -1.f}) {
    float x = width * side, z = depth * side;
    builder.face({-x, kFloor, z}, {2 * x, 0, 0}, {0, kWall - kFloor, 0});
    builder.face({x, kFloor, z}, {0, 0, -2 * z}, {0, kWall - kFloor, 0});
    Vector3 corner{x, kWall, z}, other{x, kWall, -z}, top{x, kRidge, 0};
    builder.face(std::array{corner, other, top});
  }

  builder.use(Stuff::Planks, .9f, {.74f, .62f, .52f, 1});
  constexpr float kTop = kWall - .14f;
  for (float x : {-width, width}) {
    for (float z : {-depth, depth})
      builder.box({x - kBeam, kFloor, z - kBeam}, {x + kBeam, kTop, z + kBeam});
    builder.box({x - kBeam, kTop - .16f, -depth}, {x + kBeam, kTop, depth});
    builder.box({x - kBeam, kTop, -kBeam}, {x + kBeam, kRidge - .1f, kBeam});
  }
  for (float z : {-depth, depth})
    builder.box({-width, kTop - .16f, z - kBeam}, {width, kTop, z + kBeam});
  builder.box({-.16f, kFloor, depth}, {0, kTop, depth + .06f});

  // Door and windows share the front by fractions of the width: at 2.5 the door is at -1.35 and
  // the windows at .7 and 1.85.
  float door = -width * .54f;
  builder.box({door - .5f, kFloor, depth}, {door + .5f, 2, depth + .05f});
  builder.box({door - .52f, .2f, depth}, {door + .52f, kFloor, depth + .5f});
  const Color doors[] = {
      {.36f, .66f, .68f, 1},
      {.86f, .42f, .34f, 1},
      {.56f, .68f, .36f, 1},
  };
  // The remainder is used as an index, so the seed must not be negative.
  builder.use(Stuff::Plaster, .9f, doors[seed % 3]);
  builder.box({door - .4f, kFloor, depth}, {door + .4f, 1.92f, depth + .08f});
  addWindow(builder, {width * .28f, 1.44f, depth}, seed);
  addWindow(builder, {width * .74f, 1.44f, depth}, seed);

  builder.use(Stuff::Wall, .8f, {.95f, .86f, .80f, 1});
  builder.box({width * .45f, kWall, -1.1f}, {width * .45f + .55f, kRidge + .5f, -.55f});
  builder.use(random(seed, 4) > .65f ? Stuff::Thatch : Stuff::Roof, .42f,
              mixed({1, .96f, .92f, 1}, {.80f, .90f, 1, 1}, seed + 5));
  // The eaves are lowered just enough for the roof to pass through the top of the wall. At a depth
  // of 2 the drop is .38 * 1.9 / 2, about .36, so the eaves lie at 1.94 and the roof is at 2.3
  // right above the wall.
  addRoof(builder, width + kEaves, depth + kEaves, kWall - kEaves * (kRidge - kWall) / depth,
          kRidge);
}

void addWindmill(Builder& builder) {
  Enlarged enlarged(builder, 1.6f);
  builder.use(Stuff::Wall, .4f);
  builder.lathe(12, {-1, 2.05f, 1.4f, 1.85f});
  builder.use(Stuff::Plaster, .4f);
  builder.lathe(12, {1.4f, 1.75f, 5.4f, 1.25f});
  builder.use(Stuff::Planks, .6f, {.80f, .68f, .56f, 1});
  builder.lathe(12, {1.34f, 1.95f, 1.36f, 2, 1.55f, 2, 1.56f, 1.7f});
  builder.box({-.45f, -.2f, 1.6f}, {.45f, 1.3f, 2.06f});
  builder.use(Stuff::Roof, .4f);
  builder.lathe(12, {5.25f, 1.1f, 5.3f, 1.65f, 7.1f, .12f, 7.4f, 0});

  const Color wood{.58f, .40f, .27f, 1}, sail{1, .97f, .90f, 1};
  builder.use(Stuff::Cloth, .9f, wood);
  // Built around the origin, with the axle along z, because the turning below goes round that
  // point. The axle reaches back .9, into the tower.
  auto sails = [&] {
    builder.box({-.16f, -.16f, -.9f}, {.16f, .16f, .12f});
    for (float turn : {0.f, 90.f, 180.f, 270.f}) {
      Quaternion arm = Quaternion::about({0, 0, 1}, turn);
      // Adds a thin board twice, the second time from its far end, so that it shows from the front
      // and from behind. The arm's turn applies to corner and edges alike.
      auto board = [&](Vector3 corner, float width, float height) {
        Vector3 along = arm * Vector3{width, 0, 0}, up = arm * Vector3{0, height, 0};
        builder.face(arm * corner, along, up);
        builder.face(arm * corner + along, -along, up);
      };
      builder.tint = wood;
      board({-.06f, 0, .02f}, .12f, 4.1f);
      // Seven battens, from 1 to 4 along the arm. Like the arm they lie .02 in front of the sail,
      // which keeps them visible.
      for (float out = 1; out < 4.1f; out += .5f) board({.06f, out, .02f}, .72f, .06f);
      builder.tint = sail;
      board({.06f, .95f, 0}, .68f, 3.1f);
    }
  };
  within(builder, Matrix4::translation({0, 5, 1.85f}),
         [&] { builder.moving(turning({0, 0, 1}, 14), sails); });
}

namespace {

// A flag is cut into strips. Where two of them meet, the cloth moves up and down and to and fro,
// the more, the farther out it is.
constexpr int kStrips = 9;
constexpr float kStripWidth = .22f;

// Gives the movement of the ten lines that bound nine strips. addFlag() uses them as parts of a
// soft mesh, so line and part numbers must agree. `size` brings the distances to the scale at
// which the cloth is stored.
std::vector<std::vector<SceneModel::Key>> flagWaves(float size) {
  constexpr int kSteps = 12;
  constexpr float kSeconds = 1.9f;
  std::vector<std::vector<SceneModel::Key>> lines(kStrips + 1);
  for (size_t line = 0; line < lines.size(); ++line)
    for (int step = 0; step <= kSteps; ++step) {
      float part = float(step) / kSteps, out = float(line), phase = part * 2 * kPi - out * .75f;
      Vector3 away{0, std::sin(phase - 1.2f) * .014f, std::sin(phase) * .032f};
      lines[line].push_back({kSeconds * part, away * out * size});
    }
  return lines;
}

void addFlagStrip(Builder& builder, int strip, Color color) {
  constexpr float kHigh = 1.2f, kMiddle = kHigh / 2, kHem = .12f;
  // How far a diamond reaches up and down where strips meet, and then the gap of a swallow's tail
  constexpr float kReach[kStrips + 1] = {0, 0, .17f, .34f, .17f, 0, 0, 0, .2f, .42f};
  constexpr int kTail = 7;
  const Color bright{1, .90f, .60f, 1};
  float left = float(strip) * kStripWidth, right = left + kStripWidth;
  auto band = [&](Vector2 start, Vector2 end, Color tint) {
    builder.tint = tint;
    // Corners lie only on the strip's left and right lines. addFlag() relies on this when it works
    // out a vertex's part from its x.
    std::array corners{Vector3{left, start.x, 0}, Vector3{right, end.x, 0},
                       Vector3{right, end.y, 0}, Vector3{left, start.y, 0}};
    builder.face(corners);
    std::ranges::reverse(corners);
    builder.face(corners);
  };
  float near = kReach[strip], far = kReach[strip + 1];
  band({0, kHem}, {0, kHem}, bright);
  band({kHem, kMiddle - near}, {kHem, kMiddle - far}, color);
  // Fills the diamond, which spans strips 1 to 4. From strip 7 on the same reach is left open and
  // forms the tail; where both reaches are 0 there is nothing to fill.
  if (near + far > 0 && strip < kTail)
    band({kMiddle - near, kMiddle + near}, {kMiddle - far, kMiddle + far}, bright);
  band({kMiddle + near, kHigh - kHem}, {kMiddle + far, kHigh - kHem}, color);
  band({kHigh - kHem, kHigh}, {kHigh - kHem, kHigh}, bright);
}

}  // namespace

void addFlag(Builder& builder, Color color) {
  Enlarged enlarged(builder, 1.35f);
  builder.use(Stuff::Planks, .8f, {.86f, .78f, .70f, 1});
  builder.lathe(6, {-.3f, .07f, 4.2f, .05f, 4.3f, .1f, 4.4f, 0});

  builder.use(Stuff::Cloth, .8f);
  within(builder, Matrix4::translation({.05f, 2.9f, 0}), [&] {
    // The single key stands still, for the cloth's movement comes from the parts set below.
    // Nothing else may be built before that, since the cloth is taken as the last mesh.
    builder.moving({{}}, [&] {
      for (int strip = 0; strip < kStrips; ++strip) addFlagStrip(builder, strip, color);
    });
  });
  // Read while `enlarged` still lives, so the 1.35 is included along with the scale of the
  // caller's place.
  float size = Placement::of(builder.place).scale.x;
  auto& cloth = builder.model().meshes.back();
  cloth.parts = flagWaves(size);
  for (auto& vertex : cloth.vertices)
    vertex.part = size_t(std::lround(vertex.at.x / kStripWidth / size));
}

void addFence(Builder& builder, float length) {
  Enlarged enlarged(builder, 1.2f);
  builder.use(Stuff::Planks, .9f, {.92f, .84f, .74f, 1});
  // At least one gap, so a short fence still has two posts and the division below is never by 0. A
  // length of 5 gives 4 gaps and posts 1.25 apart, before the enlargement.
  int gaps = std::max(1, int(length / 1.2f));
  for (int post = 0; post <= gaps; ++post) {
    float x = length * float(post) / float(gaps);
    builder.box({x - .07f, -.4f, -.07f}, {x + .07f, .95f, .07f});
  }
  for (float y : {.38f, .72f}) builder.box({0, y - .06f, -.04f}, {length, y + .06f, .04f});
}

void addLamp(Builder& builder) {
  Enlarged enlarged(builder, 1.35f);
  builder.use(Stuff::Planks, .8f, {.62f, .56f, .56f, 1});
  builder.lathe(6, {-.2f, .16f, .2f, .1f, 2.3f, .06f});
  builder.lathe(6, {2.85f, .26f, 2.88f, .26f, 3.1f, 0});
  builder.use(Stuff::Cloth, .8f, {1, .93f, .62f, 1});
  // The lit part fills the space between the post's end at 2.3 and the cap at 2.85.
  builder.lathe(6, {2.3f, .12f, 2.85f, .2f});
}

void addWell(Builder& builder) {
  Enlarged enlarged(builder, 1.35f);
  builder.use(Stuff::Wall, .7f);
  // The outline climbs the outside, crosses the rim and goes down again inside to .2, which makes
  // the well hollow. The water lies above that lower end, at .45.
  builder.lathe(12, {-.3f, .95f, .75f, .9f, .8f, .95f, .82f, .72f, .2f, .7f});
  builder.use(Stuff::Water, .7f);
  builder.lathe(12, {.45f, .7f, .45f, 0});
  builder.use(Stuff::Planks, .9f, {.84f, .72f, .60f, 1});
  for (float x : {-.85f, .85f}) builder.box({x - .07f, .6f, -.07f}, {x + .07f, 2.2f, .07f});
  builder.box({-.85f, 1.75f, -.05f}, {.85f, 1.85f, .05f});
  builder.use(Stuff::Roof, .7f);
  addRoof(builder, 1.2f, .85f, 2, 2.65f);
}

void addRuin(Builder& builder, int seed) {
  Enlarged enlarged(builder, 1.4f);
  builder.use(Stuff::Wall, .6f, mixed({.96f, .96f, .92f, 1}, {.84f, .92f, .82f, 1}, seed));
  float height = 1.2f + 2.4f * random(seed, 1);
  // Two seeds in three give a column, the third a piece of wall.
  if (seed % 3) {
    builder.box({-.6f, -.4f, -.6f}, {.6f, .3f, .6f});
    // The last point lies lower than the one before it, so the broken top is a shallow hollow.
    builder.lathe(9, {.3f, .42f, height, .36f, height + .12f, .2f, height + .02f, 0});
  } else {
    // Three blocks make a broken outline: with a height of 2 the full length is 1 high, the left
    // part 1.6 and the leftmost piece 2.
    builder.box({-1.5f, -.4f, -.35f}, {1.5f, height * .5f, .35f});
    builder.box({-1.5f, height * .5f, -.33f}, {-.1f, height * .8f, .33f});
    builder.box({-1.5f, height * .8f, -.3f}, {-.9f, height, .3f});
  }
}

void addOldWall(Builder& builder, Vector2 size, int seed) {
  constexpr float kBlock = 1.5f;
  const bool isAlongX = size.x > size.y;
  const float length = std::max(size.x, size.y);
  // Rounds to whole blocks and then stretches them to fit: a length of 7 gives 5 blocks of 1.4.
  // Short walls still get one.
  const int blocks = std::max(1, int(std::lround(length / kBlock)));
  for (int i = 0; i < blocks; ++i) {
    const float from = length * float(i) / float(blocks),
                to = length * float(i + 1) / float(blocks);
    const float high = 1.9f + 1.1f * random(seed, i);
    builder.use(Stuff::Wall, .5f, mixed({.96f, .96f, .92f, 1}, {.70f, .86f, .66f, 1}, seed + i));
    builder.box(isAlongX ? Vector3{from, -1, 0} : Vector3{0, -1, from},
                isAlongX ? Vector3{to, high, size.y} : Vector3{size.x, high, to});
  }
}

void addDeck(Builder& builder, Vector2 size) {
  builder.use(Stuff::Planks, .5f, {.90f, .82f, .72f, 1});
  builder.box({0, -.16f, 0}, {size.x, 0, size.y});
  builder.use(Stuff::Bark, .6f);
  // Pairs of posts stand every 3.5 from .5 on: a deck 8 long has them at .5, 4 and 7.5. They go
  // down 3 below the boards.
  for (float z = .5f; z < size.y; z += 3.5f)
    for (float x : {.1f, size.x - .1f})
      builder.box({x - .12f, -3, z - .12f}, {x + .12f, .5f, z + .12f});
}

void addBridge(Builder& builder, int length, int width, const std::function<float(float)>& height) {
  // The walkway is set in by .9 on both sides, so the width must be more than 1.8.
  const float near = .9f, far = float(width) - .9f;
  // Takes the height at the middle of a board, as a fraction of the length: four boards ask at
  // .125, .375, .625 and .875.
  const auto topAt = [&](int x) { return height((float(x) + .5f) / float(length)); };
  for (int x = 0; x < length; ++x) {
    const float left = float(x), right = left + 1, top = topAt(x);
    builder.use(Stuff::Planks, .5f, gray(x % 2 ? .86f : .94f));
    builder.box({left + .03f, top - .2f, near}, {right - .03f, top, far});
    // The last board has no next one and is compared with itself.
    const float next = topAt(std::min(x + 1, length - 1));  // rails and beams know no steps
    // std::minmax returns references, so both arguments must be variables that live on; a call
    // written in place of `next` would leave one dangling.
    const auto [low, high] = std::minmax(top, next);
    builder.use(Stuff::Planks, .9f, {.95f, .55f, .42f, 1});
    for (float z : {near, far}) {
      // Spans both heights, so the pieces of rail join across a step: for tops of 1 and 1.2 it
      // runs from 1.8 to 2.12.
      builder.box({left, low + .8f, z - .07f}, {right, high + .92f, z + .07f});
      builder.box({left, low - .35f, z - .09f}, {right, high - .02f, z + .09f});
      if (x % 2) builder.box({left, top - .2f, z - .07f}, {left + .14f, top + .8f, z + .07f});
    }
  }
}

void addBoat(Builder& builder, int seed) {
  const Color hulls[] = {
      {.94f, .48f, .38f, 1},
      {.42f, .64f, .84f, 1},
      {.98f, .84f, .46f, 1},
  };
  const SceneModel::Key low{}, high{1.6f, {0, .12f, 0}, Quaternion::about({0, 0, 1}, 3)};
  builder.use(Stuff::Plaster, .7f, hulls[seed % 3]);
  // Hull and sail are separate movements with the same keys. Change them together, or the sail
  // will drift off the mast. The last key is the rest position again, so the rocking does not
  // jump.
  builder.moving({low, high, {3.2f, {}, {}}}, [&] {
    constexpr float kLong = 2.6f, kWide = .9f, kBow = 3.9f;
    for (float side : {1.f, -1.f}) {
      const Vector3 stern{-kLong * side, -.3f, kWide * side}, along{2 * kLong * side, 0, 0};
      builder.face(stern, along, {0, .9f, .25f * side});
      builder.face(stern + along + Vector3{0, .9f, .25f * side}, -along, {0, -.9f, -.25f * side});
      const Vector3 shoulder{kLong, -.3f, kWide * side}, up{0, .9f, .25f * side}, bow{kBow, .9f, 0};
      // Runs once with false and once with true on either side, so the bow gets both orders of
      // corners and shows from inside and outside.
      for (bool isInside : {side < 0, side > 0}) {
        std::array corners{shoulder, bow, shoulder + up};
        if (isInside) std::ranges::reverse(corners);
        builder.face(corners);
      }
    }
    builder.box({-kLong - .1f, -.3f, -kWide - .2f}, {-kLong, .65f, kWide + .2f});
    builder.box({-kLong, -.2f, -kWide}, {kLong, 0, kWide});
    builder.box({.5f, 0, -.07f}, {.64f, 4.6f, .07f});
    builder.box({-1.9f, 1.1f, -.05f}, {.5f, 1.2f, .05f});
  });
  builder.use(Stuff::Cloth, .5f, {1, .97f, .90f, 1});
  builder.moving({low, high, {3.2f, {}, {}}}, [&] {
    const std::array sail{Vector3{.5f, 1.25f, 0}, Vector3{.5f, 4.5f, 0}, Vector3{-1.9f, 1.25f, 0}};
    builder.face(sail);
    // The same corners backwards, for the other side of the sail.
    builder.face(std::array{sail[2], sail[1], sail[0]});
  });
}

void addLighthouse(Builder& builder) {
  builder.use(Stuff::Wall, .4f);
  builder.lathe(14, {-3, 3.4f, .6f, 3});
  constexpr float kBand = 2.6f;
  for (int band = 0; band < 5; ++band) {
    // A band ends .22 narrower than it starts, just where the next begins: 2.4 to 2.18, then 2.18
    // to 1.96. This leaves no ledge between the colors.
    const float low = .6f + float(band) * kBand, wide = 2.4f - float(band) * .22f;
    builder.use(Stuff::Plaster, .4f, band % 2 ? Color{.90f, .42f, .36f, 1} : gray(1));
    builder.lathe(14, {low, wide, low + kBand, wide - .22f});
  }
  // The 5 is the number of bands in the loop above; if that changes, the top must follow.
  constexpr float kTop = .6f + 5 * kBand;
  builder.use(Stuff::Planks, .7f, {.62f, .56f, .56f, 1});
  builder.lathe(14, {kTop, 1.9f, kTop + .25f, 1.9f, kTop + .26f, 1});
  builder.use(Stuff::Cloth, .8f, {1, .93f, .62f, 1});
  builder.lathe(10, {kTop + .25f, .9f, kTop + 1.8f, .9f});
  builder.use(Stuff::Roof, .6f);
  builder.lathe(10, {kTop + 1.8f, 1.4f, kTop + 3.2f, 0});
}

void addSky(Builder& builder) {
  constexpr float kRadius = 90;
  builder.use(Stuff::Sky, 1 / kRadius);
  builder.isLit = false;
  // The outline starts below the horizon at -8 and closes at radius 0 overhead.
  builder.lathe(24, {-8, kRadius, 1, kRadius, 30, kRadius * .94f, 60, kRadius * .7f, 88, 0});
  // The sky is looked at from within, where its faces show their backs, so these must not be
  // dropped. This has to follow the lathe directly, as it changes the last mesh.
  builder.model().meshes.back().bothSides = true;
  builder.isLit = true;
}

void addClouds(Builder& builder, int seed) {
  builder.use(Stuff::Cloth, .02f, {1, 1, 1, .9f});
  // One turn in 15 minutes, around the builder's origin, which therefore belongs in the middle of
  // the scene.
  builder.moving(turning(kUp, 900), [&] {
    for (int cloud = 0; cloud < 9; ++cloud) {
      // Nine steps of .7 radians are almost exactly one turn, so the clouds are spread evenly
      // around the sky.
      float angle = float(cloud) * .7f, far = 66 + 10 * random(seed + cloud, 1);
      Vector3 center{std::sin(angle) * far, 24 + 14 * random(seed + cloud, 2),
                     std::cos(angle) * far};
      for (int part = 0; part < 4; ++part) {
        int lump = seed + cloud * 4 + part;
        // Sets the four lumps at -6.75, -2.25, 2.25 and 6.75. The offset below is at right angles
        // to the direction of the center, so a cloud lies across the view.
        float size = 3 + 3 * random(lump, 3), along = (float(part) - 1.5f) * 4.5f;
        Vector3 at =
            center + Vector3{std::cos(angle) * along, size * .3f, -std::sin(angle) * along};
        builder.blob(at, {size * 1.4f, size * .7f, size * 1.4f}, .15f, lump);
      }
    }
  });
}

void addMotes(Builder& builder, int seed) {
  builder.use(Stuff::Glow, 1);
  builder.isLit = false;
  for (int swarm = 0; swarm < 6; ++swarm) {
    std::vector<SceneModel::Key> keys;
    for (int step = 0; step <= 8; ++step) {
      // Eight steps make one turn, so the last key repeats the first place and the loop of 11.2
      // seconds closes. Adding the swarm's number lets the six start at different points of their
      // path.
      float phase = float(step) / 8 * 2 * kPi + float(swarm);
      keys.push_back({
          float(step) * 1.4f,
          {std::sin(phase), std::sin(phase * 2) * .3f, std::cos(phase) * .6f},
          {},
      });
    }
    builder.moving(std::move(keys), [&] {
      for (int mote = 0; mote < 7; ++mote) {
        int one = seed + swarm * 7 + mote;
        Vector3 at{(random(one, 1) - .5f) * 16, .5f + random(one, 2) * 4, -1 - random(one, 3) * 10};
        float size = .05f + .1f * random(one, 4);
        builder.sign(at, size);
      }
    });
    // Has to stay inside the loop, right after moving(), so that it reaches the mesh of this
    // swarm.
    builder.model().meshes.back().blend = SceneModel::Blend::Add;
  }
  builder.isLit = true;
}

}  // namespace morva::sample
