// The road from the program's start to the title, as a player sees it.
#include "engine/app/application.h"
#include "engine/base/clock.h"
#include "engine/host/desktop_host.h"
#include "engine/object/scene.h"
#include "engine/settings/preferences.h"
#include "foundation/scene_controller.h"
#include "foundation/setting.h"
#include "tests/secure_server.h"
#include "tests/somebody.h"

namespace morva {
namespace {

// Keeps a list of the scenes entered, in order. A test can thus ask about a scene that was merely
// passed through, which looking at the active scene would miss.
struct Start : testing::Test, Somebody {
  Start() {
    sceneChanged().add([&](const std::string& scene) { visited.push_back(scene); });
  }
  // Starts the program anew. The list is emptied before the scene is loaded; otherwise scenes of
  // an earlier round would satisfy the next question at once. With false the preference isn't
  // written, and the question about the terms comes up.
  void begin(bool termsAccepted = true) {
    if (termsAccepted) preferences().set(Setting::FIRST_CHECKER, 1);
    visited.clear();
    loadScene("Initialize");
  }
  bool visits(const std::string& scene) const { return std::ranges::count(visited, scene) > 0; }
  // True at once if the scene was entered since the list was last emptied, even if it has been
  // left again. A second look at the same scene therefore needs visited.clear() first.
  bool reaches(const char* scene) {
    return until([&] { return visits(scene); }, 20);
  }
  void answer(const char* path, const char* json) {
    world.web.on(path, sample::WebAnswer{.body = json});
  }
  std::vector<std::string> visited;
};

TEST_F(Start, asksForTheTermsOnce) {
  begin(false);
  ASSERT_TRUE(shows("同意しない"));
  tap("同意しない");
  ASSERT_TRUE(shows("同意が必要"));
  tap("戻る");
  tap("同意する");
  EXPECT_TRUE(reaches("Title"));

  // "Title" is in the list from the first pass. Without emptying it the next check would hold
  // before anything had happened.
  visited.clear();
  SceneController::Instance()->ChangeScene(eScene::FirstCheck);
  EXPECT_TRUE(reaches("Title"));
  // Asked only after the title is reached, when the whole way lies in the list.
  EXPECT_FALSE(visits("Caution"));
}

TEST_F(Start, bearsTheBackKeyAllTheWay) {
  begin(false);
  ASSERT_TRUE(shows("同意しない"));
  driver.back();
  tap("同意しない");
  ASSERT_TRUE(shows("同意が必要"));
  driver.back();
  tap("同意する");
  // The key is pressed each time the condition is looked at, so it falls into whatever stands
  // between the terms and the title.
  EXPECT_TRUE(until([&] {
    driver.back();
    return visits("Title");
  }));
}

TEST_F(Start, asksForNoticesOnce) {
  // From level 33 on, Android has applications ask for this permission. It is refused here, so a
  // second pass that doesn't ask can't owe that to a permission it already has.
  desktopHost().level = 33, desktopHost().grantsPermissions = false;
  begin();
  ASSERT_TRUE(reaches("Title"));
  visited.clear();
  SceneController::Instance()->ChangeScene(eScene::Login);
  ASSERT_TRUE(reaches("Title"));
  // The host's list covers the whole test, both passes to the title together: one entry means that
  // the second pass added none.
  EXPECT_EQ(std::ranges::count(desktopHost().asked,
                               "askPermission android.permission.POST_NOTIFICATIONS"),
            1);
}

TEST_F(Start, aRefusedAccountMayReadTheNewsOrLeave) {
  ExpectError error("AuthenticateAsync failed");
  desktopHost().signInResult = "ERROR_PERMISSION_CANCELLED";
  begin();
  ASSERT_TRUE(shows("認証に失敗しました"));
  tap("お知らせを見る");
  ASSERT_TRUE(shows("ころころ茸"));
  tap("閉じる");
  // Closing the news leads back to the message about the failure, not on to the title.
  ASSERT_TRUE(shows("認証に失敗しました"));
  tap("タイトルに戻る");
  ASSERT_TRUE(shows("通信エラー"));
  // Must be set before the tap on OK, which starts the next attempt to sign in.
  desktopHost().signInResult = "SUCCESS";
  tap("OK");
  EXPECT_TRUE(reaches("Title"));
}

TEST_F(Start, theShopLeadsNobodyPastTheSignIn) {
  ExpectError error("AuthenticateAsync failed");
  desktopHost().signInResult = "ERROR_PERMISSION_CANCELLED";
  begin();
  tap("お知らせを見る");
  ASSERT_TRUE(shows("ころころ茸"));
  // A link in the news opens the shop although nobody is signed in. The back key must then lead to
  // the failed sign-in again and not to the title.
  desktopHost().followLink("gotoshop://item");
  ASSERT_TRUE(reaches("ShopPurchase"));
  frames(5);
  driver.back();
  EXPECT_TRUE(shows("認証に失敗しました", 20));
  EXPECT_FALSE(visits("Title"));
}

TEST_F(Start, anAccountThatCannotBeKeptIsNoSignIn) {
  ExpectError error("AuthenticateAsync failed"), reason("ACCOUNT_CIPHER_KEY");
  // The result of the sign-in itself is left alone here. What fails is the keeping of the account
  // under this key, and the player is told the same as after a refused sign-in.
  settings().set("ACCOUNT_CIPHER_KEY", "too short");
  begin();
  EXPECT_TRUE(shows("認証に失敗しました"));
}

TEST_F(Start, endsWhereTheWebSaysSo) {
  ExpectError mishaps("");
  const char *maintenance = "/api/checkGameMaintenance", *browser = "/api/checkOpenBrowser",
             *title = "/api/checkDisplayTitle";
  // Each case spoils one of three answers, and scene is where the way must end. The questions
  // differ in what a bad answer means: unreadable text about maintenance lets the player in, an
  // empty one about the browser does too, but unreadable text there or an empty answer about the
  // title ends it.
  struct {
    const char *path, *json, *scene;
  } cases[] = {
      {maintenance, "no json", "Title"},
      {browser, "", "Title"},
      {browser, "no json", "End"},
      {browser, R"({"register":true})", "End"},
      {browser, R"({"is_open_browser":false,"register":true})", "Title"},
      {title, R"({"is_display_title":false})", "End"},
      {title, "", "End"},
  };
  for (auto& [path, json, scene] : cases) {
    // The good answers are given again in each round, since that of the case before would
    // otherwise stay. The case's own comes last and replaces one of them: in the third,
    // maintenance and title are good and only the browser's is "no json", which leads to "End".
    answer(maintenance, R"({"is_game_maintenance":false})");
    answer(browser, R"({"is_open_browser":false})");
    answer(title, R"({"is_display_title":true})");
    answer(path, json);
    begin();
    // Waits for either end, so that a wrong one is reported by the next line together with its
    // case.
    EXPECT_TRUE(until([&] { return visits("Title") || visits("End"); }));
    EXPECT_TRUE(visits(scene)) << path << ' ' << json;
  }
  const auto requests = world.web.requests();
  const auto asked = std::ranges::find(requests, browser, &sample::WebRequest::path);
  ASSERT_NE(asked, requests.end());
  EXPECT_EQ(asked->field("device"), "Makemore Desktop");
}

TEST_F(Start, tellsWhoseDateKeepsThemFromSecureServers) {
  constexpr long kYear = 365 * 86400;
  const ExpectError mishaps("");
  const struct {
    // Seconds relative to now, from which and until which the server's certificate holds. The
    // first has run out a year ago, the second begins in a year, the third holds today.
    long from, until;
    bool isDoubted;
  } kCases[] = {{-2 * kYear, -kYear, true}, {kYear, 2 * kYear, true}, {-kYear, kYear, false}};
  for (const auto [from, until, isDoubted] : kCases) {
    const SecureServer site(from, until);
    settings().set("WEB_SCHEME", "https://");
    settings().set("OFFICIAL_HOST", fmt::format("127.0.0.1:{}", site.port));
    begin();
    // All three servers are turned down, the third as well. Only the hint about date and time
    // tells them apart.
    ASSERT_TRUE(reaches("End") && shows("通信エラー"));
    EXPECT_EQ(sees("日付と時刻"), isDoubted) << from;
  }
}

TEST_F(Start, signsInAnewWhenTheWebTakesTheTokenNoMore) {
  const ExpectError refused("CheckTitleTransition false");
  // Decides by the token of each request: 32 sevens are the old one and get false, anything else
  // gets true. The doubled braces are fmt's way to write a single one.
  world.web.on("/api/checkDisplayTitle", [](const sample::WebRequest& request) {
    const bool isOld = request.field("quilmar_token") == std::string(32, '7');
    return sample::WebAnswer{.body = fmt::format(R"({{"is_display_title":{}}})", !isOld)};
  });
  begin();
  ASSERT_TRUE(shows("通信エラー"));
  // The new token has to be there before OK is tapped, because that begins the sign-in again.
  desktopHost().player.token = std::string(32, '8');
  tap("OK");
  EXPECT_TRUE(reaches("Title"));
}

TEST_F(Start, waitsInMaintenance) {
  answer("/api/checkGameMaintenance", R"({"is_game_maintenance":true})");
  begin();
  ASSERT_TRUE(shows("メンテナンス中"));
  tap("OK");
  EXPECT_TRUE(reaches("End"));

  begin();
  ASSERT_TRUE(shows("メンテナンス中"));
  // The maintenance ends while the application is paused. Nobody taps OK this time: coming back
  // after ten minutes is enough to have the question asked again.
  answer("/api/checkGameMaintenance", R"({"is_game_maintenance":false})");
  application().pause();
  clock().pass(600);
  application().resume();
  EXPECT_TRUE(reaches("Title")) << "it is open again";
}

}  // namespace
}  // namespace morva
