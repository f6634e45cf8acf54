// For those who only pass things on.
#pragma once
#include <vector>

#include "engine/object/kept.h"
#include "engine/task/task.h"

namespace morva {
class CloseUp;
class IslandObject;
}  // namespace morva
