// What the elements are called.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva {

/// From none, 0, to darkness, 6; 7 is none, too. "" for any other.
std::string elementName(int32 element);

}  // namespace morva
