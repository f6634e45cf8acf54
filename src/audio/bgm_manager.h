// Decides which tune plays.
#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <set>
#include <string>

#include "audio/library/types.h"
#include "engine/object/singleton.h"
#include "engine/task/task.h"

namespace morva {

/// Tunes are named by their numbers; folders and endings around a number don't matter. Each lies in
/// an archive of its own.
class BGMManager : public SingletonBehaviour<BGMManager> {
 public:
  enum PlayMode : int32 { NORMAL = 0, FADE_OUT = 1, FADE_IN = 2 };

  /// Takes over the player's volume.
  void Initialize();

  /// The tune begins once it is read. What played before fades out meanwhile, or stops at once.
  /// Ignored while the music is locked, or plays that tune, unless an update replaced it.
  void Play(const std::string& name, bool loop, bool crossFade) {
    Play(name, loop, NORMAL, crossFade);
  }
  void Play(const std::string& name, bool loop, PlayMode mode, bool crossFade);
  void Stop();

  /// Pauses are counted: the tune plays again once as many have ended.
  void Pause();
  void Restart();
  /// In milliseconds, within the tune. The library only notes it (`AudioManager::Seek`).
  void Seek(int32 milliseconds);
  int32 GetNowPlayingTime() const;

  /// Keeps a tune for later: that of the next area, whose script may want another. False when the
  /// music is locked or plays that tune.
  bool WaitPlayBGM(const std::string& name, bool loop);
  void StartWaitPlayBGM();

  /// A script's or a player's choice; 1 means yes. Without `play` the music ends. Locked, it stays
  /// across areas.
  void SetNextBGM(const std::string& name, int32 play, int32 fade, int32 lock);
  /// By the place in the area's list of tunes. A place outside it means silence.
  void SetNextBGM(int32 slot, int32 play, int32 fade, int32 lock);
  /// The area's list; -1 is none.
  std::function<std::vector<int32>()> tunesOfArea = [] { return std::vector<int32>(); };
  void UnLock() { _locked = false; }

  /// From 0 to 1.
  void SetUserVolume(float volume);
  float GetUserVolume() const { return _userVolume; }

  /// Forgets the clips of tunes that aren't needed; one that fades out, after that.
  void RemoveBGM(bool includeCurrent);

  /// Where a tune, or the list "index", is downloaded to.
  static std::string getBGMZipPath(const std::string& name);
  static std::string getBGMZipPath(int32 tune) { return getBGMZipPath(std::to_string(tune)); }
  /// -1 when the name has no number.
  static int32 GetBgmIdFromPath(const std::string& name);

  bool IsPlaying() const;
  bool IsPlaying(const std::string& name) const;

  MEMBERS(BGMManager, SingletonBehaviour<BGMManager>)

 private:
  struct Waiting {
    std::string name;
    bool loop;
  };
  Task<> begin(std::string name, bool loop, PlayMode mode);
  Task<> prepare(std::string name, int32 tune);
  Task<> removeOnceSilent(int32 tune);
  /// Whether an update has brought another one since it was read.
  bool isReplaced(const std::string& name) const;
  void end(bool fade);

  std::shared_ptr<AudioPlayReceiver> _receiver = std::make_shared<AudioPlayReceiver>();
  std::string _nowName;
  int32 _wanted = -1;  // the tune asked for last, if it still is
  bool _loops = false;
  int32 _pauses = 0;
  std::map<int32, std::filesystem::file_time_type> _prepared;  // with their archives' times
  std::set<int32> _preparing;
  std::optional<Waiting> _waiting;
  bool _locked = false;
  float _userVolume = 0;
};

}  // namespace morva
