/*
 * Makes a clip of the samples that Load has left behind, and picks the loader by file name.
 */
#include "audio/library/audio_clip_loader.h"

#include "engine/base/log.h"

namespace morva {

// Needs a Load before it. A DataError is logged and gives none, while other exceptions reach the
// caller.
std::shared_ptr<SoundClip> AudioClipLoader::CreateAudioClip(std::string name) const try {
  if (_samples.empty()) return nullptr;
  return std::make_shared<SoundClip>(std::move(name), _channels, _sampleRate, _samples);
} catch (const DataError& error) {
  logWarning("{}", error.what());
  return nullptr;
}

std::unique_ptr<AudioClipLoader> AudioClipLoader::forFile(std::string_view name) {
  if (name.find(".ogg") != name.npos) return std::make_unique<OGGLoader>();
  if (name.find(".wav") != name.npos) return std::make_unique<WAVLoader>();
  return nullptr;
}

}  // namespace morva
