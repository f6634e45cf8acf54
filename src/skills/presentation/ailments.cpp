// Ailments begin, hurt and end.
#include <fmt/format.h>

#include "battle/monster_manager.h"
#include "foundation/localized_text.h"
#include "presentation/developer/debug_draw.h"
#include "presentation/effects/effect_manager.h"
#include "skills/others_side.h"
#include "skills/presentation/lines.h"
#include "skills/presentation/messages.h"
#include "skills/presentation/use.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Abnormal::State;

constexpr int32 kFire = 7026, kFrost = 7015;  // effects
constexpr uint32 kPoison = 0xFFF06482, kBurn = 0xFFFF6400, kBleeding = 0xFFFF3232;

/// What is said behind somebody's name, in the order in which the ailments are told.
struct Ailment {
  // Tested with & against the packet's mask, so one packet can tell of several ailments.
  int32 bit;
  // Which of the last two is told when an ailment goes is up to the flag in the packet of its end.
  const char *begins, *ends, *isRefused;
};
// The mask has no order of its own: the rows decide which line comes first. The row of Enervation
// is also the place where mesAbnormalAdd() tells of tiredness, so those lines move with it.
constexpr Ailment kAilments[] = {
    {Poison, "native_state_poizen"_text, "native_medicine_poizen"_text, "native_no_poizen"_text},
    {Paralysis, "native_state_paralysis"_text, "native_medicine_paralysis"_text,
     "native_no_paralysis"_text},
    {Stun, "native_state_stan"_text, "native_medicine_stan"_text, "native_no_stan"_text},
    {Darkness, "native_state_dark"_text, "native_medicine_dark"_text, "native_no_dark"_text},
    {Enervation, "native_state_enervation"_text, "native_medicine_enervation"_text,
     "native_no_enervation"_text},
    {Dizziness, "native_state_dizziness"_text, "native_medicine_dizziness"_text,
     "native_no_dizziness"_text},
    {Bleeding, "native_state_bleed"_text, "native_medicine_bleed"_text, "native_no_bleed"_text},
    {Terror, "native_state_terror"_text, "native_medicine_terror"_text, "native_no_terror"_text},
    {Burn, "native_state_burned"_text, "native_medicine_burn"_text, "native_no_burn"_text},
    {Freeze, "native_state_freeze"_text, "native_medicine_freeze"_text, "native_no_freeze"_text},
};
/// Monsters' are told in another order, and they can be drained.
constexpr auto kMonstersAilments = [] {
  // Made at compile time from the rows above, so that each text key stands in one place. A bit
  // listed here, other than Drain, needs its row in kAilments: without one, find() gives the end
  // of the table, and reading that breaks the build.
  std::array all{Poison, Paralysis,  Burn,      Stun,     Darkness, Drain,
                 Freeze, Enervation, Dizziness, Bleeding, Terror};
  std::array<Ailment, all.size()> rows{};
  std::ranges::transform(all, rows.begin(), [](int32 bit) {
    // Drain has no texts for its end or refusal. Whoever walks these rows must treat it apart
    // before reading them, as mesMonsterAbnormalEnd() does, since a string_view can't be made from
    // null.
    return bit == Drain ? Ailment{Drain, "native_state_drain"_text, nullptr, nullptr}
                        : *std::ranges::find(kAilments, bit, &Ailment::bit);
  });
  return rows;
}();

void tell(std::string_view text) { stage().line(MSG_BLOG, text); }
/// Behind somebody's name.
void tellOf(std::string_view name, std::string_view key) { tell(LogBehind(name, key)); }
void tellError(std::string_view key) { stage().line(MSG_ERROR, getRString(key)); }
// Empty while there is no player; the lines are written all the same, without a name.
auto playerName() { return people().player ? people().player->getName() : std::string(); }

// Nobody to show it at means no number, but the callers have told their line by then.
void showNumber(const Ref<Object3D>& at, int32 number, uint32 color) {
  if (at)
    stage().number(
        {.at = at->m_position, .number = number, .color = color, .range = DRAWRANGE_Player});
}

