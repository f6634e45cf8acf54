/*
 * Gives the engine one name for each scene value, End included, and one for each layer number, in
 * the order of the numbers.
 */
#include "foundation/layers.h"

#include "engine/object/scene.h"
#include "engine/object/template.h"
#include "foundation/scene_controller.h"

namespace morva {

void nameScenesAndLayers() {
  std::vector<std::string> scenes;
  for (int32 scene = 0; scene <= int32(eScene::End); ++scene)
    scenes.push_back(SceneTypeToName(eScene(scene)));
  setSceneNames(std::move(scenes));
  // The empty text holds place 3, which eLayer skips, so that "Water" lands on 4.
  setLayerNames({"Default", "TranparentFX", "IgnoreRaycast", "", "Water", "UI", "Player", "Monster",
                 "Field", "FieldObject", "Vicinage", "Effect", "Preview"});
}

}  // namespace morva
