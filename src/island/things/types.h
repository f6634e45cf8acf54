// For those who only pass things on.
#pragma once
#include <vector>

#include "engine/object/kept.h"
#include "engine/task/task.h"

namespace morva {
class CloseUp;
class ThingCloseUp;
class IslandObject;
}  // namespace morva
