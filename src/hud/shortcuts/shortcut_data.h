// Which action sits in which slot of the shortcut bar, as the server keeps it for each character.
#pragma once
#include <array>

#include "engine/base/bytes.h"
#include "state/shortcut.h"

namespace morva {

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
