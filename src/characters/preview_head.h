// Hair styles, hair colours and faces that can be had as items: what each of them looks like.
#pragma once
#include <optional>
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct Item;

struct PreviewHeadData {
  enum TYPE : int32 { TYPE_HAIR, TYPE_HAIRCOLOR, TYPE_FACE, TYPE_BODY, TYPE_HEAD };
  int32 itemID = 0;
  int32 type = TYPE_HAIR;
  int32 dataID = 0;  // as the avatar numbers them
};

/// The whole table. It ends at the first line that can't be read.
std::vector<PreviewHeadData> ReadItemTypeData();
/// The item's first entry.
std::optional<PreviewHeadData> GetPreviewHeadData(int32 itemID);

/// The player can see how it looks on him.
bool IsPreviewHeadData(const Item& item);

}  // namespace morva
