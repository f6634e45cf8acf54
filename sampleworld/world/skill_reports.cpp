/*
 * Builds the packet that says what a skill did, from a table of skills whose entries each become
 * one unit of the report. reportOf finds the row through rowOf, which first turns a skill learnt
 * later into its older twin, and then fills in each entry with uuidOf and valueOf from the user
 * and the target at hand. isForMonsters reads the same rows to tell whether a skill is aimed at a
 * foe. Nobody's hp changes here: the amounts are those of the table, and the caller may still
 * rewrite them. Apart from the counter in valueOf, which steps through ranges, the tables stay as
 * they are after the start.
 */
#include <algorithm>
#include <atomic>

#include "sampleworld/world/skills.h"
#include "skills/types.h"

namespace morva::sample {
namespace {

using enum SkillUsePacket::TargetKind;

/// Whom an entry names: a foe is a target, too, and a familiar has a master. Some put a number in
/// the uuid's place.
enum Whom { Target, Foe, User, Master, Number };
/// What stands in for a value that only the moment knows.
enum Moment : int32 { UsersPlace = -1000, TargetsPlace };

// One unit of a report before user and target are known: whom becomes a uuid and value a number
// only when the report is made. The defaults name the target with a value of 0, so that a kind
// alone, as in {TK_SkillRevive}, is a whole entry.
struct Entry {
  int8 kind;
  // Either the number to send or one of the Moments. Those are -1000 and -999, so these two can't
  // be sent as plain values.
  int32 value = 0;
  Whom whom = Target;
  // Read only where whom is Number, and then sent in the uuid's place.
  int32 number = 0;
  // At 0 there is no range, and value is sent unchanged.
  int32 most = 0;  // with each use the next value, up to this one
};

// The entries are sent in the order in which they stand. An empty list, as SKILL_IA_ENDURE_DAMAGE
// has, gives a report without targets; that differs from having no row, which gives the target and
// 20.
struct Row {
  int32 skill;
  std::vector<Entry> entries;
};

// Here the kind says everything and the value stays 0. The burst names the user, the other two the
// target.
constexpr Entry kBurst{TK_SpellBurst, 0, User}, kCritical{TK_Critical}, kClean{TK_CleanHit};
// When a player uses the skill on a monster, strike in skills.cpp replaces these amounts by the
// real damage and keeps only their proportions. hit(0) stays 0 there, yet it still makes
// isForMonsters true.
constexpr Entry hit(int32 damage) { return {TK_Monster, damage}; }
// This names the target; where the user itself gains something, the rows write the entry out with
// User. For the skills that heal, healTargets in skills.cpp takes the value as points of hp.
constexpr Entry help(int32 value) { return {TK_Player, value}; }
// Unlike hit and help it names the user unless told otherwise.
constexpr Entry extra(int32 value, Whom whom = User) { return {TK_SkillExpansion, value, whom}; }
// The first argument goes where the uuid would be and the second is the value: number(60, 30) is
// sent with uuid 60 and value 30.
constexpr Entry number(int32 number, int32 value = 0) {
  return {TK_SkillExpansion, value, Number, number};
}

// Both ends belong to the range. The last must not be below the first, or valueOf could divide by
// zero, and it can't be 0, since that stands for a fixed value.
constexpr Entry oneOf(int8 kind, int32 first, int32 last) {
  return {.kind = kind, .value = first, .whom = User, .most = last};
}
// kSelf puts the user into the report without an amount.
constexpr Entry kSelf{TK_Player, 0, User}, kFlame{TK_PhantomFlame, 30};
// valueOf replaces these values by places when the report is made. Neither entry says whom, so
// both carry the target's uuid, even kStart, whose value is the user's place.
constexpr Entry kStart{TK_PlayerPos, UsersPlace}, kEnd{TK_EnemyPos, TargetsPlace};
// Waves are counted from 0, and in a row each stands before the hits that belong after it; the
// report keeps that order.
constexpr Entry wave(int32 number) { return {TK_MultiCast, number, User}; }
// The unit sent is the same as with Target, but Foe lets isForMonsters see an attack in it. Its
// kind isn't TK_Monster, so strike in skills.cpp leaves this amount alone.
constexpr Entry strike(int32 damage) { return extra(damage, Foe); }
/// The familiar that the player means, and its enemy.
const std::vector<Entry> kCommand{{TK_SkillLevel, 1, User}, hit(0)};
// kReports copies these lists while it is being built. Such objects are initialized from top to
// bottom within a file, so the lists have to stand above the table; below it, they would be copied
// before they exist.
const std::vector<Entry> kSpell{kBurst, kClean, hit(86)}, kBlow{kCritical, hit(54)};
// The hit at the target makes every song with this list one for monsters, although it names the
// user first.
const std::vector<Entry> kSong{kSelf, kBurst, hit(33)};

/// Learnt later, they are the same.
constexpr std::pair<int32, int32> kAgain[] = {
    {SKILL_PALULUSONG_2, SKILL_PALULUSONG},
    {SKILL_MISURUNASONG_2, SKILL_MISURUNASONG},
    {SKILL_DANKANSONG_2, SKILL_DANKANSONG},
    {SKILL_GANAJISONG_2, SKILL_GANAJISONG},
    {SKILL_SURUBINIASONG_2, SKILL_SURUBINIASONG},
    {SKILL_AIKAN_SONG_2, SKILL_AIKAN_SONG},
    {SKILL_BUZIN_SONG_2, SKILL_BUZIN_SONG},
    {SKILL_FURUSATO_SONG_2, SKILL_FURUSATO_SONG},
    {SKILL_KANTETSU_SONG_2, SKILL_KANTETSU_SONG},
    {SKILL_DUST_SONG_2, SKILL_DUST_SONG},
    {SKILL_UNLEASHING_SONG_2, SKILL_UNLEASHING_SONG},
    {SKILL_RYUUGIN_SONG_2, SKILL_RYUUGIN_SONG},
    {SKILL_SIMILE_2, SKILL_SIMILE},
    {SKILL_MANA_CONVERT_2, SKILL_MANA_CONVERT},
    {SKILL_HOLYSPIKE_INTERVAL, SKILL_HOLYSPIKE},
};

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
    {SKILL_CROSSFIRE, {kSelf, hit(46)}},
    {SKILL_COMET_TAIL, {kSelf, hit(68)}},
    {SKILL_MANNAWAVE, {kSelf, hit(59)}},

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
    {SKILL_SOUL_CRUSH, kSpell},
    {SKILL_PAIN_RITUS, {hit(12)}},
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

