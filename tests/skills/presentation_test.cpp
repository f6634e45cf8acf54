// What the player reads, sees and hears of a fight.
#include <gmock/gmock.h>

#include <numeric>

#include "foundation/localized_text.h"
#include "presentation/developer/debug_draw.h"
#include "skills/player_side.h"
#include "skills/presentation/messages.h"
#include "skills/presentation/server_messages.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "state/script_state.h"
#include "tests/expect_error.h"
#include "tests/skills/shown.h"

namespace morva {
namespace {

using enum SkillUsePacket::TargetKind;
using Lines = std::vector<std::string>;

// A case names the skill, its user, the targets as the server lists them, and the exact lines in
// their order. The number after "of" follows the user: 1 for the player, 2 for a party member, 15
// for a stranger, whose blows show numbers but no text.
TEST_F(Shown, newerSkills) {
  // A mark's place in the list matters, and skills read it differently. With SKILL_METEOR_IMPACT
  // the TK_CleanHit that names SLIME makes the next blow, on BOAR, the clean one. With
  // SKILL_KILLER_THROW the TK_Critical belongs to the blow before it. Monster 99 has no actor, so
  // its 5 damage leaves no line. A stranger's SKILL_STARK does get text, because it lands on the
  // player.
  check({
      {SKILL_METEOR_IMPACT,
       PLAYER,
       {{TK_Monster, SLIME, 10}, {TK_CleanHit, SLIME}, {TK_Monster, BOAR, 20}},
       {"Skill! +700", "10 damage to Slime +700", "#10 of 1 +700", "sound 31 +700",
        "effect 7310 to 11 +700", "Clean hit! 20 damage to Boar +700", "#20* of 1 +700"}},
      {SKILL_KILLER_THROW,
       MEMBER,
       {{TK_Monster, SLIME, 10}, {TK_Critical, SLIME}, {TK_Monster, 99, 5}},
       {"Rob uses Skill! +700", "Rob: critical! 10 damage to Slime +700", "#10! of 2 +700",
        "sound 31 +700", "effect 7312 to 11 +700"}},
      {SKILL_CUT_ARROW,
       STRANGER,
       {{TK_Monster, SLIME, 10}},
       {"#10 of 15 +700", "sound 31 +700", "effect 7342 to 11"}},
      {SKILL_EGRIGORI,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Player, MEMBER}},
       {"Skill! +700", "flash 0", "effect 7316 to 1 +700", "effect 7316 to 2 +700", "sound 31"}},
      {SKILL_LOST_COLOSSEO,
       MEMBER,
       {},
       {"Rob uses Skill! +700", "effect 7315 to 2 +700", "sound 31"}},
      {SKILL_STARK,
       STRANGER,
       {{TK_Player, PLAYER}},
       {"Eve uses Skill! +700", "Your body grows strong +700", "effect 7281 to 1 +700",
        "sound 31"}},
      {SKILL_THROW_REVITA,
       PLAYER,
       {{TK_Player, MEMBER, 5}, {TK_Player, STRANGER, 6}},
       {"Skill! +700", "Rob +5 HP +700", "#5 of 1 +700", "effect 7309 to 2 +700", "Eve +6 HP +700",
        "#6 of 1 +700", "effect 7309 to 3 +700", "sound 31 +700"}},
  });
}

