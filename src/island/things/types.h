// For those who only pass things on.
#pragma once
#include "engine/object/kept.h"

namespace morva {
class IslandObject;
}
