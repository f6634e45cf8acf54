// Objects that come and go often, used again instead of made again.
#pragma once
#include <algorithm>
#include <utility>
#include <vector>

#include "engine/object/scene_object.h"

namespace morva {

class ObjectPool {
 public:
  explicit ObjectPool(Ref<SceneObject> original) : _original(original) {}

  /// Activates one that was given back, or copies the original.
  SceneObject& rent(SceneObject* parent = nullptr) {
    while (!_free.empty()) {
      auto object = _free.back();
      _free.pop_back();
      if (!object) continue;  // destroyed by somebody else
      object->setParent(parent, Keep::Local);
      object->setActive(true);
      return *object;
    }
    return instantiate(*_original, parent);
  }
  /// Deactivates it. Giving back twice does nothing more.
  void giveBack(Ref<SceneObject> object) {
    if (!object || std::ranges::find(_free, object) != _free.end()) return;
    _free.push_back(object);  // first: it may give itself back when it is disabled
    object->setActive(false);
  }
  /// Destroys what was given back.
  void clear() {
    for (auto& object : std::exchange(_free, {})) destroy(object);
  }
  size_t free() const { return _free.size(); }

 private:
  Ref<SceneObject> _original;
  std::vector<Ref<SceneObject>> _free;
};

}  // namespace morva
