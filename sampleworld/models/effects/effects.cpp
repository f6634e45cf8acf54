/*
 * Builds glowing figures out of lights and gathers them under their file names in effectFiles(). A
 * builder gives each light a shape, a way to stand, a size and keys of frame, turn, place and
 * size, then hands the lights to glowingFigure() with a colour and a number of frames. Effects
 * that differ only in numbers share a builder: burst() reads a row of kBursts, while hit() and
 * groundCircle() take arguments. handGlow() stands apart and returns its bytes alone.
 */
#include "sampleworld/models/effects/effects.h"

#include "sampleworld/models/effects/glow.h"

namespace morva::sample {
namespace {

using Key = FigureMotion::Key;

Quaternion about(float yaw) { return Quaternion::euler({0, yaw, 0}); }
// 0 degrees points along z and 90 along x.
Vector3 around(float degrees, float radius, float height) {
  return {std::sin(radians(degrees)) * radius, height, std::cos(radians(degrees)) * radius};
}

/// How an element's blow looks, or somebody who is called: where its sparks go while the ring
/// spreads.
struct Burst {
  int id;
  uint32 color;
  float spread, rise, whirl;  // in units and degrees; a spread below 0 draws them in
};
constexpr Burst kBursts[] = {
    {1000, 0xFF5A14, .9f, 3.2f, 40},     // fire
    {2000, 0x28B4FF, 2.0f, .5f, 0},      // water
    {3000, 0x78F046, 1.4f, 2.4f, 400},   // wind
    {4000, 0xFFAA28, 2.2f, 1.6f, 0},     // earth
    {5000, 0xFFF0AA, .7f, 4.0f, 120},    // light
    {6000, 0x9646FF, -2.0f, 1.2f, 200},  // darkness
    {7000, 0xB8C4FF, 1.6f, 1.0f, 0},     // of no element
    {6005, 0x9646FF, -1.4f, 2.0f, 90},   // one of the dead rises
    {17403, 0x78F046, 1.4f, 2.0f, 120},  // a beast comes
    // Ailments
    {7003, 0xFFFFC8, 1.8f, 1.4f, 0},     // a blow that comes back
    {7006, 0xFFF03C, .7f, 1.6f, 300},    // paralysed
    {7015, 0xA0F0FF, .6f, 2.2f, 0},      // frozen
    {7026, 0xFF5A14, .8f, 2.6f, 60},     // burnt
    {7027, 0xDCF5FF, 2.4f, .8f, 30},     // frozen to death
    {7031, 0x783CB4, -1.2f, 2.4f, 180},  // terrified
    {7032, 0xD21E28, .9f, -.4f, 0},      // bleeding
    {7033, 0x8C8CA0, .9f, .4f, -90},     // weak
    {7133, 0xFFC8F0, .7f, 3.0f, 540},    // dizzy
};

Bytes burst(const Burst& of) {
  constexpr int kFrames = 10, kSparks = 9;
  std::vector<Light> lights{
      {Light::Ring,
       Light::Lying,
       1,
       {{0, {}, {0, .1f, 0}, sized(.2f)},
        {6, {}, {0, .1f, 0}, sized(1.9f)},
        {9, {}, {0, .1f, 0}, sized(0)}}},
      {Light::Flare,
       Light::Crossed,
       1,
       {{0, {}, {0, 1, 0}, sized(.3f)},
        {2, {}, {0, 1, 0}, sized(1.7f)},
        {6, {}, {0, 1, 0}, sized(0)},
        {9, {}, {0, 1, 0}, sized(0)}}},
  };
  for (int i = 0; i < kSparks; ++i) {
    // Nine sparks start 40 degrees apart. `near` is one end of each path and the size of the
    // spread the other.
    const float start = float(i) * 360 / kSparks, near = .3f, far = std::abs(of.spread);
    Light spark{Light::Spark, Light::Crossed, .45f, {}};
    for (int frame = 0; frame < kFrames; ++frame) {
      const float part = float(frame) / (kFrames - 1);
      // Outward sparks run from .3 to the spread, inward ones back from it. The root makes the
      // outward ones start fast: at frame 4 of 9, fire's have reached .7 on their way to .9.
      const float out = of.spread > 0 ? part : 1 - part;
      // The height peaks after five sixths of the time and then hardly falls; a rise of -.4 sinks
      // from .4 to about 0. The size is largest at frame 2, about .93, and 0 at the last frame.
      spark.keys.push_back(
          {frame,
           {},
           around(start + of.whirl * part, std::lerp(near, far, std::sqrt(out)),
                  .4f + of.rise * std::sin(part * kPi * .6f)),
           sized(std::sin(std::min(part * 3 + .2f, 1.f) * kPi / 2) * (1 - part * part))});
    }
    lights.push_back(std::move(spark));
  }
  return glowingFigure(rgb(of.color), kFrames, {lights});
}

/// Where a blow meets. It faces whoever looks.
Bytes hit(uint32 color) {
  constexpr int kFrames = 5;
  std::vector<Light> lights{
      {Light::Flare,
       Light::Upright,
       1,
       {{0, {}, {0, 1, 0}, sized(.4f)},
        {1, {}, {0, 1, 0}, sized(1.6f)},
        {4, {}, {0, 1, 0}, sized(0)}}},
  };
  for (int i = 0; i < 6; ++i) {
    const float angle = float(i) * 60 + 15;
    // Up, turned by the same angle as the spark itself, so that the spark's own upward axis
    // follows its flight. 15 degrees leans a little towards -x.
    const Vector3 way{-std::sin(radians(angle)), std::cos(radians(angle)), 0};
    const Quaternion turn = Quaternion::euler({0, 0, angle});
    // It covers .9 in the first two frames and .5 in the last two, so it slows down. The .02 keeps
    // the sparks off the flare's plane.
    lights.push_back({Light::Spark,
                      Light::Upright,
                      .5f,
                      {{0, turn, Vector3{0, 1, .02f} + way * .2f, sized(.6f)},
                       {2, turn, Vector3{0, 1, .02f} + way * 1.1f, sized(1)},
                       {4, turn, Vector3{0, 1, .02f} + way * 1.6f, sized(0)}}});
  }
  return glowingFigure(rgb(color), kFrames, {lights});
}

/// Lies on the ground, and goes on turning.
Bytes groundCircle(uint32 color, int frames) {
  std::vector<Key> turning, against;
  // The last key falls on the last frame, at 120 degrees, when `frames` is one more than a
  // multiple of 3, as in the calls below: 13, 19, 25 and 31.
  for (int frame = 0; frame < frames; frame += 3) {
    const float yaw = 120 * float(frame) / float(frames - 1);
    // Full size by the second key: .3 at frame 0, then .3 + .75, capped to 1.
    const float size = std::min(.3f + float(frame) * .25f, 1.f);
    turning.push_back({frame, about(yaw), {0, .08f, 0}, sized(size)});
    against.push_back({frame, about(-yaw), {0, .12f, 0}, sized(size)});
  }
  return glowingFigure(
      rgb(color), frames,
      {{{Light::Circle, Light::Lying, 1.8f, turning}, {Light::Ring, Light::Lying, 1.2f, against}}});
}

/// A lighthouse's lamp: its beams turn around it.
Bytes beacon() {
  constexpr int kFrames = 61, kBeams = 2;
  std::vector<Light> lights{
      {Light::Flare, Light::Crossed, 7, {{0, {}, {}, sized(1)}, {30, {}, {}, sized(1.15f)}}},
      {Light::Spark, Light::Crossed, 3, {{0, {}, {}, sized(1)}}}};
  for (int beam = 0; beam < kBeams; ++beam) {
    Light light{Light::Spark, Light::Crossed, 1, {}};
    // Keys stand 30 degrees apart, since a full turn ends as it began and two keys alone would
    // show no movement. The second beam runs half a turn ahead.
    for (int frame = 0; frame < kFrames; frame += 5) {
      const float yaw = 360 * (float(frame) / (kFrames - 1) + float(beam) / kBeams);
      // The quarter turn about x acts first and lays the spark's length of 13 along z; the yaw
      // then points it outwards, the way around() moves it.
      light.keys.push_back({frame,
                            about(yaw) * Quaternion::euler({90, 0, 0}),
                            around(yaw, 12, 0),
                            {2.5f, 13, 2.5f}});
    }
    lights.push_back(std::move(light));
  }
  return glowingFigure(rgb(0xFFE08C), kFrames, {lights});
}

/// An ember between the stones.
Bytes ember() {
  constexpr int kFrames = 21;
  const Vector3 place{0, .5f, 0};
  return glowingFigure(
      rgb(0xFFA03C), kFrames,
      {{{Light::Flare,
         Light::Crossed,
         1.2f,
         {{0, {}, place, sized(.7f)}, {10, {}, place, sized(1)}, {20, {}, place, sized(.7f)}}},
        {Light::Spark, Light::Crossed, .6f, {{0, {}, place, sized(1)}}}}});
}

/// Around somebody, for as long as they have it.
Bytes aura() {
  constexpr int kFrames = 17, kSparks = 8;
  std::vector<Light> lights;
  for (int i = 0; i < kSparks; ++i) {
    Light spark{Light::Spark, Light::Crossed, .4f, {}};
    for (int frame = 0; frame < kFrames; ++frame) {
      // Each spark is an eighth of the cycle ahead of the one before, and frame 16 matches frame
      // 0. The part wraps at frame 16 - 2 * i, where the sine makes the size 0, so the drop from
      // the top to the ground isn't seen.
      const float part = std::fmod(float(frame) / (kFrames - 1) + float(i) / kSparks, 1.f);
      // Steps of 135 degrees give the eight sparks eight different directions. While it climbs 4
      // units, a spark turns by 90 degrees and draws in from 1.3 to .8.
      spark.keys.push_back({frame,
                            {},
                            around(float(i) * 135 + part * 90, 1.3f - part * .5f, part * 4),
                            sized(std::sin(part * kPi))});
    }
    lights.push_back(std::move(spark));
  }
  lights.push_back({Light::Ring, Light::Lying, 1.5f, {{0, {}, {0, .1f, 0}, sized(1)}}});
  return glowingFigure(rgb(0xFF6EB4), kFrames, {lights});
}

/// Stands behind its owner; strikes as they do, stands otherwise.
Bytes companion() {
  constexpr int kFrames = 13;
  auto spirit = [](std::vector<Key> arms) {
    std::vector<Light> lights{
        {Light::Spark, Light::Crossed, 2.2f, {{0, {}, {0, 2.2f, 0}, {1.4f, 1, 1.4f}}}},
        {Light::Flare, Light::Crossed, .8f, {{0, {}, {0, 3.8f, 0}, sized(1)}}},
    };
    for (float side : {-1.f, 1.f}) {
      Light arm{Light::Spark, Light::Crossed, 1, arms};
      // Mirrors the place but not the turn, so the keys should turn about x alone for the two arms
      // to match.
      for (auto& key : arm.keys) key.move.x *= side;
      lights.push_back(std::move(arm));
    }
    return lights;
  };
  const Quaternion forward = Quaternion::euler({80, 0, 0});
  const auto stands = spirit({{0, {}, {1, 2.4f, 0}, sized(1)},
                              {6, {}, {1.1f, 2.6f, 0}, sized(1)},
                              {12, {}, {1, 2.4f, 0}, sized(1)}});
  // The first action strikes: the raised arms come down to the front by frame 4 and stay tipped.
  // The other two share one stance, whose first and last keys agree.
  return glowingFigure(rgb(0x64C8FF), kFrames,
                       {
                           spirit({{0, {}, {1, 3.4f, 0}, sized(1)},
                                   {4, forward, {.4f, 2, 2}, sized(1.4f)},
                                   {12, forward, {.4f, 1.6f, 2.2f}, sized(1)}}),
                           stands,
                           stands,
                       });
}

}  // namespace

Entries effectFiles() {
  Entries files{
      {"effect_101.d4d", hit(0xFFC850)},
      {"effect_2.d4d", hit(0xFFFFFF)},  // bare hands'
      {"effect_3.d4d", hit(0xDCE8FF)},  // a sword's
      {"effect_4.d4d", hit(0xA0FFA0)},  // an arrow's
      {"effect_5.d4d", hit(0xFFDC78)},  // a club's
      {"effect_6.d4d", hit(0xFF8C8C)},  // a claw's
      {"effect_7.d4d", hit(0x8CF0FF)},  // a thrown weapon's
      {"effect_7492.d4d", companion()},
      {"effect_7500.d4d", aura()},
      {"effect_17383.d4d", groundCircle(0x50DCFF, 19)},
      {"effect_17420.d4d", beacon()},
      {"effect_17421.d4d", ember()},
      {"effect_17384.d4d", groundCircle(0xFFF0AA, 13)},
      {"effect_17390.d4d", groundCircle(0xFFA03C, 25)},
      {"effect_17391.d4d", groundCircle(0x8CDC78, 25)},
      {"effect_17392.d4d", groundCircle(0xF0DC50, 13)},
      {"effect_17393.d4d", groundCircle(0xFF8CC8, 31)},
      {"effect_17506.d4d", groundCircle(0xFFB4D2, 19)},
  };
  // An id that is also listed above would replace that file.
  for (auto& of : kBursts) files[fmt::format("effect_{}.d4d", of.id)] = burst(of);
  return files;
}

Bytes handGlow() {
  constexpr int kFrames = 11;
  // Pulses at the origin, with the same key at both ends so that it can repeat without a jump.
  return glowingFigure(
      rgb(0x78C8FF), kFrames,
      {{{Light::Flare,
         Light::Crossed,
         .35f,
         {{0, {}, {}, sized(.7f)}, {5, {}, {}, sized(1.2f)}, {10, {}, {}, sized(.7f)}}}}});
}

}  // namespace morva::sample
