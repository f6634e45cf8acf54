// Blows between players, familiars and monsters, and what the dead leave in experience.
#include <algorithm>

#include "battle/extend_range_attack.h"
#include "battle/monster_manager.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "net/environment.h"
#include "presentation/developer/debug_draw.h"
#include "skills/others_side.h"
#include "skills/player_side.h"
#include "skills/presentation/lines.h"
#include "skills/presentation/messages.h"
#include "skills/presentation/own_hits.h"
#include "skills/presentation/use.h"
#include "skills/rules/bonus.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/master/monster.h"
#include "state/monster.h"
#include "state/settings/feature_config.h"
#include "world/area/area_manager.h"
#include "world/people.h"
#include "world/uuid_type.h"

namespace morva {
namespace {

using namespace NativeConnection;

constexpr uint32 kRed = 0xFFFF0000, kTerror = 0xFF8C64F0;
// Also the delay with which MonsterAttack begins, until a strike sets another.
constexpr int32 kLineDelay = 200;  // milliseconds until its line

/// Whom a blow is about: whether its line is read, and whose number it is.
struct Side {
  // Needs the uuid and whether its owner is here, so it can be made before a missing target is
  // sorted out.
  Side(int32 uuid, const Ref<Object3D>& who) : type(GetUUIDType(uuid, bool(who))) {}
  UUID_TYPE type;

