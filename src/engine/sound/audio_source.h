// Plays one clip at a time, everywhere alike or from where its object stands.
#pragma once
#include <memory>

#include "engine/object/component.h"
#include "engine/sound/clip.h"

namespace morva {

/// Fields may change while it plays; that is heard from the frame's end on.
class AudioSource : public Component {
 public:
  float volume = 1;
  bool loop = false;
  int32 priority = 128;  // the lower the more important, when too many play at once
  float spatialBlend =
      0;  // 0: heard everywhere alike; 1: from its place, if the clip has one channel
  float minDistance = 1, maxDistance = 50;  // full volume up to there, then less; silent from there

  /// Ends what plays.
  void setClip(std::shared_ptr<SoundClip> clip);

  /// From the beginning, or on from where it was paused.
  void play();
  void pause();
  void stop();
  /// Neither paused nor at its end.
  bool playing() const;

  MEMBERS(AudioSource, Component, volume, loop, priority, spatialBlend, minDistance, maxDistance,
          play, pause, stop)

 protected:
  void onLateStep() override;
  void onDisable() override { stop(); }
  void onDestroy() override { stop(); }

 private:
  bool takeVoice();
  void apply() const;

  std::shared_ptr<SoundClip> _clip;
  uint32 _voice = 0;  // OpenAL's source, as long as something plays or is paused
};

/// Who hears: stands where its object does. Without one the ear is at the origin.
class AudioListener : public Component {
 public:
  MEMBERS(AudioListener, Component)

 protected:
  void onLateStep() override;
  void onDisable() override;
};

}  // namespace morva