    // Blades
    {SKILL_SLASH, kBlow},
    {SKILL_CROSS_FANG, kBlow},
    {SKILL_VALKYRIE_BLADE, {kCritical, kClean, hit(71)}},
    {SKILL_FINISH_BLOW, kBlow},
    {SKILL_IMPACT_BLOW, {strike(0), kCritical, hit(58)}},
    {SKILL_SCHNELL_FANG, {kStart, kEnd, kClean, hit(63)}},
    {SKILL_ASSAULT, kBlow},
    {SKILL_WILD_HUNT, {{TK_Player, 14, User}, kCritical, hit(49)}},
    {SKILL_MAGICBLADE_NEW, {oneOf(TK_SkillExpansion, 1, 4), kCritical, hit(60)}},
    {SKILL_AURA_ESPADA, {kSelf, kBurst, hit(27), {TK_Counter, 31}}},
    {SKILL_TSUBAME_GAESHI, {{TK_Counter, 44}, kCritical, kClean}},
    {SKILL_OUKARANMAN, {kCritical, kClean, oneOf(TK_SkillExpansion2, 1, 2), kSelf, strike(92)}},
    {SKILL_LOUCURA, {kSelf, extra(12)}},
    {SKILL_HELLVELHILT, {kSelf, extra(0, Target)}},
    {SKILL_CHIVALRIC_AREA, {kSelf, extra(35, Target)}},

