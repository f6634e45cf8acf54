// The files that sounds come in.
#pragma once
#include <memory>
#include <string>

#include "audio/library/samples.h"
#include "engine/base/bytes.h"
#include "engine/sound/clip.h"

namespace morva {

/// Loads once. Any thread may do it, and make the clip.
class AudioClipLoader {
 public:
  virtual ~AudioClipLoader() = default;
  /// False when the bytes are no whole sound of this kind.
  virtual bool Load(ByteView bytes) = 0;
  /// None when what was loaded can't be heard.
  std::shared_ptr<SoundClip> CreateAudioClip(std::string name) const;

  /// By a file's name: .ogg or .wav; none for others.
  static std::unique_ptr<AudioClipLoader> forFile(std::string_view name);

 protected:
  int32 _channels = 0, _sampleRate = 0;
  Samples _samples;
};

class OGGLoader : public AudioClipLoader {
 public:
  bool Load(ByteView bytes) override;
};

/// Whole numbers of 8, 16 or 32 bits.
class WAVLoader : public AudioClipLoader {
 public:
  bool Load(ByteView bytes) override;

 private:
  void convert(ByteView data, int32 bits);
};

}  // namespace morva
