// Where sounds go: a loudspeaker, or nowhere. Nowhere is the way of tests, whose clock then moves
// the sounds too, of a machine without sound, and for as long as a loudspeaker that was lost isn't
// replaced.
#pragma once
#include <limits>
#include <memory>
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

  /// From now on they go to a loudspeaker, if there is one.
  void openSpeaker();
  /// Each frame. Where no loudspeaker does, it lets the sounds go on by the frame's length.
  void pass(double seconds);
  /// What was rendered last when it went nowhere: left and right side by side, from -1 to 1.
  const std::vector<float>& heard() const { return _heard; }
  static constexpr int32 kFrequency = 44100;  // moments a second, as in the game's sounds

  void setListener(Vector3 position, Vector3 forward, Vector3 up);
  /// While the player looks at something else.
  void pause();
  void resume();

  /// Each sound that begins.
  CallbackList<const SoundClip&> played;

 private:
  friend class AudioSource;
  void closeSpeaker();
  void replaceLostSpeaker();
  /// Ends a sound within its wave: it fades for a moment, or one would hear a click.
  void breakOff(uint32 voice, std::shared_ptr<SoundClip> clip);

  ALCdevice_struct* _mixer;
  ALCcontext_struct* _context;
  uint32 _speaker = 0;  // SDL's device, which asks the mixer for what comes next
  double _nextSearch = std::numeric_limits<double>::infinity();  // for one in place of a lost one
  std::vector<AudioSource*> _playing;                            // all that have a voice
  struct BrokenOff {
    uint32 voice;
    std::shared_ptr<SoundClip> clip;
    double end;  // in real time
  };
  std::vector<BrokenOff> _brokenOff;
  std::vector<float> _heard;
};

SoundDevice& soundDevice();

/// None before the first sound, and for clean-up behind the last.
SoundDevice* existingSoundDevice();

}  // namespace morva
