// Sounds made of a few kinds of notes, and written as the game's sound files.
#pragma once
#include <vector>

#include "engine/base/bytes.h"

namespace morva::sample {

inline constexpr int kSoundRate = 44100;

/// How a note sounds.
struct Voice {
  float attack = 0.005f;  // seconds until it is at its loudest
  float hold = 0;         // seconds that it stays so
  float decay = 0.4f;     // seconds in which it then falls to a third
  int partials = 4;       // overtones
  float softness = 1.5f;  // how much quieter each overtone is
  float dulling = 0;      // how much faster each overtone fades than the one below, by the second
  float vibrato = 0;      // half tones that it trembles up and down
  float slide = 0;        // half tones that it rises in a second
};

class Sound {
 public:
  /// Silence. One that loops carries what rings beyond its end over to its beginning; others end
  /// softly.
  Sound(int channels, float seconds, bool loops);

  /// `pitch` in half tones above the A at 440 Hz; `side` from -1, left, to 1.
  void note(const Voice& voice, float start, float pitch, float loudness, float side = 0);
  /// A rush of air: dull at 0, sharp at 1.
  void noise(float start, float attack, float decay, float loudness, float sharpness);
  /// Adds the echoes of a hall to all that is there so far.
  void hall(float loudness);

  int channels() const { return _channels; }
  const std::vector<float>& samples() const { return _samples; }
  /// Ogg Vorbis.
  Bytes file() const;

 private:
  size_t moments() const { return _samples.size() / size_t(_channels); }
  void add(size_t moment, float value, float side);

  int _channels;
  bool _loops;
  std::vector<float> _samples;
};

}  // namespace morva::sample
