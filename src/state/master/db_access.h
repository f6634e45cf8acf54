// The master database: what the game knows by itself, in memory.
#pragma once
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/base/bytes.h"

struct sqlite3;
struct sqlite3_stmt;

namespace morva {

/// One connection at a time. Scripts may run on a worker, as long as nobody else asks meanwhile.
class DBAccess {
 public:
  DBAccess() = default;
  ~DBAccess() { CloseDB(); }
  DBAccess(DBAccess&& other) noexcept { swap(other); }
  DBAccess& operator=(DBAccess&& other) noexcept {
    swap(other);
    return *this;
  }

  static DBAccess& Instance();

  bool IsOpenDB() const { return _db != nullptr; }
  /// Closes the old one first.
  void OpenDB(const std::string& file = ":memory:");
  void CloseDB();
  sqlite3* DB() const { return _db; }

  /// Runs statements that each end in ";" and a line feed; what stands behind the last end doesn't
  /// run. A statement that can't be run is logged, and the others go on. Scripts make and fill
  /// tables: they reach no file and no setting of the database.
  void ExecSQL(ByteView script);

  /// Compiled at its first use. Null where its table is missing: those of features that the
  /// operators don't use aren't made. Throws when the database can't understand it.
  sqlite3_stmt* statement(const std::string& sql);

  /// Forgets what lookups remember: the area changes.
  void ClearCache();
  /// Another one whenever remembered answers may no longer hold.
  uint64 edition() const { return _edition; }

 private:
  void swap(DBAccess& other) noexcept;

  sqlite3* _db = nullptr;
  std::unordered_map<std::string, sqlite3_stmt*> _statements;
  uint64 _edition = 0;
};

}  // namespace morva
