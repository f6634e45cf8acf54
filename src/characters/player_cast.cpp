// The player's character uses its skills: on whom, from where, and what is seen of it.
#include "audio/se_manager.h"
#include "battle/monster_manager.h"
#include "characters/familiar_orders.h"
#include "characters/player.h"
#include "characters/skill_checks.h"
#include "characters/skill_look.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "foundation/ground_plane.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "net/packets/skill.h"
#include "net/requests/skill.h"
#include "presentation/effects/effect_manager.h"
#include "presentation/effects/skill_effect.h"
#include "skills/rules/bonus.h"
#include "skills/rules/buffs.h"
#include "skills/rules/casting.h"
#include "skills/rules/conditions.h"
#include "skills/rules/costs.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/master/item.h"
#include "state/settings/feature_config.h"
#include "state/skill.h"
#include "ui/log/text_log.h"
#include "world/people.h"
#include "world/target.h"

namespace morva {
namespace {

using TargetKind = SkillUsePacket::TargetKind;
// Turns frame time into battle.count: a frame of 50 ms adds 1.5.
constexpr float kFramesPerMillisecondOfSkill = .03f;
// isFor refuses these on a dead target, the player included; other skills pass its test for life.
constexpr int32 kDeadAreNoTargets[] = {7249, 7248, 7309, 7272, 7504};

// Whom a skill is sent to and where that one stands. The size is added to the skill's range in
// useWanted, and stays 0 for people.
struct Aim {
  int32 uuid = -1, kind = TargetKind::TK_Player, size = 0;
  Vector3 at;
};

std::optional<Aim> aimAtMonster(const Player& player, const Skill& skill) {
  int32 uuid = target().id;
  const auto foe = monsterOf(uuid);
  if (!foe || !foe->isAlive) return {};
  // A monster held by another party is refused, unless the feature is on and regrownFrom isn't 0.
  // Then that uuid is aimed at, while size and position still come from the monster found here.
  if (foe->monopoly && foe->monopoly != people().partyID()) {
    if (featureConfig().is_Monster_tage_loose != 1 || !foe->regrownFrom) return {};
    uuid = foe->regrownFrom;
  }
  if (!mayAimAtMonster(player, skill.m_skillID, skill.m_skillLv)) return {};
  return Aim{uuid, TargetKind::TK_Monster, foe->size, foe->m_position};
}

/// Skills that aren't for everybody.
bool isFor(const Player& player, int32 skill, const Ref<Vicinage>& who) {
  constexpr int32 kRescue = 7504, kGift = 7272;
  // No neighbour means the player itself. The test for self comes first, so kRescue can't reach
  // who->uuid below with an empty who.
  const bool isSelf = !who;
  if (isSelf && (skill == kRescue || skill == kGift))
    return textLog().say(MSG_ERROR, "skill_cant_use_to_self"_text), false;
  if (skill == kRescue && !people().isPartyMember(who->uuid))
    return textLog().say(MSG_ERROR, "format_oter_not_ptmember"_text), false;
  const bool isDead = isSelf ? !player.isAlive() : who->m_Condition & Vicinage::Dead;
  const bool needsLife = std::ranges::find(kDeadAreNoTargets, skill) != std::end(kDeadAreNoTargets);
  if (isDead && needsLife) textLog().say(MSG_ERROR, "skill_cant_use_when_player_is_dead"_text);
  return !isDead || !needsLife;
}

// An empty result makes useWanted drop the wish. Self and familiar support are decided within the
// switch and so skip isFor, with its messages and its test for life; the other types go through it
// and refuse familiars.
std::optional<Aim> aimAtPerson(const Player& player, const Skill& skill) {
  const bool isSelf = target().id == customer().loginAvatarUuid;
  const auto who = isSelf ? nullptr : neighbourOf(target().id);
  if (!isSelf && !who) return {};
  const Aim aim{target().id, TargetKind::TK_Player, 0,
                isSelf ? player.m_position : who->m_position};
  const bool isFamiliar = who && who->IsSummonedMonster();
  switch (skill.m_Type1) {
    case Skill::TYPE1_SELF_SUPPORT:
      return isSelf ? std::optional(aim) : std::nullopt;
    case Skill::TYPE1_FAMILIAR_SUPPORT:
      return isFamiliar ? std::optional(aim) : std::nullopt;
    case Skill::TYPE1_PARTY_SUPPORT: {
      // Only these two answers narrow the choice further; with others the target goes on to the
      // common test below.
      const auto whom = SkillManager::CheckUsableTarget(skill.m_skillID);
      if (whom == SkillManager::USABLE_SELF && !isSelf) return {};
      if (whom == SkillManager::USABLE_PT && !people().isPartyMember(target().id)) return {};
      break;
    }
    default:
      break;
  }
  if (isFamiliar || !isFor(player, skill.m_skillID, who)) return {};
  return aim;
}

std::optional<Aim> aimOf(const Player& player, const Skill& skill) {
  switch (skill.m_Type1) {
    case Skill::TYPE1_PHYSICAL:
    case Skill::TYPE1_MAGIC:
      return aimAtMonster(player, skill);
    case Skill::TYPE1_SUPPORT:
    case Skill::TYPE1_SELF_SUPPORT:
    case Skill::TYPE1_PARTY_SUPPORT:
    case Skill::TYPE1_PARTY_OTHER_SUPPORT:
    case Skill::TYPE1_FAMILIAR_SUPPORT:
      return aimAtPerson(player, skill);
    default:
      return {};
  }
}

// Gives the range without the target's size, which useWanted adds. Dual blow gains one per level:
// a range of 3 at level 5 reaches 8.
int32 rangeOf(const Player& player, const Skill& skill) {
  constexpr int32 kDualBlow = 7210, kLionRoar = 7253;
  int32 range = skill.m_range;
  if (skill.m_skillID == kDualBlow) return range + skill.m_skillLv;
  if (skill.m_skillID == kLionRoar && featureConfig().isFixLionRoaringRange == 1) {
    const bool hasClaws = player.getWeaponType() == ItemDB::TYPE_CLAW;
    return range + (hasClaws ? player.getWeaponRange() : 0) + getbStatus(Bonus::bRange);
  }
  // For these skills the bonus function's result replaces the skill's own range instead of adding
  // to it. Without a weapon type the plain range holds.
  if (SkillManager::isSkillRangeWeaponDependence(skill.m_skillID) && player.getWeaponType())
    return SkillManager::getSkillRangeBonus(skill.m_skillID, player.getWeaponRange());
  return range;
}

// ---- From which side a monster is struck
enum Side : size_t { FRONT, LEFT, BEHIND, RIGHT };

Side sideOf(float degreesFromBack) {
  // Taking the remainder twice brings negative angles into 0 to 360: -30 becomes 330, which is
  // FRONT. Each side spans 90 degrees, and 45 itself already counts as LEFT.
  const float angle = std::fmod(std::fmod(degreesFromBack, 360.f) + 360, 360.f);
  return angle < 45 || angle >= 315 ? FRONT : angle < 135 ? LEFT : angle < 225 ? BEHIND : RIGHT;
}

Side getMonsterAngle(const Player& player, const Object3D& monster) {
  const Vector3 way = monster.m_position - player.m_position;
  const float yaw = monster.m_rotation.y;
  // Standing behind the monster, the way to it has the monster's own yaw, so 0 + 180 gives BEHIND.
  // Face to face it is 180 + 180, which wraps to 0, FRONT.
  const Side byPlace = sideOf(yawOf(way) - yaw + 180);
  const Side byTurn = sideOf(player.m_rotation.y - yaw + 180);
  // With this setting, place and facing must agree, or the answer is RIGHT whatever the two were.
  // Without it a single one of them decides.
  if (featureConfig().isUseAngleProcessRotAndPos == 1) return byPlace == byTurn ? byPlace : RIGHT;
  return featureConfig().isUseNewMonsterAngleProcess == 1 ? byPlace : byTurn;
}

/// The server knows the same skill by another number for each side.
struct Sided {
  int32 skill;
  int32 variants[4];  // by side
};
// The columns must keep the order of Side, since getMonsterAngle's result is the index: 7047 from
// BEHIND is variants[2], sent as 20001.
constexpr Sided kSided[] = {
    {7047, {7047, 20000, 20001, 7047}},
    {7379, {7379, 20002, 20003, 20003}},
    {7318, {7318, 20006, 20007, 7318}},
};

// ---- What a cast looks like

/// Cast on oneself they sound as they will.
constexpr int32 kSoundOnSelf[] = {7019, 7023, 7092, 7096, 9005};

void playSkillSound(int32 id, int32 delay = 0, int32 length = 0) {
  if (auto sounds = SEManager::Instance()) sounds->PlaySkillSE(id, delay, length);
}

}  // namespace

// ---- The road from a wish to a cast

void Player::useWanted() {
  // The exits differ in what becomes of the wish. Those that clear cast.wanted or call dropWanted
  // give it up; having no target, a no from mayGoOn and setting out on a walk leave it standing.
  emotion.wish.reset();
  if (cast.wanted == 1) return void(cast.wanted = 0);
  if (target().id == -1) return;
  if (cast.delay.left > 0) {
    cast.wanted = 0;
    return say("not_reused"_text);
  }
  auto skill = SkillManager::findSkillByID(cast.wanted);
  if (!skill) skill = SkillManager::findImpermanentSkillByID(cast.wanted);
  if (!skill) return void(cast.wanted = 0);
  // The wanted level has to be in the skill before aimOf and rangeOf run, because both read
  // m_skillLv.
  const int32 id = skill->m_skillID, level = skill->m_skillLv = cast.wantedLevel;
  if (!SkillManager::weaponCheck(*skill, _avatar->getWeaponType())) {
    textLog().say(MSG_ERROR, id == 7105 ? "skill_cant_exercise"_text : "def_weapon"_text);
    return dropWanted();
  }
  const auto aim = aimOf(*this, *skill);
  if (!aim) return dropWanted();
  cast.targetKind = aim->kind;
  if (!mayGoOn()) return;

  // This distance is squared, so reach is squared as well: size 1 and range 4 make 25, and a
  // squared distance of 25 is still near.
  const int32 distance = squaredDistance(aim->at);
  const int32 reach = aim->size + rangeOf(*this, *skill);
  const bool isNear = distance <= reach * reach;
  // The MP cost goes by the boosted and capped level, while the cast itself is sent with the
  // wanted level.
  const int32 paidLevel = Skill::checkLevelLimit(level + get(skillLevelBoost, id));
  if (isNear) tellPlace();
  if (status.bMP < SkillManager::getMPCost(id, paidLevel)) {
    textLog().say(MSG_ERROR, "low_mp"_text);
    return dropWanted();
  }
  const bool isPaid = SkillManager::checkHPCost(id) && !SkillManager::CheckBuffPowerUp(id);
  if (!isNear) {
    if (CheckIsSkillUseableAndDisplayMessage(*this, id, level) && isPaid) {
      // Out of reach, the player walks instead of casting: approachFoe for a monster, a plain goal
      // for a person. cast.wanted isn't dropped here, so the skill is still wanted on the way.
      const auto foe = monsterOf(aim->uuid);
      if (foe && aim->kind == TargetKind::TK_Monster)
        approachFoe(*foe, aim->uuid, /*onlyLoose=*/false);
      walk.goal = {aim->at.x, aim->at.z};
      return;
    }
    if (!isPaid) tellRefusal(*this, id, /*isInReach=*/false);
    return dropWanted();
  }
  // The distance passed here is still the squared one.
  if (isSkillAvailable(*this, id, level, distance)) {
    constexpr int32 kRetreat = 7207, kPause = 5000;
    if (id == kRetreat) battle.target = -1, battle.delay.left = kPause;
    if (!isPaid) return tellRefusal(*this, id, /*isInReach=*/true), dropWanted();
    if (SkillManager::CheckBuffTired(id))
      say("skill_cant_use"_text);
    else if (CheckIsSkillUseableAndDisplayMessage(*this, id, level))
      startCast(*skill, aim->uuid);
    LookAtTargetPosition(aim->at);
  }
  dropWanted();
}

void Player::startCast(const Skill& skill, int32 target) {
  // The avatar's weapon type picks the motion set, and resetting m_animeTime starts the motion
  // from its beginning.
  setMtraAnime(_avatar->getWeaponType(), action::CAST);
  _avatar->m_animeTime = 0;
  cast.time.start(SkillManager::getCastTime(skill, status.useSspd));
  cast.skill = skill;
  cast.level = cast.wantedLevel;
  cast.target = target;
  // showCast reads the skill, level and target out of cast, so they are filled in before this
  // call.
  showCast(cast.time.left);
  SendSkillPreparation({int16(skill.m_skillID), int8(cast.level), target, cast.targetKind});
}

void Player::showCast(int32 time) {
  constexpr int32 kCastSound = 53, kAudible = 200, kElements = 7264;
  constexpr float kAfterglow = 1000;
  const Skill& skill = *cast.skill;
  const int32 id = skill.m_skillID;
  // Physical skills show nothing while being cast, kElements excepted.
  if (skill.m_Type1 == Skill::TYPE1_PHYSICAL && id != kElements) return;
  const bool soundsItself = std::ranges::find(kSoundOnSelf, id) != std::end(kSoundOnSelf);
  const bool isOnSelf = cast.target == customer().loginAvatarUuid;
  if (soundsItself) playSkillSound(skill.m_SEID);
  // A skill from kSoundOnSelf that is cast on the player always gets past this line; the rest need
  // checkCastEffectUse. The sound above has been played by then, even if no effect follows.
  if (!(soundsItself && isOnSelf) && !SkillManager::checkCastEffectUse(id)) return;
  if (id == 7092 || id == 7096)
    return AddSkillEffect(effectOnSelf(skill, *this, customer().loginAvatarUuid));
  auto effect = castEffect(skill, cast.level, *this);
  // The effect depends on the buff's level: level 3 gives effect 3000. At level 0 the usual cast
  // effect stays.
  if (id == kElements && SkillManager::CheckBuffOriginLevel() > 0)
    effect.id = SkillManager::CheckBuffOriginLevel() * 1000;
  // An effect that doesn't follow its user outlasts the cast by 1000: a cast of 1500 shows for
  // 2500.
  effect.life = float(time) + (effect.place == EFFECT_FOLLOWS ? 0 : kAfterglow);
  effect.owner = customer().loginAvatarUuid;
  AddEffect(effect);
  auto sounds = SEManager::Instance();
  // Casts shorter than 200 get no casting sound, nor do skills that have played their own above.
  if (sounds && !soundsItself && time >= kAudible) sounds->CastSEPlay(kCastSound, 0, time, this);
}

// Ends what is seen and heard of a cast and drops the battle target. cast.skill and cast.time are
// left as they are.
void Player::ResetSkillCast() {
  battle.target = -1;
  setMtraAnime(action::KEEP, action::STAND);
  if (auto effects = EffectManager::Instance())
    effects->DeleteSelectedEffectType({EFFECT_TYPE_FLAG_CAST}, customer().loginAvatarUuid);
  if (auto sounds = SEManager::Instance()) sounds->CastSEStop();
}

void Player::SkillCastAnimation_Recalculation() {
  if (!IsCasting() || !cast.skill) return;
  // A cast under way can only grow longer. With whole 1000 and left 400, a new time of 1500 gives
  // whole 1500 and left 900; a new time of 800 changes neither.
  const int32 whole =
      std::max(cast.time.whole, SkillManager::getCastTime(*cast.skill, status.useSspd));
  cast.time.left += whole - std::exchange(cast.time.whole, whole);
  // The old effect and sound go first, since showCast adds new ones for the time left and they
  // would otherwise overlap.
  if (auto effects = EffectManager::Instance())
    effects->DeleteSelectedEffectType({EFFECT_TYPE_FLAG_CAST}, customer().loginAvatarUuid);
  if (auto sounds = SEManager::Instance()) sounds->CastSEStop();
  showCast(cast.time.left);
  SendSkillPreparation(
      {int16(cast.skill->m_skillID), int8(cast.level), cast.target, cast.targetKind});
}

void Player::ExecuteSkillMotion(int32 action) {
  setMtraAnime(_avatar->getWeaponType(), action);
  _avatar->m_animeTime = 0;
  battle.count += float(clock().frameMilliseconds()) * kFramesPerMillisecondOfSkill;
}

// ---- Its end

void Player::endCast() {
  constexpr int32 kClawSkill = 7244, kBerserk = 7011;
  // A reference, so that setting IDLE below uses up the failure and the next cast doesn't meet it
  // again.
  auto& state = customer().part<SkillState>().state;
  if (!cast.skill) return setNormalMotion();
  // Taking the skill out of cast means that a second call finds none and merely returns to the
  // normal motion. The rest works on this local copy.
  const Skill skill = *std::exchange(cast.skill, {});
  // A failed preparation gets the refusal motion only: no delay starts and nothing is sent.
  if (state == SkillState::PREPARE_FAIL) {
    state = SkillState::IDLE;
    setMtraAnime(_avatar->getWeaponType(), action::REFUSED);
  } else {
    setMtraAnime(skill.m_skillID == kClawSkill ? CLOW : _avatar->getWeaponType(),
                 SkillManager::getSkillMotion(skill.m_skillID));
    const bool isPrepared =
        SkillManager::CheckGreatMagic(skill.m_skillID) && SkillManager::CheckMaltiCast();
    // The delay kept for great magic is spent once, as the exchange leaves 0 behind. Other casts
    // get the delay worked out from the skill and status.useSspd.
    cast.delay.start(isPrepared ? std::exchange(cast.greatMagicDelay, 0)
                                : SkillManager::getDelayTime(skill, status.useSspd));
    if (featureConfig().isSkilledAtkWaitFlg != 0) {
      const bool strikes =
          skill.m_Type1 == Skill::TYPE1_PHYSICAL || skill.m_Type1 == Skill::TYPE1_MAGIC ||
          (skill.m_Type1 == Skill::TYPE1_SELF_SUPPORT && skill.m_skillID != kBerserk);
      battle.nextDelay = battle.delayAfterSkill = blowDelay(strikes);
    }
    sendUse(skill);
  }
  _avatar->m_animeTime = 0;
  _guise.play(Guise::ATTACK);
  cast.last = skill.m_skillID;
  cast.target = -1;
  battle.count += float(clock().frameMilliseconds()) * kFramesPerMillisecondOfSkill;
}

void Player::sendUse(const Skill& skill) {
  constexpr int32 kBackStab = 7047, kIgnite = 7204, kDualBlow = 7210, kTwilightRaid = 7480;
  constexpr int32 kCommands[] = {7404, 7405, 7406, 7472};
  int32 id = skill.m_skillID;
  // Ignite is played by IgniteMotion, and its use isn't sent from here.
  if (id == kIgnite) return;
  const auto sided = std::ranges::find(kSided, id, &Sided::skill);
  if (sided != std::end(kSided)) {
    // This may move and turn the player, so it has to run before getMonsterAngle is asked below.
    // After a step to the goal behind the monster both place and facing give BEHIND.
    const int32 turned = id == kBackStab ? backStab(cast.target) : 0;
    const auto foe = monsterOf(cast.target);
    if (!foe) return;
    // As size_t a negative setting becomes huge and fails the bounds test, so it forces no side.
    // Only a game master can force one.
    const auto forced = size_t(m_debugBackStabType);
    const bool isForced = isGameMaster() && forced < std::size(sided->variants);
    id = sided->variants[isForced ? forced : getMonsterAngle(*this, *foe)];
    const SkillWish wish{int16(id), int8(cast.level), cast.target, cast.targetKind};
    if (sided->skill == kBackStab && featureConfig().isUseBackStubNewPacket == 1)
      return SendSkillUseWithData(wish, turned);
    return SendSkillUse(wish);
  }
  if (id == kDualBlow) {
    battle.strikesTwice = true;
    textLog().say(MSG_BLOG, "use_dualblow"_text);
  } else if (id == kTwilightRaid) {
    moveTwilightRaid(cast.target);
  } else if (std::ranges::find(kCommands, id) != std::end(kCommands)) {
    // cast.level counts from 1, and this call is given a number one lower.
    preparationCommandSkillUse(*this, cast.level - 1, id);
  }
  SendSkillUse({int16(id), int8(cast.level), cast.target, cast.targetKind});
}

/// Steps behind the monster if the ground allows it. Tells by how many degrees it went around.
int32 Player::backStab(int32 monster) {
  const auto foe = monsterOf(monster);
  if (!foe || getMonsterAngle(*this, *foe) == BEHIND) return 0;
  const Vector3 middle = foe->m_position, before = m_position;
  // The goal lies opposite to where the monster looks, at weapon range plus its size from its
  // middle. If landAt refuses, the player isn't turned and 0 is returned.
  const Vector3 goal = middle - wayOf(foe->m_rotation.y) * float(getWeaponRange() + foe->size);
  if (!landAt({goal.x, goal.z})) return 0;
  m_rotation.y = foe->m_rotation.y;
  const auto bearing = [&](Vector3 at) { return int32(yawOf(at - middle)); };
  const int32 turned = std::abs(bearing(m_position) - bearing(before));
  // Takes the shorter way round: bearings of 350 and 10 differ by 340, which counts as 20.
  return turned > 180 ? 360 - turned : turned;
}

// ---- What is seen and heard of it

void Player::AttackEffect(Vector3 to, int32 lag) {
  constexpr int32 kFlames = 8001;
  const MTRA weapon = _avatar->getWeaponType();
  const auto& show = weaponShow(weapon);
  // Under ignite the weapon's flash is added twice, with the flames on top. The caller's lag
  // shortens the delay of the flashes but not that of the flames.
  const int32 times = SkillManager::CheckIgnite() ? 2 : 1;
  for (int32 i = 0; i < times; ++i)
    AddEffect({.id = weapon + 1,
               .from = *this,
               .to = to,
               .turn = EFFECT_BILLBOARD,
               .delay = float(show.flash - lag)});
  if (times > 1)
    AddEffect({.id = kFlames, .from = *this, .to = to, .turn = EFFECT_BILLBOARD, .delay = 300});
  playSkillSound(show.sound, show.soundDelay);
}

void Player::HitSE() {
  const auto& show = weaponShow(_avatar->getWeaponType());
  playSkillSound(show.hit, show.hitDelay);
}

// Fills cast by itself instead of going through startCast, so no cast time is started and no
// preparation is sent. False means that ignite is already on, something else is still running, or
// the skill has no record.
bool Player::IgniteMotion() {
  constexpr int32 kIgnite = 7204, kDelay = 300;
  if (SkillManager::CheckIgnite()) return say("skill_cant_use"_text), false;
  if (cast.delay.left > 0 || IsCasting()) return say("not_reused"_text), false;
  cast.skill = SkillManager::getDBSkill(kIgnite);
  if (!cast.skill) return false;
  cast.level = 1;
  cast.target = 0;
  setMtraAnime(action::KEEP, action::CAST);
  textLog().say(MSG_BATTLE, "zuridodur_ignite_on_log"_text);
  AddEffect({.id = cast.skill->m_effectID,
             .from = *this,
             .to = *this,
             .place = EFFECT_AT_USER,
             .turn = EFFECT_BILLBOARD,
             .delay = kDelay});
  playSkillSound(cast.skill->m_SEID, kDelay);
  return true;
}

bool Player::SetSoulConnectAuraToTarget(int32 target, int32 delay) {
  constexpr int32 kLight = 7042;
  // Asking again for the same target succeeds at once, without a second aura on top of the first.
  if (target == m_soulConnectTargetUUID) return true;
  if (target <= 0) return false;
  auto effects = EffectManager::Instance();
  if (effects) effects->DeleteAuraEffect(m_soulConnectTargetUUID);
  const auto bearer = people().character(target);
  if (!bearer) return false;
  m_soulConnectTargetUUID = target;
  AddEffect({.id = kLight,
             .to = bearer,
             .place = EFFECT_FOLLOWS,
             .follow = bearer,
             .delay = float(delay),
             .scale = .5f,
             .kind = EFFECT_TYPE_FLAG_AURA,
             .owner = target});
  return true;
}

void Player::SetExceedEffect(bool shown) {
  constexpr int32 kLight = 7500, kExceeds = 2;
  if (featureConfig().isUseSkillUpdate202202 == 0) return;
  // The player's aura is removed first in either case, so repeated calls don't pile up lights. It
  // comes back only if shown is true and the count is exactly 2.
  if (auto effects = EffectManager::Instance())
    effects->DeleteAuraEffect(customer().loginAvatarUuid);
  if (m_ExceedActiveCount != kExceeds || !shown) return;
  AddEffect({.id = kLight,
             .to = *this,
             .place = EFFECT_FOLLOWS,
             .follow = this,
             .scale = .5f,
             .kind = EFFECT_TYPE_FLAG_AURA,
             .owner = customer().loginAvatarUuid});
}

}  // namespace morva
