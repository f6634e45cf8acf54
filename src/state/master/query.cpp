/*
 * Wraps a prepared SQLite statement that DBAccess hands out: values are bound, next() steps, and
 * the columns of the current row are read. Without a statement, binding does nothing and next()
 * finds no row.
 */
#include "state/master/query.h"

#include <sqlite3.h>

#include "foundation/text.h"
#include "state/master/db_access.h"

namespace morva::master {

Answer::Answer(const std::string& sql) : _statement(DBAccess::Instance().statement(sql)) {}
// Resets without finalizing, as the statement stays with DBAccess.
Answer::~Answer() { sqlite3_reset(_statement); }

void Answer::bind(int place, int64 value) {
  if (_statement) sqlite3_bind_int64(_statement, place, value);
}
void Answer::bind(int place, const std::string& value) {
  if (_statement)
    sqlite3_bind_text(_statement, place, value.data(), int(value.size()), SQLITE_TRANSIENT);
}

bool Answer::next() {
  if (!_statement) return false;
  int result = sqlite3_step(_statement);
  if (result != SQLITE_ROW && result != SQLITE_DONE)
    throw std::runtime_error(std::string("master data: ") +
                             sqlite3_errmsg(sqlite3_db_handle(_statement)));
  return result == SQLITE_ROW;
}

int64 Answer::number(int column) const { return sqlite3_column_int64(_statement, column); }
std::string Answer::text(int column) const {
  // The text is fetched before its size, because fetching may convert the value and change its
  // length.
  auto* text = reinterpret_cast<const char*>(sqlite3_column_text(_statement, column));
  return text ? repaired({text, size_t(sqlite3_column_bytes(_statement, column))}) : "";
}

}  // namespace morva::master
