/*
 * Implements the tree of scene objects. A parent shares ownership of its children, the world holds
 * the roots, and children point back with plain pointers. Creating, moving, activating and copying
 * each link the object first and then let World::refresh bring the world up to date. World
 * matrices are computed on demand, going up to the parents, and are forgotten downwards when
 * something moves. A copy is made in two passes, so that references inside it can be redirected.
 */
#include "engine/object/scene_object.h"

#include <algorithm>

#include "engine/object/world.h"

namespace morva {
namespace {

/// Cuts the part up to the next "/" off the front.
std::string_view cutFront(std::string_view& path) {
  // Without a slash, find gives npos and min turns it into the whole length. "Body/Head" yields
  // "Body" and leaves "Head"; the next call yields "Head" and leaves nothing.
  auto slash = std::min(path.find('/'), path.size());
  auto front = path.substr(0, slash);
  path.remove_prefix(std::min(slash + 1, path.size()));
  return front;
}

/// The tasks and last hooks of an ended object still reach it. What they put below it would never
/// end.
void checkParent(const SceneObject* parent) {
  if (parent && parent->destroyed()) throw NoneReference(typeid(SceneObject));
}

}  // namespace

SceneObject::SceneObject(std::string name) : _name(std::move(name)) {}
SceneObject::~SceneObject() = default;

SceneObject& SceneObject::create(std::string name, SceneObject* parent) {
  checkParent(parent);
  auto object = std::make_shared<SceneObject>(std::move(name));
  object->_parent = parent;
  object->_live = !parent || parent->_live;
  (parent ? parent->_children : world()._roots).push_back(object);
  if (parent) object->_layer = parent->_layer;
  world().refresh(*object);
  return *object;
}

std::string SceneObject::path() const { return _parent ? _parent->path() + "/" + _name : _name; }

void SceneObject::setParent(SceneObject* parent, Keep keep) {
  if (parent == _parent || destroyed()) return;
  // isBelow is true for the object itself, so this refuses that too. A loop would send path() and
  // worldMatrix() up the parents without end.
  if (parent && parent->isBelow(*this)) throw std::logic_error(_name + " can't stand below itself");
  checkParent(parent);
  // Keeps the object alive between the two lists, as the one it is erased from may be its last
  // owner.
  auto self = std::static_pointer_cast<SceneObject>(shared_from_this());
  // Has to be taken while the old parent is still set.
  const Matrix4 place = worldMatrix();
  if (_parent) _parent->change();
  std::erase(_parent ? _parent->_children : world()._roots, self);
  _parent = parent;
  // A template's object becomes live when it is put below a live parent; nothing here makes it
  // unlive again.
  _live = _live || (parent && parent->_live);
  // An object of a template that loses its parent is not put among the world's roots; only its
  // other owners keep it then.
  if (parent || _live) (parent ? parent->_children : world()._roots).push_back(self);
  // Solves parent * local = old place for local. With plain shifts, an object at x 12 that goes
  // below a parent at x 10 gets the local x 2.
  if (keep == Keep::World)
    _local = Placement::of(parent ? parent->worldMatrix().inverse() * place : place);
  moved();
  world().refresh(*this);
  // Goes through a copy, because a hook may add or remove components; the copy also keeps them
  // alive until the loop ends.
  for (auto& component : std::vector(_components)) component->onParentChange();
}

bool SceneObject::isBelow(const SceneObject& other) const {
  for (const auto* object = this; object; object = object->_parent)
    if (object == &other) return true;
  return false;
}

void SceneObject::setActive(bool active) {
  if (_active == active || destroyed()) return;
  _active = active;
  world().refresh(*this);
}

void SceneObject::setLayer(int layer, bool wholeTree) {
  _layer = layer;
  if (wholeTree)
    for (auto& child : _children) child->setLayer(layer, true);
}

void SceneObject::setPersistent() {
  // The default Keep::World leaves it where it stood, though it becomes a root.
  setParent(nullptr);
  _persistent = true;
}

Component& SceneObject::add(const ClassInfo& type) {
  if (!type.make) throw std::logic_error(fmt::format("{} is abstract", type.name));
  auto component = type.make();
  component->_object = this;
  _components.push_back(component);
  // Comes after _object and the list are set, so whatever entering starts finds the component in
  // place. In a template it is only stored.
  if (_live && !destroyed()) world().enter(component);
  return *component;
}

Component* SceneObject::find(const ClassInfo& type) const {
  const bool hasDerived = !type.derived.empty();  // without, there are no bases to look through
  // The component added first wins, even if it is of a subclass and a later one matches exactly.
  for (auto& component : _components) {
    const ClassInfo& own = component->type();
    if (&own == &type || (hasDerived && own.is(type))) return component.get();
  }
  return nullptr;
}

void SceneObject::collect(const ClassInfo& type, bool inactiveToo, size_t most,
                          std::vector<Component*>& found) const {
  // Cuts off the whole branch, since nothing below an inactive object is active in the tree.
  if (!inactiveToo && !_activeInTree) return;
  for (auto& component : _components)
    if (found.size() < most && component->type().is(type)) found.push_back(component.get());
  for (auto& child : _children) {
    if (found.size() >= most) return;
    child->collect(type, inactiveToo, most, found);
  }
}

Ref<SceneObject> SceneObject::at(std::string_view path) {
  SceneObject* object = this;
  // An empty path gives the object itself, "a//b" is the same as "a/b", and ".." from a root ends
  // with none.
  while (object && !path.empty()) {
    auto name = cutFront(path);
    if (name.empty() || name == ".") continue;
    if (name == "..") {
      object = object->_parent;
      continue;
    }
    auto child = std::ranges::find(object->_children, name,
                                   [](auto& child) -> std::string_view { return child->_name; });
    object = child == object->_children.end() ? nullptr : child->get();
  }
  return object;
}

// Goes depth first: a match deep below the first child comes before the second child itself.
Ref<SceneObject> SceneObject::below(std::string_view name) {
  for (auto& child : _children) {
    if (child->_name == name) return *child;
    if (auto found = child->below(name)) return found;
  }
  return nullptr;
}

void SceneObject::change() {
  if (!_activeInTree) return;
  for (auto* at = this; at && !at->_changed; at = at->_parent) at->_changed = true;
}

void SceneObject::forgetChanges() {
  _changed = false;
  for (auto& child : _children) child->forgetChanges();
}

void SceneObject::moved() {
  change();
  // Every matrix below was built on this one, so all are forgotten together. A known matrix
  // thereby implies that those of its parents are known.
  _worldKnown = false;
  for (auto& child : _children) child->moved();
}

void SceneObject::setLocalPosition(Vector3 position) {
  if (_local.position == position) return;
  _local.position = position;
  moved();
}
void SceneObject::setLocalRotation(Quaternion rotation) {
  if (_local.rotation == rotation) return;
  _local.rotation = rotation;
  moved();
}
void SceneObject::setLocalScale(Vector3 scale) {
  if (_local.scale == scale) return;
  _local.scale = scale;
  moved();
}
void SceneObject::setLocal(const Placement& placement) {
  _local = placement;
  moved();
}

// Fills the cache even though it is const. It climbs only as far as the nearest parent whose
// matrix is still known.
const Matrix4& SceneObject::worldMatrix() const {
  if (!_worldKnown) {
    _world = _parent ? _parent->worldMatrix() * _local.matrix() : _local.matrix();
    _worldKnown = true;
  }
  return _world;
}

Vector3 SceneObject::position() const {
  auto& m = worldMatrix().m;
  return {m[12], m[13], m[14]};
}
// Multiplied from the quaternions rather than read from the matrix, where scale is mixed in.
Quaternion SceneObject::rotation() const {
  return _parent ? _parent->rotation() * _local.rotation : _local.rotation;
}
void SceneObject::setPosition(Vector3 position) {
  setLocalPosition(_parent ? _parent->worldMatrix().inverse().point(position) : position);
}
void SceneObject::setRotation(Quaternion rotation) {
  setLocalRotation(_parent ? _parent->rotation().inverse() * rotation : rotation);
}

SceneObject& instantiate(const SceneObject& original, SceneObject* parent) {
  return world().copy(original, parent);
}

SceneObject& World::copy(const SceneObject& original, SceneObject* parent) {
  checkParent(parent);
  Copies copies;
  std::vector<std::pair<const Component*, Component*>> components;
  auto copy = [&](auto& self, const SceneObject& from) -> std::shared_ptr<SceneObject> {
    // _persistent is not taken over, so a copy of a persistent object has to be made persistent
    // itself.
    auto to = std::make_shared<SceneObject>(from._name);
    to->_tag = from._tag;
    to->_layer = from._layer;
    to->_active = from._active;
    to->_local = from._local;
    copies.add(&from, to.get());
    for (auto& component : from._components) {
      // The new object is not live yet, so add enters nothing into the world before the members
      // are filled.
      auto& made = to->add(component->type());
      made._enabled = component->_enabled;
      copies.add(component.get(), &made);
      components.emplace_back(component.get(), &made);
    }
    for (auto& child : from._children) {
      // Linked by hand: setParent would also refresh the world and call onParentChange on a
      // half-made copy.
      to->_children.push_back(self(self, *child));
      to->_children.back()->_parent = to.get();
    }
    return to;
  };
  auto made = copy(copy, original);
  // Second pass: `copies` now knows every object and component of the tree, so a reference to a
  // later sibling is found as well. Each class lists its own members, hence the walk up the bases,
  // with the address taken anew for each class.
  for (auto [from, to] : components)
    for (const auto* type = &from->type(); type; type = type->base)
      for (auto& member : type->members)
        if (member.copy)
          member.copy(type->address(*const_cast<Component*>(from)), type->address(*to), copies);

  // Joins the tree only now, complete, so refresh meets components whose members are already
  // filled.
  made->_parent = parent;
  made->_live = !parent || parent->_live;
  (parent ? parent->_children : _roots).push_back(made);
  refresh(*made);
  return *made;
}

}  // namespace morva
