// Every skill that has a presentation of its own.
#include <gmock/gmock.h>

#include "bridge/options.h"
#include "sampleworld/models/effects/effects.h"
#include "sampleworld/sounds/sounds.h"
#include "sampleworld/world/skills.h"
#include "skills/others_side.h"
#include "skills/player_side.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "state/settings/feature_config.h"
#include "tests/skills/shown.h"
#include "world/area/fog.h"

namespace morva {
namespace {

using enum SkillUsePacket::TargetKind;

// Hands made-up server reports to the presentation of each skill and compares what comes out, line
// by line: log texts, numbers behind a #, effects, sounds, and delays behind a +. Uses gives the
// player a wolf as familiar and writes dashes and stone skin into the same list. The cases of a
// test share one fixture, so gauges, clones and fog that one of them sets are still there for the
// next and for the checks after the table. The last tests compare the list of skills that have
// presenters and look up the effects and sounds they ask for in the sample world.
constexpr int32 place(int32 x) { return x * 256 << 16; }

/// The player has a wolf, who stands at 4.
struct Uses : Shown {
  static constexpr int32 WOLF = 4;

  Uses() {
    auto& wolf = ModelFactory::Instantiate<Object3D>();
    wolf.m_name = "Wolf";
    wolf.m_position = {float(WOLF), 0, 0};
    actors[WOLF] = &wolf;
    // The wolf belongs to the player, and everybody else to themselves. That is why what the wolf
    // does is told like the player's own deeds.
    people().owner = [](int32 uuid) { return uuid == WOLF ? int32(PLAYER) : uuid; };
    // Knows a single familiar, the player's at index 0. Other owners and indices get null.
    people().familiar = [this](int32 owner, int32 index) {
      return owner == PLAYER && index == 0 ? actors[WOLF] : nullptr;
    };
    // A delay of 0 leaves no + behind the line, so "1 leaps 6 from 2" starts at once and "1 leaps
    // 2 from 2 +600" later. The length is rounded to a whole number.
    playerSide().dash = [this](const PlayerSide::Dash& dash) {
      shown.push_back(fmt::format("{} {} {:.0f} from {}{}", dash.uuid,
                                  dash.isRun ? "runs" : "leaps", dash.length, dash.from.x,
                                  dash.delay ? fmt::format(" +{}", dash.delay) : ""));
    };
    playerSide().setStoneSkin = [this](int32 now, int32 most) {
      shown.push_back(fmt::format("stone skin {}/{}", now, most));
    };
    // check() teaches the skill of the case and no other, so further skills that have to be known
    // are taught here.
    for (auto other : {SKILL_ICESPIRE, SKILL_COUNTER, SKILL_ONESPARK, SKILL_CROSS_FANG})
      teach(other, "Skill");
  }
};

// A critical or clean-hit mark belongs to the target it names, before or after the hit:
// SKILL_IMPACT_BLOW has its critical in front of the 5, and SKILL_TSUBAME_GAESHI has both marks
// behind the counter of 9, which still reads #9!*. A mark without a hit shows nothing, as with the
// expansion for the boar in SKILL_IMPACT_BLOW.
TEST_F(Uses, blades) {
  // With two targets, as in SKILL_ASSAULT, name and sound come once, while damage, number and
  // effect come for both. SKILL_MAGICBLADE_NEW keeps its effects for the first target.
  // SKILL_SCHNELL_FANG runs 9 of the 10 from 2 to 12 and so stops just short of the enemy.
  // SKILL_AURA_ESPADA tells its counter as a second use, with the name again. An empty list is an
  // expectation too: nothing at all may be shown.
  check({
      {SKILL_CROSS_FANG_BACK,
       PLAYER,
       {{TK_Monster, SLIME, 5}},
       {"Skill! +700", "5 damage to Slime +700", "#5 of 1 +700", "sound 31 +700",
        "effect 7379 to 11 +700"}},
      {SKILL_IMPACT_BLOW,
       PLAYER,
       {{TK_SkillExpansion, BOAR},
        {TK_SkillExpansion, SLIME},
        {TK_Critical, SLIME},
        {TK_Monster, SLIME, 5}},
       {"Skill! +700", "Critical! 5 damage to Slime +700", "#5! of 1 +700",
        "Slime: more bleeding (15)", "sound 31 +700", "effect 7369 to 11 +700"}},
      {SKILL_SCHNELL_FANG,
       MEMBER,
       {{TK_PlayerPos, 0, place(2)}, {TK_EnemyPos, 0, place(12)}, {TK_Monster, SLIME, 5}},
       {"Rob uses Skill! +700", "Rob: 5 damage to Slime +700", "#5 of 2 +700",
        "2 runs 9 from 2 +700", "sound 31 +700", "effect 7368 to 11 +700"}},
      {SKILL_ASSAULT,
       PLAYER,
       {{TK_Monster, SLIME, 5}, {TK_Critical, BOAR}, {TK_Monster, BOAR, 6}},
       {"Skill! +700", "5 damage to Slime +700", "#5 of 1 +700", "sound 31 +700",
        "effect 7039 to 11 +700", "Critical! 6 damage to Boar +700", "#6! of 1 +700",
        "effect 7039 to 12 +700"}},
      {SKILL_WILD_HUNT,
       PLAYER,
       {{TK_Player, PLAYER, 7}, {TK_Monster, SLIME, 5}},
       {"Mia +7 HP +700", "#7 of 1 +700", "Skill! +700", "5 damage to Slime +700", "#5 of 1 +700",
        "sound 31 +700", "effect 7486 to 11 +700"}},
      {SKILL_MAGICBLADE_NEW,
       PLAYER,
       {{TK_SkillExpansion, PLAYER, 2}, {TK_Monster, SLIME, 5}, {TK_Monster, BOAR, 6}},
       {"Blade of water! +700", "5 damage to Slime +700", "#5 of 1 +700", "sound 31 +700",
        "effect 7264 to 11 +700", "effect 2001 to 11 +700", "6 damage to Boar +700",
        "#6 of 1 +700"}},
      {SKILL_AURA_ESPADA,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Monster, SLIME, 5}, {TK_Counter, BOAR, 8}},
       {"Skill! +700", "Skill surrounds Mia +700", "effect 7371 to 1 +700",
        "The aura: 5 more damage +700", "#5 of 1 +700", "effect 17371 to 11 +700", "Skill! +700",
        "8 damage to Boar +700", "#8 of 1 +700", "effect 17371 to 12 +700", "sound 201"}},
      {SKILL_TSUBAME_GAESHI,
       PLAYER,
       {{TK_Counter, SLIME, 9}, {TK_Critical, SLIME}, {TK_CleanHit, SLIME}},
       {"Clean swallow's return! 9 damage to Slime +700", "#9!* of 1 +700", "effect 7043 at 1",
        "effect 101 at 1 +500", "Reflection wore off (8)", "Skill wore off", "sound 31 +700"}},
      {SKILL_TSUBAME_GAESHI, STRANGER, {{TK_Player, STRANGER}, {TK_Counter, SLIME, 9}}, {}},
      {SKILL_OUKARANMAN,
       MEMBER,
       {{TK_Critical, SLIME},
        {TK_SkillExpansion2, 0, 2},
        {TK_Player, MEMBER},
        {TK_SkillExpansion, SLIME, 9}},
       {"Rob uses Skill! +700", "sound 31 +3000", "#9! of 1 +700", "effect 7506 to 11 +700",
        "system sound 15 +3000"}},
      {SKILL_LOUCURA,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_SkillExpansion, BOAR, 12}},
       {"Skill! +700", "Madness gives you strength! +700", "effect 7377 to 1 +700", "#12 of 1 +200",
        "sound 31"}},
      {SKILL_HELLVELHILT,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_SkillExpansion, MEMBER}},
       {"Skill! +700", "You shield your friends +700", "effect 7373 to 1 +700",
        "You protect Rob +700", "sound 31"}},
      {SKILL_VALENTIA,
       PLAYER,
       {},
       {"Skill! +700", "Sword tempest rises +700", "effect 7374 to 1 +700", "sound 31"}},
      {SKILL_RESTORATION, MEMBER, {}, {"effect 7367 to 2 +700"}},
      {SKILL_CHIVALRIC_AREA,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_SkillExpansion, MEMBER, 35}},
       {"Skill! +700", "effect 7383 to 1 +700", "You took 35 damage for Rob (15)", "#35 of 1",
        "sound 31"}},
      // Others shield their friends, too
      {SKILL_HELLVELHILT, STRANGER, {{TK_SkillExpansion, MEMBER}}, {}},
      {SKILL_CHIVALRIC_AREA, STRANGER, {{TK_SkillExpansion, MEMBER, 35}}, {}},
      {SKILL_AWAKE,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Player, MEMBER}},
       {"Skill! +700", "effect 7381 to 1 +700", "effect 7381 to 2 +700", "sound 31"}},
  });
}