// These share one way of showing and differ in how often effects and sounds come. The sound is
// played once however many targets there are.
TEST_F(Shown, skillsThatAreRows) {
  // Named for their effects: plain shows its own on each target, once on the first alone. twice
  // shows its own on the first at +700 and 5009 there at +1300, while the second target gets 5009
  // at both times.
  const int32 plain = SKILL_SLASH, once = SKILL_VALKYRIE_BLADE, twice = SKILL_FINISH_BLOW;
  // One TK_Critical between two blows marks both of them in the first case. The TK_Judgement entry
  // there gives a line of its own, ahead of the skill's name and without a delay. SKILL_ANTI_VIRUS
  // has text when the player casts it, but between a stranger and a party member it leaves just
  // the effect.
  check({
      {plain,
       PLAYER,
       {{TK_Judgement, PLAYER}, {TK_Monster, SLIME, 5}, {TK_Critical, BOAR}, {TK_Monster, BOAR, 6}},
       {"Judgement adds its power!", "Skill! +700", "Critical! 5 damage to Slime +700",
        "#5! of 1 +700", "sound 31 +700", "effect 7366 to 11 +700",
        "Critical! 6 damage to Boar +700", "#6! of 1 +700", "effect 7366 to 12 +700"}},
      {once,
       STRANGER,
       {{TK_Monster, SLIME, 5}, {TK_Monster, BOAR, 6}},
       {"#5 of 15 +700", "sound 31 +700", "effect 7375 to 11 +700", "#6 of 15 +700"}},
      {twice,
       STRANGER,
       {{TK_Monster, SLIME, 5}, {TK_Monster, BOAR, 6}},
       {"#5 of 15 +700", "sound 31 +700", "effect 7389 to 11 +700", "effect 5009 to 11 +1300",
        "#6 of 15 +700", "effect 5009 to 12 +700", "effect 5009 to 12 +1300"}},
      {SKILL_MINISTERIUM,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Player, MEMBER}},
       {"Skill! +700", "Devotion gives you strength! +700", "effect 7372 to 1 +700",
        "effect 7372 to 2 +700", "sound 31"}},
      {SKILL_ANTI_VIRUS,
       PLAYER,
       {{TK_Player, MEMBER}, {TK_Player, STRANGER}},
       {"Skill! +700", "More resistance to ailments +700", "effect 7421 to 2 +700",
        "effect 7421 to 3 +700", "sound 31"}},
      {SKILL_ANTI_VIRUS, STRANGER, {{TK_Player, MEMBER}}, {"effect 7421 to 2 +700"}},
  });
}

// Unlike the newer skills, most of these ask for the effect before the text, so the order of the
// expected lines is part of what is tested.
TEST_F(Shown, olderSkills) {
  // For SKILL_ARROWRAIN the TK_None entry carries the number of hits in the place of a uuid. Its
  // 10 damage falls into 3, 3 and 4 at +300, +500 and +700, and the whole sum is told at +900,
  // after the last hit. In SKILL_STAN_BASH one TK_Critical marks both blows. SKILL_DUALBLOW
  // without targets shows nothing at all.
  check({
      {SKILL_FIRELANCE,
       PLAYER,
       {{TK_Monster, SLIME, 48}},
       {"effect 1001 to 11 +700", "#48 of 1 +700", "48 damage to Slime +700", "sound 31 +700"}},
      {SKILL_STAN_BASH,
       PLAYER,
       {{TK_Monster, SLIME, 7}, {TK_Critical, SLIME}, {TK_Monster, BOAR, 8}},
       {"effect 7012 to 11 +700", "Skill! +200", "#7! of 1 +200",
        "Critical! 7 damage to Slime +200", "effect 7012 to 12 +700", "#8! of 1 +200",
        "Critical! 8 damage to Boar +200", "sound 31 +700"}},
      {SKILL_ARROWRAIN,
       PLAYER,
       {{TK_Monster, SLIME, 10}, {TK_None, 3}},
       {"effect 9013 to 11 +700", "Skill!! 3HITS +700", "#3 of 1 +300", "#3 of 1 +500",
        "#4 of 1 +700", "10 damage to Slime +900", "sound 31 +700"}},
      {SKILL_HEAL,
       MEMBER,
       {{TK_Player, PLAYER, 30}},
       {"effect 5002 to 1 +700", "#30 of 1 +700", "Rob heals: Mia +30 HP +700", "sound 31 +700"}},
      {SKILL_GLORIA,
       PLAYER,
       {{TK_Player, PLAYER}},
       {"Skill! +700", "Light fills your weapon +700"}},
      {SKILL_DUALBLOW, PLAYER, {}, {}},
  });
}

