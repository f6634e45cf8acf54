// Brings menus and windows from their templates into the scene.
#pragma once
#include <functional>
#include <string>

#include "engine/object/scene_object.h"
#include "engine/task/task.h"

namespace morva::UIResourcesLoader {

using Start = std::function<Task<bool>(SceneObject&)>;
/// A copy of the template, named after it, once `start` has made it ready. None when there is no
/// such template, when `start` says that it can't open, or fails; Cancelled when the token or
/// RequestAllCancel says so before it is ready. Then nothing is left behind.
Task<Ref<SceneObject>> RequestAsync(std::string templateName, Start start, CancelToken token);
/// Stops what is under way now.
void RequestAllCancel();

/// Without waiting: for screens that must stand at once.
Ref<SceneObject> create(const std::string& templateName);

/// Counts a load as long as it lives.
class Count {
 public:
  explicit Count(int32& loads) : _loads(loads) { ++_loads; }
  ~Count() { --_loads; }
  Count(const Count&) = delete;

 private:
  int32& _loads;
};

}  // namespace morva::UIResourcesLoader