    // Prayers
    {SKILL_JUDGEMENT, {extra(40)}},
    {SKILL_KREISHEAL, {help(45)}},
    {SKILL_HOLYLIGHT, kSpell},
    {SKILL_NEMESIS, kSpell},
    {SKILL_HOLYSPIKE, {kSelf, kClean, strike(38)}},
    {SKILL_CAREFUL, {help(0), {TK_HealHp, 26}}},

    // Mana and blood
    {SKILL_ZERO_RAY, {kStart, kEnd, extra(2), kBurst, hit(140)}},
    {SKILL_MANA_BULLET, kSpell},
    {SKILL_MANABURST, kSpell},
    {SKILL_CURSE_RAIN, {kClean, hit(37)}},
    {SKILL_MANA_CONVERT, {oneOf(TK_SkillExpansion, 1, 4), help(0)}},

    // Ninjas and shadows
    {SKILL_SILENT_KILL, {extra(2), kCritical, kFlame, hit(100)}},
    {SKILL_FIREART, {kBurst, kFlame, hit(74), {TK_Counter, 14}}},
    {SKILL_SANDERART, kSpell},
    {SKILL_BUNSHINRANBU, {extra(3), kClean, kFlame, hit(100)}},
    {SKILL_SWIFT_SHADOW, {extra(2), {TK_Counter, 22}, kCritical}},
    {SKILL_MONEY_ART, {extra(5), kFlame, hit(88)}},
    {SKILL_PHANTOM_STEP, {kStart, kEnd, {TK_SkillLevel, 1, User}, hit(0)}},
    {SKILL_SHADOW_MIST, {kStart, kEnd, kCritical, hit(57)}},
    {SKILL_VENOMADANCE, {kClean, hit(66)}},
    {SKILL_TWILIGHTRAID, {kCritical, hit(45), {TK_Counter, 52}}},

    // Great magic, in waves
    {SKILL_METEORSTORM,
     {extra(1), wave(0), kBurst, hit(210), wave(1), hit(180), wave(2), kClean, hit(190)}},
    {SKILL_BLIZZARD,
     {{TK_SkillExpansion2, 1, User},
      wave(0),
      extra(3),
      kBurst,
      hit(160),
      wave(1),
      extra(5),
      hit(230)}},
    {SKILL_THORHAMMER, {extra(2), wave(0), kBurst, hit(250), wave(1), hit(240)}},
    {SKILL_EARTHQUAKE, {extra(0), wave(0), kClean, hit(200), wave(1), hit(205), wave(2), hit(195)}},
    {SKILL_IMPERIAL_RAY,
     {oneOf(TK_SkillID, 0, 6), extra(2), wave(0), kBurst, hit(300), wave(1), hit(280)}},

    // Tea parties
    {SKILL_SWEET_AROMA, {kSelf, extra(18, Target)}},
    {SKILL_REACTIVE_HEAL, {help(0), extra(15)}},
    {SKILL_SWEEP_BLOOM, kSpell},

    // Arrows
    {SKILL_BLINDARROW, kBlow},
    {SKILL_DORAGON_FALL_ARROW, kBlow},
    {SKILL_HIDDEN_ARROW_EXTRA, {kSelf, kClean, hit(40), hit(48), hit(32)}},

    // Called, commanded, and dead
    {SKILL_CURACION, {kSelf, number(0, 30)}},
    {SKILL_COMMAND_ATTACK, kCommand},
    {SKILL_COMMAND_SKILL_USE_ONE, kCommand},
    {SKILL_COMMAND_SKILL_USE_TWO, kCommand},
    {SKILL_COMMAND_SKILL_USE_THREE, kCommand},
    {SKILL_COMMAND_SKILL_USE_FOUR, kCommand},
    {SKILL_COMMAND_STINT, kBlow},
    {SKILL_DEATH_CRY, kSpell},
    {SKILL_CORPSE_BURST, {oneOf(TK_OverSoul, 1, 3), kBurst, hit(120)}},
    {SKILL_GREATER_DARK, kSpell},
    {SKILL_RISE_OF_SOUL, kSpell},
    {SKILL_OVER_SOUL, {extra(1), {TK_OverSoul, 4, User}, kSelf}},
    {SKILL_SACRIFICE, {extra(17)}},

