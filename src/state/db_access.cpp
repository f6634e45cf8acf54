/*
 * Holds the one SQLite connection and hands scripts on to SqlScript.
 */
#include "state/db_access.h"

#include <sqlite3.h>

#include "engine/base/global.h"
#include "state/sql_script.h"

namespace morva {
namespace {

Global<DBAccess> masterData;

}  // namespace

DBAccess& DBAccess::Instance() { return *masterData; }

void DBAccess::OpenDB(const std::string& file) {
  CloseDB();
  if (sqlite3_open_v2(file.c_str(), &_db, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr)) {
    // The message belongs to the handle, so it is copied before that is closed. SQLite can leave a
    // handle even when opening fails.
    std::string why = sqlite3_errmsg(_db);
    CloseDB();
    throw std::runtime_error("no master database: " + why);
  }
}

void DBAccess::CloseDB() { sqlite3_close_v2(std::exchange(_db, nullptr)); }

void DBAccess::ExecSQL(ByteView script) { SqlScript(_db).run(script); }

}  // namespace morva
