/*
 * Makes three hats as lofts fixed to the head bone, each with a painter that picks its colour from
 * the spot's place. Straw and wizard hat join a brim and a crown in one Sculpture, with separate
 * texture areas; the hood is a single shell that has the area to itself. makeHats returns them in
 * a fixed order, so callers can tell them apart by position.
 */
#include "sampleworld/models/person/person.h"
#include "sampleworld/models/person/skeleton.h"

namespace morva::sample {
namespace {

constexpr Color kStraw = rgb(0xEFCF7E), kRibbon = rgb(0xC8483E), kCloth = rgb(0x4A4690),
                kBand = rgb(0xE8C25A), kWool = rgb(0x6F4E7C), kSeam = rgb(0xD9B26A);
constexpr Rect kBrim{1, 1, 125, 60}, kCrown{1, 64, 125, 61};

// Slightly deeper behind than in front: a size of .50 reaches .47 forwards and .53 backwards,
// before back shifts the ring to the rear.
Loft::Ring ring(float y, float size, float back = 0) {
  return {{0, y, -back}, size, size * .94f, size * 1.06f, Head};
}

// Flat and wide, below and above.
Loft brim(float y, float size, float droop) {
  // Runs outwards along the underside, over the rim and back in on top. For y 2.33 and droop .03
  // the rim lies between 2.285 and 2.30, lower than both inner edges.
  return {.rings = {ring(y, .26f), ring(y - droop - .015f, size), ring(y - droop, size + .005f),
                    ring(y + .015f, .27f)},
          .sides = 14};
}

PersonPart strawHat() {
  Sculpture hat(personBones(), 128);
  auto straw = [](const Spot& spot) {
    float weave = std::sin(spot.around * 90) * std::sin(spot.along * 34);
    return lit(weave > .2f ? kStraw : kStraw * Color{.88f, .82f, .80f}, spot);
  };
  hat.addPainted(brim(2.33f, .50f, .03f), kBrim, straw);
  Loft crown{.rings = {ring(2.30f, .295f), ring(2.40f, .295f), ring(2.53f, .265f),
                       ring(2.60f, .20f), ring(2.62f, .01f)},
             .sides = 12};
  hat.addPainted(crown, kCrown, [&](const Spot& spot) {
    return spot.at.y < 2.40f ? lit(kRibbon, spot) : straw(spot);
  });
  return {writeMbac(hat.model(), kPersonUnits), writeBitmap(hat.texture())};
}

/// Four points each, in rows that stand between each other.
bool isStar(const Spot& spot) {
  float row = std::floor(spot.along * 7), shift = std::fmod(row, 2.f) * .5f;
  // Odd rows shift by half a star, and rounding folds x into -.5 to .5 around the nearest one. The
  // sum of roots pinches the sides in, leaving points about .34 wide and .44 high from the centre.
  float x = spot.around * 5 + shift, y = spot.along * 7 - row - .5f;
  x -= std::round(x);
  return std::sqrt(std::abs(x) * 1.3f) + std::sqrt(std::abs(y)) < .66f;
}

PersonPart wizardHat() {
  Sculpture hat(personBones(), 128);
  hat.addPainted(brim(2.31f, .47f, .05f), kBrim, [](const Spot& spot) {
    return lit(std::abs(spot.along - .5f) < .2f ? kBand : kCloth, spot);
  });
  // Its tip has bent back with age.
  Loft crown{.rings = {ring(2.28f, .300f), ring(2.40f, .285f), ring(2.58f, .19f, .02f),
                       ring(2.74f, .12f, .07f), ring(2.86f, .07f, .15f), ring(2.95f, .03f, .24f),
                       ring(2.98f, .002f, .31f)},
             .sides = 12};
  hat.addPainted(crown, kCrown, [](const Spot& spot) {
    return lit(spot.at.y < 2.37f || isStar(spot) ? kBand : kCloth, spot);
  });
  return {writeMbac(hat.model(), kPersonUnits), writeBitmap(hat.texture())};
}

/// It leaves only the face free, and hides the hair.
PersonPart hood() {
  Sculpture hat(personBones(), 128);
  // Set back so far that the face comes through: at y 2.24 the front reaches .335 * .94 - .13,
  // about .185, while the head is .215 deep near there.
  Loft shell{.rings = {ring(1.96f, .20f, .08f), ring(2.06f, .28f, .11f), ring(2.24f, .335f, .13f),
                       ring(2.44f, .325f, .12f), ring(2.58f, .25f, .12f), ring(2.66f, .12f, .16f),
                       ring(2.70f, .005f, .22f)},
             .sides = 16};
  hat.addPainted(shell, {1, 1, 125, 125},
                 [](const Spot& spot) { return lit(spot.at.z > .17f ? kSeam : kWool, spot); });
  return {writeMbac(hat.model(), kPersonUnits), writeBitmap(hat.texture())};
}

}  // namespace

std::vector<PersonPart> makeHats() { return {strawHat(), wizardHat(), hood()}; }

}  // namespace morva::sample