// TK_SpellBurst works by its place and not by a target: in SKILL_NEMESIS it marks the hit that
// follows, so the slime gets #5! and the boar a plain #6. The clean hit in SKILL_HOLYLIGHT, in
// contrast, names its target and may come behind the hit.
TEST_F(Uses, prayers) {
  // SKILL_HOLYSPIKE gets its damage as TK_SkillExpansion and no TK_Monster, yet the clean hit
  // still finds the slime. SKILL_GODDESSBLESS names Rob twice and shows him once. SKILL_CAREFUL
  // puts its effect on its user, although the player is the target, and takes the healing from an
  // entry of its own.
  check({
      {SKILL_KREISHEAL,
       PLAYER,
       {{TK_Player, PLAYER, 6}, {TK_Player, MEMBER, 7}},
       {"Mia heals:  +700", "Mia +6 HP +700", "#6 of 1 +700", "effect 5004 to 1 +700",
        "#7 of 1 +700", "sound 31"}},
      {SKILL_KREISHEAL,
       STRANGER,
       {{TK_Player, PLAYER, 6}},
       {"Eve's care reaches far: Mia +6 HP +700", "#6 of 1 +700", "effect 5004 to 1 +700",
        "sound 31"}},
      {SKILL_HOLYLIGHT,
       MEMBER,
       {{TK_SpellBurst, MEMBER}, {TK_Monster, SLIME, 5}, {TK_CleanHit, SLIME}},
       {"Rob uses Skill! +700", "Rob: clean hit! 5 damage to Slime +700", "#5!* of 15 +700",
        "sound 31 +700", "effect 5005 to 11 +700"}},
      {SKILL_RESURRECTION,
       STRANGER,
       {{TK_Player, PLAYER}},
       {"Skill! +700", "The light of life is lit +700", "effect 5006 to 1 +700", "sound 31"}},
      {SKILL_RESURRECTION,
       PLAYER,
       {{TK_Player, MEMBER}},
       {"Skill used on Rob +700", "effect 5006 to 2 +700", "sound 31"}},
      {SKILL_NEMESIS,
       PLAYER,
       {{TK_SpellBurst, PLAYER}, {TK_Monster, SLIME, 5}, {TK_Monster, BOAR, 6}},
       {"Spell burst!", "Skill! +700", "5 damage to Slime +700", "#5! of 1 +700", "sound 31 +700",
        "effect 5007 to 11 +700", "6 damage to Boar +700", "#6 of 1 +700",
        "effect 5007 to 12 +700"}},
      {SKILL_HOLYSPIKE,
       PLAYER,
       {{TK_Player, PLAYER},
        {TK_CleanHit, SLIME},
        {TK_SkillExpansion, SLIME, 8},
        {TK_SkillExpansion, BOAR, 9}},
       {"Skill! +700", "sound 31 +700", "Holy spike: 8 damage to Slime +700", "#8* of 1 +700",
        "effect 7384 to 11 +700", "Holy spike: 9 damage to Boar +700", "#9 of 1 +700",
        "effect 7384 to 12 +700"}},
      {SKILL_GODDESSBLESS,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Player, MEMBER}, {TK_Player, MEMBER}},
       {"Skill! +700", "The goddess blesses you +700", "effect 5004 to 1 +700",
        "effect 7385 to 1 +700", "Skill cast on Rob +700", "effect 5004 to 2 +700", "sound 31"}},
      {SKILL_CAREFUL,
       MEMBER,
       {{TK_Player, PLAYER}, {TK_HealHp, PLAYER, 9}},
       {"Rob uses Skill! +700", "effect 7493 to 2 +700", "Rob heals: Mia +9 HP +700",
        "#9 of 1 +700", "sound 31"}},
      {SKILL_JUDGEMENT, PLAYER, {{TK_SkillExpansion, PLAYER, 40}}, {}},
  });
  // SKILL_JUDGEMENT shows no line, so the 40 of its report can be seen in the gauge alone.
  EXPECT_EQ(SkillManager::gauge(Gauge::Judgement), 40);
}

// What a skill does to its user is told to the user: the player reads that mana takes an element
// or that hits make enemies bleed. A stranger's SKILL_FORCE_BOOST leaves effect and sound but no
// text, and a stranger's SKILL_MANABURST leaves nothing, not even its damage.
TEST_F(Uses, manaAndBlood) {
  // SKILL_ZERO_RAY leaps 6 of the 10 between the two places in its report. SKILL_CURSE_RAIN has
  // one effect on its user and another, 17356, on each target, and its numbers bear the ! without
  // a critical in the report. SKILL_EXCESS_MAGIC names the player twice: the texts come once, the
  // effect twice. Compare SKILL_GODDESSBLESS among the prayers, which drops the repetition.
  check({
      {SKILL_DRAIN_AWAY, MEMBER, {}, {"Rob uses Skill! +700", "sound 31", "effect 7344 to 2 +700"}},
      {SKILL_ZERO_RAY,
       PLAYER,
       {{TK_PlayerPos, 0, place(2)},
        {TK_EnemyPos, 0, place(12)},
        {TK_SpellBurst, PLAYER},
        {TK_Monster, SLIME, 5}},
       {"Spell burst!", "Skill! +700", "flash 1", "5 damage to Slime +700", "#5! of 1 +700",
        "1 leaps 6 from 2", "sound 31 +700", "effect 7345 to 11"}},
      {SKILL_MANA_BULLET,
       STRANGER,
       {{TK_Monster, SLIME, 5}},
       {"#5 of 15 +700", "sound 31 +700", "effect 7353 to 3 +700"}},
      {SKILL_BLOOD_THROW,
       PLAYER,
       {},
       {"Skill! +700", "Critical hits come more often +700", "Your hits make them bleed +700",
        "effect 7354 to 1 +700", "sound 31"}},
      {SKILL_CURSE_RAIN,
       MEMBER,
       {{TK_Monster, SLIME, 5}, {TK_CleanHit, BOAR}, {TK_Monster, BOAR, 6}},
       {"Rob uses Skill! +700", "Rob: 5 damage to Slime +700", "#5! of 2 +700", "sound 31 +700",
        "effect 7356 to 2 +700", "effect 17356 to 11 +700", "Rob: clean hit! 6 damage to Boar +700",
        "#6!* of 2 +700", "effect 17356 to 12 +700"}},
      {SKILL_ACCELERATE,
       PLAYER,
       {{TK_Player, STRANGER}},
       {"Skill used on Eve +700", "effect 7357 to 3 +700", "sound 31"}},
      {SKILL_DASH,
       PLAYER,
       {},
       {"Skill! +700", "You run like the wind +700", "effect 8503 to 1, following +700",
        "sound 31"}},
      {SKILL_MULTI_CAST,
       PLAYER,
       {},
       {"Skill! +700", "The next spell doubles +700", "effect 7417 to 1 +700", "sound 31"}},
      {SKILL_FORCE_BOOST, STRANGER, {}, {"effect 7418 to 3 +700", "sound 31"}},
      {SKILL_EXCESS_MAGIC,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Player, PLAYER}},
       {"Skill! +700", "Your magic overflows +700", "effect 7419 to 1 +700",
        "effect 7419 to 1 +700", "sound 31"}},
      {SKILL_MANA_CONVERT,
       PLAYER,
       {{TK_SkillExpansion, 0, 3}, {TK_Player, MEMBER}},
       {"Skill! +700", "Your mana takes an element +700", "effect 3000 to 2 +700", "sound 31"}},
      {SKILL_MANABURST,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Monster, SLIME, 5}},
       {"effect 7521 to 1, following +700", "Skill! +700", "5 damage to Slime +700", "#5 of 1 +700",
        "sound 31 +700", "effect 7521 to 11"}},
      {SKILL_MANABURST, STRANGER, {{TK_Player, STRANGER}, {TK_Monster, SLIME, 5}}, {}},
  });
}

