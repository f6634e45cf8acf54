/*
 * Holds an SQLite connection together with the statements compiled for it, found again by their
 * SQL text. Opening a database or running a script moves the edition on. Statements belong to
 * their connection, so they are finalized before it closes and change hands with it in a swap.
 */
#include "state/master/db_access.h"

#include <sqlite3.h>

#include <atomic>

#include "engine/base/global.h"
#include "state/master/sql_script.h"

namespace morva {
namespace {

Global<DBAccess> masterData;

}  // namespace

DBAccess& DBAccess::Instance() { return *masterData; }

void DBAccess::OpenDB(const std::string& file) {
  CloseDB();
  if (sqlite3_open_v2(file.c_str(), &_db, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr)) {
    // The text is copied first, because CloseDB frees the handle that owns it.
    std::string why = sqlite3_errmsg(_db);
    CloseDB();
    throw std::runtime_error("no master database: " + why);
  }
  ClearCache();
}

void DBAccess::CloseDB() {
  for (auto& [sql, statement] : _statements) sqlite3_finalize(statement);
  _statements.clear();
  // The pointer is null afterwards, and SQLite ignores closing null, so CloseDB may run twice.
  sqlite3_close_v2(std::exchange(_db, nullptr));
}

void DBAccess::ExecSQL(ByteView script) {
  SqlScript(_db).run(script);
  ClearCache();
}

sqlite3_stmt* DBAccess::statement(const std::string& sql) {
  if (!_db) throw std::runtime_error("the master data aren't loaded");
  if (const auto known = _statements.find(sql); known != _statements.end()) return known->second;
  sqlite3_stmt* made = nullptr;
  if (sqlite3_prepare_v3(_db, sql.c_str(), int(sql.size()), SQLITE_PREPARE_PERSISTENT, &made,
                         nullptr)) {
    const std::string_view why = sqlite3_errmsg(_db);
    // Null isn't kept in _statements, so the same SQL compiles once a script has made the table.
    if (why.starts_with("no such table")) return nullptr;
    throw std::runtime_error(fmt::format("master data: {}", why));
  }
  return _statements[sql] = made;
}

void DBAccess::ClearCache() {
  static std::atomic<uint64> latest = 0;  // never the same for two databases
  _edition = ++latest;
}

void DBAccess::swap(DBAccess& other) noexcept {
  std::swap(_db, other._db);
  std::swap(_statements, other._statements);
  std::swap(_edition, other._edition);
}

}  // namespace morva
