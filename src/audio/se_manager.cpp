/*
 * Plays effects from an archive after a delay, once or repeated for a time. SELoadAsync() fills
 * _names and gives the clips to AudioManager; while it runs, onStep() does nothing. Play() and
 * CastSEPlay() only put a request into _requests, and onStep() counts its delay down and passes it
 * to begin(). That plays it under the Source of its owner, by which the owner's sounds are told
 * from those of others. What repeats stays in that Source until step() ends it.
 */
#include "audio/se_manager.h"

#include <algorithm>
#include <filesystem>

#include "audio/archived_sound.h"
#include "audio/library/audio_manager.h"
#include "bridge/options.h"
#include "engine/base/at_end.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/task/waits.h"
#include "engine/task/worker.h"
#include "foundation/parse.h"
#include "gfx/archives/native_unzip.h"

namespace morva {
namespace {

constexpr size_t kMostRequests = 8;
constexpr auto kArchive = "se.zip";

/// The archive's effects, up to the first name that is no number or comes twice.
std::map<int32, std::string> readNames() {
  std::map<int32, std::string> names;
  for (const auto& entry : NativeUnzip::getZipFilesName(kArchive)) {
    if (entry.find(".ogg") == entry.npos) continue;
    std::filesystem::path file(entry);
    // Folders don't count: a/12.ogg and b/12.ogg are both 12, and the second ends the reading.
    auto id = parseInt(file.stem().string());
    if (!id || !names.emplace(*id, file.filename().string()).second) {
      logWarning("SEManager.ReadSENames() failed!!");
      break;
    }
  }
  return names;
}

}  // namespace

/// What one owner lets play.
struct SEManager::Source : AudioPlayReceiver {
  struct Repeating {
    int32 controller, id;
    double left;  // milliseconds
  };
  explicit Source(Owner owner) : owner(owner) {}

  Vector3 GetAudioPosition() const override {
    auto component = owner.as<Component>();
    return component ? component->object().position() : Vector3();
  }
  /// Ends what has repeated for long enough, or all once the owner is gone; forgets what somebody
  /// else has ended.
  void step(AudioManager& audio, double milliseconds) {
    std::erase_if(repeating, [&](Repeating& one) {
      const Sounds mine{AudioType::SE, one.controller, one.id, this};
      one.left -= milliseconds;
      if (one.left > 0 && owner && audio.IsPlaying(mine)) return false;
      audio.Stop(mine);
      return true;
    });
  }

