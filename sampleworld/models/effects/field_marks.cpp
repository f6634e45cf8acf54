// What lies or hangs in the field for the player to see: circles that warn, treasures, and the ring
// around a target.
#include "sampleworld/models/acting.h"
#include "sampleworld/models/effects/effects.h"
#include "sampleworld/models/effects/glow.h"
#include "sampleworld/models/scene_file.h"
#include "sampleworld/models/sculpture.h"

namespace morva::sample {
namespace {

/// Of radius 1: the game makes it as large as the attack.
Bytes warningCircle() {
  constexpr int kFrames = 13;
  const auto turned = [](int frame, float yaw, float size) {
    return FigureMotion::Key{frame, Quaternion::euler({0, yaw, 0}), {0, .08f, 0}, sized(size)};
  };
  return glowingFigure(
      rgb(0xFF4632), kFrames,
      {{{Light::Circle, Light::Lying, 1.05f, {turned(0, 0, 1), turned(12, 60, 1)}},
        {Light::Ring, Light::Lying, 1, {turned(0, 0, 1), turned(6, 0, .55f), turned(12, 0, 1)}}}});
}

/// Rocks burst out of the ground, within radius 1.
Bytes groundBlow() {
  constexpr int kFrames = 11, kSparks = 8;
  std::vector<Light> lights{{Light::Ring,
                             Light::Lying,
                             1.1f,
                             {{0, {}, {0, .1f, 0}, sized(.3f)},
                              {4, {}, {0, .1f, 0}, sized(1)},
                              {10, {}, {0, .1f, 0}, sized(.9f)}}}};
  for (int i = 0; i < kSparks; ++i) {
    // Sparks stand 45 degrees apart, by turns at .35 and .75 from the middle, which keeps their
    // places within radius 1.
    const float angle = float(i) * 2 * kPi / kSparks, out = i % 2 ? .75f : .35f;
    const Vector3 at{std::sin(angle) * out, 0, std::cos(angle) * out};
    // i % 3 makes them come up at frames 2, 3 and 4 in turn. Keys go in order of frames, so this
    // one must stay below 8.
    lights.push_back({Light::Spark,
                      Light::Crossed,
                      .7f,
                      {{0, {}, at, sized(0)},
                       {2 + i % 3, {}, at + Vector3{0, .7f, 0}, sized(1)},
                       {8, {}, at + Vector3{0, 1.1f, 0}, sized(.4f)},
                       {10, {}, at + Vector3{0, 1.2f, 0}, sized(0)}}});
  }
  return glowingFigure(rgb(0xFF8A28), kFrames, {lights});
}

/// A chest that wants to be opened: it comes, it waits and it goes in as many frames.
Bytes treasure() {
  // These number the bones in the list given to Sculpture below, so both must keep the same order.
  enum { Root, Box, Lid };
  constexpr int kFrames = 20;
  constexpr Color kWood = rgb(0x9C6236), kGold = rgb(0xFFD25A);
  // The lid's bone sits towards the back, at z -.5, so that turning it about x opens the lid as on
  // a hinge.
  Sculpture chest({{}, {Root, {0, .05f, 0}}, {Box, {0, .85f, -.5f}}});
  const auto boards = [&](const Spot& spot) {
    // Bands lie where x is between .4 and .6 on either side.
    const bool isBand = std::abs(std::abs(spot.at.x) - .5f) < .1f;
    const bool isLock = spot.at.z > 0 && std::abs(spot.at.x) < .14f && spot.at.y > .6f;
    // Boards darken in the lowest .03 of each .24 of height: y = .25 leaves .01, which is in a
    // gap.
    const float gap = std::fmod(spot.at.y, .24f) < .03f ? .7f : 1;
    return lit(isBand || isLock ? kGold : kWood * Color{gap, gap, gap}, spot);
  };
  const auto ring = [](float y, float size, int bone) {
    return Loft::Ring{{0, y, 0}, size * 1.1f, size * .7f, size * .7f, bone};
  };
  chest.addPainted({.rings = {ring(.02f, .1f, Box), ring(.04f, 1, Box), ring(.84f, 1.05f, Box),
                              ring(.85f, .1f, Box)},
                    .sides = 4},
                   {1, 1, 253, 125}, boards);
  chest.addPainted({.rings = {ring(.86f, .1f, Lid), ring(.87f, 1.08f, Lid), ring(1.1f, .95f, Lid),
                              ring(1.25f, .55f, Lid), ring(1.28f, .05f, Lid)},
                    .sides = 4},
                   {1, 128, 253, 125}, boards);
  // The lid turns backwards by `degrees`. `up` moves the whole body, which is Box in the call of
  // act(), and the lid goes along as its child.
  const auto open = [](float degrees, float up = 0) {
    return Pose{{{Lid, {-degrees, 0, 0}}}, {0, up, 0}};
  };
  FigureMotion motion{.bones = int(chest.model().bones.size())};
  // The first action drops from .8 and hops once. The second holds the lid at 60 degrees, so act()
  // leaves Box out of it as a bone at rest. The third lifts the lid twice as it hops.
  for (const auto& moments : {
           std::vector<Moment>{{0, open(0, .8f)}, {6, open(0)}, {9, open(12, .15f)}, {20, open(0)}},
           {{0, open(60)}, {20, open(60)}},
           {{0, open(0)}, {8, open(22, .12f)}, {12, open(4)}, {15, open(18, .06f)}, {20, open(0)}},
       })
    motion.actions.push_back(act(kFrames, Box, moments));
  return writeFigureFile(chest, motion);
}

/// Lies around the feet of whoever is chosen, and turns. The game gives it its colour, and puts it
/// 1.5 above the ground.
Bytes targetRing() {
  constexpr int kSide = 128;
  // Put 1.5 above the ground, the ring comes to lie .35 above it.
  constexpr float kRadius = 1.1f, kDown = 1.15f;
  Picture picture(kSide, kSide, {0, 0, 0, 1});
  for (int y = 0; y < kSide; ++y)
    for (int x = 0; x < kSide; ++x) {
      const Vector2 at{(float(x) + .5f) / (kSide / 2.f) - 1, (float(y) + .5f) / (kSide / 2.f) - 1};
      const float out = length(at), angle = std::atan2(at.y, at.x);
      // Adding a full turn keeps fmod's argument positive. The gaps lie on the four diagonals, .12
      // radians to each side.
      const bool isGap = std::abs(std::fmod(angle + 2 * kPi, kPi / 2) - kPi / 4) < .12f;
      // The line peaks at .86 and ends at .77 and .95; the halo reaches from .6 to 1, so it is
      // gone by the picture's edge. At .86 the two add up to 1.245, hence the cap.
      const float line = std::max(1 - std::abs(out - .86f) / .09f, 0.f);
      const float halo = std::max(1 - std::abs(out - .8f) / .2f, 0.f) * .35f;
      const float light = std::min((isGap ? 0 : line) + halo, 1.f);
      picture.at(x, y) = {light, light, light, 1};
    }
  // Light is added, so the picture's black parts leave what is behind them as it was.
  SceneModel::Mesh mesh{
      .triangles = {0, 1, 2, 0, 2, 3}, .blend = SceneModel::Blend::Add, .bothSides = true};
  for (auto [x, z] : {std::pair(-1.f, -1.f), {-1.f, 1.f}, {1.f, 1.f}, {1.f, -1.f}})
    mesh.vertices.push_back(
        {{x * kRadius, -kDown, z * kRadius}, {(x + 1) / 2, (z + 1) / 2}, {1, 1, 1}});
  // Goes by quarter turns, because 360 degrees is the same as 0, and a single step between them
  // wouldn't turn at all.
  for (int quarter = 0; quarter <= 4; ++quarter)
    mesh.moves.push_back({float(quarter) / 2, {}, Quaternion::euler({0, float(quarter) * 90, 0})});
  return writeScene({.pictures = {picture}, .meshes = {mesh}});
}

}  // namespace

Entries fieldMarkFiles() {
  return {
      {"attack_area_1.d4d", warningCircle()},
      {"attack_pattern_1.d4d", groundBlow()},
      {"effect_7019.d4d", treasure()},
      {"eff_target.d4d", targetRing()},
  };
}

}  // namespace morva::sample
