// Whether an item is what a player means who types its name as it sounds.
#pragma once
#include <string>

#include "state/item.h"

namespace morva {

bool soundsLike(const Item& item, const std::string& typed);

}  // namespace morva
