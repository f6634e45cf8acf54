// What strengthens the player by the client's own reckoning: worn things, skills, buffs and texts.
#include <gtest/gtest.h>

#include "battle/buff.h"
#include "characters/player.h"
#include "characters/status_news.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "features/pet/pet_manager.h"
#include "foundation/layers.h"
#include "net/packets/server_info.h"
#include "sampleworld/models/archive.h"
#include "script/engine/script_manager.h"
#include "skills/player_side.h"
#include "skills/rules/bonus_text.h"
#include "skills/rules/buffs.h"
#include "skills/rules/equipment_bonus.h"
#include "skills/rules/full_bonus.h"
#include "skills/rules/skill_bonus.h"
#include "state/area_rules.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "state/pet_fight.h"
#include "state/server_info.h"
#include "tests/skills/collected.h"

namespace morva {
namespace {

using enum Bonus;

// Fight builds the world first, then the constructor below makes the player's reckoning ask for
// who. That is read anew at each call, so a test may change who between two reckonings.
struct Strength : testing::Test, Fight {
  Caster who{.m_MaxHp = 2000, .bLevel = 99};

  Strength() {
    SceneObject::create("player").add<Player>();
    playerSide().now = [this] { return who; };
  }
  static int32 sum(Bonus which) { return bStatus()[size_t(which)]; }
};

// Each row uses one skill once, from cleared totals, and compares just the totals it names.
TEST_F(Strength, skillsAddByLevelWeaponAndJob) {
  constexpr int32 SWORD = ItemDB::TYPE_SWORD, BOW = ItemDB::TYPE_BOW, CLAW = ItemDB::TYPE_CLAW,
                  ROD = ItemDB::TYPE_WAND;
  constexpr auto PASSIVE = Skill::TYPE1_PASSIVE, SUPPORT = Skill::TYPE1_SUPPORT,
                 SELF = Skill::TYPE1_SELF_SUPPORT;
  struct Case {
    int32 skill, kind, level;
    Caster who;
    std::vector<std::pair<Bonus, int32>> sums;
  };
  // Rows for the same skill show what its sum hangs on. Level 3 of SKILL_SWORDMASTARI gives 200
  // bAtk and 35 bHit with a sword, but nothing with a bow. SKILL_DEALSTYLE gives 25, 0 and -50 at
  // levels 3, 5 and 6, so a higher level isn't always a higher bonus. The last row expects 19 * 50
  // + 155 = 1105 bMaxHP.
  const Case cases[] = {
      {SKILL_SWORDMASTARI, PASSIVE, 3, {.weaponType = BOW}, {{bAtk, 0}, {bHit, 0}}},
      {SKILL_SWORDMASTARI, PASSIVE, 3, {.weaponType = SWORD}, {{bAtk, 200}, {bHit, 35}}},
      {SKILL_RODMASTARI, PASSIVE, 1, {.bLevel = 87, .weaponType = ROD}, {{bMatkRate, -1}}},
      {SKILL_RODMASTARI, PASSIVE, 1, {.bLevel = 99, .weaponType = ROD}, {{bMatkRate, 0}}},
      {SKILL_DEALSTYLE, PASSIVE, 5, {.bVit = 50, .weaponType = CLAW}, {{bAspdAddRate, 0}}},
      {SKILL_DEALSTYLE, PASSIVE, 3, {.bVit = 50, .weaponType = CLAW}, {{bAspdAddRate, 25}}},
      {SKILL_DEALSTYLE, PASSIVE, 6, {.bVit = 50, .weaponType = CLAW}, {{bAspdAddRate, -50}}},
      {SKILL_CHAKRA,
       SUPPORT,
       1,
       {.bInt = 100, .bDex = 50, .weaponType = ROD, .weaponAttack = 100, .refine = 5},
       {{bAtk, 109}}},
      {SKILL_BAR_SARK, SELF, 1, {}, {{bDefRate, -50}, {bPhysical, 0}}},
      {SKILL_BAR_SARK, SELF, 2, {}, {{bDefRate, -25}, {bPhysical, 25}}},
      {SKILL_GLORIA, SUPPORT, 1, {.bJobs = 21}, {{bAddEle_DARK, 50}}},
      {SKILL_GLORIA, SUPPORT, 1, {.bJobs = 14}, {{bAddEle_DARK, 20}}},
      {SKILL_QUICK, SUPPORT, 1, {.bJobs = 12}, {{bCastrate, 0}, {bMPrecovRate, -25}}},
      {SKILL_LENTUS_2, PASSIVE, 1, {}, {{bLentus, 1}}},
      {SKILL_PALULUSONG_2, SUPPORT, 9, {.bLevel = 50}, {{bStr, 2}, {bMaxHP, 19 * 50 + 155}}},
  };
  for (const auto& [skill, kind, level, caster, sums] : cases) {
    who = caster;
    // The totals outlive a row, so without this the next one would start from the sums before it.
    clrBonus();
    Skill used;
    used.m_skillID = skill, used.m_Type1 = kind, used.m_skillLv = level;
    useSkill(used);
    for (const auto& [which, value] : sums)
      EXPECT_EQ(sum(which), value) << skill << " at level " << level << ", " << int32(which);
  }
  // Reckoning is silent: using a skill this way must put nothing on the stage.
  EXPECT_TRUE(shown.empty());
}

TEST_F(Strength, comesFromTheJobAndAll) {
  who = {.bLevel = 10, .bVit = 10};
  clrBonus();
  // Level and bVit are all that is set so far; job, guild and buffs come after this.
  EXPECT_EQ(calcMaxHP(), 148);
  // Job, guild level and both buffs must be in place before setBonus(), which makes the totals
  // from them in one go.
  who.bJobs = 9;
  playerSide().guildLevel = [] { return 45; };
  SkillManager::addBuff(std::make_shared<Buff>(Buff::CATEGORY_TREASURE, 19905, 1, 60000), false);
  // The rule at index 1 adds 5 to bVit, and the buff added next brings it in.
  customer().part<ScriptState>().buffs.rules = {{}, {int32(bVit), 5}};
  SkillManager::addBuff(std::make_shared<Buff>(1000, 1, 1, 60000), false);
  setBonus();
  EXPECT_EQ(sum(bStr), 10 + 2);
  EXPECT_EQ(sum(bVit), 14 + 5) << "a script's own buff raises it";
  EXPECT_EQ(sum(bCritical), 100) << "a treasure makes one rage";
}

/// Clothes whose programs add to the attack, in an archive as the game downloads it.
struct Wardrobe : Strength {
  // HAT is 5001, while the archive also holds a program for 1001 that adds 1 to bAtkRate, so
  // mixing the two up would show in a total. SWORD has no program and adds nothing itself.
  enum : int32 { SWORD = 4001, STRONG_SWORD = 4002, HAT = 1001 + 4000, MASK = 3046, CRYSTA = 9001 };
  static constexpr int16 PET_SKILL = 5;

