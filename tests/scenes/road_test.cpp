// The whole way of a new player, and what is left of it the next day.
#include "engine/app/application.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/settings/preferences.h"
#include "scenes/title/up_to_date.h"
#include "tests/expect_error.h"
#include "tests/in_game.h"
#include "ui/reconnect.h"

namespace morva {
namespace {

TEST(Road, leadsANewPlayerToACharacterThatStays) {
  std::optional<Somebody> player(std::in_place);
  loadScene("Initialize");
  player->tap("同意する", "OK", "閉じる");  // the terms, the download, the news
  ASSERT_TRUE(player->shows("ゲームスタート"));
  EXPECT_FALSE(player->sees("前回の続きから")) << "there is no last time";
  player->tap("ゲームスタート", "Harbour", "right", "right", "right", "create", "ok");
  player->driver.type("Lina");
  // Hair is stepped twice and the rest once; the stored character is compared below with gender 1,
  // hair type 3, hair color 2 and face 1.
  for (auto* setting : {"gender", "hair", "hair", "hairColor", "face", "clothes"}) {
    const Rect line = player->driver.find(setting).area;
    player->driver.tap(fmt::format("{},{}", line.right() - 30, line.center().y));  // the next one
  }
  player->tap("confirmCreation", "yes");
  ASSERT_TRUE(player->reaches("Game"));
  // The check itself acts: at each look it taps "next" while 次へ is seen, so the guide's talk moves
  // on until the text appears or the limit of 60 is reached.
  const auto listenUntil = [&](const char* text) {
    return player->until(
        [&] {
          if (player->sees("次へ")) player->tap("next");
          return player->sees(text);
        },
        60);
  };
  ASSERT_TRUE(listenUntil("新しいミッション：はじめの一歩")) << "the guide has something to do";
  EXPECT_FALSE(player->sees("来てくれて")) << "the day's page would hide it";
  EXPECT_TRUE(listenUntil("今日のスタンプです。"));

  // Saving comes before the first player and the globals go, for the second start may know only
  // what was stored.
  preferences().save();
  player.reset();
  resetGlobals();
  player.emplace();
  loadScene("Initialize");
  player->tap("ゲームスタート", "Harbour");
  ASSERT_TRUE(player->shows("Lina"));
  EXPECT_EQ(player->driver.find("name").text, "Lina") << "selected, as she played last";
  const auto all = player->world.characters.all();
  ASSERT_EQ(all.size(), 4u);
  const auto& lina = all.back();
  EXPECT_EQ((std::array{lina.gender, lina.hairType, lina.hairColor, lina.faceType}),
            (std::array<int16, 4>{1, 3, 2, 1}));
  EXPECT_EQ(lina.equip[PersonaFigure::EQ_BODY], 1002);

  player->tap("start");
  EXPECT_TRUE(listenUntil("来てくれて")) << "the page that greets each day";
}

using NextMorning = InGame;
TEST_F(NextMorning, leadsByTheTitleWhereNewDataWait) {
  // Fetching the data first leaves nothing new for the first round, which has to end in the game;
  // only the second round renews them and has to end at the title.
  ASSERT_EQ(result(BringUpToDate({})), Visitor::Player);
  enter("Tobin");
  for (const bool isNew : {false, true}) {
    ASSERT_TRUE(until(plays, 10));
    if (isNew) world.renew("bin");
    application().pause();
    clock().pass(8 * 3600);
    application().resume();
    ASSERT_TRUE(reaches("Reconnect"));
    EXPECT_TRUE(reaches(isNew ? "Title" : "Game"));
  }
}

/// Their link stood: there was no maintenance.
TEST_F(NextMorning, doesNotBeginForWhoOnlyChangesTheServer) {
  ASSERT_EQ(result(BringUpToDate({})), Visitor::Player);
  clock().pass(20 * 60);
  enter("Tobin");
  ASSERT_TRUE(until(plays, 10));
  world.renew("bin");
  // New data wait here too, but the link is made anew without a pause or hours away, so the way
  // leads back to the game.
  NativeConnection::enterAnew();
  ASSERT_TRUE(reaches("Reconnect"));
  EXPECT_TRUE(reaches("Game"));
}

TEST_F(NextMorning, findsThemThoughThePhoneChangesItsNetworkMeanwhile) {
  ASSERT_EQ(result(BringUpToDate({})), Visitor::Player);
  enter("Tobin");
  ASSERT_TRUE(until(plays, 10));
  world.renew("bin");
  const auto asked = std::make_shared<std::atomic<int>>(0);  // the title asks on behind the test
  const auto archive = worldFolder().readText("archives/app.zip");
  world.web.on("/release/app.zip", [=](const sample::WebRequest&) {
    // The count is read before it is raised: the first request finds 0 and is cut off, every later
    // one gets the whole archive.
    const bool isCut = (*asked)++ == 0;
    return sample::WebAnswer{.body = archive,
                             .fault = isCut ? sample::WebAnswer::Cut : sample::WebAnswer::None};
  });
  application().pause();
  clock().pass(8 * 3600);
  application().resume();
  // The link is cut only after the download has been asked for, so both losses fall into the same
  // return.
  ASSERT_TRUE(until([&] { return *asked > 0; }, 20));
  ExpectError lost("connection lost");
  world.obey("cut");
  EXPECT_TRUE(reaches("Title"));
}

TEST_F(NextMorning, waitsOnceForAWebServerThatIsSilent) {
  ASSERT_EQ(result(BringUpToDate({})), Visitor::Player);
  enter("Tobin");
  ASSERT_TRUE(until(plays, 10));
  world.web.on("/release/app.zip", sample::WebAnswer{.fault = sample::WebAnswer::Held});
  // After 28800 seconds away the player has up to 20 to play again, after 90 only 8, so a second
  // wait as long as the first may be would fail.
  for (const double away : {8 * 3600, 90}) {
    application().pause();
    clock().pass(away);
    application().resume();
    ASSERT_TRUE(reaches("Reconnect"));
    EXPECT_TRUE(until(plays, away > 3600 ? 20 : 8));
  }
}

}  // namespace
}  // namespace morva
