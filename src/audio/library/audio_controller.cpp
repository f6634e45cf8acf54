/*
 * Plays sounds on a fixed set of sources made at creation. Play picks a source through choose,
 * fills in its AudioSourceInfo and starts it; from then on onStep moves its fade along, lets it
 * follow its receiver and sets its volume. Stop either silences at once or only begins a fade,
 * which onStep then finishes. All volumes go through apply, so a change elsewhere needs
 * applyVolumes to be heard at once.
 */
#include "audio/library/audio_controller.h"

#include <algorithm>
#include <cmath>

#include "audio/library/audio_manager.h"
#include "engine/base/clock.h"
#include "engine/object/scene_object.h"

namespace morva {

void AudioController::onCreate() {
  // Must come first, as the distances are copied into each source below.
  orderDistances();
  for (int32 i = 0; i < sources; ++i) {
    auto& source = SceneObject::create("AudioSource", &object()).add<AudioSource>();
    source.priority = priority;
    source.minDistance = minDistance;
    source.maxDistance = maxDistance;
    _infos.push_back({.source = source});
    Reset(_infos.back());
  }
}

// Two distances near zero become 1 and 25. A negative minimum is mirrored and the maximum moved
// out by as much: -5 and 20 become 5 and 25.
void AudioController::orderDistances() {
  if (std::abs(minDistance) < 1 && std::abs(maxDistance) < 1) minDistance = 1, maxDistance = 25;
  if (minDistance > maxDistance) std::swap(minDistance, maxDistance);
  if (minDistance < 0) maxDistance -= minDistance, minDistance = -minDistance;
}

void AudioController::Reset(AudioSourceInfo& info) {
  info = {.source = info.source, .play = {.priority = priority, .volume = volume}};
  if (info.source) info.source->setClip(nullptr);
}

// Prefers the source that last had the same sound from the same receiver, even while it plays,
// then an idle one. Failing that, it takes over the first that is less important, or equally
// important but fading out.
AudioSourceInfo* AudioController::choose(const AudioPlay& play) {
  auto first = [&](auto fits) -> AudioSourceInfo* {
    auto found = std::ranges::find_if(_infos, fits);
    return found == _infos.end() ? nullptr : &*found;
  };
  AudioSourceInfo* chosen = nullptr;
  if (play.id && play.receiver)
    chosen = first(
        [&](auto& info) { return info.play.id == play.id && info.play.receiver == play.receiver; });
  if (!chosen) chosen = first([](auto& info) { return info.source && !info.source->playing(); });
  if (!chosen)
    chosen = first([&](auto& info) {
      return info.play.priority > play.priority ||
             (info.play.priority == play.priority && info.effect == AudioEffect::FADE_OUT);
    });
  return chosen;
}

bool AudioController::Play(AudioPlay play) {
  AudioSourceInfo* info = choose(play);
  if (!info || !info->source || !play.clip) return false;
  AudioSource& source = *info->source;
  double now = clock().realTime();
  // With an interval of 3, a sound begun at 10 s refuses a new start at 12 s and accepts it at 13
  // s. It matters only where choose gives a source that still plays.
  if (source.playing() && now - info->playTime < playInterval) return false;

  // Only sounds of one channel are placed in space; others play flat even if they have a receiver.
  bool placed = use3DSound && play.receiver && play.clip->channels() == 1;
  source.setClip(play.clip);
  source.loop = play.loop;
  source.spatialBlend = placed ? 1 : 0;
  if (placed) source.object().setPosition(play.receiver->GetAudioPosition());
  info->playTime = now;
  info->effect = play.effect;
  info->fadeTime = 0;
  info->fadeFrom = 1;
  info->play = std::move(play);
  // Before play, so that a sound fading in starts at volume 0 instead of its full one.
  apply(*info);
  source.play();
  return true;
}

void AudioController::Stop(AudioSourceInfo& info, AudioEffect effect) {
  if (!info.source || !info.source->playing()) return;
  if (effect != AudioEffect::FADE_OUT || effectTime <= 0) {
    info.source->stop();
    // A second request during a fade-out falls through both branches, so the fade isn't begun
    // anew.
    info.effect = AudioEffect::NONE;
  } else if (info.effect != AudioEffect::FADE_OUT) {
    bool rising = info.effect == AudioEffect::FADE_IN;
    // A fade-in broken off after 0.5 of 2 seconds stands at 0.25, and the fade-out starts from
    // there without a jump.
    info.fadeFrom = rising ? std::min(info.fadeTime / effectTime, 1.f) : 1;
    info.effect = AudioEffect::FADE_OUT;
    info.fadeTime = 0;
  }
}

void AudioController::apply(AudioSourceInfo& info) {
  auto manager = AudioManager::Instance();
  // Without a manager the sound is silent.
  float target = manager ? manager->MasterVolume() * volume * info.play.volume : 0;
  float part = effectTime > 0 ? std::clamp(info.fadeTime / effectTime, 0.f, 1.f) : 1;
  if (info.effect == AudioEffect::FADE_IN) target *= part;
  if (info.effect == AudioEffect::FADE_OUT) target *= info.fadeFrom * (1 - part);
  info.source->volume = target;
}

void AudioController::applyVolumes() {
  for (auto& info : _infos)
    if (info.source && info.source->playing()) apply(info);
}

void AudioController::onStep() {
  for (auto& info : _infos) {
    if (!info.source || !info.source->playing()) continue;
    if (info.effect != AudioEffect::NONE) {
      info.fadeTime += clock().frameSeconds();
      if (info.fadeTime >= effectTime) {
        // Stops before the effect is cleared, since apply below would otherwise bring the faded
        // sound back at full volume.
        if (info.effect == AudioEffect::FADE_OUT) info.source->stop();
        info.effect = AudioEffect::NONE;
      }
    }
    if (info.source->spatialBlend > 0 && info.play.receiver)
      info.source->object().setPosition(info.play.receiver->GetAudioPosition());
    apply(info);
  }
}

}  // namespace morva
