// Large numbers, as players like to read them.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva {

std::string parseJapaneseNumstring(int64 value);  // 1億2345万6789
std::string parseKMGTNumstring(int64 value);      // 1M234K567

/// Money: the Japanese way, or with thousands parted.
std::string convertRezuvNumstring(int64 value);
/// The same where there is little room.
std::string convertRezuvNumstringToKMGT(int64 value);
/// What something costs: 1,200s.
std::string priceText(int64 value);
/// Money on the islands: in Japanese, too, with thousands parted below ten thousand.
std::string amountText(int64 value);

}  // namespace morva
