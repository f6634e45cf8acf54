// How the names of items sound, for players who type them in kana.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// In hiragana; empty where nobody has written it down.
std::string GetItemReading(int32 itemID);

/// Items whose reading has the first word in it, and every other one in any of its spellings, or
/// else whose name has all the others. By their ids.
std::vector<int32> SearchItemReadings(const std::string& words, uint16 convertFlag);

}  // namespace morva
