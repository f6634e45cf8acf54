/*
 * Checks the samples, reduces them to one or two channels and copies them into an OpenAL buffer,
 * which the voices of AudioSource then play. The object keeps the buffer, not the samples.
 */
#include "engine/sound/clip.h"

#include <AL/al.h>
#include <fmt/format.h>

#include <new>
#include <vector>

#include "engine/base/bytes.h"
#include "engine/sound/sound_device.h"

namespace morva {
namespace {

constexpr int32 kLowest = 1000, kHighest = 384000;  // samples a second

}  // namespace

SoundClip::SoundClip(std::string name, int32 channels, int32 frequency,
                     std::span<const int16> samples)
    : _name(std::move(name)), _channels(channels), _frequency(frequency) {
  if (channels < 1 || frequency < kLowest || frequency > kHighest)
    throw DataError(
        fmt::format("{} can't sound: {} channels at {} Hz", _name, channels, frequency));
  // An incomplete last moment is dropped: 7 samples in 2 channels make 3 moments, of which 6
  // samples are used.
  size_t moments = samples.size() / size_t(channels);
  _seconds = double(moments) / frequency;
  samples = samples.first(moments * size_t(channels));

  std::vector<int16> heard;
  if (channels > 2) {
    for (size_t i = 0; i < moments; ++i)
      for (size_t side : {0, 1}) heard.push_back(samples[i * size_t(channels) + side]);
    // From here on `samples` looks into `heard`, which must therefore live until the upload.
    samples = heard;
  }
  // Creates the device if need be, since the calls below need its context.
  soundDevice();
  alGenBuffers(1, &_buffer);
  alBufferData(_buffer, channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
               ALsizei(samples.size_bytes()), frequency);
  ALint taken = 0;
  alGetBufferi(_buffer, AL_SIZE, &taken);
  // A failed upload shows only in the buffer's size. The buffer is deleted here because a
  // constructor that throws gets no destructor call.
  if (taken == ALint(samples.size_bytes())) return;
  alDeleteBuffers(1, &_buffer);
  throw std::bad_alloc();
}

SoundClip::~SoundClip() {
  if (existingSoundDevice()) alDeleteBuffers(1, &_buffer);
}

}  // namespace morva
