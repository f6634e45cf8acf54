/*
 * Works out which way a fitting may face at a place and turns it so. Two kinds of wall feed
 * facings(): a placed wall found by wallAt() comes first, then raised ground in the four
 * neighbouring cells. holds(), face() and loose() go by whether that list is empty. hungOn() asks
 * wallAt() directly, so a fitting on the room's own wall belongs to no placed one.
 */
#include "island/house/house_walls.h"

#include "foundation/ground_plane.h"
#include "island/things/island_object_manager.h"
#include "world/area/area_manager.h"

namespace morva::HouseWalls {
namespace {

bool isWall(Vector2 at) {
  return AreaManager::Instance()->ground.getHeight(IslandObject::cellOf(at)) >= kWallHeight;
}

/// The nearest placed one whose length the fitting lies within. One without a length holds only
/// what hangs in its own cell.
Ref<IslandObject> wallAt(Vector2 at) {
  constexpr float kReach = 2;
  Ref<IslandObject> found;
  float nearest = kReach;
  for (const auto& [uuid, thing] : IslandObjectManager::Instance()->getIslandObjList()) {
    if (thing->getObjType() != IslandObject::WALL) continue;
    const auto cells = thing->footprint();
    const Vector2 way = thing->pose().at - at;
    // The longer side of the footprint decides which axis runs along the wall. A wall 3 wide and 1
    // deep at (5, 4) takes a fitting at (6, 4): along is 1 and aside is 0. One at (5, 5) has aside
    // 1 and is passed over.
    const float along = std::abs(cells.width > cells.depth ? way.x : way.y),
                aside = std::abs(cells.width > cells.depth ? way.y : way.x);
    const float reach = cells.width == cells.depth ? 0 : 1;
    if (along <= reach && aside == 0 && along < nearest) nearest = along, found = thing;
  }
  return found;
}

/// Away from the wall beside that place, or along a placed one. Empty where there is none.
std::vector<float> facings(Vector2 at) {
  if (const auto wall = wallAt(at))
    return std::fmod(wall->pose().yaw, 180.f) == 0 ? std::vector<float>{0, 180}
                                                   : std::vector<float>{90, 270};
  constexpr struct {
    Vector2 side;
    float yaw;
  } kSides[] = {{{0, -1}, 0}, {{1, 0}, 270}, {{0, 1}, 180}, {{-1, 0}, 90}};
  for (const auto& [side, yaw] : kSides)
    if (isWall(at + side)) return {yaw};
  return {};
}

}  // namespace

bool holds(const IslandObject& thing) {
  return !thing.isFitting() || !facings(thing.pose().at).empty();
}

void face(IslandObject& fitting, Vector2 from) {
  constexpr float kQuarter = 90;
  const auto allowed = facings(fitting.pose().at);
  const float yaw = fitting.pose().yaw;
  const Vector2 back = from - fitting.pose().at;
  // turn() gets the difference to the wanted yaw. A yaw that is already allowed stays, so on a
  // wall with two sides the fitting keeps the one it shows.
  if (!allowed.empty() && !std::ranges::count(allowed, yaw))
    fitting.turn(allowed[0] - yaw);
  else if (allowed.empty() && back != Vector2{})
    fitting.turn(std::round(yawOf(back) / kQuarter) * kQuarter - yaw);
}

std::vector<Ref<IslandObject>> hungOn(const IslandObject& wall) {
  std::vector<Ref<IslandObject>> hung;
  if (wall.getObjType() != IslandObject::WALL) return hung;
  for (const auto& [uuid, thing] : IslandObjectManager::Instance()->getIslandObjList())
    if (thing->isFitting() && wallAt(thing->pose().at).get() == &wall) hung.push_back(thing);
  return hung;
}

std::vector<Ref<IslandObject>> loose() {
  std::vector<Ref<IslandObject>> found;
  for (const auto& [uuid, thing] : IslandObjectManager::Instance()->getIslandObjList())
    if (!holds(*thing)) found.push_back(thing);
  return found;
}

}  // namespace morva::HouseWalls
