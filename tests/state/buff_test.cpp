/*
 * Hands BuffManager lists of id, value and seconds, and checks which ids count as active, replaced
 * or erased.
 */
#include "state/buff.h"

namespace morva {
namespace {

TEST(Buffs, rememberWhatEndedAndWhatWasReplaced) {
  BuffManager buffs;
  buffs.SetBuffList({{1, 1234, 30}, {2, 1, 60}});
  EXPECT_EQ(buffs.bufflist[0].lRemainTime, 30'000);
  buffs.AddBuff({{1, 1235, 40}, {3, 1, 5}});
  // Id 1 was held with 1234 and comes again with 1235, so it counts as replaced; id 3 is new and
  // doesn't.
  EXPECT_EQ(buffs.replaced, std::vector<int32>{1});
  buffs.DeleteBuff({{1}, {2}, {3}});
  EXPECT_EQ(buffs.erased, (std::vector<int32>{1, 2, 3}));
  buffs.AddBuff({{3, 1, 5}});
  EXPECT_EQ(buffs.erased, (std::vector<int32>{1, 2})) << "it is back";
  EXPECT_TRUE(buffs.has(3));
  EXPECT_FALSE(buffs.has(2));
  EXPECT_FALSE(buffs.has(1)) << "what it replaced doesn't come back, either";
}

TEST(Buffs, thatComeBackAreNotErasedWithTheOldOnes) {
  BuffManager buffs;
  buffs.SetBuffList({{5, 1, 30}, {5, 2, 30}, {7, 1, 1}});
  buffs.SetBuffList({{7, 1, 1}});
  // Both entries of id 5 are missing from the second list, so its id is noted twice.
  EXPECT_EQ(buffs.erased, (std::vector<int32>{5, 5}));
  buffs.SetBuffList({{5, 3, 30}, {7, 1, 1}});
  EXPECT_TRUE(buffs.has(5));
}

}  // namespace
}  // namespace morva
