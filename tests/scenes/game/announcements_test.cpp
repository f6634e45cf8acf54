// What the world announces to somebody who plays.
#include "battle/monster_manager.h"
#include "characters/player.h"
#include "net/packets/bonus.h"
#include "net/packets/mail.h"
#include "net/requests/mail.h"
#include "presentation/script/stamp_card.h"
#include "state/account_ban.h"
#include "state/bonus.h"
#include "state/customer.h"
#include "tests/expect_error.h"
#include "tests/in_game.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

struct Announcements : InGame {
  // Finds the text anywhere within a line of the log.
  static bool logs(std::string_view text) {
    return std::ranges::any_of(textLog().GetLogList(), [&](const TextLogData& line) {
      return line.m_str.find(text) != std::string::npos;
    });
  }
};

TEST_F(Announcements, tellOfRareFindsOneAfterTheOther) {
  enter("Tobin");
  // Both finds are sent at once, so the second has to wait until the first has been shown.
  world.obey("rare 3101");
  world.obey("rare 4001");
  EXPECT_TRUE(shows("麦わら帽子", 2));
  EXPECT_FALSE(sees("見習いの剣"));
  EXPECT_TRUE(shows("見習いの剣", 4));
  EXPECT_TRUE(until([] { return !sees("見習いの剣"); }, 5));
}

TEST_F(Announcements, showTheDaysStamp) {
  enter("Tobin");
  // Forgets that the stamp was dealt with, so that the client asks for it again.
  StampManager::state() = {};
  customer().part<Ban>().dialog = Ban::STATE_NONE;  // the server told its bonuses at a bad moment
  EXPECT_TRUE(shows("今日のスタンプです。", 10));
  tap("閉じる");
  EXPECT_TRUE(until([] { return StampManager::state().isOver; }, 2));
  EXPECT_TRUE(until([] { return logs("1個"); }, 3));
}

TEST_F(Announcements, waitForTheEndOfAFight) {
  enter("Tobin");
  world.obey("warp 260 52 92");  // among mice, which go for whoever comes near
  ASSERT_TRUE(until(InCombat, 20));
  world.obey("day");
  frames(90);
  EXPECT_FALSE(StampManager::Instance());
  // Moves the player out of the mice's reach, or the fight wouldn't end.
  Player::Instance()->UpdatePositionWithHeight(50, 140);
  ASSERT_TRUE(until([] { return !InCombat(); }, 20));
  // The end of the fight alone doesn't bring the card at once; it comes some time later.
  frames(60);
  EXPECT_FALSE(StampManager::Instance()) << "there is something else to look at";
  EXPECT_TRUE(until([] { return bool(StampManager::Instance()); }, 20));
}

TEST_F(Announcements, mailTheRewardOfAFullCard) {
  constexpr int32 kStamps = 5;
  constexpr int8 kDailyGift = 12;
  enter("Tobin");
  const auto gifts = [&] {
    // Asks the server for the list each time, because the gift arrives there and not in a state of
    // the client.
    const auto mails = result(RequestMailTitleList({}));
    return std::ranges::count(mails->array, kDailyGift, &TitlePacket::type);
  };
  const auto before = gifts();
  // Up to the last stamp the number of gifts must stand still. Each day is one stamp, and the card
  // in the client's state tells when it is full.
  while (customer().part<StampCard>().card.stampnum < kStamps) {
    EXPECT_EQ(gifts(), before);
    world.obey("day");
    frames(5);
  }
  EXPECT_EQ(gifts(), before + 1);
}

/// The server counts it, and tells of it no second time.
TEST_F(Announcements, showAStampThoughTheLinkWasLostBefore) {
  enter("Tobin");
  StampManager::state() = {};
  // The stamp has been granted but not yet shown. Cutting the link here loses the moment at which
  // it would have appeared.
  ASSERT_TRUE(until([] { return customer().part<StampCard>().card.stampflag == 1; }, 5));
  frames(5);  // it comes in half a second
  const ExpectError lost("connection lost");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect") && until(plays));
  ASSERT_TRUE(until([] { return bool(StampManager::Instance()); }, 10));
  // This time the card is already open. It has to be shown once more after the return, and closing
  // it must still write the log.
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect") && until(plays));
  EXPECT_TRUE(shows("今日のスタンプです。", 10));
  tap("閉じる");
  EXPECT_TRUE(until([] { return logs("1個"); }, 3));
}

TEST_F(Announcements, dontWaitForAStampThatNeverComes) {
  enter("Tobin");
  // The server leaves the request unanswered. The client must then count the stamp as over by
  // itself, or whatever waits for it would wait for ever.
  world.willow.mishap(PI_PointStamp, sample::Mishap::Silence);
  StampManager::state() = {};
  EXPECT_TRUE(until([] { return StampManager::state().isOver; }, 20));
}

}  // namespace
}  // namespace morva
