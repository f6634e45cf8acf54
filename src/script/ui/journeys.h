// Where the ark sails, and which floors of the eternal maze one can go to.
#pragma once
#include <optional>

#include "engine/base/types.h"

namespace morva {

struct Journey {
  int32 area = 0, x = 0, z = 0;        // cells
  int32 playerYaw = 0, cameraYaw = 0;  // where one looks then, in degrees
};
/// `type` is the window in which the player has chosen. None for what the tables don't know.
std::optional<Journey> journeyOf(int32 type, int32 choice);

}  // namespace morva