  // Writes the lowest bytes of number, highest first: put(to, 300, 2) adds 1 and then 44. Inside
  // the loop size has already dropped by one, so the last shift is by 0.
  static void put(Bytes& to, int32 number, int size = 4) {
    while (size--) to.push_back(uint8(number >> 8 * size));
  }
  /// An item's or a star's: "set $parameter = value", and the end.
  static void putProgram(Bytes& to, Bonus raises, int32 value) {
    // The parameter's number is 300 plus the place of the bonus in its enum. A whole program takes
    // 2 + 1 + 1 + 4 + 4 + 1 = 13 bytes.
    put(to, 11, 2), put(to, 25, 1), put(to, 11, 1), put(to, 300 + int32(raises)), put(to, value);
    put(to, 58, 1);
  }
  static Bytes items(const std::map<int32, std::pair<Bonus, int32>>& programs) {
    Bytes file;
    // A two-byte count comes first, then four zero bytes for each entry, then the entries, sorted
    // by item because the map is.
    put(file, int32(programs.size()), 2);
    for (size_t i = 0; i < programs.size(); ++i) put(file, 0);
    for (const auto& [item, adds] : programs)
      put(file, item), putProgram(file, adds.first, adds.second);
    return file;
  }
  static Bytes stars(int32 count) {
    Bytes file;
    put(file, count, 2);
    for (int32 i = 0; i < count; ++i) put(file, 0);
    for (int32 i = 0; i < count; ++i) {
      put(file, i), put(file, 1, 1), put(file, '*', 1);
      // Star 3 adds 0x100 and star 6 adds 0x100000, so the sum in hexadecimal tells which stars
      // were counted and how often. Star 0 adds nothing.
      putProgram(file, bLuk, i ? 1 << 4 * (i - 1) : 0);  // a digit counts each star
    }
    return file;
  }

