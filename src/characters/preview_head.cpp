/*
 * Looks items up in a table of previews packed with the game, and decides from it or from the
 * item's kind whether one can be tried on.
 */
#include "characters/preview_head.h"

#include <algorithm>

#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/scrambled_lines.h"
#include "state/item.h"

namespace morva {

std::vector<PreviewHeadData> ReadItemTypeData() {
  std::vector<PreviewHeadData> table;
  for (const auto& line : scrambledLines("common.zip", "common/preview/preview_head.bin")) {
    const auto parts = splitAt(line, ",");
    // A line without exactly three parts is skipped, while one whose parts aren't numbers ends the
    // reading.
    if (parts.size() != 3) continue;
    const auto item = parseInt(parts[0]), type = parseInt(parts[1]), data = parseInt(parts[2]);
    if (!item || !type || !data) break;
    table.push_back({*item, *type, *data});
  }
  return table;
}

std::optional<PreviewHeadData> GetPreviewHeadData(int32 itemID) {
  // Reads the file anew on each call.
  const auto table = ReadItemTypeData();
  const auto found = std::ranges::find(table, itemID, &PreviewHeadData::itemID);
  return found == table.end() ? std::nullopt : std::optional(*found);
}

bool IsPreviewHeadData(const Item& item) {
  // Charge items and goods need an entry in the table; other items need only be equipment that
  // isn't special.
  if (item.isChargeItem() || item.type() == ItemDB::TYPE_GOODS)
    return GetPreviewHeadData(item.id).has_value();
  return item.isEquipItem() && !item.kind->IsSpecial();
}

}  // namespace morva
