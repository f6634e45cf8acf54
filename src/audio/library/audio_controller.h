// A few sources that share one volume, and the choice which of them plays next.
#pragma once
#include <memory>
#include <vector>

#include "audio/library/types.h"
#include "engine/sound/audio_source.h"

namespace morva {

/// What is to be played, and how.
struct AudioPlay {
  int32 id = 0;
  std::shared_ptr<SoundClip> clip{};
  int32 priority = 128;  // the lower the more important
  float volume = 1;
  bool loop = false;
  AudioEffect effect = AudioEffect::NONE;
  std::shared_ptr<AudioPlayReceiver> receiver{};
};

/// One source, and what it played last.
struct AudioSourceInfo {
  Ref<AudioSource> source;
  AudioPlay play;
  double playTime = 0;  // when it began, in real time since the start; seeking overwrites it
  AudioEffect effect = AudioEffect::NONE;  // the fade in progress
  float fadeTime = 0;                      // seconds since it began
  float fadeFrom = 1;                      // a fade-out begins where the volume stands
};

/// Stands in the template below the AudioManager. The sources are all made at once.
class AudioController : public Component {
 public:
  AudioType audioType = AudioType::SE;
  int32 sources = 1;
  int32 priority = 128;
  float volume = 1;
  float playInterval = 3;  // seconds during which a sound that has just begun isn't begun again
  float effectTime = 2;    // seconds that a fade takes
  bool use3DSound = false;
  float minDistance = 1, maxDistance = 50;

  /// False when no source is free or less important, or its sound has just begun.
  bool Play(AudioPlay play);
  void Stop(AudioSourceInfo& info, AudioEffect effect);
  /// Forgets what it played, and silences it.
  void Reset(AudioSourceInfo& info);
  /// Brings all volumes up to date.
  void applyVolumes();

  std::vector<AudioSourceInfo>& infos() { return _infos; }

  MEMBERS(AudioController, Component, audioType, sources, priority, volume, playInterval,
          effectTime, use3DSound, minDistance, maxDistance)

 protected:
  void onCreate() override;
  void onStep() override;

 private:
  AudioSourceInfo* choose(const AudioPlay& play);
  void apply(AudioSourceInfo& info);
  void orderDistances();

  std::vector<AudioSourceInfo> _infos;
};

}  // namespace morva
