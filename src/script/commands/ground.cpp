// Walls and raised ground that scripts open and close, and what stands there.
#include "script/engine/interpreter.h"
#include "state/area_rules.h"
#include "state/settings/feature_config.h"
#include "world/area/area_manager.h"
#include "world/event_bulletin_board.h"

namespace morva {
namespace {

void dot(int32 x, int32 y, int32 value) {
  AreaManager::Instance()->ground.getHeightMap().setHmapAdd(x, y, value);
}
const auto dots = command<dot>(127, masked);

/// Most areas leave the last row and column out.
void box(int32 x1, int32 y1, int32 x2, int32 y2, int32 value) {
  const int32 last = areaRules().fixHmapBoxArea.contains(AreaManager::Instance()->getAreaID());
  const auto [left, right] = std::minmax(x1, x2);
  const auto [top, bottom] = std::minmax(y1, y2);
  const int32 side = AreaManager::Instance()->ground.size();
  for (int32 y = std::max(top, 0); y < std::min(bottom + last, side); ++y)
    for (int32 x = std::max(left, 0); x < std::min(right + last, side); ++x) dot(x, y, value);
}
const auto boxes = command<box>(125, masked);

/// Each cell shares an edge with the next, so that nobody slips through.
void line(int32 x1, int32 y1, int32 x2, int32 y2, int32 value) {
  dot(x1, y1, value);
  dot(x2, y2, value);
  const int32 dx = std::abs(x2 - x1), dy = std::abs(y2 - y1);
  if (std::max(dx, dy) > 2 * AreaManager::Instance()->ground.size()) return;
  const int32 stepX = x2 > x1 ? 1 : -1, stepY = y2 > y1 ? 1 : -1;
  int32 x = x2 > x1 ? x1 : x1 - 1, y = y2 > y1 ? y1 : y1 - 1;
  const bool isSteep = dx < dy;
  int32 &along = isSteep ? y : x, &across = isSteep ? x : y;
  const int32 length = isSteep ? dy : dx, width = isSteep ? dx : dy;
  const int32 stepAlong = isSteep ? stepY : stepX, stepAcross = isSteep ? stepX : stepY;
  for (int32 i = 0, error = -length; i <= length; ++i) {
    dot(x, y, value);
    error += 2 * width;
    along += stepAlong;
    if (error < 0) continue;
    if (i < length) dot(x, y, value);
    across += stepAcross;
    error -= 2 * length;
  }
}
const auto lines = command<line>(126, masked);

/// From point to point.
void chain(Run& run) {
  const int32 value = run.code.read<uint8>();
  std::vector<int32> points(run.code.read<uint8>());
  for (int32& one : points) one = run.code.read<int16>();
  for (size_t i = 0; i + 3 < points.size(); i += 2)
    line(points[i], points[i + 1], points[i + 2], points[i + 3], value);
}
const auto chains = command<chain>(197);

/// Adds a piece of ground from the area's files, or takes it away.
int32 compose(int32 x, int32 z, int32 degrees, int32 piece, int32 adds) {
  auto& area = *AreaManager::Instance();
  return adds == 1 ? area.addScriptHeight(x, z, degrees, piece)
                   : area.ground.removeScriptHeight(piece);
}
const auto pieces = command<compose>(368, Above{1999});

void placeBoard(int32 x, int32 z, int32 yaw) {
  if (featureConfig().isUseEventBulletinBoard == 1 && !findAny<EventBulletinBoard>())
    SceneObject::create("EventBulletinBoard").add<EventBulletinBoard>().createObject(x, z, yaw);
}
const auto boards = command<placeBoard>(376, Above{1999});

}  // namespace
}  // namespace morva
