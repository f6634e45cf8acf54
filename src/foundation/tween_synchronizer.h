// Blinking marks that are made at different moments blink together.
#pragma once
#include <string>

#include "engine/tween/tween.h"

namespace morva::TweenSynchronizer {

// Without a key, tweens of the same length form a group. One that ends leaves its group by itself.

/// Moves a tween to where its group is: to the first one in it that runs and can be seen.
void SyncWithPrimary(const Ref<Tween>& tween, const std::string& key = "");
void Register(const Ref<Tween>& tween, const std::string& key = "");
void Unregister(const Ref<Tween>& tween, const std::string& key = "");
void Clear();

}  // namespace morva::TweenSynchronizer
