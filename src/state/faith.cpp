/*
 * Answers from two records: the status, which may not have come yet, and the progress in each
 * faith. Without a status nothing is unlocked, skills read as 0 and setting them does nothing.
 */
#include "state/faith.h"

#include <algorithm>
#include <tuple>

#include "state/settings/feature_config.h"

namespace morva {

int16 Faith::highestLevel() const {
  int16 highest = 0;
  for (const auto& [faith, reached] : progress) highest = std::max(highest, reached.level);
  return highest;
}

int16 Faith::countedLevel() const {
  return int16(std::min<int32>(highestLevel(), featureConfig().faithLevelcap));
}

int32 Faith::totalLevel() const {
  int32 total = 0;
  for (const auto& [faith, reached] : progress) total += reached.level;
  return total;
}

int32 Faith::nextExp(int16 level) {
  const uint64 a = uint64(level + 400);
  // Each division cuts off its remainder, so the order counts. Level 0 gives 400 * (160000 +
  // 1920000) / 30 = 27733333.
  return int32(a * (a * a + 3 * a * a * a / 4 / 25) / 30);
}

std::vector<int8> Faith::unlocked() const {
  std::vector<int8> all;
  for (int8 faith = 1; status && faith <= kLast; ++faith)
    if (status->unlockFaithBitFlg >> (faith - 1) & 1) all.push_back(faith);
  return all;
}

int8 Faith::neighbour(int8 faith, int8 way) const {
  const auto open = unlocked();
  if (open.size() < 2) return faith;
  // Goes round: 12 with way 1 leads to 1, and 1 with way -1 to 12. It ends because, of two
  // unlocked faiths, one at least isn't the character's own.
  do faith = int8((faith - 1 + way + kLast) % kLast + 1);
  while (faith == nowFaithId() || std::ranges::find(open, faith) == open.end());
  return faith;
}

Faith::Skills Faith::skills() const {
  if (!status) return {};
  return {status->skillId1, status->skillId2, status->skillId3, status->skillId4, status->skillId5};
}

void Faith::setSkills(const Skills& skills) {
  if (status)
    std::tie(status->skillId1, status->skillId2, status->skillId3, status->skillId4,
             status->skillId5) = std::tuple_cat(skills);
}

}  // namespace morva
