/*
 * Keeps one map of records by name, filled by listRecord() and shown read-only by recordKinds().
 */
#include "net/packets/registry.h"

namespace morva {
namespace {

// Built on the first call, so static initialisers in other units can list records in any order.
std::map<std::string_view, RecordKind>& kinds() {
  static std::map<std::string_view, RecordKind> all;
  return all;
}

}  // namespace

const std::map<std::string_view, RecordKind>& recordKinds() { return kinds(); }

// A name already listed keeps its first kind and gives false. The map holds only a view, so the
// name's text must outlive it.
bool listRecord(std::string_view name, RecordKind kind) {
  return kinds().emplace(name, kind).second;
}

}  // namespace morva
