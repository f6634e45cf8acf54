/*
 * Builds a mushroom from two lofts, a stem that carries the face and a cap with dots, on just two
 * bones. With no legs to move, it shows life by being squashed and stretched: the poses change its
 * size, lift it and tilt the cap. The skin is laid out and painted first, and the keyed motions
 * are set on the finished shape.
 */
#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {

Creature mushroom() {
  enum { Body = Creature::Body, Cap };
  constexpr Color kCap = rgb(0xD8503C), kDots = rgb(0xFFF1D6), kStem = rgb(0xF6E4C4);
  const std::vector<FigureModel::Bone> bones{{Body, {0, .42f, 0}}};
  Creature creature(.06f, bones);
  // The topmost ring hangs on the Cap bone while the others follow Body, so the stem bends along
  // when the cap tilts and no gap opens between them.
  Loft stem{.rings = {{{0, 0, 0}, .20f, .18f, .18f, Body},
                      {{0, .06f, 0}, .27f, .25f, .25f, Body},
                      {{0, .25f, 0}, .27f, .25f, .25f, Body},
                      {{0, .44f, 0}, .22f, .21f, .21f, Body},
                      {{0, .52f, 0}, .20f, .18f, .18f, Cap}},
            .sides = 12,
            .frontShare = .7f};
  creature.shape.addPainted(stem, {1, 1, 253, 120}, [&](const Spot& spot) {
    if (auto eye = eyeAt(spot.at, {.095f, .29f}, .036f, rgb(0x3A2A2C))) return *eye;
    if (mouthAt(spot.at, .20f, .035f)) return rgb(0x8A3A34);
    return lit(blush(kStem, spot.at, {.165f, .21f}, .05f), spot, {.86f, .74f, .72f});
  });
  Loft cap{.rings = {{{0, .46f, 0}, .20f, .18f, .18f, Cap},
                     {{0, .44f, 0}, .46f, .44f, .44f, Cap},
                     {{0, .54f, 0}, .50f, .48f, .48f, Cap},
                     {{0, .70f, 0}, .42f, .40f, .40f, Cap},
                     {{0, .82f, 0}, .25f, .24f, .24f, Cap},
                     {{0, .87f, 0}, .01f, .01f, .01f, Cap}},
           .sides = 14};
  creature.shape.addPainted(cap, {1, 128, 253, 124}, [&](const Spot& spot) {
    // The first rings form the underside, which has the stem's colour in shade and no dots.
    if (spot.along < .2f) return kStem * Color{.78f, .66f, .66f};
    // Dots in two rows, the upper ones between the lower ones.
    float row = spot.at.y > .66f ? 1.f : 0.f, count = row > 0 ? 4.f : 7.f;
    // Splits the row into equal cells and measures from the middle of each. At the front, where
    // around is 0, the upper row gives .5 - .5 = 0, a dot's centre, and the lower one 0 - .5, the
    // gap between two dots. The 10 keeps the number positive, as fmod would otherwise return
    // negative remainders.
    float around = std::fmod(spot.around * count / 2 + 10 + row * .5f, 1.f) - .5f;
    float up = (spot.at.y - (row > 0 ? .745f : .565f)) / .058f;
    float across = around * (row > 0 ? 6.f : 5.f);
    return lit(length(Vector2{across, up}) < 1 ? kDots : kCap, spot);
  });
  creature.stand = {
      {0, stretched(1)},
      {10, stretched(.94f, {}, {{Cap, {4, 0, 0}}})},
      {20, stretched(1)},
  };
  // A hop: squashed on the ground at 0 and 8, highest at 4, and stretched on the way up and down.
  creature.walk = {
      {0, stretched(.84f)},
      {2, stretched(1.14f, {0, .10f, 0}, {{Cap, {-8, 0, 6}}})},
      {4, stretched(1.05f, {0, .22f, 0})},
      {6, stretched(1.12f, {0, .08f, 0}, {{Cap, {8, 0, -6}}})},
      {8, stretched(.84f)},
  };
  creature.attack = {
      {0, stretched(1)},
      {3, stretched(.72f, {0, 0, -.12f}, {{Body, {-14, 0, 0}}})},
      {5, stretched(1.16f, {0, .16f, .45f}, {{Body, {38, 0, 0}}})},
      {7, stretched(.9f, {0, 0, .2f})},
      {10, stretched(1)},
  };
  creature.death = {
      {0, stretched(1)},
      {4, stretched(1.1f, {0, .2f, -.2f}, {{Body, {-40, 0, 0}}})},
      {8, {{{Body, {-96, 0, 0}}, {Cap, {-10, 0, 0}}}, {0, .22f, -.5f}}},
      {12, {{{Body, {-90, 0, 0}}}, {0, .2f, -.5f}}},
  };
  return creature;
}

}  // namespace morva::sample