    // Songs
    {SKILL_PALULUSONG, {kSelf, {TK_Hp, 25, User}, kBurst, hit(33)}},
    {SKILL_MISURUNASONG, kSong},
    {SKILL_DANKANSONG, kSong},
    {SKILL_GANAJISONG, kSong},
    {SKILL_SURUBINIASONG,
     {kSelf, {TK_StoneSkinMax, 80, User}, {TK_StoneSkinNow, 100, User}, hit(33)}},
    {SKILL_AIKAN_SONG, kSong},
    {SKILL_BUZIN_SONG, kSong},
    {SKILL_FURUSATO_SONG, {kSelf, {TK_Mp, 20, User}, kBurst, hit(33)}},
    {SKILL_KANTETSU_SONG, kSong},
    {SKILL_DUST_SONG, kSong},
    {SKILL_UNLEASHING_SONG, kSong},
    {SKILL_RYUUGIN_SONG, {kSelf, kCritical, hit(95)}},
    {SKILL_SIMILE, kSong},

    // Spells
    {SKILL_WATER_ARTS, {kBurst, kFlame, hit(90)}},
    {SKILL_EARTH_ARTS, {kClean, kFlame, hit(95)}},
    {SKILL_WHOLE_CREATION, kSpell},
    {SKILL_GRIEF_CHAIN, kSpell},
    {SKILL_ATTRIBUTELENGTH,
     {oneOf(TK_SkillID, SKILL_ATTRIBUTELENGTH_FIRE, SKILL_ATTRIBUTELENGTH_EARTH), kBurst, hit(70)}},
    {SKILL_MOON_LIGHT, kBlow},
    {SKILL_SMOG, {kClean, hit(24)}},
    {SKILL_BIASSURGE, {{TK_Player, 30, User}, kBurst, hit(77)}},
    {SKILL_DEBUG_DAMAGE, kSpell},

    // Other help
    {SKILL_ASTROLOGY_SUN, {extra(2), kSelf}},
    {SKILL_ASTROLOGY_YIN, {extra(1), {TK_Hp, 30, User}, kSelf}},
    {SKILL_ORDER_PAIN, {kSelf, extra(0)}},
    {SKILL_TACTICS_COMMAND, {hit(0)}},
    {SKILL_DRAW, {number(100, 80), {TK_SkillExpansion2, 0, User}, help(0)}},
    {SKILL_PET_ZENINAGE, {hit(36)}},

    // Familiars' own
    {SKILL_SUMMON_SKELETON_SKILL, {oneOf(TK_SkillLevel, 1, 3), kCritical, hit(25)}},
    {SKILL_SUMMON_BONE_KNIGHT_SKILL, {oneOf(TK_SkillLevel, 1, 3), hit(32), {TK_Player, 15, User}}},
    {SKILL_SUMMON_PHANTOM_SKILL, {oneOf(TK_SkillLevel, 1, 3), kClean, hit(41)}},
    {SKILL_SUMMON_BABY_WOLF_SKILL,
     {oneOf(TK_SkillLevel, 1, 4), {TK_Mp, 6, User}, kCritical, hit(28)}},
    {SKILL_SUMMON_KNIGHT_COLON_SKILL,
     {oneOf(TK_SkillLevel, 1, 4), {TK_Mp, 7, User}, hit(35), {TK_Player, 18, User}}},
    {SKILL_SUMMON_FALFE_SKILL,
     {oneOf(TK_SkillLevel, 1, 4),
      {TK_Mp, 8, User},
      {TK_FamiliarOwner, 0, Master},
      hit(22),
      {TK_HealHp, 24, Master}}},
    {SKILL_SUMMON_KETTSEY_SKILL,
     {oneOf(TK_SkillLevel, 1, 4),
      {TK_Mp, 9, User},
      {TK_FamiliarOwner, 0, Master},
      {TK_Player, 0, Master},
      {TK_HealHp, 16, Master},
      {TK_HealMp, 11, Master}}},

