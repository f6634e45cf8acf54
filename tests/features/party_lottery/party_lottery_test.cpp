/*
 * Checks when the wishes for a party lottery are complete and that its menu keeps up with a draw.
 * LotterySettings is tried alone, with member counts and flags. The menu is tried in the game: a
 * lottery is begun, entered and ended, and its shown state has to change.
 */
#include "net/requests/party_lottery.h"

#include "features/party_lottery/lottery_settings.h"
#include "features/party_lottery/party_lottery_menu.h"
#include "state/customer.h"
#include "tests/in_game.h"

namespace morva {
namespace {

TEST(LotterySettings, areCompleteOnceEachOpenPlaceWantsSomebody) {
  struct Case {
    size_t members;
    std::vector<size_t> wanted;
    bool isComplete;
  };
  // The cases fit three flags to a place: 0, 4 and 8 belong to places 0, 1 and 2. Two members
  // leave two places open, so {2, 3} covers both, while {2, 8} misses place 1. A full party has
  // none open and isn't complete.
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

struct LotteryMenu : InGame {};

TEST_F(LotteryMenu, countsWhomItHasJustDrawn) {
  enter("Mira");
  openPartyLottery();
  ASSERT_TRUE(shows("未抽選", 5));
  result(RequestBeginPartyLottery({}, {}).showsItself());
  result(RequestEnterPartyLottery(customer().loginAvatarUuid, {}).showsItself());
  tap("募集を終了");
  EXPECT_TRUE(shows("抽選済み", 5));
}

}  // namespace
}  // namespace morva
