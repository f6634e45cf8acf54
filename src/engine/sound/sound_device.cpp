#include "engine/sound/sound_device.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"

namespace morva {
namespace {

constexpr double kLongestPass = 60;  // seconds rendered at once

Global<SoundDevice> theDevice;

}  // namespace

SoundDevice& soundDevice() { return *theDevice; }
SoundDevice* existingSoundDevice() { return theDevice.existing(); }

SoundDevice::SoundDevice() {
  if (!clock().stopped()) _device = alcOpenDevice(nullptr);
  if (!_device) _device = alcLoopbackOpenDeviceSOFT(nullptr), _silent = true;
  constexpr ALCint kSilentFormat[] = {ALC_FORMAT_CHANNELS_SOFT,
                                      ALC_STEREO_SOFT,
                                      ALC_FORMAT_TYPE_SOFT,
                                      ALC_FLOAT_SOFT,
                                      ALC_FREQUENCY,
                                      kSilentFrequency,
                                      ALC_HRTF_SOFT,
                                      ALC_FALSE,
                                      0};
  if (_device) _context = alcCreateContext(_device, _silent ? kSilentFormat : nullptr);
  if (!_context) {
    logWarning("no sound: the device can't be used");
    return;
  }
  alcMakeContextCurrent(_context);
  alDistanceModel(AL_LINEAR_DISTANCE_CLAMPED);
  setListener({}, {0, 0, 1}, {0, 1, 0});
}

SoundDevice::~SoundDevice() {
  alcMakeContextCurrent(nullptr);
  if (_context) alcDestroyContext(_context);
  if (_device) alcCloseDevice(_device);
}

void SoundDevice::pass(double seconds) {
  _heard.clear();
  if (!_silent || !_context || _playing.empty()) return;
  auto moments = toWhole<int32>(std::min(seconds, kLongestPass) * kSilentFrequency);
  _heard.resize(size_t(moments) * 2);
  alcRenderSamplesSOFT(_device, _heard.data(), moments);
}

// The world is left-handed, OpenAL's is not: z points the other way.
void SoundDevice::setListener(Vector3 position, Vector3 forward, Vector3 up) {
  const float orientation[] = {forward.x, forward.y, -forward.z, up.x, up.y, -up.z};
  alListener3f(AL_POSITION, position.x, position.y, -position.z);
  alListenerfv(AL_ORIENTATION, orientation);
}

void SoundDevice::pause() {
  if (!_silent) alcDevicePauseSOFT(_device);
}
void SoundDevice::resume() {
  if (!_silent) alcDeviceResumeSOFT(_device);
}

}  // namespace morva