  Owner owner;
  std::vector<Repeating> repeating;
};

Task<> SEManager::InitializeAsync() {
  SetUserVolume(float(options().SeVolume) * 0.01f);
  co_await SELoadAsync();
}

Task<> SEManager::SELoadAsync() {
  if (_loading) co_await until([&] { return !_loading; });
  // Taken before the reading, so that an archive replaced meanwhile has another time at the next
  // call and is loaded again.
  const auto time = archiveTime(kArchive);
  if (!_names.empty() && time == _archiveTime) co_return;
  _loading = true;
  _loaded = false;  // what is asked for meanwhile waits
  AtEnd loaded([&] { _loading = false, _loaded = true; });
  if (auto audio = AudioManager::Instance()) audio->RemoveAudioClip(AudioType::SE);
  _names = co_await onWorker(readNames);

  // Kept apart from _names, from which the loop below erases while it goes.
  std::vector<std::pair<int32, Task<std::shared_ptr<SoundClip>>>> loads;
  for (auto& [id, name] : _names)
    loads.emplace_back(
        id, readArchivedSound(kArchive, name, AudioManager::GetAudioClipName(AudioType::SE, id)));
  bool complete = true;
  for (auto& [id, load] : loads) {
    std::shared_ptr<SoundClip> clip;
    try {
      clip = co_await load;
    } catch (const std::exception&) {
      logException(std::current_exception(), fmt::format("in effect {}", id));
      complete = false;
    }
    auto audio = AudioManager::Instance();
    if (destroyed()) co_return;
    // An effect without a clip loses its number here, so IsLoaded() denies it and Play() passes it
    // over.
    if (clip && audio)
      audio->EntryAudioClip(AudioType::SE, id, clip);
    else
      _names.erase(id);
  }
  if (complete) _archiveTime = time;  // else the next call tries again
}

void SEManager::onDestroy() {
  if (auto audio = AudioManager::Instance()) audio->RemoveAudioClip(AudioType::SE);
}

void SEManager::SetUserVolume(float volume) {
  _userVolume = std::clamp(volume, 0.f, 1.f);
  // begin() gives the same value to each sound, so 0.5 is heard as 0.5 * 0.5 = 0.25.
  if (auto audio = AudioManager::Instance())
    audio->SetMasterVolume({.type = AudioType::SE}, _userVolume);
}

void SEManager::Play(int32 id, int32 delay, int32 playTime, ControlPath path, Owner owner) {
  // The same effect on another controller is a request of its own. A waiting cast sound takes up
  // one of the places too.
  bool waits = std::ranges::any_of(
      _requests, [&](auto& request) { return request.id == id && request.path == path; });
  if (IsLoaded(id) && !waits && _requests.size() < kMostRequests)
    _requests.push_back({id, delay, playTime, path, owner ? owner : Owner(this)});
}

void SEManager::RemoveSEDelay(int32 id) {
  for (auto& request : _requests)
    if (request.id == id) request.delay = 0;
}

void SEManager::onStep() {
  auto audio = AudioManager::Instance();
  if (!_loaded || !audio) return;
  int32 passed = clock().frameMilliseconds();
  // Comes before the erasing, as step() stops what a lost owner still repeats. It also comes
  // before begin(), so a new repetition loses no time in its first frame.
  for (auto& source : _sources) source->step(*audio, passed);
  std::erase_if(_sources, [](auto& source) { return !source->owner; });
  std::erase_if(_requests, [&](Request& request) {
    // With frames of 16 milliseconds, a delay of 40 goes to 24, 8 and -8, and the effect begins in
    // the third.
    request.delay -= passed;
    if (request.delay > 0) return false;
    begin(request);
    return true;
  });
}

void SEManager::begin(const Request& request) {
  bool repeats = request.playTime > 0;
  // A repetition ends with its owner, so one whose owner is already gone isn't begun.
  if (repeats && !request.owner) return;
  Owner owner = request.owner ? request.owner : Owner(this);  // others are heard all the same
  auto source = std::ranges::find(_sources, owner, [](auto& one) { return one->owner; });
  if (source == _sources.end())
    source = _sources.insert(_sources.end(), std::make_shared<Source>(owner));

  bool started = AudioManager::Instance()->Play(
      AudioType::SE, request.path,
      {.id = request.id, .volume = _userVolume, .loop = repeats, .receiver = *source});
  if (!started || !repeats) return;
  auto& all = (*source)->repeating;
  // Asked for again while it repeats, an effect keeps the longer time: with 3000 left and 1000
  // wanted, it stays at 3000.
  auto known = std::ranges::find_if(
      all, [&](auto& one) { return one.controller == request.path && one.id == request.id; });
  if (known == all.end())
    all.push_back({request.path, request.id, double(request.playTime)});
  else
    known->left = std::max(known->left, double(request.playTime));
}

bool SEManager::castIsHeard() const {
  auto audio = AudioManager::Instance();
  return std::ranges::find(_requests, _cast, &Request::id) != _requests.end() ||
         (audio && audio->IsPlaying({AudioType::SE, Skill, _cast}));
}

void SEManager::CastSEPlay(int32 id, int32 delay, int32 playTime, Owner owner) {
  if (id == _cast && castIsHeard()) return;
  // The old cast sound ends even when the new effect isn't loaded.
  CastSEStop();
  if (!IsLoaded(id)) return;
  _cast = id;
  _requests.push_back({id, delay, playTime, Skill, owner ? owner : Owner(this)});
}

void SEManager::CastSEStop() {
  if (!_cast) return;
  // One that still waits has to go too, or it would begin after the cast was broken off.
  std::erase_if(_requests, [&](auto& request) { return request.id == _cast; });
  if (auto audio = AudioManager::Instance()) audio->Stop({AudioType::SE, Skill, _cast});
  _cast = 0;
}

}  // namespace morva
