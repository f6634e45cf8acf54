// What a smith offers, 500 recipes among 20,000 items, beside reading those items once.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/base/global.h"
#include "features/strengthen/smith_work.h"
#include "state/master/db_access.h"
#include "state/master/query.h"

namespace morva {
namespace {

// Fills a database with 20,000 items and 500 recipes and times two queries on it. readItems reads
// six columns of every item through a table description and is the measure for listSmithWorks,
// which asks for all works of one smith. Both call fillTables first, which starts from cleared
// globals, so neither depends on the other.
constexpr int kItems = 20'000, kRecipes = 500;

/// Each name is that of three items.
void fillTables() {
  resetGlobals();
  std::string script =
      "CREATE TABLE ItemMaster (ItemID,Name,Type,BuyPrice,SellPrice,Attack,Defence,Range,Slot,"
      "Level,Model,Texture,Mode,Comment,Script);\n"
      "CREATE TABLE SealItem (ItemID);\nCREATE TABLE SealStrengthAndCreateItem (ItemID);\n"
      "CREATE TABLE ItemStrength (RegisterID,MaterialID,ItemID,StrengthItemID,StrengthPrice,"
      "AddAttack,AddDefence,AddSlot,Time);\n"
      "CREATE TABLE MaterialList (MaterialID,ItemID,NeedNum);\n"
      "CREATE INDEX items ON ItemMaster (ItemID);\n";
  // The name uses id / 3, so items 3, 4 and 5 share one; only ids 1 and 2 make a smaller group.
  for (int id = 1; id <= kItems; ++id)
    script += fmt::format(
        "INSERT INTO ItemMaster VALUES ({},'旅人の剣{}',19,{},{},{},0,2,1,{},201,{},64,"
        "'軽くて振りやすい。','');\n",
        id, id / 3, id * 3, id, id % 500, id % 200, id % 90);
  // Recipe 500 turns item 3500 into item 5500, so all recipes stay within the 20,000 items. The
  // material list uses the recipe's number as its MaterialID, which joins the two tables.
  for (int id = 1; id <= kRecipes; ++id)
    script += fmt::format(
        "INSERT INTO ItemStrength VALUES (1,{0},{1},{2},100,1,2,0,'2020-01-01');\n"
        "INSERT INTO MaterialList VALUES ({0},{1},3);\n",
        id, id * 7, id * 11);
  // The database has to be open before the script runs.
  DBAccess::Instance().OpenDB();
  DBAccess::Instance().ExecSQL(asBytes(script));
}

void readItems(benchmark::State& state) {
  using master::Column;
  static constexpr master::Table kAll{"ItemMaster",
                                      Column{"ItemID", &ItemDB::id},
                                      Column{"Name", &ItemDB::name},
                                      Column{"Type", &ItemDB::type},
                                      Column{"SellPrice", &ItemDB::sellPrice},
                                      Column{"Attack", &ItemDB::attack},
                                      Column{"Defence", &ItemDB::defence}};
  fillTables();
  for (auto _ : state) benchmark::DoNotOptimize(master::all(kAll, ""));
}
BENCHMARK(readItems)->Unit(benchmark::kMillisecond);

void listSmithWorks(benchmark::State& state) {
  fillTables();
  // The size is checked in each pass, so a list that lacks recipes can't pass for a fast one.
  for (auto _ : state)
    if (smithWorks(1, SmithMode::STRENGTH).size() != kRecipes) state.SkipWithError("too few");
}
BENCHMARK(listSmithWorks)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace morva
