/*
 * Drives the components of the scene from their first hook to their last. refresh() marks trees as
 * live and calls onCreate and onEnable; start() later calls onStart and enters the component in
 * the step lists, which the step functions run. end() takes things out of the tree and the lists,
 * finish() calls their last hooks, and endFrame() lets go of the storage. Hooks may add, switch or
 * end anything meanwhile, so lists are swapped out or leave holes instead of shifting under a
 * running loop. Messages wait in a queue under a lock until deliverMessages().
 */
#include "engine/object/world.h"

#include <cmath>
#include <mutex>

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/base/log.h"

namespace morva {
namespace {

constexpr double kMostFixedTime = 0.25;  // after a long frame the steps don't catch up for seconds

Global<World> theWorld;

// Logs what a hook throws, so that the caller's loop and its bookkeeping go on.
template <class Hook>
void guarded(Component& component, const char* hookName, Hook hook) {
  try {
    hook();
  } catch (...) {
    logException(std::current_exception(),
                 fmt::format("in {}.{}", component.type().name, hookName));
  }
}

void collectBelow(SceneObject& object, std::vector<std::shared_ptr<Component>>& components) {
  components.insert(components.end(), object.components().begin(), object.components().end());
  for (auto& child : object.children()) collectBelow(*child, components);
}

}  // namespace

World& world() { return *theWorld; }

void ComponentList::add(Component& component) {
  // A place is the index plus one, and 0 means not listed. The first component gets place 1, and
  // adding it again does nothing.
  if (component._places[_kind]) return;
  _items.push_back(&component);
  component._places[_kind] = uint32(_items.size());
}

void ComponentList::remove(Component& component) {
  auto& place = component._places[_kind];
  if (!place) return;
  // Leaves a hole, because run() may be walking this list by index; shifting the rest would make
  // it skip a component.
  _items[place - 1] = nullptr;
  place = 0;
  _holes = true;
}

void ComponentList::compact() {
  if (!_holes) return;
  _holes = false;
  std::erase(_items, nullptr);
  // Every place behind a hole has changed. With the second of three gone, the third moves from
  // place 3 to 2.
  for (size_t i = 0; i < _items.size(); ++i) _items[i]->_places[_kind] = uint32(i + 1);
}

template <class Hook>
void ComponentList::run(const char* hookName, Hook hook) {
  compact();
  // What a hook adds during this pass lies beyond the end and waits for the next one.
  const size_t end = _items.size();
  for (size_t i = 0; i < end; ++i) {
    // Both loops share i, so the try is entered anew only after a throw: if item 2 throws, the
    // outer loop steps to 3 and the inner one goes on there.
    try {
      for (; i < end; ++i)
        if (Component* component = _items[i]) hook(*component);
    } catch (...) {
      // The hook may have ended its own component before it threw, which leaves null here.
      logException(std::current_exception(),
                   fmt::format("in {}.{}", _items[i] ? _items[i]->type().name : "an ended object",
                               hookName));
    }
  }
}

// Last hooks can put new objects into the scene or end others, so both loops repeat until nothing
// is left.
World::~World() {
  while (!_roots.empty()) end(_roots.back().get(), true);
  while (!_ending.empty() || !_ended.empty()) endFrame();
}

void World::start() {
  // Takes the whole queue first; what an onStart enables is queued for the next call.
  for (auto& ref : std::exchange(_toStart, {})) {
    Component* component = ref.get();
    // A component switched off and on again before its start stands in the queue twice; the second
    // entry is skipped here. One that is off now is queued again when it is next enabled.
    if (!component || !component->_running || component->_started) continue;
    component->_started = true;
    // Listed before the hook, so that an onStart which disables its component takes it off the
    // lists again.
    list(*component);
    guarded(*component, "onStart", [&] { component->onStart(); });
  }
}

void World::fixedSteps() {
  _fixedTime = std::min(_fixedTime + clock().frameSeconds(), kMostFixedTime);
  // The small tolerance keeps rounding in the summed frame times from holding back a step that is
  // due. What is left over counts towards the next frame.
  for (; _fixedTime >= kFixedStep - 1e-9; _fixedTime -= kFixedStep)
    _fixedSteps.run("onFixedStep", [](Component& component) { component.onFixedStep(); });
}

void World::steps() {
  for (auto* steps : {&_first, &_steps})
    steps->run("onStep", [](Component& component) { component.onStep(); });
}

void World::lateSteps() {
  _lateSteps.run("onLateStep", [](Component& component) { component.onLateStep(); });
}

void World::endFrame() {
  // Whatever these hooks end in turn waits for the next endFrame(), unless it is ended at once.
  auto ending = std::exchange(_ending, {});
  for (auto& one : ending) finish(one);
  std::exchange(_ended, {});
  for (auto& list : _byClass) list.compact();
}

void World::pause() {
  for (auto& component : findAll<Component>())
    if (component) guarded(*component, "onPause", [&] { component->onPause(); });
}

void World::resume(double secondsAway) {
  for (auto& component : findAll<Component>())
    if (component) guarded(*component, "onResume", [&] { component->onResume(secondsAway); });
}

ComponentList& World::ofClass(const ClassInfo& type) {
  // Growing the table may move the lists, so use the returned reference before asking for another
  // class.
  if (_byClass.size() <= size_t(type.id)) _byClass.resize(size_t(type.id) + 1);
  return _byClass[size_t(type.id)];
}

void World::collect(const ClassInfo& type, bool inactiveToo, size_t most,
                    std::vector<Component*>& found) const {
  // A component is listed under its exact class only, so those of derived classes come from the
  // recursion below. As found is shared, most limits the total.
  if (size_t(type.id) < _byClass.size())
    for (Component* component : _byClass[size_t(type.id)].items()) {
      if (found.size() >= most) return;
      if (component && (inactiveToo || component->object().activeInTree()))
        found.push_back(component);
    }
  for (const ClassInfo* derived : type.derived) collect(*derived, inactiveToo, most, found);
}

/// Brings the hooks of whole trees up to date after they came, moved, or were switched on or off.
void World::refresh(std::span<const std::shared_ptr<SceneObject>> trees) {
  static std::vector<std::shared_ptr<Component>> spare;  // what comes and goes allocates nothing
  // Taking the vector away leaves an empty one for a hook that calls refresh() again, so the inner
  // call can't disturb the list being walked.
  auto components = std::exchange(spare, {});
  auto spread = [&](auto& self, SceneObject& at, bool parentActive) -> void {
    at._live = true;
    at._activeInTree = parentActive && at._active;
    for (auto& component : at._components) {
      ofClass(component->type()).add(*component);
      components.push_back(component);
    }
    for (auto& child : at._children) self(self, *child, at._activeInTree);
  };
  // All trees get their flags and class lists before the first hook runs, so a hook sees them
  // complete.
  for (auto& tree : trees)
    if (tree->_live) spread(spread, *tree, !tree->_parent || tree->_parent->_activeInTree);
  refresh(components);
  components.clear();
  spare = std::move(components);
}

void World::refresh(std::span<const std::shared_ptr<Component>> components) {
  for (auto& component : components) {
    // Checked anew for each component, as an onCreate before it may have ended it or switched its
    // object off.
    if (component->_creation != Component::New || component->_ended ||
        !component->_object->_activeInTree)
      continue;
    // Keeps a nested refresh() from creating it a second time or enabling it before onCreate is
    // through.
    component->_creation = Component::InCreation;
    guarded(*component, "onCreate", [&] { component->onCreate(); });
    component->_creation = Component::Created;
  }
  // Only now, so that every onCreate of the group comes before the first onEnable.
  for (auto& component : components) setRunning(*component);
}

void World::enter(const std::shared_ptr<Component>& component) {
  ofClass(component->type()).add(*component);
  refresh({&component, 1});
}

void World::refresh(SceneObject& tree) {
  if (!tree._live) return;  // a template's objects have no hooks
  if (tree._parent) tree._parent->change();
  // Holds the tree while its hooks run, since one of them may end it.
  auto kept = std::static_pointer_cast<SceneObject>(tree.shared_from_this());
  refresh({&kept, 1});
}

void World::setRunning(Component& component) {
  bool run = component._creation == Component::Created && component._enabled && !component._ended &&
             component._object->_activeInTree;
  if (component._running == run) return;
  // Set before the hooks, so that one which switches the component again meets the new state.
  component._running = run;
  component._object->change();
  if (!run) {
    unlist(component);
    guarded(component, "onDisable", [&] { component.onDisable(); });
    return;
  }
  // A component that has had its onStart steps again right away; a new one must wait for start().
  if (component._started)
    list(component);
  else
    _toStart.push_back(component);
  guarded(component, "onEnable", [&] { component.onEnable(); });
}

void World::list(Component& component) {
  if (!component._running) return;
  auto hooks = component.type().hooks;
  if (hooks & kHasStep) (hooks & kStepsFirst ? _first : _steps).add(component);
  if (hooks & kHasFixedStep) _fixedSteps.add(component);
  if (hooks & kHasLateStep) _lateSteps.add(component);
}

// Removing from a list it isn't in does nothing, so the other hooks needn't be asked for.
void World::unlist(Component& component) {
  (component.type().hooks & kStepsFirst ? _first : _steps).remove(component);
  _fixedSteps.remove(component);
  _lateSteps.remove(component);
}

void World::end(SceneObject* object, bool now) {
  if (!object || object->destroyed()) return;
  Ending ending;
  auto gather = [&](auto& self, SceneObject& at) -> void {
    ending.objects.push_back(std::static_pointer_cast<SceneObject>(at.shared_from_this()));
    for (auto& component : at._components) ending.components.push_back(component);
    for (auto& child : at._children) self(self, *child);
  };
  // Must come before the erase below: it makes the object the first entry and holds the whole
  // tree, which the parent's list may be the last to own.
  gather(gather, *object);
  if (object->_parent) object->_parent->change();
  std::erase(object->_parent ? object->_parent->_children : _roots, ending.objects[0]);
  leave(std::move(ending), now);
}

void World::end(Component* component, bool now) {
  if (!component || component->destroyed()) return;
  Ending ending;
  ending.components.push_back(std::static_pointer_cast<Component>(component->shared_from_this()));
  std::erase(component->_object->_components, ending.components[0]);
  component->_object->change();
  leave(std::move(ending), now);
}

void World::leave(Ending ending, bool now) {
  for (auto& component : ending.components) {
    unlist(*component);
    ofClass(component->type()).remove(*component);
    component->_ended = true;
    // The last hooks may still need the object. This makes a ring of ownership while the object
    // lists the component; finish() breaks it by clearing the object's components.
    component->_keepsObject =
        std::static_pointer_cast<SceneObject>(component->_object->shared_from_this());
    component->end();
    component->_listening.clear();
    if (component->_alive) component->_alive->cancel();
  }
  for (auto& object : ending.objects) object->end();
  if (now)
    finish(ending);
  else
    _ending.push_back(std::move(ending));
}

/// The last hooks. What ran when the end came may still be running, so the storage stays until the
/// frame is over.
void World::finish(Ending& ending) {
  // _running stays true until here, and the exchange makes sure that onDisable comes once even if
  // setRunning() or another hook gets in between.
  for (auto& component : ending.components)
    if (std::exchange(component->_running, false))
      guarded(*component, "onDisable", [&] { component->onDisable(); });
  // A component that never reached onCreate gets no onDestroy.
  for (auto& component : ending.components)
    if (component->_creation != Component::New)
      guarded(*component, "onDestroy", [&] { component->onDestroy(); });
  // The links go last, so that the hooks above can still reach parent and children.
  for (auto& object : ending.objects) {
    object->_activeInTree = false;
    object->_components.clear();
    object->_children.clear();
    object->_parent = nullptr;
  }
  _ended.push_back(std::move(ending));
}

void World::replaceScene(const std::shared_ptr<SceneObject>& scene) {
  auto leaving = [](auto& root) { return !root->_persistent; };
  // Searches from the beginning each time, because the hooks run by end() may have changed the
  // roots.
  for (auto root = _roots.begin(); (root = std::ranges::find_if(_roots, leaving)) != _roots.end();)
    end(root->get(), true);  // and then what its last hooks have put there
  auto roots = std::exchange(scene->_children, {});
  // All roots take their place before refresh() calls a hook, so the new objects can find each
  // other.
  for (auto& root : roots) {
    root->_parent = nullptr;
    root->_live = true;
    _roots.push_back(root);
  }
  refresh(roots);
}

void destroyNow(const Ref<SceneObject>& object) { world().end(object.get(), true); }
void destroyNow(const Ref<Component>& component) { world().end(component.get(), true); }
void destroy(const Ref<SceneObject>& object) { world().end(object.get(), false); }

Ref<SceneObject> findObject(std::string_view nameOrPath) {
  const auto slash = nameOrPath.find('/');
  for (auto& root : world().roots()) {
    // For "left/flame" the root must be called "left", and the rest is looked up from there. A
    // bare name is searched depth first, and an inactive object hides all below it.
    if (slash != std::string_view::npos) {
      if (root->name() != nameOrPath.substr(0, slash)) continue;
      auto found = root->at(nameOrPath.substr(slash + 1));
      if (found && found->activeInTree()) return found;
      continue;
    }
    auto search = [&](auto& self, SceneObject& at) -> SceneObject* {
      if (!at.activeInTree()) return nullptr;
      if (at.name() == nameOrPath) return &at;
      for (auto& child : at.children())
        if (auto* found = self(self, *child)) return found;
      return nullptr;
    };
    if (auto* found = search(search, *root)) return found;
  }
  return nullptr;
}

std::vector<Ref<SceneObject>> findTagged(std::string_view tag) {
  std::vector<Ref<SceneObject>> found;
  auto search = [&](auto& self, SceneObject& at) -> void {
    if (!at.activeInTree()) return;
    if (at.tag() == tag) found.push_back(at);
    for (auto& child : at.children()) self(self, *child);
  };
  for (auto& root : world().roots()) search(search, *root);
  return found;
}

namespace {

struct Message {
  std::string object, operation, text;
};
struct Messages {
  std::mutex mutex;
  std::vector<Message> sent;
};
Global<Messages> messages;

void deliver(const Message& message) {
  // Holds the components, since the operation called may end objects.
  std::vector<std::shared_ptr<Component>> components;
  for (auto& root : world().roots()) collectBelow(*root, components);
  for (auto& component : components) {
    auto& object = component->object();
    if (object.name() != message.object || !object.activeInTree()) continue;
    const ClassInfo* owner = nullptr;
    auto* operation = component->type().member(message.operation, &owner);
    // A component that lacks the operation, or has it with another argument type, is passed over.
    // The first that fits gets the message, and no other does.
    if (!operation || !operation->isOperation()) continue;
    // The operation belongs to the class that declares it, perhaps a base, so it needs that
    // class's address within the component.
    void* target = owner->address(*component);
    if (*operation->argumentType == typeid(std::string))
      operation->call(target, &message.text);
    else if (*operation->argumentType == typeid(void))
      operation->call(target, nullptr);
    else
      continue;
    return;
  }
  logWarning("nobody answers the message {}.{}", message.object, message.operation);
}

}  // namespace

void sendMessage(std::string objectName, std::string operation, std::string text) {
  std::lock_guard lock(messages->mutex);
  messages->sent.push_back({std::move(objectName), std::move(operation), std::move(text)});
}

void deliverMessages() {
  std::vector<Message> arrived;
  {
    // The lock covers the swap alone. An operation that sends a message would otherwise wait for a
    // lock its own thread holds; its message now comes with the next call.
    std::lock_guard lock(messages->mutex);
    arrived.swap(messages->sent);
  }
  for (auto& message : arrived) try {
      deliver(message);
    } catch (...) {
      logException(std::current_exception(), "in the message " + message.operation);
    }
}

}  // namespace morva
