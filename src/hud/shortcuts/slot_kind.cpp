/*
 * Keeps the one table from a slot's type to its behaviour, filled by features while the program
 * starts and read by the slots afterwards.
 */
#include "hud/shortcuts/slot_kind.h"

#include <map>

#include "engine/base/refuse_to_start.h"

namespace morva {
namespace {

std::map<uint8, SlotKind>& known() {
  // Made on the first call, because features register from their own static initialisers, whose
  // order across files isn't fixed.
  static std::map<uint8, SlotKind> all;  // by eShortCutType
  return all;
}

}  // namespace

bool slotKinds(std::initializer_list<std::pair<eShortCutType, SlotKind>> kinds) {
  for (const auto& [type, kind] : kinds)
    if (const auto [other, isNew] = known().emplace(type, kind); !isNew)
      refuseToStart("two kinds of shortcuts have the type {}: {} and {}", int32(type),
                    other->second.name, kind.name);
  return true;
}

const SlotKind* slotKind(uint8 type) {
  const auto found = known().find(type);
  // The pointer stays valid as kinds are added, since a map doesn't move its entries.
  return found == known().end() ? nullptr : &found->second;
}

}  // namespace morva
