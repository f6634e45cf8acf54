/*
 * Passes what skills and battles show on to the log, the effects, the numbers and the sounds.
 * Callers reach the one current Stage through stage(); its virtual methods let setStage() put
 * another in its place without a change to the callers.
 */
#include "skills/stage.h"

#include "audio/se_manager.h"
#include "engine/base/global.h"
#include "presentation/effects/effect_manager.h"
#include "presentation/screen/flash.h"
#include "presentation/screen/screen_fade.h"
#include "ui/log/text_log.h"
#include "world/people.h"

namespace morva {
namespace {

// Starts with a plain Stage, so stage() works before any setStage().
struct Place {
  std::unique_ptr<Stage> stage = std::make_unique<Stage>();
};
Global<Place> place;

}  // namespace

Stage& stage() { return *place->stage; }
// Does nothing while there is no player.
void showOnPlayer(int32 effect) {
  const auto& player = people().player;
  if (player)
    stage().effect(
        {.id = effect, .from = player, .to = player, .place = EFFECT_FOLLOWS, .follow = player});
}
// Destroys the stage before it, so references from earlier stage() calls end here. It must not be
// null, as stage() dereferences it unchecked.
void setStage(std::unique_ptr<Stage> other) { place->stage = std::move(other); }

void Stage::line(int32 type, std::string_view text, int32 delay) {
  textLog().SetLog(type, text, delay);
}
void Stage::lineAfter(int32 type, std::string text, int32 delay) {
  textLog().AddLogAddWait(type, std::move(text), delay);
}
void Stage::number(const FloatingNumber& number) { SetNumber(number); }
void Stage::damage(const DamageNumber& damage) { SetNumber_BattleDamage(damage); }
void Stage::experience(Vector3 at, int32 value, bool isGained, int32 delay) {
  constexpr uint32 kColor = 0xFFFFF082;
  AddNumberExp(at, value, isGained, delay, kColor);
}
void Stage::skillEffect(const SkillEffect& effect) { AddSkillEffect(effect); }
void Stage::effect(const EffectRequest& effect) { AddEffect(effect); }
// Dropped when there is no effect manager, as the sounds below are without theirs.
void Stage::seeThrough(int32 uuid, int32 delay) {
  if (auto manager = EffectManager::Instance()) manager->addTransparencyEffect(uuid, float(delay));
}
void Stage::sound(int32 id, int32 delay) {
  if (auto sounds = SEManager::Instance()) sounds->PlaySkillSE(id, delay);
}
void Stage::systemSound(int32 id, int32 delay) {
  if (auto sounds = SEManager::Instance()) sounds->PlaySystemSE(id, delay);
}
/// Who still fights doesn't light up what a script has darkened, or takes away its tint.
void Stage::flash(int32 color, int32 alpha, int32 speed) {
  // While a script holds the fade, the flash is dropped and not made up for later.
  if (!scriptFade().isHeld()) SetFlashMonitor(color, alpha, speed);
}
void Stage::shake(int32 tenths, float strength) { ShakeMonitor(tenths, strength); }

}  // namespace morva
