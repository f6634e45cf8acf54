// Runs the scripts that fill the master database.
#pragma once
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/base/bytes.h"
#include "state/master/sql_row.h"

struct sqlite3;
struct sqlite3_stmt;

namespace morva {

/// Nearly all of a script are rows of plain values. Those are bound to one prepared statement a
/// table: several times as fast as running each line.
class SqlScript {
 public:
  explicit SqlScript(sqlite3* db) : _db(db) {}
  ~SqlScript();
  SqlScript(const SqlScript&) = delete;

  void run(ByteView script);

 private:
  void execute(std::string_view statement);
  /// For rows like the one that was read; null when the database refuses it.
  sqlite3_stmt* inserter();
  void report();

  sqlite3* _db;
  int _refused = 0;
  SqlRow _row;
  std::unordered_map<std::string, sqlite3_stmt*> _inserters;
  std::string _name;  // of the one that is looked up
};

}  // namespace morva
