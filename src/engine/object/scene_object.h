// A named thing in the scene's tree: a place, children, and components that give it behaviour.
#pragma once
#include <string>
#include <vector>

#include "engine/math/matrix.h"
#include "engine/object/component.h"

namespace morva {

enum class Keep { Local, World };

class SceneObject final : public Kept {
 public:
  /// A new object in the scene, active, below `parent` if there is one.
  static SceneObject& create(std::string name, SceneObject* parent = nullptr);
  explicit SceneObject(std::string name);  // for templates; use create()
  ~SceneObject() override;

  const std::string& name() const { return _name; }
  void setName(std::string name) { _name = std::move(name); }
  std::string path() const;

  // The tree
  SceneObject* parent() const { return _parent; }
  const std::vector<std::shared_ptr<SceneObject>>& children() const { return _children; }
  void setParent(SceneObject* parent, Keep keep = Keep::World);
  /// True for itself too.
  bool isBelow(const SceneObject& other) const;

  // State
  bool active() const { return _active; }              // as set
  bool activeInTree() const { return _activeInTree; }  // and all parents too
  void setActive(bool active);
  int layer() const { return _layer; }
  void setLayer(int layer, bool wholeTree = false);
  const std::string& tag() const { return _tag; }
  void setTag(std::string tag) { _tag = std::move(tag); }
  /// Survives scene loads, with all below it.
  void setPersistent();

  // Components
  template <class T>
  T& add() {
    return static_cast<T&>(add(T::classInfo()));
  }
  Component& add(const ClassInfo& type);
  const std::vector<std::shared_ptr<Component>>& components() const { return _components; }
  /// The first of that class or a subclass.
  template <class T>
  Ref<T> find() const {
    return static_cast<T*>(find(T::classInfo()));
  }
  /// On this object, else on the nearest parent.
  template <class T>
  Ref<T> findAbove() const {
    for (const auto* object = this; object; object = object->_parent)
      if (auto found = object->find<T>()) return found;
    return nullptr;
  }
  /// On this object or below it, parents first.
  template <class T>
  Ref<T> findBelow(bool inactiveToo = false) const {
    auto found = allBelow<T>(inactiveToo, 1);
    return found.empty() ? nullptr : found[0];
  }
  template <class T>
  std::vector<Ref<T>> allBelow(bool inactiveToo = false, size_t most = size_t(-1)) const {
    std::vector<Component*> found;
    collect(T::classInfo(), inactiveToo, most, found);
    std::vector<Ref<T>> result;
    for (auto* component : found) result.push_back(static_cast<T*>(component));
    return result;
  }
  Component* find(const ClassInfo& type) const;

  /// By path from here: "Body/Head", "../../Over". Finds inactive objects too.
  Ref<SceneObject> at(std::string_view path);
  /// The first of that name at any depth below, inactive ones too.
  Ref<SceneObject> below(std::string_view name);

  // The place
  Vector3 localPosition() const { return _local.position; }
  Quaternion localRotation() const { return _local.rotation; }
  Vector3 localScale() const { return _local.scale; }
  void setLocalPosition(Vector3 position);
  void setLocalRotation(Quaternion rotation);
  void setLocalScale(Vector3 scale);
  void setLocal(const Placement& placement);
  Vector3 position() const;
  Quaternion rotation() const;
  void setPosition(Vector3 position);
  void setRotation(Quaternion rotation);
  Vector3 forward() const { return rotation() * Vector3{0, 0, 1}; }
  /// From this object's space to the world's.
  const Matrix4& worldMatrix() const;

  // How it looks, for whoever keeps a picture of the tree
  /// It looks otherwise now. What isn't active doesn't matter.
  void change();
  /// Whether it or something below it does.
  bool changed() const { return _changed; }
  void forgetChanges();

 private:
  friend class World;
  friend class Component;

  void moved();
  void collect(const ClassInfo& type, bool inactiveToo, size_t most,
               std::vector<Component*>& found) const;

  std::string _name, _tag;
  SceneObject* _parent = nullptr;
  std::vector<std::shared_ptr<SceneObject>> _children;
  std::vector<std::shared_ptr<Component>> _components;
  Placement _local;
  mutable Matrix4 _world;
  mutable bool _worldKnown = false;
  int _layer = 0;
  bool _active = true, _activeInTree = false;
  bool _live = false;  // stands in the scene; a template's objects don't
  bool _persistent = false;
  bool _changed = false;  // then all parents have, too
};

template <class T>
Ref<T> Component::sibling() const {
  return _object->find<T>();
}

/// Ends the object and all below it. References read none at once; the hooks of its end run before
/// this returns. Does nothing the second time.
void destroyNow(const Ref<SceneObject>& object);
void destroyNow(const Ref<Component>& component);
/// The same, but its last hooks run at the end of the frame.
void destroy(const Ref<SceneObject>& object);

/// A copy of the whole tree, with the members that its classes name; references inside it point
/// inside the copy. Created hooks have run when it returns.
SceneObject& instantiate(const SceneObject& original, SceneObject* parent = nullptr);
template <class T>
T& instantiate(const Ref<T>& original, SceneObject* parent = nullptr) {
  return *instantiate(original->object(), parent).template find<T>();
}

}  // namespace morva
