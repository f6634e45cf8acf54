// What skills cost, how long they take, and what buffs do to them.
#include "bridge/connection.h"
#include "engine/object/scene_object.h"
#include "sampleworld/models/archive.h"
#include "skills/player_side.h"
#include "skills/presentation/buff_news.h"
#include "skills/rules/bonus.h"
#include "skills/rules/buffs.h"
#include "skills/rules/casting.h"
#include "skills/rules/conditions.h"
#include "skills/rules/costs.h"
#include "skills/rules/rule_files.h"
#include "state/buff.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "state/settings/feature_config.h"
#include "tests/play.h"
#include "ui/game_master_commands.h"

namespace morva {
namespace {

using namespace SkillManager;

/// A player with a book of skills.
struct SkillRules : testing::Test {
  // playerSide().now returns a copy of who at each call, so a test changes the caster simply by
  // writing to who, even in the middle of its checks.
  SkillRules() {
    playerSide().now = [this] { return who; };
    SceneObject::create("Skills").add<Keeper>();
  }
  // Goes in through addSkill and so counts as learnt, unlike what addImpermanentSkill brings in
  // the last test.
  void learn(int32 id, int32 level = 1) {
    Skill skill;
    skill.m_skillID = id;
    skill.m_skillLv = level;
    addSkill(std::make_shared<Skill>(skill));
  }
  // The level stands last here but third in Buff's constructor, so a time can be given without a
  // level: buff(3, 1, 1500) is a buff of level 1 that lasts 1.5 seconds.
  static void buff(int32 category, int32 skill = 1, int64 milliseconds = 60000, int32 level = 1) {
    addBuff(std::make_shared<Buff>(category, skill, level, milliseconds), false);
  }
  // Overwrites the slot and adds nothing to it. The value stays until it is set again or
  // serverBStatus() is emptied.
  static void bonus(Bonus which, int32 value) { serverBStatus()[size_t(which)] = value; }

