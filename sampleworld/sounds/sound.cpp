#include "sampleworld/sounds/sound.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <numbers>

namespace morva::sample {
namespace {

constexpr float kSilence = 5;  // decay times after which nothing is heard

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
  auto first = size_t(start * kSoundRate);
  auto length = size_t((voice.attack + voice.decay * kSilence) * kSoundRate);
  double turn = 440 * std::pow(2, pitch / 12) * 2 * std::numbers::pi / kSoundRate;
  double rise = std::pow(2, double(voice.slide) / 12 / kSoundRate);
  double phase = 0;
  for (size_t i = 0; i < length; ++i, phase += turn, turn *= rise) {
    const auto wave = std::polar(1.0, phase);
    auto overtone = wave;
    double value = 0;
    for (int partial = 1; partial <= voice.partials; ++partial, overtone *= wave)
      value += overtone.imag() / std::pow(partial, voice.softness);
    float envelope = swell(float(i) / kSoundRate, voice.attack, voice.decay);
    add(first + i, loudness * envelope * float(value), side);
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
