/*
 * Builds one large creature in three steps: a skeleton, loft shapes tied to its bones and painted
 * into one shared texture, and key poses for each motion. Shapes are placed in the figure's
 * coordinates, not relative to their bones. The painters look at the same coordinates, so moving a
 * part means moving the numbers in its painter too.
 */
#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {

/// A giant of boulders that woke under the meadow.
Creature colossus() {
  enum { Body = Creature::Body, Head, LeftArm, RightArm, LeftLeg, RightLeg };
  constexpr Color kStone = rgb(0x8C8A94), kMoss = rgb(0x6F9C4C), kGlow = rgb(0xFF9A3C);
  // The order must follow the enumeration: Root and Body are put in front, so the first entry here
  // becomes bone 2, Head. Places are relative to the parent; with Body at height 2 the head turns
  // around 3.35.
  const std::vector<FigureModel::Bone> bones{
      {Body, {0, 1.35f, .1f}},  {Body, {1.45f, .85f, 0}},  {Body, {-1.45f, .85f, 0}},
      {Body, {.6f, -1.05f, 0}}, {Body, {-.6f, -1.05f, 0}},
  };
  Creature creature(2, bones);
  auto stone = [&](const Spot& spot) {
    const float crack = std::sin(spot.at.x * 6 + std::sin(spot.at.y * 5) * 2) *
                        std::sin(spot.at.y * 5 + spot.at.z * 4);
    // Moss grows where the surface faces up; the sine moves the limit between .42 and .82, so its
    // border is ragged. Moss is tested before cracks and covers them.
    const bool isMossy = spot.normal.y + std::sin(spot.at.x * 5) * .2f > .62f;
    return lit(isMossy ? kMoss : crack > .8f ? kStone * Color{.7f, .68f, .74f} : kStone, spot);
  };
  creature.shape.addPainted(ball({0, 2.3f, 0}, {1.45f, 1.25f, 1.1f}, Body, 8, 6), {1, 1, 253, 100},
                            [&](const Spot& spot) {
                              const Vector2 heart{spot.at.x, spot.at.y - 2.35f};
                              const bool glows = spot.at.z > 0 && length(heart) < .3f;
                              return glows ? kGlow : stone(spot);
                            });
  auto head = ball({0, 3.75f, .2f}, {.72f, .6f, .62f}, Head, 8, 6);
  head.frontShare = .66f;
  creature.shape.addPainted(head, {1, 103, 253, 60}, [&](const Spot& spot) {
    // Measured in half widths and half heights of an eye, so length < 1 is an ellipse; abs makes
    // the one test serve both eyes. The glow skips lit and stays unshaded.
    const Vector2 eye{(std::abs(spot.at.x) - .26f) / .13f, (spot.at.y - 3.8f) / .07f};
    return spot.at.z > 0 && length(eye) < 1 ? kGlow : stone(spot);
  });
  const Rect arm{1, 165, 124, 88}, leg{128, 165, 124, 88};
  for (float side : {1.f, -1.f}) {
    const int hand = side > 0 ? LeftArm : RightArm, foot = side > 0 ? LeftLeg : RightLeg;
    const Loft limb{.rings = {{{side * 1.5f, 3.0f, 0}, .1f, .1f, .1f, hand},
                              {{side * 1.65f, 2.8f, 0}, .5f, .5f, .5f, hand},
                              {{side * 1.85f, 1.9f, .1f}, .38f, .38f, .38f, hand},
                              {{side * 1.9f, 1.1f, .2f}, .62f, .6f, .6f, hand},
                              {{side * 1.9f, .6f, .2f}, .1f, .1f, .1f, hand}},
                    .sides = 7};
    const auto stump = ball({side * .62f, .55f, .1f}, {.5f, .6f, .58f}, foot, 7, 5);
    creature.shape.add(limb, arm);
    creature.shape.add(stump, leg);
    // Both sides share the rectangles `arm` and `leg`, so one painting is enough, done with the
    // coordinates of the left limb.
    if (side > 0) creature.shape.paint(limb, arm, stone), creature.shape.paint(stump, leg, stone);
  }
  creature.stand = {
      {0, {}},
      {10, {{{LeftArm, {0, 0, 4}}, {RightArm, {0, 0, -4}}, {Head, {4, 0, 0}}}, {0, .07f, 0}}},
      {20, {}},
  };
  // Each arm swings against the leg of its own side. `right` mirrors this pose, and the walk ends
  // on the pose it began with, so it can repeat without a jump.
  const Pose left{{{Body, {0, 0, 4}},
                   {LeftLeg, {-24, 0, 0}},
                   {RightLeg, {20, 0, 0}},
                   {LeftArm, {18, 0, 0}},
                   {RightArm, {-18, 0, 0}}}};
  const Pose right{{{Body, {0, 0, -4}},
                    {LeftLeg, {20, 0, 0}},
                    {RightLeg, {-24, 0, 0}},
                    {LeftArm, {-18, 0, 0}},
                    {RightArm, {18, 0, 0}}}};
  creature.walk = {{0, left}, {4, right}, {8, left}};
  const Pose raised{{{Body, {-10, 0, 0}}, {LeftArm, {-150, 0, 0}}, {RightArm, {-150, 0, 0}}}};
  const Pose struck{{{Body, {24, 0, 0}}, {LeftArm, {-50, 0, 0}}, {RightArm, {-50, 0, 0}}}};
  creature.attack = {{0, {}}, {4, raised}, {6, struck}, {10, {}}};
  // Holds the raised pose from frame 5 to 9 and the struck one from 11 to 16; the blow itself
  // takes two frames, as in the plain attack.
  creature.special = {{0, {}}, {5, raised}, {9, raised}, {11, struck}, {16, struck}, {20, {}}};
  creature.death = {
      {0, {}},
      {5, {{{Body, {12, 0, 0}}, {Head, {20, 0, 0}}}, {0, -.3f, 0}}},
      {12, {{{Body, {70, 0, 0}}, {Head, {24, 0, 0}}}, {0, -1, .6f}}},
  };
  return creature;
}

}  // namespace morva::sample
