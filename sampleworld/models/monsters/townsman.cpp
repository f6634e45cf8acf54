/*
 * Builds one figure for all the townspeople and dresses it by trade. The trade picks a row of
 * colours, which the painters of coat, head, hat and sleeves capture, while shape, bones and
 * motions are the same for everybody. Each key of each motion goes through one helper that
 * enlarges the figure, so a pose made without it would make the figure shrink for that moment.
 */
#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {

namespace {

// One row for each trade, in the order of Trade. The row is picked by number without a check, so a
// new trade needs its row here, at the same place, before anything asks for it.
struct Clothes {
  Color coat, trim, hair, hat, band;  // the scarf is like the hat's band
} constexpr kClothes[] = {
    {rgb(0x3F7D8C), rgb(0xF2D9A0), rgb(0x7A4A2C), rgb(0xEBCB7A), rgb(0xC8503C)},
    {rgb(0x2F4470), rgb(0xE8ECF2), rgb(0x8D8D92), rgb(0x3A5488), rgb(0xF0F2F6)},
    {rgb(0xA8323A), rgb(0xF0C860), rgb(0x2E2622), rgb(0x7E2430), rgb(0xF0C860)},
    {rgb(0x6B4A34), rgb(0x3C2C22), rgb(0x1F1B1A), rgb(0x54514F), rgb(0xB86A34)},
    {rgb(0x5C8A4A), rgb(0xF6F2E4), rgb(0xB0642E), rgb(0xF6F2E4), rgb(0x5C8A4A)},
    {rgb(0x6E4A8C), rgb(0xE6D08A), rgb(0xD8B870), rgb(0x4E3468), rgb(0x7CC8C0)},
    {rgb(0x8A7A3C), rgb(0xE8DCB0), rgb(0x5A3A22), rgb(0xE6C878), rgb(0x6E8C3A)},
    {rgb(0xEFEDE4), rgb(0x5FA88C), rgb(0x6E4230), rgb(0xEFEDE4), rgb(0x5FA88C)},
    {rgb(0x28344C), rgb(0xF2B84A), rgb(0xC8C8CC), rgb(0x28344C), rgb(0xF2B84A)},
    {rgb(0x3E5A34), rgb(0x8C5A34), rgb(0x3A2418), rgb(0x5A3E2A), rgb(0xB8443A)},
};

/// As tall as players are.
Pose standing(float up, Vector3 move = {}, std::map<int, Vector3> turns = {}) {
  // The size is enlarged after stretching, so both factors count. The model's 1.33 up to the tip
  // of the hat becomes about 1.70; the move is passed on as it is, not enlarged.
  Pose pose = stretched(up, move, std::move(turns));
  pose.size = pose.size * 1.28f;
  return pose;
}

}  // namespace