  bool isPlayer() const { return type == UUID_TYPE_PLAYER_ME; }
  bool isPlayers() const { return isPlayer() || type == UUID_TYPE_SUMMON_MINE; }
  bool isPartys() const { return type == UUID_TYPE_PLAYER_PT || type == UUID_TYPE_SUMMON_PT; }
  // A party member's familiar is seen, but its blows write no line.
  bool isRead() const { return isPlayers() || type == UUID_TYPE_PLAYER_PT; }
  /// Those of strangers can be hidden.
  bool isSeen() const { return isPlayers() || isPartys() || !othersSide().showsPartyOnly(); }
  NumberRange range() const { return rangeOf(isPlayers(), isPartys()); }
};

// `at` must not be null; the callers have checked it.
void showMiss(const Ref<Object3D>& at, NumberRange range, uint32 color = COLOR_DMG_NORMAL,
              int32 delay = 0) {
  stage().number(
      {.at = at->m_position, .word = "MISS", .color = color, .delay = delay, .range = range});
}

/// Also of one that has got another uuid since. Empty for who was never seen.
std::string nameOfMonster(int32 uuid) {
  // The monster itself comes first. Once it is gone, or its uuid has changed, the manager still
  // remembers which kind had that uuid.
  if (const auto monster = people().monster(uuid)) return monster->getName();
  const auto kind = customer().part<NativeMonsterManager>().formerKind(uuid);
  return kind ? shownMonsterName(kind->name) : "";
}

/// A skill that a blow brought along, where it shows.
void showSkill(int32 skillID, const Ref<Object3D>& at, bool isTurned) {
  // The effect begins and ends at the same object, and the player counts as the owner, whoever was
  // struck. A skill that isn't known shows nothing.
  auto skill = Skill::byID(skillID);
  if (!skill) return;
  SkillExercise exercise{.skillid = skillID, .owneruuid = customer().loginAvatarUuid};
  Use use(exercise, std::move(*skill), at);
  if (isTurned) use.skl.m_effectType = EFFECT_UNTURNED;
  use.showEffect(at, at, 0, {.rotation = isTurned ? std::optional(at->m_rotation) : std::nullopt});
  use.play(0);
}

// ---- Somebody hits a monster

Line cemeterioLine(const std::string& monster, int32 damage, Marks marks) {
  // In the order plain, critical, clean hit, both.
  constexpr MarkedTexts kTexts = {
      "skill_cemeterio_damage"_text, "skill_cemeterio_damage_critical"_text,
      "skill_cemeterio_damage_cleanhit"_text, "skill_cemeterio_damage_crt_clh"_text};
  return Line(textFor(marks, kTexts), monster, damage);
}

void battleInfoTo(const MonsterToAttackResult& blow) {
  // Bits of this packet alone. MonsterFlag below gives the same values other meanings: 4 is
  // DEVOTION there, and 64 is TERROR.
  enum Flag { CRITICAL = 2, SHELLBREAK = 4, CEMETERIO = 64, CLEANHIT = 128 };
  // The low eight bits are enough, as CLEANHIT is the highest that is read.
  const uint8 flag = uint8(blow.flag);
  const auto monster = people().monster(blow.monsteruuid);
  const auto attacker = people().character(blow.playeruuid);
  if (!monster || !attacker) return;
  const Side side(blow.playeruuid, attacker);
  const bool isSeen = side.isSeen();
  const Marks marks{bool(flag & CRITICAL), bool(flag & CLEANHIT)};
  const bool isCemeterio = flag & CEMETERIO;

  // Cemeterio strikes without a swing of the weapon's owner: the weapon flashes, and the wait for
  // the answer to an ordinary blow goes on. For others, too, it replaces the motion.
  if (side.isPlayer()) {
    if (isCemeterio)
      playerSide().flashWeapon(blow.monsteruuid);
    else
      playerSide().endAttackWait();
  } else if (isSeen) {
    if (isCemeterio)
      othersSide().flashWeapon(blow.playeruuid, monster->m_position);
    else
      othersSide().animateBlow(
          {blow.playeruuid, blow.monsteruuid, blow.damage, blow.skill, blow.flag});
  }

  const auto count = [&] {
    // Just the player's own blows are recorded, not those of a familiar.
    auto* battle = side.isPlayer() ? debugDraw().recorder() : nullptr;
    if (!battle) return;
    // When several apply, Cemeterio goes before the shell break, and that before the skill that
    // the server names.
    const int32 skill = isCemeterio         ? int32(SKILL_CEMETERIO)
                        : flag & SHELLBREAK ? int32(SKILL_SHELLBREAK)
                                            : blow.skill;
    battle->AddDamage({blow.monsteruuid, isCemeterio ? SKILL_DAMAGE : NORMAL_DAMAGE, skill,
                       blow.damage, marks.isCritical});
  };
  // A miss is recorded as well, with 0, so that the record can tell how often blows fail.
  if (blow.damage == 0) {
    if (isSeen) showMiss(monster, side.range());
    return count();
  }
  // Somebody whose name hasn't arrived yet shows no damage and writes no line. Misses have been
  // dealt with above and don't need the name.
  if (!side.isPlayer() && attacker->m_name.empty()) return;
  if (side.isPlayer())
    showOwnHit({blow.skill, blow.monsteruuid, blow.damage, marks}, monster);
  else if (isSeen)
    stage().damage({.at = monster->m_position,
                    .number = blow.damage,
                    .range = side.range(),
                    .isCritical = marks.isCritical,
                    .isCleanHit = marks.isCleanHit});
  if (flag & SHELLBREAK) {
    // Without a delay, so that it stands before the line of the damage, which waits kLineDelay.
    if (side.isPlayer()) stage().line(MSG_BLOG, LogExclamation(GetSkillName(SKILL_SHELLBREAK)));
    // Nothing below gets lost: who isn't seen is neither the player, whom count() wants, nor
    // somebody whose line is read.
    if (!isSeen) return;
    showSkill(SKILL_SHELLBREAK, monster, false);
  }
  count();
  if (!side.isRead()) return;
  const auto name = monster->getName();
  stage().line(MSG_BLOG,
               !side.isPlayer()
                   ? LogDisplayDamageOther(attacker->getName(), name, blow.damage, marks)
               : isCemeterio ? cemeterioLine(name, blow.damage, marks)
                             : LogDisplayDamageTo(name, blow.damage, marks),
               kLineDelay);
}
const auto blowsAtMonsters = shows<battleInfoTo>(PI_MonsterToAttack);

// ---- A monster hits somebody

void explode(int32 uuid) {
  if (auto monster = monsterOf(uuid)) monster->bombProcess();
}

// Bits of one target's flag, so the targets of the same attack can fare differently.
enum MonsterFlag : int32 {
  HIT = 1,
  CRITICAL = 2,
  DEVOTION = 4,
  PARRY = 8,
  MAGIC_AVOID = 16,
  MITIGATION = 32,
  TERROR = 64,
  MIRAGE = 128,
  MAGIC_PARRY = 256,
  BOMBMOBDMG = 512,
  SHIELDMASTERY = 1024,
};

/// One attack, whose targets share a time and write their lines together.
class MonsterAttack {
 public:
  MonsterAttack(const MonsterFromAttackPacket& attack, bool isContinuous)
      : _attack(attack),
        _isContinuous(isContinuous),
        _monster(people().monster(attack.monsteruuid)),
        _name(nameOfMonster(attack.monsteruuid)) {
    // For a monster that was never seen, as every line needs some name.
    if (_name.empty()) _name = getRString("unknown_enemy");
    const auto monster = monsterOf(attack.monsteruuid);
    if (!monster) return;
    // The last two digits fall away: species 12345 belongs to area 123. Without the monster, area
    // and number stay 0 and _kind stays empty, and then neither reach nor count is told.
    _area = monster->species / 100;
    _number = monster->getMobID();
    // Fast blows leave _kind empty, so they tell neither reach nor count.
    if (!_isContinuous) _kind = MonsterManager::Instance()->getMonsterAttack(_number, attack.skill);
  }

