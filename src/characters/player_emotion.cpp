// What the player's character does for all to see.
#include "battle/monster_manager.h"
#include "battle/types.h"
#include "bridge/connection.h"
#include "characters/player.h"
#include "characters/send_emotion.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "foundation/lines.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "net/packets/skill.h"
#include "net/requests/position.h"
#include "net/requests/skill.h"
#include "skills/rules/book.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "ui/log/text_log.h"
#include "world/target.h"

namespace morva {
namespace {

constexpr int32 kWave = 3;  // what others see while the character is something else

/// Islands know no skills.
bool isInField() { return NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_GAME; }

/// Emotions that don't keep anybody from being led along a route.
std::vector<int32> readUsableOnRoutes() {
  // Without the file the list is empty. The first two lines are skipped, as is a line with //
  // anywhere in it, and words that are no numbers drop out: "3,x,7" gives 3 and 7.
  const auto file = NativeUnzip::getZipedFile("automove.zip", "can_use_emotionid.dat");
  if (!file) return {};
  std::vector<int32> ids;
  const auto lines = linesOf(fileText(*file));
  for (size_t i = 2; i < lines.size(); ++i)
    if (lines[i].find("//") == lines[i].npos)
      for (const auto& word : splitAt(lines[i], ","))
        if (const auto id = parseInt(word)) ids.push_back(*id);
  return ids;
}

Ref<Object3D> targetOf(const Player::EmotionUse& use) {
  // A monster that can't be found ends in nullptr, which CheckEmotionUseSkill takes as a refusal.
  if (use.targetType == Target::MONSTER)
    if (const auto foe = monsterOf(use.targetUUID)) return foe;
  if (use.targetType == Target::VICINAGE) return neighbourOf(use.targetUUID);
  return nullptr;
}

}  // namespace

void Player::LoadCanUseEmotionID() { emotion.usableOnRoutes = readUsableOnRoutes(); }

void Player::SetShortcutEmotion(EmotionUse use) {
  if (_guise.creature()) {
    // In another shape the emotion asked for is replaced by kWave, and nothing more is sent until
    // the running ATTACK motion is over.
    if (_guise.creature()->getAnimIndex() == Guise::ATTACK) return;
    _guise.play(Guise::ATTACK);
    return SendEmotion(kWave);
  }
  if (isTransformMode()) return textLog().say(MSG_ERROR, "transform_error_log"_text);
  const auto& table = motionManager().emotions;
  if ((use.checksSeal && !table.CheckIsShortcutEmotionUseable(use.shortcutID)) ||
      SkillManager::isAbnormalExist(Buff::ABNORMAL_STAN))
    return;
  if (_avatar->IsWeaponMtra()) {
    if (use.checksSeal) textLog().say(MSG_ERROR, "cant_logout_when_fight"_text);
    return;
  }
  // -1 stands for whatever is targeted now. It is filled in before the skill lookup, which depends
  // on the target's type.
  if (use.targetType == -1) use.targetType = target().type;
  if (use.targetUUID == -1) use.targetUUID = target().id;
  emotion.idleTime = 0;
  const auto skill =
      isInField() ? table.skillOf(use.shortcutID, use.targetType) : EmotionUseSkillSettings{};
  const bool usesSkill = skill.m_ID != -1;
  battle.target = -1;
  // This return must come before the walk is cleared below, because the check may just have set a
  // goal and a wish for a target too far away.
  if (usesSkill && !CheckEmotionUseSkill(use, skill)) return;
  // With a skill the emotion isn't marked for sending; ExecuteEmotionUseSkill sends the skill's
  // use instead, and only if the motion began.
  const bool begins = _avatar->SetEmotionWithShortcutID(use.shortcutID, use.sends && !usesSkill);
  if (begins && usesSkill) ExecuteEmotionUseSkill(skill, use.targetUUID);
  walk.goal.reset();
  walk.way = {};
  emotion.wish.reset();
}

/// Who is too far away walks there first.
bool Player::CheckEmotionUseSkill(const EmotionUse& use, const EmotionUseSkillSettings& skill) {
  const auto record = SkillManager::getDBSkill(skill.m_ID);
  const auto whom = targetOf(use);
  if (cast.delay.left > 0 || !record || !whom) return false;
  LookAtTargetPosition(whom->m_position);
  const Vector3 way = whom->m_position - m_position;
  const float distance = std::hypot(way.x, way.z);
  // The distance is cut to a whole number, so 4.9 is still within a range of 4.
  if (record->m_range >= int32(distance)) return true;
  _avatar->SetNextEmotion(true);
  // Goes just far enough: at distance 10 with range 4 the part is .6, which leaves 4 to the
  // target.
  const float part = (distance - float(record->m_range)) / distance;
  walk.goal = {m_position.x + way.x * part, m_position.z + way.z * part};
  emotion.wish = use;
  // The seal was dealt with on the first try, so the kept wish doesn't test it again.
  emotion.wish->checksSeal = false;
  return false;
}

void Player::ExecuteEmotionUseSkill(const EmotionUseSkillSettings& skill, int32 target) {
  const auto record = SkillManager::getDBSkill(skill.m_ID);
  if (!record) return;
  // Starts the same delay that CheckEmotionUseSkill and useWanted test, so emotion skills and
  // ordinary ones hold each other up. A record with m_delay 15 gives 1500.
  cast.delay.start(record->m_delay * 100);
  tellPlace();
  SendSkillUse({int16(skill.m_ID), int8(skill.m_level), target, skill.m_targetKind});
}

bool Player::setEmotion(int32 emotionID) {
  constexpr int32 kStandUp = 2;
  emotion.idleTime = 0;
  if (_guise.creature()) _guise.play(Guise::ATTACK);
  const bool isIdle = _avatar->m_mtra == NORMAL && _avatar->m_animIndex <= action::WALK;
  // Whoever sits stands up first, whatever emotion was asked for. Otherwise a motion under way
  // refuses the new one, unless it is an automatic emotion.
  if (isSit())
    emotionID = kStandUp;
  else if (!isIdle && !_avatar->isAutoEmotion())
    return false;
  tellPlace();
  SendEmotion(emotionID);
  _avatar->setEmotionWithEmotionID(emotionID);
  return true;
}

void Player::stageFight(bool begins) {
  battle.isStaged = begins;
  if (begins) SetBattleStance();
}

void Player::setScriptEmotion(int32 number) {
  // In a staged fight only attack, skill and lying down have an effect; other numbers are ignored,
  // and SendEmotion isn't reached.
  if (battle.isStaged) {
    constexpr int32 kSkill = 5;
    if (number == action::ATTACK || number == kSkill) return ExecuteSkillMotion(number);
    if (number != action::LIE_DOWN) return;
    _avatar->setMtraAnim(action::KEEP, number);
    _avatar->m_animeTime = 0;
    return;
  }
  constexpr int32 kSitting[] = {14, 17};  // for men and women
  // Numbers 0 to 2 are moved to the sitting motions by gender: 1 becomes 18 if m_gender is 1, else
  // 15.
  if (number >= 0 && number <= 2) number += kSitting[_avatar->m_gender == 1];
  emotion.idleTime = 0;
  tellPlace();
  SendEmotion(number);
  _avatar->setEmotionWithEmotionID(number);
}

bool Player::DoFromSitDown() {
  // Urges a sitting avatar on to its next motion. The answer stays true while sitting down or
  // getting up is still being played.
  if (isSit()) _avatar->SetForceNextAnim();
  return isSit() || _avatar->isSitDownMotionBegin() || _avatar->isSitDownMotionEnd();
}

/// Who spins long enough calls something.
void Player::SpinEmotionUpdate() {
  constexpr int32 kSpin = 26, kLong = 6000;
  constexpr int16 kCall = 8501;
  // A different emotion or leaving the field sets the time back to 0, so the 6000 ms must pass in
  // one go. After a call the count starts anew.
  if (_avatar->GetCurrentEmotionID() != kSpin || !isInField()) return void(emotion.spinTime = 0);
  emotion.spinTime += clock().frameMilliseconds();
  if (emotion.spinTime < kLong) return;
  emotion.spinTime = 0;
  SendSkillUse({kCall, 1, customer().loginAvatarUuid, SkillUsePacket::TK_Player});
}

}  // namespace morva
