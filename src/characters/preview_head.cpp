#include "characters/preview_head.h"

#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/scrambled_lines.h"

namespace morva {

std::optional<PreviewHeadData> GetPreviewHeadData(int32 itemID) {
  for (const auto& line : scrambledLines("common.zip", "common/preview/preview_head.bin")) {
    const auto parts = splitAt(line, ",");
    if (parts.size() != 3 || parseInt(parts[0]) != itemID) continue;
    const auto type = parseInt(parts[1]), data = parseInt(parts[2]);
    if (type && data) return PreviewHeadData{itemID, *type, *data};
  }
  return {};
}

}  // namespace morva