/// What a monster lost, for developers who balance battles.
void countAilment(int32 monster, int32 bit, int32 damage) {
  // The bit stands where a skill's number would, and STATUS_AILMENT_DAMAGE tells the two apart.
  if (auto* battle = debugDraw().recorder())
    battle->AddDamage({monster, STATUS_AILMENT_DAMAGE, bit, damage});
}

// ---- The player's

void mesAbnormalAdd(const MesAbnormalPacket& ailments) {
  const int32 bits = ailments.abnormal;
  const auto name = playerName();
  for (const auto& ailment : kAilments) {
    // Tiredness stands between those of the eyes and the others.
    if (ailment.bit == Enervation) {
      // These two look at bits of their own and come before the test of the row's bit, so they are
      // told without Enervation as well.
      if (bits & TirednessAbsorbed) tell(getRString("native_absorb_tiredness"));
      if (bits & Tiredness) tellError("native_tiredness");
    }
    if (!(bits & ailment.bit)) continue;
    tellOf(name, ailment.begins);
    // The exchange comes last in the condition, so that nothing but a stun clears the mark.
    // Cleared, it keeps the next stun from telling of the same loss again.
    auto keeper = SkillManager::Keeper::Instance();
    if (ailment.bit == Stun && keeper && std::exchange(keeper->m_isEliminateBunshinByStun, false))
      tellError("format_skill_bunshin_eliminated");
    if (ailment.bit == Darkness && customer().part<ScriptState>().mOnesDouble > 0)
      tellError("format_skill_too_dark_to_use_bunshin");
    if (ailment.bit == Burn) showOnPlayer(kFire);
    if (ailment.bit == Freeze) showOnPlayer(kFrost);
  }
}
// Pairs the packet's number with the method that presents it. Nothing else calls that method, so
// without this constant the packet would show nothing.
const auto abnormalAdd = shows<mesAbnormalAdd>(PI_MesAddAbnormal);

/// What an ailment costs, when it does.
struct Loss {
  int32 bit;
  const char* line;
  uint32 color;
};
// In the order of the lines. What hurts without a row here costs nothing and shows no number.
constexpr Loss kLosses[] = {{Poison, "format_native_poison_damage"_text, kPoison},
                            {Burn, "format_native_burning_damage"_text, kBurn},
                            {Bleeding, "format_native_bleed_damage"_text, kBleeding}};

// The packet has one amount for all its bits. With Poison and Burn both set and a dmg of 30, two
// lines and two numbers of 30 appear, in their own colours. The monsters' packet has an amount for
// each instead.
void mesAbnormalPeriodic(const MesPeriodicAbnormalPacket& hurt) {
  const auto name = playerName();
  for (const auto& loss : kLosses) {
    // Paralysis costs nothing and has no row. It is told at Burn's turn, between poison and fire,
    // and before the test of the row's bit, so it doesn't need Burn to be set.
    if (loss.bit == Burn && hurt.abnormal & Paralysis) tellOf(name, "native_in_paralysis");
    if (!(hurt.abnormal & loss.bit)) continue;
    tell(getRString(loss.line, name, hurt.dmg));
    showNumber(people().player, hurt.dmg, loss.color);
    if (loss.bit == Burn) showOnPlayer(kFire);
    // Goes to what the player has taken, while countAilment() adds to what monsters have lost.
    if (auto* battle = debugDraw().recorder())
      battle->AddTakeDamage({.type = STATUS_AILMENT_DAMAGE, .id = loss.bit, .value = hurt.dmg});
  }
}
const auto abnormalPeriodic = shows<mesAbnormalPeriodic>(PI_MesPeriodicAbnormal);

void mesAbnormalEnd(const MesEndAbnormalPacket& end) {
  const auto name = playerName();
  // With the flag set the ailment was refused, otherwise it is over.
  for (const auto& ailment : kAilments)
    if (end.abnormal & ailment.bit) tellOf(name, end.flag ? ailment.isRefused : ailment.ends);
  // Not in the table, because there is a line for the refusal alone: when tiredness simply ends,
  // nothing is said.
  if (end.abnormal & Tiredness && end.flag) tell(getRString("native_immune_exhaustion", name));
}
const auto abnormalEnd = shows<mesAbnormalEnd>(PI_MesEndAbnormal);

// ---- Monsters'

