// The rows of master-data scripts, read without the database's own parser.
#pragma once
#include <deque>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/types.h"

struct sqlite3_stmt;

namespace morva {

/// One statement `INSERT ... VALUES (...);` whose values are whole numbers, texts and NULL.
class SqlRow {
 public:
  /// False for all other statements. Refers to `statement` until the next one.
  bool read(std::string_view statement);

  /// What stands before the values.
  std::string_view head() const { return _head; }
  size_t width() const { return _values.size(); }
  void bindTo(sqlite3_stmt* statement) const;

 private:
  class Scanner;
  bool readValue(Scanner& scan);
  bool readText(Scanner& scan);

  std::string_view _head;
  std::vector<std::variant<std::nullptr_t, int64, std::string_view>> _values;
  std::deque<std::string> _unquoted;  // texts that had doubled quotes
};

}  // namespace morva