TEST_F(Shown, skillsWithAStoryOfTheirOwn) {
  // Some skills borrow another's effect, so the lender needs a row as well: SKILL_SHINTOUMEKKYAKU
  // shows 1001, the number of SKILL_FIRELANCE, and SKILL_RESURRECTION shows 5002, as SKILL_HEAL
  // does.
  for (auto other : {SKILL_DRAIN, SKILL_FIRELANCE, SKILL_HEAL, SKILL_VENOM_FIST, SKILL_BACKSTAB})
    teach(other, "Skill");
  // The fields of TK_SkillExpansion mean what the skill makes of them: 60 and 30 become "[30/60]"
  // for SKILL_MANNASTOCK, while for SKILL_OVER_CLOCK a value of 0 tells of the recoil and 100 of
  // the skill itself. SKILL_TYRANTEDGE stops at monster 99, which has no actor, so the blow on
  // BOAR behind it isn't shown either. TK_SpellBurst puts "!" on the number but doesn't change the
  // text. SKILL_BACKSTAB_SIDE is critical without a TK_Critical entry.
  check({
      {SKILL_ICE_FLEUR,
       PLAYER,
       {{TK_SkillExpansion, PLAYER, 1},
        {TK_CleanHit, SLIME},
        {TK_Monster, SLIME, 100},
        {TK_Monster, BOAR, 7}},
       {"Skill! +700", "Hits: 1! +700", "Clean hit! 100 damage to Slime +700", "#100* of 1 +700",
        "sound 31 +700", "effect 7313 to 11 +700", "7 damage to Boar +700", "#7 of 1 +700"}},
      {SKILL_DARK_JAVELIN,
       PLAYER,
       {{TK_Monster, SLIME, 50}, {TK_Player, PLAYER, 9}, {TK_Player, MEMBER, 8}},
       {"Skill! +700", "50 damage to Slime +700", "#50 of 1 +700", "effect 7331 to 11 +700",
        "#9 of 1 +700", "Mia +9 HP +700", "#8 of 1 +700", "Rob +8 HP +700", "effect 6002 to 1 +700",
        "sound 31 +700"}},
      {SKILL_SEARCH,
       MEMBER,
       {{TK_Element, SLIME, 3}, {TK_Monster, SLIME, 8}},
       {"Rob uses Skill! +700", "Rob: 8 damage to Slime +700", "Slime's element: wind +700",
        "#8 of 2 +700", "effect 7278 to 11 +700", "sound 31 +700"}},
      {SKILL_SLASHNAIL,
       STRANGER,
       {{TK_Monster, SLIME, 8}, {TK_CleanHit, SLIME}},
       {"#8* of 15 +700", "effect 7268 to 11 +700", "sound 31 +700"}},
      {SKILL_TYRANTEDGE,
       PLAYER,
       {{TK_Monster, SLIME, 8},
        {TK_SkillExpansion, 1, 0},
        {TK_Monster, 99, 5},
        {TK_Monster, BOAR, 5}},
       {"Skill! +700", "8 damage to Slime +700", "#8 of 1 +700", "effect 7271 to 11 +700",
        "sound 31 +700", "A clone is gone (8) +700"}},
      {SKILL_NIGHT_GESH,
       MEMBER,
       {{TK_Player, MEMBER}, {TK_Monster, SLIME, 8}},
       {"Rob uses Skill! +700", "sound 31", "Rob uses Skill! +700", "Rob: 8 damage to Slime +700",
        "#8 of 2 +700", "effect 7314 to 11 +700"}},
      {SKILL_ICHIMOUDAJIN,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Monster, SLIME, 8}},
       {"Skill! +700", "8 damage to Slime +700", "#8 of 1", "sound 31", "effect 7228 at 1",
        "effect 7228 at 1"}},
      {SKILL_CADARUERECUCIO,
       MEMBER,
       {{TK_Monster, SLIME, 8}, {TK_SpellBurst, MEMBER}},
       {"Rob uses Skill! +700", "Rob: 8 damage to Slime +700", "#8! of 2 +700", "sound 31 +700",
        "effect 7094 to 11 +700"}},
      {SKILL_VENOM_BOMB,
       MEMBER,
       {{TK_Monster, SLIME, 8}, {TK_Monster, BOAR, 9}},
       {"Rob uses Skill! +700", "Rob: 8 damage to Slime +700", "#8 of 2 +700", "sound 31 +700",
        "effect 7021 at 11", "effect 7311 to 11 +3000", "Rob uses Skill! +700",
        "Rob: 9 damage to Boar +700", "#9 of 2 +700"}},
      {SKILL_VENOM_FIST_SIDE,
       PLAYER,
       {{TK_Monster, SLIME, 8}, {TK_Critical, SLIME}},
       {"Skill! +700", "flash 0", "Critical! 8 damage to Slime +700", "#8! of 1 +700",
        "sound 31 +700", "effect 7318 to 11 +700"}},
      {SKILL_BANDERSNATCH,
       PLAYER,
       {{TK_SkillExpansion, PLAYER, 1}, {TK_Monster, SLIME, 8}},
       {"flash 1", "Skill! +700", "8 damage to Slime +700", "#8 of 1 +700", "effect 17343 to 11",
        "sound 31"}},
      {SKILL_OVER_CLOCK,
       PLAYER,
       {{TK_SkillExpansion, PLAYER, 0}, {TK_Player, PLAYER, 6}},
       {"The recoil of your attack costs 6 HP +700", "Your concentration is gone (8) +700"}},
      {SKILL_OVER_CLOCK,
       PLAYER,
       {{TK_SkillExpansion, PLAYER, 100}, {TK_Player, PLAYER, 6}},
       {"Skill! +700", "shake", "sound 31", "effect 7231 to 1 +700"}},
      {SKILL_BRIGHTHEAL,
       STRANGER,
       {{TK_SkillExpansion, PLAYER}, {TK_Player, PLAYER, 6}, {TK_Player, MEMBER, 7}},
       {"Eve heals: Mia +6 HP +700", "#6 of 1 +700", "Your ailments are healed, too +700",
        "effect 7222 to 1 +700", "#7 of 1 +700", "effect 7222 to 2 +700", "sound 31"}},
      {SKILL_MIRRORCOAT,
       MEMBER,
       {{TK_SkillExpansion, PLAYER, 2}},
       {"Rob uses Skill! Clones left: 2 (8) +700", "1 fades +700", "effect 7280 to 1 +700",
        "sound 31 +700"}},
      {SKILL_SOULCONNECT,
       PLAYER,
       {{TK_Player, PLAYER}, {TK_Player, MEMBER}},
       {"Skill cast on Rob +700", "effect 7272 to 2 +700", "sound 31 +3000"}},
      {SKILL_RAGE_UP,
       MEMBER,
       {{TK_Player, PLAYER, 6}},
       {"Rob heals: Mia +6 HP +700", "#6 of 1 +700", "effect 7273 to 1 +700", "sound 31 +700"}},
      {SKILL_ASHURAAURA,
       PLAYER,
       {{TK_SkillExpansion, PLAYER, 0}, {TK_Player, PLAYER}},
       {"The war god's aura has ended (8)", "Skill! +700", "shake", "effect 7223 to 1 +700",
        "sound 31"}},
      // The older ones
      {SKILL_COUNTER,
       PLAYER,
       {{TK_Counter, SLIME, 33}, {TK_Critical, SLIME}},
       {"#33! of 1 +700", "Critical counter! 33 damage to Slime +700"}},
      {SKILL_PILLAR_BLADE,
       PLAYER,
       {{TK_Monster, SLIME, 8}, {TK_Critical, SLIME}, {TK_Monster, BOAR, 9}},
       {"effect 7244 to 11", "Skill! +200", "Critical! 8 damage to Slime", "#8! of 1 +200",
        "9 damage to Boar", "#9 of 1 +200", "sound 31"}},
      {SKILL_RICHTER,
       MEMBER,
       {{TK_Monster, SLIME, 8}, {TK_Element, SLIME, 6}},
       {"effect 7252 to 11", "Rob uses Skill! +200", "Rob: 8 damage to Slime +200", "#8 of 2 +200",
        "Slime's element is darkness now +200", "sound 31"}},
      {SKILL_BACKSTAB_SIDE,
       PLAYER,
       {{TK_Monster, SLIME, 8}, {TK_None, 0, 5}},
       {"effect 5 to 11 +700", "Skill! (side) +700", "#8! of 1 +700",
        "Critical! 8 damage to Slime +700", "sound 31 +700"}},
      {SKILL_MANNASTOCK,
       PLAYER,
       {{TK_SkillExpansion, 60, 30}},
       {"Skill![30/60] +700", "effect 7072 to 1 +700", "sound 31 +700"}},
      {SKILL_ONES_DOUBLE,
       PLAYER,
       {{TK_SkillExpansion, 2, 0}},
       {"No clone is left (8)", "sound 31 +700"}},
      {SKILL_SHINTOUMEKKYAKU,
       PLAYER,
       {{TK_Monster, SLIME, 5}},
       {"Your calm absorbed 5 damage (8) +750", "effect 1001 to 1 +1200", "sound 31 +700"}},
      {SKILL_BLOODHIT,
       PLAYER,
       {{TK_Monster, SLIME, 8}, {TK_Player, PLAYER, 3}},
       {"effect 7014 to 11 +700", "Skill! +700", "8 damage to Slime", "#8 of 1 +700",
        "effect 7014 to 1 +700", "#3 of 1 +700", "3 HP drained +700", "sound 31 +700"}},
      {SKILL_EREARAIN,
       PLAYER,
       {{TK_Monster, SLIME, 8}, {TK_Critical, SLIME}, {TK_Monster, BOAR, 9}},
       {"sound 31 +700", "Skill! +700", "Critical! 8 damage to Slime", "#8! of 1 +700",
        "effect 7082 to 11 +700", "9 damage to Boar", "#9 of 1 +700", "effect 7082 to 12 +700"}},
      {SKILL_GLORIA,
       PLAYER,
       {{TK_Player, MEMBER}},
       {"effect 7019 to 2 +700", "Skill cast on Rob +700"}},
      {SKILL_HEALING,
       MEMBER,
       {{TK_Player, PLAYER}, {TK_Player, PLAYER, 9}},
       {"effect 7079 to 1 +700", "effect 7079 to 1 +700", "Skill! +700", "#9 of 1 +700",
        "sound 31 +700"}},
      {SKILL_RESURRECTION,
       PLAYER,
       {{TK_SkillRevive, MEMBER}},
       {"effect 5002 to 1 +700", "sound 31 +700"}},
  });
}

