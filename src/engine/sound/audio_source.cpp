#include "engine/sound/audio_source.h"

#include <AL/al.h>

#include <algorithm>

#include "engine/object/scene_object.h"
#include "engine/sound/sound_device.h"

namespace morva {

void AudioSource::setClip(std::shared_ptr<SoundClip> clip) {
  stop();
  _clip = std::move(clip);
}

void AudioSource::play() {
  if (!_clip || !running()) return;
  ALint state = AL_INITIAL;
  if (_voice) alGetSourcei(_voice, AL_SOURCE_STATE, &state);
  if (state != AL_PAUSED) {
    if (!_voice && !takeVoice()) return;
    alSourcei(_voice, AL_BUFFER, 0);  // from the beginning
    alSourcei(_voice, AL_BUFFER, ALint(_clip->_buffer));
    soundDevice().played(*_clip);
  }
  apply();
  alSourcePlay(_voice);
}

void AudioSource::pause() {
  if (playing()) alSourcePause(_voice);
}

void AudioSource::stop() {
  if (_voice) dropVoice();
}

bool AudioSource::playing() const {
  ALint state = AL_INITIAL;
  if (_voice) alGetSourcei(_voice, AL_SOURCE_STATE, &state);
  return state == AL_PLAYING;
}

void AudioSource::onLateStep() {
  if (!_voice) return;
  ALint state = AL_INITIAL;
  alGetSourcei(_voice, AL_SOURCE_STATE, &state);
  if (state == AL_STOPPED)
    dropVoice();
  else
    apply();
}

/// When there are no more voices, the least important one falls silent.
bool AudioSource::takeVoice() {
  auto& playing = soundDevice()._playing;
  alGetError();
  alGenSources(1, &_voice);
  if (alGetError() != AL_NO_ERROR) {
    _voice = 0;
    auto least = std::ranges::max_element(playing, {}, &AudioSource::priority);
    if (least == playing.end() || (*least)->priority < priority) return false;
    (*least)->dropVoice();
    alGenSources(1, &_voice);
    if (alGetError() != AL_NO_ERROR) return _voice = 0, false;
  }
  playing.push_back(this);
  return true;
}

void AudioSource::dropVoice() {
  if (auto* device = existingSoundDevice()) {
    alDeleteSources(1, &_voice);
    std::erase(device->_playing, this);
  }
  _voice = 0;
}

void AudioSource::apply() const {
  bool placed = spatialBlend > 0 && _clip->channels() == 1;
  Vector3 place = placed ? object().position() : Vector3();
  alSourcef(_voice, AL_GAIN, std::max(volume, 0.0f));
  alSourcei(_voice, AL_LOOPING, loop);
  alSourcei(_voice, AL_SOURCE_RELATIVE, !placed);
  alSource3f(_voice, AL_POSITION, place.x, place.y, -place.z);
  alSourcef(_voice, AL_ROLLOFF_FACTOR, placed ? std::min(spatialBlend, 1.0f) : 0);
  alSourcef(_voice, AL_REFERENCE_DISTANCE, std::max(minDistance, 0.0f));
  alSourcef(_voice, AL_MAX_DISTANCE, std::max(maxDistance, 0.0f));
}

void AudioListener::onLateStep() {
  soundDevice().setListener(object().position(), object().forward(),
                            object().rotation() * Vector3{0, 1, 0});
}
void AudioListener::onDisable() {
  if (auto* device = existingSoundDevice()) device->setListener({}, {0, 0, 1}, {0, 1, 0});
}

}  // namespace morva
