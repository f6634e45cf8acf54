#include "sampleworld/sounds/sound.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace morva::sample {
namespace {

constexpr float kSilence = 5;  // decay times after which nothing is heard

constexpr double kTurn = 2 * std::numbers::pi;

/// A point that goes round: multiplying adds the angles.
struct Wave {
  float width, height;
  explicit Wave(double angle) : width(float(std::cos(angle))), height(float(std::sin(angle))) {}
  Wave(float width, float height) : width(width), height(height) {}
  friend Wave operator*(Wave a, Wave b) {
    return {a.width * b.width - a.height * b.height, a.width * b.height + a.height * b.width};
  }
};

float swell(float time, float attack, float decay) {
  return std::min(time / attack, 1.f) * std::exp(-std::max(time - attack, 0.f) / decay);
}

}  // namespace

Sound::Sound(int channels, float seconds, bool loops)
    : _channels(channels), _loops(loops), _samples(size_t(seconds * kSoundRate) * channels) {}

void Sound::add(size_t moment, float value, float side) {
  size_t moments = _samples.size() / _channels;
  if (moment >= moments && !_loops) return;
  float* sample = &_samples[moment % moments * _channels];
  if (_channels == 1) {
    *sample += value;
  } else {
    sample[0] += value * std::min(1 - side, 1.f);
    sample[1] += value * std::min(1 + side, 1.f);
  }
}

void Sound::note(const Voice& voice, float start, float pitch, float loudness, float side) {
  constexpr size_t kBlock = 64;  // moments between which pitch and loudness go straight
  std::vector<float> overtones;
  for (int i = 1; i <= voice.partials; ++i)
    overtones.push_back(loudness * float(std::pow(i, -voice.softness)));

  auto first = size_t(start * kSoundRate);
  auto length = size_t((voice.attack + voice.decay * kSilence) * kSoundRate);
  double phase = 0;
  for (size_t block = 0; block < length; block += kBlock) {
    float time = float(block) / kSoundRate, next = float(block + kBlock) / kSoundRate;
    double turn = 440 * std::pow(2, (pitch + voice.slide * time) / 12) * kTurn / kSoundRate;
    Wave wave(phase), step(turn);
    float envelope = swell(time, voice.attack, voice.decay);
    float change = (swell(next, voice.attack, voice.decay) - envelope) / kBlock;
    for (size_t i = 0; i < kBlock; ++i) {
      Wave overtone = wave;
      float value = 0;
      for (float part : overtones) value += part * overtone.height, overtone = overtone * wave;
      add(first + block + i, envelope * value, side);
      envelope += change;
      wave = wave * step;
    }
    phase = std::fmod(phase + turn * kBlock, kTurn);
  }
}

void Sound::noise(float start, float attack, float decay, float loudness, float sharpness) {
  auto first = size_t(start * kSoundRate);
  auto length = size_t((attack + decay * kSilence) * kSoundRate);
  uint32 random = 1;
  float dull = 0;
  for (size_t i = 0; i < length; ++i) {
    random = random * 1664525 + 1013904223;
    float value = float(int32(random)) / 2147483648.f;
    dull += (value - dull) * (0.03f + 0.6f * sharpness);
    add(first + i, loudness * swell(float(i) / kSoundRate, attack, decay) * dull, 0);
  }
}

}  // namespace morva::sample
