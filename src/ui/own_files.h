// What players make and their device alone keeps: phrases, orders, layouts.
#pragma once
#include <functional>

#include "engine/object/scene_object.h"
#include "foundation/localized_text.h"

namespace morva {

/// `store` throws when the device can't write, as when it is full, and then has changed nothing.
/// The player is told so, and this gives false.
bool isStored(const std::function<void()>& store, Ref<SceneObject> owner,
              const char* failure = "not_stored"_text);

}  // namespace morva
