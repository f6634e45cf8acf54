// Which action sits in which slot of the shortcut bar, as the server keeps it for each character.
#pragma once
#include <array>

#include "engine/base/bytes.h"

namespace morva {

enum eShortCutType : uint8 {
  TYPE_ATTACK,
  TYPE_SKILL,
  TYPE_TEMPSKILL,
  TYPE_ITEM_HEAL,
  TYPE_ITEM_USE,
  TYPE_ITEM_EQUIP,
  TYPE_EMOTION,
  TYPE_ISLAND_TOOL,
  TYPE_PAGE_CHANGE,
  TYPE_PET,
  TYPE_COMMUNITY,
  TYPE_SYSTEM,
  TYPE_TRANS,
  TYPE_ONLINE_STATUS,
  TYPE_FIXED_PHRASE,
  TYPE_ALL,         // the choice of all kinds in the settings menu
  TYPE_NONE = 255,  // an empty slot
};

/// What one slot does. The type says what id and value mean.
struct ShortCutSaveDataUnit {
  uint8 Type = TYPE_NONE;
  int32 Id = -1;
  int16 Value{};

  bool operator==(const ShortCutSaveDataUnit&) const = default;
};

struct ShortCutSaveData {
  static constexpr int32 USUALLY_PAGE_MAX = 5, USUALLY_COLUMN_MAX = 5, EXPANSION_COLUMN_MAX = 2;

  using UsuallyPage = std::array<ShortCutSaveDataUnit, 15>;  // 3 rows of 5

  std::array<UsuallyPage, USUALLY_PAGE_MAX> UsuallyPages;
  std::array<ShortCutSaveDataUnit, 4> ExpansionPage;  // 2 pairs
  int32 UsuallyLine{};                                // how many columns and pairs show
  int32 ExpansionLine{};

  /// What lies before the record's end is taken in any case. False when that comes too early.
  bool read(ByteView record);
  Bytes written() const;
};

}  // namespace morva
