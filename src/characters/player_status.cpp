// How strong and how well the player's character is.
#include "audio/se_manager.h"
#include "characters/player.h"
#include "engine/base/clock.h"
#include "foundation/localized_text.h"
#include "net/environment.h"
#include "presentation/developer/debug_draw.h"
#include "presentation/effects/effect_manager.h"
#include "state/exp_table.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "world/camera/morva_camera.h"
#include "world/target.h"

namespace morva {
namespace {

void congratulate(int32 level) {
  constexpr int32 kStep = 10;
  // The setting is a highest level as well as a switch. At 100, levels 90 and 100 are
  // congratulated but 95 and 110 are not; at 0 no level from 1 up is.
  const int32 last = featureConfig().isUseLevelUpCongratulateDialog;
  if (level % kStep != 0 || level > last) return;
  for (const auto& line : getRStringSplit("level_up_congratulate"_text, level))
    textLog().SetLog(MSG_SYSTEM, line);
}

}  // namespace

void Player::setStatus(const AvatarStatus& now, int16 originalLevel) {
  // Compared before the old level is overwritten. An old level of 0 means that none was known yet,
  // so the first status brings no fanfare.
  const bool isNewLevel = bOriginalLevel != 0 && bOriginalLevel < originalLevel;
  status = now;
  bOriginalLevel = originalLevel;
  setHP(now.bHP), setMP(now.bMP);
  if (!isNewLevel) return;
  textLog().say(MSG_SYSTEM, "level_up"_text);
  const auto cap = environmentValue(EnvironmentValue::LevelCap);
  // Going past the environment's cap, say to 51 with a cap of 50, brings an extra message and
  // leaves the congratulation out.
  const bool isCapped = cap && *cap < originalLevel;
  if (isCapped) textLog().say(MSG_SYSTEM, "import_level_up"_text);
  LevelUpEffectSE();
  if (!isCapped) congratulate(now.bLevel);
}

void Player::LevelUpEffectSE() {
  constexpr int32 kLight = 90, kMusic = 3;
  AddEffect({.id = kLight, .from = *this, .to = *this, .place = EFFECT_AT_USER, .delay = 1000});
  if (auto sounds = SEManager::Instance()) sounds->PlayJingle(kMusic, 600);
}

void Player::setHP(int32 hp) {
  status.bHP = std::max(hp, 0);
  // Each report of 0 or less comes through here, so die may run many times for one death and has
  // to bear it.
  if (hp < 1) die();
}

void Player::die() {
  battle.count = 0;
  battle.target = -1;
  // Cleared by hand, because setMoveValue drops a wanted cast only when the stick is really
  // pushed, not for (0, 0).
  cast.wanted = 0;
  cast.delay.left = 0;
  phraseSkills.clearSkill();
  emotion.wish.reset();
  // A character already lying there is left alone; otherwise each further call would start the
  // fall from its beginning.
  if (_avatar->m_animIndex != action::LIE_DOWN || _avatar->IsEmotionMtra()) {
    _avatar->setMtraAnim(action::KEEP, action::LIE_DOWN);
    _avatar->m_animeTime = 0;
  }
  setMoveValue(0, 0);
  fieldCamera().SetRotXY(0, 0);  // no finger turns it on
  target().unset();
  if (auto* fight = debugDraw().recorder()) fight->PlayerDead();
}

void Player::countAilments(int32 milliseconds) {
  // Stops at 0 and keeps the entry: 300 left after a step of 500 is 0, not -200.
  for (auto& [condition, left] : m_abnormalTime) left = std::max(left - milliseconds, 0);
}

// Without the namespace the name would find this method itself, which takes no level.
int32 Player::getNextExp() const { return morva::getNextExp(bOriginalLevel); }

}  // namespace morva
