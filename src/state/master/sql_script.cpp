/*
 * Runs a whole script inside one transaction, statement by statement. Each statement is offered to
 * SqlRow first: a plain row is bound to a prepared INSERT that is kept for its head and width, and
 * the rest is compiled by SQLite as it stands. Refused statements are counted and don't stop the
 * run.
 */
#include "state/master/sql_script.h"

#include <sqlite3.h>

#include "engine/base/log.h"

namespace morva {
namespace {

/// So many refused statements are told one by one: a script that lacks its table has thousands.
constexpr int kTold = 10;

/// Tables, rows and their indexes are a script's business; files, extensions and settings aren't.
int allow(void*, int action, const char*, const char* name, const char*, const char*) {
  switch (action) {
    // A denied action makes the statement fail to compile, so it is reported like any other
    // refusal. Transactions are denied because a COMMIT in the script would end the one that run()
    // has opened.
    case SQLITE_ATTACH:
    case SQLITE_DETACH:
    case SQLITE_PRAGMA:
    case SQLITE_TRANSACTION:
    case SQLITE_SAVEPOINT:
      return SQLITE_DENY;
    case SQLITE_FUNCTION:
      return name && std::string_view(name) == "load_extension" ? SQLITE_DENY : SQLITE_OK;
    default:
      return SQLITE_OK;
  }
}

}  // namespace

SqlScript::~SqlScript() {
  for (auto& [name, statement] : _inserters) sqlite3_finalize(statement);
}

void SqlScript::report() {
  // sqlite3_errmsg tells of the latest failed call, so this has to run before the connection is
  // used again.
  if (++_refused <= kTold) logError("master data: {}", sqlite3_errmsg(_db));
}

void SqlScript::run(ByteView script) {
  const auto text = asText(script);
  // BEGIN comes before the authorizer is set and COMMIT after it is removed, since allow() would
  // deny both.
  sqlite3_exec(_db, "BEGIN", nullptr, nullptr, nullptr);
  sqlite3_set_authorizer(_db, allow, nullptr);
  size_t at = 0;
  while ((at = text.find_first_not_of(" \n", at)) != text.npos) {
    size_t end = text.find(";\n", at);
    if (end == text.npos) {
      // Zero bytes after the last statement are padding and cause no warning.
      if (text.substr(at).find_first_not_of('\0') != text.npos)
        logWarning("master data: a script's last statement has no end and doesn't run");
      break;
    }
    // The semicolon stays with the statement, as SqlRow::read demands it, and the newline is
    // dropped.
    execute(text.substr(at, end + 1 - at));
    at = end + 2;
  }
  sqlite3_set_authorizer(_db, nullptr, nullptr);
  sqlite3_exec(_db, "COMMIT", nullptr, nullptr, nullptr);
  if (_refused > kTold) logError("master data: {} more statements are refused", _refused - kTold);
}

void SqlScript::execute(std::string_view text) {
  if (_row.read(text))
    if (auto* insert = inserter()) {
      _row.bindTo(insert);
      if (sqlite3_step(insert) != SQLITE_DONE) report();
      // Makes the statement ready for the next row. Old bindings needn't be cleared, because a row
      // of the same width replaces them all.
      sqlite3_reset(insert);
      return;
    }
  sqlite3_stmt* statement = nullptr;
  int result = sqlite3_prepare_v2(_db, text.data(), int(text.size()), &statement, nullptr);
  // Steps through any result rows until the statement is done. Text without a statement, such as a
  // comment, leaves a null pointer and skips the loop.
  while (statement && (result == SQLITE_OK || result == SQLITE_ROW))
    result = sqlite3_step(statement);
  if (result != SQLITE_OK && result != SQLITE_DONE) report();
  sqlite3_finalize(statement);
}

sqlite3_stmt* SqlScript::inserter() {
  _name.assign(_row.head()).append(std::to_string(_row.width()));
  // The key is the head with the width added, so rows of 3 and of 4 values get separate
  // statements. A failed compile leaves null under its key, and later rows like it go straight to
  // the plain way.
  auto [found, isNew] = _inserters.try_emplace(_name, nullptr);
  if (isNew) {
    std::string sql(_row.head());
    for (size_t i = 0; i < _row.width(); ++i) sql += i ? ",?" : "(?";
    sql += ")";
    sqlite3_prepare_v3(_db, sql.c_str(), -1, SQLITE_PREPARE_PERSISTENT, &found->second, nullptr);
  }
  return found->second;
}

}  // namespace morva
