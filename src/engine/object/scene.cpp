/*
 * Keeps the scene names and the managers placed in each scene, and switches between scenes.
 * Placements are gathered as Placed objects are constructed; setSceneNames then checks them
 * against the known scenes. loadScene builds the scene's tree, hangs an object for each placed
 * manager below its root, and only then hands the tree to the world. Both work out the managers'
 * order with the same function, so a cycle already shows at the start.
 */
#include "engine/object/scene.h"

#include <algorithm>
#include <map>

#include "engine/base/global.h"
#include "engine/base/lifetime.h"
#include "engine/base/refuse_to_start.h"
#include "engine/files/folder.h"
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

struct Managers {
  std::map<std::string, std::vector<const ClassInfo*>, std::less<>> of;  // a scene
  std::multimap<const ClassInfo*, const ClassInfo*> after;               // and the other before it
};
// Made on first use and never deleted, so static Placed objects in any source file can register,
// whichever is initialized first.
Managers& managers() {
  static auto& all = *new Managers;
  return all;
}

/// By name, but each behind those that it follows.
std::vector<const ClassInfo*> managersOf(std::string_view scene) {
  auto found = managers().of.find(scene);
  if (found == managers().of.end()) return {};
  auto waiting = found->second;
  // Placements arrive in the order of static initialization, which is not fixed between source
  // files. Sorting makes the result independent of it.
  std::ranges::sort(waiting, {}, &ClassInfo::name);
  std::vector<const ClassInfo*> ordered;
  // Ready once nothing that it follows is still waiting. A manager that this scene doesn't have is
  // never waiting, so it holds nobody up.
  auto ready = [&](const ClassInfo* manager) {
    auto [first, last] = managers().after.equal_range(manager);
    return std::none_of(first, last,
                        [&](auto& pair) { return std::ranges::count(waiting, pair.second); });
  };
  // Takes the first ready one by name, then looks from the front again. With A, B and C, where A
  // follows C, this gives B, C, A.
  while (!waiting.empty()) {
    auto next = std::ranges::find_if(waiting, ready);
    if (next == waiting.end())
      refuseToStart("in the scene {} the manager {} comes after itself", scene, waiting[0]->name);
    ordered.push_back(*next);
    waiting.erase(next);
  }
  return ordered;
}

bool isScene(const std::string& name) {
  return std::ranges::count(scenes->names, name) || assets().has("scenes/" + name + ".xml");
}

}  // namespace

Placed::Placed(const ClassInfo& manager, std::initializer_list<std::string_view> names)
    : _manager(&manager) {
  for (auto name : names) managers().of[std::string(name)].push_back(&manager);
}

void Placed::follow(const ClassInfo& other) const { managers().after.emplace(_manager, &other); }

void setSceneNames(std::vector<std::string> names) {
  scenes->names = std::move(names);
  for (auto& [scene, placed] : managers().of) {
    if (!isScene(scene))
      refuseToStart("the manager {} belongs to the scene {}, which there is not", placed[0]->name,
                    scene);
    // Called only for its check; the order is worked out again at each load.
    managersOf(scene);
  }
}

Task<> loadScene(std::string name) {
  co_await nextFrame();
  // Read before the world is touched, so a file that fails to load leaves the old scene standing.
  auto scene = loadSceneTemplate(name);
  const auto placed = managersOf(name);
  // Any one of the three is enough: a file, a placed manager or a listed name. Without a file the
  // scene starts from an empty root.
  if (!scene && placed.empty() && !std::ranges::count(scenes->names, name))
    throw std::runtime_error("there is no scene " + name);
  if (!scene) scene = std::make_shared<SceneObject>(name);
  for (auto* manager : placed) {
    auto object = std::make_shared<SceneObject>(std::string(manager->name));
    object->add(*manager);
    object->setParent(scene.get(), Keep::Local);
  }
  world().replaceScene(std::make_shared<SceneObject>(""));  // while the old one is still active
  oneScene.end();
  // Set before the new tree goes in, so its created hooks already read the new name.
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
