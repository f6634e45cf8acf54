// Between which bounds of HP and MP the character uses an item by itself.
#pragma once
#include "bridge/options.h"

namespace morva {

/// What they are counted in: options().AutoItemUseUnit.
enum AutoItemUnit : int32 { PERCENT, POINTS };

/// HP from and to, then MP.
constexpr Option<int32> Options::* kThresholds[] = {
    &Options::AutoItemHPLeftValue, &Options::AutoItemHPRightValue, &Options::AutoItemMPLeftValue,
    &Options::AutoItemMPRightValue};

/// The player's maximum, to which the threshold belongs.
int32 wholeOf(size_t threshold);
/// The lower one never passes the upper one.
void setThreshold(size_t threshold, int32 value);

}  // namespace morva
