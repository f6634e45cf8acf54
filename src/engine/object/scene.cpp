#include "engine/object/scene.h"

#include <algorithm>
#include <map>

#include "engine/base/global.h"
#include "engine/object/template.h"
#include "engine/object/world.h"
#include "engine/task/waits.h"

namespace morva {
namespace {

struct Scenes {
  std::vector<std::string> names;
  std::string active;
  CallbackList<const std::string&> changed;
};
Global<Scenes> scenes;

using Managers = std::multimap<std::string_view, const ClassInfo*>;
Managers& managers() {
  static auto& all = *new Managers;
  return all;
}

}  // namespace

bool detail::addToScenes(const ClassInfo& manager, std::initializer_list<std::string_view> names) {
  for (auto name : names) managers().emplace(name, &manager);
  return true;
}

void setSceneNames(std::vector<std::string> names) { scenes->names = std::move(names); }

Task<> loadScene(std::string name) {
  co_await nextFrame();
  auto scene = loadSceneTemplate(name);
  auto [first, last] = managers().equal_range(name);
  if (!scene && first == last && !std::ranges::count(scenes->names, name))
    throw std::runtime_error("there is no scene " + name);
  if (!scene) scene = std::make_shared<SceneObject>(name);
  for (auto manager = first; manager != last; ++manager) {
    auto object = std::make_shared<SceneObject>(std::string(manager->second->name));
    object->add(*manager->second);
    object->setParent(scene.get(), Keep::Local);
  }
  scenes->active = name;
  world().replaceScene(scene);
  scenes->changed(name);
}

Task<> loadScene(int index) {
  if (index < 0 || size_t(index) >= scenes->names.size())
    throw std::runtime_error(fmt::format("there is no scene {}", index));
  co_await loadScene(scenes->names[size_t(index)]);
}

const std::string& activeScene() { return scenes->active; }
CallbackList<const std::string&>& sceneChanged() { return scenes->changed; }

}  // namespace morva
