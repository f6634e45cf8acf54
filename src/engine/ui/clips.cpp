/*
 * Plays named clips with one tween for each step of that name, which spans the step's wait and its
 * movement. play() stops what was playing, shows the beginning of the new steps at once, and
 * leaves the rest to the tweens. Targets move relative to where they stood in onCreate().
 */
#include "engine/ui/clips.h"

#include "engine/ui/opacity_group.h"

namespace morva {

void Clips::onCreate() {
  // Steps without a target get an entry too, since _places shares its index with steps.
  for (auto& step : steps) _places.push_back(step.target ? step.target->position() : Vector2{});
}

void Clips::show(const Step& step, Vector2 place, float part) const {
  if (!step.target) return;
  const float away = step.leaves ? eased(step.curve, part) : 1 - eased(step.curve, part);
  step.target->setPosition(place + step.move * away);
  const float scale = 1 + (step.scale - 1) * away;
  step.target->object().setLocalScale({scale, scale, 1});
  if (auto group = step.target->sibling<OpacityGroup>()) group->alpha = 1 + (step.alpha - 1) * away;
}

void Clips::play(const std::string& clip) {
  for (auto& playing : std::exchange(_playing, {}))
    if (playing.tween) playing.tween->stop();
  for (size_t i = 0; i < steps.size(); ++i) {
    const Step& step = steps[i];
    if (step.clip != clip) continue;
    show(step, _places[i], 0);
    const float length = step.at + step.seconds;
    auto advance = [this, i, length, called = false](float part) mutable {
      const Step& step = steps[i];
      // With at 0.2 and seconds 0.3, part 0.6 is 0.3 seconds in, so the movement is a third done.
      const float since = part * length - step.at;
      // The last call goes through even if rounding leaves it just short of the step's beginning.
      if (since < 0 && part < 1) return;
      show(step, _places[i], step.seconds > 0 ? std::min(since / step.seconds, 1.f) : 1);
      if (!std::exchange(called, true)) UIEvent<>(step.call)();
    };
    _playing.push_back({clip, tween(length, advance).of(object())});
  }
}

bool Clips::isPlaying(const std::string& clip) const {
  return std::ranges::any_of(_playing,
                             [&](auto& playing) { return playing.clip == clip && playing.tween; });
}

}  // namespace morva
