/*
 * Drives one monster: its values, its walk, its strikes, its bomb and its end. Most calls only
 * note what has been announced; update works it off each frame, first the timers, then death or
 * walking, and lets Objectmbac animate last. die only marks the monster as dead: a strike under
 * way is played out before _isLost is set, and from then on lostUpdate lets it fade. initialize
 * resets everything, so setUp has to come after it.
 */
#include "battle/monster.h"

#include "battle/monster_manager.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "engine/draw/ray.h"
#include "foundation/game_colors.h"
#include "foundation/ground_plane.h"
#include "foundation/lookup.h"
#include "net/packets/monster.h"
#include "presentation/effects/effect_manager.h"
#include "presentation/script/script_effect_manager.h"
#include "skills/rules/book.h"
#include "skills/stage.h"
#include "state/customer.h"
#include "world/motion_time.h"
#include "world/people.h"
#include "world/shadow_plane.h"
#include "world/surroundings.h"

namespace morva {
namespace {

constexpr float kAvatarUnits = .45f;  // of a motion's time in a millisecond

}  // namespace

void Monster::initialize() {
  Objectmbac::initialize();
  uuid = species = 0;
  keyName.clear();
  level = maxHp = element = saliency = 0;
  size = 1;
  isFriendly = playsAsAvatar = false;
  monopoly = regrownFrom = regrownAs = 0;
  isAlive = true;
  hp = 255, hate = otherHate = 0;
  ailments = 0;
  ailmentTimes.clear();
  waitsForScript = false;
  _walk = {};
  _isTurned = false;
  _frozenFor = _frozenBy = 0;
  _isBig = _isHyper = _isLost = false;
  _target = 0;
  _death = {};
  _skillDelay = 0;
  _decayTime = 0;
  _hateRest = _otherHateRest = 0;
  // Before _bomb is emptied: that would drop the reference to the circle without disposing of its
  // model.
  hideBombArea();
  _bomb = {};
}

void Monster::Dispose() {
  // The circle hangs in the tree of effects, not below this model, so it has to be taken away
  // separately.
  hideBombArea();
  Objectmbac::Dispose();
}

void Monster::setUp(const MonsterDB& kind) {
  keyName = kind.name;
  m_name = shownMonsterName(kind.name);
  level = kind.level;
  maxHp = kind.maxHp;
  element = kind.element;
  saliency = kind.saliency;
  // At least 1, or the shape to touch and the shadow would shrink to nothing.
  size = std::max(kind.size, 1);
  if (auto shape = object().find<TouchCapsule>()) {
    shape->radius = float(size);
    // Size 2 gives a height of 2 and a centre at 1.2.
    shape->height = float(size) * .4f + 1.2f;
    shape->center = {0, shape->height * .5f + .2f, 0};
  }
  // A second setUp finds the shadow of the first and only scales it.
  auto shadow = object().findBelow<ShadowGen>(true);
  if (!shadow) shadow = ModelFactory::Instantiate<ShadowGen>(&GetModelTransform());
  shadow->object().setLocalScale({float(size), 1, float(size)});
}

bool Monster::isDrawable() const {
  // 0 is for everybody; otherwise it has to match either the player or their party.
  return monopoly == 0 || monopoly == customer().loginAvatarUuid || monopoly == people().partyID();
}

// ---- How it is

void Monster::setBattleValue(int32 newHp, int32 newHate, int32 newOtherHate) {
  hp = newHp, hate = newHate, otherHate = newOtherHate;
}

int32 Monster::getAbnormalTime(int32 ailment) const { return get(ailmentTimes, ailment); }

void Monster::setHyperMode(int32 newElement) {
  _isHyper = true;
  element = int8(newElement);
}

void Monster::changeBigMob() {
  // The flag makes a repeated call harmless: the scale is doubled once, not each time.
  if (!std::exchange(_isBig, true)) m_scale = m_scale * 2;
}

/// Between two words of the server. The higher it is, the faster it goes.
void Monster::decayHate(int32 milliseconds) {
  constexpr int32 kInterval = 1000, HATE_HIGH = 215, HATE_MIDDLE = 177;
  _decayTime += milliseconds;
  if (_decayTime <= kInterval) return;
  _decayTime = 0;
  // Fractions are kept for the next second, as hate is a whole number: 220 loses 6 of 6.6, and the
  // .6 left over counts next time. Without that, low hate would hardly ever fall, since 100 loses
  // only half a point at once.
  for (auto [now, rest] : {std::pair(&hate, &_hateRest), {&otherHate, &_otherHateRest}}) {
    *rest += float(*now) * (*now < HATE_MIDDLE ? .005f : *now < HATE_HIGH ? .01f : .03f);
    const auto whole = int32(*rest);
    *now -= whole;
    *rest -= float(whole);
  }
}

void Monster::countAilments(int32 milliseconds) {
  // A time that has run out stays in the map as 0.
  for (auto& [ailment, left] : ailmentTimes) left = std::max(left - milliseconds, 0);
}

// ---- Each frame

void Monster::update() {
  const int32 milliseconds = clock().frameMilliseconds();
  if (hate || otherHate) decayHate(milliseconds);
  if (_frozenFor > 0) _frozenFor -= milliseconds;
  if (_bomb.limit) stepBomb(milliseconds);
  if (!ailmentTimes.empty()) countAilments(milliseconds);
  updateMotionAlpha();
  if (_isLost) {
    lostUpdate(milliseconds);
  } else if (!isAlive && !isStriking()) {
    _isLost = true;
    setAnimIndex(STOP);
    m_animeTime = m_startAnimeTime;
    auto effects = _isHyper ? ScriptEffectManager::Instance() : nullptr;
    if (effects) effects->deleteEffect(m_position, m_rotation);
  }
  const float speed = playsAsAvatar ? kAvatarUnits : kMotionUnits;
  // Set before Objectmbac::update, which animates. While the monster fades, its motion stands
  // still.
  m_animeSpeed = _death.isFading() ? 0 : float(milliseconds) * speed;
  if (isAlive) go(milliseconds);
  Objectmbac::update();
}

void Monster::play(int32 motion) {
  // Setting the same motion anew each frame is avoided, so that a walk runs on.
  if (getAnimIndex() != motion) setAnimIndex(motion);
}

void Monster::go(int32 milliseconds) {
  // The walk isn't stepped during a strike, so its time waits and it goes on afterwards.
  if (isStriking()) return;
  if (_walk.isWalking()) {
    const Vector2 way = _walk.step(m_position, float(milliseconds));
    if (way != Vector2{}) {
      play(WALK);
      // One turn for each walk. A freeze only puts it off: _isTurned stays false, and the monster
      // turns once the freeze has run out.
      if (!_isTurned && _frozenFor <= 0) {
        m_rotation.y = yawOf(way) + 360;
        _isTurned = true;
      }
      followGround(m_position);
      return;
    }
  }
  // Only walking is ended here; any other motion plays on.
  if (getAnimIndex() == WALK) setAnimIndex(STOP);
}

void Monster::stand(Vector2 at) {
  m_position = {at.x, m_position.y, at.y};
  m_position.y = surroundings().groundHeight(at.x, at.y);
  _walk = {.goal = at};
}

void Monster::setPositionXZ(Vector2 from, Vector2 to, float milliseconds) {
  constexpr float kFastest = .1f;  // the way's square in a millisecond
  const Vector2 way = to - Vector2{m_position.x, m_position.z};
  // Compares squares: for 1000 milliseconds the limit is 100, so a monster more than 10 away from
  // its goal is first put at the start of the way. A nearer one walks from where it is, without a
  // jump.
  if (dot(way, way) > kFastest * milliseconds) {
    m_position.x = from.x, m_position.z = from.y;
    followGround(m_position);
  }
  walkTo(to, milliseconds);
}

void Monster::walkTo(Vector2 to, float milliseconds) {
  _walk = {to, milliseconds};
  // A new way asks for a new turn.
  _isTurned = false;
}

void Monster::setNotRotationCount(int32 milliseconds, int32 player) {
  _frozenFor = milliseconds, _frozenBy = player;
}
void Monster::endFreeze(int32 player) {
  // Only the player who froze it last can end the freeze; one who has been replaced by another has
  // no effect.
  if (_frozenBy == player) _frozenFor = 0;
}

// ---- What it does

namespace {

/// Whom a monster strikes, and whether that shows.
struct Struck {
  Ref<Object3D> who;
  bool isSeen = false;
};
Struck findStruck(int32 uuid) {
  if (uuid == customer().loginAvatarUuid) {
    const auto player = Player::Instance();
    // A dead player is no target to turn to, and nothing is shown for them.
    if (!player || !player->isAlive()) return {};
    return {player, true};
  }
  if (const auto near = neighbourOf(uuid)) {
    const auto all = VicinageManager::Instance();
    return {near, all->drawPartyOnly || people().isPartyMember(uuid)};
  }
  // Whoever is neither the player nor a neighbour is looked up as a monster. If there is none, who
  // is empty, and targetPlayer only plays the motion.
  return {monsterOf(uuid), true};
}

}  // namespace

int32 Monster::targetPlayer(int32 target, int32 damage, int32 serial, int32 flag) {
  constexpr int32 kTenth = 100, kMitigated = MonsterAttackUnit::MITIGATION;
  const auto manager = MonsterManager::Instance();
  const auto attack = manager->getMonsterAttack(getMobID(), serial);
  // The table counts in tenths of a second: 3 becomes 300 milliseconds. This delay is returned on
  // each path, even when nothing is shown.
  const int32 hitDelay = attack.EffectTiming * kTenth;
  _target = target;
  const auto [who, isSeen] = findStruck(target);
  if (who && _frozenFor <= 0 && !(saliency & DONT_ROTATE))
    m_rotation.y = yawOf(who->m_position - m_position) + 360;
  strike(attack.isSpecialAttack() ? BOSS_ATTACK : ATTACK);
  if (!who || !isSeen) return hitDelay;
  stage().sound(attack.Sound, attack.SoundTiming * kTenth);
  // A blow without damage has only its own sound, unless it was mitigated: then the hit is heard
  // and shown all the same.
  if (!damage && !(flag & kMitigated)) return hitDelay;
  stage().sound(attack.HitSound, hitDelay);
  // The setting hides the effect, not the sounds.
  if (SkillManager::isDisplay())
    stage().effect({.id = manager->GetMonsterSkillId(attack.Effect),
                    .from = *this,
                    .to = who,
                    .place = EFFECT_AT_TARGET,
                    .turn = EFFECT_BILLBOARD,
                    .delay = float(hitDelay)});
  return hitDelay;
}

void Monster::strike(int32 motion) {
  // Once lost, no strike may start, or it would replace the motion that the end has set. One that
  // is dead but not yet lost may still strike.
  if (!isAlive && _isLost) return;
  setAnimIndex(motion);
  m_repeatFlag = ONCE;
  m_animeTime = m_startAnimeTime;
  // The strike may have turned it towards its target, so a walk that goes on has to turn it back
  // to its way.
  _isTurned = false;
}

void Monster::setAttackedSkill(int32 skill, int32 milliseconds) {
  // Holds back the fading in lostUpdate; -1 stands for no skill, and so for no delay.
  _skillDelay = skill == -1 ? 0 : milliseconds;
}

void Monster::setBombClock(const BombMonsterTimePacket& clock) {
  constexpr int32 kSecond = 1000;
  _bomb.limit = clock.limitSecond * kSecond;
  // Never past the limit: 40 elapsed of 30 seconds gives 30000 milliseconds.
  _bomb.time = std::min(clock.elapsedSecond, clock.limitSecond) * kSecond;
  _bomb.shownFrom = clock.startRangeDispSecond * kSecond;
  _bomb.range = float(clock.range);
  // A limit of 0 means no bomb: update then no longer steps it, so its circle has to go here.
  if (!_bomb.limit) hideBombArea();
}

/// Whoever stands in its circle had better go.
void Monster::stepBomb(int32 milliseconds) {
  // The clock stops at the limit and nothing goes off by itself; the blast is bombProcess.
  _bomb.time = std::min(_bomb.time + milliseconds, _bomb.limit);
  if (_bomb.time < _bomb.shownFrom || !isAlive) return;
  const auto effects = EffectManager::Instance();
  // Made when first needed and then kept. Without the effect manager it is tried again in the next
  // frame.
  if (!_bomb.area && effects) {
    _bomb.area = ModelFactory::Instantiate<Objectmbac>();
    _bomb.area->initialize();
    _bomb.area->loadD4DMBACZip("effect.zip", "attack_area_1.d4d", 0, 4, &effects->effectTree());
    _bomb.area->m_scale = {_bomb.range, 2, _bomb.range};
  }
  if (!_bomb.area) return;
  _bomb.area->setPosition(m_position);
  _bomb.area->update();
}

void Monster::hideBombArea() {
  if (auto* area = std::exchange(_bomb.area, nullptr).get()) area->Dispose();
}

void Monster::bombProcess() {
  constexpr int32 kBlast = 8001, kSound = 201;
  // Goes off once; only initialize makes another blast possible.
  if (std::exchange(_bomb.isOff, true)) return;
  // Otherwise the next update would step the bomb and make its circle again.
  _bomb.limit = 0;
  hideBombArea();
  stage().effect({.id = kBlast, .from = *this, .to = *this, .scale = _bomb.range});
  stage().sound(kSound, 0);
}

// ---- How it ends

void Monster::die() {
  // Only the first call does something, so death may be announced more than once.
  if (!std::exchange(isAlive, false)) return;
  hideBombArea();
  if (auto effects = ScriptEffectManager::Instance()) effects->deleteEffect(uuid);
}

bool Monster::lostUpdate(int32 milliseconds) {
  // The delay of the skill runs out first, then a script may hold the end back, and only then does
  // the fading get its time. With 20 left and a frame of 33, fading starts in the next frame at
  // the earliest; the 13 too many are dropped.
  if (_skillDelay > 0)
    _skillDelay -= milliseconds;
  else if (!waitsForScript)
    _death.pass(milliseconds, *this);
  return _death.isOver();
}

}  // namespace morva
