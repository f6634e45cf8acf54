// What a script makes of the camera, the player's gestures, sounds and music.
#include "audio/bgm_manager.h"
#include "audio/se_manager.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "engine/host/host.h"
#include "script/engine/interpreter.h"
#include "state/customer.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

/// Frames, and then eye and point looked at: once for a camera that stands, twice for one that
/// moves.
void setCamera(Run& run) {
  enum Kind { STANDS = 2, MOVES = 3 };
  const int32 kind = run.code.read<uint8>();
  auto& camera = fieldCamera();
  if (kind != STANDS && kind != MOVES) return camera.useScriptCamera(false);
  const int32 time = run.code.read<uint8>();
  std::array<int32, 12> values;
  for (size_t i = 0; i < 6; ++i) values[i] = values[i + 6] = run.code.read<int32>();
  if (kind == MOVES)
    for (size_t i = 6; i < 12; ++i) values[i] = run.code.read<int32>();
  constexpr int32 kFree = 255;  // whether it heeds walls
  const auto all = [&](int32 value) {
    return time == kFree &&
           std::all_of(values.begin(), values.begin() + 6, [&](int32 one) { return one == value; });
  };
  if (all(kFree)) return camera.SetFreeCamera(false);
  if (all(0)) return camera.SetFreeCamera(true);
  const auto point = [&](size_t i) {
    return Vector3{float(values[i]), float(values[i + 1]), float(values[i + 2])};
  };
  camera.useScriptCamera(true);
  camera.setScriptCamera(point(0), point(6), point(3), point(9), time, true);
}
const auto cameras = command<setCamera>(123);

void raiseCamera(int32 height) { fieldCamera().script.EventCameraY = float(height) / 10; }
const auto battleCameras = command<raiseCamera>(162);

void resetCameraAfterMove() { fieldCamera().setCameraAutoReset(true); }
const auto autoResets = command<resetCameraAfterMove>(179);

void lockCamera(int32, int32 yaw) { fieldCamera().setLockCamera(float(yaw + 180)); }
const auto roomCameras = command<lockCamera>(184, masked);

void resetCamera() { fieldCamera().cameraReset(); }
const auto cameraResets = command<resetCamera>(186);

/// The field's own camera stays locked until the next area.
void leaveRoom() {}
const auto roomsLeft = command<leaveRoom>(244);

void turn(int32 player, int32 camera) {
  Player::Instance()->setRotation(float(player));
  fieldCamera().SetRotaionMoveY(float(camera + 180));
}
const auto directions = command<turn>(143, masked);

void shake(int32 time, int32 strength) {
  auto& camera = fieldCamera().script;
  camera.shakeTime = time;
  camera.shakeMonitor = float(strength);
  if (options().MobileVibrationFlag == Options::SETTING_ON) host().vibrate(time * 80);
}
const auto shakes = command<shake>(150);

void playSound(int32 sound, int32 delay) { SEManager::Instance()->PlaySkillSE(sound, delay); }
const auto sounds = command<playSound>(66);

void playMusic(uint8 tune, uint8 play, uint8 fade, uint8 lock) {
  BGMManager::Instance()->SetNextBGM(int32(tune), play, fade, lock);
}
const auto music = command<playMusic>(175);

void gesture(int32 number) {
  constexpr int32 kFight = 1000, kPeace = 1001;
  const auto player = Player::Instance();
  if (number < kFight) player->setScriptEmotion(number);
  if (number == kFight || number == kPeace) player->stageFight(number == kFight);
}
const auto gestures = command<gesture>(63, Negative{2000});

}  // namespace
}  // namespace morva
