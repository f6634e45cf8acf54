/*
 * Holds the clips by type and number, and passes requests on to the controllers found below its
 * object. A clip must be loaded or entered before Play can use it, and the controllers are
 * gathered in onStart, so nothing plays before that. Requests carry a Sounds filter, which
 * eachController and each turn into the controllers and sources concerned. Removing a clip also
 * resets the sources that hold it.
 */
#include "audio/library/audio_manager.h"

#include "audio/library/audio_clip_loader.h"
#include "engine/base/at_end.h"
#include "engine/files/folder.h"
#include "engine/task/worker.h"

namespace morva {

// A field of the filter that isn't set matches everything. The controller number counts within its
// own type, and one that is gone keeps its place, so the others' numbers don't shift.
template <class Do>
void AudioManager::eachController(const Sounds& which, Do act) {
  for (auto& [type, controllers] : _controllers)
    if (!which.type || *which.type == type)
      for (size_t i = 0; i < controllers.size(); ++i)
        if (controllers[i] && (!which.controller || size_t(*which.controller) == i))
          act(*controllers[i]);
}

template <class Do>
void AudioManager::each(const Sounds& which, Do act) {
  eachController(which, [&](AudioController& controller) {
    for (auto& info : controller.infos())
      if (info.source && (!which.id || *which.id == info.play.id) &&
          (!which.receiver || which.receiver == info.play.receiver.get()))
        act(controller, info);
  });
}

void AudioManager::onCreate() {
  SingletonBehaviour::onCreate();
  // The base may have destroyed this object; then the listeners of the scene must stay as they
  // are.
  if (destroyed()) return;
  object().setPersistent();
  // Removes the listeners already there before making its own, so that one remains.
  for (auto& other : findAll<AudioListener>()) destroyNow(Ref<Component>(other));
  _listener = SceneObject::create("AudioListener", &object()).add<AudioListener>();
}

void AudioManager::onStart() {
  for (auto& controller : object().allBelow<AudioController>(true))
    _controllers[controller->audioType].push_back(controller);
  _ready = true;
}

void AudioManager::onStep() {
  if (!_listener) return;
  _listener->object().setPosition(_listenerTarget ? _listenerTarget->position() : Vector3());
  _listener->object().setRotation(_listenerTarget ? _listenerTarget->rotation() : Quaternion());
}

void AudioManager::onDestroy() {
  // Comes before the controllers are cleared, because it resets their sources through them.
  RemoveAudioClip();
  _controllers.clear();
}

// None both for a clip that was never entered and for one whose loading failed.
AudioManager::Clip AudioManager::GetAudioClip(AudioType type, int32 id) const {
  auto found = _clips.find({type, id});
  return found == _clips.end() ? nullptr : found->second;
}

void AudioManager::EntryAudioClip(AudioType type, int32 id, Clip clip) {
  _clips[{type, id}] = std::move(clip);
}

void AudioManager::RemoveAudioClip(std::optional<AudioType> type, std::optional<int32> id) {
  auto meant = [&](const Key& key) {
    return (!type || *type == key.first) && (!id || *id == key.second);
  };
  // Tells a load in progress that its result is no longer wanted; LoadAudioClipAsync checks this
  // when its worker is done.
  std::erase_if(_loading, meant);
  std::erase_if(_clips, [&](const auto& entry) {
    if (!meant(entry.first)) return false;
    each({}, [&](AudioController& controller, AudioSourceInfo& info) {
      // An entry without a clip is passed over, or it would match every source that has none.
      if (entry.second && info.play.clip == entry.second) controller.Reset(info);
    });
    return true;
  });
}

Task<AudioManager::Clip> AudioManager::LoadAudioClipAsync(AudioType type, int32 id) {
  const Key key{type, id};
  // Loads of the same clip don't run side by side: the later one waits and then takes what the
  // first has entered. If that failed, it tries for itself.
  if (_loading.contains(key)) co_await until([&] { return !_loading.contains(key); });
  if (auto clip = GetAudioClip(type, id)) co_return clip;
  _loading.insert(key);
  // Clears the mark even if the worker throws, so that those who wait can go on.
  AtEnd loaded([&] { _loading.erase(key); });
  // The folder is fetched before the work moves to the worker. An .ogg that is missing or doesn't
  // load gives way to the .wav.
  Clip clip = co_await onWorker([=, &folder = assets()]() -> Clip {
    for (const char* ending : {".ogg", ".wav"}) {
      std::string file = GetAudioClipPath(type, id) + ending;
      auto loader = AudioClipLoader::forFile(file);
      if (folder.has(file) && loader->Load(folder.read(file)))
        return loader->CreateAudioClip(GetAudioClipName(type, id));
    }
    return nullptr;
  });
  if (_loading.erase(key)) EntryAudioClip(type, id, clip);  // unless it was removed meanwhile
  // Asks the store instead of returning the clip at hand, so a load that was called off doesn't
  // give out its own.
  co_return GetAudioClip(type, id);
}

// Number 12 of BGM becomes "BGM_12", and its path below "sound/BGM/BGM_12", without an ending.
std::string AudioManager::GetAudioClipName(AudioType type, int32 id) {
  for (auto [name, known] : enumNames(type))
    if (known == type) return fmt::format("{}_{}", name, id);
  return "";
}
std::string AudioManager::GetAudioClipPath(AudioType type, int32 id) {
  for (auto [name, known] : enumNames(type))
    if (known == type) return fmt::format("sound/{}/{}", name, GetAudioClipName(type, id));
  return "";
}

bool AudioManager::Play(AudioType type, int32 controller, AudioPlay play) {
  // Replaces whatever clip the caller put in. An unknown number gives false without touching a
  // source.
  play.clip = GetAudioClip(type, play.id);
  bool started = false;
  if (play.clip)
    eachController({.type = type, .controller = controller},
                   [&](AudioController& controller) { started = controller.Play(play); });
  return started;
}

bool AudioManager::Pause(const Sounds& which) {
  each(which, [](AudioController&, AudioSourceInfo& info) { info.source->pause(); });
  return false;
}

bool AudioManager::Stop(const Sounds& which, AudioEffect effect) {
  each(which,
       [&](AudioController& controller, AudioSourceInfo& info) { controller.Stop(info, effect); });
  // Tells whether there are controllers of that type, not whether a sound was stopped.
  return which.type ? _controllers.contains(*which.type) : !_controllers.empty();
}

bool AudioManager::IsPlaying(const Sounds& which) {
  bool playing = false;
  each(which, [&](AudioController&, AudioSourceInfo& info) {
    // A sound that fades out no longer counts as playing, though IsHeard still reports it.
    // BGMManager needs both to wait for the end of a fade.
    playing |= info.source->playing() && info.effect != AudioEffect::FADE_OUT;
  });
  return playing;
}

bool AudioManager::IsHeard(const Sounds& which) {
  bool heard = false;
  each(which, [&](AudioController&, AudioSourceInfo& info) { heard |= info.source->playing(); });
  return heard;
}

void AudioManager::Seek(const Sounds& which, float seconds) {
  each(which, [&](AudioController&, AudioSourceInfo& info) { info.playTime = seconds; });
}

float AudioManager::GetSeek(const Sounds& which) {
  std::optional<double> first;
  each(which, [&](AudioController&, AudioSourceInfo& info) {
    if (!first) first = info.playTime;
  });
  return float(first.value_or(0));
}

void AudioManager::SetVolume(const Sounds& which, float volume) {
  each(which, [&](AudioController&, AudioSourceInfo& info) { info.play.volume = volume; });
  // The loop before only stores the volumes; this makes them heard at once.
  eachController(which, [](AudioController& controller) { controller.applyVolumes(); });
}

void AudioManager::SetMasterVolume(const Sounds& which, float volume) {
  // Without a type this sets the overall volume and refreshes all controllers. With one, it sets
  // the volume of that type's controllers, and apply multiplies the two: 0.5 overall and 0.8 for
  // music give 0.4.
  if (!which.type) _masterVolume = volume;
  eachController(which.type ? which : Sounds(), [&](AudioController& controller) {
    if (which.type) controller.volume = volume;
    controller.applyVolumes();
  });
}

Vector3 AudioManager::GetListenerPosition() const {
  return _listener ? _listener->object().position() : Vector3();
}

}  // namespace morva
