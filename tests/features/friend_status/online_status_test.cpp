/*
 * Puts pairs of remembered strings into the preferences and checks what is offered: the statuses 0
 * to 7 once each, remembered ones first, the others ascending. "3,3,1" gives 3, 1, 0, 2, 4, 5, 6,
 * 7.
 */
#include "features/friend_status/online_status.h"

#include "engine/settings/preferences.h"

namespace morva {
namespace {

TEST(OnlineStatus, offersAllWhateverTheDeviceRemembers) {
  const struct {
    const char *order, *shown;
    std::vector<int32> statuses, hidden;
  } cases[] = {
      {"", "", {0, 1, 2, 3, 4, 5, 6, 7}, {}},
      {"3,3,1", "0,-1", {3, 1, 0, 2, 4, 5, 6, 7}, {1}},
      {"9,7,x", "-1,9", {7, 0, 1, 2, 3, 4, 5, 6}, {}},
  };
  for (const auto& [order, shown, statuses, hidden] : cases) {
    preferences().set("OnlineStatus", std::string(order));
    preferences().set("ShortCutLineUPOnlineStatus", std::string(shown));
    // The second round reads what offerStatuses has written in the first.
    for (int round = 0; round < 2; ++round) {
      std::vector<int32> all, left;
      for (const auto& one : offeredStatuses()) {
        all.push_back(one.status);
        if (!one.isShown) left.push_back(one.status);
      }
      EXPECT_EQ(all, statuses) << order;
      EXPECT_EQ(left, hidden) << shown;
      offerStatuses(offeredStatuses());  // and reads the same again
    }
  }
}

}  // namespace
}  // namespace morva
