// What an area's archive holds beside its models.
#pragma once
#include <memory>
#include <vector>

#include "engine/draw/texture.h"
#include "world/area/area_data.h"
#include "world/ground/route.h"

namespace morva {

struct PlaceFiles {
  AreaAir air;
  std::vector<HeightMap> floors;  // without cells where the archive can't be read
  std::vector<RouteExclusion> exclusions;
  std::shared_ptr<Texture> miniMap;

  /// For a worker.
  static PlaceFiles read(int32 area, bool keepsWalls);
};

}  // namespace morva
