/*
 * Turns a table of numbered effects into short mono sounds. Each row gives a kind, a pitch and a
 * length, from which sounding() picks a recipe of notes or noise and fits it to that length.
 * soundEffects() builds the whole table anew at each call and hands it over by number.
 */
#include "sampleworld/sounds/sounds.h"

namespace morva::sample {
namespace {

enum Kind {
  Tap,     // a small bell
  Chime,   // three bells, one after another
  Fall,    // the same downwards
  Swing,   // something cuts the air
  Strike,  // and meets something
  Spell,   // a tone that rises
  Hum,     // goes on without end
};

struct Effect {
  int number;
  Kind kind;
  float pitch;  // half tones above the A at 440 Hz
  float seconds;
};
constexpr Effect kEffects[] = {
    {1, Tap, 15, 0.2f},       {3, Chime, 10, 0.95f},     {10, Swing, 0, 0.25f},
    {11, Strike, -20, 0.3f},  {12, Strike, -14, 0.3f},   {13, Swing, -8, 0.35f},
    {15, Swing, 4, 0.3f},     {16, Strike, -24, 0.4f},   {20, Swing, 7, 0.2f},
    {21, Strike, -10, 0.25f}, {30, Swing, -5, 0.35f},    {31, Strike, -28, 0.45f},
    {32, Fall, 19, 0.5f},     {34, Tap, 27, 0.25f},      {36, Tap, 22, 0.3f},
    {38, Fall, 3, 0.9f},      {40, Chime, 19, 0.5f},     {42, Chime, 15, 0.6f},
    {53, Hum, -7, 0.9f},      {70, Swing, 10, 0.15f},    {71, Strike, -5, 0.2f},
    {80, Spell, 3, 0.4f},     {81, Strike, -2, 0.35f},   {82, Spell, 8, 0.5f},
    {86, Fall, 7, 0.7f},      {101, Swing, -2, 0.3f},    {102, Strike, -8, 0.3f},
    {201, Strike, -26, 0.8f}, {202, Chime, 12, 0.8f},    {1001, Spell, -5, 0.9f},
    {1002, Fall, 12, 0.8f},   {1003, Strike, -17, 0.8f}, {1005, Chime, 3, 0.9f},
};

Sound sounding(const Effect& effect) {
  Sound sound(1, effect.seconds, effect.kind == Hum);
  auto bells = [&](std::initializer_list<float> steps) {
    // Two shares more than there are notes let the last one ring: a Chime of 0.95 s has 0.95 / 6,
    // so its notes start about 0.16 s apart and the last has nearly half a second.
    float apart = effect.seconds / float(steps.size() + 2), start = 0;
    const Voice bell{
        .attack = 0.002f, .decay = apart * 0.8f, .partials = 5, .softness = 1.4f, .dulling = 8};
    for (float step : steps) {
      sound.note(bell, start, effect.pitch + step, 0.3f);
      start += apart;
    }
  };
  switch (effect.kind) {
    case Tap:
      bells({0});
      break;
    case Chime:
      bells({0, 4, 7, 12});
      break;
    case Fall:
      bells({12, 7, 3, 0});
      break;
    case Swing:
      // Here pitch is no tone but sets the sharpness: -8 gives 0.05 and 10 gives 0.5. Five decay
      // times remain after the peak.
      sound.noise(0, effect.seconds * 0.4f, effect.seconds * 0.12f, 0.8f, (effect.pitch + 10) / 40);
      break;
    case Strike:
      sound.noise(0, 0.002f, 0.05f, 0.6f, 0.4f);
      // At -40 half tones a second, a strike of 0.3 s drops by an octave.
      sound.note({.decay = effect.seconds / 4,
                  .partials = 12,  // a phone's loudspeaker leaves the lowest out
                  .softness = 0.6f,
                  .dulling = 4,
                  .slide = -40},
                 0, effect.pitch, 0.33f);
      break;
    case Spell:
      // The two tones begin 7 half tones apart and spread by 4 more each second.
      sound.note({.attack = effect.seconds / 3, .decay = effect.seconds / 8, .slide = 14}, 0,
                 effect.pitch, 0.25f);
      sound.note({.attack = effect.seconds / 2, .decay = effect.seconds / 10, .slide = 18}, 0,
                 effect.pitch + 7, 0.15f);
      break;
    case Hum:
      // In a hum of 0.9 s, notes of 1.25 s begin every 0.15 s, so they overlap and ring across the
      // seam of the loop.
      for (int i = 0; i < 6; ++i)
        sound.note({.attack = 0.2f, .decay = 0.15f, .partials = 3}, float(i) * effect.seconds / 6,
                   effect.pitch + float(i % 3) * 5, 0.12f);
      break;
  }
  return sound;
}

}  // namespace

std::map<int, Sound> soundEffects() {
  std::map<int, Sound> all;
  for (const Effect& effect : kEffects) all.emplace(effect.number, sounding(effect));
  return all;
}

}  // namespace morva::sample
