#include <algorithm>

#include "sampleworld/world/skills.h"
#include "skills/types.h"

namespace morva::sample {
namespace {

using enum SkillUsePacket::TargetKind;

/// Whom an entry names. Some put a number in the uuid's place.
enum Whom { Target, User, Number };
/// What stands in for a value that only the moment knows.
enum Moment : int32 { UsersPlace = -1000, TargetsPlace };

struct Entry {
  int8 kind;
  int32 value = 0;
  Whom whom = Target;
  int32 number = 0;
};

struct Row {
  int32 skill;
  std::vector<Entry> entries;
};

constexpr Entry kBurst{TK_SpellBurst, 0, User}, kCritical{TK_Critical}, kClean{TK_CleanHit};
constexpr Entry hit(int32 damage) { return {TK_Monster, damage}; }
constexpr Entry help(int32 value) { return {TK_Player, value}; }
constexpr Entry extra(int32 value, Whom whom = User) { return {TK_SkillExpansion, value, whom}; }
constexpr Entry number(int32 number, int32 value = 0) {
  return {TK_SkillExpansion, value, Number, number};
}

/// Skills that aren't here report their target and 20.
const Row kReports[] = {
    // The older ones
    {SKILL_STAN_BASH, {hit(64), kCritical}},
    {SKILL_BLOODHIT, {hit(48), {TK_Player, 12, User}}},
    {SKILL_ARROWRAIN, {hit(90), {TK_None, 0, Number, 5}}},
    {SKILL_HEAL, {help(40)}},
    {SKILL_MINIHEAL, {help(15)}},
    {SKILL_HEALING, {help(0), help(35)}},
    {SKILL_MANNA_RECHARGE, {help(0), help(25)}},
    {SKILL_MANASCAT, {help(0), help(0), help(30)}},
    {SKILL_RESURRECTION, {{TK_SkillRevive}}},
    {SKILL_COUNTER, {{TK_Counter, 33}, kCritical}},
    {SKILL_STANPARRING, {{TK_Counter, 21}}},
    {SKILL_SKIA, {{TK_Counter, 27}, kClean}},
    {SKILL_CALL_OF_STORM, {{TK_Counter, 45}}},
    {SKILL_BACKSTAB_SIDE, {hit(58), {TK_None, 1, Number, 0}}},
    {SKILL_STONESKIN, {{TK_Player, 500, Number, 500}}},
    {SKILL_MANNASTOCK, {number(60, 30)}},
    {SKILL_ONES_DOUBLE, {number(0, 1)}},
    {SKILL_SHICHUKYUUKATSU, {{TK_Player, 30, User}}},
    {SKILL_KASSATSUJIZAI, {number(1), hit(30), hit(31)}},
    {SKILL_PILLAR_BLADE, {hit(44), kCritical}},
    {SKILL_HEAD_CRASH, {hit(70), kCritical, kClean}},
    {SKILL_RICHTER, {hit(52), {TK_Element, 6}}},
    {SKILL_EREARAIN, {hit(38), kCritical}},

    // The newer ones that hit
    {SKILL_CADARUERECUCIO, {kBurst, hit(180)}},
    {SKILL_ICHIMOUDAJIN, {{TK_Player, 0, User}, hit(36)}},
    {SKILL_SLASHNAIL, {hit(57), kClean}},
    {SKILL_TYRANTEDGE, {hit(66), number(2), kClean}},
    {SKILL_SEARCH, {{TK_Element, 3}, hit(18)}},
    {SKILL_METEOR_IMPACT, {kBurst, hit(140)}},
    {SKILL_VENOM_BOMB, {hit(75), kClean}},
    {SKILL_KILLER_THROW, {kCritical, hit(62)}},
    {SKILL_ICE_FLEUR, {extra(4), kClean, hit(100)}},
    {SKILL_NIGHT_GESH, {{TK_Player, 0, User}, hit(95)}},
    {SKILL_VENOM_FIST, {hit(47), kCritical, kClean}},
    {SKILL_DARK_JAVELIN, {hit(83), {TK_Player, 24, User}}},
    {SKILL_CUT_ARROW, {kClean, hit(41)}},
    {SKILL_BANDERSNATCH,
     {{TK_PlayerPos, UsersPlace}, {TK_EnemyPos, TargetsPlace}, extra(1), hit(77)}},

    // The newer ones that help
    {SKILL_BRIGHTHEAL, {extra(0, Target), help(45)}},
    {SKILL_ASHURAAURA, {extra(5), {TK_Player, 0, User}}},
    {SKILL_OVER_CLOCK, {extra(100), {TK_Player, 0, User}}},
    {SKILL_RAGE_UP, {help(20)}},
    {SKILL_RAGE_DOWN, {help(20)}},
    {SKILL_SHINE_SHIELD, {{TK_StoneSkinMax, 80}, {TK_StoneSkinNow, 100}, help(0)}},
    {SKILL_MIRRORCOAT, {extra(2, Target)}},
    {SKILL_HAZE_REVITA, {help(32)}},
    {SKILL_THROW_REVITA, {help(32)}},
    {SKILL_BLOOD_WINE, {help(28)}},
    {SKILL_ADLIB, {help(5)}},

    // Items' own
    {SKILL_IA_HEXESPADA, {{TK_SoundEffect, 400, Number, 36}, hit(60), {TK_AutoSkillType, 6, User}}},
    {SKILL_IA_ENDURE_DAMAGE, {}},
};

/// A place on the ground in one number: x above z, in 1/256.
int32 packed(const Actor& who) {
  return int32(uint32(int32(who.x * 256)) << 16 | (uint32(int32(who.z * 256)) & 0xFFFF));
}

}  // namespace

SkillExercisePacketRes reportOf(int16 skill, const Actor& user, const Actor& target) {
  SkillExercisePacketRes report{
      .skillid = skill, .ownerkind = user.kind, .owneruuid = user.uuid, .targetarray = {}};
  const auto* row = std::ranges::find(kReports, int32(skill), &Row::skill);
  if (row == std::end(kReports)) {
    report.targetarray = {{.kind = target.kind, .uuid = target.uuid, .value = 20}};
    return report;
  }
  for (const auto& [kind, value, whom, number] : row->entries)
    report.targetarray.push_back({.kind = kind,
                                  .uuid = whom == Number ? number
                                          : whom == User ? user.uuid
                                                         : target.uuid,
                                  .value = value == UsersPlace     ? packed(user)
                                           : value == TargetsPlace ? packed(target)
                                                                   : value});
  return report;
}

}  // namespace morva::sample
