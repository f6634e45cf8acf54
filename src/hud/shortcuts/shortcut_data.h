// Which action sits in which slot of the shortcut bar, as the server keeps it for each character.
#pragma once
#include <array>

#include "engine/base/bytes.h"
#include "state/shortcut.h"

namespace morva {

/// Past the last one comes the first, and the other way round.
int32 around(int32 value, int32 first, int32 last);

struct ShortCutSaveData {
  static constexpr int32 USUALLY_PAGE_MAX = 5, USUALLY_COLUMN_MAX = 5, EXPANSION_COLUMN_MAX = 2;

  using UsuallyPage = std::array<ShortCutSaveDataUnit, 15>;  // 3 rows of 5

  std::array<UsuallyPage, USUALLY_PAGE_MAX> UsuallyPages;
  std::array<ShortCutSaveDataUnit, 4> ExpansionPage;  // 2 pairs
  int32 UsuallyLine = 0;                              // how many columns and pairs show; none
  int32 ExpansionLine = 0;                            // until a lesson or the player says so

  /// What lies before the record's end is taken in any case. False when that comes too early.
  bool read(ByteView record);
  Bytes written() const;
};

}  // namespace morva