void mesMonsterAbnormalAdd(const MesMonsterAbnormalPacket& ailments) {
  const auto monster = people().monster(ailments.uuid);
  // Without the monster there is no name to tell and no place for a number, so the packet is
  // dropped. The other two methods for monsters do the same.
  if (!monster) return;
  for (const auto& ailment : kMonstersAilments)
    if (ailments.abnormal & ailment.bit) tellOf(monster->getName(), ailment.begins);
}
const auto monsterAbnormalAdd = shows<mesMonsterAbnormalAdd>(PI_MesMonsterAddAbnormal);

void mesMonsterAbnormalEnd(const MesMonsterAbnormalPacket& ailments) {
  const auto monster = people().monster(ailments.uuid);
  if (!monster) return;
  for (const auto& ailment : kMonstersAilments) {
    if (!(ailments.abnormal & ailment.bit)) continue;
    if (ailment.bit == Drain)
      tellError("native_medicine_drain");
    else
      tellOf(monster->getName(), ailment.ends);
  }
}
const auto monsterAbnormalEnd = shows<mesMonsterAbnormalEnd>(PI_MesMonsterEndAbnormal);

// Lines appear in the order of the calls below, which isn't quite that of kMonstersAilments.
// Ailments that take HP go through lose(), those that merely hinder through suffer().
void mesMonsterAbnormalPeriodic(const MesMonsterPeriodicAbnormalPacket& hurt) {
  const auto monster = people().monster(hurt.uuid);
  if (!monster) return;
  const auto name = monster->getName();
  // Line, number and record belong together here, each with the ailment's own amount from the
  // packet.
  auto lose = [&](int32 bit, const char* line, int32 value, uint32 color) {
    if (!(hurt.abnormal & bit)) return;
    tell(getRString(line, name, value));
    showNumber(monster, value, color);
    countAilment(hurt.uuid, bit, value);
  };
  auto suffer = [&](int32 bit, const char* key) {
    if (hurt.abnormal & bit) tellOf(name, key);
  };
  lose(Poison, "format_native_poison_damage"_text, hurt.poison, kPoison);
  lose(Burn, "format_native_burning_damage"_text, hurt.ignition, kBurn);
  suffer(Stun, "native_in_stan"_text);
  // What the monster loses the player gains: the number stands at the player in the colour of
  // recovery, while the record counts it as damage to the monster. That is why lose() doesn't fit.
  if (hurt.abnormal & Drain) {
    showNumber(people().player, hurt.drain, COLOR_HPRECOVER);
    tell(getRString("format_native_drain_hp", name, hurt.drain));
    countAilment(hurt.uuid, Drain, hurt.drain);
  }
  suffer(Paralysis, "native_in_paralysis"_text);
  suffer(Darkness, "native_in_dark"_text);
  suffer(Freeze, "native_in_freeze"_text);
  if (hurt.abnormal & Freeze) showOnPlayer(kFrost);
}
const auto monsterAbnormalPeriodic =
    shows<mesMonsterAbnormalPeriodic>(PI_MesMonsterPeriodicAbnormal);

// ---- What lies on the ground, or follows a skill, hurts a monster

