// From the first start with nothing stored into a world, and what can go wrong from the title on.
#include "audio/bgm_manager.h"
#include "bridge/account/account_data.h"
#include "engine/app/application.h"
#include "engine/host/desktop_host.h"
#include "engine/http/http.h"
#include "engine/object/scene.h"
#include "engine/object/template.h"
#include "engine/object/world.h"
#include "engine/settings/preferences.h"
#include "foundation/scene_controller.h"
#include "foundation/screen_signals.h"
#include "foundation/setting.h"
#include "net/packets/login.h"
#include "net/packets/packet_ids.h"
#include "scenes/title/title_display.h"
#include "skills/rules/rule_files.h"
#include "state/customer.h"
#include "state/master/load.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"
#include "tests/somebody.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva {
namespace {

// leavesAWayBack compares an end with kRefused by its address, not by its words. Cases that mean
// this end must therefore name the constant and not repeat the text.
constexpr const char *kStart = "ゲームスタート", *kNews = "ころころ茸", *kEnd = "通信エラー",
                     *kConnectionError = "通信に失敗しました",
                     *kRefused = "ログインできませんでした", *kQuit = "ゲームを終了しますか";

struct TitleTest : testing::Test, Somebody {
  /// Terms accepted, news read.
  void begin() {
    preferences().set(Setting::FIRST_CHECKER, 1);
    preferences().set(Setting::NOTICE_TIME, "2026-12-01 12:00");
    loadScene("Initialize");
  }
  /// To the title, with everything downloaded.
  bool reachTitle() {
    // Returns false instead of asserting, so that the test that calls it can stop itself. The
    // offer to download must come first, as a device with nothing stored has everything to fetch.
    begin();
    if (!shows("ダウンロード")) return false;
    tap("OK");
    return shows(kStart);
  }
};

TEST_F(TitleTest, theNextTimeNothingIsAskedOrFetchedAgain) {
  ASSERT_TRUE(reachTitle());
  // Counts over the whole test and is never set back: 1 after the first download, still 1 after
  // the second start, 2 once the data are renewed.
  const auto fetched = [&] {
    return std::ranges::count(world.web.requests(), "/release/bin.zip", &sample::WebRequest::path);
  };
  ASSERT_EQ(fetched(), 1);
  BGMManager::Instance()->SetNextBGM("1", 1, 0, 1);  // as a script would, and lock it
  SceneController::Instance()->ChangeScene(eScene::FirstCheck);
  // The old title still shows its start button while the scene changes. Without waiting for the
  // first check to be active, the next line would be content with that one.
  ASSERT_TRUE(until([] { return activeScene() == "FirstCheck"; }));
  ASSERT_TRUE(shows(kStart));
  EXPECT_EQ(fetched(), 1);
  // The title's own music must win over what the script had locked.
  EXPECT_TRUE(until([] { return BGMManager::Instance()->IsPlaying("0"); }, 5));

  // Now the server has a newer "bin" than the device, and the same way leads over the download
  // again.
  world.renew("bin");
  SceneController::Instance()->ChangeScene(eScene::FirstCheck);
  ASSERT_TRUE(until([] { return activeScene() == "FirstCheck"; }));
  ASSERT_TRUE(shows("ダウンロード"));
  tap("OK");
  ASSERT_TRUE(shows(kStart));
  EXPECT_EQ(fetched(), 2);
}

TEST_F(TitleTest, dataThatCameWhileItStoodThereAreFetchedFirst) {
  ASSERT_TRUE(reachTitle());
  clock().pass(2 * 60);
  // With 2 the world answers that it is under maintenance, with 0 it lets the player in.
  world.willow.loginResult = 2;
  tap(kStart, "Willow");
  ASSERT_TRUE(shows("メンテナンス中"));
  // The new data appear while the message is still open. The second tap on the world must notice
  // them and lead to the download instead of into the world.
  world.renew("bin");  // they come with its end
  world.willow.loginResult = 0;
  tap("閉じる", "Willow");
  EXPECT_TRUE(shows("ダウンロード"));
}

TEST_F(TitleTest, damagedDataComeAnewByThemselves) {
  ASSERT_TRUE(reachTitle());
  // Turns over a single bit 40 bytes behind the first mention of the entry's name. The archive
  // keeps its length, so a look at the size can't tell. The entry must be in the archive, as the
  // position is reckoned from it.
  const auto damage = [](const std::string& name = "binSQL.zip",
                         const std::string& entry = "data/SkillMaster.bin") {
    auto archive = dataFolder().readText(name);
    archive[archive.find(entry) + entry.size() + 40] ^= 1;
    dataFolder().writeText(name, archive);
  };
  ExpectError damaged("skill.zip: setting.dat"), noRules("ERR: Skill File Size Error");
  damage();
  damage("skill.zip", "setting.dat");
  ExpectError gone("common.zip: it has vanished"), noGround("common_settings.bin is missing");
  // Three kinds of loss at once: a changed bit in the master data, one in the skill rules, and an
  // archive that is gone. One tap on start has to mend them all without a question.
  dataFolder().remove("common.zip");
  tap(kStart);
  EXPECT_TRUE(shows("Willow"));
  // The rules can be used again, so skill.zip was not only fetched but also read anew.
  EXPECT_TRUE(skillRuleFiles().isSuspensionPassiveSkill(7001));
  EXPECT_TRUE(dataFolder().has("common.zip"));

  SceneController::Instance()->ChangeScene(eScene::FirstCheck);
  ASSERT_TRUE(until([] { return activeScene() == "FirstCheck"; }));
  ASSERT_TRUE(shows(kStart));
  ExpectError lacking("CreateDataBaseAsync ret is false");
  // Marks the master data as unread. Otherwise those already in memory would do, and the damaged
  // archive wouldn't be opened.
  setReadSQLFlag(false);
  damage();
  tap(kStart);
  EXPECT_TRUE(shows("データの再取得")) << "what comes damaged once more isn't fetched for ever";
}

TEST_F(TitleTest, lostDataAreAskedForAgainWithTheNextStart) {
  ASSERT_TRUE(reachTitle());
  // The good archive is kept before it's removed, to be served again later.
  const auto archive = dataFolder().readText("binSQL.zip");
  ExpectError mishaps("");
  // The file is gone on the device and can't be had from the server either, so the player has to
  // be told.
  world.web.on("/release/binSQL.zip", sample::WebAnswer{.fault = sample::WebAnswer::Refused});
  dataFolder().remove("binSQL.zip");
  setReadSQLFlag(false);
  tap(kStart);
  ASSERT_TRUE(shows("データの再取得"));
  tap("閉じる");
  // The server is well again before the second tap. Closing the message must have left the start
  // button usable.
  world.web.on("/release/binSQL.zip", sample::WebAnswer{.body = archive});
  tap(kStart);
  EXPECT_TRUE(shows("Willow"));
}

TEST_F(TitleTest, theOperatorsSwitchesOutliveAFileThatIsLostOnce) {
  constexpr const char* kSettings = "/release/gameSettings_u";
  // The server's real settings serve as the base. Each answer adds a line such as
  // "isUseGuildHome=6"; 6 and 7 only serve to tell which answer was read.
  const auto settings = result(http({.url = world.web.url(kSettings)})).body;
  const auto answer = [&](int32 home) {
    return sample::WebAnswer{.body = fmt::format("{}\nisUseGuildHome={}", settings, home)};
  };
  const sample::WebAnswer lost{.status = 404};
  ExpectError missing("gameSettings_u: 404"), texts("updatestr.xml: ");
  // Broken off in the middle of a tag. The start must get along without these texts, whereas the
  // lost settings end it.
  world.web.on("/release/updatestr.xml", sample::WebAnswer{.body = "<resources><str"});
  world.web.on(kSettings, lost);
  begin();
  ASSERT_TRUE(shows(kEnd)) << "there is nothing to go on with";
  world.web.on(kSettings, answer(6));
  // The first OK leaves the error, the second agrees to the download.
  tap("OK", "OK");
  ASSERT_TRUE(shows(kStart));

  world.web.on(kSettings, lost);
  // Empties what is in memory. The 6 found below can then come only from what the device has
  // stored, as the server answers with 404.
  featureConfig() = {};  // the next day
  SceneController::Instance()->ChangeScene(eScene::FirstCheck);
  ASSERT_TRUE(until([] { return activeScene() == "FirstCheck"; }));
  ASSERT_TRUE(shows(kStart));
  EXPECT_EQ(featureConfig().isUseGuildHome, 6) << "as it was known last";
  // The tap on start reads the settings once more, so the new value counts without another first
  // check.
  world.web.on(kSettings, answer(7));
  tap(kStart);
  ASSERT_TRUE(shows("Willow"));
  EXPECT_EQ(featureConfig().isUseGuildHome, 7);

  ExpectError damaged("gameSettings_u: it names no feature");
  // The page contains an equals sign, so it could pass for a line of settings. It must be
  // recognised as naming no feature: reading still succeeds, and the 7 stays.
  world.web.on(kSettings, sample::WebAnswer{.body = "<p class=\"busy\">Come again later</p>"});
  EXPECT_TRUE(result(ReadFlgConfigAsync()));
  EXPECT_EQ(featureConfig().isUseGuildHome, 7);
}

TEST_F(TitleTest, whoClearsTheCacheDownloadsAnewAndLosesNothingElse) {
  ASSERT_TRUE(reachTitle());
  // Stands for what players have written themselves. It lies in the same folder as the downloaded
  // archives and must survive when they are removed.
  dataFolder().writeText("FixedPhrase/FixedPhrase0.txt", "Mira\n");
  tap("メニュー", "データの再取得", "OK", "OK");
  ASSERT_TRUE(shows("ダウンロード"));
  EXPECT_FALSE(dataFolder().has("object/scenery.zip"));
  tap("OK");
  EXPECT_TRUE(shows(kStart));
  EXPECT_TRUE(dataFolder().has("FixedPhrase/FixedPhrase0.txt"));
}

TEST_F(TitleTest, aGameMasterGoesToThePreReleaseServers) {
  settings().set("ACCOUNT_ID", "master");
  settings().set("ACCOUNT_TOKEN", "master");
  ASSERT_TRUE(reachTitle());
  // Leads back to the first check, now with the other servers. Waiting for that scene keeps the
  // old title's start button from being mistaken for the new one.
  tap("preRelease");
  ASSERT_TRUE(until([] { return activeScene() == "FirstCheck"; }));
  ASSERT_TRUE(shows(kStart));
  EXPECT_FALSE(sees("先行公開"));
  tap(kStart);
  EXPECT_TRUE(shows("Sapling"));
}

TEST_F(TitleTest, eachStyleHasAPictureAndANameOfItsOwn) {
  for (auto [language, picture, name] :
       {std::tuple{Setting::LANGUAGE_JAPAN, "title", "title_logo"},
        std::tuple{Setting::LANGUAGE_THAILAND, "title_classic", "title_classic_logo"}}) {
    Setting::SetAppLanguage(language);
    // Sets up the scene's objects directly instead of starting the scene, so the display can be
    // examined without the way to the title.
    instantiate(*loadSceneTemplate("Initialize"));
    auto& display = findAny<TitleDisplay>(true)->object();
    // Hides the player's shows() within this loop. It asks whether exactly one picture below the
    // display holds the texture, whatever is on the screen.
    const auto shows = [&](const char* texture) {
      return std::ranges::count(display.allBelow<RawPicture>(true), Texture::load(texture),
                                [](auto& shown) { return *shown->texture; }) == 1;
    };
    EXPECT_TRUE(shows(picture) && shows(name)) << picture;
    TitleDisplay::Show(false);
    // Hiding must let go of both textures; it wouldn't be enough to make the pictures invisible.
    EXPECT_FALSE(shows(picture) || shows(name)) << "they take much memory";
    TitleDisplay::Show(true);
    EXPECT_TRUE(shows(picture) && shows(name)) << "after a game";
    // Destroyed at once, so that the search in the next round finds the new display and not this
    // one.
    destroyNow(Ref(display));
  }
}

TEST_F(TitleTest, anOldApplicationLeadsToTheShopThatHasTheNewOne) {
  // The distribution code and the package decide which shop is opened and at which page.
  settings().set("DISTRIBUTION_CODE", "google");
  desktopHost().package = "com.morva";
  world.setApplicationVersion("99.0.0");
  begin();
  tap("アップデート");
  EXPECT_TRUE(until([] {
    // Exactly one request to open the shop, not one for every frame that passes.
    return std::ranges::count(desktopHost().asked, "open market://details?id=com.morva") == 1;
  }));
}

TEST_F(TitleTest, whoPlaysForTheFirstTimeFindsOneWayIn) {
  world.web.on("/api/checkOpenBrowser", sample::WebAnswer{.body = R"({"is_open_browser":true})"});
  begin();
  // OK agrees to the download. After that there is a single button into the game, and the usual
  // start button isn't shown.
  tap("OK", "冒険をはじめる");
  EXPECT_FALSE(sees(kStart));
  EXPECT_TRUE(shows("Willow"));
}

TEST_F(TitleTest, aQuickStartFindsTheLastWorldOrAsks) {
  ASSERT_TRUE(reachTitle());
  // Number and name must both fit for a quick start: 1 is "Harbour". In the second case the name
  // belongs to another world, 7 and -2 are no world that could be entered, and the player has to
  // choose.
  struct {
    int32 place;
    const char* name;
    bool quick;
  } cases[] = {
      {1, "Harbour", true},
      {1, "Willow", false},
      {7, "Harbour", false},
      {-2, "Harbour", false},
  };
  for (auto& [place, name, quick] : cases) {
    preferences().set(Setting::PREV_LOGIN_SERVER, place);
    preferences().set(Setting::PREV_LOGIN_SERVER_NAME, name);
    preferences().set(Setting::PREV_LOGIN_AVATAR_UUID, 1002);
    SceneController::Instance()->ChangeScene(eScene::Title);
    // Waits until the title that is already there has gone, so that the button tapped belongs to
    // the one that comes after the preferences were written.
    ASSERT_TRUE(until([] { return activeScene() != "Title"; }));
    ASSERT_TRUE(shows("前回の続きから"));
    tap("前回の続きから");
    // The choice of worlds appears exactly when there is no quick start.
    EXPECT_EQ(shows("ワールドを選ぶ", 2), !quick) << place << ' ' << name;
    EXPECT_EQ(activeScene(), quick ? "Game" : "Title");
    EXPECT_EQ(customer().loginAvatarUuid, 1002) << "from the first case on";
  }
}

// One way for things to go wrong. The function is a plain pointer, so its lambda can't capture
// anything and gets the test handed in. The name becomes part of the test's name, where GoogleTest
// takes letters and digits only.
struct Misfortune {
  const char* what;
  void (*befall)(TitleTest& test);
  const char* end;  // what the player sees then
};
// GoogleTest finds this by its name and uses it in messages; without it the bytes of the structure
// would be printed.
void PrintTo(const Misfortune& one, std::ostream* out) { *out << one.what; }
std::string nameOf(const testing::TestParamInfo<Misfortune>& one) { return one.param.what; }

using sample::Mishap;
using sample::WebAnswer;
// The fault is a template argument, the path an ordinary one. With None the two letters arrive
// whole: they are how a zip archive begins, but no archive follows.
template <WebAnswer::Fault fault>
void answer(TitleTest& test, const char* path) {
  test.world.web.on(path, WebAnswer{.body = "PK", .fault = fault});
}

// A type of its own for each group of misfortunes, because the cases are bound to the fixture's
// name.
struct OnTheWayToTheButtons : TitleTest, testing::WithParamInterface<Misfortune> {};

TEST_P(OnTheWayToTheButtons, endsWhereItShould) {
  ExpectError mishaps("");
  // Befalls before the start, as these are the things that can fail on the way to the title.
  GetParam().befall(*this);
  begin();
  // Some misfortunes strike before the download is offered, others only during it. OK is tapped
  // only if the end isn't to be seen yet.
  until([&] { return sees("ダウンロード") || sees(GetParam().end); });
  if (!sees(GetParam().end)) tap("OK");
  EXPECT_TRUE(shows(GetParam().end));
  // The end has to stay. A second's worth of frames shows that the start doesn't simply go on
  // behind it.
  frames(60);
  EXPECT_TRUE(sees(GetParam().end));
  EXPECT_FALSE(sees(kStart));
}

// Two kinds of failure have two messages: what is refused or cut off ends as a connection error,
// while what arrives whole but can't be used is called wrongly received data.
INSTANTIATE_TEST_SUITE_P(
    Misfortunes, OnTheWayToTheButtons,
    testing::Values(
        Misfortune{"noResources",
                   [](TitleTest& test) { answer<WebAnswer::Refused>(test, "/release/app.zip"); },
                   kEnd},
        Misfortune{"cutVersionTable",
                   [](TitleTest& test) { answer<WebAnswer::Cut>(test, "/release/app.zip"); }, kEnd},
        Misfortune{"noLoginServers",
                   [](TitleTest& test) {
                     answer<WebAnswer::Refused>(test, "/release/LoginServerSettings.dat");
                   },
                   kEnd},
        Misfortune{"cutDownload",
                   [](TitleTest& test) { answer<WebAnswer::Cut>(test, "/release/bin.zip"); }, kEnd},
        Misfortune{"damagedThere",
                   [](TitleTest& test) { answer<WebAnswer::None>(test, "/release/ui.zip"); },
                   "データを正しく受け取れませんでした"},
        Misfortune{"damagedLoginServers",
                   [](TitleTest& test) {
                     // The answer is complete this time, but its two letters are no list of
                     // servers.
                     answer<WebAnswer::None>(test, "/release/LoginServerSettings.dat");
                   },
                   "データを正しく受け取れませんでした"},
        Misfortune{"noNews",
                   [](TitleTest& test) { answer<WebAnswer::Refused>(test, "/api/getInformation"); },
                   kEnd},
        Misfortune{"maintenance", [](TitleTest& test) { test.world.setMaintenance(true); }, kNews},
        Misfortune{"oldApplication",
                   [](TitleTest& test) { test.world.setApplicationVersion("99.0.0"); },
                   "新しいバージョン"}),
    nameOf);

/// Then all is well again, and the player tries once more.
struct OnTheWayIntoAWorld : TitleTest, testing::WithParamInterface<Misfortune> {};

TEST_P(OnTheWayIntoAWorld, leavesAWayBack) {
  ExpectError mishaps("");
  ASSERT_TRUE(reachTitle());
  // Befalls only now that the title is reached, since the way there needs the same servers to be
  // well.
  GetParam().befall(*this);
  tap(kStart);
  // Without the login server there is no list of worlds and the end comes at once. In the other
  // cases the list appears and the end follows the choice.
  until([&] { return sees("Willow") || sees(GetParam().end); });
  const bool hasWorlds = sees("Willow");
  if (hasWorlds) tap("Willow");
  ASSERT_TRUE(shows(GetParam().end));

  // Undoes whatever any of the cases may have done, so the code needn't ask which one it was.
  world.login.open(), world.willow.open();
  world.login.mishap(LCPI_ServerList, Mishap::None);
  world.willow.mishap(PI_EnvironmentValue, Mishap::None);
  world.willow.loginResult = 0;
  tap("閉じる");
  frames(2);
  // A refused account goes all the way back, so the title has to be built again before it can be
  // used.
  if (GetParam().end == kRefused) {
    ASSERT_TRUE(shows(kStart)) << "it begins from the first check";
  }
  // After other failures in a world the list is still open and the world can be tapped directly.
  // Start is needed only if there was no list or the title is new.
  if (!hasWorlds || GetParam().end == kRefused) {
    tap(kStart);
    ASSERT_TRUE(shows("Willow"));
  }
  tap("Willow");
  EXPECT_TRUE(reaches("CharacterSelect"));
}

// Whether a world is down, hangs up, answers too late or sends what can't be read, the player is
// told the same. Only a world's own verdict on the login has other words.
INSTANTIATE_TEST_SUITE_P(
    Misfortunes, OnTheWayIntoAWorld,
    testing::Values(
        Misfortune{"loginServerDown", [](TitleTest& test) { test.world.login.close(); },
                   kConnectionError},
        Misfortune{
            "loginServerSilent",
            [](TitleTest& test) { test.world.login.mishap(LCPI_ServerList, Mishap::Silence); },
            kConnectionError},
        Misfortune{"worldDown", [](TitleTest& test) { test.world.willow.close(); },
                   kConnectionError},
        Misfortune{
            "worldHangsUp",
            [](TitleTest& test) { test.world.willow.mishap(PI_EnvironmentValue, Mishap::HangUp); },
            kConnectionError},
        Misfortune{
            "worldAnswersWhenNobodyWaitsAnyMore",
            [](TitleTest& test) { test.world.willow.mishap(PI_EnvironmentValue, Mishap::Late); },
            kConnectionError},
        Misfortune{
            "worldTalksNonsense",
            [](TitleTest& test) { test.world.willow.mishap(PI_EnvironmentValue, Mishap::Garbled); },
            kConnectionError},
        Misfortune{"accountRefused", [](TitleTest& test) { test.world.willow.loginResult = 1; },
                   kRefused},
        Misfortune{"worldStopped", [](TitleTest& test) { test.world.willow.loginResult = 2; },
                   "メンテナンス中"}),
    nameOf);

TEST_F(TitleTest, whoLeftItHearsNothingOfTheWorldThatWasTried) {
  ASSERT_TRUE(reachTitle());
  world.willow.mishap(PI_EnvironmentValue, Mishap::Silence);
  tap(kStart, "Willow");
  // Leaves the title while the world still owes its answer. The message about the failed
  // connection belongs to the title and must not appear over the next scene.
  SceneController::Instance()->ChangeScene(eScene::End);
  ASSERT_TRUE(shows(kEnd));
  EXPECT_FALSE(shows(kConnectionError, 40));
}

TEST_F(TitleTest, olderPhonesAskWhetherTheGameMayKeepItsData) {
  constexpr auto kBack = "ストレージの使用を許可してください。\nタイトルに戻ります。";
  ASSERT_TRUE(reachTitle());
  // Only levels 23 to 28 ask: 22 and 29 lie just outside and go straight on. At 23 the player
  // turns back at the explanation, so it ends the same although the permission would be granted.
  // At 28 the host's answer decides.
  struct {
    int32 level;
    const char* button;  // none: nothing is asked
    bool granted;
    const char* end;
  } cases[] = {
      {22, nullptr, false, kStart}, {23, "タイトルに戻る", true, kBack}, {28, "次へ", false, kBack},
      {28, "次へ", true, kStart},   {29, nullptr, false, kStart},
  };
  for (auto& [level, button, granted, end] : cases) {
    // Forgets what an earlier case was granted; otherwise nothing would be asked any more.
    desktopHost().permissions.clear();
    desktopHost().level = level, desktopHost().grantsPermissions = granted;
    SceneController::Instance()->ChangeScene(eScene::Title);
    // Waits until the old title is gone, whose start button would satisfy the last check of the
    // round.
    ASSERT_TRUE(until([] { return activeScene() == "Empty"; }));
    if (button) {
      ASSERT_TRUE(shows("ストレージの使用"));
      tap(button);
    }
    if (level == 22) tap("移動する");  // settings that lay elsewhere, this once
    EXPECT_TRUE(shows(end)) << level;
  }
}

TEST_F(TitleTest, gameMastersMayLookInDuringMaintenance) {
  world.setMaintenance(true);
  // With "1" the web service confirms a game master, who gets a button to go in despite the
  // maintenance.
  world.web.on("/check", WebAnswer{.body = "1"});
  begin();
  ASSERT_TRUE(shows("メンテナンス"));
  tap("入る");
  ASSERT_TRUE(shows("ダウンロード"));
}

TEST_F(TitleTest, whoLooksAgainAfterMaintenanceFindsTheGameOpen) {
  ASSERT_TRUE(reachTitle());
  world.setMaintenance(true);
  SceneController::Instance()->ChangeScene(eScene::Title);
  // In the first round the game is still closed on return and the notice comes again; in the
  // second it's open and the loop leaves on the way to the title.
  for (const bool isClosed : {true, false}) {
    ASSERT_TRUE(shows("メンテナンス"));
    world.setMaintenance(isClosed);
    application().pause();
    clock().pass(600);
    application().resume();
    // Returning must start the change of scene by itself. The next line waits for its end, so that
    // the notice seen in the next round is a new one.
    EXPECT_TRUE(until([] { return isSceneBeingLeft(); }, 1));
    ASSERT_TRUE(until([] { return !isSceneBeingLeft(); }));
  }
  EXPECT_TRUE(shows(kStart));
}

TEST_F(TitleTest, theShopAndTheWorldsAreToldARenewedToken) {
  const std::string renewed(32, 'n');
  ASSERT_TRUE(reachTitle());
  // The first answer says that the token no longer holds, the second hands out a new one, 32 times
  // "n".
  world.web.on("/account/android/auth_check", WebAnswer{.body = "false"});
  world.web.on("/account/android/auth", WebAnswer{.body = renewed});
  tap("ショップ");
  ASSERT_TRUE(shows("改名チケット"));
  // The shop's page is the last thing asked for and must already carry the new token, as must the
  // account in memory.
  EXPECT_EQ(world.web.requests().back().field("s"), renewed);
  EXPECT_EQ(accountData().QuilmarToken, renewed);
}

TEST_F(TitleTest, whoCannotSignInAnewKeepsTheAccountThatTheyHave) {
  const ExpectError failed("AuthenticateAsync failed");
  ASSERT_TRUE(reachTitle());
  const WebAnswer busy{.body = "<p>Come again later</p>"};
  // Neither the check nor the renewal gives a usable answer, and the platform's sign-in fails as
  // well. The old account has to serve on.
  for (const char* path : {"auth_check", "auth"})
    world.web.on(std::string("/account/android/") + path, busy);
  desktopHost().signInResult = "ERROR_PERMISSION_CANCELLED";
  tap("ショップ");
  ASSERT_TRUE(shows("改名チケット"));
  EXPECT_EQ(world.web.requests().back().field("a"), desktopHost().player.id);
  driver.back();
  ASSERT_TRUE(shows(kStart));
  // Kept in a variable because the iterator found next points into it.
  const auto requests = world.web.requests();
  const auto check =
      std::ranges::find(requests.rbegin(), requests.rend(), "/check", &sample::WebRequest::path);
  EXPECT_EQ(check->field("qlmid"), desktopHost().player.id);
  tap(kStart, "Willow");
  EXPECT_TRUE(reaches("CharacterSelect"));
}

TEST_F(TitleTest, aSilentAccountServiceHoldsNobodyUpForLong) {
  ASSERT_TRUE(reachTitle());
  // The request is accepted but stays unanswered, so the shop must open after a limited wait and
  // not when the answer comes.
  world.web.on("/account/android/auth_check", WebAnswer{.fault = WebAnswer::Held});
  tap("ショップ");
  EXPECT_TRUE(shows("改名チケット", 20));
}

TEST_F(TitleTest, nobodyWaitsLongToHearThatTheyAreNoGameMaster) {
  // The question whether somebody is a game master stands before the download for everyone. Its
  // silence has to count as a no.
  world.web.on("/check", WebAnswer{.fault = WebAnswer::Held});
  const ExpectError silence("game master check");
  begin();
  EXPECT_TRUE(shows("ダウンロード", 20));
}

TEST_F(TitleTest, aSilentLoginServerIsSeenToBeWaitedFor) {
  int marks = 0;
  // Adds one for each beginning and takes one away for each end. Listening starts before the
  // title, so that the pairs from the way there cancel out.
  screenSignals().waiting.add([&](bool begins) { marks += begins ? 1 : -1; });
  ASSERT_TRUE(reachTitle());
  world.login.mishap(LCPI_ServerList, Mishap::Silence);
  tap(kStart);
  frames(150);
  // One mark while the server is silent, neither none nor two. Below, it must be gone as soon as
  // the failure is told.
  EXPECT_EQ(marks, 1);
  ASSERT_TRUE(shows(kConnectionError));
  EXPECT_EQ(marks, 0);
}

TEST_F(TitleTest, whoGoesToTheShopInsteadIsNotCalledBackIntoAWorld) {
  ASSERT_TRUE(reachTitle());
  // Both the account service and the world are kept from answering in time, so that the player can
  // change their mind while the login is still under way.
  world.web.on("/account/android/auth_check", WebAnswer{.fault = WebAnswer::Held});
  world.willow.mishap(PI_EnvironmentValue, Mishap::Late);
  tap(kStart, "Willow");
  frames(30);
  // The player leaves for the shop with the login unfinished.
  ChangeSceneWithFade(eScene::ShopPurchase);
  frames(30);
  world.willow.mishap(PI_EnvironmentValue, Mishap::None);
  frames(60);
  // Only now does the account service answer, after the world has become well again. The login
  // could go on from here, and mustn't.
  world.web.release();
  ASSERT_TRUE(shows("改名チケット"));
  // Time enough for a belated change of scene to show itself.
  frames(120);
  EXPECT_EQ(activeScene(), "ShopPurchase");
}

TEST_F(TitleTest, whoIsAwayTooLongOnTheWayToTheCharactersIsTold) {
  const ExpectError lost("Network Error!");
  ASSERT_TRUE(reachTitle());
  tap(kStart, "Willow");
  // The pause has to fall between the two scenes, when the world is connected and the characters
  // aren't there yet.
  ASSERT_TRUE(until([] { return isSceneBeingLeft(); }));
  application().pause();
  clock().pass(61);
  application().resume();
  EXPECT_TRUE(shows(kEnd));
}

TEST_F(TitleTest, waitsWithThePlayerForAWorldThatIsClosed) {
  ASSERT_TRUE(reachTitle());
  world.willow.loginResult = 2;
  tap(kStart, "Willow");
  ASSERT_TRUE(shows("メンテナンス中"));
  application().pause();
  // The same ten minutes that make the maintenance notice start afresh. Here the message belongs
  // to one world only, and the title stays.
  clock().pass(600);
  application().resume();
  EXPECT_FALSE(isSceneBeingLeft());
}

TEST_F(TitleTest, aDownloadGoesOnHoweverLongThePlayerLooksAway) {
  begin();
  ASSERT_TRUE(shows("ダウンロード"));
  // Held back after the offer and before OK, so the download begins and can't finish.
  world.web.on("/release/", WebAnswer{.fault = WebAnswer::Held});
  tap("OK");
  frames(30);
  application().pause();
  // Two hours away, far more than what elsewhere leads back to the start.
  clock().pass(2 * 3600);
  application().resume();
  EXPECT_FALSE(isSceneBeingLeft());
}

TEST_F(TitleTest, eachFailureIsToldByItsOwnReason) {
  constexpr const char* kNotLetIn = "ワールドに入れませんでした";
  const ExpectError any("");
  ASSERT_TRUE(reachTitle());
  world.willow.mishap(PI_LoginRequest, Mishap::Refused);
  tap(kStart, "Willow", "冒険をはじめる");
  ASSERT_TRUE(shows(kNotLetIn));
  // Set before OK, which leads back over this question. The second failure thus comes while the
  // first one's message has just been closed.
  answer<WebAnswer::Refused>(*this, "/api/checkDisplayTitle");
  tap("OK");
  ASSERT_TRUE(shows(kEnd));
  // The message about the world must not stay or come again beside the new one.
  EXPECT_FALSE(sees(kNotLetIn));
}

TEST_F(TitleTest, theBackKeyClosesWhatIsOpen) {
  ASSERT_TRUE(reachTitle());
  // A button of the title and something that can be seen only while its page is open.
  const std::pair<const char*, const char*> doors[] = {
      {"メニュー", "公式ブログ"},
      {"お知らせ", kNews},
      {kStart, "Willow"},
      {"ショップ", "コイン"},
  };
  for (auto& [button, inside] : doors) {
    tap(button);
    ASSERT_TRUE(shows(inside));
    driver.back();
    frames(2);
    // One press closes the page and does nothing more: the question whether to leave must not come
    // with it.
    EXPECT_FALSE(sees(inside) || sees(kQuit)) << button;
    ASSERT_TRUE(shows(kStart));
  }
}

/// Even from pages that have no way out of their own. Nothing covers the question.
TEST_F(TitleTest, theBackKeyAsksWhetherToLeave) {
  // Starts anew, then presses the key twice: the first press puts the question in the page's
  // place, the second takes it back. An ASSERT that fails in here leaves only this function, not
  // the test.
  const auto asksInFrontOf = [&](const char* page) {
    begin();
    ASSERT_TRUE(shows(page));
    driver.back();
    EXPECT_TRUE(shows(kQuit, 2) && !sees(page)) << page;
    // Some frames between the presses, so that the second meets the question and not its opening.
    frames(10);
    driver.back();
    EXPECT_TRUE(shows(page, 2) && !sees(kQuit)) << page;
  };
  // The pages come one before the other on the way to the title: each cause must be taken away
  // before the next page can be reached.
  world.setMaintenance(true);
  asksInFrontOf(kNews);
  world.setMaintenance(false);
  world.setApplicationVersion("99.0.0");
  asksInFrontOf("新しいバージョン");
  world.setApplicationVersion("1.0.0");
  asksInFrontOf("新しいデータ");
  // The last call has left the offer to download open, and the test goes on from there to the
  // title itself.
  tap("OK");
  ASSERT_TRUE(shows(kStart));
  driver.back();
  ASSERT_TRUE(shows(kQuit));
  frames(10);
  driver.back();
  // Only a short look, as the question should be gone already. The next press must bring it back,
  // and only the yes ends the game.
  EXPECT_FALSE(shows(kQuit, 0.2));
  driver.back();
  ASSERT_TRUE(shows(kQuit));
  tap("はい");
  EXPECT_TRUE(application().quitting());
}

}  // namespace
}  // namespace morva
