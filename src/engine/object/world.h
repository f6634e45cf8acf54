// All live objects: it runs their hooks and finds them.
#pragma once
#include <functional>
#include <span>
#include <string>
#include <vector>

#include "engine/object/scene_object.h"

namespace morva {

/// Frame time between two calls of onFixedStep.
inline constexpr double kFixedStep = 0.02;

/// Components in a row. Removing one while the row is being run leaves a hole until later.
class ComponentList {
 public:
  explicit ComponentList(int kind = 3) : _kind(kind) {}
  void add(Component& component);
  void remove(Component& component);
  void compact();
  /// Calls `hook` on all that were there when it began.
  template <class Hook>
  void run(const char* hookName, Hook hook);
  const std::vector<Component*>& items() const { return _items; }  // some are null

 private:
  int _kind;  // which of a component's places this list uses
  bool _holes = false;
  std::vector<Component*> _items;
};

class World {
 public:
  static constexpr bool EndsFirst = true;  // the last hooks of its objects use every other global

  ~World();

  // The frame loop calls these, in this order.
  void start();
  void fixedSteps();
  void steps();
  void lateSteps();
  void endFrame();  // ends what was destroyed in this frame
  void pause();
  void resume(double secondsAway);

  const std::vector<std::shared_ptr<SceneObject>>& roots() const { return _roots; }

  void collect(const ClassInfo& type, bool inactiveToo, size_t most,
               std::vector<Component*>& found) const;
  /// Ends every root that isn't persistent, and puts the children of `scene` there instead.
  void replaceScene(const std::shared_ptr<SceneObject>& scene);

  // What scene_object.h offers as functions.
  SceneObject& copy(const SceneObject& original, SceneObject* parent);
  void end(SceneObject* object, bool now);
  void end(Component* component, bool now);

 private:
  friend class SceneObject;
  friend class Component;

  struct Ending {
    std::vector<std::shared_ptr<Component>> components;
    std::vector<std::shared_ptr<SceneObject>> objects;
  };

  void refresh(SceneObject& tree);
  void refresh(std::span<const std::shared_ptr<SceneObject>> trees);
  void refresh(std::span<const std::shared_ptr<Component>> components);
  void enter(const std::shared_ptr<Component>& component);
  void setRunning(Component& component);
  void list(Component& component);
  void unlist(Component& component);
  void leave(Ending ending, bool now);
  void finish(Ending& ending);
  ComponentList& ofClass(const ClassInfo& type);

  std::vector<std::shared_ptr<SceneObject>> _roots;
  std::vector<Ref<Component>> _toStart;
  ComponentList _first{0}, _steps{0}, _fixedSteps{1}, _lateSteps{2};
  std::vector<ComponentList> _byClass;
  std::vector<Ending> _ending, _ended;
  double _fixedTime = 0;
};

World& world();

// Over all loaded scenes. Active objects only, unless asked for inactive ones too.
template <class T>
std::vector<Ref<T>> findAll(bool inactiveToo = false, size_t most = size_t(-1)) {
  std::vector<Component*> found;
  world().collect(T::classInfo(), inactiveToo, most, found);
  std::vector<Ref<T>> result;
  result.reserve(found.size());
  for (auto* component : found) result.push_back(static_cast<T*>(component));
  return result;
}
template <class T>
Ref<T> findAny(bool inactiveToo = false) {
  auto found = findAll<T>(inactiveToo, 1);
  return found.empty() ? nullptr : found[0];
}
/// By name at any depth, or by a path from a root: "Field/Ground". Active objects only.
Ref<SceneObject> findObject(std::string_view nameOrPath);
std::vector<Ref<SceneObject>> findTagged(std::string_view tag);

/// Calls an operation that MEMBERS names on the first object of that name that has it, at the next
/// frame's begin on the main thread. Any thread may send; who answers nothing is logged.
void sendMessage(std::string objectName, std::string operation, std::string text = "");
void deliverMessages();

}  // namespace morva