  void show() {
    // All targets come before the first line is written, because a later one may still put a line
    // in front.
    for (size_t i = 0; i < _attack.targetarray.size(); ++i) showTarget(i);
    for (const auto& line : _lines) stage().line(MSG_BLOG, line, _delay);
  }

 private:
  void showTarget(size_t index) {
    const auto& hit = _attack.targetarray[index];
    const auto target = people().character(hit.pcuuid);
    const Side side(hit.pcuuid, target);
    // Comes before anything is shown, since it sets the delay for all targets. A bomb doesn't
    // strike, and a fast blow has its motion already; both keep kLineDelay.
    if (index == 0 && !_isContinuous && !(hit.flag & BOMBMOBDMG)) strike(hit);
    if (side.isPlayer()) {
      // Ahead of the test for a missing target and of the split into hits and misses: the HP that
      // the server tells holds in all cases.
      playerSide().attackedBy(_attack.monsteruuid);
      playerSide().setHP(hit.pchp);
    }
    // Only when the player or the familiar is hit as a further target does it need an explanation
    // why.
    if (side.isPlayers() && index > 0) tellReach();
    if (!target) return;
    if (_isContinuous && !side.isPlayer() && target->m_name.empty()) return;
    // Mitigation can bring a hit down to 0, and it is still a hit.
    if (hit.damage || hit.flag & MITIGATION)
      showHit(hit, target, side);
    else
      showMissed(hit, target, side);
  }

  /// The monster strikes at its first target, and all else waits for that.
  void strike(const MonsterAttackUnit& hit) {
    constexpr int32 kAhead = 500;
    const auto monster = monsterOf(_attack.monsteruuid);
    const int32 hits =
        monster ? monster->targetPlayer(hit.pcuuid, hit.damage, _attack.skill, hit.flag) : 0;
    // Everything appears 500 ahead of the moment that the motion gives for the hit: 1200 makes
    // 700, and 300 makes 0. With no monster here it is 0, too, not kLineDelay.
    _delay = std::max(0, hits - kAhead);
  }

  /// Once: how the blow reached others than its first target.
  void tellReach() {
    if (!_kind || _toldReach) return;
    // An attack that counts as both is told as a range attack.
    const char* key = _kind->isRangeAttack()    ? "format_native_range_attack_from"_text
                      : _kind->isAttackAround() ? "format_native_girth_attack_from"_text
                                                : nullptr;
    if (!key) return;
    _toldReach = true;
    // In front, because the first target may have written its lines already. tellCount() does
    // likewise, so whichever of the two comes later stands first.
    _lines.insert(_lines.begin(), getRString(key, _name));
  }

  /// Once: of how many blows it consists.
  void tellCount() {
    constexpr int32 kHasCounts = 0x40;
    // The exchange comes last and marks the count as told even if the search below finds nothing,
    // so the tables are searched at most once for an attack.
    if (!_kind || !_kind->isContinuousAttack() || std::exchange(_toldCount, true)) return;
    const auto monster = FindDBMonster(_number, _area);
    const auto counts = FindDBMonster(_number + 1, _area);  // stand in the next one's row
    if (!monster || !counts || !(monster->saliency & kHasCounts)) return;
    // Monster 12 must have the bit in its own row, but the number of blows is read from row 13. A
    // count of 1 is no news and isn't told.
    const int32 count = counts->getContinuousNum(_attack.skill);
    if (count > 1)
      _lines.insert(_lines.begin(),
                    getRString("format_native_Continuous_attack_from", _name, count));
  }

