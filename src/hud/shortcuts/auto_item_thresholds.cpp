/*
 * Reads and writes the bounds of automatic item use in the unit that the options name. Indexes
 * below 2 belong to HP and the rest to MP; even ones are lower bounds and odd ones upper, so a
 * threshold's partner is its neighbour.
 */
#include "hud/shortcuts/auto_item_thresholds.h"

#include <algorithm>

#include "characters/player.h"

namespace morva {

int32 wholeOf(size_t threshold) {
  const auto& status = Player::Instance()->status;
  return threshold < 2 ? status.maxHP : status.maxMP;
}

void setThreshold(size_t threshold, int32 value) {
  auto& chosen = options();
  const bool isUpper = threshold % 2 == 1;
  const int32 most = chosen.AutoItemUseUnit == PERCENT ? 100 : wholeOf(threshold);
  const int32 low = isUpper ? +(chosen.*kThresholds[threshold - 1]) : 0,
              high = isUpper ? most : +(chosen.*kThresholds[threshold + 1]);
  // The maximum in points can drop below a stored lower bound. With a lower bound of 80 and a
  // maximum of 60 the upper one becomes 60, because std::min keeps the range from being inverted,
  // which std::clamp doesn't allow.
  chosen.*kThresholds[threshold] = std::clamp(value, std::min(low, high), high);
}

}  // namespace morva
