/*
 * Moves a point over the ground in steps of at most one unit per axis, asking the surroundings for
 * the height at each new place. A step into a wall is tried again along z alone and then along x
 * alone, and the way ends when neither gets on. The variant with jumps reaches farther after each
 * obstacle and stops at its first landing. A warp uses the plain walk, then sets the height anew.
 */
#include "characters/walk.h"

#include <algorithm>

#include "skills/rules/book.h"
#include "world/area/area_manager.h"
#include "world/object3d.h"
#include "world/surroundings.h"

namespace morva {
namespace {

constexpr int kMostSteps = 4096;  // farther than any field is wide

/// Takes the step if the ground allows it.
bool stepTo(Vector3& at, float x, float z, bool isFly) {
  const float height = surroundings().walkHeight(x, z);
  if (height >= kWallHeight && !isFly) return false;
  at = {x, (at.y + height) / 2, z};
  return true;
}

enum Moved { Blocked, Whole, AlongZ, AlongX };

/// The same, within a window of heights if it jumps.
Moved jumpTo(Vector3& at, Vector2 step, Vector2 farther, float height, bool isFly) {
  const bool jumps = farther != Vector2{};
  const Vector3 start = at;
  const auto lands = [&](float x, float z) {
    const float ground = surroundings().walkHeight(x, z);
    const float difference = std::abs(ground - start.y);
    if (ground >= kWallHeight || (jumps && difference > height + .5f)) return false;
    at = {x, (start.y + ground) / 2, z};
    return true;
  };
  const float x = at.x + step.x + farther.x, z = at.z + step.y + farther.y;
  if (lands(x, z)) return Whole;
  if (isFly) return at.x = x, at.z = z, Whole;
  // The comparison with the present place keeps standing still from counting as a slide; the
  // caller would otherwise not learn that the way is blocked.
  if (z != at.z && lands(at.x, z)) return AlongZ;
  if (x != at.x && lands(x, at.z)) return AlongX;
  return Blocked;
}

float sign(float value) { return float(value > 0) - float(value < 0); }

// One axis of the next step, cut so that it ends on the goal: with `farther` 0 and unit 1, a rest
// of 5 gives 1 and a rest of .4 gives .4.
float partOf(float rest, float unit, float farther) {
  const bool isLast = rest > 0 ? unit + farther > rest : unit + farther < rest;
  return rest == 0 ? 0 : isLast ? rest : unit;
}

/// What scripts made of the ground there; none where they left it alone.
std::optional<float> scriptHeight(float x, float z) {
  auto area = AreaManager::Instance();
  return area ? area->ground.getHeightMap().getScriptHight(x, z) : std::nullopt;
}
bool isClosedByScripts(Vector3 from, Vector3 to) {
  auto area = AreaManager::Instance();
  return area && area->ground.getHeightMap().CheckRootScript(std::trunc(from.x), std::trunc(from.z),
                                                             std::trunc(to.x), std::trunc(to.z));
}

}  // namespace

Jump divideMoveWithJumps(Vector3 from, Vector2 to, float height, const WalkRules& rules) {
  constexpr int kMostTries = 2;
  Vector3 at = from, saved = from;
  const float longest = std::max(std::abs(to.x - from.x), std::abs(to.y - from.z));
  const Vector2 unit{(to.x - from.x) / longest, (to.y - from.z) / longest};
  // Grows by one unit per obstructed axis. Straight along x with unit 1, a wall one unit ahead
  // makes the next attempts reach 2 and then 3 units; if the third fails too, the way ends at
  // `saved`.
  Vector2 farther;
  int tries = 0;  // that something stood in the way of
  for (int i = 0; i < kMostSteps && (at.x != to.x || at.z != to.y); ++i) {
    const Vector2 rest{to.x - at.x, to.y - at.z};
    const Vector2 step{partOf(rest.x, unit.x, farther.x), partOf(rest.y, unit.y, farther.y)};
    const Vector3 before = at;
    const Moved moved = jumpTo(at, step, farther, height, rules.isFly);
    if (moved == Whole && tries > 0) {
      // A landing counts only if scripts haven't closed the line to it; otherwise the way ends
      // where the first obstacle was met.
      if (isClosedByScripts(before, at)) return {saved};
      return {at, before};
    }
    if (moved != Whole) {
      if (tries == 0) saved = at;  // what it slid along the wall is won
      if (tries >= kMostTries) return {saved};
      ++tries;
    }
    if (moved == Blocked) {
      if (scriptHeight(at.x + step.x + farther.x, at.z + step.y + farther.y)) break;
      farther += {sign(rest.x), sign(rest.y)};
      continue;
    }
    if (moved == AlongZ && !scriptHeight(at.x + step.x + farther.x, at.z)) {
      if (rest.x == 0) break;
      farther.x += sign(rest.x);
    } else if (moved == AlongX && !scriptHeight(at.x, at.z + step.y + farther.y)) {
      if (rest.y == 0) break;
      farther.y += sign(rest.y);
    }
    if (at.x == before.x && at.z == before.z) break;
    if (rules.passed) rules.passed->push_back({at.x, at.z});
  }
  return {at};
}

Vector3 divideMove(Vector3 from, Vector2 to, const WalkRules& rules) {
  Vector3 at = from;
  // The longer axis advances one unit a step: from (0, 0) to (4, 2) the steps are (1, .5). With no
  // distance this divides by zero, but the loop then doesn't run.
  const float longest = std::max(std::abs(to.x - from.x), std::abs(to.y - from.z));
  const float stepX = (to.x - from.x) / longest, stepZ = (to.y - from.z) / longest;
  for (int i = 0; i < kMostSteps && (at.x != to.x || at.z != to.y); ++i) {
    const Vector3 before = at;
    // The last step takes the goal's own coordinate, because the loop compares floats exactly and
    // a rounded sum might miss it.
    const float x = std::abs(to.x - at.x) <= std::abs(stepX) ? to.x : at.x + stepX;
    const float z = std::abs(to.y - at.z) <= std::abs(stepZ) ? to.y : at.z + stepZ;
    if (!stepTo(at, x, z, rules.isFly) && !stepTo(at, at.x, z, false)) stepTo(at, x, at.z, false);
    if (at.x == before.x && at.z == before.z) break;
    if (rules.passed) rules.passed->push_back({at.x, at.z});
  }
  return at;
}

void warp(Object3D& who, int32 uuid, Vector3 to, const WalkRules& rules) {
  Vector3& at = who.m_position;
  at = Object3D::RoundDownVector3(divideMove(at, {to.x, to.z}, rules));
  at.y = surroundings().groundHeight(at.x, at.z);
  if (const auto before = SkillManager::warpBefore(uuid); before && at.y >= kWallHeight)
    at = before->position, who.m_rotation = before->rotation;
  // Forgotten whether used or not, so that a later warp can't return to this place.
  SkillManager::removeWarpBeforePosAndRot(uuid);
}

}  // namespace morva
