/*
 * Moves the field's camera: a center that follows the player, and an eye behind it, placed by yaw,
 * pitch and distance. An ordinary update() follows, turns, keeps the eye out of walls and shakes;
 * Reflect() then hands the result to the drawing camera. A script has two points of its own, which
 * are shown instead while it is in use, but the field's camera goes on beneath them. Drags leave
 * speeds, and swings leave targets and times, for later steps to use up.
 */
#include "world/camera/morva_camera.h"

#include <algorithm>

#include "bridge/connection.h"
#include "bridge/options.h"
#include "engine/draw/device.h"
#include "foundation/ground_plane.h"
#include "foundation/lifetimes.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/camera_manager.h"
#include "world/area/area_manager.h"
#include "world/area/map_change.h"
#include "world/surroundings.h"

namespace morva {
namespace {

constexpr float kHeadHeight = 1.75f;
constexpr float kFollowAngle = 45;            // from which on it turns behind the player
constexpr float kLowest = 12, kHighest = 40;  // as fingers pitch it

PerScene<MorvaCamera> theCamera;

// The center comes first, since the eye is placed from it.
const auto centered = onMapChange(MapChange::CENTER_CAMERA, [](AreaManager&) {
  const auto player = fieldCamera().look().player;
  if (!player) return;
  fieldCamera().SetCenterForce(player->position);
  fieldCamera().SetRotationY(player->yaw);
});

/// From 0 up to 360.
float turned(float yaw) {
  const float rest = std::fmod(yaw, 360.f);
  return rest < 0 ? rest + 360 : rest;
}

/// The shorter way around.
float angleBetween(float from, float to) {
  // From 350 to 10 the difference is -340, turned into 20; from 10 to 350 it is 340, which becomes
  // -20.
  const float angle = turned(to - from);
  return angle > 180 ? angle - 360 : angle;
}

/// What is near enough is reached at once.
float stepped(float from, float to, float step) {
  if (std::abs(to - from) <= 1) return to;
  return to > from ? std::min(from + step, to) : std::max(from - step, to);
}

/// How much a new distance counts against the last one.
float weight(int32 milliseconds) { return std::min(float(milliseconds) * 0.0125f, 1.f); }

bool isOnIsland() { return NativeConnection::islandScene() != NativeConnection::ISLAND_SCENE_GAME; }

}  // namespace

MorvaCamera& fieldCamera() { return *theCamera; }

void MorvaCamera::enterField() {
  Initialize();
  surroundings().cameraEye = [] { return fieldCamera().getEye(); };
  if (const auto player = look().player) {
    SetCenterForce(player->position);
    SetRotationY(player->yaw);
  }
  _follows = options().AutoCameraFollowFlag == Options::SETTING_ON;
  // Comes last, so that a kept yaw, pitch and zoom win over the player's facing and the defaults
  // of Initialize().
  setCameraInfoString(options().cameraPlace(isOnIsland()));
}

void MorvaCamera::Initialize() {
  _isLocked = _isFree = _turnsBehind = _usesScript = _resetsItself = false;
  _zoom = _distance = 8;
  _swingTime = _horizonTime = _followSpeed = _lookUp = 0;
  script = {};
}

void MorvaCamera::update(int32 milliseconds) {
  if (_swingTime > 0) {
    // The share of the swing still left: with 100 ms to go, a step of 25 leaves 0.75 and covers a
    // quarter of the rest. Until the time is used up, update() does nothing else.
    const float left = std::max(_swingTime - float(milliseconds), 0.f) / _swingTime;
    _eye = lerp(_swingEye, _eye, left);
    _swingTime -= float(milliseconds);
    return;
  }
  const auto scene = look();
  // With the sniper feature a fast shot holds the aim except during a moving attack, even where
  // mayNotMove is set; without the feature either one holds it.
  const bool holdsAim = scene.features->isUseSniper_CombatMove == 1
                            ? (scene.hasFastShot ? !scene.isMoveAttacking : scene.mayNotMove)
                            : scene.hasFastShot || scene.mayNotMove;
  // A lock stops the turning even during a script, the other reasons don't. Speeds last until the
  // next drag call, so they are cleared.
  if (_isLocked || (!scene.isScriptRunning && (holdsAim || scene.hasLifeCharge)))
    _pitchSpeed = _yawSpeed = 0;
  if (_usesScript) stepScript(milliseconds);
  follow(scene);
  turn(scene, milliseconds);
  // Comes after turn(), which places the eye anew and would wipe out the shaking.
  shake(milliseconds);
}

void MorvaCamera::updateCamPos(int32 milliseconds) {
  const auto scene = look();
  follow(scene);
  turn(scene, milliseconds);
}

void MorvaCamera::Reflect() const {
  auto cameras = CameraManager::Instance();
  auto camera = cameras ? cameras->GetMainCamera() : nullptr;
  if (!camera) return;
  const Vector3 eye = _usesScript ? _scriptEye.now : _eye;
  const Vector3 center =
      _usesScript ? _scriptCenter.now : _center + Vector3{0, radians(_lookUp), 0};
  // What is drawn has its x mirrored against the field's coordinates.
  camera->lookAt({-eye.x, eye.y, eye.z}, {-center.x, center.y, center.z});
  camera->clearing = _usesScript ? Clearing{} : clearing();
}

/// The player is seen whatever stands before them. Only the ground stays: a plane that rises from
/// their feet as steeply as the highest of it on the way to the eye.
Clearing MorvaCamera::clearing() const {
  constexpr float kMiddle = 1, kRadius = 1.6f, kStep = .3f;
  const auto scene = look();
  if (!scene.player || scene.looksAtThing || !scene.ground) return {};
  const Vector3 feet = scene.player->position;
  const Vector2 way{_eye.x - feet.x, _eye.z - feet.z};
  const float reach = length(way);
  if (reach < 1) return {};
  const Vector2 to = way / reach;
  std::optional<float> slope;
  for (float distance = 1; distance <= reach; ++distance) {
    const Vector2 at = Vector2{feet.x, feet.z} + to * distance;
    if (!scene.ground->isGround(at.x, at.y)) continue;
    // Ground 2.3 above the feet at a distance of 4 counts as a rise of 2, thus a slope of 0.5; the
    // steepest sample wins. Where all samples fall away the slope stays negative, and without any
    // ground it is 0.
    const float rise = scene.ground->getHeight(at) - feet.y - kStep;
    slope = std::max(slope.value_or(rise / distance), rise / distance);
  }
  const float rise = slope.value_or(0);
  // In drawn coordinates. The plane's value at a point is its height above the feet less rise
  // times its distance along the way: 0 on the plane, positive above it.
  return {
      .place = {-feet.x, feet.y + kMiddle, feet.z},
      .radius = kRadius,
      .ground = {to.x * rise, 1, -to.y * rise, rise * dot(to, Vector2{feet.x, feet.z}) - feet.y}};
}

Vector2 MorvaCamera::GetForword2() const {
  // Shorter the steeper the camera looks down: about 0.77 long at a pitch of 40. The lower bound
  // prevents a division by 0 when the eye is right above the center.
  const Vector2 way = SubXZ(_center, _eye);
  return way * (std::cos(radians(_pitch)) / std::max(length(way), 1e-3f));
}

Vector2 MorvaCamera::GetRight2() const {
  const Vector2 forward = GetForword2();
  return {forward.y, -forward.x};
}

// To be placed

void MorvaCamera::SetEye(Vector3 eye) {
  eye.y += script.extendedBattleCameraEyeY;
  _eye = eye;
}

void MorvaCamera::SetCenter(Vector3 feet) {
  center(feet, look().features->isUseFollowingCamera == 1);
}

void MorvaCamera::follow(const CameraScene& scene) {
  if (scene.player) center(scene.player->position, scene.features->isUseFollowingCamera == 1);
}

void MorvaCamera::center(Vector3 feet, bool steps) {
  feet.y += kHeadHeight + script.EventCameraY + script.extendedBattleCameraPosY;
  // Steps count by call, not by time: a center 4 away in x moves by 1.5, 1.5 and then the last 1
  // at once.
  if (steps)
    _center = {stepped(_center.x, feet.x, 1.5f), stepped(_center.y, feet.y, 0.6f),
               stepped(_center.z, feet.z, 1.5f)};
  else
    _center = feet;
}

// Jumps sideways, but with the following camera it leaves the height to the steps of center().
void MorvaCamera::SetCenterForce(Vector3 feet) {
  const bool steps = look().features->isUseFollowingCamera == 1;
  _center = {feet.x, steps ? _center.y : feet.y + kHeadHeight, feet.z};
}

void MorvaCamera::ResetCenter() {
  if (const auto player = look().player) _center = player->position + Vector3{0, kHeadHeight, 0};
}

void MorvaCamera::SetRotationY(float yaw) {
  if (!_isLocked) SetScriptRotationYForce(yaw);
}

// Goes past the lock, and puts the eye at the full zoom without a look at walls.
void MorvaCamera::SetScriptRotationYForce(float yaw) {
  _yaw = yaw;
  const Vector3 to = wayOf(yaw) * (_zoom * std::cos(radians(_pitch)));
  SetEye(_center + Vector3{-to.x, _zoom * std::sin(radians(_pitch)), -to.z});
}

void MorvaCamera::SetRotaionMoveY(float yaw) {
  if (_isLocked || _usesScript) return;
  _yaw = yaw;
  const Vector3 to = wayOf(yaw) * (_distance * std::cos(radians(_pitch)));
  _swingEye = {_center.x - to.x, _eye.y, _center.z - to.z};
  _swingTime = yaw;
}

void MorvaCamera::swingToHorizon(float yaw) {
  constexpr float kTime = 400;
  if (_isLocked || _usesScript) return;
  _horizonYaw = yaw, _horizonTime = kTime;
}

void MorvaCamera::sink(int32 milliseconds) {
  // A share of what is left: of 400 ms the first 100 take a quarter of the way, the next 100 a
  // third of the rest, and the last step all of it. Needs a time above 0, which turn() checks.
  const float part = std::min(float(milliseconds) / _horizonTime, 1.f);
  _yaw = turned(_yaw + angleBetween(_yaw, _horizonYaw) * part);
  _pitch += (kLowest - _pitch) * part;
  _lookUp -= _lookUp * part;
  _horizonTime -= float(milliseconds);
}

void MorvaCamera::cameraReset() {
  if (const auto player = look().player) SetCenterForce(player->position);
  // Clears what scripts have set but the strength of the shaking. It has to come before Zoom(0),
  // whose limits take in the script's additions.
  script = {.shakeMonitor = script.shakeMonitor};
  Zoom(0);
  _isLocked = _resetsItself = false;
  _distance = _zoom;
}

// Fingers

void MorvaCamera::SetRotXY(float x, float y) {
  constexpr float kTurn = 42;  // by a drag over the whole screen, in degrees in 32 milliseconds
  constexpr float kYawFrom = 0.05f, kPitchFrom = 0.04f;
  x /= float(device().screen().width());
  y /= float(device().screen().height());
  // Whichever limit is passed first decides the drag until a call with 0 and 0 ends it; sideways
  // wins when both are passed at once.
  if (_drag == Drag::ANY && std::abs(x) > kYawFrom)
    _drag = Drag::YAW;
  else if (_drag == Drag::ANY && std::abs(y) > kPitchFrom)
    _drag = Drag::PITCH;
  if (x == 0 && y == 0) _drag = Drag::ANY;
  // A drag that has no direction yet turns sideways.
  const bool isPitch = _drag == Drag::PITCH;
  const float pitch = isPitch ? kTurn * y * -0.5f : 0, yaw = isPitch ? 0 : -x * kTurn;
  _pitchSpeed = pitch, _yawSpeed = yaw;
}

void MorvaCamera::Zoom(float nearer) {
  const auto& features = *look().features;
  const float nearest = features.isZoomUp_Flg == 1 ? float(features.isZoomUp_Num) / 10 +
                                                         script.extendedBattleCameraZoomAddMin
                                                   : 5;
  const float farthest = isOnIsland() ? float(features.isIslandCameraZoomPull_Num) / 10
                                      : 12 + script.extendedBattleCameraZoomAddMax;
  // Zoom(0) thus just enforces the limits. Should they cross, the farthest wins, where
  // std::clamp() would be undefined.
  _zoom = std::min(std::max(_zoom - nearer, nearest), farthest);
}

// It turns behind the player

void MorvaCamera::changeFollowCamera() {
  _follows = !_follows;
  options().AutoCameraFollowFlag = _follows ? Options::SETTING_ON : Options::SETTING_OFF;
}

void MorvaCamera::updateFollowCamera() {
  const auto scene = look();
  if (_turnsBehind || scene.features->isUseFollowCamera != 1 || !scene.player) return;
  // The angle only starts the turning: turnBehind() then goes on until the camera is right behind
  // the player, or a finger turns it.
  _turnsBehind = std::abs(angleBetween(_yaw, scene.player->yaw)) > kFollowAngle;
}

void MorvaCamera::turnBehind(float playerYaw) {
  constexpr float kFastest = 3, kFaster = 1;  // degrees a frame, and what a frame adds at most
  constexpr float kThere =
      .01f;  // it gets slower and slower, and would never come nearer than that
  const float angle = angleBetween(_yaw, playerYaw);
  if (std::abs(angle) < kThere) {
    _yaw += angle;
    _turnsBehind = false, _followSpeed = 0;
    return;
  }
  // A thirtieth of the angle, rising by at most 1 a call and up to 3: from 120 degrees the speed
  // goes 1, 2, 3, and falls again once less than 90 are left.
  const float wanted = angle / 30;
  _followSpeed = wanted > 0 ? std::min({wanted, _followSpeed + kFaster, kFastest})
                            : std::max({wanted, _followSpeed - kFaster, -kFastest});
  _yaw += _followSpeed;
}

// Its step

void MorvaCamera::turn(const CameraScene& scene, int32 milliseconds) {
  // freeDistance() reads the ground without asking whether there is one.
  if (!scene.ground) return;
  if (_horizonTime > 0) {
    sink(milliseconds);
  } else if (!_isLocked) {
    // 1 at 32 ms, the time that speeds are given for.
    const float part = float(milliseconds) * 0.03125f;
    pitch(*scene.features, _pitchSpeed * part);
    const bool follows = _follows && scene.features->isUseFollowCamera == 1;
    if (!follows || _yawSpeed != 0) _yaw += _yawSpeed * part;
    if (follows) {
      if (_yawSpeed != 0)
        _turnsBehind = false, _followSpeed = 0;
      else if (_turnsBehind && scene.player)
        turnBehind(scene.player->yaw);
      _yaw = turned(_yaw);
    }
  }
  // Runs for a locked camera, too, as the eye has to follow the center.
  keepOutOfWalls(scene, milliseconds);
}

/// From as low as it gets it looks up into the island's sky, and down again first.
void MorvaCamera::pitch(const FeatureConfig& features, float degrees) {
  constexpr float kLookUpSpeed = 2.5f;
  const bool mayLookUp = isOnIsland() && features.isIslandCameraAngleChange == 1;
  const bool looksDownAgain = _lookUp > 0 && degrees > 0;
  // With a pitch of 13, a step of -4 passes the lowest 12: the pitch stops there and _lookUp gains
  // 10, if the limit allows. On the way back the pitch waits until _lookUp is 0.
  if (looksDownAgain || _pitch + degrees < kLowest) _lookUp -= degrees * kLookUpSpeed;
  _lookUp = std::clamp(_lookUp, 0.f, mayLookUp ? float(features.islandCameraMaxAngle) : 0);
  if (!looksDownAgain) _pitch = std::clamp(_pitch + degrees, kLowest, kHighest);
}

/// Where it has to come nearer it also rises. Right beside a wall it looks over that, and not at
/// the top of the player's head: what stands before the player is cleared away.
void MorvaCamera::keepOutOfWalls(const CameraScene& scene, int32 milliseconds) {
  constexpr float kSteepest = 35;
  const float free = std::max(freeDistance(scene), 0.3f), part = weight(milliseconds);
  _distance = _distance * (1 - part) + free * part;
  // At a zoom of 8, a pitch of 30 and a distance of 3 the height is 1.5 + 4 = 5.5. The reach then
  // grows from 2.6 to about 7.9, so that the view isn't steeper than 35 degrees.
  const float height = _distance * std::sin(radians(_pitch)) + (_zoom - _distance) * 0.8f;
  const float reach = std::max(_distance * std::cos(radians(_pitch)),
                               height / std::tan(radians(std::max(kSteepest, _pitch))));
  const Vector3 to = wayOf(_yaw) * reach;
  SetEye({_center.x - to.x, _center.y + height, _center.z - to.z});
}

/// As far behind the center as nothing is in the way. Goes there in steps, which become smaller
/// where one is too long.
float MorvaCamera::freeDistance(const CameraScene& scene) const {
  const auto& ground = *scene.ground;
  const Vector3 to = wayOf(_yaw);
  const auto cellAt = [&](float distance) {
    const float x = _center.x - to.x * distance, z = _center.z - to.z * distance;
    return scene.features->isUseCameraHmapComposit == 1 ? ground.getColorAndScriptHeight255(x, z)
                                                        : ground.getHeightMap().getColor(x, z);
  };
  if (_isLocked) return cellAt(1) == HeightMap::WALL ? 0.5f : _zoom;

  const float rise = std::sin(radians(_pitch)), reach = std::cos(radians(_pitch));
  const auto isFree = [&](float distance) {
    if (_isFree) return true;
    const int32 cell = cellAt(distance * reach);
    // Both marks are sorted out before the cell is read as a height. Then the floor and 1 more
    // must lie below the line to the eye, which is raised by the distance still missing.
    if (cell == HeightMap::CAMERA_PASSES) return true;
    if (cell == HeightMap::WALL) return scene.player && scene.player->runsThroughWalls;
    const auto& floor = ground.getHeightMap();
    return floor.scaleY * float(256 - cell) + floor.offsetY + 1 <
           distance * rise + _center.y + (_zoom - distance);
  };
  float distance = 0.1f;
  // Each round walks on until it is blocked or at the zoom, then takes its last step back. With
  // something in the way from 3 on: 2.1, 2.6, 2.85, 2.975 and again 2.975. A free way ends the
  // smallest step short, at 7.9375 for a zoom of 8.
  for (float step = 1; step >= 0.0625f; step /= 2) {
    do distance = std::min(distance + step, _zoom);
    while (distance < _zoom && isFree(distance));
    distance -= step;
  }
  return std::min(distance, _zoom);
}

void MorvaCamera::shake(int32 milliseconds) {
  constexpr int32 kStep = 100, kEndless = 255;
  if (script.shakeTime < 0) return;
  _shaken += milliseconds;
  if (_shaken < kStep) return;
  _shaken -= kStep;
  // 255 goes to 256 and back, so it never runs out; smaller values count down until they are below
  // 0. Each change flips even and odd, and with it the direction.
  script.shakeTime += script.shakeTime == kEndless ? 1 : -1;
  const float by = script.shakeMonitor / 100 * (script.shakeTime % 2 == 0 ? -1.f : 1.f);
  _eye.y += by, _center.y += by;
  for (auto* point : {&_scriptEye, &_scriptCenter}) {
    point->now.y += by;
    // A resting script point is set to its end in each step, which would undo the shaking if the
    // end didn't move along.
    if (_scriptTime < 0) point->end.y += by;  // where it stays
  }
}

// Scripts

void MorvaCamera::useScriptCamera(bool used) {
  _usesScript = used;
  if (used) return;
  // The field's camera starts from where the script's stood. With the following camera the center
  // goes to the player at once instead of in steps.
  _eye = _scriptEye.now, _center = _scriptCenter.now;
  if (look().features->isUseFollowingCamera == 1) ResetCenter();
  _resetsItself = false;
}

void MorvaCamera::setScriptCamera(Vector3 startEye, Vector3 endEye, Vector3 startCenter,
                                  Vector3 endCenter, int32 time, bool adjustPos) {
  constexpr float kField = -2;
  // An x of -2 stands for the field's own point, and both starts at -3 leave the script's points
  // where they are, so that one move can continue another.
  constexpr Vector3 kHere{-3, -3, -3};
  const auto scene = look();
  follow(scene);
  const Vector3 aside = adjustPos && scene.isMapAside ? Vector3{-0.5f, 0, -0.5f} : Vector3{};
  const auto chosen = [&](Vector3 given, Vector3 field) {
    return given.x > 0 || given.x < kField ? given + aside : field;
  };
  if (startEye != kHere || startCenter != kHere) {
    _scriptEye.now = chosen(startEye, _eye);
    _scriptCenter.now = chosen(startCenter, _center);
  }
  _scriptEye.end = chosen(endEye, _eye), _scriptEye.staysWithField = endEye.x == kField;
  _scriptCenter.end = chosen(endCenter, _center);
  _scriptCenter.staysWithField = endCenter.x == kField;
  // Given in tenths of a second: 15 are 1500 ms. The move is stepped and shown only while the
  // script's camera is in use.
  _scriptTime = float(time) * 100;
}

void MorvaCamera::stepScript(int32 milliseconds) {
  if (_scriptTime < 0) return endScriptMove();
  const float passed = float(std::min(milliseconds, 100));
  const float left = _scriptTime > passed ? (_scriptTime - passed) / _scriptTime : 0;
  // The field's camera moves on meanwhile, so such an end is fetched anew in each step.
  if (_scriptEye.staysWithField) _scriptEye.end = _eye;
  if (_scriptCenter.staysWithField) _scriptCenter.end = _center;
  for (auto* point : {&_scriptEye, &_scriptCenter}) point->now = lerp(point->end, point->now, left);
  _scriptTime -= passed;
}

// Runs in each step after the move: either the field's camera takes over, or the points rest at
// their ends.
void MorvaCamera::endScriptMove() {
  if (_resetsItself) return useScriptCamera(false);
  if (_scriptEye.staysWithField) _scriptEye.end = _eye;
  if (_scriptCenter.staysWithField) _scriptCenter.end = _center;
  _scriptEye.now = _scriptEye.end, _scriptCenter.now = _scriptCenter.end;
}

void MorvaCamera::Skip() {
  // Below 0 the move counts as over, so later steps stay at the end.
  _scriptTime = -1;
  endScriptMove();
}

// What is kept between visits

std::string MorvaCamera::getCameraInfoString() const {
  const auto angle = isOnIsland() ? fmt::format("ANGLE={:.0f}@@", _lookUp) : "";
  // Two digits behind the point are needed, as reading drops the point and divides by 100. The yaw
  // is turned first, since a minus would be lost, too.
  return fmt::format("RX={:.2f}@@RY={:.2f}@@ZOOM={:.2f}@@{}", _pitch, turned(_yaw), _zoom, angle);
}

/// Of a number only its digits count; of most, two of them are behind the point. The operators may
/// have narrowed its limits since.
void MorvaCamera::setCameraInfoString(const std::string& text) {
  const struct {
    const char* name;
    float* value;
    float unit = 100;
  } values[] = {{"RX=", &_pitch}, {"RY=", &_yaw}, {"ZOOM=", &_zoom}, {"ANGLE=", &_lookUp, 1}};
  for (auto part : splitAt(text, "@@")) {
    const auto named = std::ranges::find_if(
        values, [&](const auto& value) { return part.find(value.name) != part.npos; });
    // Comes after the search for the name, which it removes: "RX=30.00" becomes 3000, which is 30.
    std::erase_if(part, [](char c) { return c < '0' || c > '9'; });
    const auto digits = parseInt(part);
    if (named != std::end(values) && digits) *named->value = float(*digits) / named->unit;
  }
  Zoom(0);
}

}  // namespace morva