// The server's count of hits decides how many numbers are shown, so it needs an upper bound, and
// the split must stay exact for any sum.
TEST_F(Shown, aCountFromTheWireDoesNotFloodTheScreen) {
  teach(SKILL_ARROWRAIN, "Rain");
  // Two billion hits are asked for, and the bound covers all lines together: numbers, text, effect
  // and sound.
  EXPECT_LT(use(SKILL_ARROWRAIN, PLAYER, {{TK_Monster, SLIME, 5000}, {TK_None, 2000000000}}).size(),
            110u);
  // More hits than damage still gives one entry for each hit, so some of the 60 must be 0.
  EXPECT_EQ(CalcMultipleDamage(60, 10).size(), 60u);
  // 1 is less than the 7 hits, and none of the four divides evenly by 7: 12345 leaves 4 over.
  // Rounding must neither lose damage nor push an entry below 0.
  for (auto damage : {1, 10, 50, 12345}) {
    const auto hits = CalcMultipleDamage(7, damage);
    EXPECT_EQ(std::accumulate(hits.begin(), hits.end(), 0), damage);
    EXPECT_GE(*std::ranges::min_element(hits), 0);
  }
  // An even share is 30000 / 30 = 1000, so no hit may reach twice that.
  const auto alike = CalcMultipleDamage(30, 30000);
  EXPECT_LT(*std::ranges::max_element(alike), 2000) << "the first hit is one among many";
}

