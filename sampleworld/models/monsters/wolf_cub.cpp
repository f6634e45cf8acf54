/*
 * Builds a wolf cub with a shape and colours of its own but with borrowed motions. Bones, body,
 * head, muzzle, ears, legs and tail are made here; then a whole mouse is built and its four
 * motions are copied. This works because the poses hold turns and moves for numbered bones, not
 * places, so the two animals may differ in size as long as the bones mean the same.
 */
#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {

/// It moves as the mouse does, whose bones it has.
Creature wolfCub() {
  // Head, tail and the two foot bones must keep the mouse's order, or its poses would turn the
  // wrong parts, say the tail in place of the head.
  enum { Body = Creature::Body, Head, Tail, Left, Right };
  constexpr Color kFur = rgb(0x8A93A6), kWhite = rgb(0xF2F0EC), kDark = rgb(0x2B2A33);
  const std::vector<FigureModel::Bone> bones{{Body, {0, .22f, .20f}},
                                             {Body, {0, .06f, -.32f}},
                                             {Body, {.11f, -.12f, 0}},
                                             {Body, {-.11f, -.12f, 0}}};
  Creature creature(.26f, bones);
  creature.shape.addPainted(ball({0, .34f, -.06f}, {.18f, .18f, .33f}, Body), {1, 1, 253, 80},
                            [&](const Spot& spot) {
                              const bool isBelly = spot.at.y < .26f || spot.at.z > .2f;
                              return lit(isBelly ? kWhite : kFur, spot, {.72f, .70f, .80f});
                            });
  auto head = ball({0, .60f, .24f}, {.21f, .185f, .18f}, Head, 12);
  head.frontShare = .7f;
  creature.shape.addPainted(head, {1, 86, 253, 90}, [&](const Spot& spot) {
    const Vector3 at = spot.at - Vector3{0, 0, .24f};
    if (auto eye = eyeAt(at, {.085f, .62f}, .03f, rgb(0xC98A2C))) return *eye;
    // The white rises towards the sides: up to .52 in the middle of the face, but .55 at .1 beside
    // it.
    const bool isCheek = at.z > 0 && at.y < .52f + std::abs(at.x) * .3f;
    return lit(isCheek ? kWhite : kFur, spot, {.78f, .76f, .84f});
  });
  const Rect skin{1, 180, 253, 36}, muzzle{1, 220, 120, 34}, brush{126, 220, 126, 34};
  creature.shape.addPainted(ball({0, .545f, .42f}, {.075f, .06f, .10f}, Head, 8, 6), muzzle,
                            [&](const Spot& spot) {
                              // The nose is the upper part of the muzzle's tip; the muzzle itself
                              // ends at .42 + .10 = .52.
                              const bool isNose = spot.at.z > .485f && spot.at.y > .54f;
                              return isNose ? kDark : lit(kWhite, spot);
                            });
  for (float side : {-1.f, 1.f}) {
    Loft ear{.sides = 5};
    // Each pair is a height and a width. The depth is half the width, which makes the ear flat,
    // and the last ring nearly closes to a point.
    for (auto [up, size] : {Vector2{.71f, .075f}, {.79f, .055f}, {.90f, .004f}})
      ear.rings.push_back({{side * .125f, up, .21f}, size, size * .5f, size * .5f, Head});
    creature.shape.addPainted(ear, skin, plain(kFur));
    for (float z : {.13f, -.24f}) {
      Loft leg{.sides = 6};
      // The first ring is almost a point and lies just under the second, which closes the sole.
      for (auto [up, size] : {Vector2{0, .004f}, {.005f, .055f}, {.05f, .065f}, {.30f, .055f}})
        leg.rings.push_back(
            {{side * .10f, up, z}, size, size, size, (side > 0) == (z > 0) ? Left : Right});
      // The legs are added without paint, since the ears have already filled this rectangle with
      // plain fur.
      creature.shape.add(leg, skin);
    }
  }
  Loft tail{.sides = 6, .axis = {0, 0, -1}, .front = {0, 1, 0}};
  for (auto [z, y, size] :
       {Vector3{-.34f, .38f, .04f}, {-.46f, .44f, .08f}, {-.60f, .52f, .075f}, {-.74f, .60f, .01f}})
    tail.rings.push_back({{0, y, z}, size, size, size, Tail});
  creature.shape.addPainted(
      tail, brush, [&](const Spot& spot) { return lit(spot.at.z < -.62f ? kWhite : kFur, spot); });

  // Later changes to the mouse's motions change the cub's as well.
  const Creature mover = mouse();
  creature.stand = mover.stand, creature.walk = mover.walk;
  creature.attack = mover.attack, creature.death = mover.death;
  return creature;
}

}  // namespace morva::sample
