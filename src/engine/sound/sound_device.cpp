/*
 * Mixes all sounds on an OpenAL loopback device, which renders only when asked. With a
 * loudspeaker, SDL's callback asks from its own thread; without one, pass() asks for the frame's
 * length and keeps the result in _heard. Only one of the two does so at a time, or sounds would
 * run too fast. pass() also deletes voices that have faded and replaces a lost loudspeaker.
 */
#include "engine/sound/sound_device.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <SDL.h>

#include <utility>

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/sound/clip.h"

namespace morva {
namespace {

// Bounds the memory for one pass: 60 seconds are 5,292,000 floats. After a longer frame the sounds
// lag behind.
constexpr double kLongestPass = 60;    // seconds rendered at once
constexpr double kSearchInterval = 3;  // seconds from one search for a loudspeaker to the next
constexpr double kFading = 0.1;        // seconds; longer than the mixer works ahead

Global<SoundDevice> theSoundDevice;

}  // namespace

SoundDevice& soundDevice() { return *theSoundDevice; }
SoundDevice* existingSoundDevice() { return theSoundDevice.existing(); }

SoundDevice::SoundDevice() : _mixer(alcLoopbackOpenDeviceSOFT(nullptr)) {
  // Stereo floats at kFrequency are what both the callback and pass() count on: two floats a
  // moment.
  constexpr ALCint format[] = {ALC_FORMAT_CHANNELS_SOFT,
                               ALC_STEREO_SOFT,
                               ALC_FORMAT_TYPE_SOFT,
                               ALC_FLOAT_SOFT,
                               ALC_FREQUENCY,
                               kFrequency,
                               ALC_HRTF_SOFT,
                               ALC_FALSE,
                               ALC_OUTPUT_LIMITER_SOFT,  // many loud sounds at once don't crackle
                               ALC_TRUE,
                               0};
  _context = alcCreateContext(_mixer, format);
  alcMakeContextCurrent(_context);
  // Lets the minimum and maximum distance of a source bound its fall in volume; it needs the
  // current context, as setListener() does.
  alDistanceModel(AL_LINEAR_DISTANCE_CLAMPED);
  setListener({}, {0, 0, 1}, {0, 1, 0});
}

SoundDevice::~SoundDevice() {
  // First, because the callback renders from _mixer; the context then goes before the device it
  // belongs to.
  closeSpeaker();
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(_context);
  alcCloseDevice(_mixer);
}

void SoundDevice::openSpeaker() {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
  SDL_AudioSpec wanted{};
  wanted.freq = kFrequency;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = 1024;
  wanted.callback = [](void* mixer, Uint8* samples, int size) {
    // The size is in bytes, 8 for each moment: 8192 bytes are 1024 moments.
    alcRenderSamplesSOFT(static_cast<ALCdevice*>(mixer), samples, size / int(2 * sizeof(float)));
  };
  wanted.userdata = _mixer;
  // The last 0 allows no other format than the wanted one, so SDL converts where the hardware
  // differs.
  _speaker = SDL_OpenAudioDevice(nullptr, false, &wanted, nullptr, 0);
  if (_speaker)
    resume();
  else
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void SoundDevice::closeSpeaker() {
  if (!_speaker) return;
  SDL_CloseAudioDevice(std::exchange(_speaker, 0));
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void SoundDevice::replaceLostSpeaker() {
  const double now = clock().realTime();
  if (_speaker && SDL_GetAudioDeviceStatus(_speaker) == SDL_AUDIO_STOPPED) {
    logWarning("the loudspeaker is gone");
    closeSpeaker();
    // Makes the first search happen at once: after a loss at second 10, searches follow at about
    // 10, 13 and 16. Before any loss the time is infinite, so nothing is searched for.
    _nextSearch = now;
  }
  if (_speaker || now < _nextSearch) return;
  _nextSearch = now + kSearchInterval;
  openSpeaker();
}

void SoundDevice::breakOff(uint32 voice, std::shared_ptr<SoundClip> clip) {
  alSourcef(voice, AL_GAIN, 0);  // the mixer gets there by and by
  // The clip is held as well, for its buffer must outlast the voice that still plays it.
  _brokenOff.push_back({voice, std::move(clip), clock().realTime() + kFading});
}

void SoundDevice::pass(double seconds) {
  replaceLostSpeaker();
  std::erase_if(_brokenOff, [now = clock().realTime()](const BrokenOff& one) {
    if (now < one.end) return false;
    alDeleteSources(1, &one.voice);
    return true;
  });
  _heard.clear();
  // With a loudspeaker, or with nothing to render, heard() stays empty.
  if (_speaker || (_playing.empty() && _brokenOff.empty())) return;
  // Half a second gives 22050 moments and thus 44100 floats.
  auto moments = toWhole<int32>(std::min(seconds, kLongestPass) * kFrequency);
  _heard.resize(size_t(moments) * 2);
  alcRenderSamplesSOFT(_mixer, _heard.data(), moments);
}

// The world is left-handed, OpenAL's is not: z points the other way.
void SoundDevice::setListener(Vector3 position, Vector3 forward, Vector3 up) {
  const float orientation[] = {forward.x, forward.y, -forward.z, up.x, up.y, -up.z};
  alListener3f(AL_POSITION, position.x, position.y, -position.z);
  alListenerfv(AL_ORIENTATION, orientation);
}

// The callback then no longer asks the mixer, so sounds stand still and later go on from the same
// point.
void SoundDevice::pause() { SDL_PauseAudioDevice(_speaker, true); }
void SoundDevice::resume() { SDL_PauseAudioDevice(_speaker, false); }

}  // namespace morva
