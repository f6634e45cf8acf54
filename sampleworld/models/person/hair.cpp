#include "sampleworld/models/person/person.h"
#include "sampleworld/models/person/skeleton.h"

namespace morva::sample {
namespace {

// All styles share these pieces, so that any colour's texture fits any style.
constexpr Rect kCap{1, 1, 253, 120}, kLock{1, 125, 253, 129};

struct Section {  // of the head with its hair
  float y, side, front, back;
};
constexpr Section kHead[] = {
    {1.90f,  .225f, .200f, .235f},
    {2.10f,  .254f, .224f, .264f},
    {2.22f,  .264f, .232f, .276f},
    {2.33f,  .246f, .220f, .260f},
    {2.42f,  .190f, .172f, .204f},
    {2.475f, .105f, .095f, .110f},
    {2.49f,  .001f, .001f, .001f}
};

Section sectionAt(float y) {
  size_t i = 1;
  while (i + 1 < std::size(kHead) && kHead[i].y < y) ++i;
  auto &low = kHead[i - 1], &high = kHead[i];
  float t = std::clamp((y - low.y) / (high.y - low.y), 0.f, 1.f);
  auto mix = [t](float a, float b) { return a + (b - a) * t; };
  return {y, mix(low.side, high.side), mix(low.front, high.front), mix(low.back, high.back)};
}

/// A pointed strand that lies on the head from its top and falls from the widest place on.
struct Lock {
  float around;  // degrees from the front, positive to the left
  float top, bottom;
  float width = .055f;
  float out = .02f;  // how far its tip stands off
  float turn = 0;    // degrees that its tip turns further
};

void addLock(Sculpture& hair, const Lock& lock) {
  constexpr float kWidest = 2.20f;
  auto ring = [&](float part, float distance, float width) {
    float angle = radians(lock.around + lock.turn * part);
    float y = lock.top + (lock.bottom - lock.top) * part;
    auto section = sectionAt(std::max(y, kWidest));
    Vector3 out{std::sin(angle), 0, std::cos(angle)};
    Vector3 at{out.x * section.side, y, out.z * (out.z > 0 ? section.front : section.back)};
    return Loft::Ring{at + out * distance, lock.width * width, .020f * width + .003f, .02f, Head};
  };
  float angle = radians(lock.around + lock.turn / 2);
  Loft loft{
      .rings = {ring(1, lock.out, .02f), ring(.72f, .012f + lock.out * .6f, .70f),
                ring(.36f, .016f, 1), ring(0, -.035f, .75f)},
      .sides = 5,
      .front = {std::sin(angle), 0, std::cos(angle)}
  };
  hair.add(loft, kLock);
}

void addCap(Sculpture& hair, float bottom) {
  Loft cap{.sides = 12};
  cap.rings.push_back({
      {0, bottom, 0},
      .215f, .02f, .225f, Head
  });
  for (auto& [y, side, front, back] : kHead)
    if (y > bottom + .02f)
      cap.rings.push_back({
          {0, y, 0},
          side, y < 2.2f ? .05f : front, back, Head
      });
  hair.add(cap, kCap);
}

std::vector<Lock> locks(Gender gender, int) {
  std::vector<Lock> all;
  if (gender == Gender::Man) {
    all = {
        {-66, 2.36f, 2.04f, .05f, .03f, -8},
        {-42, 2.42f, 2.13f, .055f, .02f, -14},
        {-20, 2.44f, 2.08f, .06f, .03f, -16},
        {4, 2.45f, 2.12f, .06f, .03f, -14},
        {28, 2.44f, 2.10f, .055f, .02f, 12},
        {48, 2.42f, 2.12f, .055f, .02f, 10},
        {68, 2.36f, 2.03f, .05f, .03f, 6},
        {-88, 2.32f, 1.96f, .05f, .03f},
        {88, 2.32f, 1.96f, .05f, .03f}
    };
    for (int i = 0; i < 8; ++i) {
      float around = -168 + 24.f * float(i < 4 ? i : i + 7);
      all.push_back(
          {around, 2.36f, i % 2 ? 1.96f : 1.88f, .068f, i % 2 ? .07f : .03f, i < 4 ? -4.f : 4.f});
    }
  } else {
    all = {
        {-50, 2.41f, 2.06f, .055f, .02f,  -10},
        {-27, 2.44f, 2.11f, .06f,  .02f,  -8 },
        {-2,  2.45f, 2.09f, .06f,  .02f,  -10},
        {23,  2.44f, 2.12f, .06f,  .02f,  6  },
        {48,  2.41f, 2.07f, .055f, .02f,  10 },
        {-74, 2.36f, 1.70f, .055f, -.01f, 10 },
        {74,  2.36f, 1.70f, .055f, -.01f, -10}
    };
    for (int i = 0; i < 7; ++i)
      all.push_back({-96 - 28.f * float(i), 2.34f, i % 2 ? 1.44f : 1.34f, .10f, .02f});
  }
  return all;
}

Color strands(Color color, const Spot& spot, float count) {
  float strand = std::sin(spot.around * kPi * count) * .5f + .5f;
  return lerp(color * Color{.80f, .74f, .84f}, color, std::clamp(strand * 1.6f, 0.f, 1.f));
}
Color shine(Color color, float distance) {
  float light = std::clamp(1 - std::abs(distance), 0.f, 1.f);
  return lerp(color, Color{1, .98f, .94f}, light * .45f);
}

}  // namespace

PersonPart makeHair(Gender gender, const Hair& style) {
  Sculpture hair(personBones());
  addCap(hair, gender == Gender::Man ? 1.94f : 1.86f);
  for (auto& lock : locks(gender, style.style)) addLock(hair, lock);
  Loft plain{
      .rings = {{{0, 0, 0}, 1, 1, 1}, {{0, 1, 0}, 1, 1, 1}}
  };
  hair.paint(plain, kCap, [&](const Spot& spot) {
    float ring = (spot.along - .62f - .03f * std::sin(spot.around * 40)) / .07f;
    Color color = shine(strands(style.color, spot, 22), ring);
    return lerp(color * Color{.55f, .5f, .65f}, color, std::min(1.f, .2f + spot.along * 1.5f));
  });
  hair.paint(plain, kLock, [&](const Spot& spot) {
    float ring = (spot.along - .60f - .05f * std::abs(spot.around)) / .10f;
    Color color = shine(strands(style.color, spot, 5), ring);
    float inside = std::abs(spot.around) > .5f ? .72f : 1;
    return lerp(color * Color{.72f, .66f, .78f}, color, std::min(1.f, .1f + spot.along * 1.7f)) *
           Color{inside, inside, inside};
  });
  return {writeMbac(hair.model(), kPersonUnits), writeBitmap(hair.texture())};
}

}  // namespace morva::sample
