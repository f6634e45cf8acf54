/*
 * Checks how the master data get into SQLite, from single statements to whole archives. ExecSQL()
 * cuts a script into statements and runs them, which the first tests try on a DBAccess of their
 * own. CreateDataBaseAsync() builds the shared database from archives in the data folder, so the
 * MasterDataLoad tests first copy these there. ask() reads the outcome back as one string.
 */
#include "state/master/load.h"

#include <sqlite3.h>

#include "engine/base/log.h"
#include "foundation/text.h"
#include "sampleworld/models/archive.h"
#include "state/master/db_access.h"
#include "state/message_table.h"
#include "tests/play.h"

namespace morva {
namespace {

// Puts a | after each value and writes NULL as -, with no sign between rows: (1, NULL) and (2,
// 'a') give 1|-|2|a|. A query without rows gives an empty string.
std::string ask(const DBAccess& db, const char* sql) {
  std::string answer;
  sqlite3_exec(
      db.DB(), sql,
      [](void* answer, int count, char** values, char**) {
        for (int i = 0; i < count; ++i)
          *static_cast<std::string*>(answer) += std::string(values[i] ? values[i] : "-") + "|";
        // Anything but 0 would make sqlite3_exec() stop after this row.
        return 0;
      },
      &answer, nullptr);
  return answer;
}

TEST(MasterData, runsEachStatementThatEndsInALine) {
  DBAccess db;
  db.OpenDB();
  // Must be there before the script runs, as they wait for the errors that it logs.
  ExpectError lost("no such table: b"), wide("2 columns but 3"), outside("not authorized");
  constexpr std::string_view script =
      "CREATE TABLE a (x INTEGER, y TEXT);\n\n;\n"
      "  INSERT INTO a VALUES (1, 'it''s; fine');\n"
      "insert into a values(-2,NULL);\n"
      "INSERT INTO a VALUES (3, '4');\n"
      "INSERT INTO a (y, x) VALUES ('swapped', 5);\n"
      "INSERT INTO a (y) VALUES (1+1);\n"
      "INSERT INTO a VALUES (6, 'x'), (7, 'y');\n"
      "INSERT INTO b VALUES (1);\n"
      "INSERT INTO a VALUES (1, 2, 3);\n"
      "ATTACH '/tmp/x' AS other;\n"
      "PRAGMA writable_schema = 1;\n"
      "INSERT INTO a VALUES (9, 'never');";
  // A statement ends at a semicolon with a line break behind it. So the semicolon in 'it''s; fine'
  // cuts nothing, and the last insert, which lacks the line break, isn't run. One that fails
  // doesn't stop the next: after the missing table b, the row with three values for two columns is
  // still tried.
  db.ExecSQL(asBytes(script));
  EXPECT_EQ(ask(db, "SELECT * FROM a"), "1|it's; fine|-2|-|3|4|5|swapped|-|2|6|x|7|y|");
  EXPECT_EQ(ask(db, "SELECT typeof(y) FROM a WHERE x = 3"), "text|");
}

TEST(MasterData, tellsOfADamagedScriptInAFewLines) {
  DBAccess db;
  db.OpenDB();
  ExpectError lost("no such table: lost"), more("990 more");
  std::string script;
  for (int i = 0; i < 1000; ++i) script += "INSERT INTO lost VALUES (1);\n";
  db.ExecSQL(asBytes(script));
  // The first 10 failures are told one by one, the other 990 in a single line.
  EXPECT_EQ(lost.count(), 10);
}

/// Most rows don't go through the database's own parser.
TEST(MasterData, readsValuesAsTheDatabaseDoes) {
  // Some of the values below are no valid SQL, so errors are expected along the way.
  ExpectError errors("master data: ");
  constexpr const char* kValues[] = {"0",
                                     "-0",
                                     "007",
                                     "-9223372036854775808",
                                     "9223372036854775808",
                                     "1.5",
                                     "+1",
                                     "- 1",
                                     "1 ",
                                     "12abc",
                                     "'it''s'",
                                     "''''",
                                     "''",
                                     "' 12 '",
                                     "'1e3'",
                                     "x'41'",
                                     "'a' || 'b'",
                                     "'a\nb'",
                                     "'a;b'",
                                     "'a",
                                     "NULL",
                                     "null",
                                     "NULLIF(1,1)",
                                     "1,2"};
  DBAccess db;
  db.OpenDB();
  // A column without a type, one of TEXT and one of INTEGER: each value is tried under all three
  // conversions.
  for (std::string table : {"read", "parsed"})
    sqlite3_exec(db.DB(), ("CREATE TABLE " + table + " (x, y TEXT, z INTEGER)").c_str(), nullptr,
                 nullptr, nullptr);
  for (std::string value : kValues) {
    auto insert = [&](const char* table) {
      return fmt::format("INSERT INTO {0} VALUES ({1},{1},{1});\n", table, value);
    };
    // One script for each value, so an unclosed quote can't swallow the next one. What SQLite
    // refuses, such as 1,2 with its six values for three columns, must be missing from both
    // tables.
    std::string script = insert("read");
    db.ExecSQL(asBytes(script));
    sqlite3_exec(db.DB(), insert("parsed").c_str(), nullptr, nullptr, nullptr);
  }
  constexpr const char* kAll = "SELECT typeof(x), x, typeof(y), y, typeof(z), z FROM ";
  auto parsed = ask(db, (std::string(kAll) + "parsed").c_str());
  // The row for 007. It also makes sure that the tables aren't just equally empty.
  EXPECT_THAT(parsed, testing::HasSubstr("integer|7|text|7|integer|7|"));
  EXPECT_EQ(ask(db, (std::string(kAll) + "read").c_str()), parsed);
}

struct MasterDataLoad : Play {
  // Drops the folder from the name, so english/binSQL.zip arrives as binSQL.zip. copy_file()
  // throws if the target exists, so a test can fetch each archive only once.
  void download(const char* name) {
    auto from = worldFolder().root() / "archives" / name;
    std::filesystem::copy_file(from, dataFolder().root() / from.filename());
  }
};

TEST_F(MasterDataLoad, takesThePlaceOfTheOldDataOnlyWhenItIsWhole) {
  // No archive is there yet, so the load fails.
  EXPECT_FALSE(result(CreateDataBaseAsync()));
  EXPECT_EQ(dbReadState(), DB_FAIL);
  download("binSQL.zip");
  download("billing.zip");
  EXPECT_TRUE(result(CreateDataBaseAsync()));
  EXPECT_EQ(ask(DBAccess::Instance(), "SELECT Name FROM Area WHERE AreaID = 400"), "やなぎの村|");

  ExpectError gone("billing.zip: it has vanished");
  std::filesystem::remove(dataFolder().root() / "billing.zip");
  EXPECT_TRUE(result(CreateDataBaseAsync())) << "nothing new has come";
  // Makes the next call read the archives again. It then misses billing.zip and fails, but the
  // data loaded before must still answer.
  setReadSQLFlag(false);
  EXPECT_FALSE(result(CreateDataBaseAsync()));
  EXPECT_EQ(ask(DBAccess::Instance(), "SELECT Name FROM Area WHERE AreaID = 400"), "やなぎの村|");
}

/// In the sample world. People are looked up by their Japanese names.
TEST_F(MasterDataLoad, leavesNothingJapaneseForEnglishPlayers) {
  for (auto* name : {"english/binSQL.zip", "english/billing.zip", "english/bin.zip"})
    download(name);
  ASSERT_TRUE(result(CreateDataBaseAsync()));
  const auto& db = DBAccess::Instance();
  // This query writes further queries, one for each column of each table but JName, which search
  // it for kana and kanji. ask() puts a | after each, so splitting there gives the list.
  const auto queries =
      splitAt(ask(db,
                  "SELECT 'SELECT ' || c.name || ' FROM ' || t.name || ' WHERE ' || c.name || "
                  "' GLOB ''*[ぁ-ヿ一-龯]*''' FROM sqlite_master AS t, "
                  "pragma_table_info(t.name) AS c WHERE t.type = 'table' AND c.name <> 'JName'"),
              "|");
  // With an empty list the loop below would prove nothing.
  EXPECT_GT(queries.size(), 100u);
  for (const auto& query : queries) EXPECT_EQ(ask(db, query.c_str()), "") << query;
  EXPECT_EQ(ask(db, "SELECT Name FROM ItemMaster WHERE ItemID = 1"), "Herb|");
  EXPECT_EQ(GetIdiom(309), "The party has been disbanded.");
}

TEST_F(MasterDataLoad, takesAnEmptyScriptForOneWithNothingToSay) {
  download("binSQL.zip");
  download("billing.zip");
  // Swaps the entry's content for nothing between download and load. The table must then exist
  // without rows, and the load must still succeed.
  sample::replaceEntry(dataFolder().root() / "binSQL.zip", "data/SealItem.bin", {},
                       settings().text("ZIP_LONG_PASSWORD"));
  EXPECT_TRUE(result(CreateDataBaseAsync()));
  EXPECT_EQ(ask(DBAccess::Instance(), "SELECT count(*) FROM SealStrengthAndCreateItem"), "0|");
}

}  // namespace
}  // namespace morva