TEST_F(Shown, gaugesFollowTheServer) {
  using SkillManager::gauge;
  // The member's 7 comes after the player's 40, so a gauge that took any entry would end at 7.
  use(SKILL_JUDGEMENT, PLAYER, {{TK_Judgement, PLAYER, 40}, {TK_Judgement, MEMBER, 7}},
      TK_SkillExpansion);
  EXPECT_EQ(gauge(Gauge::Judgement), 40);
  // A loss greater than what is there empties the gauge; it doesn't go below 0.
  EXPECT_EQ(use(SKILL_JUDGEMENT, PLAYER, {{TK_Judgement, PLAYER, -100}}, TK_SkillExpansion),
            Lines{"You fell, and lost judgement's power"});
  EXPECT_EQ(gauge(Gauge::Judgement), 0);
}

/// All that waits, shown in one pass.
Lines pass(Lines& shown, std::vector<ServerMessage> messages) {
  // shown is the list the stage writes to, so it is cleared before the messages are handled and
  // read after.
  shown.clear();
  // Replaces what was waiting, so nothing left from an earlier pass is shown again.
  customer().part<ServerMessageManager>().messages = std::move(messages);
  NativeConnection::getServerMessageFromNative();
  return shown;
}

TEST_F(Shown, messagesInTheirOrder) {
  // Must stand before the pass, since the error is raised while the messages are handled. "uuid_x"
  // holds no number, and that message alone may fail.
  ExpectError failure("PI_SpecialProcessing");
  // Two abnormal states in one packet give two lines. The broken message leaves none, and the two
  // behind it are still handled, so one bad message doesn't hold up the rest.
  EXPECT_EQ(
      pass(shown, {{PI_MesAddAbnormal, MesAbnormalPacket{Abnormal::Poison | Abnormal::Freeze}},
                   {PI_SpecialProcessing, SpecialProcessingPacket{0, {"uuid_x/angle_90"}}},
                   {PI_MesPeriodicAbnormal, MesPeriodicAbnormalPacket{Abnormal::Poison, 5}},
                   {PI_MesEndAbnormal, MesEndAbnormalPacket{Abnormal::Poison, 0}}}),
      (Lines{"Mia is poisoned", "Mia is frozen", "effect 7015 at 1", "Poison costs Mia 5 HP",
             "#5 of 1", "Mia is free of poison"}));
}

