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

/// The scenes in the order of their indexes. The game says them once at its start, which ends when
/// a manager belongs to a scene that there is not.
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

/// What inScenes gives, to say more of the manager.
class Placed {
 public:
  Placed(const ClassInfo& manager, std::initializer_list<std::string_view> scenes);
  /// In every scene that has them, too, this manager is created and steps behind the others.
  template <class... Others>
  Placed after() const {
    return (follow(Others::classInfo()), ..., *this);
  }

 private:
  void follow(const ClassInfo& other) const;
  const ClassInfo* _manager;
};

/// Puts a manager into the scenes that it belongs to. Say it beside its class:
/// const auto placedItemManager = inScenes<ItemManager>("Game", "Island");
/// A scene's managers are created, and step, in the order of their names. Where one needs what
/// another does first, it says so: inScenes<ItemManager>("Game").after<SkillManager>()
template <class Manager, class... Names>
Placed inScenes(Names... names) {
  return {Manager::classInfo(), {std::string_view(names)...}};
}

}  // namespace morva
