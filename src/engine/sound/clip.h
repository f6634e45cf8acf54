// A sound ready to be played.
#pragma once
#include <memory>
#include <span>
#include <string>

#include "engine/base/types.h"

namespace morva {

class SoundClip {
 public:
  /// The channels of one moment lie side by side; of more than two channels the first two are
  /// heard. Throws DataError when there can't be such a sound.
  SoundClip(std::string name, int32 channels, int32 frequency, std::span<const int16> samples);
  ~SoundClip();
  SoundClip(const SoundClip&) = delete;

  const std::string& name() const { return _name; }
  int32 channels() const { return _channels; }
  int32 frequency() const { return _frequency; }
  double seconds() const { return _seconds; }

 private:
  friend class AudioSource;
  std::string _name;
  int32 _channels, _frequency;
  double _seconds;
  uint32 _buffer = 0;  // OpenAL's
};

}  // namespace morva
