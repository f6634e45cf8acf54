/*
 * Builds the scene afresh on each call: owners register their tellers while the program starts,
 * and now() runs them in turn over a scene of defaults.
 */
#include "world/camera/camera_scene.h"

#include <vector>

#include "state/area_rules.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

using Tell = void (*)(CameraScene&);
// Held in a function, so that it exists before whichever file's initializer registers first.
std::vector<Tell>& tellers() {
  static std::vector<Tell> all;  // filled while the program starts
  return all;
}

const auto told = tellsCamera([](CameraScene& scene) {
  auto area = AreaManager::Instance();
  if (!area) return;
  scene.ground = &area->ground;
  scene.isMapAside = areaRules().adjustsMapDrawPosition(area->getAreaID());
});

}  // namespace

bool tellsCamera(Tell tell) {
  tellers().push_back(tell);
  return true;
}

CameraScene CameraScene::now() {
  CameraScene scene;
  for (auto tell : tellers()) tell(scene);
  return scene;
}

}  // namespace morva
