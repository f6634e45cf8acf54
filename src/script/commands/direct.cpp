// What a script makes of the player's gestures, of sounds and music.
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

// The camera's angle is turned half round against the script's: 90 becomes 270. The player's is
// taken as it is.
void turn(int32 player, int32 camera) {
  Player::Instance()->setRotation(float(player));
  fieldCamera().SetRotaionMoveY(float(camera + 180));
}
const auto directions = command<turn>(143, masked);

void endShaking(int32) { fieldCamera().script.shakeTime = 0; }

void shake(Run& run, int32 time, int32 strength) {
  auto& camera = fieldCamera().script;
  // Left with the stage, so that the shaking is ended by endShaking even if its time hasn't run
  // out.
  run.script.stage.add(endShaking);
  camera.shakeTime = time;
  camera.shakeMonitor = float(strength);
  // The length follows the shaking's: a time of 10 asks for 800. Only the player's own setting
  // allows it.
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
  // Numbers below 1000 are emotions; 1000 begins a staged fight and 1001 ends it. Anything above
  // does nothing.
  constexpr int32 kFight = 1000, kPeace = 1001;
  const auto player = Player::Instance();
  if (number < kFight) player->setScriptEmotion(number);
  if (number == kFight || number == kPeace) player->stageFight(number == kFight);
}
const auto gestures = command<gesture>(63, Negative{2000});

}  // namespace
}  // namespace morva