  void showDefence(const MonsterAttackUnit& hit, const Ref<Object3D>& target, bool isPlayer) {
    struct Defence {
      int32 flag;
      const char *own, *others;
    };
    constexpr Defence kDefences[] = {
        {PARRY, "native_parry"_text, "skill_pali"_text},
        {MAGIC_PARRY, "native_magic_parry"_text, "skill_magic_parry"_text}};
    // Several defences at once write a line each but show the counter's effect once.
    bool parries = false;
    for (const auto& [flag, own, others] : kDefences) {
      if (!(hit.flag & flag)) continue;
      _lines.push_back(isPlayer ? getRString(own) : getRString(others, target->getName()));
      parries = true;
    }
    if (hit.flag & SHIELDMASTERY) {
      const auto skill = GetSkillName(SKILL_SHIELDMASTR);
      _lines.push_back(isPlayer ? LogSkillUse(skill) : LogSkillTargetUse(target->getName(), skill));
      parries = true;
    }
    // Stands before the return, so that a bomb goes off in a fast blow, too.
    if (hit.flag & BOMBMOBDMG) explode(_attack.monsteruuid);
    // From here on it is effects, which would pile up when blows follow each other fast; the lines
    // above are kept.
    if (_isContinuous) return;
    if (parries) showSkill(SKILL_COUNTER, target, true);
    if (hit.flag & MIRAGE) stage().seeThrough(hit.pcuuid, _delay);
  }

  void showHit(const MonsterAttackUnit& hit, const Ref<Object3D>& target, const Side& side) {
    tellCount();
    if (side.isPlayers() || side.isPartys()) showDefence(hit, target, side.isPlayer());
    if (side.isPlayer()) tellReflectionOver(hit);
    if (side.isPlayer() && hit.damage == 0 && hit.flag & TERROR)
      showMiss(target, DRAWRANGE_Player, COLOR_DMG_CRITICAL);
    // A damage of 0 gets here by mitigation alone. At others it reads as a miss, at the player as
    // the number 0.
    if (hit.damage == 0 && !side.isPlayer()) {
      if (side.isSeen()) showMiss(target, side.range(), kRed, _delay);
    } else if (side.isSeen()) {
      stage().number({.at = target->m_position,
                      .number = hit.damage,
                      .color = kRed,
                      .delay = _delay,
                      .range = side.range()});
    }
    if (side.isRead()) {
      const bool isCritical = hit.flag & CRITICAL;
      const auto who = target->getName();
      // The text for others begins with a name. Where there is none, the one without it is used.
      if (side.isPlayer() || who.empty())
        _lines.push_back(getRString(isCritical ? "format_native_me_receive_critical_damage"
                                               : "format_native_me_receive_normal_damage",
                                    _name, hit.damage));
      else
        _lines.push_back(getRString(isCritical ? "format_native_other_receive_critical_damage"
                                               : "format_native_other_receive_normal_damage",
                                    who, _name, hit.damage));
    }
    if (!side.isPlayer()) return;
    count(hit);
    // The line needs just the monster's name, which is known even when it is gone; the number
    // needs the monster itself, to stand at.
    if (hit.reflectionDmg < 1) return;
    _lines.push_back(getRString("format_native_reflect_damage", _name, hit.reflectionDmg));
    if (_monster)
      stage().number({.at = _monster->m_position,
                      .number = hit.reflectionDmg,
                      .delay = _delay,
                      .range = DRAWRANGE_Player});
  }

  /// For developers who balance battles.
  void count(const MonsterAttackUnit& hit) const {
    if (auto* battle = debugDraw().recorder())
      battle->AddTakeDamage({_attack.monsteruuid, NORMAL_DAMAGE, _attack.skill, hit.damage,
                             bool(hit.flag & CRITICAL)});
  }

  /// A hit ends the stance that would have thrown it back.
  static void tellReflectionOver(const MonsterAttackUnit& hit) {
    // Told if the blow hit while the bonus of the stance is still above 0, and if the setting
    // leaves it to the client. The lines go straight to the stage, so they come before those of
    // the attack, which wait for the delay.
    if (featureConfig().isFixTsubameGaeshiLog != 0 || !(hit.flag & HIT) ||
        getbStatus(Bonus::bTsubameGaeshi) <= 0)
      return;
    stage().line(MSG_ERROR, getRString("skill_reflect") + getRString("skill_end_effect"));
    stage().line(MSG_BLOG, getRString("format_skill_end", GetSkillName(SKILL_TSUBAME_GAESHI)));
  }

