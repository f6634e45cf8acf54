/*
 * Builds a living stone with two loose arms and no legs. One painter makes the rock for the body
 * and the arms, and the body's painter lays the face over it, falling back to plain stone where no
 * feature is. The motions lean, swing and finally flatten the whole.
 */
#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {

Creature pebble() {
  enum { Body = Creature::Body, LeftArm, RightArm };
  constexpr Color kStone = rgb(0x9A9CA6), kMoss = rgb(0x7FA858), kGlow = rgb(0xFFD66A);
  const std::vector<FigureModel::Bone> bones{
      {Body, {.40f, .10f, .05f}},
      {Body, {-.40f, .10f, .05f}},
  };
  Creature creature(.42f, bones);
  auto stone = [&](const Spot& spot) {
    // The product of the two waves passes .82 only where both are near a peak or both near a
    // trough, which leaves small, scattered marks.
    float crack = std::sin(spot.at.x * 23 + std::sin(spot.at.y * 17) * 2) *
                  std::sin(spot.at.y * 19 + spot.at.z * 13);
    // The moss line wavers by .035 about .74, so it lies between .705 and .775.
    bool moss = spot.at.y + std::sin(spot.around * 17) * .035f > .74f;
    Color color = moss ? kMoss : crack > .82f ? kStone * Color{.72f, .70f, .76f} : kStone;
    return lit(color, spot);
  };
  auto body = ball({0, .46f, 0}, {.44f, .43f, .38f}, Body, 8, 6);  // few sides: a stone has edges
  body.frontShare = .66f;
  creature.shape.addPainted(body, {1, 1, 253, 160}, [&](const Spot& spot) {
    // Measures from the eye's middle in units of its half width and half height; the absolute
    // value serves both eyes at once. Below 1 is glow, from 1 to 1.5 the dark socket: at height
    // .57 straight above the middle it is .04 / .034, about 1.18, thus socket.
    Vector2 from{(std::abs(spot.at.x) - .135f) / .062f, (spot.at.y - .53f) / .034f};
    if (spot.at.z > 0 && length(from) < 1) return kGlow;
    if (spot.at.z > 0 && length(from) < 1.5f) return kStone * Color{.38f, .36f, .44f};
    if (mouthAt(spot.at, .38f, .07f)) return kStone * Color{.4f, .38f, .46f};
    return stone(spot);
  });
  Rect arm{1, 168, 253, 84};
  auto left = ball({.50f, .44f, .10f}, {.15f, .20f, .16f}, LeftArm, 6, 5);
  auto right = ball({-.50f, .44f, .10f}, {.15f, .20f, .16f}, RightArm, 6, 5);
  creature.shape.addPainted(left, arm, stone);
  // The right arm shows the picture painted for the left one.
  creature.shape.add(right, arm);
  creature.stand = {
      {0, {}},
      {10, {{{LeftArm, {0, 0, 6}}, {RightArm, {0, 0, -6}}}, {0, .03f, 0}}},
      {20, {}},
  };
  Pose leanLeft{
      {{Body, {4, 0, 12}}, {LeftArm, {-30, 0, 0}}, {RightArm, {26, 0, 0}}},
      {.06f, .05f, 0},
  };
  Pose leanRight{
      {{Body, {4, 0, -12}}, {LeftArm, {26, 0, 0}}, {RightArm, {-30, 0, 0}}},
      {-.06f, .05f, 0},
  };
  creature.walk = {
      {0, leanLeft},
      {4, leanRight},
      {8, leanLeft},
  };
  creature.attack = {
      {0, {}},
      {4,
       {{{Body, {-22, 0, 0}}, {LeftArm, {-150, 0, 0}}, {RightArm, {-150, 0, 0}}}, {0, .08f, -.1f}}},
      {6, {{{Body, {34, 0, 0}}, {LeftArm, {-40, 0, 0}}, {RightArm, {-40, 0, 0}}}, {0, .02f, .3f}}},
      {10, {}},
  };
  // The last two poses also scale the body, wider and lower, while it sinks: the stone crumbles
  // into a heap instead of falling over.
  creature.death = {
      {0, {}},
      {4, {{{Body, {0, 0, 8}}}, {0, .04f, 0}}},
      {8, {{{LeftArm, {0, 0, -60}}, {RightArm, {0, 0, 60}}}, {0, -.12f, 0}, {1.1f, .7f, 1.1f}}},
      {12, {{{LeftArm, {0, 0, -70}}, {RightArm, {0, 0, 70}}}, {0, -.2f, 0}, {1.2f, .5f, 1.2f}}},
  };
  return creature;
}

}  // namespace morva::sample
