#include "scenes/game/field_sight.h"

#include "battle/monster.h"
#include "battle/target_ring.h"
#include "characters/vicinage.h"
#include "engine/app/application.h"
#include "foundation/layers.h"
#include "gfx/camera_manager.h"
#include "presentation/script/script_effect_manager.h"
#include "scenes/island/enter_island.h"
#include "script/engine/script_manager.h"
#include "world/area/area_manager.h"
#include "world/camera/variable_resolution.h"
#include "world/target.h"

namespace morva {
namespace {

constexpr float kReach = 50;
constexpr uint32 kPeople = GetLayerFlag(eLayer::Vicinage);
constexpr uint32 kMonsters = GetLayerFlag(eLayer::Monster);

float scaleOfWorld() {
  const auto resolution = VariableResolution::Instance();
  return resolution ? float(resolution->ResolutionScale()) : 1;
}

/// Only a ring stands for the board of events, which hides who is behind it.
std::optional<Hit> boardAlong(const Ray& ray) {
  const auto ring = target().type == Target::EVENT_BOARD ? targetRing() : nullptr;
  const auto shape = ring ? ring->object().findBelow<TouchShape>() : nullptr;
  const auto away = shape ? shape->enter(ray) : std::nullopt;
  if (!away) return {};
  return Hit{shape->object(), ray.at(*away), *away, /*aside=*/0};
}

/// Shapes are wide: right before the eye they take fingers from all over the picture.
bool isOutOfPicture(const Hit& who, const Camera& camera) {
  constexpr float kFingertip = .05f;
  const Vector3 at = camera.worldToScreen(who.object->position());
  const Vector2 size = application().screenSize() * scaleOfWorld();
  const bool isIn = at.z > 0 && at.x >= 0 && at.x < size.x && at.y >= 0 && at.y < size.y;
  return who.aside > kFingertip && !isIn;
}

/// By what the player stands beside on an island.
bool isHidden(const Hit& who, const Ray& ray, const Clearing& clearing) {
  const auto thing = thingAtHand();
  if (!thing) return false;
  const auto [aside, away] = nearnessOf(*thing, ray, kReach, kReach, clearing);
  return aside == 0 && away < who.distance;
}

/// Hardly beside a friend the finger meets the colossus that they fight, and still means them.
std::optional<Hit> friendBefore(const Hit& who, const Ray& ray, const Clearing& clearing) {
  constexpr int32 kColossal = 3;  // from this size on
  const auto monster = who.aside == 0 ? who.object->findAbove<Monster>() : nullptr;
  if (!monster || monster->size < kColossal) return {};
  const auto before = firstHit(ray, who.distance, kPeople, clearing);
  if (!before || before->aside >= kSlip) return {};
  const auto player = before->object->findAbove<Vicinage>();
  return player && !player->IsSummonedMonster() ? before : std::nullopt;
}

/// Of players, monsters, and what these leave behind.
std::optional<Hit> meantAlong(const Ray& ray, const Camera& camera) {
  const auto first = firstHit(ray, kReach, kPeople | kMonsters, camera.clearing);
  const auto board = boardAlong(ray);
  if (board && (!first || board->distance <= first->distance)) return board;
  if (!first || isOutOfPicture(*first, camera) || isHidden(*first, ray, camera.clearing)) return {};
  const auto helped = friendBefore(*first, ray, camera.clearing);
  return helped ? helped : first;
}

/// The panel of who has something to say, and is drawn nearer to the finger than `other`; -1: none.
int32 personAlong(const Ray& ray, const std::optional<Hit>& other, const Clearing& clearing) {
  constexpr float kFinger = .9f, kBody = .3f, kWaist = 1;
  const auto& ground = AreaManager::Instance()->ground;
  std::pair best{std::numeric_limits<float>::infinity(), kReach};
  if (other) best = {other->aside, other->distance};
  int32 nearest = -1;
  const auto& panels = ScriptManager::Instance()->script().field.panels;
  for (const auto& panel : panels) {
    if (panel.mode != EventPanel::TAPPED) continue;
    const auto figure = ScriptEffectManager::Instance()->findFigureAt(panel.ring);
    const auto& [x, y, z] = figure ? figure->getEffect().m_position : panel.ring;
    const Vector3 body{-x, ground.getHeight(x, z) + kWaist, z};  // scenes count x the other way
    const float away = dot(body - ray.origin, ray.direction);
    const Vector3 miss = ray.at(away) - body;
    const float aside = std::hypot(miss.x, miss.z);
    if (away <= 0 || away >= kReach || aside > kFinger || std::abs(miss.y) > kWaist) continue;
    const auto nearness =
        figure ? nearnessOf(figure->getEffect().object(), ray, away, kReach, clearing)
               : std::pair{std::max(aside - kBody, 0.f) / away, away};  // part of the scenery
    if (nearness >= best) continue;
    best = nearness;
    nearest = int32(&panel - panels.data());
  }
  return nearest;
}

}  // namespace

FieldSight sightAt(Vector2 point) {
  const auto camera = CameraManager::Instance()->GetMainCamera();
  const Ray ray = camera->ray(point * scaleOfWorld());
  const auto first = meantAlong(ray, *camera);
  return {ray, first, personAlong(ray, first, camera->clearing)};
}

}  // namespace morva
