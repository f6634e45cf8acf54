// The master database: what the game knows by itself, in memory.
#pragma once
#include <memory>
#include <string>

#include "engine/base/bytes.h"

struct sqlite3;

namespace morva {

/// One connection at a time. Scripts may run on a worker, as long as nobody else asks meanwhile.
class DBAccess {
 public:
  DBAccess() = default;
  ~DBAccess() { CloseDB(); }
  DBAccess(DBAccess&& other) noexcept : _db(std::exchange(other._db, nullptr)) {}
  DBAccess& operator=(DBAccess&& other) noexcept {
    std::swap(_db, other._db);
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

 private:
  sqlite3* _db = nullptr;
};

}  // namespace morva
