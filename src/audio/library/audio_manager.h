// All clips and all that plays: music and effects go through here.
#pragma once
#include <map>
#include <set>
#include <string>

#include "audio/library/audio_controller.h"
#include "engine/object/singleton.h"
#include "engine/task/task.h"

namespace morva {

/// Its controllers stand below it in the template; those of one type are counted from 0.
class AudioManager : public SingletonBehaviour<AudioManager> {
 public:
  using Clip = std::shared_ptr<SoundClip>;

  /// Before that nothing plays.
  bool IsReady() const { return _ready; }
  float MasterVolume() const { return _masterVolume; }

  // Clips. One that couldn't be loaded is kept as none.
  Clip GetAudioClip(AudioType type, int32 id) const;
  void EntryAudioClip(AudioType type, int32 id, Clip clip);
  /// Silences them too. What is left out means all.
  void RemoveAudioClip(std::optional<AudioType> type = {}, std::optional<int32> id = {});
  /// The registered clip, else one that comes with the game: sound/se/se_12.ogg or .wav.
  Task<Clip> LoadAudioClipAsync(AudioType type, int32 id);
  static std::string GetAudioClipName(AudioType type, int32 id);
  static std::string GetAudioClipPath(AudioType type, int32 id);

  // Playing
  /// Plays the registered clip of `play.id`; false when there is none or no source for it.
  bool Play(AudioType type, int32 controller, AudioPlay play);
  /// Always false.
  bool Pause(const Sounds& which);
  /// True when there is a player for such sounds.
  bool Stop(const Sounds& which, AudioEffect effect = AudioEffect::NONE);
  /// What fades out counts as over.
  bool IsPlaying(const Sounds& which);
  /// What fades out counts too.
  bool IsHeard(const Sounds& which);
  /// Only notes the time; nothing moves.
  void Seek(const Sounds& which, float seconds);
  float GetSeek(const Sounds& which);

  /// Of each sound that was played last there.
  void SetVolume(const Sounds& which, float volume);
  /// Of the controllers; without a type, of everything.
  void SetMasterVolume(const Sounds& which, float volume);

  void SetListenerTargetObj(Ref<SceneObject> target) { _listenerTarget = target; }
  Vector3 GetListenerPosition() const;

  MEMBERS(AudioManager, SingletonBehaviour<AudioManager>)

 protected:
  void onCreate() override;
  void onStart() override;
  void onStep() override;
  void onDestroy() override;

 private:
  using Key = std::pair<AudioType, int32>;
  template <class Do>
  void eachController(const Sounds& which, Do act);
  /// The one walk over what plays: `act` gets the controller and the source's record.
  template <class Do>
  void each(const Sounds& which, Do act);

  bool _ready = false;
  float _masterVolume = 1;
  std::map<AudioType, std::vector<Ref<AudioController>>> _controllers;
  std::map<Key, Clip> _clips;
  std::set<Key> _loading;
  Ref<AudioListener> _listener;
  Ref<SceneObject> _listenerTarget;
};

}  // namespace morva