  static Bytes petSkills() {
    Bytes file;
    // One entry, laid out like those of stars(), whose program adds 9 to bMaxMP.
    put(file, 1, 2), put(file, 0), put(file, PET_SKILL), put(file, 1, 1), put(file, '*', 1);
    putProgram(file, bMaxMP, 9);
    return file;
  }

  // Archive, password and table are in place before ScriptManager is created, so it can find them
  // from its start. Fight has already opened the database.
  Wardrobe() {
    // Must equal the key that writeArchive() gets below.
    settings().set("ZIP_PASSWORD", "key");
    sample::writeArchive(dataFolder().root() / "bin.zip",
                         {{"bin/AllItemDB.bin", items({{1001, {bAtkRate, 1}},
                                                       {STRONG_SWORD, {bAtkRate, 30}},
                                                       {HAT, {bMaxHP, 50}},
                                                       {MASK, {bAtkRate, 200}},
                                                       {CRYSTA, {bAtkRate, 7}}})},
                          {"bin/StarOptionDB.bin", stars(7)},
                          {"bin/petSkillDB.bin", petSkills()}},
                         "key");
    std::string rows =
        "CREATE TABLE ItemMaster (ItemID,Name,Type,BuyPrice,SellPrice,Attack,Defence,Range,Slot,"
        "Level,Model,Texture,Mode,Comment);\n";
    // The attack and defence columns are 0, so what an item adds comes from its program. MASK
    // alone has a Mode other than 0.
    for (const int32 item : {+SWORD, +STRONG_SWORD, +HAT, +MASK, +CRYSTA})
      rows += fmt::format("INSERT INTO ItemMaster VALUES ({},'',0,0,0,0,0,0,0,0,0,0,{},'');\n",
                          item, item == MASK ? 0x1000 : 0);
    DBAccess::Instance().ExecSQL(asBytes(rows));
    SceneObject::create("scripts").add<ScriptManager>();
  }
  /// Its uuid.
  static int32 own(int32 item, uint8 star = 0, std::array<int32, 2> slot = {}) {
    auto& bag = customer().part<ItemBag>();
    // Numbers run from 1, which leaves 0 for an empty place in a Worn.
    bag.add({.id = item, .slot = slot, .star = star, .uuid = int32(bag.items().size()) + 1});
    return bag.items().back().uuid;
  }
};

TEST_F(Wardrobe, countsWhatIsWornNowInPlaceOfWhatWas) {
  // The plain SWORD carries CRYSTA in its first slot, so changing swords loses one bonus and gains
  // another.
  const Worn before{0, 0, own(STRONG_SWORD)}, after{0, 0, own(SWORD, 0, {CRYSTA})};
  serverBStatus()[size_t(bAtkRate)] = 50;
  // Nothing changed, so there are no totals to give.
  EXPECT_FALSE(RemovePrevEquipBStatus(before, before));
  const auto totals = RemovePrevEquipBStatus(before, after);
  ASSERT_TRUE(totals);
  // The server's 50, less 30 for STRONG_SWORD, plus 7 for CRYSTA, makes 27.
  EXPECT_EQ((*totals)[size_t(bAtkRate)], 50 - 30 + 7);
  EXPECT_EQ(getbStatus(bAtkRate), 50) << "the server's own stay";
  serverBStatus()[size_t(bAtkRate)] = -90;
  // -90 - 30 + 7 would be -113, but the total stops at -99.
  EXPECT_EQ(RemovePrevEquipBStatus(before, after)->at(size_t(bAtkRate)), -99);
}

TEST_F(Wardrobe, tellsHowOneIsInWhatOneTriesOn) {
  const auto player = Player::Instance();
  // Until SaveCurrentEqp() has noted what is worn, there is nothing to compare with and no answer.
  EXPECT_FALSE(equipMenuStatus());
  SaveCurrentEqp();
  const int32 before = equipMenuStatus()->maxHP;
  player->m_equipUUID[1] = own(HAT);
  EXPECT_EQ(equipMenuStatus()->maxHP, before + 50);
  NativeConnection::GetServerBonusStatus();
  EXPECT_FALSE(equipMenuStatus()) << "the server counts it itself now";
}

// Two of star 3 count as 3 and 2, 0x100 + 0x010, and three of them as 3, 2 and 1. Two of star 6
// both stay 6 and make 0x200000, since 6 doesn't step down to 5.
TEST_F(Wardrobe, letsEqualStarsStepDownWithinTheirKind) {
  struct Case {
    std::vector<uint8> stars;
    int32 counted;  // a digit for each star, the lowest first
  };
  for (const auto& [stars, counted] :
       std::vector<Case>{{{3, 3}, 0x110}, {{3, 3, 3}, 0x111}, {{6, 6}, 0x200000}, {{2}, 0x10}}) {
    Worn worn{};
    for (size_t i = 0; i < stars.size(); ++i) worn[i] = own(SWORD, stars[i]);
    clrBonus();
    GetEquipStarBStatus(worn);
    EXPECT_EQ(sum(bLuk), counted);
  }
}

TEST_F(Wardrobe, countsWhatPetsLend) {
  nameScenesAndLayers();
  DBAccess::Instance().ExecSQL(asBytes("CREATE TABLE IslandMonster (MonsterId);\n"));
  SceneObject::create("pets").add<PetManager>();
  // The report is laid down before update(), and update() runs before setBonus(), so the lent
  // skill is known when the totals are made.
  customer().part<PetsInField>().reports = {
      PetInstructStatusPacket{.array = {{.uuid = 1, .skill = PET_SKILL}}}};
  PetManager::Instance()->update();
  clrBonus();
  setBonus();
  EXPECT_EQ(sum(bMaxMP), 9);
}

TEST_F(Wardrobe, letsDecorationsHelpOnlyInTheirSeason) {
  Worn worn{};
  worn[1] = own(HAT), worn[4] = own(MASK);
  // Asks for exactly 200, MASK's own share; HAT raises bMaxHP and can't disturb it. Clearing first
  // keeps the 200 of an earlier call out.
  const auto helps = [&] {
    clrBonus();
    GetSpecialEquipBStatus(worn);
    return sum(bAtkRate) == 200;
  };
  areaRules().accessoryScripts = {{MASK, SERVER_EVENT_HALLOWEEN}};
  EXPECT_FALSE(helps());
  customer().part<ServerInfo>().events = std::make_shared<ServerInfomationArrayPacket>(
      ServerInfomationArrayPacket{{{SERVER_EVENT_HALLOWEEN}}});
  EXPECT_TRUE(helps());
  // This MASK has a uuid of its own, so it is the item's number that makes the two the same.
  worn[1] = own(MASK);
  EXPECT_FALSE(helps()) << "it's the same twice";
}

TEST_F(Strength, textsOfCrystasAreReckoned) {
  who.bStr = 15;
  struct Case {
    const char* text;
    int32 times;
    std::string_view name;
    int32 value;
  };
  // A text read twice counts twice, and one read 0 times adds nothing. Half of 15 is 7.5, which is
  // cut to 7, and the minus before mStr doesn't turn it negative. The event isn't on, so the jump
  // to L_E passes over += 5 and leaves 1. In the last row the broken commands are passed over,
  // bStr += bStr adds 0, and the 2 still arrives.
  for (const auto& [text, times, name, value] : std::vector<Case>{
           {"set bAtk += 10", 2, "bAtk", 20},
           {"set VAL0 += mLv;set bMatk += VAL0", 1, "bMatk", 99},
           {"set VAL0 += mLv;set bMatk += VAL0", 0, "bMatk", 0},
           {"setPercent VAL1,-mStr,50;set bDef = VAL1", 1, "bDef", 7},
           {"{ set bDef -= 3 }", 2, "bDef", -6},
           {"checkServerEvent 52,0,L_E;set bStr += 5;L_E:;set bStr += 1", 1, "bStr", 1},
           {"set bStr += bStr;setPercent VAL1;set;=;set =;set bStr += 2", 1, "bStr", 2}}) {
    BonusText bonus;
    bonus.read(text, times);
    // kNames and values() run side by side, so the place of a name is also the place of its value.
    const auto* place = std::ranges::find(BonusText::kNames, name);
    EXPECT_EQ(bonus.values()[size_t(place - BonusText::kNames)], value) << text;
  }
}

}  // namespace
}  // namespace morva
