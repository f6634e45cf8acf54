#include "state/master/load.h"

#include <sqlite3.h>

#include "engine/base/log.h"
#include "state/master/db_access.h"
#include "tests/play.h"

namespace morva {
namespace {

std::string ask(const DBAccess& db, const char* sql) {
  std::string answer;
  sqlite3_exec(
      db.DB(), sql,
      [](void* answer, int count, char** values, char**) {
        for (int i = 0; i < count; ++i)
          *static_cast<std::string*>(answer) += std::string(values[i] ? values[i] : "-") + "|";
        return 0;
      },
      &answer, nullptr);
  return answer;
}

TEST(MasterData, runsEachStatementThatEndsInALine) {
  DBAccess db;
  db.OpenDB();
  std::string errors;
  LogListener listener([&](const LogLine& line) { errors += line.text + "\n"; });
  constexpr std::string_view script =
      "CREATE TABLE a (x INTEGER, y TEXT);\n\n"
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
  db.ExecSQL({reinterpret_cast<const uint8*>(script.data()), script.size()});
  EXPECT_EQ(ask(db, "SELECT * FROM a"), "1|it's; fine|-2|-|3|4|5|swapped|-|2|6|x|7|y|");
  EXPECT_EQ(ask(db, "SELECT typeof(y) FROM a WHERE x = 3"), "text|");
  for (auto* part : {"no such table: b", "2 columns but 3", "not authorized", "has no end"})
    EXPECT_THAT(errors, testing::HasSubstr(part));
}

struct MasterDataLoad : Play {
  void download(const char* name) {
    auto from = dataFolder().root() / "world/archives" / name;
    std::filesystem::copy_file(from, dataFolder().root() / name);
  }
};

TEST_F(MasterDataLoad, takesThePlaceOfTheOldDataOnlyWhenItIsWhole) {
  EXPECT_FALSE(result(CreateDataBaseAsync()));
  EXPECT_EQ(dbReadState(), DB_FAIL);
  download("binSQL.zip");
  download("billing.zip");
  EXPECT_TRUE(result(CreateDataBaseAsync()));
  EXPECT_EQ(ask(DBAccess::Instance(), "SELECT Name FROM Area WHERE AreaID = 200"), "やなぎの村|");

  std::filesystem::remove(dataFolder().root() / "billing.zip");
  EXPECT_TRUE(result(CreateDataBaseAsync())) << "nothing new has come";
  setReadSQLFlag(false);
  EXPECT_FALSE(result(CreateDataBaseAsync()));
  EXPECT_EQ(ask(DBAccess::Instance(), "SELECT count(*) FROM Area"), "2|");
}

}  // namespace
}  // namespace morva