// The reported damage already contains the phantom flame. Of 100 with a flame of 30 the log tells
// 70 and 30 more, while the number over the slime stays 100. Subtracting has to happen in the log
// alone, or the two would no longer add up to what the slime lost.
TEST_F(Uses, ninjas) {
  // SKILL_BUNSHINRANBU splits its number by the count in TK_SkillExpansion: 100 over 3 gives 33,
  // 33 and 34, 50 ms apart from +300 on, with the remainder in the last so that the sum stays
  // right. Without a count, as with Rob, one number shows the whole 100, and his flame isn't told
  // apart.
  check({
      {SKILL_SILENT_KILL,
       PLAYER,
       {{TK_SkillExpansion, PLAYER, 2}, {TK_PhantomFlame, SLIME, 30}, {TK_Monster, SLIME, 100}},
       {"Clones left: 2 (8)", "Skill! +700", "70 damage to Slime +700",
        "Phantom flame: 30 more damage +700", "#100 of 1 +700", "sound 31 +700",
        "effect 7259 to 11", "effect 7102 to 11"}},
      {SKILL_FIREART,
       PLAYER,
       {{TK_Monster, SLIME, 5}, {TK_Counter, BOAR, 4}},
       {"Skill! +700", "5 damage to Slime +700", "#5 of 1 +700", "sound 31 +700",
        "effect 7132 to 11", "Ring of fire: 4 damage to Boar +700"}},
      {SKILL_SANDERART,
       MEMBER,
       {{TK_SpellBurst, MEMBER}, {TK_Monster, SLIME, 5}, {TK_Monster, BOAR, 6}},
       {"Rob uses Skill! +700", "Rob: 5 damage to Slime +700", "#5! of 2 +700", "sound 31 +700",
        "effect 7134 to 11", "Rob: 6 damage to Boar +700", "#6 of 2 +700", "effect 7134 to 12"}},
      {SKILL_BUNSHINRANBU,
       PLAYER,
       {{TK_SkillExpansion, PLAYER, 3}, {TK_Monster, SLIME, 100}},
       {"Skill! +700", "100 damage to Slime +700", "#33 of 1 +300", "#33 of 1 +350",
        "#34 of 1 +400", "sound 31 +700", "effect 17198 to 11"}},
      {SKILL_BUNSHINRANBU,
       MEMBER,
       {{TK_PhantomFlame, SLIME, 30}, {TK_Monster, SLIME, 100}},
       {"Rob uses Dance of explosions! +700", "Rob: 100 damage to Slime +700", "#100 of 2 +300",
        "sound 31 +700", "effect 17198 to 11"}},
      {SKILL_SWIFT_SHADOW,
       PLAYER,
       {{TK_SkillExpansion, PLAYER, 2}, {TK_Counter, SLIME, 9}, {TK_Critical, SLIME}},
       {"Critical counter! 9 damage to Slime +700", "#9! of 1 +700", "Skill! +700",
        "Clones left: 2 (8) +700", "effect 7364 to 1 +700", "sound 31"}},
      {SKILL_MONEY_ART,
       PLAYER,
       {{TK_SkillExpansion, PLAYER, 5}, {TK_PhantomFlame, SLIME, 30}, {TK_Monster, SLIME, 100}},
       {"Skill! +700", "70 damage to Slime +700", "Phantom flame: 30 more damage +700",
        "#100 of 1 +700", "sound 31 +700", "effect 7508 to 11"}},
      {SKILL_PHANTOM_FLAME, PLAYER, {}, {"Skill! +700", "sound 31", "effect 7365 to 1 +700"}},
      {SKILL_BLOOD_PAINT,
       PLAYER,
       {},
       {"Skill! +700", "War paint of blood gives you power +700", "effect 7363 to 1 +700",
        "sound 31"}},
      {SKILL_TOUKOUKENEI, PLAYER, {}, {"effect 7505 to 1, following +700"}},
      {SKILL_TOUKOUKENEI, STRANGER, {}, {}},
  });
  // The last report of clones left comes from SKILL_SWIFT_SHADOW and says 2. The 3 of
  // SKILL_BUNSHINRANBU before it mustn't remain.
  EXPECT_EQ(customer().part<ScriptState>().mOnesDouble, 2);
  // The count of SKILL_MONEY_ART appears in none of its lines, so the gauge is looked at here.
  EXPECT_EQ(SkillManager::gauge(Gauge::MoneyArtCount), 5);
}

// A target without an amount, as in SKILL_PHANTOM_STEP, gets its effect but no damage line and no
// number. That the poisoned blade is ready is told to the player who used the skill and not when
// Eve does.
TEST_F(Uses, shadows) {
  // SKILL_SHADOW_MIST leaps from the place in its report, SKILL_DECOY has no report and leaps from
  // 1, where the player stands. SKILL_TWILIGHTRAID tells a counter like another use, with the name
  // again. When Rob uses it, his name is left out and the lines read like the player's own.
  check({
      {SKILL_PHANTOM_STEP,
       PLAYER,
       {{TK_Monster, SLIME}},
       {"Skill! +700", "A poisoned blade is ready +700", "sound 31 +700",
        "effect 7413 to 11 +700"}},
      {SKILL_PHANTOM_STEP,
       STRANGER,
       {{TK_Monster, SLIME}},
       {"Eve uses Skill! +700", "sound 31 +700", "effect 7413 to 11 +700"}},
      {SKILL_SHADOW_MIST,
       PLAYER,
       {{TK_PlayerPos, 0, place(2)}, {TK_EnemyPos, 0, place(12)}, {TK_Monster, SLIME, 5}},
       {"Skill! +700", "5 damage to Slime +700", "#5 of 1 +700", "1 leaps 2 from 2 +600",
        "sound 31 +700", "effect 7414 to 11 +700", "effect 7030 to 11 +700"}},
      {SKILL_VENOMADANCE,
       MEMBER,
       {{TK_Monster, SLIME, 5}},
       {"Rob uses Skill! +700", "The poisoned blades are spent +700", "Rob: 5 damage to Slime +700",
        "#5 of 2 +700", "sound 31 +700", "effect 7415 to 11 +700", "effect 7029 to 11 +700"}},
      {SKILL_DECOY,
       PLAYER,
       {},
       {"Skill! +700", "1 leaps 6 from 1 +500", "effect 7411 to 1 +700", "sound 31"}},
      {SKILL_TWILIGHTRAID,
       PLAYER,
       {{TK_Monster, SLIME, 5}, {TK_Critical, BOAR}, {TK_Counter, BOAR, 6}},
       {"Skill! +700", "5 damage to Slime +700", "#5 of 1 +700", "effect 7480 to 11 +700",
        "Skill! +700", "Critical! 6 damage to Boar +700", "#6! of 1 +700", "effect 7480 to 12 +700",
        "sound 31"}},
      {SKILL_TWILIGHTRAID,
       MEMBER,
       {{TK_Monster, SLIME, 5}},
       {"5 damage to Slime +700", "#5 of 1 +700", "effect 7480 to 11 +700", "sound 31"}},
  });
}

TEST_F(Uses, greatMagicComesInWaves) {
  int32 last = 0;
  // Notes which great magic was announced last. The uses by Rob and Eve and the broken one at the
  // end must leave it alone.
  playerSide().castGreatMagic = [&](int32 skill) { last = skill; };
  // Starts above 0, since otherwise the check for 0 below would pass even if the stock weren't
  // spent.
  customer().part<ScriptState>().mMannaStock = 9;
  // TK_MultiCast gives the wave of the hits behind it, and a wave moves them back in time. Wave 1
  // comes 700 later for SKILL_METEORSTORM (+1400), 500 later for SKILL_BLIZZARD (+1200) and 1500
  // later for SKILL_IMPERIAL_RAY (+2200), while the sound keeps its +700. A burst marks just the
  // next hit of SKILL_METEORSTORM but both hits of SKILL_THORHAMMER.
  check({
      {SKILL_METEORSTORM,
       PLAYER,
       {{TK_MultiCast, 0, 0},
        {TK_SpellBurst, PLAYER},
        {TK_Monster, SLIME, 5},
        {TK_MultiCast, 0, 1},
        {TK_Monster, BOAR, 6}},
       {"Spell burst!", "5 damage to Slime +700", "#5! of 1 +700", "effect 1002 to 11 +700",
        "6 damage to Boar +1400", "#6 of 1 +1400", "effect 1002 to 12 +1400", "sound 31 +700"}},
      {SKILL_BLIZZARD,
       PLAYER,
       {{TK_SkillExpansion2, PLAYER, 2},
        {TK_MultiCast, 0, 1},
        {TK_SkillExpansion, SLIME, 1},
        {TK_Monster, SLIME, 5}},
       {"Hits: 1! +1200", "5 damage to Slime +1200", "#5 of 1 +1200", "effect 2002 to 11 +1200",
        "sound 31 +700"}},
      {SKILL_THORHAMMER,
       MEMBER,
       {{TK_SpellBurst, MEMBER}, {TK_Monster, SLIME, 5}, {TK_Monster, BOAR, 6}},
       {"Rob: 5 damage to Slime +700", "#5! of 2 +700", "effect 3002 to 11 +700",
        "Rob: 6 damage to Boar +700", "#6! of 2 +700", "sound 31 +700"}},
      {SKILL_IMPERIAL_RAY,
       PLAYER,
       {{TK_SkillID, 0, 3}, {TK_MultiCast, 0, 1}, {TK_CleanHit, SLIME}, {TK_Monster, SLIME, 5}},
       {"Imperial frost! +700", "Clean hit! 5 damage to Slime +2200", "#5* of 1 +2200",
        "effect 17265 to 11 +2200", "sound 202 +700"}},
      // A wave that can't be, and a target without its number of hits, end the use
      {SKILL_EARTHQUAKE,
       STRANGER,
       {{TK_MultiCast, 0, 5}, {TK_Monster, SLIME, 5}, {TK_Monster, BOAR, 6}},
       {"#5 of 15 +5200"}},
      {SKILL_BLIZZARD, PLAYER, {{TK_Monster, SLIME, 5}}, {}},
  });
  // SKILL_BLIZZARD comes after it in the table, but its report lacks the number of hits, so it
  // ends before it is announced.
  EXPECT_EQ(last, SKILL_IMPERIAL_RAY);
  EXPECT_EQ(customer().part<ScriptState>().mMannaStock, 0);
  // The count of hits comes from the report and may be huge. Two billion of them must not become
  // as many lines, so the output has to stay below 110.
  EXPECT_LT(use(SKILL_BLIZZARD, PLAYER,
                {{TK_SkillExpansion, SLIME, 2000000000}, {TK_Monster, SLIME, 5000}})
                .size(),
            110u);
}

