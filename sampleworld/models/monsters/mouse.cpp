/*
 * Builds a mouse in code: bones first, then skin wrapped round them and painted into rectangles of
 * one texture, then keyed poses for standing, walking, attacking and dying. A painter gets a spot
 * on the skin and returns its colour; the first test that matches wins. The poses name bones by
 * number, and the wolf cub takes these same poses over, so both must number their bones alike.
 */
#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {

Creature mouse() {
  // The names after Body stand for the bones listed below, in the same order; a change to one list
  // needs the same change in the other.
  enum { Body = Creature::Body, Head, Tail, LeftFoot, RightFoot };
  constexpr Color kFur = rgb(0xB99A72), kBelly = rgb(0xF4E6CC), kEar = rgb(0xF0B0A4);
  const std::vector<FigureModel::Bone> bones{
      {Body, {0, .20f, .20f}},
      {Body, {0, .04f, -.30f}},
      {Body, {.14f, -.20f, .06f}},
      {Body, {-.14f, -.20f, .06f}},
  };
  Creature creature(.26f, bones);
  auto fur = [&](const Spot& spot) {
    bool belly = spot.at.z > .10f && std::abs(spot.at.x) < .15f && spot.at.y < .34f;
    return lit(belly ? kBelly : kFur, spot, {.74f, .64f, .70f});
  };
  creature.shape.addPainted(ball({0, .28f, -.04f}, {.27f, .26f, .32f}, Body), {1, 1, 253, 80}, fur);
  auto head = ball({0, .52f, .22f}, {.23f, .21f, .22f}, Head, 12);
  head.frontShare = .7f;
  creature.shape.addPainted(head, {1, 86, 253, 100}, [&](const Spot& spot) {
    // Depth is measured from the head's middle, but heights stay those of the whole model, hence
    // an eye at .55.
    Vector3 at = spot.at - Vector3{0, 0, .22f};
    if (auto eye = eyeAt(at, {.10f, .55f}, .034f, rgb(0x2E2226))) return *eye;
    // Stretching the height by 1.3 flattens the nose: it reaches .026 to each side but .02 up and
    // down.
    if (at.z > 0 && length(Vector2{at.x, (at.y - .49f) * 1.3f}) < .026f) return rgb(0xC0605C);
    if (mouthAt(at, .43f, .03f)) return rgb(0x7A4038);
    Color color = at.z > 0 && at.y < .50f - std::abs(at.x) * .3f ? kBelly : kFur;
    return lit(blush(color, at, {.165f, .46f}, .045f), spot, {.80f, .68f, .70f});
  });
  Rect ear{1, 190, 120, 60}, tail{128, 190, 124, 60};
  for (float side : {-1.f, 1.f}) {
    Loft loft = ball({side * .17f, .76f, .17f}, {.12f, .14f, .03f}, Head, 8, 5);
    creature.shape.add(loft, ear);
    // Both ears show the same rectangle, so painting one of them is enough.
    if (side > 0)
      creature.shape.paint(loft, ear, [&](const Spot& spot) {
        bool inside = std::abs(spot.around) < .32f && spot.along > .12f && spot.along < .85f;
        return lit(inside ? kEar : kFur, spot);
      });
    // The feet have no painter of their own: they borrow the tail's rectangle, which is filled
    // with kEar further down.
    creature.shape.add(
        ball({side * .14f, .05f, .08f}, {.08f, .055f, .12f}, side > 0 ? LeftFoot : RightFoot, 6, 4),
        tail);
  }
  Loft string{.sides = 5, .axis = {0, 0, -1}, .front = {0, 1, 0}};
  for (auto [z, y, size] : {
           Vector3{-.28f, .24f, .035f},
           {-.45f, .22f, .03f},
           {-.62f, .32f, .024f},
           {-.74f, .48f, .012f},
       })
    string.rings.push_back({{0, y, z}, size, size, size, Tail});
  creature.shape.addPainted(string, tail, plain(kEar));

  creature.stand = {
      {0, {{{Tail, {0, 12, 0}}}}},
      {10, {{{Head, {5, 0, 0}}, {Tail, {0, -12, 0}}}, {0, -.012f, 0}}},
      {20, {{{Tail, {0, 12, 0}}}}},
  };
  Pose left{
      {{LeftFoot, {-38, 0, 0}}, {RightFoot, {34, 0, 0}}, {Body, {0, 0, 5}}, {Tail, {0, 24, 0}}},
      {0, .03f, 0},
  };
  Pose right{
      {{LeftFoot, {34, 0, 0}}, {RightFoot, {-38, 0, 0}}, {Body, {0, 0, -5}}, {Tail, {0, -24, 0}}},
      {0, .03f, 0},
  };
  // The last key repeats the first, so one round of steps can follow another without a jump.
  creature.walk = {
      {0, left},
      {4, right},
      {8, left},
  };
  creature.attack = {
      {0, {}},
      {3, {{{Body, {16, 0, 0}}, {Head, {-20, 0, 0}}}, {0, -.06f, -.18f}}},
      {5, {{{Body, {-20, 0, 0}}, {Head, {26, 0, 0}}, {Tail, {-30, 0, 0}}}, {0, .18f, .45f}}},
      {7, {{}, {0, 0, .2f}}},
      {10, {}},
  };
  creature.death = {
      {0, {}},
      {4, {{{Body, {0, 0, 50}}}, {0, .14f, -.1f}}},
      {8, {{{Body, {0, 0, 168}}, {Tail, {0, 40, 0}}}, {0, .06f, -.1f}}},
      {12, {{{Body, {0, 0, 176}}}, {0, .04f, -.1f}}},
  };
  return creature;
}

}  // namespace morva::sample
