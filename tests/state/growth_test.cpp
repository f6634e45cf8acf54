// What follows from the server's word on faith and on all that veterans grow by.
#include "engine/base/clock.h"
#include "state/customer.h"
#include "state/faith.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "state/zuridodur.h"

namespace morva {
namespace {

TEST(Zuridodur, opensWithEachIgnition) {
  struct Case {
    int32 uses, lastPage, most, limit;
  };
  // The rows stand on both sides of the steps: the last page turns between 499 and 500 uses, and
  // again between 9998 and 9999. The most can lag behind the limit: 300 of 600 at 2000 uses, 600
  // of 600 at 2600.
  for (const auto& [uses, lastPage, most, limit] :
       {Case{0, 0, 60, 300}, Case{480, 0, 300, 300}, Case{499, 0, 300, 300}, Case{500, 1, 300, 300},
        Case{2000, 2, 300, 600}, Case{2600, 2, 600, 600}, Case{8600, 5, 1500, 1500},
        Case{9998, 5, 1500, 1500}, Case{9999, 6, 1500, 1500}}) {
    Zuridodur growth;
    growth.setIgnite({.usemax = uses});
    EXPECT_EQ(growth.lastPage(), lastPage) << uses;
    EXPECT_EQ(growth.igniteTime().most, most) << uses;
    EXPECT_EQ(growth.igniteTime().limit, limit) << uses;
  }
}

TEST(Zuridodur, storesTimeToIgnite) {
  // Held still, so that time moves by pass() alone and the counts below are exact.
  clock().stop();
  Zuridodur growth;
  EXPECT_EQ(growth.igniteSeconds(), 0);
  growth.setIgnite({.usemax = 0, .remaintime = 5400});
  // 5400 gives 30, one for each 180, so the 179 that pass next are one short of another.
  EXPECT_EQ(growth.igniteSeconds(), 30);
  clock().pass(179);
  EXPECT_EQ(growth.igniteSeconds(), 30);
  growth.setExtra({{ExtraStatus::IG_CHARGE, 30}});
  EXPECT_EQ(growth.igniteSeconds(), 30) << "what is stored stays";
  clock().pass(150);
  EXPECT_EQ(growth.igniteSeconds(), 31);
  clock().pass(100'000);
  // However long the wait, it stops at 60, the most for 0 uses.
  EXPECT_EQ(growth.igniteSeconds(), 60);
}

TEST(Zuridodur, releasesStatusesUpToHalfTheLevel) {
  // A reference into the shared customer, from which the growth takes the level, so each change
  // here counts at once.
  auto& level = customer().part<PlayerStatus>().status.bLevel;
  auto& growth = customer().part<Zuridodur>();
  level = 120;
  growth.release.level = {0, 100, 60, 7, 3, 1, 1};
  // Half of level 120 is 60, so the 100 counts as 60 only.
  EXPECT_EQ(growth.released(ReleaseStatus::M_STR), 60);
  EXPECT_EQ(growth.totalReleased(), 60 + 60 + 7 + 3 + 1 + 1);
  EXPECT_EQ(growth.releasePoints(), 19 + 19 + 2);
  EXPECT_EQ(growth.released(ReleaseStatus::M_MAX), 0);
  level = 1;
  // Half of level 1 rounds down to 0, so nothing counts as released.
  EXPECT_EQ(growth.releasePoints(), 0);

  growth.gain({ReleaseStatus::M_DEX, 20});  // 1, then 4 and 12 more
  // The seven levels have the indexes 0 to 6, so this gain is dropped and only the first is noted.
  growth.gain({7, 100});
  ASSERT_EQ(growth.gains.size(), 1u);
  EXPECT_EQ(growth.gains[0].newLevel, 4);
  // 20 pays for 1, 4 and 12, which lifts the level from 1 to 4 and leaves 3.
  EXPECT_EQ(growth.release.exp[ReleaseStatus::M_DEX], 3);
}

TEST(Faith, countsUpToTheCap) {
  featureConfig().faithLevelcap = 500;
  Faith faith;
  faith.status = FaithStatusInfoPacket{.faithId = 3, .unlockFaithBitFlg = 0b1000100};
  EXPECT_EQ(faith.statusPoints(), 0);
  faith.progress = {{1, {620, 0}}, {2, {10, 0}}};
  EXPECT_EQ(faith.highestLevel(), 620);
  // The points stop at the cap of 500, while the highest and the total level go on past it.
  EXPECT_EQ(faith.statusPoints(), 1000);
  EXPECT_EQ(faith.totalLevel(), 630);
  for (const auto& [level, exp] : {std::pair{0, 27'733'333}, {1, 28'006'334}, {500, 680'400'000}})
    EXPECT_EQ(Faith::nextExp(int16(level)), exp);

  // Bit 2 stands for faith 3 and bit 6 for faith 7. The search goes round at the ends, so both
  // ways lead from 3 to 7.
  for (int8 way : {-1, 1}) {
    EXPECT_EQ(faith.neighbour(3, way), 7);
    EXPECT_EQ(faith.neighbour(7, way), 7) << "the character's own isn't offered";
  }
  faith.status->unlockFaithBitFlg = 0b100;
  // With no other faith unlocked, the search ends where it began.
  EXPECT_EQ(faith.neighbour(3, 1), 3);
}

}  // namespace
}  // namespace morva
