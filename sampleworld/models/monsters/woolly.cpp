/*
 * Builds a ram: a woollen body, a bare face under a woollen cap, two horns and four short legs.
 * Wool is made twice over, by a helper that makes the rings of a loft bulge and by a painter that
 * draws curls. Several parts share one rectangle of the texture, so repainting one of them changes
 * the others too. The motions mix squashing of the whole with turns of the head and feet.
 */
#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {

Creature woolly() {
  enum { Body = Creature::Body, Head, LeftFeet, RightFeet };
  constexpr Color kWool = rgb(0xFFF6EA), kSkin = rgb(0xF2C9A0), kHorn = rgb(0xC99A5A);
  const std::vector<FigureModel::Bone> bones{
      {Body, {0, .20f, .30f}},
      {Body, {.14f, -.12f, 0}},
      {Body, {-.14f, -.12f, 0}},
  };
  Creature creature(.30f, bones);
  // Tufts push the skin out, here and there.
  auto wool = [&](Loft loft) {
    // The first and last rings are left alone so that the ends stay closed. The loft came in as a
    // copy, so the caller's own is not changed.
    for (size_t i = 1; i + 1 < loft.rings.size(); ++i) {
      // Odd rings swell by 8 parts in 100 and even ones shrink by 5, which gives the outline its
      // waves.
      float puff = i % 2 ? 1.08f : .95f;
      loft.rings[i].side *= puff, loft.rings[i].front *= puff, loft.rings[i].back *= puff;
    }
    return loft;
  };
  auto curls = [&](const Spot& spot) {
    float curl =
        std::sin(spot.around * 22 + std::sin(spot.along * 21) * 1.6f) * std::sin(spot.along * 24);
    return lit(curl > .5f ? kWool * Color{.93f, .89f, .92f} : kWool, spot, {.80f, .74f, .84f});
  };
  creature.shape.addPainted(wool(ball({0, .42f, -.02f}, {.36f, .32f, .40f}, Body, 12, 9)),
                            {1, 1, 253, 100}, curls);
  auto head = ball({0, .56f, .36f}, {.19f, .18f, .17f}, Head, 10);
  head.frontShare = .7f;
  creature.shape.addPainted(head, {1, 106, 253, 84}, [&](const Spot& spot) {
    Vector3 at = spot.at - Vector3{0, 0, .36f};
    if (auto eye = eyeAt(at, {.085f, .57f}, .030f, rgb(0x33262E))) return *eye;
    if (mouthAt(at, .485f, .03f)) return rgb(0x8A4A3C);
    return lit(blush(kSkin, at, {.135f, .50f}, .04f), spot, {.86f, .72f, .72f});
  });
  // The cap of wool gets no paint: it points at the body's rectangle and shows the same curls.
  creature.shape.add(wool(ball({0, .70f, .33f}, {.20f, .11f, .17f}, Head, 10, 5)),
                     {1, 1, 253, 100});
  Rect small{1, 194, 120, 56}, horn{128, 194, 120, 56};
  Loft first = ball({.21f, .60f, .33f}, {.085f, .065f, .06f}, Head, 6, 5);
  creature.shape.addPainted(first, horn, [&](const Spot& spot) {
    // Five stripes along the horn, each dark for its first three tenths: at .45 the remainder of
    // 2.25 is .25 and dark, at .5 it is .5 and light.
    return lit(std::fmod(spot.along * 5, 1.f) < .3f ? kHorn * Color{.75f, .7f, .7f} : kHorn, spot);
  });
  creature.shape.add(ball({-.21f, .60f, .33f}, {.085f, .065f, .06f}, Head, 6, 5), horn);
  for (float side : {-1.f, 1.f})
    for (float z : {-.18f, .16f}) {
      // The two lower rings follow the foot's bone and the top one stays with Body, so the leg
      // bends below the wool instead of tearing out of it. Front and hind leg of a side share a
      // bone and swing together.
      Loft leg{
          .rings = {{{side * .15f, 0, z}, .055f, .06f, .055f, side > 0 ? LeftFeet : RightFeet},
                    {{side * .15f, .09f, z}, .058f, .058f, .058f, side > 0 ? LeftFeet : RightFeet},
                    {{side * .14f, .24f, z}, .05f, .05f, .05f, Body}},
          .sides = 6};
      creature.shape.add(leg, small);
      creature.shape.paint(leg, small, [&](const Spot& spot) {
        // The lowest .06 is the hoof. The four legs write the same rectangle in turn.
        return lit(spot.at.y < .06f ? kHorn * Color{.6f, .5f, .5f} : kSkin, spot);
      });
    }
  creature.stand = {
      {0, stretched(1)},
      {10, stretched(1.04f, {}, {{Head, {6, 0, 0}}})},
      {20, stretched(1)},
  };
  Pose left{
      {{LeftFeet, {-28, 0, 0}}, {RightFeet, {28, 0, 0}}, {Head, {4, 0, 4}}},
      {0, .03f, 0},
  };
  Pose right{
      {{LeftFeet, {28, 0, 0}}, {RightFeet, {-28, 0, 0}}, {Head, {4, 0, -4}}},
      {0, .03f, 0},
  };
  creature.walk = {
      {0, left},
      {4, right},
      {8, left},
  };
  // It lowers its head while drawing back, then throws it up as it leaps forward: a butt with the
  // horns.
  creature.attack = {
      {0, stretched(1)},
      {3, stretched(.8f, {0, 0, -.1f}, {{Head, {24, 0, 0}}})},
      {5, stretched(1.1f, {0, .25f, .2f}, {{Head, {-20, 0, 0}}})},
      {10, stretched(1)},
  };
  creature.death = {
      {0, stretched(1)},
      {12, stretched(.7f, {0, -.1f, 0}, {{Head, {30, 0, 0}}})},
  };
  return creature;
}

}  // namespace morva::sample
