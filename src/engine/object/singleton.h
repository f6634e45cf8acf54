// Managers: one component per type, reached from anywhere by its type.
#pragma once
#include "engine/object/world.h"

namespace morva {

/// Base of most managers. The last one created, or resumed, is the registered one; when it is gone
/// the next access searches the loaded scenes. Nothing here ever creates an object.
template <class T>
class Singleton : public Component {
 public:
  static Ref<T> Instance() {
    if (!instance) instance = findAny<T>();
    return instance;
  }
  /// Fast, it asks only who is registered; else it searches too, but registers nobody.
  static bool TryGetInstance(Ref<T>& found, bool fastMode) {
    found = instance || fastMode ? instance : findAny<T>();
    return bool(found);
  }
  static void SetInstance(Ref<T> object) { instance = object; }

  void onCreate() override { instance = static_cast<T*>(this); }
  void onResume(double) override { instance = static_cast<T*>(this); }

  static const ClassInfo& classInfo() { return Component::classInfo(); }

 private:
  static inline Ref<T> instance;
};

/// Base of the managers of sound and of island visits. The first one stays registered while it
/// lives; every later one destroys its own object as it is created. Access never searches.
template <class T>
class SingletonBehaviour : public Component {
 public:
  static Ref<T> Instance() { return s_instance; }
  static bool TryGetInstance(Ref<T>& found) { return bool(found = s_instance); }

  void onCreate() override {
    if (s_instance)
      destroyNow(Ref<SceneObject>(object()));
    else
      s_instance = static_cast<T*>(this);
  }

  static const ClassInfo& classInfo() { return Component::classInfo(); }

 private:
  static inline Ref<T> s_instance;
};

}  // namespace morva