// Each case is one message and all it shows, from blows in both directions to the defeat at the
// end.
TEST_F(Shown, blowsOfBothSides) {
  struct Case {
    ServerMessage message;
    Lines shown;
  };
  // A 2 at the end of MonsterToAttackResult makes the blow critical, and 0 damage reads as MISS.
  // In MonsterFromAttackPacket the last number is the damage thrown back, told just when it isn't
  // 0. Attacker 99 has no actor and is called "An unseen enemy". The 500 that opens
  // ExpChangePacketRes comes back as the delay of its lines, but not of the floating "EXP 30".
  const std::vector<Case> cases{
      {{PI_MonsterToAttack, MonsterToAttackResult{PLAYER, SLIME, 12, 1, 2}},
       {"#12! of 1", "Critical! 12 damage to Slime +200"}},
      {{PI_MonsterToAttack, MonsterToAttackResult{PLAYER, SLIME, 0, 1, 0}}, {"#MISS of 1"}},
      {{PI_MonsterToAttack, MonsterToAttackResult{STRANGER, SLIME, 12, 1, 1}}, {"#12 of 15"}},
      {{PI_MonsterFromAttack, MonsterFromAttackPacket{SLIME, 1, {{MEMBER, 3, 0, 513, 0}}}},
       {"#3 of 2 +200", "Slime hits Rob for 3 +200"}},
      {{PI_MonsterFromAttack, MonsterFromAttackPacket{99, 1, {{PLAYER, 9, 50, 513, 2}}}},
       {"#9 of 1 +200", "An unseen enemy hits you for 9 +200",
        "2 damage thrown back at An unseen enemy +200"}},
      {{PI_ExpChange, ExpChangePacketRes{500, PLAYER, SLIME, 30, 0}},
       {"Slime is defeated (6) +500", "EXP +30 +500", "EXP 30"}}};
  for (const auto& [message, expected] : cases) EXPECT_EQ(pass(shown, {message}), expected);
}

