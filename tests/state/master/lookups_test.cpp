/*
 * Asks the lookup functions for master data and compares the answers with the sample world's
 * tables or with rows that a test adds through run(). They share DBAccess::Instance(), which
 * remembers items and area names, even missing ones, until ClearCache(). Some answers also depend
 * on the customer's avatar or the app's language, so tests set these before they ask. The last
 * test checks the experience rule and needs none of the tables.
 */
#include <sqlite3.h>

#include "foundation/setting.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/exp_table.h"
#include "state/master/area.h"
#include "state/master/db_access.h"
#include "state/master/faith.h"
#include "state/master/fish.h"
#include "state/master/guild.h"
#include "state/master/item.h"
#include "state/master/item_number.h"
#include "state/master/item_reading.h"
#include "state/master/item_search.h"
#include "state/master/mascot.h"
#include "state/master/monster.h"
#include "state/master/production.h"
#include "state/master/relic.h"
#include "state/master/skill.h"
#include "state/master/strengthen.h"
#include "state/master/transform.h"
#include "tests/state/master_data.h"
#include "text/spelling_variants.h"

namespace morva {
namespace {

using testing::ElementsAre;
using testing::Field;

/// The sample world's tables, and what a test adds to them.
struct MasterLookup : WithMasterData {
  // Each statement needs a semicolon and a line break at its end, or ExecSQL() doesn't run it.
  static void run(std::string_view script) { DBAccess::Instance().ExecSQL(asBytes(script)); }
};

// Asks most lookups for one known row, so that a wrong table or column name shows here.
TEST_F(MasterLookup, findEveryTableAndColumn) {
  EXPECT_EQ(GetItemData(4001)->name, "見習いの剣");
  EXPECT_EQ(GetItemScriptData(1), "");
  EXPECT_EQ(FindIslandItemData(1)->comment, "はじめての家。");
  EXPECT_TRUE(CheckIslandChargeItem(999'999));
  EXPECT_EQ(FindSkillData(1)->comment, "剣で大きく払う。\nふつうの攻撃より強い。");
  EXPECT_EQ(FindSkillDataByOldID(902)->ID, 9016);
  EXPECT_EQ(GetPetSkillName(1), "たいあたり");
  EXPECT_EQ(FindDBMonster(3, 260)->maxHp, 300);
  EXPECT_EQ(GetMonsterAttackData(260)->size(), 5u);
  EXPECT_EQ(FindIslandMonsterData(1)->veryFavoriteFood, 1);
  EXPECT_EQ(GetAreaName(400), "やなぎの村");
  EXPECT_EQ(GetAreaMode(1), -1);
  EXPECT_THAT(GetAllPortalArea(), ElementsAre(400));
  EXPECT_THAT(GetGuildHomeAreaAll(), ElementsAre(Field(&GuildHomeArea::name, "灯台")));
  EXPECT_EQ(GetNPCName("鍛冶屋", "EName"), "Blacksmith");
  EXPECT_EQ(FindFishData(1)->name, "海ます");
  EXPECT_EQ(GetFishRecordNum(), int32(GetAllFishDB().size()));
  EXPECT_EQ(GetMascotData(1).positions, 199);
  EXPECT_EQ(GetTransformItemData(1).maxSpeed, 24);
  EXPECT_EQ(getProductRecipeList(5, 1).at(0)->success, 90);
  EXPECT_EQ(GetRelicCrystalAll().at(8062).script, "set bMatk+=5");
  EXPECT_EQ(GetFadedMemoryItemAll().size(), 3u);
  EXPECT_EQ(GetDBNamedRelicCrystaItemAll(9).at(0).MemoryItemID, 8051);
  EXPECT_EQ(GetCommonRelicCrystaItemAll(9).size(), 7u);
  EXPECT_EQ(GetDBCreateItemAll(1, false).size(), 2u);
}

TEST_F(MasterLookup, findWhatFaithGivesOnceItsArchiveIsThere) {
  // Before the archive comes this must be an empty list, and that answer must not stick once it is
  // there.
  EXPECT_TRUE(FindFaithBonusAll().empty());
  fetch("faith.zip");
  EXPECT_EQ(FindFaithBonusAll().at(1).UpStatus, 2);
  EXPECT_EQ(FindFaithSkillAll().at(0).Comment, "火種：攻撃が少し強くなる");
}

TEST_F(MasterLookup, itemsThatAreSealedOrUnknownLookPlain) {
  run("INSERT INTO SealItem VALUES (4001);\nINSERT INTO SealItem VALUES (1);\n");
  EXPECT_EQ(GetItemData(4001)->attack, 5) << "nothing is sealed for this player";

  // The sword was asked for just above and is remembered, so the flag has no effect on it before
  // ClearCache().
  customer().part<MorvaAvatar>().sealFlag = true;
  EXPECT_FALSE(GetItemData(4001)->IsSeal()) << "until the area changes";
  DBAccess::Instance().ClearCache();
  auto sword = GetItemData(4001), herb = GetItemData(1);
  // Sealed, the sword shows an attack of 1 in place of its 5.
  EXPECT_TRUE(sword->IsSeal() && sword->model == 201 && sword->attack == 1);
  EXPECT_EQ(sword->comment, "封印されています。");
  EXPECT_TRUE(herb->IsSeal() && herb->texture == 0 && herb->buyPrice == 20);

  struct {
    int32 id, type, texture;
  } constexpr kUnknown[] = {
      {4500, 19, 201}, {5500, 2, 0}, {5900, 115, 201}, {7000, 2, 0}, {7001, 52, 0},
  };
  // For an id without a row the type follows from the id itself: 7000 gives 2 and 7001 gives 52,
  // so a step lies between them.
  for (auto [id, type, texture] : kUnknown) {
    auto item = GetItemData(id);
    EXPECT_TRUE(item->type == type && item->texture == texture && item->id == id) << id;
  }
}

TEST_F(MasterLookup, rememberAnswersUntilTheAreaChanges) {
  auto herb = GetItemData(1);
  EXPECT_EQ(GetAreaName(7), "");
  // Goes straight to SQLite, past DBAccess, so what is remembered about area 7 stays as it was.
  sqlite3_exec(DBAccess::Instance().DB(), "INSERT INTO Area VALUES (7, 'new', 1)", nullptr, nullptr,
               nullptr);
  EXPECT_EQ(GetAreaName(7), "") << "that there is none is known, too";
  // Compares pointers, not contents: the same object comes back now, and a new one after
  // ClearCache().
  EXPECT_EQ(GetItemData(1), herb);
  DBAccess::Instance().ClearCache();
  EXPECT_EQ(GetAreaName(7), "new");
  EXPECT_NE(GetItemData(1), herb);
}

TEST_F(MasterLookup, listFishAsTheDataDo) {
  run("INSERT INTO IslandFishMaster (FishID) VALUES (9), (7);\n");
  // 9 comes before 7, as the list follows the rows and not the ids.
  EXPECT_THAT(GetAllFishDB(), ElementsAre(1, 2, 3, 9, 7));
}

TEST_F(MasterLookup, takeTextsAsTheyAre) {
  run("INSERT INTO ItemMaster (ItemID, Name) VALUES (77, 'O''Hara');\n");
  // The quote is part of the text searched for and doesn't end it in the query.
  EXPECT_THAT(SearchItemName("%'%"), ElementsAre(Field(&ItemDB::id, 77)));
  EXPECT_EQ(SearchItemName("' OR ''='").size(), 0u);
  // What isn't a column's name gives an empty text.
  EXPECT_EQ(GetNPCName("鍛冶屋", "EName FROM npcname --"), "");
  // The two bytes begin a UTF-8 character of three and lack the last, so U+FFFD takes their place.
  run("INSERT INTO ItemMaster (ItemID, Name) VALUES (78, 'half \xE3\x81');\n");
  EXPECT_EQ(GetItemData(78)->name, "half \uFFFD") << "but for what is no text";
}

TEST_F(MasterLookup, itemsAreFoundByTheirSound) {
  EXPECT_EQ(GetItemReading(2), "ひかりごけ");
  EXPECT_EQ(GetItemReading(3), "");
  // An item must match all words, split at a plain or a full-width space, so the last case finds
  // none. Kanji and katakana are matched with the readings too: ケン finds the swords.
  const std::pair<std::string, std::vector<int32>> cases[] = {
      {"ひかり", {2}},
      {"ひかり　苔", {2}},
      {"みならい ケン", {4001, 4002}},
      {"ひかり けん", {}},
  };
  for (const auto& [words, found] : cases)
    EXPECT_EQ(SearchItemReadings(words, getConvertFlag(words)), found) << words;
}

TEST_F(MasterLookup, itemsAreFoundByTheWordsForTheirSign) {
  Setting::SetAppLanguage(Setting::LANGUAGE_ENGLISH);
  std::vector<int32> found;
  // An item can be listed without having all the words, so only full matches are kept.
  for (const auto& [id, match] : SearchItemWords("Al Crysta 結晶"))
    if (match.hasAllWords) found.push_back(id);
  EXPECT_THAT(found, ElementsAre(8121, 8122, 8123, 8124));
}

TEST_F(MasterLookup, monstersBelongToTheirArea) {
  // The lookups take the first two columns in reverse: row (305, 1) is asked for as (1, 305).
  run("INSERT INTO Monster VALUES (305,1,'a',5,1,1,1,25,-3,0,0,0,0,0,0,0,0,0,0);\n"
      "INSERT INTO Monster VALUES (305,2,'b',5,1,1,1,1,1,0,0,0,0,0,0,0,0,0,0);\n"
      "INSERT INTO Monster VALUES (305,3,'c',4,1,1,1,1,1,0,0,0,0,0,0,0,0,0,0);\n");
  EXPECT_EQ(FindDBMonster(1, 260)->name, "ころころ茸");
  EXPECT_EQ(FindDBMonster(1, 305)->name, "a");
  EXPECT_EQ(FindDBMonster(1, 301), nullptr);
  // The row of a has 25 and -3 here, which are held between 0 and 10.
  EXPECT_EQ(FindDBMonster(1, 305)->getContinuousNum(0), 10);
  EXPECT_EQ(FindDBMonster(1, 305)->getContinuousNum(1), 0);
  EXPECT_EQ(FindScriptObjectData(1, 305)->name, "c") << "a and b look alike";
  EXPECT_EQ(FindScriptObjectData(2, 305), nullptr);
}

TEST_F(MasterLookup, recipesAreFoundByExactlyTheirMaterials) {
  // Clears the sample recipes first, so that only 7 and 8 can be found.
  run("DELETE FROM ProductionSkill;\nDELETE FROM ProductionMaterial;\n"
      "INSERT INTO ProductionSkill VALUES (7,1,10,0,2);\n"
      "INSERT INTO ProductionSkill VALUES (7,2,30,1,1);\n"
      "INSERT INTO ProductionSkill VALUES (8,1,5,0,1);\n"
      "INSERT INTO ProductionMaterial VALUES (7,1200,1);\n"
      "INSERT INTO ProductionMaterial VALUES (7,5001,2);\n"
      "INSERT INTO ProductionMaterial VALUES (8,1200,1);\n"
      "INSERT INTO ProductionGoods VALUES (8,4001);\n");
  // Materials must agree in kind and in amount. 1200 alone finds recipe 8, not 7, which also needs
  // two of 5001. One of 5001 is too few, a further material is too much, and no materials find
  // nothing.
  struct {
    int32 technic;
    std::map<int32, int32> materials;
    int32 recipe;
  } const cases[] = {
      {1, {{1200, 1}, {5001, 2}}, 7}, {2, {{1200, 1}, {5001, 2}}, 0},         {1, {{1200, 1}}, 8},
      {1, {{1200, 1}, {5001, 1}}, 0}, {1, {{1200, 1}, {5001, 2}, {9, 1}}, 0}, {1, {}, 0},
  };
  for (int i = 0; auto& [technic, materials, recipe] : cases) {
    const auto found = findProductRecipe(technic, materials);
    EXPECT_EQ(found ? found->id : 0, recipe) << i++;
  }
  const auto ids = [](int32 level) {
    std::vector<int32> ids;
    for (const auto& recipe : getProductRecipeList(1, level)) ids.push_back(recipe->id);
    return ids;
  };
  // The list holds recipes up to the level asked for. Recipe 8 is of level 5 and 7 of level 10, so
  // level 9 leaves only 8.
  EXPECT_THAT(ids(10), ElementsAre(8, 7));
  EXPECT_THAT(ids(9), ElementsAre(8));
  // A sealed recipe is gone from the list and is no longer found by its materials either.
  run("INSERT INTO SealProduction VALUES (8);\n");
  EXPECT_THAT(ids(10), ElementsAre(7));
  EXPECT_EQ(findProductRecipe(1, {{1200, 1}}), nullptr);
}

TEST_F(MasterLookup, itemsOfOneNameHaveNumbers) {
  run("DELETE FROM ItemMaster;\n"
      "INSERT INTO ItemMaster (ItemID, Name, Type, SellPrice, Attack) VALUES "
      "(4001,'a',19,300,1), (4002,'b',19,5,1), (4003,'a',19,100,1), (4004,'a',19,200,2), "
      "(4005,'a',19,200,1), (3032,'a',36,1,1), (9,'a',10,1,1);\n");
  // Those named a of type 19 are ordered by SellPrice, then by Attack. 4003 at 100 comes first and
  // gets no number; 4005 and 4004, both at 200, get 1 and 2 by their attack; 4001 at 300 gets 3.
  // 4002 has its name to itself, and 3032 and 9 are of other types.
  const std::unordered_map<int32, int32> numbers{{4005, 1}, {4004, 2}, {4001, 3}};
  EXPECT_EQ(GetItemNumbers(), numbers);
}

TEST_F(MasterLookup, onlyGameMastersSeeSealedStrengthenings) {
  run("DELETE FROM ItemStrength;\nDELETE FROM MaterialList;\n"
      "INSERT INTO ItemStrength VALUES (1,5,4001,4002,100,1,2,0,'2020-01-01');\n"
      "INSERT INTO ItemStrength VALUES (1,6,4001,4003,100,1,2,0,'');\n"
      "INSERT INTO MaterialList VALUES (5,2,10);\n"
      "INSERT INTO SealStrengthAndCreateItem VALUES (4003);\n"
      "INSERT INTO SealStrengthAndCreateItem VALUES (NULL);\n");
  // The NULL among the sealed ids must not hide everything: in SQL, NOT IN is never true for a
  // list that holds NULL. So 4002 is still seen, while the sealed 4003 takes true as the second
  // argument.
  auto seen = GetStrengthItemAll(1, false);
  ASSERT_EQ(seen.size(), 1u);
  EXPECT_EQ(seen[0].product, 4002);
  // The 10 comes from MaterialList, whose 5 is also in the row for 4002.
  EXPECT_THAT(seen[0].needed, ElementsAre(Field(&NeededItem::count, 10)));
  EXPECT_EQ(GetStrengthItemAll(1, true).size(), 2u);
}

TEST_F(MasterLookup, relicCrystalsLoseTheirQuotes) {
  run("INSERT INTO RelicCrystalMaster VALUES (1,'a','','\"STR+1\"',0,0,0);\n"
      "INSERT INTO RelicCrystalMaster VALUES (1,'b','','\"STR+2\"',0,0,0);\n"
      "INSERT INTO RelicCrystalMaster VALUES (2,'c','','x',0,0,0);\n");
  auto crystals = GetRelicCrystalAll();
  EXPECT_EQ(crystals.at(1).script, "STR+2") << "the later row";
  // A lone x is too short to hold a pair of quotes and gives an empty script.
  EXPECT_EQ(crystals.at(2).script, "");
}

TEST(ExpTable, changesItsRuleAtLevel401) {
  // Levels run from 0 to 500, and -1 is the answer outside them. Level 500 gives the largest
  // int32, so a sum beyond it would overflow.
  constexpr std::pair<int32, int32> kLevels[] = {
      {0, 0},    {3, 12},  {10, 500}, {100, 4'010'000}, {401, 1'034'439'265}, {500, 2147483647},
      {501, -1}, {-1, -1},
  };
  for (auto [level, exp] : kLevels) EXPECT_EQ(getNextExp(level), exp) << level;
}

}  // namespace
}  // namespace morva