/// From where its effect runs to the monster.
enum class Origin { Player, Monster, Ground };
// One row for a type of damage as the server numbers it. mesMonsterAbnormalDmg() takes the first
// row with that type, so types must not repeat, but their order is free.
struct Lasting {
  // A skill of 0 is plain bleeding: no effect, a number in the colour of blood, and a record as an
  // ailment.
  int32 type, skill;
  const char* line;
  // They shape the number on the screen; the text of the line is chosen by hand and has to agree
  // with them.
  Marks marks = {};
  Origin from = Origin::Player;
  // Must follow the text's own order of arguments, or the name would land where the number
  // belongs.
  bool damageFirst = false;     // in the line
  // At 0 the skill keeps its own. The sound matters to rows from the Player alone, since the other
  // ways of showing don't play the skill's.
  int32 effect = 0, sound = 0;  // in place of the skill's
  bool bursts = false;          // another line goes before
};
// Critical first, then clean hit.
constexpr Marks kCritical{true, false}, kClean{false, true}, kBoth{true, true};
// Type 12, for example, first tells of the spell burst, runs effect 17356 from the player to the
// monster, and then writes its line with the damage before the name and a critical number. Type 11
// does the same without the burst.
constexpr Lasting kLasting[] = {
    {1, 0, "format_native_bleed_damage"_text},
    {2, SKILL_EREARAIN, "format_skill_give_arearaindamage"_text, kCritical, Origin::Player, true},
    {18, SKILL_EREARAIN, "format_skill_give_arearaindamage"_text, kBoth, Origin::Player, true},
    {4, SKILL_MAKIBISHI, "skill_makibishi_damage"_text, {}, Origin::Monster},
    {5, SKILL_MAKIBISHI, "skill_makibishi_critical_damage"_text, kCritical, Origin::Monster},
    {19, SKILL_MAKIBISHI, "skill_makibishi_cleanhit_damage"_text, kClean, Origin::Monster},
    {20, SKILL_MAKIBISHI, "skill_makibishi_crt_clh_damage"_text, kBoth, Origin::Monster},
    {6, SKILL_NIGHT_GESH, "format_skill_give_damage"_text, {}, Origin::Monster, true},
    {21, SKILL_NIGHT_GESH, "format_skill_give_cleanhit_damage"_text, kClean, Origin::Monster, true},
    {7, SKILL_CEMETERIO, "skill_cemeterio_damage"_text, {}, Origin::Ground, false, 17332},
    {8, SKILL_CEMETERIO, "skill_cemeterio_damage_critical"_text, kCritical, Origin::Ground, false,
     17332},
    {22, SKILL_CEMETERIO, "skill_cemeterio_damage_cleanhit"_text, kClean, Origin::Ground, false,
     17332},
    {23, SKILL_CEMETERIO, "skill_cemeterio_damage_crt_clh"_text, kBoth, Origin::Ground, false,
     17332},
    {11, SKILL_CURSE_RAIN, "format_skill_give_curseraindamage"_text, kCritical, Origin::Player,
     true, 17356},
    {12, SKILL_CURSE_RAIN, "format_skill_give_curseraindamage"_text, kCritical, Origin::Player,
     true, 17356, 0, true},
    {26, SKILL_CURSE_RAIN, "format_skill_give_curseraindamage"_text, kBoth, Origin::Player, true,
     17356},
    {27, SKILL_CURSE_RAIN, "format_skill_give_curseraindamage"_text, kBoth, Origin::Player, true,
     17356, 0, true},
    {17, SKILL_PRESTO, "format_native_me_critical_damage"_text, kCritical, Origin::Player, false,
     7020, 82},
    {32, SKILL_PRESTO, "format_native_me_crt_clh_damage"_text, kBoth, Origin::Player, false, 7020,
     82},
};

/// False when there is no such skill any more.
bool showLasting(const Lasting& hurt, const Ref<Object3D>& monster, int32 uuid) {
  const auto& player = people().player;
  auto skill = Skill::byID(hurt.skill);
  // Also false without a player, from whom most of these effects start.
  if (!skill || !player) return false;
  // Before `use` is made from the skill, so that it starts out with the replaced numbers.
  if (hurt.effect) skill->m_effectID = hurt.effect;
  if (hurt.sound) skill->m_SEID = hurt.sound;
  // No use of a skill comes with this damage, so one is made up with the little that Use needs
  // here: the skill, and the player as its owner.
  SkillExercise exercise{.skillid = hurt.skill, .owneruuid = customer().loginAvatarUuid};
  Use use(exercise, *skill, player);
  if (hurt.skill == SKILL_NIGHT_GESH) {
    stage().shake(10, 20);
    stage().effect({.id = skill->m_effectID, .from = monster, .to = monster, .growth = 2});
    stage().effect(
        {.id = 7003, .from = player, .to = player, .place = EFFECT_AT_USER, .growth = 2});
    stage().sound(36, 0);
  } else if (hurt.from == Origin::Monster) {
    stage().effect({.id = skill->m_effectID, .from = monster, .to = monster});
  } else if (hurt.from == Origin::Ground) {
    // The player may hide these effects; clean hits show all the same.
    const auto effects = EffectManager::Instance();
    // Where this skill last left its effect for the player. When that isn't known nothing is
    // drawn, yet the result is still true, so the damage is told.
    const auto place =
        effects ? effects->GetPositionBuffPositionLast(customer().loginAvatarUuid, hurt.skill, 0)
                : std::nullopt;
    use.isDisplay = hurt.marks.isCleanHit || SkillManager::isDisplay();
    use.skl.m_Type3 = EFFECT_AT_TARGET;
    if (place) use.showEffect(*place, monster, uuid);
  } else {
    use.showEffect(player, monster, uuid);
    use.play(0);
  }
  return true;
}

