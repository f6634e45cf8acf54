/*
 * Builds a mesh for each floor under one common object and moves it to where the floor begins,
 * with x negated for the scene. Levels come from getColor(), so they include what scripts raised.
 */
#include "world/ground/ground_view.h"

#include "gfx/height_map_model.h"

namespace morva {

SceneObject& showGround(const Ground& ground, SceneObject* parent) {
  auto& view = SceneObject::create("Ground", parent);
  // Floors are switched on this copy, which leaves the caller's current floor as it is.
  Ground shown = ground;
  for (int32 floor = 0; floor < ground.getHeightMapSize(); ++floor) {
    shown.changeHeightMap(floor);
    const auto& map = shown.getHeightMap();
    const Vector2 corner = map.getMapOffset();
    const auto level = [&](int32 x, int32 z) {
      return shown.getColor(corner.x + float(x), corner.y + float(z));
    };
    showHeightMap(heightMapMesh(map.getWidth(), map.getHeight(), level), std::to_string(floor),
                  &view)
        .setLocalPosition({-corner.x, 0, corner.y});
  }
  return view;
}

}  // namespace morva
