/*
 * Keeps one tune wanted at a time and sees that its clip is read before it plays. Play ends the
 * current music, notes the new number in _wanted and starts begin, which waits for prepare and
 * plays only if that number is still wanted. The times in _prepared tell when a clip must be read
 * anew. A tune for the next area rests in _waiting until StartWaitPlayBGM, and _locked holds back
 * both Play and WaitPlayBGM until SetNextBGM or UnLock lifts it.
 */
#include "audio/bgm_manager.h"

#include <algorithm>
#include <filesystem>
#include <limits>

#include "audio/archived_sound.h"
#include "audio/library/audio_manager.h"
#include "bridge/options.h"
#include "engine/base/at_end.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/files/folder.h"
#include "engine/sound/clip.h"
#include "engine/task/waits.h"
#include "foundation/parse.h"
#include "foundation/setting.h"

namespace morva {
namespace {

const Sounds kMusic{.type = AudioType::BGM};
Sounds tuneOf(int32 tune) { return {.type = AudioType::BGM, .id = tune}; }

std::string stemOf(const std::string& name) { return std::filesystem::path(name).stem().string(); }

// A downloaded archive goes before the one in "bgm/". For "music/12.ogg" outside Japanese that
// means "/bgm_i/12.zip", and "bgm/12.zip" if the former isn't there.
std::string archiveOf(const std::string& name) {
  std::string own = BGMManager::getBGMZipPath(stemOf(name));
  return dataFolder().has(own) ? own : "bgm/" + stemOf(name) + ".zip";
}

}  // namespace

std::string BGMManager::getBGMZipPath(const std::string& name) {
  bool japanese = Setting::GetAppLanguage() == Setting::LANGUAGE_JAPAN;
  return fmt::format("/{}/{}.zip", japanese ? "bgm" : "bgm_i", name);
}

int32 BGMManager::GetBgmIdFromPath(const std::string& name) {
  return parseInt(stemOf(name)).value_or(-1);
}

void BGMManager::Initialize() { SetUserVolume(float(options().BgmVolume) * 0.01f); }

void BGMManager::SetUserVolume(float volume) {
  _userVolume = std::clamp(volume, 0.f, 1.f);
  if (auto audio = AudioManager::Instance()) audio->SetMasterVolume(kMusic, _userVolume);
}

bool BGMManager::IsPlaying() const {
  auto audio = AudioManager::Instance();
  return audio && audio->IsPlaying(kMusic);
}
bool BGMManager::IsPlaying(const std::string& name) const {
  auto audio = AudioManager::Instance();
  return audio && audio->IsPlaying(tuneOf(GetBgmIdFromPath(name)));
}

// A tune that was never read isn't replaced, nor is one whose archive has gone: its time is the
// default one, and the clip already read stays in use.
bool BGMManager::isReplaced(const std::string& name) const {
  const auto known = _prepared.find(GetBgmIdFromPath(name));
  if (known == _prepared.end()) return false;
  const auto time = archiveTime(archiveOf(name));
  return time != known->second && time != std::filesystem::file_time_type();
}

void BGMManager::end(bool fade) {
  // Also calls off a tune that is still being read, since begin finds another number when it
  // resumes.
  _wanted = -1;
  if (auto audio = AudioManager::Instance())
    audio->Stop(kMusic, fade ? AudioEffect::FADE_OUT : AudioEffect::NONE);
}

void BGMManager::Play(const std::string& name, bool loop, PlayMode mode, bool crossFade) {
  // IsPlaying leaves out a tune that fades out, so the same tune can be asked for again during its
  // fade.
  if (_locked || (IsPlaying(name) && !isReplaced(name))) return;
  if (IsPlaying()) end(crossFade);
  _nowName = name;
  // Set after end, which clears it.
  _wanted = GetBgmIdFromPath(name);
  // Whoever prepares this tune already will also play it.
  if (_wanted >= 0 && !_preparing.contains(_wanted)) begin(name, loop, mode);
}

Task<> BGMManager::begin(std::string name, bool loop, PlayMode mode) {
  // Kept apart because _wanted can change while the clip is read; comparing the two afterwards
  // drops a tune that was overtaken.
  int32 tune = _wanted;
  co_await prepare(name, tune);
  auto audio = AudioManager::Instance();
  if (destroyed() || !audio || _wanted != tune) co_return;
  constexpr AudioEffect kEffects[] = {AudioEffect::NONE, AudioEffect::FADE_OUT,
                                      AudioEffect::FADE_IN};  // by PlayMode
  audio->Play(AudioType::BGM, 0,
              {.id = tune, .loop = loop, .effect = kEffects[mode], .receiver = _receiver});
  _loops = loop;
  // Pauses of the previous tune don't count for this one.
  _pauses = 0;
}

Task<> BGMManager::prepare(std::string name, int32 tune) {
  auto audio = AudioManager::Instance();
  if (!audio || (audio->GetAudioClip(AudioType::BGM, tune) && !isReplaced(name))) co_return;
  _preparing.insert(tune);
  // Also runs when reading throws. Otherwise the number would stay in _preparing and Play would
  // never begin that tune again.
  AtEnd prepared([&] { _preparing.erase(tune); });
  const std::string archive = archiveOf(name);
  // Noted before reading: if the archive is replaced meanwhile, the older time is kept and
  // isReplaced notices the difference.
  const auto time = archiveTime(archive);
  auto clip = co_await readArchivedSound(archive, stemOf(name) + ".ogg",
                                         AudioManager::GetAudioClipName(AudioType::BGM, tune));
  _prepared[tune] = time;
  if (audio) audio->EntryAudioClip(AudioType::BGM, tune, clip);
}

void BGMManager::Stop() {
  auto audio = AudioManager::Instance();
  // Goes by _nowName rather than _wanted, which end has already cleared when the tune is fading
  // out.
  if (audio) audio->Stop(tuneOf(GetBgmIdFromPath(_nowName)));
  _wanted = -1;
  _waiting.reset();
}

void BGMManager::Pause() {
  ++_pauses;
  if (auto audio = AudioManager::Instance()) audio->Pause(tuneOf(_wanted));
}

void BGMManager::Restart() {
  // After two pauses the first call only counts down and the second plays. Without a pause nothing
  // happens.
  if (_pauses == 0 || --_pauses > 0) return;
  // The same number and receiver lead AudioController back to the source that was paused.
  if (auto audio = AudioManager::Instance())
    audio->Play(AudioType::BGM, 0, {.id = _wanted, .loop = _loops, .receiver = _receiver});
}

void BGMManager::Seek(int32 milliseconds) {
  auto audio = AudioManager::Instance();
  if (!audio) return;
  const auto clip = audio->GetAudioClip(AudioType::BGM, _wanted);
  // Without a clip the end is unknown, and only negative times are corrected.
  const double end = clip ? clip->seconds() : std::numeric_limits<double>::infinity();
  audio->Seek(tuneOf(_wanted), float(std::clamp(milliseconds / 1000., 0., end)));
}

int32 BGMManager::GetNowPlayingTime() const {
  auto audio = AudioManager::Instance();
  return audio ? toWhole<int32>(audio->GetSeek(tuneOf(_wanted)) * 1000) : 0;
}

bool BGMManager::WaitPlayBGM(const std::string& name, bool loop) {
  if (_locked || IsPlaying(name)) return false;
  _waiting = {name, loop};
  return true;
}

void BGMManager::StartWaitPlayBGM() {
  if (!_waiting) return;
  auto [name, loop] = *std::exchange(_waiting, {});
  // Comes before RemoveBGM, which spares the tune in _nowName that this sets.
  Play(name, loop, NORMAL, true);
  RemoveBGM(false);
}

void BGMManager::SetNextBGM(const std::string& name, int32 play, int32 fade, int32 lock) {
  if (play == 1) {
    // Unlocked first, or Play would ignore the request; the new lock is set once the choice has
    // been carried out.
    _locked = false;
    Play(name, true, fade == 1 ? FADE_IN : NORMAL, false);
  } else if (fade == 1) {
    end(true);
  } else {
    Stop();
  }
  _locked = lock != 0;
  _waiting.reset();
}

void BGMManager::SetNextBGM(int32 slot, int32 play, int32 fade, int32 lock) {
  const auto tunes = tunesOfArea();
  const bool listed = slot >= 0 && size_t(slot) < tunes.size();
  // When asked to play, an entry of -1 leaves the music, the lock and the waiting tune as they
  // are.
  if (play == 1 && listed && tunes[size_t(slot)] == -1) return logInfo("BGM name -1");
  SetNextBGM(listed ? std::to_string(tunes[size_t(slot)]) : "", play, fade, lock);
}

void BGMManager::RemoveBGM(bool includeCurrent) {
  int32 now = GetBgmIdFromPath(_nowName);
  int32 next = _waiting ? GetBgmIdFromPath(_waiting->name) : -1;
  // Walks a copy, since removeOnceSilent erases from _prepared.
  for (auto [tune, time] : std::map(_prepared))
    if (includeCurrent || (tune != now && tune != next)) removeOnceSilent(tune);
}

Task<> BGMManager::removeOnceSilent(int32 tune) {
  auto audio = AudioManager::Instance();
  if (!audio || audio->IsPlaying(tuneOf(tune))) co_return;
  co_await until(
      [=] { return !audio || !audio->IsHeard(tuneOf(tune)) || audio->IsPlaying(tuneOf(tune)); });
  // The tune may have been taken up again during the wait, or a new clip for it may be on its way;
  // then it stays.
  if (!audio || audio->IsHeard(tuneOf(tune)) || _preparing.contains(tune)) co_return;
  audio->RemoveAudioClip(AudioType::BGM, tune);
  _prepared.erase(tune);
}

}  // namespace morva
