// Characters move to another device: from codes that the old one gives out to a fresh start on the
// new one, and whatever can end it on the way.
#include "bridge/account/account_data.h"
#include "engine/http/http.h"
#include "engine/settings/preferences.h"
#include "foundation/json.h"
#include "foundation/setting.h"
#include "net/packets/account.h"
#include "net/packets/packet_ids.h"
#include "tests/expect_error.h"
#include "tests/somebody.h"

namespace morva {
namespace {

using sample::Mishap;

// A device on which the second account is signed in, standing at the title. The characters that
// are to come belong to the other account.
struct Migration : testing::Test, Somebody {
  // Everything is stored before the scene is loaded, since the start reads it. Accepted terms and
  // read news keep their pages out of the way. EXPECT is used because ASSERT can't stand in a
  // constructor.
  Migration() {
    sample::copyArchives(dataFolder().root());
    settings().set("ACCOUNT_ID", "2");
    settings().set("ACCOUNT_TOKEN", sample::Characters::kSecondAccount);
    preferences().set(Setting::FIRST_CHECKER, 1);
    preferences().set(Setting::NOTICE_TIME, "2026-12-01 12:00");
    loadScene("Initialize");
    EXPECT_TRUE(shows(kMenu));
  }
  static constexpr const char* kMenu = "メニュー";

