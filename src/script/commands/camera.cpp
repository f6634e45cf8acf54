// What the camera shows of an event.
#include "foundation/numbers.h"
#include "script/commands/objects.h"
#include "script/engine/interpreter.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

struct Pose {
  Vector3 eye, center;
  friend bool operator==(const Pose&, const Pose&) = default;
};

void leave(int32) {
  auto& camera = fieldCamera();
  camera.SetFreeCamera(false);
  if (camera.GetScriptCameraFlg()) camera.useScriptCamera(false);
}

void release(Run& run) {
  run.script.cameraMove = {};
  fieldCamera().useScriptCamera(false);
}

/// In tenths of a second. Old scripts count from where old areas are drawn.
void move(Run& run, int32 time, const Pose& from, const Pose& to, bool isOld = false) {
  run.script.stage.add(leave);
  run.script.cameraMove = {time, from == to};
  auto& camera = fieldCamera();
  camera.useScriptCamera(true);
  camera.setScriptCamera(from.eye, to.eye, from.center, to.center, time, isOld);
}

enum Kind { RELEASES = 1, STANDS = 2, MOVES = 3 };

/// A time, and so many numbers for each of two poses, of which one that stands has only the first.
template <size_t count>
struct Move {
  int32 time;
  std::array<std::array<int32, count>, 2> poses;

  Move(Run& run, int32 kind) : time(run.code.byte()) {
    for (int32& one : poses[0]) one = run.code.read<int32>();
    poses[1] = poses[0];
    if (kind == STANDS) return;
    for (int32& one : poses[1]) one = run.code.read<int32>();
  }
};
Vector3 pointOf(const int32* numbers) {
  return {float(numbers[0]), float(numbers[1]), float(numbers[2])};
}

void setCamera(Run& run) {
  constexpr int32 kWalls = 255;  // not a move, but whether it heeds them
  const int32 kind = run.code.byte();
  if (kind != STANDS && kind != MOVES) return release(run);
  const Move<6> asked(run, kind);
  const auto& [from, to] = asked.poses;
  for (int32 value : {kWalls, 0})
    if (asked.time == kWalls &&
        std::ranges::all_of(from, [&](int32 one) { return one == value; })) {
      run.script.stage.add(leave);
      return fieldCamera().SetFreeCamera(value == 0);
    }
  move(run, asked.time, {pointOf(&from[0]), pointOf(&from[3])}, {pointOf(&to[0]), pointOf(&to[3])},
       true);
}
const auto cameras = command<setCamera>(123);

/// The same in tenths of a unit.
void setCameraFinely(Run& run) {
  const int32 kind = run.code.byte();
  if (kind == RELEASES) return release(run);
  const Move<6> asked(run, kind);
  const auto pose = [](const auto& numbers) {
    return Pose{pointOf(&numbers[0]) / 10, pointOf(&numbers[3]) / 10};
  };
  move(run, asked.time, pose(asked.poses[0]), pose(asked.poses[1]));
}
const auto fineCameras = command<setCameraFinely>(414);

std::optional<Vector3> placeOf(Run& run, int32 setNo) {
  const auto* object = objectOf(run.resolved(setNo));
  return object ? std::optional(object->getEffect().m_position) : std::nullopt;
}

/// A place, and an object to look at. Without it the camera is released.
std::optional<Pose> poseOf(Run& run, const std::array<int32, 4>& numbers) {
  constexpr Vector3 kHead{0, 3, 0};
  const auto object = placeOf(run, numbers[3]);
  if (!object) return std::nullopt;
  return Pose{pointOf(&numbers[0]), *object + kHead};
}

/// Two objects, each with the way from there.
std::optional<Pose> poseOf(Run& run, const std::array<int32, 8>& numbers) {
  const auto eye = placeOf(run, numbers[0]), center = placeOf(run, numbers[4]);
  if (!eye || !center) return std::nullopt;
  return Pose{*eye + pointOf(&numbers[1]), *center + pointOf(&numbers[5])};
}

template <size_t count>
void lookAtObjects(Run& run) {
  const int32 kind = run.code.byte();
  if (kind == RELEASES) return release(run);
  const Move<count> asked(run, kind);
  const auto from = poseOf(run, asked.poses[0]), to = poseOf(run, asked.poses[1]);
  if (!from || !to) return release(run);
  move(run, asked.time, *from, *to);
}
const auto npcCameras = command<lookAtObjects<4>>(412);
const auto movingNpcCameras = command<lookAtObjects<8>>(413);

void raiseCamera(int32 height) { fieldCamera().script.EventCameraY = float(height) / 10; }
const auto battleCameras = command<raiseCamera>(162);

void extendCamera(int32 eye, int32 center, int32 nearest, int32 farthest) {
  auto& camera = fieldCamera();
  camera.script.extendedBattleCameraEyeY = float(eye) / 10;
  camera.script.extendedBattleCameraPosY = float(center) / 10;
  camera.script.extendedBattleCameraZoomAddMin = float(nearest) / 10;
  camera.script.extendedBattleCameraZoomAddMax = float(farthest) / 10;
  camera.Zoom(0);  // into the new limits
}
const auto extensions = command<extendCamera>(356);

void resetCameraAfterMove() { fieldCamera().setCameraAutoReset(true); }
const auto autoResets = command<resetCameraAfterMove>(179);

void lockCamera(int32, int32 yaw) { fieldCamera().setLockCamera(float(yaw + 180)); }
const auto roomCameras = command<lockCamera>(184, masked);

void resetCamera() { fieldCamera().cameraReset(); }
const auto cameraResets = command<resetCamera>(186);

/// The field's own camera stays locked until the next area.
void leaveRoom() {}
const auto roomsLeft = command<leaveRoom>(244);

}  // namespace
}  // namespace morva
