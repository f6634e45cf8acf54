/*
 * Borrows an OpenAL source, the voice, when a clip starts and gives it up when the clip ends, is
 * stopped or must make room. The device's _playing lists the holders, so takeVoice() and stop()
 * keep it in step with _voice. Each late step carries the fields and the object's place over to
 * the voice.
 */
#include "engine/sound/audio_source.h"

#include <AL/al.h>

#include <algorithm>

#include "engine/object/scene_object.h"
#include "engine/sound/sound_device.h"

namespace morva {
namespace {

constexpr size_t kMostVoices = 200;  // the mixer has some more, for those that fade

ALint stateOf(uint32 voice) {
  ALint state = AL_INITIAL;
  if (voice) alGetSourcei(voice, AL_SOURCE_STATE, &state);
  return state;
}

}  // namespace

void AudioSource::setClip(std::shared_ptr<SoundClip> clip) {
  // Comes before the change, as stop() may hand the old clip over together with its fading voice.
  stop();
  _clip = std::move(clip);
}

void AudioSource::play() {
  if (!_clip || !running()) return;
  // A paused voice still has its buffer and position and just goes on; in any other state the clip
  // starts anew on a fresh voice.
  if (stateOf(_voice) != AL_PAUSED) {
    stop();
    if (!takeVoice()) return;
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
  auto* device = existingSoundDevice();
  if (!_voice || !device) return;
  // Only a voice that is being heard has to fade; a paused or ended one can be deleted at once.
  if (playing())
    device->breakOff(_voice, _clip);
  else
    alDeleteSources(1, &_voice);
  _voice = 0;
  std::erase(device->_playing, this);
}

bool AudioSource::playing() const { return stateOf(_voice) == AL_PLAYING; }

void AudioSource::onLateStep() {
  if (!_voice) return;
  if (stateOf(_voice) == AL_STOPPED)
    stop();
  else
    apply();
}

/// When too many play, the least important one falls silent.
bool AudioSource::takeVoice() {
  auto& playing = soundDevice()._playing;
  if (playing.size() >= kMostVoices) {
    auto* least = *std::ranges::max_element(playing, {}, &AudioSource::priority);
    // Among equals the newcomer wins: with 200 voices at 128, another 128 silences the one that
    // began first, while a 129 isn't played.
    if (least->priority < priority) return false;
    least->stop();
  }
  alGenSources(1, &_voice);
  if (_voice) playing.push_back(this);
  return _voice;
}

void AudioSource::apply() const {
  // OpenAL places only mono sounds. All others sit on the listener, with no loss over distance.
  bool placed = spatialBlend > 0 && _clip->channels() == 1;
  Vector3 place = placed ? object().position() : Vector3();
  alSourcef(_voice, AL_GAIN, std::max(volume, 0.0f));
  alSourcei(_voice, AL_LOOPING, loop);
  alSourcei(_voice, AL_SOURCE_RELATIVE, !placed);
  alSource3f(_voice, AL_POSITION, place.x, place.y, -place.z);
  // Scales the loss: at 0.5 the gain falls to half at maxDistance and stays there, at 1 it falls
  // to zero.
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
