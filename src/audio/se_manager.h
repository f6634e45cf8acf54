// Plays the game's sound effects by their numbers.
#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "audio/library/types.h"
#include "engine/object/singleton.h"
#include "engine/task/task.h"

namespace morva {

class SEManager : public SingletonBehaviour<SEManager> {
 public:
  /// The controller that plays an effect. Each has its own number of sources.
  enum ControlPath : int32 { System, Jingle, Skill };
  using Owner = Ref<Kept>;

  /// Takes over the player's volume and loads.
  Task<> InitializeAsync();
  /// Loads all effects; does nothing while their archive is the one that they came from. So it may
  /// be tried again after a download.
  Task<> SELoadAsync();
  bool IsReady() const { return _loaded; }
  bool IsLoaded(int32 id) const { return _names.contains(id); }

  /// After `delay` milliseconds. With a play time, in milliseconds too, the effect repeats for so
  /// long, or until its owner is destroyed. At most 8 wait at a time, and each of them once.
  void Play(int32 id, int32 delay, int32 playTime, ControlPath path, Owner owner = {});
  void PlaySystemSE(int32 id, int32 delay = 0, int32 playTime = 0, Owner owner = {}) {
    Play(id, delay, playTime, System, owner);
  }
  void PlayJingle(int32 id, int32 delay = 0, int32 playTime = 0, Owner owner = {}) {
    Play(id, delay, playTime, Jingle, owner);
  }
  void PlaySkillSE(int32 id, int32 delay = 0, int32 playTime = 0, Owner owner = {}) {
    Play(id, delay, playTime, Skill, owner);
  }
  /// Those that wait play with the next frame.
  void RemoveSEDelay(int32 id);

  /// The sound of the player's cast: one at a time, and broken off with the cast.
  void CastSEPlay(int32 id, int32 delay, int32 playTime, Owner owner = {});
  void CastSEStop();

  /// From 0 to 1. An effect sounds at its square.
  void SetUserVolume(float volume);
  float GetUserVolume() const { return _userVolume; }

  MEMBERS(SEManager, SingletonBehaviour<SEManager>)

 protected:
  void onStep() override;
  void onDestroy() override;

 private:
  struct Request {
    int32 id, delay, playTime;
    ControlPath path;
    Owner owner;
  };
  struct Source;

  void begin(const Request& request);
  bool castIsHeard() const;

  std::map<int32, std::string> _names;  // of the entries, by the effects' numbers
  std::vector<Request> _requests;
  std::vector<std::shared_ptr<Source>> _sources;  // one for each owner
  float _userVolume = 0;
  bool _loading = false, _loaded = false;
  std::filesystem::file_time_type _archiveTime{};  // of the archive that was loaded
  int32 _cast = 0;
};

}  // namespace morva