// SKILL_SWEEP_BLOOM shows that a burst works forwards only: it stands between the two hits, so the
// slime's 5 stays plain and the boar's 6 gets the !. Its own line appears at the same place in the
// order.
TEST_F(Uses, teaParties) {
  // A mere helper is told by number: the 8 that Rob gets from the player's SKILL_SWEET_AROMA has a
  // log line and a number, whereas the 5 that Rob's SKILL_REACTIVE_HEAL gives the player is a
  // number alone, without a sound.
  check({
      {SKILL_MAD_TEA_PARTY,
       MEMBER,
       {},
       {"Rob uses Skill! +700", "A mad tea party begins +700", "effect 7390 to 2 +700",
        "sound 31"}},
      {SKILL_SWEET_AROMA,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_SkillExpansion, MEMBER, 8}},
       {"Skill! +700", "A sweet scent spreads +700", "effect 7393 to 1 +700",
        "Skill: Rob +8 HP +700", "#8 of 1 +200", "sound 31"}},
      {SKILL_WAITER_WORK,
       MEMBER,
       {},
       {"Rob uses Skill! +700", "effect 7394 to 2 +700", "sound 31"}},
      {SKILL_REACTIVE_HEAL,
       MEMBER,
       {{TK_Player, PLAYER}, {TK_SkillExpansion, PLAYER, 5}},
       {"Rob uses Skill! +700", "Each blow you take heals you +700", "effect 7388 to 1 +700",
        "#5 of 1 +200"}},
      {SKILL_SWEEP_BLOOM,
       PLAYER,
       {{TK_Monster, SLIME, 5}, {TK_SpellBurst, PLAYER}, {TK_Monster, BOAR, 6}},
       {"Skill! +700", "5 damage to Slime +700", "#5 of 1 +700", "effect 7397 to 11 +700",
        "Spell burst!", "6 damage to Boar +700", "#6! of 1 +700", "effect 7397 to 12 +700",
        "sound 31 +700"}},
  });
}

// SKILL_HIDDEN_ARROW_EXTRA hits the slime twice. Both numbers appear by themselves, but the log
// waits for the end and tells the sum, 100 + 80 = 180. The clean hit between them marks both,
// since it goes by target. Effect and sound come with the first arrow and aren't repeated.
TEST_F(Uses, arrows) {
  // SKILL_BREAKARROW has a monster without an amount, so there is an effect on it but no damage.
  // SKILL_DORAGON_FALL_ARROW names itself once for two targets, and its effects start without a
  // delay.
  check({
      {SKILL_FAIRYWIND,
       MEMBER,
       {{TK_Player, PLAYER}},
       {"Rob uses Skill! +700", "A fairy's wind blows +700", "effect 7408 to 1 +700",
        "sound 31 +700"}},
      {SKILL_BLINDARROW,
       PLAYER,
       {{TK_Monster, SLIME, 5}},
       {"Skill! +700", "5 damage to Slime +700", "#5 of 1 +700", "effect 7409 to 11 +700",
        "sound 31 +700"}},
      {SKILL_BREAKARROW,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Monster, SLIME}},
       {"Skill! +700", "Your arrows break their guard +700", "sound 31 +700",
        "effect 7410 to 1 +700", "effect 7410 to 11 +700"}},
      {SKILL_HIDDEN_ARROW_EXTRA,
       PLAYER,
       {{TK_Monster, SLIME, 100}, {TK_CleanHit, SLIME}, {TK_Monster, SLIME, 80}},
       {"#100* of 1 +700", "sound 31 +700", "effect 20009 to 11 +700", "#80* of 1 +700",
        "Clean hit! 180 damage to Slime +700"}},
      {SKILL_DORAGON_FALL_ARROW,
       MEMBER,
       {{TK_Monster, SLIME, 5}, {TK_Critical, BOAR}, {TK_Monster, BOAR, 6}},
       {"Rob uses Skill! +700", "Rob: 5 damage to Slime +700", "#5 of 2 +700", "sound 31 +700",
        "effect 7517 to 11", "Rob: critical! 6 damage to Boar +700", "#6! of 2 +700",
        "effect 7517 to 12"}},
  });
}

// The name Wolf comes from the object that people().familiar finds for the player. The 9 of
// SKILL_CURACION names no target at all and still reaches the wolf that way.
TEST_F(Uses, familiarsAreCalledAndCommanded) {
  // SKILL_CURACION goes through name, sound and effect for each player it reaches, so all three
  // appear twice. Commands aim their effect at the enemy, or at the user when they call the whole
  // team. Eve's command shows an effect and nothing else, as her familiars are not the player's
  // concern.
  check({
      {SKILL_BABY_WOLF,
       PLAYER,
       {},
       {"Skill! +700", "Your MP doesn't come back by itself while your familiar is here (8)",
        "It leaves when your MP runs out (8)", "effect 7398 to 1 +700", "sound 31"}},
      {SKILL_CURACION,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Player, MEMBER}, {TK_SkillExpansion, 0, 9}},
       {"Skill! +700", "sound 31", "effect 7401 to 1 +700", "Skill! +700", "sound 31",
        "effect 7401 to 2 +700", "Wolf +9 HP +700", "#9 of 1 +200"}},
      {SKILL_COMMAND_ATTACK,
       PLAYER,
       {{TK_SkillLevel, 0, 1}, {TK_Monster, SLIME}},
       {"Skill! +700", "Wolf goes for Slime +700", "effect 7402 to 11 +700", "sound 31"}},
      {SKILL_COMMAND_SKILL_USE_TWO,
       PLAYER,
       {{TK_SkillLevel, 0, 1}, {TK_Monster, SLIME}},
       {"Skill! +700", "Wolf shall use its second skill +700", "effect 7405 to 11 +700",
        "sound 31"}},
      {SKILL_COMMAND_SKILL_USE_FOUR, STRANGER, {{TK_Monster, SLIME}}, {"effect 7472 to 11 +700"}},
      {SKILL_COMMAND_TEAM,
       PLAYER,
       {},
       {"Skill! +700", "Your familiars gather +700", "effect 7403 to 1 +700", "sound 31"}},
      {SKILL_COMMAND_EXTERMINATION,
       PLAYER,
       {},
       {"Skill! +700", "Your familiars strike together +700", "effect 7474 to 1 +700", "sound 31"}},
  });
}

