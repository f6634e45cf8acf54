// How the names of items sound, for players who type them in kana.
#pragma once
#include <string>
#include <vector>

#include "state/item.h"

namespace morva {

/// In hiragana; empty where nobody has written it down.
std::string GetItemReading(int32 itemID);

/// How a name sounds to who types it, also the sign that crystas begin with.
std::string soundOf(const Item& item);
/// The same of the name as it is written, with digits for its numerals.
std::string soundAsWritten(const Item& item);

/// Items whose reading has the first word in it, and every other one in any of its spellings, or
/// else whose name has all the others. By their ids.
std::vector<int32> SearchItemReadings(const std::string& words, uint16 convertFlag);

}  // namespace morva
