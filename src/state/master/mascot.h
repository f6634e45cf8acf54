// The small companions that sit on a player.
#pragma once
#include "engine/base/types.h"

namespace morva {

struct MascotDB {
  int32 id = 0;
  int32 bonusType = 0;
  int32 positions = 0;  // a bit for each place that it may sit on
};

/// All 0 when there is no such mascot.
MascotDB GetMascotData(int32 mascotID);

}  // namespace morva
