/*
 * Plays a written score into a stereo loop of eight bars of two seconds. tune() goes through the
 * bars for strings, bass, harp and shaker, then through the melody for the flute, and adds the
 * hall last so that it echoes all of them. Chords and melody are digits that count degrees of the
 * score's scale from 1.
 */
#include <algorithm>
#include <string_view>

#include "sampleworld/sounds/sounds.h"

namespace morva::sample {
namespace {

constexpr int kBars = 8, kSteps = 8;              // steps of a bar
constexpr float kBar = 2, kStep = kBar / kSteps;  // seconds
constexpr int kMajor[] = {0, 2, 4, 5, 7, 9, 11}, kMinor[] = {0, 2, 3, 5, 7, 8, 10};

struct Score {
  int key;  // half tones above the A at 440 Hz
  const int* scale;
  std::string_view chords;  // one a bar, by the scale's degrees
  std::string_view melody;  // a degree a step; 8 and 9 lie above the seventh, - goes on
  float shaker = 0;         // how loud it beats the time
};
constexpr Score kScores[] = {
    {-7, kMajor, "15641545",
     "3---5-6-"
     "5---2---"
     "3---6-5-"
     "4-----3-"
     "3---5-8-"
     "7---5---"
     "6-5-4-6-"
     "5-----2-"},
    {-2, kMajor, "14156455",
     "5-353-1-"
     "6-4-6-8-"
     "5-3-5-3-"
     "2---2-3-"
     "8-686-3-"
     "4-6-8-6-"
     "5-7-9-7-"
     "5---5-4-",
     0.05f},
    {-12, kMinor, "16751645",
     "1---3-5-"
     "6---5-3-"
     "7---6-5-"
     "5-------"
     "8---7-5-"
     "6---3---"
     "4-6-8-6-"
     "5---7---"},
    {-5, kMajor, "15641451",
     "3-4-5---"
     "5-4-2---"
     "1-2-3---"
     "6-5-4---"
     "3-5-8---"
     "6-5-6-8-"
     "7-5-4-2-"
     "1-------",
     0.03f},
};

constexpr Voice kFlute{
    .attack = 0.05f, .decay = 0.12f, .partials = 6, .softness = 1.7f, .vibrato = 0.12f};
constexpr Voice kHarp{
    .attack = 0.003f, .decay = 0.45f, .partials = 16, .softness = 0.9f, .dulling = 1.5f};
constexpr Voice kStrings{.attack = 0.5f,
                         .hold = 1.3f,
                         .decay = 0.3f,
                         .partials = 10,
                         .softness = 1.3f,
                         .vibrato = 0.06f};
constexpr Voice kBass{
    .attack = 0.008f, .decay = 0.5f, .partials = 8, .softness = 1.2f, .dulling = 2};

}  // namespace

Sound tune(int number) {
  const Score& score = kScores[number];
  Sound sound(2, kBars * kBar, true);
  // Degrees past the seventh go on an octave higher: with a key of -7 in major, 5 gives 0, the A
  // itself, and 8 gives 5. Degrees must be 1 or more.
  auto pitch = [&](int degree) {
    --degree;
    return float(score.key + score.scale[degree % 7] + 12 * (degree / 7));
  };
  for (int bar = 0; bar < kBars; ++bar) {
    float start = float(bar) * kBar;
    int root = score.chords[size_t(bar)] - '0';
    for (int third : {0, 2, 4}) {
      // Folds the chord's degrees back into 1 to 7: on root 5 they are 5, 7 and 2 instead of 9.
      float near = pitch((root + third - 1) % 7 + 1) - 12;  // from chord to chord by small steps
      for (float side : {-0.8f, 0.8f})  // a little out of tune with each other, as many players are
        sound.note(kStrings, start, near + side * 0.06f, 0.026f, side);
    }
    for (int half : {0, 1}) sound.note(kBass, start + float(half), pitch(root) - 24, 0.13f);
    constexpr int kWave[kSteps] = {0, 2, 4, 7, 4, 2, 4, 2};
    for (int step = 0; step < kSteps; ++step) {
      float time = start + float(step) * kStep, accent = step % 4 ? 0.75f : 1;
      sound.note(kHarp, time, pitch(root + kWave[step]) - 12, accent * 0.07f,
                 step % 2 ? 0.5f : -0.5f);
      // The steps between the beats are the louder ones. A score without a shaker adds noise of
      // loudness 0.
      sound.noise(time, 0.01f, 0.02f, score.shaker * (step % 2 ? 1 : 0.4f), 1);
    }
  }
  for (size_t step = 0; step < score.melody.size(); ++step) {
    if (score.melody[step] == '-') continue;
    // The last note finds no other behind it and lasts until the end of the melody.
    size_t next = std::min(score.melody.find_first_not_of('-', step + 1), score.melody.size());
    Voice flute = kFlute;
    // Takes off the attack and half the decay, so the note fades as the next one begins: four
    // steps are 1 s and hold for 0.89 s. A single step still leaves 0.14 s.
    flute.hold = float(next - step) * kStep - flute.attack - flute.decay / 2;
    sound.note(flute, float(step) * kStep, pitch(score.melody[step] - '0'), 0.14f, 0.1f);
  }
  sound.hall(0.1f);
  return sound;
}

}  // namespace morva::sample