TEST_F(Shown, blowsWithBothHandsAndSkillsThatComeAlong) {
  // With a claw a plain blow falls on both hands, so its damage is shown as two numbers.
  playerSide().now = [] { return Caster{.weaponType = ItemDB::TYPE_CLAW}; };
  // Name, effect and sound of a skill that comes along are taken from its row.
  teach(7007, "Double"), teach(7003, "Spin");
  // Sends one blow by the player on the slime, so that skill and damage are all that vary.
  const auto blow = [&](int32 skill, int32 damage) {
    return pass(shown,
                {{PI_MonsterToAttack, MonsterToAttackResult{PLAYER, SLIME, damage, skill, 0}}});
  };
  // 7 is halved to 3 and the second hand gets the remaining 4. The first number carries a negative
  // delay of -600, while the text tells the whole 7.
  EXPECT_EQ(blow(0, 7), (Lines{"#3 of 1 +-600", "#4 of 1", "7 damage to Slime +200"}));
  // Half of 1 is 0, so the first hand misses and the second does all the damage.
  EXPECT_EQ(blow(0, 1), (Lines{"#MISS of 1", "#1 of 1", "1 damage to Slime +200"}));
  // 7007 halves as well, 9 into 4 and 5, but has a fixed text of its own; the taught name "Double"
  // isn't shown.
  EXPECT_EQ(blow(7007, 9), (Lines{"#4 of 1 +200", "Double attack!", "effect 7007 to 11", "sound 31",
                                  "#5 of 1", "9 damage to Slime +200"}));
  // 7003 keeps the 9 whole even with a claw, and shows its name from the row.
  EXPECT_EQ(blow(7003, 9),
            (Lines{"Spin!", "effect 7003 to 11", "sound 31", "#9 of 1", "9 damage to Slime +200"}));
}

TEST_F(Shown, developersRecordTheFight) {
  // Switched on before the first blow, because the record is made while the fight is shown.
  debugDraw().SetSaveBalanceCheckData(true);
  teach(SKILL_FIRELANCE, "Lance");
  use(SKILL_FIRELANCE, PLAYER, {{TK_Monster, SLIME, 48}});
  // One message of each sort that the record must take in: a blow dealt, a blow received, damage
  // over time to the monster, and its defeat.
  pass(shown, {{PI_MonsterToAttack, MonsterToAttackResult{PLAYER, SLIME, 12, 1, 2}},
               {PI_MonsterFromAttack, MonsterFromAttackPacket{SLIME, 1, {{PLAYER, 9, 50, 513, 0}}}},
               {PI_MesMonsterPeriodicAbnormal, MesMonsterPeriodicAbnormalPacket{SLIME, 1, 5}},
               {PI_ExpChange, ExpChangePacketRes{500, PLAYER, SLIME, 30, 0}}});
  std::string text;
  // Joins all reports into one text, so the checks don't depend on which report holds a line.
  for (const auto& report : debugDraw().balance().reports())
    text += fmt::format("{}\n", fmt::join(report, "\n"));
  EXPECT_THAT(text, testing::HasSubstr("[1001 Lance]"));
  // Dealt are the skill's 48, the blow's 12 and the 5 over time, 65 in all; received is the
  // slime's 9.
  EXPECT_THAT(text, testing::HasSubstr("与えた総ダメージ: 65\n受けた総ダメージ: 9\n"));
}

}  // namespace
}  // namespace morva
