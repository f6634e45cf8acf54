// A game master draws a party by lot, the herald tells of the day's raid, and players look up who
// did most.
#include "engine/base/clock.h"
#include "foundation/setting.h"
#include "net/packets/basic.h"
#include "net/packets/party.h"
#include "net/packets/raid.h"
#include "state/customer.h"
#include "state/party_lottery.h"
#include "tests/in_game.h"

namespace morva {
namespace {

struct Rankings : InGame {
  void enterBesideHerald() {
    using namespace std::chrono;
    // 23:30 UTC is 8:30 on the 24th in Japan, so the herald has to name the 24th although the
    // clock is set to the 23rd. It is set before Mira enters.
    clock().setWallTime(sys_days{year{2026} / 12 / 23} + 23h + 30min);  // morning in Japan
    enter("Mira");
    world.obey("warp 260 68 133");
  }
  // Counting empties the list, so each call covers only what came since the last one; heard(0)
  // serves just to empty it.
  int heard(uint16 id) { return int(std::ranges::count(world.willow.takeHeard(), id)); }
  void tellMira(PacketIdToClient id) {
    world.willow.tell("Mira", [=](auto& mira) { mira.send(id, ZeroPacket{}); });
    frames(5);
  }
};

TEST_F(Rankings, aGameMasterDrawsAPartyByLot) {
  open("UI_Window_PartyLotteryMenu", "Mira");
  tap("choose");
  frames(3);
  heard(0);
  tap("begin");
  frames(20);
  EXPECT_EQ(heard(PI_BeginPartyLottery), 0) << "no place wants anybody yet";
  tapIn(0, "attacker"), tapIn(1, "tank"), tapIn(2, "support");
  // The first request stays without an answer. The window must not claim a start then, and the
  // same button has to work for a second try.
  world.willow.mishap(PI_BeginPartyLottery, sample::Mishap::Silence);
  tap("begin");
  EXPECT_TRUE(until([] { return isLogged("時間がかかっています"); }, 20));
  EXPECT_TRUE(sees("抽選を開始")) << "it hasn't begun";
  world.willow.mishap(PI_BeginPartyLottery, sample::Mishap::None);
  tap("begin");
  EXPECT_TRUE(shows("2秒経過", 10));
  // The lottery is part of the customer's state, so closing its window must not end it.
  driver.back();
  frames(10);
  EXPECT_FALSE(sees("2秒経過"));
  EXPECT_TRUE(customer().part<PartyLottery>().begun.value()) << "it goes on without the window";
}

TEST_F(Rankings, theHeraldTellsOfTheDaysRaidAndAnewOnceThereIsNews) {
  enterBesideHerald();
  tap("伝令");
  ASSERT_TRUE(shows("2026/12/24:昼の部", 10));
  EXPECT_TRUE(sees("Mira")) << "who won the last prize";
  heard(0);
  tap("ownName", "はい");
  EXPECT_TRUE(until([&] { return heard(PI_DailyRaidNamePublicity) == 1; }, 5));
  EXPECT_TRUE(until([&] { return !sees("隠しますか") && sees("匿名の冒険者"); }, 5));
  tap("ownName");
  ASSERT_TRUE(shows("隠しますか", 5));
  frames(10);
  driver.back();
  frames(30);
  // The list was emptied when the first change was heard, so this shows that leaving the question
  // sends nothing.
  EXPECT_EQ(heard(PI_DailyRaidNamePublicity), 0) << "who answers nothing stays hidden";
  // The notice makes what the client knows of the raid out of date; the next look then asks the
  // server once more.
  tellMira(PI_DailyRaidNoticeTally);
  tap("guild", "はい");
  EXPECT_TRUE(until([&] { return heard(PI_DailyRaidGetInformation) == 1; }, 5));
  tap("help");
  EXPECT_TRUE(shows("レイドで戦えば", 5));
}

/// Its parts are those of Japan's day.
TEST_F(Rankings, theHeraldTellsOfTheSamePartsInEachLanguage) {
  enterBesideHerald();
  ASSERT_TRUE(shows("伝令", 60));
  // At UTC-5 the same moment is 18:30 on the 23rd, so a date taken from the local zone would be a
  // day short.
  setenv("TZ", "EST5", 1), tzset();
  Setting::SetAppLanguage(Setting::LANGUAGE_ENGLISH);
  tap("伝令");
  EXPECT_TRUE(shows("2026/12/24:昼の部", 10));
}

TEST_F(Rankings, areAskedForOnceAndFollowWhatThePlayerTookPartIn) {
  open("UI_Menu_ChannelRaidRanking", "Mira");
  EXPECT_TRUE(shows("Ada", 5));
  tap("around");
  EXPECT_TRUE(until([] { return !sees("Ada"); }, 5)) << "around the player: from the second";
  tap("パラディン");
  ASSERT_TRUE(shows("ラトン　パラディン", 5));
  // Both rankings of the first enemy have been fetched by now. From here on only the third one's
  // list should be asked for.
  heard(0);
  tap("enemy3");
  ASSERT_TRUE(shows("オーヴェル　すべての職業", 5));
  EXPECT_TRUE(sees("Ada")) << "the player wasn't there: it is the top again";
  // Coming back to the first enemy shows all jobs again, and its paladins come from what was kept.
  tap("enemy1");
  ASSERT_TRUE(shows("ラトン　すべての職業", 5));
  tap("パラディン");
  ASSERT_TRUE(shows("ラトン　パラディン", 5));
  EXPECT_TRUE(sees("ハル"));
  EXPECT_EQ(heard(PI_RequestChannelRaidRankingJobList), 1) << "only for the third";
}

}  // namespace
}  // namespace morva
