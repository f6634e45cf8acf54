/*
 * Turns the times of a server's report into seconds that are left, and counts them down by the
 * frames' milliseconds, never below 0.
 */
#include "world/area/party_only_time.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "state/settings/feature_config.h"

namespace morva {

int32 SecondsCounter::pass() {
  _milliseconds += clock().frameMilliseconds();
  const int32 seconds = _milliseconds / 1000;
  // The rest stays for the next frame: 990 and a frame of 20 give one second and leave 10.
  _milliseconds %= 1000;
  return seconds;
}

// The remaining time arrives in tenths of a second, so 125 becomes 12. The report's createTime is
// what has passed already: of 100 seconds, 30 passed leave 70.
PartyOnlyAreaInfo::PartyOnlyAreaInfo(const PartyOnlyAreaInfomationPacket& report)
    : areaID(report.areaID),
      remainingTime(std::max(0, report.remainingTime / 10)),
      expBonus(report.expBonus),
      dropBonus(report.dropBonus),
      ownerUuid(report.ownerUuid) {
  const bool hasMadeOne = report.createTime != 0 || areaID != 0;
  if (hasMadeOne)
    createTime = std::max(0, featureConfig().PartyOnlyAreaCreateTime - report.createTime);
}

bool PartyOnlyAreaInfo::updateTime() {
  const int32 passed = _passed.pass();
  remainingTime = std::max(0, remainingTime - passed);
  createTime = std::max(0, createTime - passed);
  return passed > 0;
}

bool BonusJobRemainingTime::updateTime() {
  const int32 passed = _passed.pass();
  seconds = std::max(0, seconds - passed);
  return passed > 0;
}

}  // namespace morva
