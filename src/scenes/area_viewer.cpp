/*
 * Lets one person walk through an area. show loads the area and a fixed figure, then ties the
 * camera, the surroundings and the name label to this viewer. From then on onStep takes fingers,
 * walking and camera in that order, so the camera follows the place reached in the same frame. A
 * tap asks _way for a route, which walk follows bit by bit. The scene mirrors x: _player and the
 * ground count it one way, the drawn figure and the camera's rays the other.
 */
#include "scenes/area_viewer.h"

#include "characters/motions.h"
#include "engine/base/clock.h"
#include "engine/draw/device.h"
#include "engine/input/input.h"
#include "foundation/ground_plane.h"
#include "gfx/camera_manager.h"
#include "state/master/load.h"
#include "world/area/area_manager.h"
#include "world/camera/morva_camera.h"
#include "world/event_bulletin_board.h"
#include "world/surroundings.h"
#include "world/target.h"

namespace morva {
namespace {

constexpr float kSpeed = .007f;  // units a millisecond
enum Action : int32 { STAND, WALK };

/// The first ground that one sees there.
std::optional<Vector2> groundUnder(Vector2 pixel, const Ground& ground) {
  // Looks along the ray every .1 units and takes the first place at or below the ground's height.
  // A ray that meets no ground within 100 units gives nothing, and the tap is then ignored.
  constexpr float kStep = .1f, kReach = 100;
  const Ray ray = CameraManager::Instance()->GetMainCamera()->ray(pixel);
  for (float distance = 0; distance < kReach; distance += kStep) {
    const Vector3 at = ray.at(distance);
    if (ground.isGround(-at.x, at.z) && at.y <= ground.getHeight(-at.x, at.z))
      return Vector2{-at.x, at.z};
  }
  return {};
}

}  // namespace

Task<bool> AreaViewer::show(int32 number) {
  auto area = AreaManager::Instance();
  co_await CreateDataBaseAsync();
  co_await area->MapChangeAsync(number);
  if (!area->ground.size()) co_return false;
  auto parts = co_await LoadAvatar({
      .m_gender = 1,
      .m_bodyMbac = 201,
      .m_bodyBmp = 203,
      .m_faceMbac = 2,
      .m_faceBmp = 2,
      .m_hairMbac = 203,
      .m_hairBmp = 3,
      .m_weaponMbac = -1,
      .m_mtra = NORMAL,
  });
  if (!parts) co_return false;
  _person = SceneObject::create("Person").add<AvatarBehaviour>();
  _person->Setup(std::move(*parts));
  const Vector2 start = area->getStartPoint();
  _player = {.position = {start.x, area->ground.getHeight(start), start.y},
             .yaw = area->getStartRotation()};
  // The camera keeps this function and may outlive the viewer, hence a Ref that is checked at each
  // call instead of a bare this.
  fieldCamera().look = [viewer = Ref(this)] {
    auto scene = CameraScene::now();
    if (viewer) scene.player = viewer->_player;
    return scene;
  };
  surroundings().player = [viewer = Ref(this)] {
    return viewer ? viewer->_player.position : Vector3{};
  };
  fieldCamera().enterField();
  SceneObject::create("Board").add<EventBulletinBoard>().createObject(
      toWhole<int32>(start.x) + 2, toWhole<int32>(start.y) - 6, 0);
  target().name.watch(_listening, [this](const std::string& name) { _name->text = name; });
  co_return true;
}

void AreaViewer::heedFingers() {
  constexpr float kTapped = 12;  // pixels that a finger may slip
  constexpr float kPinch = 12;   // over the whole screen
  const auto& touches = input().touches();
  if (touches.size() == 2) {
    const auto apart = [&](auto place) { return length(place(touches[0]) - place(touches[1])); };
    const float now = apart([](const Touch& touch) { return touch.position; });
    const float before = apart([](const Touch& touch) { return touch.position - touch.moved; });
    // Divided by the screen's height, a pinch doesn't depend on the resolution: fingers that part
    // by 72 of 720 pixels zoom by 1.2.
    fieldCamera().Zoom((now - before) / float(device().screen().height()) * kPinch);
  }
  const bool isDrag = touches.size() == 1 && touches[0].down();
  const Vector2 way = isDrag ? touches[0].position - touches[0].start : Vector2{};
  fieldCamera().SetRotXY(way.x, way.y);
  if (touches.size() == 1 && touches[0].phase == Touch::Ended &&
      length(touches[0].position - touches[0].start) < kTapped)
    sendTo(touches[0].position);
}

Task<> AreaViewer::sendTo(Vector2 pixel) {
  const auto goal = groundUnder(pixel, AreaManager::Instance()->ground);
  if (goal) co_await _way.runAutoMovePoint({_player.position.x, _player.position.z}, *goal);
}

void AreaViewer::walk() {
  auto& ground = AreaManager::Instance()->ground;
  auto& [position, yaw, through] = _player;
  _way.Update();
  const auto next = _way.getRoutePoint({position.x, position.z});
  if (next) {
    const Vector2 way{next->x - position.x, next->z - position.z};
    const float step = kSpeed * float(clock().frameMilliseconds());
    // The share of the way to the next point that fits into this frame. 16 ms allow .112 units:
    // with .448 to go that is a quarter, and with .05 to go it is capped at 1, so nobody steps
    // past the point. The 1e-3 avoids a division by zero on arrival.
    const float part = std::min(step / std::max(length(way), 1e-3f), 1.f);
    position.x += way.x * part, position.z += way.y * part;
    yaw = yawOf(way);
    // The next point may lie on another floor, which has to be set before the height is read
    // below.
    ground.changeHeightMap(next->floor);
  }
  if (ground.isGround(position.x, position.z))
    position.y = ground.getHeight(position.x, position.z);
  _person->m_animIndex = next ? WALK : STAND;
  _person->object().setPosition({-position.x, position.y, position.z});
  _person->object().setRotation(Quaternion::euler({0, 360 - yaw, 0}));
  _person->update();
}

void AreaViewer::onStep() {
  if (!_person) return;
  heedFingers();
  walk();
  fieldCamera().updateFollowCamera();
  fieldCamera().update(clock().frameMilliseconds());
  fieldCamera().Reflect();
}

}  // namespace morva