/// In a long coat, with a scarf and a hat.
Creature townsman(Trade trade) {
  enum { Body = Creature::Body, Head, LeftArm, RightArm };
  // Bound by position, not by name: the five names must keep the order of the fields in Clothes.
  const auto& [coatColor, trim, hair, hatColor, band] = kClothes[int(trade)];
  constexpr Color kSkin = rgb(0xF3CDA8);
  const std::vector<FigureModel::Bone> bones{
      {Body, {0, .88f, 0}},
      {Body, {.20f, .80f, 0}},
      {Body, {-.20f, .80f, 0}},
  };
  Creature creature(.06f, bones);
  const Loft coat{.rings = {{{0, 0, 0}, .25f, .24f, .24f, Body},
                            {{0, .10f, 0}, .27f, .25f, .25f, Body},
                            {{0, .50f, 0}, .19f, .15f, .16f, Body},
                            {{0, .78f, 0}, .20f, .14f, .15f, Body},
                            {{0, .90f, 0}, .10f, .09f, .09f, Body}},
                  .sides = 14};
  creature.shape.addPainted(coat, {1, 1, 253, 90}, [&](const Spot& spot) {
    // Trim is the hem and a strip .044 wide down the front. It is tested before the scarf, so the
    // strip also runs over the scarf, which is whatever lies above .80.
    const bool isTrim = spot.at.y < .07f || (std::abs(spot.at.x) < .022f && spot.at.z > 0);
    return lit(isTrim ? trim : spot.at.y > .80f ? band : coatColor, spot);
  });
  auto head = ball({0, 1.06f, 0}, {.18f, .19f, .18f}, Head, 14, 9);
  head.frontShare = .7f;
  creature.shape.addPainted(head, {1, 94, 253, 84}, [&](const Spot& spot) {
    // Here it is the height that is shifted, so the face's numbers count from .97: the eyes lie at
    // .97 + .075 = 1.045.
    const Vector3 at = spot.at - Vector3{0, .97f, 0};
    if (auto eye = eyeAt(at, {.065f, .075f}, .026f, rgb(0x3E5A3A))) return *eye;
    if (mouthAt(at, .005f, .03f)) return rgb(0xA0483C);
    // The whole back of the head, and what lies above 1.15, where the hat's brim begins.
    const bool isHair = spot.at.z < .02f || spot.at.y > 1.15f;
    return isHair ? lit(hair, spot) : lit(blush(kSkin, at, {.11f, .03f}, .035f), spot);
  });
  const Rect hat{1, 182, 170, 70}, sleeve{176, 182, 78, 70};
  const Loft straw{.rings = {{{0, 1.15f, 0}, .34f, .33f, .33f, Head},
                             {{0, 1.17f, 0}, .33f, .32f, .32f, Head},
                             {{0, 1.19f, 0}, .18f, .18f, .18f, Head},
                             {{0, 1.30f, 0}, .15f, .15f, .15f, Head},
                             {{0, 1.33f, 0}, .01f, .01f, .01f, Head}},
                   .sides = 16};
  creature.shape.addPainted(straw, hat, [&](const Spot& spot) {
    // The band lies at the foot of the crown, just above the ring at 1.19 where the brim ends.
    const bool isBand = spot.at.y > 1.19f && spot.at.y < 1.225f;
    return lit(isBand ? band : hatColor, spot);
  });
  for (const float side : {1.f, -1.f}) {
    const int bone = side > 0 ? LeftArm : RightArm;
    const Loft arm{.rings = {{{side * .27f, .36f, .04f}, .03f, .04f, .04f, bone},
                             {{side * .27f, .42f, .04f}, .045f, .05f, .05f, bone},
                             {{side * .25f, .62f, .02f}, .06f, .06f, .06f, bone},
                             {{side * .19f, .82f, 0}, .06f, .06f, .06f, bone}},
                   .sides = 8};
    creature.shape.add(arm, sleeve);
    // Both arms paint the same rectangle, so the right one, coming last, leaves the picture that
    // both show. Its colours depend on the place along the arm, where the first .3 from the lower
    // end is the hand.
    creature.shape.paint(arm, sleeve, [&](const Spot& spot) {
      return lit(spot.along < .3f ? kSkin : coatColor, spot);
    });
  }
  creature.stand = {
      {0, standing(1)},
      {6, standing(1.01f, {}, {{Head, {4, 0, 0}}, {RightArm, {0, 0, -8}}})},
      {12, standing(1, {}, {{Head, {0, 12, 0}}})},
      {20, standing(1)},
  };
  // Only the arms swing and the body rises a little: the coat reaches the ground and there are no
  // leg bones.
  creature.walk = {
      {0, standing(1)},
      {4, standing(1.02f, {0, .03f, 0}, {{LeftArm, {30, 0, 0}}, {RightArm, {-30, 0, 0}}})},
      {8, standing(1)},
  };
  // It waves, and bows
  creature.attack = {
      {0, standing(1)},
      {3, standing(1, {}, {{RightArm, {0, 0, -140}}})},
      {6, standing(1, {}, {{RightArm, {0, 0, -115}}})},
      {9, standing(1)},
      {10, standing(1)},
  };
  // Townspeople do not fall: they bend forward by 35 degrees and stand upright again at the last
  // key.
  creature.death = {
      {0, standing(1)},
      {6, standing(1, {}, {{Body, {35, 0, 0}}})},
      {12, standing(1)},
  };
  return creature;
}

}  // namespace morva::sample