TEST_F(Uses, theDead) {
  int32 shape = 0;
  // The shape a player takes on shows in no line, so it is caught here and checked after the
  // table.
  othersSide().takeFamiliarShape = [&](int32, int32 number) { shape = number; };
  // SKILL_DEATH_CRY plays 7017 on the wolf at 4 for each monster hit, which makes two for two
  // targets. SKILL_GREATER_DARK tells the first target from the rest: the slime gets 7466 and
  // 6005, the boar gets 6005 twice. SKILL_SACRIFICE by Eve leaves the player nothing but the
  // number 7.
  check({
      {SKILL_DEATH_CRY,
       PLAYER,
       {{TK_Monster, SLIME, 5}, {TK_Monster, BOAR, 6}},
       {"Skill! +700", "5 damage to Slime +700", "#5 of 1 +700", "effect 7017 to 4 +700",
        "effect 7424 to 11 +700", "6 damage to Boar +700", "#6 of 1 +700", "effect 7017 to 4 +700",
        "effect 7424 to 12 +700", "sound 31 +700"}},
      {SKILL_CORPSE_BURST,
       STRANGER,
       {{TK_OverSoul, 0, 2}, {TK_Monster, SLIME, 5}},
       {"#5 of 15 +700", "effect 7021 to 11 +700", "sound 86 +700"}},
      {SKILL_GREATER_DARK,
       STRANGER,
       {{TK_Monster, SLIME, 5}, {TK_Monster, BOAR, 6}},
       {"#5 of 15 +700", "effect 7466 to 11 +700", "effect 6005 to 11 +700", "#6 of 15 +700",
        "effect 6005 to 12 +700", "effect 6005 to 12 +700", "sound 31 +700"}},
      {SKILL_RISE_OF_SOUL,
       PLAYER,
       {{TK_Monster, SLIME, 5}},
       {"Skill! +700", "5 damage to Slime +700", "#5 of 1 +700", "effect 7469 to 11 +700",
        "effect 17265 to 11 +700", "sound 31 +700"}},
      {SKILL_OVER_SOUL,
       PLAYER,
       {{TK_SkillExpansion, 0, 2}, {TK_OverSoul, PLAYER, 4}, {TK_Player, PLAYER}},
       {"Skill! +700", "Bone knight's power is in you +700", "shake", "effect 7426 to 1 +700",
        "sound 31"}},
      {SKILL_IMMORTAL_DEAD, STRANGER, {}, {"effect 7465 to 3 +700", "sound 31"}},
      {SKILL_VOICES_OF_THE_DEAD,
       PLAYER,
       {},
       {"You hear the voices of the dead (8)", "effect 7468 to 1 +700", "sound 31"}},
      {SKILL_SACRIFICE, STRANGER, {{TK_SkillExpansion, PLAYER, 7}}, {"#7 of 1 +700"}},
  });
  EXPECT_EQ(shape, 3);
  // Fog has no line of its own either, so its switch is read directly.
  EXPECT_TRUE(playerFog().isUsed);
}

// The reach of a song is reported by entries beside the hits: in SKILL_MISURUNASONG Rob gets the
// effect as TK_SkillExpansion, without a text. HP and MP that a song gives come as TK_Hp and TK_Mp
// and show as bare numbers at +200, whoever sings.
TEST_F(Uses, songs) {
  // SKILL_BUZIN_SONG leaps 10 from 1, which is the whole way to the slime at 11. SKILL_SIMILE has
  // two faces: with a monster in the report it is an attack without a sound, with an empty report
  // a song with its text, an effect on the singer and a sound. SKILL_SURUBINIASONG joins two
  // entries into one line about stone skin.
  check({
      {SKILL_MISURUNASONG,
       PLAYER,
       {{TK_Player, PLAYER},
        {TK_SkillExpansion, MEMBER},
        {TK_SpellBurst, PLAYER},
        {TK_Monster, SLIME, 5},
        {TK_Critical, BOAR},
        {TK_Monster, BOAR, 6}},
       {"Skill! +700", "effect 7193 to 1 +700", "effect 7193 to 2 +700", "5 damage to Slime +700",
        "#5! of 1 +700", "effect 7099 to 11 +700", "Critical! 6 damage to Boar +700",
        "#6! of 1 +700", "effect 7099 to 12 +700", "sound 31"}},
      {SKILL_PALULUSONG_2,
       STRANGER,
       {{TK_Player, STRANGER}, {TK_Hp, PLAYER, 9}},
       {"effect 7442 to 3 +700", "#9 of 1 +200", "sound 31"}},
      {SKILL_FURUSATO_SONG, MEMBER, {{TK_Mp, PLAYER, 9}}, {"#9 of 1 +200"}},
      {SKILL_SURUBINIASONG,
       STRANGER,
       {{TK_Player, STRANGER}, {TK_StoneSkinMax, PLAYER, 30}, {TK_StoneSkinNow, PLAYER, 100}},
       {"effect 7196 to 3 +700", "sound 31", "stone skin 30/100"}},
      {SKILL_BUZIN_SONG,
       PLAYER,
       {{TK_Monster, SLIME, 5}},
       {"Skill! +700", "5 damage to Slime +700", "#5 of 1 +700", "1 leaps 10 from 1 +500",
        "effect 7099 to 11 +700", "sound 31"}},
      {SKILL_RYUUGIN_SONG,
       MEMBER,
       {{TK_SkillExpansion, PLAYER}, {TK_Monster, SLIME, 5}},
       {"Skill! +700", "5 damage to Slime +700", "#5 of 1 +700", "effect 7099 to 1 +700",
        "effect 7099 to 11 +700", "effect 7099 to 11 +700", "sound 31"}},
      {SKILL_SIMILE,
       PLAYER,
       {{TK_Monster, SLIME, 5}},
       {"Skill! +700", "5 damage to Slime +700", "#5 of 1 +700", "effect 7099 to 11 +700"}},
      {SKILL_SIMILE,
       PLAYER,
       {},
       {"Skill! +700", "You sing like another +700", "effect 7435 to 1 +700", "sound 31"}},
  });
}

// SKILL_WATER_ARTS treats the phantom flame like the ninjas' skills do: 10 on the number, 7 and 3
// in the log. SKILL_BIASSURGE both heals and hits, so Rob's 9 HP and the slime's 5 damage come
// from one report.
TEST_F(Uses, spells) {
  // SKILL_EARTH_ARTS strikes three times, 300 ms apart: on the slime at 11 and then 1.732051 to
  // either side, the square root of 3, which gives 12.732051 and 9.267949. SKILL_ATTRIBUTELENGTH
  // takes its effect 2001 from the skill that TK_SkillID names, and repeats its own name for each
  // target.
  check({
      {SKILL_WATER_ARTS,
       PLAYER,
       {{TK_PhantomFlame, SLIME, 3}, {TK_Monster, SLIME, 10}},
       {"Skill! +700", "7 damage to Slime +700", "Phantom flame: 3 more damage +700",
        "#10 of 1 +700", "effect 7431 to 11 +700", "sound 31 +700"}},
      {SKILL_EARTH_ARTS,
       STRANGER,
       {{TK_Monster, SLIME, 5}},
       {"#5 of 15 +700", "effect 7432 to 11 +700", "effect 7432 to 12.732051 +1000",
        "effect 7432 to 9.267949 +1300", "sound 31 +700"}},
      {SKILL_WHOLE_CREATION,
       STRANGER,
       {{TK_Monster, SLIME, 5}},
       {"#5 of 15 +700", "effect 7433 to 11", "effect 8001 to 11 +1000", "sound 31 +700"}},
      {SKILL_GRIEF_CHAIN,
       STRANGER,
       {{TK_Monster, SLIME, 5}},
       {"#5 of 15 +700", "effect 7430 to 11 +700", "sound 31 +700"}},
      {SKILL_ATTRIBUTELENGTH,
       PLAYER,
       {{TK_SkillID, 0, SKILL_ATTRIBUTELENGTH_WATER},
        {TK_Monster, SLIME, 5},
        {TK_Monster, BOAR, 6}},
       {"Skill! +700", "5 damage to Slime +700", "#5 of 1 +700", "effect 2001 to 11 +700",
        "Skill! +700", "6 damage to Boar +700", "#6 of 1 +700", "effect 2001 to 12 +700",
        "sound 31 +700"}},
      {SKILL_MOON_LIGHT,
       MEMBER,
       {{TK_Monster, SLIME, 5}, {TK_Critical, SLIME}},
       {"Rob uses Skill! +700", "Rob: critical! 5 damage to Slime +700", "#5! of 2 +700",
        "effect 7437 to 11 +700", "sound 31 +700"}},
      {SKILL_BIASSURGE,
       MEMBER,
       {{TK_Player, MEMBER, 9}, {TK_Monster, SLIME, 5}},
       {"Rob uses Skill! +700", "Rob +9 HP +700", "#9 of 1 +700", "effect 7483 to 2 +700",
        "Rob: 5 damage to Slime +700", "#5 of 2 +700", "sound 31"}},
  });
  // None of the spells so far may touch the fog, or the next check would prove nothing about
  // SKILL_SMOG.
  EXPECT_FALSE(playerFog().isUsed);
  check({
      {SKILL_SMOG,
       PLAYER,
       {{TK_Monster, SLIME, 5}},
       {"Skill! +700", "effect 7428 to 11 +700", "sound 31 +700"}},
  });
  // Reads the switch and turns it off in one go, so that the mist below has to turn it on again by
  // itself.
  EXPECT_TRUE(std::exchange(playerFog().isUsed, false));
  check({
      {SKILL_BELLADONNAMIST,
       MEMBER,
       {{TK_Player, PLAYER}},
       {"Rob uses Skill! +700", "effect 7510 to 1 +700", "sound 31 +3000"}},
  });
  // Rob's mist counts because it was cast on the player. The player's own smog needed no such
  // entry.
  EXPECT_TRUE(playerFog().isUsed);
}

