// Every record by its name, for the checks that try them all.
#pragma once
#include <map>
#include <string>
#include <string_view>

#include "engine/base/bytes.h"

namespace morva {

struct RecordKind {
  Bytes (*copy)(ByteView payload);         ///< reads a record and writes it again
  std::string (*print)(ByteView payload);  ///< reads a record and shows it
  uint16 id;                               ///< 0 unless it bears one
};

const std::map<std::string_view, RecordKind>& recordKinds();
bool listRecord(std::string_view name, RecordKind kind);

}  // namespace morva