void mesMonsterAbnormalDmg(const MesMonsterAbnormalDamagePacketRes& hurt) {
  const auto monster = people().monster(hurt.monsteruuid);
  const auto found = std::ranges::find(kLasting, int32(hurt.type), &Lasting::type);
  // A monster that is gone or a type without a row drops the whole packet, the record included.
  if (!monster || found == std::end(kLasting)) return;
  if (found->bursts) tell(LogSkillUse(getRString("skill_spellburst")));
  // showLasting() has to stand before the test of the origin, because it draws: the other way
  // round, rows from the Player or the Ground would lose their effects. If it fails, those rows
  // still tell their damage, and rows from the Monster end here.
  if (found->skill && !showLasting(*found, monster, hurt.monsteruuid) &&
      found->from == Origin::Monster)
    return;
  tell(found->damageFirst ? getRString(found->line, hurt.damage, monster->getName())
                          : getRString(found->line, monster->getName(), hurt.damage));
  if (!found->skill) {
    showNumber(monster, hurt.damage, kBleeding);
    return countAilment(hurt.monsteruuid, Bleeding, hurt.damage);
  }
  stage().damage({.at = monster->m_position,
                  .number = hurt.damage,
                  .range = DRAWRANGE_Player,
                  .isCritical = found->marks.isCritical,
                  .isCleanHit = found->marks.isCleanHit});
  constexpr int32 kRain = 512;  // counts as an ailment
  // Rain is recorded like an ailment, without its marks. The other skills go in as skill damage,
  // with the critical mark but not the clean hit.
  if (found->skill == SKILL_EREARAIN) return countAilment(hurt.monsteruuid, kRain, hurt.damage);
  if (auto* battle = debugDraw().recorder())
    battle->AddDamage(
        {hurt.monsteruuid, SKILL_DAMAGE, found->skill, hurt.damage, found->marks.isCritical});
}
const auto monsterAbnormalDmg = shows<mesMonsterAbnormalDmg>(PI_MesMonsterAbnormalDamage);

// ---- Others

template <class Times>
void mesAbnormalTime(const Times& times) {
  // The server counts in seconds, the hook in milliseconds: 12 becomes 12000.
  for (const auto& time : times.array)
    othersSide().setAbnormalTime(time.uuid, time.abnormal, time.time * 1000);
}
// Both packets have an array with the same three fields, so one template serves them. The list
// needs elements of one type, or its own type couldn't be deduced.
const auto abnormalTimes = {
    shows<mesAbnormalTime<MesMonsterAbnormalTimeVector>>(PI_MesMonsterAbnormalTime),
    shows<mesAbnormalTime<MesPlayerAbnormalTimeVector>>(PI_MesPlayerAbnormalTime)};

void mesFrozenDeath(const AvatarUuidPacket& dead) {
  const auto who = people().character(dead.uuid);
  // One's own side is shown even when strangers are hidden.
  const bool isOwnSide =
      dead.uuid == customer().loginAvatarUuid || people().isPartyMember(dead.uuid);
  if (who && (isOwnSide || !othersSide().showsPartyOnly()))
    stage().effect({.id = 7027, .from = who, .to = who, .growth = 1});
}
const auto frozenDeath = shows<mesFrozenDeath>(PI_MesFrozenDeath);

void eraseClientAbnormal(const EraseClientAbnormalPacket& end) {
  if (auto monster = monsterOf(end.monsterUuid)) monster->endFreeze(end.avatarUuid);
}
const auto abnormalErased = shows<eraseClientAbnormal>(PI_EraseClientAbnormal);

}  // namespace
}  // namespace morva
