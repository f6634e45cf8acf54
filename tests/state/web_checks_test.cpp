/*
 * Asks the sample web server about accounts, maintenance and notices and checks how its answers
 * are read. The paths are answered anew within a test, so each check goes by the latest answer. A
 * failed request must not be taken for a yes.
 */
#include "state/web_checks.h"

#include "foundation/setting.h"
#include "state/servers.h"
#include "tests/play.h"

namespace morva {
namespace {

struct WebChecksTest : Play {
  WebChecksTest() { servers().gmCheckURL = world.web.url("/check"); }
  void answer(const char* path, sample::WebAnswer answer) { world.web.on(path, answer); }
};

TEST_F(WebChecksTest, anAccountHasItsKind) {
  ExpectError mishaps("");
  // The first line of the answer decides: 3 is a master, 4 a streamer, and an empty answer
  // neither.
  struct Case {
    const char* answer;
    bool isMaster, isStreamer;
  } const cases[] = {
      {"3\r\nmore", true, false},
      {"4", false, true},
      {"", false, false},
  };
  for (auto& one : cases) {
    answer("/check", {.body = one.answer});
    EXPECT_EQ(result(GMCheckAsync("a&b=c")), one.isMaster) << one.answer;
    EXPECT_EQ(result(StreamerCheckAsync("somebody")), one.isStreamer) << one.answer;
  }
  // The name must arrive whole, though it holds the signs that part one field from the next.
  EXPECT_EQ(world.web.requests().front().field("qlmid"), "a&b=c");

  for (sample::WebAnswer bad :
       {sample::WebAnswer{.body = "<html>"}, sample::WebAnswer{.status = 500, .body = "1"}}) {
    answer("/check", bad);
    // The same bad answer is a plain no for a master, but an exception for a streamer, so callers
    // must handle the two differently.
    EXPECT_FALSE(result(GMCheckAsync("somebody")));
    EXPECT_THROW(result(StreamerCheckAsync("somebody")), std::exception);
  }
}

TEST_F(WebChecksTest, maintenanceKeepsPlayersOutOnlyWhenItIsSaid) {
  ExpectError mishaps("");
  EXPECT_FALSE(result(IsMaintenanceAsync()));
  world.setMaintenance(true);
  // The question must not go to the download server in use, which is set to one that can't answer.
  servers().resource = {"elsewhere", 1};
  EXPECT_TRUE(result(IsMaintenanceAsync()));
  // The 1 in the body doesn't count when the status is 404.
  answer("/release/maintenance", {.status = 404, .body = "1"});
  EXPECT_FALSE(result(IsMaintenanceAsync()));
}

TEST_F(WebChecksTest, eachLanguageHasItsNotices) {
  settings().set("OFFICIAL_HOST", "host");
  EXPECT_EQ(GetNoticeUrl(), "http://host/information_app?dist=quilmar&num=5");
  settings().set("DISTRIBUTION_CODE", "google");
  EXPECT_EQ(GetOldNoticeUrl(), "http://host/information_app?dist=googleplay");
  Setting::SetAppLanguage(Setting::LANGUAGE_THAILAND);
  settings().set("OFFICIAL_HOST_TH", "thai");
  EXPECT_EQ(GetNoticeUrl(), "http://thai/information?num=5&platform_code=android");
}

TEST_F(WebChecksTest, noticesTellWhenTheyChanged) {
  EXPECT_EQ(result(GetNoticeTimestampAsync()), "2026-12-01 12:00");
  // An answer without a time gives an empty text, and one that can't be read gives nullopt.
  answer("/api/getInformation", {.body = "{}"});
  EXPECT_EQ(result(GetNoticeTimestampAsync()), "");
  answer("/api/getInformation", {.body = "soon"});
  EXPECT_EQ(result(GetNoticeTimestampAsync()), std::nullopt);
}

}  // namespace
}  // namespace morva
