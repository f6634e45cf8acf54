/*
 * Lets tweens of one group run in step. Register adds a tween to the group of its key, and
 * SyncWithPrimary moves a tween to the time of the first other member that is playing and visible;
 * without one it is left alone.
 */
#include "foundation/tween_synchronizer.h"

#include <map>

#include "engine/base/global.h"
#include "engine/base/log.h"

namespace morva {
namespace {

using Group = std::vector<Ref<Tween>>;
Global<std::map<std::string, Group>> groups;

Group& groupOf(const Tween& tween, const std::string& key) {
  if (key.empty() && tween.duration() < 1e-6f) logWarning("Durationが0のTweenが指定されました。");
  // Without a key, tweens of equal duration share a group, so Unregister needs the same key or
  // duration as Register.
  auto& group = (*groups)[key.empty() ? fmt::format("duration_{}", tween.duration()) : key];
  std::erase(group, nullptr);
  return group;
}

bool seen(const Tween& tween) { return !tween.target() || tween.target()->activeInTree(); }

}  // namespace

void TweenSynchronizer::SyncWithPrimary(const Ref<Tween>& tween, const std::string& key) {
  if (!tween) return;
  for (auto& primary : groupOf(*tween, key)) {
    if (primary == tween || !primary->playing() || !seen(*primary)) continue;
    // The way back counts as a second duration: with 2 seconds and 0.5 elapsed, the tween goes to
    // 2.5.
    bool onItsWayBack = tween->loopCount() != 1 && primary->backwards();
    return tween->goTo(primary->elapsed() + (onItsWayBack ? tween->duration() : 0));
  }
}

void TweenSynchronizer::Register(const Ref<Tween>& tween, const std::string& key) {
  if (!tween) return;
  auto& group = groupOf(*tween, key);
  if (std::ranges::find(group, tween) == group.end()) group.push_back(tween);
}

void TweenSynchronizer::Unregister(const Ref<Tween>& tween, const std::string& key) {
  if (tween) std::erase(groupOf(*tween, key), tween);
}

void TweenSynchronizer::Clear() { groups->clear(); }

}  // namespace morva
