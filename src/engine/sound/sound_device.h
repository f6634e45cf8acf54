// Where sounds go: loudspeakers, or nowhere. Nowhere is the way of tests, whose clock then moves
// the sounds too, and of a machine without sound.
#pragma once
#include <functional>
#include <vector>

#include "engine/base/callback_list.h"
#include "engine/math/vector.h"

struct ALCdevice_struct;
struct ALCcontext_struct;

namespace morva {

class AudioSource;
class SoundClip;

class SoundDevice {
 public:
  SoundDevice();
  ~SoundDevice();
  SoundDevice(const SoundDevice&) = delete;

  bool silent() const { return _silent; }
  /// Lets the sounds go on by the length of a frame where no loudspeaker does.
  void pass(double seconds);
  /// What was rendered last when it went nowhere: left and right side by side, from -1 to 1.
  const std::vector<float>& heard() const { return _heard; }
  static constexpr int32 kSilentFrequency = 16000;

  void setListener(Vector3 position, Vector3 forward, Vector3 up);
  /// While the player looks at something else.
  void pause();
  void resume();

  /// Each sound that begins.
  CallbackList<const SoundClip&> played;

 private:
  friend class AudioSource;
  bool _silent = false;
  ALCdevice_struct* _device = nullptr;
  ALCcontext_struct* _context = nullptr;
  std::vector<AudioSource*> _playing;  // all that have a voice
  std::vector<float> _heard;
};

SoundDevice& soundDevice();

/// None before the first sound, and for clean-up behind the last.
SoundDevice* existingSoundDevice();

}  // namespace morva
