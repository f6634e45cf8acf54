/*
 * Builds sounds by adding up samples: note() stacks overtones of a sine, noise() filters random
 * numbers, and both put each value in place through add(), which alone decides what happens at the
 * end of the sound and between the ears. hall() works on what is already there, so it belongs
 * after the notes. Samples of the channels lie side by side, and a moment is one sample of each
 * channel.
 */
#include "sampleworld/sounds/sound.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace morva::sample {
namespace {

// By then e^-7, less than a thousandth, is left, so breaking off there makes no click.
constexpr float kSilence = 7;       // decay times after which nothing is heard
constexpr size_t kEnding = 900;     // moments in which a sound that doesn't loop falls silent
constexpr float kTrembling = 5.5f;  // times a second
constexpr size_t kCodedAtOnce = 1024;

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

// Rises in a straight line, stays at 1, then falls to 1/e in each decay time. Attack and decay are
// divided by, so both must be above zero.
float swell(float time, const Voice& voice) {
  float fading = std::max(time - voice.attack - voice.hold, 0.f);
  return std::min(time / voice.attack, 1.f) * std::exp(-fading / voice.decay);
}
size_t length(const Voice& voice) {
  return size_t((voice.attack + voice.hold + voice.decay * kSilence) * kSoundRate);
}

/// Half tones beside the note's own pitch.
float drift(const Voice& voice, float time) {
  float trembling = voice.vibrato * std::min(time * 2, 1.f);
  return voice.slide * time + trembling * float(std::sin(kTurn * kTrembling * time));
}

/// Gives back later what it heard.
class Way {
 public:
  explicit Way(size_t moments) : _moments(moments) {}
  // Gives the oldest place and moves on. The caller reads it and then writes the new value into
  // the same place, which comes round again after as many calls as there are moments.
  float& end() { return _moments[_at++ % _moments.size()]; }

 private:
  std::vector<float> _moments;
  size_t _at = 0;
};

/// What one ear hears of the walls of a hall.
class Hall {
 public:
  explicit Hall(size_t further) {
    for (size_t moments : {1116, 1188, 1277, 1356, 1422, 1491, 1557, 1617})
      _walls.push_back({Way(moments + further)});
    for (size_t moments : {225, 341, 441, 556}) _corners.emplace_back(moments + further);
  }
  float hear(float value) {
    float all = 0;
    for (auto& [way, dull] : _walls) {  // each time it comes back it is quieter and duller
      float& end = way.end();
      all += end;
      dull += (end - dull) * 0.7f;
      // The factor must stay below 1, or the echoes would grow instead of dying away.
      end = value + dull * 0.82f;
    }
    for (auto& way : _corners) {  // make many echoes of one
      float& end = way.end();
      float back = end - all;
      // Stored before `all` is replaced, since it needs the sum as it came in.
      end = all + end / 2;
      all = back;
    }
    return all / float(_walls.size());
  }

 private:
  struct Wall {
    Way way;
    float dull = 0;
  };
  std::vector<Wall> _walls;
  std::vector<Way> _corners;
};

}  // namespace

Sound::Sound(int channels, float seconds, bool loops) : _channels(channels), _loops(loops) {
  auto moments = size_t(seconds * kSoundRate);
  // Rounds to the nearest multiple of 1024: 16 s are 705600 moments and become 705536.
  if (loops) moments = (moments + kCodedAtOnce / 2) / kCodedAtOnce * kCodedAtOnce;
  _samples.resize(moments * size_t(channels));
}

void Sound::add(size_t moment, float value, float side) {
  if (!_loops) {
    if (moment >= moments()) return;
    // Fades the last 900 moments, about 20 ms: 450 before the end, half the value is left.
    value *= std::min(float(moments() - moment) / kEnding, 1.f);
  }
  float* sample = &_samples[moment % moments() * size_t(_channels)];
  if (_channels == 1) {
    *sample += value;
  } else {
    // The nearer ear keeps the full value and only the other loses: a side of 0.5 gives 0.5 left
    // and 1 right.
    sample[0] += value * std::min(1 - side, 1.f);
    sample[1] += value * std::min(1 + side, 1.f);
  }
}

void Sound::note(const Voice& voice, float start, float pitch, float loudness, float side) {
  constexpr size_t kBlock = 64;  // moments between which pitch and loudness go straight
  std::vector<float> overtones(size_t(voice.partials)), strengths;
  for (int i = 1; i <= voice.partials; ++i)
    strengths.push_back(loudness * float(std::pow(i, -voice.softness)));
  auto first = size_t(start * kSoundRate);
  double phase = 0;
  for (size_t block = 0; block < length(voice); block += kBlock) {
    float time = float(block) / kSoundRate, next = float(block + kBlock) / kSoundRate;
    // The lowest part keeps its strength and each one above loses a further factor: with a dulling
    // of 2, after half a second the second has 0.37 left and the third 0.14.
    float duller = std::exp(-time * voice.dulling), left = 1;
    for (size_t i = 0; i < overtones.size(); ++i, left *= duller)
      overtones[i] = strengths[i] * left;
    double turn = 440 * std::pow(2, (pitch + drift(voice, time)) / 12) * kTurn / kSoundRate;
    // Starting each block from the exact phase keeps rounding errors of the multiplications from
    // piling up.
    Wave wave(phase), step(turn);
    float envelope = swell(time, voice);
    float change = (swell(next, voice) - envelope) / kBlock;
    for (size_t i = 0; i < kBlock; ++i) {
      Wave overtone = wave;
      float value = 0;
      for (float part : overtones) value += part * overtone.height, overtone = overtone * wave;
      add(first + block + i, envelope * value, side);
      envelope += change;
      wave = wave * step;
    }
    // Carried on into the next block, so the wave doesn't jump when the pitch changes.
    phase = std::fmod(phase + turn * kBlock, kTurn);
  }
}

void Sound::noise(float start, float attack, float decay, float loudness, float sharpness) {
  const Voice rush{.attack = attack, .decay = decay};
  auto first = size_t(start * kSoundRate);
  // A fixed start gives the same noise at every run.
  uint32 random = 1;
  float dull = 0;
  for (size_t i = 0; i < length(rush); ++i) {
    random = random * 1664525 + 1013904223;
    float value = float(int32(random)) / 2147483648.f;
    // Follows the random value by 3% of the gap at sharpness 0 and by 63% at 1; the slower it
    // follows, the duller the noise.
    dull += (value - dull) * (0.03f + 0.6f * sharpness);
    add(first + i, loudness * swell(float(i) / kSoundRate, rush) * dull, 0);
  }
}

void Sound::hall(float loudness) {
  const auto dry = _samples;
  for (int channel = 0; channel < _channels; ++channel) {
    Hall hall(size_t(channel) * 23);
    // In a loop, the beginning is heard in the echoes of the end.
    for (int round = _loops ? 0 : 1; round < 2; ++round)
      for (size_t at = size_t(channel); at < dry.size(); at += size_t(_channels)) {
        // The first round of a loop only fills the walls with echoes; the second is the one that
        // is kept.
        float echo = hall.hear(dry[at]);
        if (round == 1) _samples[at] += loudness * echo;
      }
  }
}

}  // namespace morva::sample
