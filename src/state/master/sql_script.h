// Runs the scripts that fill the master database.
#pragma once
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/base/bytes.h"

struct sqlite3;
struct sqlite3_stmt;

namespace morva {

/// Nearly all of a script are rows of plain values. Those are read here and bound to one prepared
/// statement a table: several times as fast as running each line.
class SqlScript {
 public:
  explicit SqlScript(sqlite3* db) : _db(db) {}
  ~SqlScript();
  SqlScript(const SqlScript&) = delete;

  void run(ByteView script);

 private:
  void execute(std::string_view statement);
  bool insertPlainly(std::string_view statement);
  sqlite3_stmt* inserter(std::string_view head, size_t width);
  void report() const;

  sqlite3* _db;
  std::unordered_map<std::string, sqlite3_stmt*> _inserters;
  std::string _name;  // of the one that is looked up
  std::vector<std::string> _unquoted;
};

}  // namespace morva
