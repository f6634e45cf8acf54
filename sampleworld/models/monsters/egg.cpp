/*
 * Makes an egg with a single motion and returns it as three files: model, texture and motion. It
 * builds its two-bone sculpture itself instead of using Creature, so the bone count and the
 * motion's length are written out below and must match the bones and the last moment.
 */
#include "sampleworld/models/monsters/creature.h"
#include "sampleworld/models/monsters/monsters.h"

namespace morva::sample {

/// It rocks harder and harder until it jumps.
Entries eggFiles() {
  enum { Root, Shell };
  constexpr Color kShell = rgb(0xFBF3DF), kSpot = rgb(0x8CC7B5);
  Sculpture egg({{}, {Root, {}}});
  const auto shell = ball({0, .55f, 0}, {.42f, .55f, .42f}, Shell, 12, 9);
  egg.addPainted(shell, {1, 1, 253, 253}, [=](const Spot& spot) {
    const float wave = std::sin(spot.around * 14) * std::sin(spot.along * 17);
    return lit(wave > .55f ? kSpot : kShell, spot);
  });
  std::vector<Moment> moments{{0, {}}};
  // Swings at frames 3, 6 and so on to 24, to alternating sides and 3 degrees wider each time: 3,
  // -6, 9, up to -24.
  for (int i = 1; i <= 8; ++i)
    moments.push_back({i * 3, {{{Shell, {0, 0, float(i % 2 ? i : -i) * 3}}}}});
  moments.push_back({27, {{}, {0, .5f, 0}, {.9f, 1.2f, .9f}}});
  moments.push_back({30, {}});
  return {{"pet/mob_egg.mbac", writeMbac(egg.model(), kFigureUnits)},
          {"pet/mob_egg.bmp", writeBitmap(egg.texture())},
          {"pet/mob_egg.mtra",
           writeMtra({.bones = 2, .actions = {act(30, Shell, moments)}}, kFigureUnits)}};
}

}  // namespace morva::sample