  Caster who{.m_Hp = 100, .m_Mp = 500, .m_MaxHp = 2000, .m_MaxMp = 1000};
};

TEST_F(SkillRules, costFollowsLevelStatusAndSavings) {
  struct Case {
    int32 skill, level, rate, saving, cost;
  };
  // The numbers for 1001 fit shares that are cut to whole numbers before they count: a rate of 10
  // gives 48 + 4 = 52, a saving of 30 then takes 15 and leaves 37, and a rate of -30 gives 48 - 14
  // = 34. A saving of 150 still leaves a cost of 1, whereas 12345 costs 0.
  for (auto [skill, level, rate, saving, cost] :
       std::vector<Case>{{1001, 1, 0, 0, 48},    {1001, 1, 10, 0, 52},
                         {1001, 1, 10, 30, 37},  {1001, 1, -30, 0, 34},
                         {1001, 1, 0, 150, 1},   {9007, 5, 0, 0, 0},  // free at just this level
                         {9007, 6, 0, 0, 1},     {7345, 3, 0, 0, 700},
                         {7049, 1, 0, 50, 500},  // all that there is
                         {7068, 1, 0, 0, 60},    {7435, 1, 0, 90, 200},
                         {7404, 1, 0, 0, 15},    {7480, 1, 50, 0, 100},
                         {7246, 1, 50, 0, 1000}, {7340, 1, 0, 0, 50},
                         {7030, 1, 0, 0, 88},    {7398, 1, 0, 0, 100},
                         {7401, 1, 0, 0, 90},    {8503, 1, 50, 50, 100},
                         {12345, 1, 0, 0, 0}}) {
    // Both slots are written for each row, zeros included, so that no row inherits the bonus of
    // the one before.
    bonus(Bonus::bMPCostRate, rate);
    bonus(Bonus::bRisparmio, saving);
    EXPECT_EQ(getMPCost(skill, level), cost) << skill << " at level " << level;
  }
  // Used right after itself this skill costs 100, while the menu's number stays at 1000.
  who.prevSkillID = SKILL_IMPERIAL_RAY;
  serverBStatus() = {};
  EXPECT_EQ(getMPCost(SKILL_IMPERIAL_RAY, 1), 100);
  EXPECT_EQ(getMPCost(SKILL_IMPERIAL_RAY, 1, true), 1000);
  // The buff halves the 15 of the table above, and the half point is dropped.
  buff(Buff::CATEGORY_COMMAND);
  EXPECT_EQ(getMPCost(7404, 1), 7);
}

TEST_F(SkillRules, someSkillsNeedHp) {
  who.bLevel = 100;
  // The limit is exclusive: with 100 HP at level 100 both skills are refused, with 101 they are
  // allowed.
  EXPECT_FALSE(checkHPCost(SKILL_LARGESHIELD));
  EXPECT_FALSE(checkHPCost(SKILL_RYUUGIN_SONG_2));
  who.m_Hp = 101;
  EXPECT_TRUE(checkHPCost(SKILL_LARGESHIELD));
  EXPECT_TRUE(checkHPCost(SKILL_RYUUGIN_SONG_2));
  EXPECT_TRUE(checkHPCost(SKILL_REVATION));
  // The same 101 HP that sufficed a line ago are too few once the caster is the target.
  who.aimsAtSelf = true;
  EXPECT_FALSE(checkHPCost(SKILL_REVATION));
}

TEST_F(SkillRules, clonesAreFew) {
  auto& script = customer().part<ScriptState>();
  EXPECT_TRUE(CheckCastBunshin());
  // The check passes while mOnesDouble is below a limit. With nothing learnt that is 1; with the
  // skill in the book and its gauge at 2 it is 5, so 4 passes and 5 doesn't.
  script.mOnesDouble = 1;
  EXPECT_FALSE(CheckCastBunshin());
  learn(SKILL_KUJIBUNSHIN);
  setGauge(Gauge::KujibunshinCount, 2);
  script.mOnesDouble = 4;
  EXPECT_TRUE(CheckCastBunshin());
  script.mOnesDouble = 5;
  EXPECT_FALSE(CheckCastBunshin());
  buff(Buff::CATEGORY_INTON);
  script.mOnesDouble = 2;
  EXPECT_TRUE(CheckCastBunshin());
}

TEST_F(SkillRules, castsTakeTheirTime) {
  struct Case {
    int32 skill, castrate, cast;
  };
  auto castOf = [](int32 id) {
    Skill skill;
    skill.m_skillID = id;
    return getCastTime(skill, 0);
  };
  // The rate takes its percentage off: 800 at a rate of 20 fits 1000 less a fifth. At 100 nothing
  // would be left, yet 100 remains as the floor.
  for (auto [skill, castrate, cast] : std::vector<Case>{{1001, 20, 800},
                                                        {1001, 100, 100},
                                                        {5007, 0, 20000},
                                                        {3002, 80, 1000},
                                                        {7132, 0, 6000},
                                                        {7104, 0, 1000},
                                                        {7314, 0, 100},
                                                        {7308, 0, 5000},
                                                        {5001, 0, 0}}) {
    bonus(Bonus::bCastrate, castrate);
    EXPECT_EQ(castOf(skill), cast) << skill << " with a rate of " << castrate;
  }
  // The last row left the cast rate at 0, so what changes from here on is the work of the buff:
  // 1001 drops to 0, but 7132 keeps 1000 of its 6000.
  buff(Buff::CATEGORY_CHANT_IGNORED);
  EXPECT_EQ(castOf(1001), 0);
  EXPECT_EQ(castOf(7132), 1000) << "shorter it never gets";
  // The buff is still on, so this is the time with both the buff and the learnt skill.
  learn(SKILL_EXCEED);
  EXPECT_EQ(castOf(SKILL_METEORSTORM), 1000);
}

TEST_F(SkillRules, delaysFollowBonusesOrIgnoreThem) {
  auto delayOf = [](int32 id, int32 level = 1) {
    Skill skill;
    skill.m_skillID = id;
    skill.m_skillLv = level;
    skill.m_delay = 40;
    return getDelayTime(skill, 6);
  };
  EXPECT_EQ(delayOf(12345), 1000);
  EXPECT_EQ(delayOf(7314), 11000);
  // A negative delay is handed out as it is, so callers have to be ready for one.
  EXPECT_EQ(delayOf(7207, 9), -1000);
  EXPECT_EQ(delayOf(7407), 12000);
  EXPECT_EQ(delayOf(9013, 3), 4000);
  EXPECT_EQ(delayOf(7323), 3000);
  // The full gauge brings 7314 from 11000 down to 3000.
  setGauge(Gauge::KnightWill, 100);
  EXPECT_EQ(delayOf(7314), 3000);
  // Together the two bonuses lift 12345 from 1000 to 1800, while 7199 takes no notice of them.
  bonus(Bonus::bAddSkillDelay, 12);
  bonus(Bonus::bAddSkillDelayRate, 50);
  EXPECT_EQ(delayOf(12345), 1800);
  EXPECT_EQ(delayOf(7199), 1000);
  // The bonuses have to go first, so that bDex alone is measured. However large it is, it takes no
  // more than half of the 12000.
  serverBStatus() = {};
  who.bDex = 100000;
  EXPECT_EQ(delayOf(7407), 6000) << "however quick the player is";
}

/// Numbers as the rule file packs them.
Bytes packed(std::initializer_list<int32> numbers) {
  // Each number becomes four bytes, the highest first: 10004 turns into 0, 0, 0x27, 0x14, and -6
  // into 0xff three times and then 0xfa.
  Bytes bytes;
  for (auto number : numbers)
    for (int shift : {24, 16, 8, 0}) bytes.push_back(uint8(number >> shift));
  return bytes;
}

TEST_F(SkillRules, filesChangeSingleSkills) {
  ExpectError error("rules of skills");
  auto& files = skillRuleFiles();
  who.bDex = 320;
  bonus(Bonus::bAddSkillDelay, 6);
  // A cost that followed the player's rate would show this 100. The one from the file stays at 25.
  bonus(Bonus::bMPCostRate, 100);
  EXPECT_TRUE(files.readSkillData(packed({5, 0, 7377, 40, 10, 2,      1, 50, 10004, 10,  //
                                          1, 2, 7366, 10, 1,  -10010, 2, 5,              //
                                          3, 0, 7259, 1,  1,  0,      0})));
  EXPECT_EQ(files.getDelayTime(7377), 48);
  EXPECT_EQ(getMPCost(7366, 3), 25) << "whatever the player's rate is";
  EXPECT_EQ(files.getDelayTime(7259), std::nullopt) << "behind the mark it is for developers";
  // False doesn't mean that nothing was taken: the rule that was complete before the numbers ran
  // out is in force, so 7365 has its 9.
  EXPECT_FALSE(files.readSkillData(packed({2, 0, 7365, 9, 9, 0, 0, 0, 7379, 1})));
  EXPECT_EQ(files.getDelayTime(7365), 9);
  EXPECT_EQ(files.getDelayTime(7379), std::nullopt) << "half a rule is none";
  // Reading a skill again replaces its earlier rule, so the 9 becomes 15.
  EXPECT_TRUE(files.readSkillData(packed({1, 0, 7365, 9, 5, 0, 2, 7, 20000, 0, -6, 10004, -1})));
  EXPECT_EQ(files.getDelayTime(7365), 15) << "nothing is divided by 0";
}

TEST_F(Play, aGameMasterTriesRulesOut) {
  sample::writeArchive(dataFolder().root() / "trial.zip",
                       {{"setting.bin", packed({1, 0, 7377, 40, 10, 0, 0})}},
                       settings().text("ZIP_PASSWORD"));
  world.web.on("/release/test_data_upload/setting.zip",
               sample::WebAnswer{.body = dataFolder().readText("trial.zip")});
  gamemasterOnlyCommand("/dlskill");
  // The download isn't finished when the command returns, hence the wait. The rule adds nothing to
  // its 40, so 40 must come out unchanged.
  EXPECT_TRUE(until([] { return skillRuleFiles().getDelayTime(7377) == 40; }));
}

TEST_F(SkillRules, buffsEndAndMakeRoom) {
  featureConfig().isUseAbnormalLifeSpan = 1;
  buff(12, 1, 30000);
  buff(5, 1, 30000);
  buff(155, 1, 40000);
  buff(3, 1, 1500);
  // The second buff of category 5 takes the place of the first, which leaves four of the five that
  // were added.
  buff(5, 1, 31000);
  sortBuffList();
  auto categories = [] {
    std::vector<int32> all;
    for (auto& one : getBuffList()) all.push_back(one->category);
    return all;
  };
  // 155 comes first although it lasts longest. The others follow with the shortest time in front:
  // 1.5, 30 and 31 seconds.
  EXPECT_EQ(categories(), (std::vector<int32>{155, 3, 12, 5}));
  // Category 3 had 1500 ms. After 2000 it is 500 over and still listed; after 3500 it is 2000 over
  // and gone.
  UpdateBuffTime(2000);
  EXPECT_EQ(categories().size(), 4u) << "the server may still prolong it";
  UpdateBuffTime(1500);
  EXPECT_EQ(categories(), (std::vector<int32>{155, 12, 5}));
  // While a script runs, even ten minutes end none of the three, though none of them had more than
  // 40 seconds.
  customer().part<ScriptState>().isRunning = true;
  UpdateBuffTime(600000);
  EXPECT_EQ(categories().size(), 3u);
}

/// Its last words came again with each other buff, until the server ended it.
TEST_F(SkillRules, aBuffThatHasRunOutDoesNotComeBackWithAnother) {
  featureConfig().isUseAbnormalLifeSpan = 1;
  auto& told = customer().part<BuffManager>();
  // Goes the way of a server message: first into BuffManager, then from there into the list that
  // getBuffList returns.
  const auto receive = [&](int16 category, int32 seconds) {
    told.AddBuff({{.category = category, .buff = 100, .remainTime = seconds}});
    NativeConnection::getBuffListFromNative();
  };
  receive(3, 2);
  // Five steps of a second outlast both the 2 seconds of the buff and the time it is kept beyond
  // them.
  for (int i = 0; i < 5; ++i) UpdateBuffTime(1000);
  EXPECT_TRUE(getBuffList().empty());
  receive(12, 30);
  ASSERT_EQ(getBuffList().size(), 1u);
  EXPECT_EQ(getBuffList()[0]->category, 12);
}

TEST_F(SkillRules, overheatedMagicStandsStillForWhoSitsThoughAnotherBuffComes) {
  auto& told = customer().part<BuffManager>();
  told.AddBuff({{.category = Buff::CATEGORY_CADARUECRECIO, .remainTime = 240}});
  NativeConnection::getBuffListFromNative();
  playerSide().isSitting = [] { return true; };
  // These 48 seconds mustn't count. If they did, 192 seconds would be left and the next check
  // would find 16 instead of 20.
  UpdateBuffTime(48'000);
  told.AddBuff({{.category = 12, .remainTime = 30}});
  NativeConnection::getBuffListFromNative();
  EXPECT_EQ(GetCadarerecioPercentage(), 20);
  playerSide().isSitting = [] { return false; };
  // One percent stands for 12 seconds: 240 / 12 = 20 before, and 216 / 12 = 18 after 24 seconds on
  // one's feet.
  UpdateBuffTime(24'000);
  NativeConnection::getBuffListFromNative();
  EXPECT_EQ(GetCadarerecioPercentage(), 18);
}

TEST_F(SkillRules, scriptsAndIslandsSpareTheAiling) {
  buff(Buff::ABNORMAL_POISON);
  buff(Buff::ABNORMAL_TERROR);
  // Each ailment sets a bit of its own, so two buffs give a number with two bits.
  EXPECT_EQ(GetAbnormalCondition(), 0x8002);
  // The script hides the ailments but doesn't heal them: isAbnormalExist still finds the poison,
  // and the bits are back as soon as the state is reset.
  customer().part<ScriptState>() = {.isRunning = true, .callType = 1};
  EXPECT_EQ(GetAbnormalCondition(), 0);
  EXPECT_TRUE(isAbnormalExist(Buff::ABNORMAL_POISON, true));
  customer().part<ScriptState>() = {};
  EXPECT_NE(GetAbnormalCondition(), 0);
  NativeConnection::islandScene() = NativeConnection::ISLAND_SCENE_EDIT;
  EXPECT_EQ(GetAbnormalCondition(), 0);
}

TEST_F(SkillRules, theBookPrefersWhatIsLearnt) {
  learn(1, 4);
  // The 9 doesn't replace the learnt 4. Among the levels that come for skill 2 the highest wins,
  // wherever it stands in the order.
  for (auto [id, level] : {std::pair{1, 9}, {2, 2}, {2, 5}, {2, 3}}) {
    Skill skill;
    skill.m_skillID = id;
    skill.m_skillLv = level;
    addImpermanentSkill(std::make_shared<Skill>(skill));
  }
  EXPECT_EQ(getAllSkillData().size(), 2u);
  EXPECT_EQ(getSkillLvByIDFromAllSkill(1), 4);
  EXPECT_EQ(getSkillLvByIDFromAllSkill(2), 5);
  findSkillByID(1)->m_skillLv = 8;
  EXPECT_EQ(getSkillLvByID(1), 4) << "what is found is a copy";
}

}  // namespace
}  // namespace morva
