/*
 * Looks up jobs by number; 41 and -1 fall back to the name of job 0, and -1 is no witch.
 */
#include "state/jobs.h"

namespace morva {
namespace {

TEST(Jobs, haveNamesAndGroups) {
  EXPECT_EQ(jobName(9), "騎士");
  EXPECT_EQ(jobName(41), jobName(0));
  EXPECT_EQ(jobName(-1), jobName(0));
  EXPECT_TRUE(isInGroup(1, JobGroup::Summoner));
  EXPECT_FALSE(isInGroup(2, JobGroup::Summoner));
  EXPECT_TRUE(isInGroup(40, JobGroup::Witch));
  EXPECT_FALSE(isInGroup(-1, JobGroup::Witch));
}

}  // namespace
}  // namespace morva
