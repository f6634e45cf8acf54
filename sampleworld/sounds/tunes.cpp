#include <cctype>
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
};
constexpr Score kScores[] = {
    {-7,  kMajor, "15641545",
     "3---5-6-"
     "5---2---"
     "3---6-5-"
     "4-----3-"
     "3---5-8-"
     "7---5---"
     "6-5-4-6-"
     "5-----2-"},
    {-2,  kMajor, "14156455",
     "5-353-1-"
     "6-4-6-8-"
     "5-3-5-3-"
     "2---2-3-"
     "8-686-3-"
     "4-6-8-6-"
     "5-7-9-7-"
     "5---5-4-"},
    {-12, kMinor, "16751645",
     "1---3-5-"
     "6---5-3-"
     "7---6-5-"
     "5-------"
     "8---7-5-"
     "6---3---"
     "4-6-8-6-"
     "5---7---"},
};

constexpr Voice kFlute{.attack = 0.04f, .decay = 0.6f, .partials = 3, .softness = 2.2f};
constexpr Voice kHarp{.attack = 0.004f, .decay = 0.35f, .partials = 5, .softness = 1.8f};
constexpr Voice kStrings{.attack = 0.5f, .decay = 0.9f, .partials = 5, .softness = 2};
constexpr Voice kBass{.attack = 0.01f, .decay = 0.5f, .partials = 3, .softness = 1.6f};

}  // namespace

Sound tune(int number) {
  const Score& score = kScores[number];
  Sound sound(2, kBars * kBar, true);
  auto pitch = [&](int degree) {
    --degree;
    return float(score.key + score.scale[degree % 7] + 12 * (degree / 7));
  };
  for (int bar = 0; bar < kBars; ++bar) {
    float start = float(bar) * kBar;
    int root = score.chords[size_t(bar)] - '0';
    for (int third : {0, 2, 4})
      sound.note(kStrings, start, pitch(root + third) - 12, 0.045f, float(third - 2) / 3);
    for (int half : {0, 1}) sound.note(kBass, start + float(half), pitch(root) - 24, 0.16f);
    constexpr int kWave[kSteps] = {0, 2, 4, 7, 4, 2, 4, 2};
    for (int step = 0; step < kSteps; ++step) {
      float time = start + float(step) * kStep;
      sound.note(kHarp, time, pitch(root + kWave[step]) - 12, 0.07f, step % 2 ? 0.5f : -0.5f);
      char degree = score.melody[size_t(bar * kSteps + step)];
      if (std::isdigit(degree)) sound.note(kFlute, time, pitch(degree - '0'), 0.17f, 0.1f);
    }
  }
  return sound;
}

}  // namespace morva::sample