TEST_F(Uses, otherHelp) {
  // Differs from both clone counts reported below, 0 and 1, so that the final check can tell a
  // report from the starting value.
  customer().part<ScriptState>().mOnesDouble = 2;
  // In SKILL_DRAW and its 80/100 the field that elsewhere holds a target holds the most the skin
  // can bear, 100, and the amount is what is left. SKILL_LENTUS names the player twice and shows
  // one number but two effects. Some skills put their effect on one of those named alone:
  // SKILL_PIU_MOSSO and SKILL_FORCE_ASSAULT on the player, SKILL_FRATERNITY on Rob,
  // SKILL_TACTICS_COMMAND on the first monster.
  check({
      {SKILL_FLAMES_OF_WAR,
       MEMBER,
       {},
       {"Rob uses Skill! +700", "effect 7438 to 2 +700", "sound 31"}},
      {SKILL_STAR_ARTS, MEMBER, {}, {"Rob uses Skill! +700", "effect 7434 to 2 +700", "sound 31"}},
      {SKILL_STAR_ARTS,
       PLAYER,
       {},
       {"Skill! +700", "The power of stars gathers +700", "effect 7434 to 1 +700", "sound 31"}},
      {SKILL_PRESTO,
       MEMBER,
       {},
       {"Skill! +700", "The tune quickens +700", "effect 7436 to 2 +700", "sound 31"}},
      {SKILL_SUMMON_WORKSHOP, PLAYER, {}, {"Skill! +700", "effect 7429 to 1 +700", "sound 31"}},
      {SKILL_ASTROLOGY_SUN,
       PLAYER,
       {{TK_SkillExpansion, 0, 0}, {TK_Player, PLAYER}},
       {"No clone is left (8)", "Skill! +700", "effect 7439 to 1 +700", "sound 31"}},
      {SKILL_ASTROLOGY_YIN,
       PLAYER,
       {{TK_SkillExpansion, 0, 1}, {TK_Hp, 0, 9}, {TK_Player, PLAYER}},
       {"#9 of 1 +200", "Skill! +700", "effect 7440 to 1 +700", "sound 31"}},
      {SKILL_LENTUS,
       PLAYER,
       {{TK_Player, PLAYER, 9}, {TK_Player, PLAYER, 9}},
       {"Skill! +700", "#9 of 1 +200", "effect 7078 to 1 +700", "effect 7078 to 1 +700"}},
      {SKILL_RAMPAGE_NEW,
       MEMBER,
       {},
       {"Rob uses Skill! +700", "effect 7478 to 2 +700", "sound 31"}},
      {SKILL_ORDER_PAIN,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_SkillExpansion, MEMBER}},
       {"Skill! +700", "effect 7496 to 1 +700", "effect 7317 to 2 +700"}},
      {SKILL_FORCE_ASSAULT,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Player, MEMBER}},
       {"Skill! +700", "effect 7488 to 1 +700", "sound 31"}},
      {SKILL_ELDER_BRAIN,
       PLAYER,
       {{TK_Player, PLAYER, 5}, {TK_Player, MEMBER, 6}},
       {"Skill! +700", "Mia +5 HP +700", "#5 of 1 +700", "effect 7489 to 1 +700", "Rob +6 HP +700",
        "#6 of 1 +700", "sound 31"}},
      {SKILL_GOMA_SHADOW_PLAY,
       STRANGER,
       {{TK_Player, PLAYER}},
       {"Eve uses Skill! +700", "effect 7492 to 3 +700", "sound 31"}},
      {SKILL_TACTICS_COMMAND,
       MEMBER,
       {{TK_Monster, SLIME}, {TK_Monster, BOAR}},
       {"Rob uses Skill! +700", "effect 7487 to 11 +700", "sound 31"}},
      {SKILL_DRAW,
       PLAYER,
       {{TK_SkillExpansion, 100, 80}, {TK_SkillExpansion2}, {TK_Player, PLAYER}},
       {"Skill! +700", "A wall of spirit surrounds you +700", "More strength comes with it +700",
        "stone skin 80/100", "effect 7030 to 1 +700", "sound 31 +3000"}},
      {SKILL_PIU_MOSSO,
       MEMBER,
       {{TK_Player, PLAYER}, {TK_Player, MEMBER}},
       {"Rob uses Skill! +700", "effect 7509 to 1 +700", "sound 31 +3000"}},
      {SKILL_FRATERNITY,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Player, MEMBER}},
       {"Skill cast on Rob +700", "effect 7504 to 2 +700", "sound 31 +3000"}},
      {SKILL_BEATDOWN, PLAYER, {}, {"Skill! +700", "effect 7512 to 1 +700", "sound 31 +3000"}},
      {SKILL_PET_BLESS, MEMBER, {{TK_Player, PLAYER}}, {"sound 31 +3000"}},
      {SKILL_PET_ZENINAGE,
       STRANGER,
       {{TK_Monster, SLIME, 5}},
       {"#5 of 15 +700", "effect 7028 at 11 +500", "sound 31 +700", "effect 7515 to 11"}},
  });
  // SKILL_ASTROLOGY_SUN reported 0 and SKILL_ASTROLOGY_YIN after it 1. The second one shows no
  // line about clones, so this is where its report can be seen.
  EXPECT_EQ(customer().part<ScriptState>().mOnesDouble, 1);
}

// TK_SkillLevel says which of its skills the familiar uses, so level 2 of the wolf cub is Claws.
// Without that entry nothing can be named, and the use shows nothing, as in the second case.
TEST_F(Uses, familiarsActForTheirMasters) {
  // Familiars speak under their own kind's name, and their log lines have no delay. Eve's phantom
  // belongs to her, so it gets no log line. TK_Mp tells what a use cost, which is put into words
  // for the wolf cub but not for the skeleton. SKILL_SUMMON_FALFE_SKILL heals on both sides of its
  // attack: the owner's 8 HP come before the skill is even named, Rob's 9 after the damage.
  check({
      {SKILL_SUMMON_SKELETON_SKILL,
       WOLF,
       {{TK_SkillLevel, 0, 1}, {TK_Mp, 0, 6}, {TK_Critical, SLIME}, {TK_Monster, SLIME, 5}},
       {"Skeleton uses Bone throw!", "Skeleton: critical! 5 damage to Slime", "#5! of 1 +700",
        "effect 5 to 11 +700", "sound 102"}},
      {SKILL_SUMMON_SKELETON_SKILL, WOLF, {{TK_Monster, SLIME, 5}}, {}},
      {SKILL_SUMMON_BONE_KNIGHT_SKILL,
       WOLF,
       {{TK_SkillLevel, 0, 2}, {TK_Player, WOLF, 6}},
       {"Bone knight uses Phantom sword!", "#6 of 1 +700", "effect 7036 to 4 +700", "sound 15"}},
      {SKILL_SUMMON_PHANTOM_SKILL,
       STRANGER,
       {{TK_SkillLevel, 0, 3}, {TK_Monster, SLIME, 5}},
       {"#5 of 15 +700", "effect 2001 to 11 +700", "sound 32"}},
      {SKILL_SUMMON_BABY_WOLF_SKILL,
       WOLF,
       {{TK_SkillLevel, 0, 2}, {TK_Mp, 0, 6}, {TK_Monster, SLIME, 5}},
       {"Wolf cub uses Claws!", "Wolf cub: 5 damage to Slime", "#5 of 1 +700",
        "effect 6 to 11 +700", "It cost Mia 6 MP", "sound 71"}},
      {SKILL_SUMMON_KNIGHT_COLON_SKILL,
       WOLF,
       {{TK_SkillLevel, 0, 3}, {TK_Player, MEMBER, 7}},
       {"Sir Colon uses Knight's care!", "Sir Colon +7 HP", "#7 of 1 +700", "effect 5001 to 2 +700",
        "sound 40"}},
      {SKILL_SUMMON_FALFE_SKILL,
       WOLF,
       {{TK_SkillLevel, 0, 1},
        {TK_FamiliarOwner, PLAYER},
        {TK_HealHp, PLAYER, 8},
        {TK_Monster, SLIME, 5},
        {TK_SkillExpansion, MEMBER, 9}},
       {"#8 of 1 +200", "Mia +8 HP", "effect 5002 to 1 +700", "Falfe uses Little thunder!",
        "Falfe: 5 damage to Slime", "#5 of 1 +700", "effect 3001 to 11 +700", "#9 of 2 +200",
        "Rob +9 HP", "effect 5002 to 2 +700", "sound 34"}},
      {SKILL_SUMMON_KETTSEY_SKILL,
       WOLF,
       {{TK_SkillLevel, 0, 2}, {TK_Player, PLAYER}, {TK_HealMp, PLAYER, 4}},
       {"Kettsey uses Cheers!", "Its cheers give you heart", "effect 7029 to 1 +700",
        "#4 of 1 +200", "Mia +4 MP", "effect 7029 to 1 +700", "sound 13"}},
  });
}