    // Items' own
    {SKILL_IA_HEXESPADA, {{TK_SoundEffect, 400, Number, 36}, hit(60), {TK_AutoSkillType, 6, User}}},
    {SKILL_IA_ENDURE_DAMAGE, {}},
};

/// A place on the ground in one number: x above z, in 1/256.
int32 packed(const Actor& who) {
  // x = 2.5 and z = 1 give 640 and 256, so 0x02800100. The mask matters for a negative z: -1
  // becomes 0xFFFFFF00, and without the cut to 0xFF00 its upper bits would overwrite x. Each half
  // has 16 bits, which is enough for places from -128 to just below 128.
  return int32(uint32(int32(who.x * 256)) << 16 | (uint32(int32(who.z * 256)) & 0xFFFF));
}

// Gives null for a skill without a row. Otherwise the pointer leads into kReports, which keeps the
// row.
const Row* rowOf(int32 skill) {
  // Only one step is taken: the twin isn't looked up in kAgain again, so the right side there has
  // to be a skill with a row of its own.
  const auto* again = std::ranges::find(kAgain, skill, &std::pair<int32, int32>::first);
  if (again != std::end(kAgain)) skill = again->second;
  const auto* row = std::ranges::find(kReports, skill, &Row::skill);
  return row == std::end(kReports) ? nullptr : row;
}

int32 uuidOf(const Entry& entry, const Actor& user, const Actor& target) {
  if (entry.whom == Number) return entry.number;
  // A user without a master, which is 0, stands in for it, so that the entry still names somebody.
  if (entry.whom == Master) return user.master ? user.master : user.uuid;
  // Target and Foe end up as the same uuid; the difference between them counts only in
  // isForMonsters.
  return entry.whom == User ? user.uuid : target.uuid;
}

int32 valueOf(const Entry& entry, const Actor& user, const Actor& target) {
  // The Moments are tested before any range is worked out, since they aren't numbers to be sent.
  if (entry.value == UsersPlace) return packed(user);
  if (entry.value == TargetsPlace) return packed(target);
  // One counter serves all ranges of all skills, so a skill's next value also depends on which
  // others were used in between. It is atomic because reports may be made on several threads at
  // once.
  static std::atomic<int32> turn = 0;
  // From 1 to 4 there are 4 - 1 + 1 = 4 values: turn 0 gives 1, turn 3 gives 4, and turn 4 starts
  // again with 1. Entries without a range don't move the counter.
  return entry.most ? entry.value + turn++ % (entry.most - entry.value + 1) : entry.value;
}

}  // namespace

// True if any entry strikes the target. SKILL_STAN_BASH does so by its hit, SKILL_COUNTER by its
// TK_Counter, and SKILL_JUDGEMENT, which names only the user, doesn't. A skill without a row
// counts as not for monsters.
bool isForMonsters(int16 skill) {
  const auto* row = rowOf(skill);
  return row && std::ranges::any_of(row->entries, [](const Entry& entry) {
           const bool isHit = entry.kind == TK_Monster || entry.kind == TK_Counter;
           // The kind has to be tested for Target, because helping entries name the target too;
           // Foe says enough by itself.
           return entry.whom == Foe || (entry.whom == Target && isHit);
         });
}

// The report carries the skill that was asked for, even where the row is that of its older twin.
SkillExercisePacketRes reportOf(int16 skill, const Actor& user, const Actor& target) {
  SkillExercisePacketRes report{
      .skillid = skill, .ownerkind = user.kind, .owneruuid = user.uuid, .targetarray = {}};
  const auto* row = rowOf(skill);
  if (!row) {
    report.targetarray = {{.kind = target.kind, .uuid = target.uuid, .value = 20}};
    return report;
  }
  // Nothing is left out or merged: several hits on one target stay separate units, which strike in
  // skills.cpp relies on when it shares out the damage.
  for (const auto& entry : row->entries)
    report.targetarray.push_back({.kind = entry.kind,
                                  .uuid = uuidOf(entry, user, target),
                                  .value = valueOf(entry, user, target)});
  return report;
}

}  // namespace morva::sample
