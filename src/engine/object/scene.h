// The one loaded scene, and what belongs into which.
#pragma once
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/callback_list.h"
#include "engine/object/members.h"
#include "engine/task/task.h"

namespace morva {

/// The scenes in the order of their indexes. The game says them once at its start.
void setSceneNames(std::vector<std::string> names);

/// Replaces everything that is not persistent by assets/scenes/NAME.xml and the managers that
/// belong to this scene. Begins with the next frame; once it is done, created hooks have run.
/// Throws when there is no such scene.
Task<> loadScene(std::string name);
Task<> loadScene(int index);

/// Empty before the first one.
const std::string& activeScene();
/// Told the new scene's name after its created hooks.
CallbackList<const std::string&>& sceneChanged();

namespace detail {
bool addToScenes(const ClassInfo& manager, std::initializer_list<std::string_view> scenes);
}
/// Puts a manager into the scenes that it belongs to. Say it beside its class:
/// const auto placedItemManager = inScenes<ItemManager>(Game, Island);
template <class Manager, class... Names>
bool inScenes(Names... names) {
  return detail::addToScenes(Manager::classInfo(), {std::string_view(names)...});
}

}  // namespace morva
