// The sounds of a scene, on a clock that the test moves.
#pragma once
#include <cmath>
#include <complex>

#include "audio/bgm_manager.h"
#include "audio/library/audio_manager.h"
#include "audio/se_manager.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/object/template.h"
#include "engine/settings/settings.h"
#include "engine/sound/sound_device.h"
#include "sampleworld/sounds/sound.h"

namespace morva {

struct AudioTest : testing::Test {
  AudioTest() {
    clock().stop();
    settings().set("ZIP_PASSWORD", "short");
    instantiate(*loadTemplate("parts/Audio"));
    stepFrame();
  }

  static AudioManager& audio() { return *AudioManager::Instance(); }
  static BGMManager& music() { return *BGMManager::Instance(); }
  static SEManager& effects() { return *SEManager::Instance(); }

  static void pass(double seconds) {
    for (int frames = int(std::lround(seconds * 10)); frames > 0; --frames) stepFrame(0.1);
  }
  /// How loud a steady tone was in the last frame, which holds whole waves of every tenth Hertz.
  static double loudness(double pitch) {
    auto& heard = soundDevice().heard();
    std::complex<double> sum;
    for (size_t i = 0; i < heard.size(); i += 2)
      sum += std::polar(double(heard[i]), M_PI * pitch * double(i) / SoundDevice::kFrequency);
    return heard.empty() ? 0 : 4 * std::abs(sum) / double(heard.size());
  }
  /// Ogg Vorbis of such a tone, so many octaves above 440 Hertz.
  static Bytes toneFile(int channels, float seconds, int octaves) {
    sample::Sound sound(channels, seconds, false);
    sound.note({.hold = seconds, .partials = 1}, 0, 12.f * float(octaves), 0.3f);
    return sound.file();
  }
  static std::shared_ptr<SoundClip> tone(double seconds, double pitch = 440) {
    std::vector<int16> samples(size_t(seconds * 8000));
    for (size_t i = 0; i < samples.size(); ++i)
      samples[i] = int16(std::sin(double(i) * pitch * 2 * M_PI / 8000) * 32767);
    return std::make_shared<SoundClip>("tone", 1, 8000, samples);
  }
};

}  // namespace morva
