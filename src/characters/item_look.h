// What items look like on those who wear them.
#pragma once
#include <functional>
#include <optional>

#include "engine/base/types.h"

namespace morva {

struct ItemLook {
  enum Flag : uint32 { FLAG_HIDDEN_HAIR = 1u << 24, FLAG_SEAL = 1u << 31 };

  int32 type = 0, model = 0, texture = 0;
  uint32 flag = 0;

  bool isSealed() const { return flag & FLAG_SEAL; }
  /// How the texture's colours are exchanged.
  uint32 colorMode() const { return isSealed() ? 0 : flag >> 9 & 7; }
};

/// Looks an item up by its id. Whoever knows the items says here how; until then there are none.
std::function<std::optional<ItemLook>(int32 item)>& itemLooks();

}  // namespace morva
