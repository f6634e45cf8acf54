/*
 * Keeps, for each cell, the stretches of height that things take up, and corrects a walker's step
 * by them. walk tries the step with step and standAt; if it fails, the walker goes back, rescue
 * lifts them out of what was put on them, and drop lets them fall. After a step that succeeds,
 * lean evens out the height towards the next cells. Cells without things have no entry, and there
 * the ground alone decides.
 */
#include "world/ground/thing_blocks.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "world/ground/height_map.h"

namespace morva {

void ThingBlocks::add(int32 thing, float foot, const ScriptHeight& heights, bool isThin) {
  constexpr int32 kColumn = 255;
  heights.forEachCell([&](int32 x, int32 z, int32 tenths) {
    const bool isColumn = tenths == kColumn;
    const float top = foot + float(tenths) / 10;
    // Tops that don't rise above the ground would never be met, but a column blocks whatever its
    // height.
    if (tenths == 0 || (!isColumn && top <= ground(float(x), float(z)))) return;
    // With foot 2 and a value of 15 the top is 3.5. The bottom is 2, or 3.5 for a thin thing,
    // which leaves the space below it free.
    _cells[keyOf(x, z)].push_back({thing, top, isThin && !isColumn ? top : foot, isColumn});
  });
}

void ThingBlocks::remove(int32 thing) {
  for (auto& [key, cell] : _cells)
    std::erase_if(cell, [=](const Span& span) { return span.thing == thing; });
  // An entry left empty would still make cellAt report things there, and walk would go on
  // correcting.
  std::erase_if(_cells, [](const auto& cell) { return cell.second.empty(); });
}

const ThingBlocks::Cell* ThingBlocks::cellAt(float x, float z) const {
  const auto found = _cells.find(keyOf(toWhole<int32>(x), toWhole<int32>(z)));
  return found == _cells.end() ? nullptr : &found->second;
}

/// Whether somebody who is at that height now has room on it.
bool ThingBlocks::isFree(const Span& floor, const Cell& cell, float height) const {
  return std::ranges::none_of(cell, [&](const Span& other) {
    if (&other == &floor) return false;
    const float above = other.bottom - floor.top;
    if (above > 0 && above <= headRoom) return true;
    if (other.isColumn)
      return other.thing != floor.thing && std::abs(floor.bottom - other.bottom) <= headRoom;
    if (above > 0 || other.top <= floor.top) return false;
    // What is left here starts no higher than the floor's top and rises above it. It blocks when
    // it is too high to climb from the present height, or when a roof leaves too little room over
    // it.
    return other.top - height > stepHeight || std::ranges::any_of(cell, [&](const Span& roof) {
             const float room = roof.bottom - other.top;
             return &roof != &other && !roof.isColumn && room > 0 && room <= headRoom;
           });
  });
}

std::optional<float> ThingBlocks::standAt(float x, float z, float height) const {
  const Cell* cell = cellAt(x, z);
  const float land = ground(x, z);
  if (!cell) return land < kWallHeight ? std::optional(land) : std::nullopt;
  std::optional<float> best;
  for (const Span& floor : *cell)
    if (!floor.isColumn && std::abs(floor.top - height) <= stepHeight &&
        floor.top > best.value_or(-1) && isFree(floor, *cell, height))
      best = floor.top;
  if (best) return best;
  // With no top to stand on, the land serves only if everything there starts a head's room above
  // both the walker and the land.
  const float head = std::max(height, land) + headRoom;
  const bool isBelowAll =
      std::ranges::all_of(*cell, [=](auto& span) { return span.bottom >= head; });
  const bool isNear = land < kWallHeight && height - land <= headRoom;
  return isBelowAll && isNear ? std::optional(land) : std::nullopt;
}

/// `land` is what the walk has made of the ground there: half of a step up or down.
std::optional<float> ThingBlocks::step(float x, float z, float land, float height) const {
  if (cellAt(x, z)) return standAt(x, z, height);
  return std::abs(height - land) < stepHeight ? std::optional(land) : std::nullopt;
}

void ThingBlocks::walk(Vector3 before, Vector3& now, Walker& walker, int32 milliseconds) const {
  if (_cells.empty()) return;
  const Vector3 wanted = now;
  // The whole step first, then its x part, then its z part: this is what makes one slide along an
  // obstacle.
  for (const Vector2 to : {Vector2{wanted.x, wanted.z}, {wanted.x, before.z}, {before.x, wanted.z}})
    if (const auto height = step(to.x, to.y, wanted.y, before.y)) {
      // Three tenths of the way at a time: from 1 towards 2 the first step gives 1.3.
      now = {to.x, std::lerp(before.y, *height, .3f), to.y};
      walker.fall = 0;
      return lean(now, {now.x - before.x, now.z - before.z}, walker.way);
    }
  now = before;
  if (rescue(now)) drop(now, walker.fall, milliseconds);
}

void ThingBlocks::drop(Vector3& at, float& fall, int32 milliseconds) const {
  const float land = ground(at.x, at.z);
  if ((cellAt(at.x, at.z) && standAt(at.x, at.z, at.y)) || land >= at.y) return;
  at.y = std::max(land, at.y - fall);
  // Grows by 0.02 in 20 ms. It stops at stepHeight, the distance within which standAt still finds
  // a top.
  fall = std::min(fall + float(milliseconds) / 1000, stepHeight);
}

/// The nearer the next cell, the more its height counts already.
void ThingBlocks::lean(Vector3& at, Vector2 step, Vector2& way) const {
  const auto sign = [](float value) { return float(value > 0) - float(value < 0); };
  // Someone who stands still keeps the last direction, so their height doesn't jump back.
  if (step != Vector2{}) way = {sign(step.x), sign(step.y)};
  const auto rise = [&](float place, float sign, float x, float z) {
    const float part = place - std::trunc(place);
    const float weight = sign > 0 ? part : sign < 0 ? 1 - part : 0;
    // Passing the present height as land makes a cell without things add nothing.
    const auto next = weight > 0 ? this->step(x, z, at.y, at.y) : std::nullopt;
    return next ? weight * (*next - at.y) : 0;
  };
  // At x = 5.75, going up x towards a cell 1 higher, this adds 0.75 / 3 = 0.25.
  at.y += (rise(at.x, way.x, at.x + way.x, at.z) + rise(at.z, way.y, at.x, at.z + way.y)) / 3;
}

bool ThingBlocks::rescue(Vector3& at) const {
  const Cell* cell = cellAt(at.x, at.z);
  if (!cell) return true;
  bool stands = false;
  float overhead = kNoRoof;
  for (size_t i = 0; i < cell->size(); ++i) {
    const Span& span = (*cell)[i];
    if (span.isColumn) {
      if (std::abs(span.bottom - at.y) < headRoom) return false;
    } else if (span.bottom >= at.y + stepHeight) {
      if (span.bottom <= at.y + 2 * stepHeight) overhead = std::max(overhead, span.bottom);
    } else if (at.y >= span.top) {
      stands = true;
    } else {  // onto it, where others may be in the way
      at.y = span.top;
      // The ++i wraps this to 0, so all spans are judged again from the new height. Each restart
      // raises at.y to a higher top, so it ends.
      stands = false, overhead = kNoRoof, i = size_t(-1);
    }
  }
  // Standing at 2 below a roof at 4 leaves 2, less than a headRoom of 2.5: stuck.
  const float room = overhead - (stands ? at.y : ground(at.x, at.z));
  return room <= 0 || room > headRoom;
}

}  // namespace morva
