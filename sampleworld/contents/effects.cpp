// What flashes when somebody strikes, casts or finds; the weather; and pictures that explain.
#include "sampleworld/models/effects/effects.h"

#include "engine/math/vector.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/contents/painted.h"

namespace morva::sample {
namespace {

Archives effects(const Keys& keys) {
  auto files = effectFiles();
  files.merge(skillFigureFiles());
  files.merge(canvasFigureFiles());
  files.merge(fieldMarkFiles());
  return {
      {"effect.zip", files},
      {"env_effect/env_effect_0.zip", weatherFiles()},
      {"avatar/bone_effect.zip",
       {
           {"boneEffect.bin", scrambled("4011,RightHand,1\n", keys.scramble)},
           {"effect/RightHand_1.d4d", handGlow()},
       }},
  };
}
const auto effectArchives = archives<effects>();

/// A round pad with its knob pushed `aside`, on the colours of an evening: how one walks.
Bytes padPicture(Vector2 aside) {
  constexpr int kWidth = 800, kHeight = 512, kShownHeight = 480;
  constexpr Color kTop{.11f, .16f, .3f}, kBottom{.36f, .3f, .45f}, kPad{.5f, .83f, .78f};
  const Vector2 middle{kWidth / 2.f, kShownHeight / 2.f}, knob = middle + aside * 90;
  return painted(kWidth, kHeight, [=](int x, int y) {
    const Vector2 at{float(x), float(y)};
    const float ring = std::max(1 - std::abs(length(at - middle) - 170) / 5, 0.f);
    const float disc = std::clamp(64 - length(at - knob), 0.f, 1.f);
    const Color sky = lerp(kTop, kBottom, float(y) / kShownHeight);
    return lerp(lerp(sky, kPad, ring), {1, 1, 1}, disc).withAlpha(1);
  });
}

Archives lessons(const Keys&) {
  return {{"tutorial.zip",
           {
               {"1.dat", padPicture({0, -1})},
               {"2.dat", padPicture({1, 0})},
           }}};
}
const auto lessonPictures = archives<lessons>();

}  // namespace
}  // namespace morva::sample
