#include <gtest/gtest.h>

#include "features/party_lottery/lottery_settings.h"

namespace morva {
namespace {

TEST(LotterySettings, areCompleteOnceEachOpenPlaceWantsSomebody) {
  struct Case {
    size_t members;
    std::vector<size_t> wanted;
    bool isComplete;
  };
  for (const auto& [members, wanted, isComplete] : {
           Case{0, {0, 4, 8}, true},
           {1, {0, 4}, false},
           {1, {0, 1, 2}, false},
           {2, {2, 3}, true},
           {2, {2, 8}, false},
           {3, {1}, true},
           {3, {4}, false},
           {4, {0, 4, 8}, false},
       }) {
    LotterySettings settings;
    for (const size_t flag : wanted) settings.wanted[flag] = true;
    EXPECT_EQ(settings.isComplete(members), isComplete) << members << " of " << wanted.size();
  }
}

}  // namespace
}  // namespace morva