// These uses begin with the effect and go through the report target by target, unlike many of the
// tables above, where the name comes first. The order of the lines is part of what is checked.
TEST_F(Uses, oneByOne) {
  // SKILL_KASSATSUJIZAI logs its first hit alone and shows the second number 200 later, at +900.
  // SKILL_ONESPARK shows its number at +200, ahead of the log line at +700. SKILL_HEAL by Eve on
  // herself shows a number but no text, while her healing of the player is told. SKILL_STONESKIN
  // carries 500 in the place of the target and 400 as the amount, which gives 400/500, and is
  // ignored when Eve is the user.
  check({
      // Each target's line names a party member's skill anew, the player's own once
      {SKILL_FIRELANCE,
       MEMBER,
       {{TK_Monster, SLIME, 5}, {TK_Monster, BOAR, 6}},
       {"effect 1001 to 11 +700", "Rob uses Skill! +700", "#5 of 2 +700",
        "Rob: 5 damage to Slime +700", "effect 1001 to 12 +700", "Rob uses Skill! +700",
        "#6 of 2 +700", "Rob: 6 damage to Boar +700", "sound 31 +700"}},
      {SKILL_CROSSFIRE,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Monster, SLIME, 5}, {TK_Monster, BOAR, 6}},
       {"effect 7083 to 11 +700", "Skill! +700", "#5! of 1 +700",
        "Crossfire! 5 damage to Slime +700", "effect 7083 to 12 +700", "#6! of 1 +700",
        "Crossfire! 6 damage to Boar +700", "sound 31 +700"}},
      // What its stronger form does belongs to the line that names the skill
      {SKILL_BLAME,
       PLAYER,
       {{TK_Player, MEMBER}, {TK_Player, PLAYER, 1}},
       {"Skill used on Rob +700", "effect 7249 to 2 +700", "effect 7249 to 1 +700",
        "sound 31 +700"}},
      {SKILL_HEAL,
       STRANGER,
       {{TK_Player, PLAYER, 5}, {TK_Player, STRANGER, 7}},
       {"effect 5002 to 1 +700", "#5 of 1 +700", "Eve heals: Mia +5 HP +700",
        "effect 5002 to 3 +700", "#7 of 15 +700", "sound 31 +700"}},
      {SKILL_BANDIT,
       STRANGER,
       {{TK_Player, PLAYER, 5}},
       {"effect 7090 to 1 +700", "Eve +5 HP +700", "sound 31 +700"}},
      {SKILL_KASSATSUJIZAI,
       PLAYER,
       {{TK_Monster, SLIME, 5}, {TK_Monster, BOAR, 6}},
       {"effect 7245 to 11 +700", "Skill! +700", "5 damage to Slime +700", "#5 of 1 +700",
        "effect 7245 to 12 +700", "#6 of 1 +900", "sound 31 +700"}},
      {SKILL_ONESPARK,
       PLAYER,
       {{TK_Monster, SLIME, 5}, {TK_Critical, SLIME}},
       {"effect 7102 to 11 +700", "Skill! +200", "Critical! 5 damage to Slime +700",
        "#5! of 1 +200", "sound 31 +700"}},
      // One pillar for all, though its mark comes first
      {SKILL_PILLAR_BLADE,
       STRANGER,
       {{TK_Critical, SLIME}, {TK_Monster, SLIME, 5}, {TK_Monster, BOAR, 6}},
       {"effect 7244 to 11", "#5 of 15 +200", "#6 of 15 +200", "sound 31"}},
      {SKILL_STANPARRING,
       PLAYER,
       {{TK_Counter, SLIME, 9}, {TK_CleanHit, SLIME}},
       {"#9!* of 1 +700", "Clean parry! 9 damage to Slime"}},
      {SKILL_SHINTOUMEKKYAKU, MEMBER, {}, {"effect 7096 to 2", "Rob uses Skill!", "sound 31"}},
      // What the user's skin still bears
      {SKILL_STONESKIN, PLAYER, {{TK_Player, 500, 400}}, {"stone skin 400/500"}},
      {SKILL_STONESKIN, STRANGER, {{TK_Player, 500, 400}}, {}},
      {SKILL_IBATION, PLAYER, {{TK_Player, PLAYER}}, {"You feel light! +700", "More AGI +700"}},
      {SKILL_IBATION,
       PLAYER,
       {{TK_Player, STRANGER}},
       {"effect 9005 to 3 +700", "Eve feels light +700"}},
      // Without a report there is nothing to tell of clones
      {SKILL_ONES_DOUBLE, PLAYER, {}, {"effect 7133 to 1 +700", "sound 31 +700"}},
  });
  // The last argument says that the user is a monster. Its lines come without a delay, and the
  // damage is told without naming the skill. SKILL_FIRELANCE has been taught by the table above.
  EXPECT_EQ(
      use(SKILL_FIRELANCE, SLIME, {{TK_Player, PLAYER, 5}}, TK_Monster),
      (std::vector<std::string>{"effect 1001 to 1", "#5 of 1", "5 damage to Mia", "sound 31"}))
      << "a monster's";
}

/// Those near hear of a use with all its numbers.
TEST_F(Uses, tellOnlyThePlayerWhatTheyBringTheirUser) {
  // In the later rows the two fields behind the kind are plain amounts and no target: 50 and 20
  // become +50 HP and +20 MP, 50 alone the protection of a cast.
  constexpr struct {
    int32 skill;
    SkillTarget report;
    const char* told;
    bool heals = false;  // its user alone
  } kCases[] = {
      {SKILL_A_BITEATTACK, {TK_SkillExpansion, SLIME, 7}, "#7 of 1 +200", true},
      {SKILL_LOUCURA, {TK_SkillExpansion, SLIME, 7}, "#7 of 1 +200", true},
      {SKILL_REACTIVE_HEAL, {TK_SkillExpansion, SLIME, 7}, "#7 of 1 +200"},
      {SKILL_PANAKEA, {TK_SkillExpansion, 50, 20}, "+50 HP, +20 MP"},
      {SKILL_CASTBARIA, {TK_SkillExpansion, 50}, "Your cast is protected (50%) +700"},
      {SKILL_PENETRATE, {TK_SkillExpansion, 0, 50}, "50% of the defence pierced +700"},
  };
  for (const auto& [skill, report, told, heals] : kCases) {
    teach(skill, "Skill");
    // Each user has the report and the user's own entry. The count is compared with a bool, so the
    // line has to appear exactly once for the player and not at all for Rob and Eve.
    for (int32 user : {PLAYER, MEMBER, STRANGER})
      EXPECT_EQ(std::ranges::count(use(skill, user, {report, {TK_Player, user}}), told),
                user == PLAYER)
          << skill << " by " << user;
    // Now Eve uses the skill on the player. What heals its user alone must then stay untold, which
    // makes the expected count 0. The other rows do concern the player and expect 1.
    EXPECT_EQ(std::ranges::count(use(skill, STRANGER, {report, {TK_Player, PLAYER}}), told), !heals)
        << skill << " on the player";
  }
}

