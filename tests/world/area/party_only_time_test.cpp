/*
 * Lets time pass over the countdowns for party areas and bonus jobs, and checks the waiting time
 * worked out from when an area was made.
 */
#include "world/area/party_only_time.h"

#include "engine/app/frame.h"
#include "engine/base/clock.h"

namespace morva {
namespace {

TEST(PartyOnlyAreaInfo, countsDownInWholeSeconds) {
  clock().stop();
  PartyOnlyAreaInfo area({.areaID = 260, .remainingTime = 15, .createTime = 3600});
  // 14400 - 3600 leaves 10800 seconds to wait.
  EXPECT_EQ(area.createTime, 10800);
  BonusJobRemainingTime jobs;
  jobs.seconds = 1;
  int changes = 0;
  for (int frame = 0; frame < 75; ++frame) {  // 2.5 seconds
    stepFrame();
    changes += area.updateTime();
    jobs.updateTime();
  }
  // Half a second is left over and must not count. The jobs had one second and stop at 0.
  EXPECT_EQ(changes, 2);
  EXPECT_EQ(area.createTime, 10798);
  EXPECT_EQ(area.remainingTime, 0);
  EXPECT_EQ(jobs.seconds, 0);
}

TEST(PartyOnlyAreaInfo, tellsWhenTheNextOneMayBeMade) {
  const struct {
    int32 area, made, wait;
  } kReports[] = {
      {0, 0, 0},
      {260, 0, 14400},
      {0, 14000, 400},
      {0, 99999, 0},
  };
  // The wait is 14400 less the time given, never below 0. With neither area nor time there is
  // none.
  for (auto [area, made, wait] : kReports)
    EXPECT_EQ(PartyOnlyAreaInfo({.areaID = area, .createTime = made}).createTime, wait);
}

}  // namespace
}  // namespace morva