  void showMissed(const MonsterAttackUnit& hit, const Ref<Object3D>& target, const Side& side) {
    if (side.isPlayer() && hit.flag & DEVOTION)
      _lines.push_back(getRString("native_devotion"));
    else if (hit.flag & MAGIC_AVOID && !_isContinuous)
      stage().seeThrough(hit.pcuuid, _delay);
    // Terror has its own colour on one's own side; strangers' misses stay red.
    const bool isTerror = hit.flag & TERROR && (side.isPlayers() || side.isPartys());
    if (side.isSeen()) showMiss(target, side.range(), isTerror ? kTerror : kRed, _delay);
    if (side.isPlayer()) count(hit);
  }

  // Just a reference, so the object mustn't outlive the packet. The methods below make it, show it
  // and let it go in one expression.
  const MonsterFromAttackPacket& _attack;
  const bool _isContinuous;
  Ref<Object3D> _monster;
  std::string _name;
  int32 _area = 0, _number = 0;
  std::optional<MonsterAttackDB> _kind;
  std::vector<std::string> _lines;
  int32 _delay = kLineDelay;
  bool _toldReach = false, _toldCount = false;
};

void battleInfoFrom(const MonsterFromAttackPacket& attack) { MonsterAttack(attack, false).show(); }
const auto blowsOfMonsters = shows<battleInfoFrom>(PI_MonsterFromAttack);

/// Blows that follow each other fast: the monster's motion goes on by itself.
void battleInfoFrom_Continuous(const MonsterFromAttackPacket& attack) {
  MonsterAttack(attack, true).show();
}
const auto fastBlowsOfMonsters = shows<battleInfoFrom_Continuous>(PI_MonsterContinuousAttackHit);

void battleInfoMonsToMonsAttack(const MonsterToMonsterAttackResult& blow) {
  const auto attacker = people().monster(blow.fromMonsterUuid);
  const auto target = people().monster(blow.targetMonsterUuid);
  using Result = MonsterToMonsterAttackResult;
  if (!attacker || !target || !(blow.flag & (Result::HIT | Result::CRITICAL))) return;
  // If both bits are set the blow counts as an ordinary one, for HIT decides.
  const bool isCritical = !(blow.flag & Result::HIT);
  stage().line(MSG_BATTLE, LogDisplayDamageOther(attacker->getName(), target->getName(),
                                                 blow.damage, {.isCritical = isCritical}));
  if (blow.flag & Result::TERROR)
    showMiss(target, DRAWRANGE_Player, kTerror);
  else
    stage().number({.at = target->m_position,
                    .number = blow.damage,
                    .color = isCritical ? COLOR_DMG_CRITICAL : COLOR_DMG_NORMAL,
                    .range = DRAWRANGE_Player});
  // A bomb goes off instead of striking. Otherwise targetPlayer() starts the motion, at a monster
  // this time, and its result isn't used: the number above hasn't waited for it.
  if (blow.flag & Result::BOMBMOBDMG)
    explode(blow.fromMonsterUuid);
  else if (auto monster = monsterOf(blow.fromMonsterUuid))
    monster->targetPlayer(blow.targetMonsterUuid, blow.damage, blow.skill, blow.flag);
}
const auto blowsAmongMonsters = shows<battleInfoMonsToMonsAttack>(PI_AttackMonsterToMonster);

// ---- What monsters are about to do

void battleInfoExtendRangeAttack(
    const MonsterExtendRangeAttackStartNoticeExtendParamPacket& attack) {
  if (isGameMaster()) stage().line(MSG_SYSTEM, getRString("gm_range_attack", int32(attack.atkNo)));
  extendRangeAttacks().AddExtendRangeAttack(attack);
}
const auto marksOnGround = shows<battleInfoExtendRangeAttack>(PI_MonsterExtendRangeAttack);

void battleInfoBombMonster(const BombMonsterTimePacket& clock) {
  if (auto monster = monsterOf(clock.uuid)) monster->setBombClock(clock);
}
const auto bombs = shows<battleInfoBombMonster>(PI_BombMobTimeNotice);

void noticeFriendMobIndex(const NoticeFriendMobIndexVec& friends) {
  const auto area = AreaManager::Instance();
  const auto all = MonsterManager::Instance();
  for (const auto& monster : friends.array) {
    // The first row of another area ends the whole list, so rows of several areas must not be
    // mixed.
    if (!area || !all || monster.areaID != area->getAreaID()) return;
    all->befriend(monster.mobindex);
  }
}
const auto friendsAmongMonsters = shows<noticeFriendMobIndex>(PI_NoticeAreaFriendMobIndex);

// ---- Experience

struct Experience {
  enum Kind : int8 { NORMAL, QUEST, MISSION, BONUS, TREASURE, RECYCLE, ADDITIONAL, CHEAT = 99 };
};

/// From where it came, for the line; empty where that is plain.
std::string sourceOf(int32 kind) {
  // Ordinary experience, treasure and recycling have no text and give an empty source.
  // tellExperience() builds on that when it decides what to show.
  const char* key = kind == Experience::QUEST        ? "quest"_text
                    : kind == Experience::MISSION    ? "native_scenario"_text
                    : kind == Experience::BONUS      ? "add_type_every_day_login_bonus"_text
                    : kind == Experience::ADDITIONAL ? "add_type_additional_exp"_text
                    : kind == Experience::CHEAT      ? "native_cheat"_text
                                                     : nullptr;
  if (!key) return "";
  const bool isEnglish = Setting::GetAppLanguage() == Setting::LANGUAGE_ENGLISH;
  // English wants a space between the source and what follows; the other languages are written
  // without one.
  return getRString(key) + (isEnglish ? " " : "");
}

/// Below the highest level that the server knows.
bool canGain() {
  // The level before a seal counts: somebody of level 80 who is sealed to 60 can't gain anything
  // under a cap of 80. While the cap isn't known the answer is no.
  const auto cap = environmentValue(EnvironmentValue::LevelCap);
  return cap && caster().originalLevel < *cap;
}

void tellExperience(int32 value, int32 kind) {
  constexpr int32 kDelay = 500, kLater = 1500;
  if (value <= 0) {
    // These come as a reward, so the player is told why there is nothing; for the rest, silence
    // will do.
    if (kind == Experience::QUEST || kind == Experience::MISSION || kind == Experience::BONUS ||
        kind == Experience::ADDITIONAL)
      stage().line(MSG_ERROR, getRString("native_receive_exp_lvmax"), kDelay);
    return;
  }
  const bool isNew = featureConfig().isUseNewExpDisplay == 1;
  // With the new display this leaves treasure, and kinds without a name here, to depend on
  // canGain(). At the highest level treasure writes no line, and its number is shown as not
  // gained.
  const bool isAlwaysGained = !isNew || kind == Experience::NORMAL || kind == Experience::RECYCLE ||
                              !sourceOf(kind).empty();
  const bool isGained = isAlwaysGained || canGain();
  if (isGained)
    stage().line(MSG_BLOG, getRString("format_native_receive_exp", value, sourceOf(kind)), kDelay);
  // The old display leaves out the number of the login bonus, though its line is written.
  // Additional experience comes later than the rest, so that the two numbers can be told apart.
  if (people().player && (isNew || kind != Experience::BONUS))
    stage().experience(people().player->m_position, value, isGained,
                       kind == Experience::ADDITIONAL ? kLater : 0);
}

void battleInfoExp(const ExpChangePacketRes& change) {
  // A uuid of 0 means that no monster died for it, as with a quest.
  if (change.playeruuid == customer().loginAvatarUuid && change.monsteruuid) {
    const auto name = nameOfMonster(change.monsteruuid);
    stage().line(MSG_LOG,
                 name.empty() ? getRString("format_native_defeated_enemy")
                              : getRString("format_native_defeated", name),
                 500);
  }
  if (auto* battle = debugDraw().recorder()) battle->MonsterDead(change.monsteruuid);
  tellExperience(change.addexp, change.type);
  othersSide().monsterDefeated(change.monsteruuid);
}
const auto experience = shows<battleInfoExp>(PI_ExpChange);

}  // namespace
}  // namespace morva