TEST_F(Uses, mayBeHidden) {
  // The option below is set along with this switch, so that the choice of whose effects to show is
  // in force for the table.
  featureConfig().isUseAcquaintanceOnlySkillEffect = 1;
  options().SkillEffectDisp = 7;  // all but the player's own
  // Hiding concerns effects and nothing else: numbers, texts and sounds stay. SKILL_PET_ZENINAGE
  // loses both of the effects it has among the other help, 7028 and 7515, and Rob's tea party
  // loses its 7390, which the player's own keeps.
  check({
      {SKILL_FINISH_BLOW, STRANGER, {{TK_Monster, SLIME, 5}}, {"#5 of 15 +700", "sound 31 +700"}},
      {SKILL_PET_ZENINAGE, STRANGER, {{TK_Monster, SLIME, 5}}, {"#5 of 15 +700", "sound 31 +700"}},
      {SKILL_MAD_TEA_PARTY, MEMBER, {}, {"Rob uses Skill! +700", "sound 31"}},
      {SKILL_MAD_TEA_PARTY,
       PLAYER,
       {},
       {"Skill! +700", "A mad tea party begins +700", "effect 7390 to 1 +700", "sound 31"}},
  });
}

// ---- All of them

constexpr int32 kWithPresenters[] = {
    1001,  1002,  1003,  1924,  2001,  2002, 2003, 3001, 3002, 3003, 4001, 4002,  4003,  5001,
    5002,  5003,  5004,  5005,  5006,  5007, 6001, 6002, 6003, 7011, 7012, 7013,  7014,  7019,
    7021,  7023,  7025,  7026,  7030,  7033, 7035, 7037, 7038, 7039, 7041, 7043,  7044,  7045,
    7046,  7047,  7048,  7049,  7050,  7051, 7052, 7054, 7055, 7057, 7058, 7059,  7060,  7062,
    7063,  7064,  7065,  7066,  7067,  7068, 7069, 7070, 7072, 7073, 7074, 7075,  7076,  7077,
    7078,  7079,  7081,  7082,  7083,  7084, 7085, 7087, 7090, 7092, 7094, 7096,  7097,  7099,
    7101,  7102,  7103,  7104,  7105,  7106, 7132, 7133, 7134, 7135, 7136, 7191,  7192,  7193,
    7194,  7195,  7196,  7197,  7198,  7199, 7200, 7202, 7203, 7205, 7206, 7207,  7208,  7209,
    7210,  7211,  7213,  7214,  7215,  7217, 7218, 7220, 7221, 7222, 7223, 7224,  7225,  7226,
    7227,  7228,  7229,  7231,  7232,  7244, 7245, 7246, 7247, 7248, 7249, 7250,  7251,  7252,
    7253,  7259,  7260,  7261,  7262,  7264, 7265, 7266, 7268, 7269, 7271, 7272,  7273,  7274,
    7277,  7278,  7279,  7280,  7281,  7308, 7309, 7310, 7311, 7312, 7313, 7314,  7315,  7316,
    7317,  7318,  7319,  7320,  7323,  7324, 7326, 7327, 7328, 7329, 7330, 7331,  7332,  7333,
    7340,  7342,  7343,  7344,  7345,  7350, 7353, 7354, 7356, 7357, 7363, 7364,  7365,  7366,
    7367,  7368,  7369,  7371,  7372,  7373, 7374, 7375, 7377, 7379, 7380, 7381,  7383,  7384,
    7385,  7388,  7389,  7390,  7391,  7392, 7393, 7394, 7397, 7398, 7399, 7400,  7401,  7402,
    7403,  7404,  7405,  7406,  7407,  7408, 7409, 7410, 7411, 7413, 7414, 7415,  7416,  7417,
    7418,  7419,  7420,  7421,  7422,  7423, 7424, 7425, 7426, 7428, 7429, 7430,  7431,  7432,
    7433,  7434,  7435,  7436,  7437,  7438, 7439, 7440, 7441, 7442, 7443, 7444,  7445,  7446,
    7447,  7448,  7449,  7450,  7451,  7452, 7453, 7456, 7457, 7458, 7461, 7462,  7465,  7466,
    7468,  7469,  7472,  7474,  7476,  7478, 7480, 7482, 7483, 7486, 7487, 7488,  7489,  7491,
    7492,  7493,  7496,  7497,  7498,  7499, 7501, 7502, 7504, 7505, 7506, 7508,  7509,  7510,
    7512,  7513,  7514,  7515,  7516,  7517, 7521, 8501, 8502, 8503, 9001, 9002,  9003,  9004,
    9005,  9006,  9007,  9008,  9010,  9011, 9012, 9013, 9014, 9016, 9017, 10001, 10002, 10003,
    10004, 10005, 10006, 10008, 20005, 20009};

// Goes through the numbers below SKILL_ITEM_MIN in rising order and compares element by element,
// so kWithPresenters has to stay sorted and complete. Whoever adds or removes a presenter has to
// change the list too, which also feeds the last test.
TEST(Skills, knowTheirPresenters) {
  std::vector<int32> found;
  for (int32 skill = 0; skill < SKILL_ITEM_MIN; ++skill)
    if (presenterOf(skill)) found.push_back(skill);
  EXPECT_THAT(found, testing::ElementsAreArray(kWithPresenters));
}

/// Remembers what a world's archives have to hold.
struct Wanted : CollectedStage {
  // Sets, because the same effect or sound is asked for by many uses and needs to be looked up
  // just once.
  std::set<int32> effects, sounds;
  using CollectedStage::CollectedStage;
  // Notes the number and hands the effect on, so that its line still gets into the collected list.
  void skillEffect(const SkillEffect& effect) override {
    effects.insert(effect.id);
    CollectedStage::skillEffect(effect);
  }
  void effect(const EffectRequest& effect) override {
    effects.insert(effect.id);
    CollectedStage::effect(effect);
  }
  // Isn't handed on, so a sound that comes this way leaves no line. The check for uses that show
  // nothing has to reckon with empty lists for that reason.
  void sound(int32 id, int32) override { sounds.insert(id); }
};

/// As the sample world reports them, by everybody.
TEST_F(Uses, nameOnlyWhatThereIs) {
  // On oneself these show no line, number or effect.
  constexpr int32 kUnseen[] = {SKILL_JUDGEMENT, SKILL_SOULCONNECT, SKILL_FRATERNITY,
                               SKILL_EMOTION_SPIN, SKILL_EMOTION_VALENTINE_KISS};
  // The reference is taken before the pointer is moved into setStage. From then on the stage
  // belongs to the fixture's side, and wanted is valid as long as it isn't replaced.
  auto owned = std::make_unique<Wanted>(shown);
  auto& wanted = *owned;
  setStage(std::move(owned));
  // Teaches all of them before the first use, since a use may name a skill other than its own.
  for (auto skill : kWithPresenters) teach(skill, "Skill");
  teach(SKILL_HEAL, "Skill");
  for (auto skill : kWithPresenters)
    for (int32 user : {PLAYER, MEMBER, STRANGER, WOLF, PLAYER, MEMBER, WOLF}) {
      // Skills meant for monsters are aimed at the slime, the others at their user. Player, Rob
      // and wolf have a second turn after the first round, and so also run on the state that
      // earlier uses left.
      const bool hits = sample::isForMonsters(int16(skill));
      const auto report = sample::reportOf(
          int16(skill), {TK_Player, user, double(user), 0, people().owner(user)},
          {int8(hits ? TK_Monster : TK_Player), hits ? int32(SLIME) : user, 11, 0});
      const auto lines = use(skill, user, report.targetarray);
      // Keys of texts look like format_skill_buff_end_effect, so an underscore in a line means
      // that a key was shown where its text should be.
      for (const auto& line : lines)
        EXPECT_EQ(line.find('_'), std::string::npos) << skill << ": " << line;
      // This is true for an empty list as well, so a use without a single line counts as unseen
      // too.
      const bool isOnlyHeard =
          std::ranges::all_of(lines, [](const auto& line) { return line.starts_with("sound"); });
      // Works in both directions: a skill outside kUnseen has to show something on the player, and
      // one inside it must not. The other users are left out, as much of what they do isn't shown.
      if (user == PLAYER) EXPECT_EQ(isOnlyHeard, std::ranges::count(kUnseen, skill) == 1) << skill;
    }
  // The effects lie in three groups of files, and merging makes one set of names to search.
  auto files = sample::effectFiles();
  files.merge(sample::skillFigureFiles());
  files.merge(sample::fieldMarkFiles());
  // An effect number that is also the number of a taught skill comes from the teaching in this
  // test and has no file to find. Others, such as 1002 if it weren't taught, would need
  // effect_1002.d4d.
  for (auto id : wanted.effects)
    if (!SkillManager::getDBSkill(id))  // what it was taught with
      EXPECT_TRUE(files.contains(fmt::format("effect_{}.d4d", id))) << id;
  for (auto id : wanted.sounds) EXPECT_TRUE(sample::soundEffects().contains(id)) << id;
}

}  // namespace
}  // namespace morva
