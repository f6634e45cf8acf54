// Most rows of master-data scripts don't go through the database's own parser. Whatever their
// values are, they arrive as they would through it.
#include <sqlite3.h>

#include "engine/base/log.h"
#include "state/master/db_access.h"

namespace morva {
namespace {

/// Both columns get the same value.
std::string insert(const char* table, std::string_view value) {
  return fmt::format("INSERT INTO {0} VALUES ({1},{1});\n", table, value);
}

void parse(sqlite3* db, const std::string& sql) {
  sqlite3_stmt* statement = nullptr;
  sqlite3_prepare_v2(db, sql.c_str(), -1, &statement, nullptr);
  sqlite3_step(statement);
  sqlite3_finalize(statement);
}

/// All that came, which is taken out again.
std::string take(sqlite3* db, const char* table) {
  std::string all;
  auto add = [](void* all, int count, char** values, char**) {
    for (int i = 0; i < count; ++i) *static_cast<std::string*>(all) += std::string(values[i]) + "|";
    return 0;
  };
  auto sql =
      fmt::format("SELECT typeof(x), hex(x), typeof(y), hex(y) FROM {0}; DELETE FROM {0}", table);
  sqlite3_exec(db, sql.c_str(), add, &all, nullptr);
  return all;
}

}  // namespace
}  // namespace morva

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  using namespace morva;
  static DBAccess db = [] {
    setTerminalLogLevel(LogLevel::Exception);
    DBAccess made;
    made.OpenDB();
    for (const char* table : {"bound", "parsed"})
      made.ExecSQL(asBytes(fmt::format("CREATE TABLE {} (x, y INTEGER);\n", table)));
    return made;
  }();
  const auto value = asText({data, size});
  if (value.find('\0') != value.npos || value.find(";\n") != value.npos) return 0;
  db.ExecSQL(asBytes(insert("bound", value)));
  parse(db.DB(), insert("parsed", value));
  if (take(db.DB(), "bound") != take(db.DB(), "parsed")) std::abort();
  return 0;
}
