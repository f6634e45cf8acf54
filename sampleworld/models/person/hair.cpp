/*
 * Builds hairdos from a cap, pointed locks and bound tails laid around a table of head sections,
 * and paints their texture apart from them. makeHairModel picks a Style and runs its rows through
 * addLock and its tails through addTail; makeHairTexture knows only a colour. The two meet in kCap
 * and kLock alone: the model takes its texture from these areas and the bitmap is painted into
 * them, so a change to either has to suit both.
 */
#include "sampleworld/models/person/person.h"
#include "sampleworld/models/person/skeleton.h"

namespace morva::sample {
namespace {

// All styles share these pieces, so that any colour's texture fits any style.
constexpr Rect kCap{1, 1, 253, 120}, kLock{1, 125, 253, 129};

struct Section {  // of the head with its hair
  float y, side, front, back;
};
// The heights have to rise from entry to entry, because sectionAt searches upwards and divides by
// the difference between neighbours.
constexpr Section kHead[] = {
    {1.88f, .165f, .150f, .170f}, {1.98f, .218f, .190f, .226f}, {2.08f, .250f, .218f, .262f},
    {2.18f, .264f, .231f, .277f}, {2.28f, .258f, .227f, .272f}, {2.37f, .230f, .203f, .243f},
    {2.44f, .186f, .165f, .197f}, {2.49f, .128f, .113f, .135f}, {2.52f, .066f, .058f, .070f},
    {2.53f, .001f, .001f, .001f},
};

// Blends the two entries around y: 2.13 lies halfway between 2.08 and 2.18, so its side is .257.
// Below the first or above the last entry the nearest one is used unchanged.
Section sectionAt(float y) {
  size_t i = 1;
  while (i + 1 < std::size(kHead) && kHead[i].y < y) ++i;
  auto &low = kHead[i - 1], &high = kHead[i];
  float t = std::clamp((y - low.y) / (high.y - low.y), 0.f, 1.f);
  auto mix = [t](float a, float b) { return a + (b - a) * t; };
  return {y, mix(low.side, high.side), mix(low.front, high.front), mix(low.back, high.back)};
}

/// Pointed strands side by side. They lie on the head from its crown and fall from its widest place
/// on.
struct Row {
  float from, to;  // degrees from the front, positive to the left
  int count;
  float bottom;
  float longer = 0;  // how much deeper every second one hangs
  float width = .056f;
  // Negative values draw the tips in towards the head.
  float out = .02f;  // how far the tips stand off
  float turn = 0;    // degrees that the tips turn further
};

/// Bound hair.
struct Tail {
  Vector3 root, tip;
  float size = .08f;
};

struct Style {
  // This is the height of the cap's lower edge, so a smaller number covers more: 1.86 reaches
  // further down than 2.02.
  float cap;  // how deep the hair covers the back of the head
  std::vector<Row> rows;
  std::vector<Tail> tails;
};

// Degrees run on past 90 around the back, so a row from 106 to 254 ends at what would be -106. A
// row of two puts one lock at each end: {-88, 88, 2} is one on either side.
const std::vector<Style> kMen = {
    {2.00f,
     {{-64, 66, 7, 2.12f, .05f, .057f, .025f, -12},
      {-88, 88, 2, 1.97f, 0, .05f, .03f},
      {106, 254, 8, 1.94f, .06f, .068f, -.06f}}},
    {2.02f,
     {{-70, 40, 6, 2.19f, .05f, .06f, .07f, 34},
      {56, 96, 3, 2.02f, .04f, .055f, .05f, 14},
      {-96, -78, 2, 1.98f, .04f, .05f, .04f},
      {110, 250, 7, 2.06f, .10f, .08f, .12f},
      {112, 248, 7, 1.93f, .05f, .075f, -.05f}}},
    {1.99f,
     {{-58, -8, 3, 2.02f, .06f, .06f, .03f, -26},
      {10, 58, 3, 2.02f, .06f, .06f, .03f, 26},
      {-86, 86, 2, 1.88f, 0, .05f, .02f},
      {108, 252, 7, 1.93f, .04f, .075f, -.07f}},
     {{{0, 1.98f, -.26f}, {0, 1.30f, -.34f}, .062f}}},
    {2.01f,
     {{-62, 62, 8, 2.135f, .012f, .056f, .01f},
      {-92, 92, 2, 2.00f, 0, .06f, .005f},
      {108, 252, 8, 1.95f, .02f, .072f, -.05f}}},
};

const std::vector<Style> kWomen = {
    {1.86f,
     {{-50, 48, 5, 2.11f, .04f, .062f, .02f, -6},
      {-74, 74, 2, 1.70f, 0, .055f, -.01f},
      {96, 264, 8, 1.36f, .08f, .09f, -.07f}}},
    {1.86f,
     {{-54, 54, 6, 2.11f, .02f, .06f, .012f},
      {-80, 80, 2, 1.86f, 0, .07f, -.015f},
      {100, 260, 8, 1.86f, .02f, .082f, -.04f}}},
    {1.99f,
     {{-52, -6, 3, 2.06f, .04f, .06f, .02f, -16},
      {14, 56, 3, 2.08f, .04f, .06f, .02f, 12},
      {-80, 80, 2, 1.80f, 0, .045f, .01f},
      {110, 250, 7, 1.93f, .03f, .075f, -.07f}},
     {{{.235f, 2.30f, -.10f}, {.40f, 1.46f, -.16f}, .088f},
      {{-.235f, 2.30f, -.10f}, {-.40f, 1.46f, -.16f}, .088f}}},
    {2.00f,
     {{-60, 30, 5, 2.10f, .04f, .062f, .02f, 24},
      {48, 78, 2, 1.90f, .06f, .05f, .02f},
      {-82, -82, 1, 1.84f, 0, .05f, .01f},
      {110, 250, 7, 1.95f, .02f, .075f, -.07f}},
     {{{0, 2.36f, -.24f}, {.05f, 1.42f, -.42f}, .105f}}},
};

// Lays one lock as rings from its tip up to the crown. Above kWidest the rings follow the head;
// below it they keep the section at that height and so hang straight down. The tip has to stay
// under 2.30, or the rings would no longer rise in order.
void addLock(Sculpture& hair, const Row& row, int index) {
  constexpr float kWidest = 2.18f, kTurns = 2.33f;
  // Five locks from -50 to 48 stand 24.5 degrees apart. A row of one would divide by zero without
  // the max; it stands at from.
  float around = row.from + (row.to - row.from) * float(index) / float(std::max(row.count - 1, 1));
  float tip = row.bottom - (index % 2 ? row.longer : 0);
  auto ring = [&](float y, float distance, float width) {
    // The turn grows from nothing at kTurns to its full size at the tip. With a tip at 2.12 and a
    // turn of -12, a ring at 2.225 has turned by -6.
    float fallen = std::clamp((kTurns - y) / (kTurns - tip), 0.f, 1.f);
    float angle = radians(around + row.turn * fallen);
    auto section = sectionAt(std::max(y, kWidest));
    Vector3 out{std::sin(angle), 0, std::cos(angle)};
    // Front and back differ in depth, but both are multiplied by zero straight to the side, so the
    // outline has no step there.
    Vector3 at{out.x * section.side, y, out.z * (out.z > 0 ? section.front : section.back)};
    return Loft::Ring{at + out * distance, row.width * width, .020f * width + .003f, .02f, Head};
  };
  float angle = radians(around + row.turn / 2);
  Loft loft{.sides = 4, .front = Vector3{std::sin(angle), 0, std::cos(angle)}};
  // Above the brow all locks show the same part of their texture at the same height.
  constexpr float kTop = 2.30f;
  // The lower rings spread out with the length of the lock: for a tip at 1.36, the middle one
  // hangs at 1.83. The rings from kTop up stay where they are.
  auto falling = [&](float part) { return tip + (kTop - tip) * part; };
  loft.rings = {ring(tip, row.out, .02f),
                ring(falling(.22f), .006f + row.out * .75f, .55f),
                ring(falling(.5f), .012f + row.out * .4f, .9f),
                ring(falling(.78f), .016f, 1),
                ring(kTop, .016f, 1),
                ring(2.41f, .015f, .8f),
                ring(2.485f, .013f, .5f),
                ring(2.528f, .004f, .15f)};
  hair.add(loft, kLock);
}

// It swings out from its root and hangs down.
void addTail(Sculpture& hair, const Tail& tail) {
  Vector3 way = tail.tip - tail.root, out{way.x, 0, way.z};
  auto ring = [&](float part, float width) {
    // The bow is zero at root and tip and greatest halfway, where it adds half of the horizontal
    // distance between them.
    Vector3 at = tail.root + way * part + out * (std::sin(part * kPi) * .5f);
    float size = tail.size * width;
    return Loft::Ring{at, size, size, size, Head};
  };
  // Root and tip have to differ in x or z, since a tail straight down would leave no direction to
  // normalize.
  Loft loft{.sides = 6, .front = normalized(out)};
  loft.rings = {ring(1, .02f), ring(.88f, .38f), ring(.70f, .72f), ring(.48f, .95f),
                ring(.28f, 1), ring(.12f, .82f), ring(.03f, .5f),  ring(0, .2f)};
  hair.add(loft, kLock);
}

// It fills the gaps between the locks.
void addCap(Sculpture& hair, float bottom) {
  Loft cap{.sides = 16};
  cap.rings.push_back(Loft::Ring{
      {0, bottom, 0}, sectionAt(bottom).side * .9f, .02f, sectionAt(bottom).back * .9f, Head});
  // Sections too close to the bottom ring are left out. Heights above 2.2 are pressed down a
  // little, 2.53 to about 2.507, so the cap stays under the locks; below 2.2 its front is only .05
  // deep, which keeps it out of the face.
  for (auto& [y, side, front, back] : kHead)
    if (y > bottom + .02f)
      cap.rings.push_back(Loft::Ring{{0, std::min(y, 2.2f + (y - 2.2f) * .93f), 0},
                                     side * .96f,
                                     y < 2.2f ? .05f : front * .96f,
                                     back * .96f,
                                     Head});
  hair.add(cap, kCap);
}

/// A lock is brightest along its ridge; a few hairs part from it.
Color strands(Color color, const Spot& spot) {
  constexpr float kPartings[] = {-.36f, -.13f, .19f, .33f};
  // The cube keeps the middle of the lock bright: halfway to the edge it darkens by about .07, at
  // the edge by .55.
  float across = std::min(std::abs(spot.around) * 2, 1.f), dark = .55f * across * across * across;
  for (float parting : kPartings) {
    // Each parting waves with its own phase, so the lines do not run in parallel.
    float wavy = parting + .02f * std::sin(spot.along * 9 + parting * 20);
    if (std::abs(spot.around - wavy) < .016f) dark += .28f;
  }
  return lerp(color, color * Color{.70f, .62f, .76f}, std::min(dark, 1.f));
}
// The distance counts in half-widths of the bright band: 0 gives the full 34 percent, 1 or more
// leaves the colour as it is.
Color shine(Color color, float distance) {
  float light = std::clamp(1 - std::abs(distance), 0.f, 1.f);
  return lerp(color, Color{1, .98f, .94f}, light * .34f);
}

}  // namespace

Bytes makeHairModel(Gender gender, int number) {
  auto& styles = gender == Gender::Man ? kMen : kWomen;
  // Numbers start at 1 and wrap around: with four styles, 5 gives the first one again.
  auto& style = styles[size_t(number - 1) % styles.size()];
  Sculpture hair(personBones());
  addCap(hair, style.cap);
  for (auto& row : style.rows)
    for (int i = 0; i < row.count; ++i) addLock(hair, row, i);
  for (auto& tail : style.tails) addTail(hair, tail);
  return writeMbac(hair.model(), kPersonUnits);
}

Bytes makeHairTexture(Color color) {
  // No bones are needed, as only the texture is used. The plain loft below merely supplies
  // positions around and along.
  Sculpture hair({});
  Loft plain{.rings = {{{0, 0, 0}, 1, 1, 1}, {{0, 1, 0}, 1, 1, 1}}};
  hair.paint(plain, kCap, [&](const Spot& spot) {
    // Two waves of unlike frequency keep the strands from repeating evenly. Their sum stays within
    // -1 and 1, so the blend below runs from .25 to .75.
    float strand = std::sin(spot.around * 70) * .5f + std::sin(spot.around * 113 + 1) * .5f;
    Color shown = lerp(color * Color{.74f, .66f, .80f}, color, .5f + strand * .25f);
    return lerp(shown * Color{.62f, .56f, .70f}, shown, std::min(1.f, .2f + spot.along * .9f));
  });
  hair.paint(plain, kLock, [&](const Spot& spot) {
    // The bright band bows: it lies at .56 in the middle of the lock and at .475 where around is
    // .5.
    float ring = (spot.along - .56f + .17f * std::abs(spot.around)) / .07f;
    Color shown = shine(strands(color, spot), ring);
    float inside = std::abs(spot.around) > .5f ? .72f : 1;
    return lerp(shown * Color{.80f, .74f, .86f}, shown, std::min(1.f, .1f + spot.along * 1.7f)) *
           Color{inside, inside, inside};
  });
  return writeBitmap(hair.texture());
}

}  // namespace morva::sample
