/*
 * Animates, moves and fades one neighbour, which may be a player or a summoned monster.
 * initialize() has to run before most other calls, since they use _avatar unchecked. The server's
 * words arrive as a goal, a condition, strikes, skills and emotions; they set m_movePoint,
 * m_Condition, m_AttackCount and battleMotionTime. Each frame update() advances motions, ailments
 * and alpha, and then Move() uses those fields to finish an attack, put the weapon away or walk
 * towards the goal.
 */
#include "characters/vicinage.h"

#include "audio/se_manager.h"
#include "battle/monster_manager.h"
#include "battle/monster_steps.h"
#include "characters/player.h"
#include "characters/skill_look.h"
#include "characters/walk.h"
#include "engine/base/clock.h"
#include "foundation/ground_plane.h"
#include "presentation/effects/effect_manager.h"
#include "skills/rules/book.h"
#include "skills/rules/casting.h"
#include "state/customer.h"
#include "world/area/area_manager.h"
#include "world/shadow_plane.h"
#include "world/surroundings.h"

namespace morva {
namespace {

// At 33 ms a frame this is a step of about 0.23 units.
constexpr float kSpeed = .007f;    // units a millisecond
constexpr float kJump = 32;        // it doesn't walk farther than that
constexpr int32 kPatience = 1000;  // milliseconds that something may be in its way
// SkillAnimation() plays it with the CLOW set, and attack() goes back to the SWORD set when its
// motion has run out.
constexpr int32 kSkillThatEndsArmed = 7244;

/// That one climbs, or walks around.
bool hasThings() {
  // Without an area there are no things either, so whoever got true here may use the area's
  // Instance() unchecked.
  const auto area = AreaManager::Instance();
  return area && !area->blocks.isEmpty();
}

}  // namespace

// May be called again: the former avatar and guise are disposed of before new ones begin. The
// guise is given the avatar, so that must exist first.
void Vicinage::initialize() {
  Object3D::initialize();
  prevSkillID = 0;
  if (_avatar) _avatar->Dispose();
  _avatar = ModelFactory::Instantiate<Morva_Avatar>(&object());
  _guise.Dispose();
  _guise.begin(object(), *_avatar);
  castShadow(_avatar->object(), true);
  // SetVisible() returns early when nothing changes, so the flag is cleared first to make it do
  // all its work.
  m_visible = false;  // it fades in
  SetVisible(true);
}

// The avatar may still be null here, if initialize() never ran.
void Vicinage::Dispose() {
  updatePlate(false);
  _guise.Dispose();
  if (_avatar) _avatar->Dispose();
  Object3D::Dispose();
}

void Vicinage::load(int32 gender, int32 hairType, int32 hairColor, int32 weapon, int32 body,
                    int32 hat, int32 decoration, int32 face) {
  _avatar->load(gender, hairType, hairColor, weapon, body, hat, decoration, face);
  _avatar->setMtraAnim(NORMAL, action::STAND);
}

void Vicinage::setGender(int32 gender) {
  // Any other value leaves the avatar as it was. The face number goes from 1: gender 0 gives 1,
  // gender 1 gives 2.
  if (gender != 0 && gender != 1) return;
  _avatar->m_gender = gender;
  _avatar->m_faceMbac = gender + 1;
}

// Doesn't raise bRebuildFlag, and without that RebuildAvatar() does nothing, so the caller has to
// raise it.
void Vicinage::changeFigureID(int32 weapon, int32 body, int32 hat, int32 decoration) {
  _avatar->setWeaponID(weapon);
  _avatar->setArmorID(body);
  _avatar->setHatID(hat);
  _avatar->setDecorationID(decoration);
}

void Vicinage::changeHair(int32 type, int32 color) {
  _avatar->setHairType(type);
  _avatar->m_hairBmp = color;
}

void Vicinage::RebuildAvatar() {
  // The flag is taken down as it is read, so raising it several times before this call costs one
  // rebuild.
  if (!std::exchange(bRebuildFlag, false)) return;
  _avatar->Rebuild();
  // setStatus() lays it down only when its condition changes, so a figure rebuilt while down has
  // to be told again.
  if (isDown()) _avatar->setMtraAnim(action::KEEP, action::LIE_DOWN);
}

void Vicinage::SetSummonModel(int32 number, bool hasEffect) {
  constexpr int32 kBeasts[] = {3, 4, 5, 7}, kBeastsEffect = 17403, kDeadsEffect = 6005;
  constexpr float kSeenAfter = .7f;  // of the effect
  // A familiar that was fading out stays after all.
  _fadesOut = false;
  _guise.SetSummonModel(number);
  setAlpha(0);
  if (!hasEffect) return;
  const bool isBeast = std::ranges::find(kBeasts, number) != std::end(kBeasts);
  // With an effect of length 2000 it stays unseen for 1400 ms, and stepAlpha() fades it in after
  // that.
  const float length = AddEffect({.id = isBeast ? kBeastsEffect : kDeadsEffect, .to = *this});
  _appearsIn = int32(length * kSeenAfter);
}

void Vicinage::SetRideModel(int32 item, int32 level) {
  if (!_transform) {
    // Nothing was ever put on, so there is nothing to end. The component is made with the first
    // item and then kept.
    if (item == -1) return;
    _transform = object().add<TransformModelObject>();
    _transform->begin(_guise, *_avatar);
  }
  _transform->setTransformModel(item, level);
}

void Vicinage::update() {
  int32 milliseconds = clock().frameMilliseconds();
  _avatar->AnimUpdate();
  countAilments(milliseconds);
  // Who is down counts as standing, even with a goal elsewhere, because Move() doesn't walk it
  // either.
  if (_transform) _transform->update(isWalking() && !isDown());
  // Before the guise's update, which is handed this frame's alpha.
  stepAlpha(milliseconds);
  if (auto player = Player::Instance(); player && IsSummonedMonster()) _mind.update(*player, *this);
  _guise.update(getAlpha());
  if (const int32 effect = _avatar->GetDrawEmotionEffect(); effect != -1 && m_visible) {
    // The point 10 units ahead serves as a target, so that the effect turns the way the figure
    // looks.
    const Vector3 ahead = CalcPositionWithDirectionAndMoveValue(m_position, m_rotation.y, 10);
    AddEffect({.id = effect,
               .from = *this,
               .to = ahead,
               .place = EFFECT_AT_USER,
               .turn = EFFECT_TO_TARGET});
  }
  auto effects = EffectManager::Instance();
  if (effects && m_visible && effects->IsDrawGomaModel(uuid) && !surroundings().isScriptRunning())
    effects->DrawGomaModel(uuid, *_avatar, m_position, m_rotation);
  push();
}

void Vicinage::countAilments(int32 milliseconds) {
  // Stops at 0: with 20 ms left, a frame of 33 ms leaves 0, not -13. The entry itself stays in the
  // map.
  for (auto& [condition, left] : m_abnormalTime) left = std::max(left - milliseconds, 0);
}

/// Whatever stands in the avatar's place appears, and a familiar goes, within half a second.
void Vicinage::stepAlpha(int32 milliseconds) {
  // A frame of 33 ms changes the alpha by 16. The wait for a summoning effect comes first, and
  // being invisible beats fading, so a hidden familiar that is to go has alpha 0 and is gone at
  // once.
  const int32 step = milliseconds / 2;
  if (_appearsIn > 0)
    _appearsIn -= milliseconds;
  else if (!m_visible)
    setAlpha(0);
  else
    addAlpha(_fadesOut ? -step : step);
}

void Vicinage::SetMovePoint(float x, float z) {
  // Compared exactly: the same place again is ignored, and any other one lifts the lock and
  // becomes the goal.
  if (_lockedPoint && _lockedPoint->x == x && _lockedPoint->z == z) return;
  UnlockMovePoint();
  m_movePoint.x = x, m_movePoint.z = z;
}

void Vicinage::Move() {
  if (isDown()) return;
  // Height is left out, since the goal is given on the plane and the ground decides the rest.
  Vector3 way{m_movePoint.x - m_position.x, 0, m_movePoint.z - m_position.z};
  if (m_AttackCount != 0 && (way.x == 0 || way.z == 0)) {
    attack();
  } else if (battleMotionTime > 0) {
    battleMotionTime -= clock().frameMilliseconds();
    if (battleMotionTime < 1 && !_avatar->IsEmotionMtra()) setMtraAnime(NORMAL, action::KEEP);
  }
  if (way != Vector3{}) return walk(way);
  if (hasThings()) stepTo({m_position.x, m_position.z});  // it may still go down
  // Only the walk is ended here; an emotion or the motion of an attack plays on.
  if (!_avatar->IsEmotionMtra() && _avatar->m_animIndex == action::WALK)
    setMtraAnime(action::KEEP, action::STAND);
  _guise.comeToRest();
}

void Vicinage::WarpToMovePosition(Vector3 place) {
  warp(*this, uuid, place);
  // Otherwise the next Move() would walk it back to the old goal.
  m_movePoint = m_position;
}

void Vicinage::attack() {
  auto milliseconds = float(clock().frameMilliseconds());
  // The count is in frames of the motion, at 30 a second: a motion of 30 frames takes about a
  // second. In Berserk an attack counts 50 a second, about 0.6 s, and the avatar's own time is
  // hurried along with it.
  if (m_AttackCount >= float(_avatar->getMotionTime())) {
    m_AttackCount = 0;
    setMtraAnime(action::KEEP, action::STAND);
    if (prevSkillID == kSkillThatEndsArmed) setMtraAnime(SWORD, action::STAND), prevSkillID = 0;
  } else if (m_Condition & Berserk && _avatar->m_animIndex == action::ATTACK) {
    m_AttackCount += milliseconds * .05f;
    _avatar->addHiSpeedAnimTime();
  } else {
    m_AttackCount += milliseconds * .03f;
  }
}

float Vicinage::speed() const {
  constexpr float kFamiliars = 1.1f;
  if (!IsSummonedMonster()) return kSpeed;
  // A familiar goes at 0.0077 units a millisecond. The player's own one also gets the player's
  // speed bonus, except while a script runs.
  if (owner != customer().loginAvatarUuid || surroundings().isScriptRunning())
    return kSpeed * kFamiliars;
  return kSpeed * kFamiliars * Player::speedBonus();
}

void Vicinage::walk(Vector3 way) {
  // Some emotions hold it in place until they end; the goal stays, so it walks on afterwards.
  if (!_avatar->CheckIsCanMoveWhileEmotion()) return;
  const auto creature = IsSummonedMonster() ? _guise.creature() : nullptr;
  // A creature finishes its strike before it takes a step.
  if (creature && creature->getAnimIndex() == Guise::ATTACK && !_guise.isAtEnd()) return;
  _guise.playOn(Guise::WALK);
  m_rotation.y = yawOf(way) + 360;
  const Vector2 before{m_position.x, m_position.z}, goal{m_movePoint.x, m_movePoint.z};
  const auto milliseconds = clock().frameMilliseconds();
  // With a distance of 1 and a step of 0.231 it goes 23.1 % of the way. A step that reaches the
  // goal lands exactly on it, so isWalking(), which compares exactly, becomes false.
  const float distance = length(way), step = float(milliseconds) * speed();
  if (distance > kJump || _heldUp > kPatience)
    beAt(goal);
  else
    stepTo(step < distance ? lerp(before, goal, step / distance) : goal);
  // Who slides along something gets on, but hardly any nearer.
  const float gained = distance - length(goal - Vector2{m_position.x, m_position.z});
  // With a step of 0.231 it must get at least 0.058 nearer, or the time adds up; one good step
  // sets it back to 0. Past kPatience it is put at the goal. Near the goal the distance itself is
  // the measure, so a short last step isn't taken for an obstacle.
  _heldUp = gained < std::min(step, distance) / 4 ? _heldUp + milliseconds : 0;
  const bool walksAlready = _avatar->m_animIndex == action::WALK && !_avatar->IsEmotionMtra();
  // setMtraAnime() starts a motion from its beginning, so doing this in each frame would freeze
  // the walk at its start.
  if (!walksAlready && !_avatar->CheckIsUseEmotionWhileWalking())
    setMtraAnime(action::KEEP, action::WALK);
}

/// On islands things are in its way, and carry it, as they do the player, who goes halfway down at
/// once.
void Vicinage::stepTo(Vector2 place) {
  const Vector3 before = m_position;
  m_position.x = place.x, m_position.z = place.y;
  followGround(m_position);
  if (!hasThings()) return;
  // From height 10 above land at 6 it comes to 8, and the things then decide where it really gets
  // to.
  m_position.y = (before.y + m_position.y) / 2;
  AreaManager::Instance()->blocks.walk(before, m_position, _climb, clock().frameMilliseconds());
}

// Leaves m_movePoint alone: if that is elsewhere, the next Move() walks there.
void Vicinage::beAt(Vector2 place) {
  m_position.x = place.x, m_position.z = place.y;
  followGround(m_position);
  if (hasThings()) AreaManager::Instance()->blocks.rescue(m_position);
}

void Vicinage::setMtraAnime(int32 set, int32 action) {
  // The dead keep lying. Who is merely stunned isn't refused here.
  if (m_Condition & Dead) return;
  _avatar->setMtraAnim(set, action);
  _avatar->m_animeTime = 0;
}

void Vicinage::setStatus(int32 hp, int32 mp, int32 condition) {
  bool wasDown = isDown();
  m_HpPer = hp, m_MpPer = mp, m_Condition = condition;
  // A change from stunned to dead, or back, leaves it lying and its motion untouched.
  if (wasDown == isDown()) return;
  if (wasDown) return setMtraAnime(NORMAL, action::STAND);
  // Not by setMtraAnime(), which would refuse, as the condition just set may be Dead.
  _avatar->setMtraAnim(action::KEEP, action::LIE_DOWN);
  _avatar->m_animeTime = 0;
}

void Vicinage::AttackAnimation(int32 monster, int32 skill, bool hasEffect) {
  constexpr int32 kStance = 2500, kSonicBoom = 7013, kSonicBoomHits = 66;
  constexpr float kHitAfter = 25;  // milliseconds a frame of the motion
  const auto foe = monsterOf(monster);
  if (isDown() || !foe) return;
  const MTRA weapon = _avatar->getWeaponType();
  // A player on the way keeps walking, with the weapon's set, while a familiar plays its attack in
  // any case.
  const bool walksOn = isWalking() && !IsSummonedMonster();
  if (!walksOn) _guise.playOn(Guise::ATTACK);
  setMtraAnime(weapon, walksOn ? action::WALK : action::ATTACK);
  // Not 0, which would mean that no attack is going on.
  m_AttackCount = 1;
  battleMotionTime = kStance;
  LookAtTargetPosition(foe->m_position);
  if (skill == kSonicBoom) foe->setAttackedSkill(skill, kSonicBoomHits);
  if (!hasEffect) return;
  // The effect waits for the motion: 20 frames make 500 ms. The second sound comes from the foe,
  // with a delay of its own.
  AddEffect({.id = weapon + 1,
             .from = *this,
             .to = foe,
             .turn = EFFECT_BILLBOARD,
             .delay = float(_avatar->getMotionTime()) * kHitAfter});
  if (auto sounds = SEManager::Instance()) {
    const auto& show = weaponShow(weapon);
    sounds->PlaySkillSE(show.sound, show.soundDelay, 0, this);
    sounds->PlaySkillSE(show.hit, show.hitDelay, 0, foe);
  }
}

// The same effect as in AttackAnimation(), but no motion or sound, and the delay comes from the
// weapon's table instead of the motion.
void Vicinage::DrawAttackEffect(Vector3 to) {
  const MTRA weapon = _avatar->getWeaponType();
  AddEffect({.id = weapon + 1,
             .from = *this,
             .to = to,
             .turn = EFFECT_BILLBOARD,
             .delay = float(weaponShow(weapon).flash)});
}

void Vicinage::SkillAnimation(int32 skill, int32 level, std::optional<Vector3> at) {
  constexpr int32 kLastSkill = 27003, kOath = 7314;
  // The upper bound on ids counts only for a skill that is aimed at a place.
  if ((at && skill > kLastSkill) || isDown()) return;
  if (at) LookAtTargetPosition(*at);
  prevSkillID = skill;
  battleMotionTime = skill == kOath ? 10000 : 1000;
  if (isWalking() && !IsSummonedMonster())
    setMtraAnime(_avatar->getWeaponType(), action::WALK);
  else
    setMtraAnime(skill == kSkillThatEndsArmed ? CLOW : _avatar->getWeaponType(),
                 SkillManager::getSkillMotion(skill));
  _guise.play(Guise::ATTACK);
  // Makes the count differ from 0, so that Move() sees an attack. At 33 ms it adds about 1.
  m_AttackCount += float(clock().frameMilliseconds()) * .03f;
  const auto known = SkillManager::getDBSkill(skill);
  if (known && SkillManager::isDisplay() && known->m_Type1 != Skill::TYPE1_PHYSICAL &&
      SkillManager::checkCastEffectUse(skill))
    AddEffect(castEffect(*known, level, *this));
}

void Vicinage::setEmotion(int32 emotion) {
  constexpr int32 kStandUp = 2;
  if (emotion < 0 || m_Condition & Dead || _guise.isTransformed()) return;
  if (!_guise.creature()) return _avatar->SetVicinageEmotionData(emotion);
  // A creature in the avatar's place shows its attack for any emotion but this one.
  if (emotion != kStandUp) _guise.playOn(Guise::ATTACK);
}

void Vicinage::setLoopEmotion(int32 emotion) {
  // From 5 to 0 the loop is broken off; from 0 to 0 nothing happens, so a running single emotion
  // isn't cut short.
  const bool hasStopped = std::exchange(_loopEmotion, emotion) && !emotion;
  if (hasStopped) _avatar->SetForceNextAnim();
  if (emotion) setEmotion(emotion);
}

void Vicinage::SetVisible(bool visible) {
  // Lets the manager call this in each frame without starting the fade anew.
  if (visible == m_visible) return;
  m_visible = visible;
  _guise.SetVisible(visible);
  if (visible) SetAlphaAsync(true, whileAlive());
  // What isn't seen can't be touched and casts no shadow.
  if (auto shape = object().findBelow<TouchShape>(true)) shape->setEnabled(visible);
  if (auto shadow = object().findBelow<ShadowGen>(true)) shadow->setEnabled(visible);
}

bool Vicinage::CheckDistLumo(const View* view) {
  constexpr float kWide = 1.4f;  // beside the picture, too
  const Vector3 way = m_position - surroundings().player();
  // Measured before any return, because the manager sorts by it. Squared is enough for comparing
  // and saves a root.
  playerDist = dot(way, way);
  if (!view) return true;
  const Vector3 at = view->toView.point({-m_position.x, m_position.y, m_position.z});
  // At depth 10 a scaled x of 13 passes and 15 doesn't; 10 would be the picture's edge. Whatever
  // is behind the camera fails.
  return at.z >= 0 && std::abs(at.x * view->projection(0, 0)) <= at.z * kWide &&
         std::abs(at.y * view->projection(1, 1)) <= at.z * kWide;
}

Task<> Vicinage::SetAlphaAsync(bool in, CancelToken token) {
  // The result tells fade() whether there was a figure to colour. The function holds this object,
  // so the token has to end the fade before the object goes.
  return fade(in, std::move(token), [this](Color color) {
    if (_avatar->avatarModel) _avatar->avatarModel->SetBaseColor(color);
    return bool(_avatar->avatarModel);
  });
}

}  // namespace morva