  /// To the choice between the old and the new device.
  void ask() { tap(kMenu, "機種変更", "次へ", "Android,iPhone間で移行する", "次へ", "次へ"); }
  /// Codes of the device on which Mira plays.
  std::pair<std::string, std::string> codes() {
    // Asks the web service directly, as the old device would, while the screen stays that of the
    // new one.
    const auto answer =
        result(http({.url = world.web.url("/api/getMigrationCode"), .form = HttpFields{}}));
    const auto text = [&](const char* key) {
      return *(*parseJson(answer.body))[key].as<std::string>();
    };
    return {text("migration_code"), text("user_code")};
  }
  // Goes on where ask() stops. Each field is tapped before typing to give it the keyboard. It ends
  // with the codes sent off; what comes of that is for the caller to check.
  void enter(const std::string& code, const std::string& membership) {
    tap("この端末に移す", "次へ", "はい", "migration");
    driver.type(code);
    tap("membership");
    driver.type(membership);
    tap("決定");
  }
};

TEST_F(Migration, theOldDeviceGivesOutCodes) {
  ask();
  tap("この端末から移す", "次へ");
  ASSERT_TRUE(shows("移行コード: "));
  // Exactly one move is under way, and its key is the code that must be on the screen.
  ASSERT_EQ(world.characters.moves.size(), 1u);
  EXPECT_TRUE(sees(world.characters.moves.begin()->first));
}

TEST_F(Migration, theNewDeviceTakesTheCharacters) {
  const auto [code, membership] = codes();
  ask();
  enter(code, membership);
  tap("次へ", "次へ");
  ASSERT_TRUE(shows("移行処理が完了しました", 30));
  // The constructor had stored this time, so its absence shows that the preferences were emptied.
  EXPECT_FALSE(preferences().has(Setting::NOTICE_TIME)) << "the device has forgotten all";
  // The server's side of it: Mira now belongs to the second account, and Pip isn't in it.
  const auto moved = world.characters.all(sample::Characters::kSecondAccount);
  EXPECT_TRUE(std::ranges::count(moved, "Mira", &PersonaFigure::name));
  EXPECT_FALSE(std::ranges::count(moved, "Pip", &PersonaFigure::name));
  tap("終了");
  EXPECT_TRUE(until([] { return activeScene() == "FirstCheck"; }, 5));
}

/// Whatever happens is told, and the title can be used afterwards.
TEST_F(Migration, whatEndsItIsTold) {
  // One case for each step of the move at which a server can fail, in the order in which the steps
  // come. The number in brackets tells the steps apart for whoever is asked for help.
  const struct {
    PacketIdToClient step;
    Mishap mishap;
    const char* told;
  } kCases[] = {
      {PI_MigrationUseCode, Mishap::Refused, "失敗しました。(8)"},
      {PI_MigrationUpdate, Mishap::HangUp, "タイムアウトしました。(7)"},
      {PI_MigrationComplete, Mishap::Refused, "失敗しました。(11)"},
      {PI_LoginCustomer, Mishap::Refused, "通信に失敗しました"},
  };
  ExpectError expected("connection lost");
  for (const auto& [step, mishap, told] : kCases) {
    // Fresh codes for each round, fetched before the mishap is set.
    const auto [code, membership] = codes();
    // Set on both servers, so a case needn't say which of them handles its step.
    for (auto* server : {&world.willow, &world.harbour}) server->mishap(step, mishap);
    ask();
    enter(code, membership);
    tap("次へ", "次へ");
    EXPECT_TRUE(shows(told, 60)) << int(step);
    tap("OK");
    // Taken back, or the next case would stumble over this step before it came to its own. Its
    // ask() also shows that the menu can be used again.
    for (auto* server : {&world.willow, &world.harbour}) server->mishap(step, Mishap::None);
  }
}

TEST_F(Migration, theWebServicesRefusalsAreTold) {
  // Builds the service's answer. The coins go in without quotes: verdict("0", "1.5") gives a code
  // of "0" with the number 1.5 and an empty list of courses.
  const auto verdict = [](const char* code, const char* coin = "0", const char* courses = "[]") {
    return fmt::format(R"({{"migration_check_result_code":"{}","coin":{},"course":{}}})", code,
                       coin, courses);
  };
  // The last four have no message of their own: an unknown code, coins that aren't whole, a course
  // without content and text that isn't JSON all end as a plain failure with (0).
  const std::pair<std::string, const char*> kCases[] = {
      {verdict("10000"), "使用済みです。(0)"},
      {verdict("10001"), "登録されていません。(1)"},
      {verdict("10002"), "有効期限が切れています。(2)"},
      {verdict("10003"), "コース登録を解除して下さい。(3)"},
      {verdict("10004"), "Android同士では移行できません。(4)"},
      {verdict("10005"), "すでに移行処理実行中です。(5)"},
      {verdict("10008"), "会員コードが正しくありません。"},
      {verdict("20000"), "間隔が短すぎます。(6)"},
      {verdict("30000"), "お問い合わせ下さい。(9)"},
      {verdict("90000"), "メンテナンス中です。"},
      {verdict("4"), "失敗しました。(0)"},
      {verdict("0", "1.5"), "失敗しました。(0)"},
      {verdict("0", "0", "[{}]"), "失敗しました。(0)"},
      {"nothing", "失敗しました。(0)"},
  };
  for (const auto& [answer, told] : kCases) {
    world.web.on("/api/checkMigrationCode", sample::WebAnswer{.body = answer});
    ask();
    // Codes of a good form, which the dialog's own checks let through; otherwise the web service
    // wouldn't be asked.
    enter("abcdefg", "123456789012");
    EXPECT_TRUE(shows(told, 10)) << answer;
    tap("OK");
  }
  preferences().set("PROGRESS_MIGRATION_KEY", 1);  // this device has begun to use it
  // The same verdict as in the first case. There it meant that somebody had used the code; with
  // the key stored, the player is sent to the support instead.
  world.web.on("/api/checkMigrationCode", sample::WebAnswer{.body = verdict("10000")});
  ask();
  enter("abcdefg", "123456789012");
  EXPECT_TRUE(shows("お問い合わせ下さい。(9)", 10));
}

/// The web service knows how far this device had come.
TEST_F(Migration, whatWasBrokenOffGoesOn) {
  ExpectError expected("connection lost");
  const auto [code, membership] = codes();
  world.harbour.mishap(PI_MigrationUpdate, Mishap::HangUp);
  ask();
  enter(code, membership);
  tap("次へ", "次へ", "OK");
  // Healed before the second attempt, which uses the same codes.
  world.harbour.mishap(PI_MigrationUpdate, Mishap::None);
  // Empties the list of what the server has heard, so the count at the end covers the second
  // attempt alone.
  world.harbour.takeHeard();
  ask();
  enter(code, membership);
  // No further pages have to be confirmed this time: the move is completed straight after the
  // codes.
  EXPECT_TRUE(shows("移行処理が完了しました", 30));
  EXPECT_EQ(std::ranges::count(world.harbour.takeHeard(), PI_MigrationUseCode), 0);
}

/// A hotel's network answers for everybody: nobody knows who would be lost.
TEST_F(Migration, doesNotBeginWithoutTheNames) {
  // The answer arrives without an error and only its content is wrong, so it's the reading of the
  // names that must fail.
  world.web.on("/api/getCharacterNames", sample::WebAnswer{.body = "<html>Welcome!</html>"});
  ask();
  tap("この端末に移す", "次へ");
  EXPECT_TRUE(shows("通信に失敗しました", 5));
}

/// What only has to be read is left by the back key, too, without ending the game.
TEST_F(Migration, isGivenUpByTheBackKey) {
  tap(kMenu, "機種変更");
  driver.back();
  // Looks for a second whether the next page turns up after all.
  EXPECT_FALSE(shows("希望する方法", 1));
  tap(kMenu, "機種変更", "次へ", "Android,iPhone間で移行する");
  driver.back();
  EXPECT_FALSE(shows("ゲームを終了しますか", 1));
  // That the menu opens again shows that the back key has left nothing lying over the title.
  tap(kMenu);
  EXPECT_TRUE(shows("機種変更", 5));
}

TEST_F(Migration, codesThatCantBeGoodAreAskedForAgain) {
  ask();
  // The membership code is good, so the complaint can only be about the 1.
  enter("abcdef1", "123456789012");
  EXPECT_TRUE(shows("数字の1は含まれておりません", 5));
  tap("OK");
  EXPECT_TRUE(shows("abcdef1", 5)) << "what was typed is still there";
  tap("キャンセル", kMenu);
  EXPECT_TRUE(shows("機種変更", 5));
}

}  // namespace
}  // namespace morva
