// Relic crystals, and what they are made of.
#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct RelicCrystalDB {
  int32 itemID = 0;
  std::string name, comment;
  std::string script;        // the bonus
  int32 originalItemID = 0;  // what it was made of
  int32 overlap = 0;         // unless 0, one alone may lie on the board
  int32 conversionRate = 0;
};
/// By item.
std::map<int32, RelicCrystalDB> GetRelicCrystalAll();

struct FadedMemoryDB {
  int32 ElementalItemID = 0, GenerateRelicCrystaItemID = 0;
};
std::vector<FadedMemoryDB> GetFadedMemoryItemAll();

struct NamedRelicCrystaDB {
  int32 NeedMissionID = 0, ElementalItemID = 0, MemoryItemID = 0, GenerateRelicCrystaItemID = 0;
};
struct CommonRelicCrystaDB {
  int32 NeedMissionID = 0, ElementalItemID = 0, MemoryItemID = 0;
  std::array<int32, 3> GenerateRelicCrystaItemID{};  // one of them comes out
};
/// Those that are open to who has come as far as the mission `cap`.
std::vector<NamedRelicCrystaDB> GetDBNamedRelicCrystaItemAll(int32 cap);
std::vector<CommonRelicCrystaDB> GetCommonRelicCrystaItemAll(int32 cap);

}  // namespace morva
