/*
 * Models a fish as a lofted body with a flat tail fin, paints both by position, and adds one
 * swimming motion. Body and Tail are the places of the two bones in the list given to the
 * sculpture, and rings and keys refer to them by these numbers.
 */
#include "sampleworld/models/fish.h"

#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {

/// It looks along z, and its tail moves to and fro.
Bytes fishFigure(const FishLook& look) {
  enum { Body, Tail };
  const float half = look.length, height = look.height;
  Sculpture shape({{}, {Body, {0, 0, -half * .7f}}}, 256);
  constexpr std::pair<float, float> kProfile[] = {{-.8f, .22f}, {-.4f, .72f}, {0, 1},
                                                  {.45f, .85f}, {.8f, .45f},  {1, .05f}};
  Loft body{.sides = 12, .axis = {0, 0, 1}, .front = {0, 1, 0}};
  for (auto [along, thick] : kProfile) {
    const float high = height * thick;
    // Just the ring at -.8 belongs to Tail, whose bone sits at -.7. The skin between it and the
    // next ring bends as the tail swings.
    body.rings.push_back(
        {{0, 0, half * along}, high * .45f, high, high, along < -.6f ? Tail : Body});
  }
  shape.addPainted(body, {1, 1, 190, 253}, [&](const Spot& spot) {
    const float x = spot.at.z / half, y = spot.at.y / height;
    // x counts in halves of the length and y in heights; height / half brings y to x's measure and
    // keeps the eye round.
    const float eye = length(Vector2{x - .68f, (y - .14f) * height / half});
    if (eye < .045f) return rgb(0x141A24);
    if (eye < .075f) return rgb(0xF4F0E0);
    const bool isStripe = look.stripes && x < .5f && std::sin(x * float(look.stripes) * 6) > .45f;
    return lit(isStripe || y > .1f ? look.back : look.belly, spot);
  });
  const Loft fin{.rings = {{{0, 0, -half * .75f}, .02f, height * .2f, height * .2f, Tail},
                           {{0, 0, -half * 1.25f}, .01f, height * .9f, height * .9f, Tail}},
                 .sides = 6,
                 .axis = {0, 0, 1},
                 .front = {0, 1, 0}};
  shape.addPainted(fin, {194, 1, 60, 253}, plain(look.back));
  const auto turned = [](int frame, float turn) {
    return FigureMotion::Key{frame, Quaternion::about({0, 1, 0}, turn), {}};
  };
  // The last of the 20 frames is 19, and it ends at the turn of frame 0, so the motion can repeat
  // without a jump.
  const FigureMotion swims{
      .bones = 2,
      .actions = {
          {.frames = 20,
           .bones = {{Tail, {turned(0, 0), turned(5, 24), turned(15, -24), turned(19, 0)}}}}}};
  return writeFigureFile(shape, swims);
}

}  // namespace morva::sample
