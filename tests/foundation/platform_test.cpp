/*
 * Checks what the game asks of the device: opening pages, saving pictures, sending reports,
 * showing web views and receiving notices. The desktop host stands in for a phone and writes down
 * each request, which the tests take and compare. News flows the other way through calls on the
 * same host. Pages and the notice service are played by a small local web server, so frames must
 * pass before its answers arrive.
 */
#include "engine/app/application.h"
#include "engine/host/desktop_host.h"
#include "engine/object/scene_object.h"
#include "engine/settings/settings.h"
#include "engine/ui/ui_rect.h"
#include "foundation/platform/attribution.h"
#include "foundation/platform/crash_reports.h"
#include "foundation/platform/platform_utility.h"
#include "foundation/platform/push.h"
#include "foundation/platform/web_view.h"
#include "sampleworld/web/web_server.h"
#include "tests/foundation/frames.h"

namespace morva {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Platform : Frames {
  DesktopHost& phone = desktopHost();
  // Empties the record as it reads it, so each check sees only what was asked since the last one.
  std::vector<std::string> take() { return std::exchange(phone.asked, {}); }
};

TEST_F(Platform, theGameEndsOnlyWhenThePageOpens) {
  // A refused address must not end the game, although the second argument asks for that.
  EXPECT_FALSE(PlatformUtility::SpawnBrowser("file:///etc/passwd", true));
  EXPECT_FALSE(application().quitting());
  EXPECT_TRUE(PlatformUtility::SpawnBrowser("https://a/?token=1", true));
  EXPECT_TRUE(application().quitting());
  EXPECT_THAT(take(), ElementsAre("open https://a/?token=1"));
}

TEST_F(Platform, theNetworkIsMeasuredOnceASecond) {
  EXPECT_TRUE(PlatformUtility::IsNetConnection());
  phone.network = Reachability::None;
  clock().pass(0.5);
  // The answer of half a second ago still holds; only after a full second is the network looked at
  // again.
  EXPECT_TRUE(PlatformUtility::IsNetConnection());
  clock().pass(0.5);
  EXPECT_FALSE(PlatformUtility::IsNetConnection());
}

TEST_F(Platform, picturesAreSavedByABareName) {
  EXPECT_TRUE(PlatformUtility::SaveImageMediaStore("shot.png", {1}));
  // Anything that could lead out of the picture folder is refused, with either kind of slash.
  for (auto name : {"", "..", "a/b.png", "..\\b.png"})
    EXPECT_FALSE(PlatformUtility::SaveImageMediaStore(name, {1})) << name;
}

TEST_F(Platform, errorsBecomeReports) {
  auto& manager = SceneObject::create("reports").add<CrashReportManager>();
  SceneObject::create("second").add<CrashReportManager>();
  // The first manager stays the instance when a second one is added.
  EXPECT_EQ(CrashReportManager::Instance(), &manager);
  // Announces errors that this test causes on purpose; the second is the one logged when reporting
  // itself fails.
  ExpectError broken("broken"), reports("The crash reports: ");
  logWarning("mere warning");
  logError("broken");
  auto asked = take();
  // The warning before it must add nothing: an error alone gives a breadcrumb and a report.
  ASSERT_EQ(asked.size(), 2u);
  EXPECT_EQ(asked[0], "crashBreadcrumb Log[Error]: broken");
  EXPECT_THAT(asked[1], testing::StartsWith("reportFailure broken\nStackTrace: "));

  // The breadcrumb fails too, so the error logged about the first failure cannot be reported
  // either. The call must still return.
  phone.failing = {"setCrashUser", "crashBreadcrumb"};
  CrashReportManager::SetUserId("12");
  EXPECT_THAT(take(), testing::Contains("setCrashUser 12"));
}

TEST_F(Platform, aWebViewStandsWhereItIsTold) {
  auto& view = SceneObject::create("page").add<WebView>();
  EXPECT_THAT(take(), ElementsAre(HasSubstr("webView.create page "), HasSubstr("setRect 0 0"),
                                  "webView.addScheme mailto", "webView.addScheme davurevidororu",
                                  "webView.addScheme gotoshop"));
  Vector2 screen = application().screenSize();
  // Shares of the screen: the width of 2 is limited to 1 and the height of -1 to 0. The left edge
  // in the next call may be negative, so a page can stand partly outside.
  view.SetRectRate(0.5f, 0.25f, 2, -1);
  view.SetRectRate(-0.1f, 0, 1, 1);
  EXPECT_THAT(take(), ElementsAre(fmt::format("webView.setRect {} {} {} 0", int(screen.x / 2),
                                              int(screen.y / 4), int(screen.x)),
                                  HasSubstr(fmt::format("setRect {} 0", int(screen.x * -0.1f)))));
  view.setAbsoluteRect(true);
  view.setPlace({100, 50}, {400, 300});
  EXPECT_EQ(take().back(), "webView.setRect 100 50 400 300");
  // Going back to shares recomputes the size, 400 pixels becoming 400 / screen.x, without asking
  // the device to move anything.
  view.setAbsoluteRect(false);
  EXPECT_FLOAT_EQ(view.size.x, 400 / screen.x);
  EXPECT_THAT(take(), ElementsAre()) << "it stays where it is";

  auto& element = SceneObject::create("frame").add<UIRect>();
  // With anchors and pivot at zero, the position is the lower left corner of the element.
  element.setAnchors({}, {});
  element.setPivot({});
  element.setSize({200, 100});
  element.setPosition({10, 20});
  view.placeOver(element);
  // The element counts upwards from the bottom and the web view downwards from the top. The upper
  // edge lies at 20 + 100, hence the 120 taken from the screen height.
  EXPECT_EQ(take().back(), fmt::format("webView.setRect 10 {} 200 100", int(screen.y) - 120));
}

TEST_F(Platform, aPageShowsItselfAndTellsItsMenu) {
  sample::WebServer server;
  server.on("/", {.body = "page"});
  auto& view = SceneObject::create("page").add<WebView>();
  std::string told;
  view.listener.OnPageFinished = [&](const std::string&) { told += "finished "; };
  view.listener.OnShouldOverrideLoading = [&](const std::string& link) {
    told += leavingAddress(link);
  };
  view.page().load(insideGame(server.url()));
  frames(5);
  EXPECT_TRUE(view.visible());
  // The address is encoded twice: %253A becomes %3A and then a colon. The listener gets the plain
  // address back.
  phone.followLink("davurevidororu://https%253A%252F%252Fa%252F%253Fb");
  frames();
  EXPECT_EQ(told, "finished https://a/?b");
  EXPECT_EQ(server.requests().at(0).query, "is_webview=1");
}

TEST_F(Platform, eachOfSeveralPagesHearsItsOwnNews) {
  sample::WebServer server;
  server.on("/", {.body = "page"});
  std::string told;
  for (const char* name : {"first", "second"}) {
    // Both objects bear the same name, so news passed on by name alone would reach the wrong
    // listener.
    auto& view = SceneObject::create("page").add<WebView>();
    // The name is captured by value because the loop variable changes before the second page
    // reports.
    view.listener.OnPageFinished = [&told, name](const std::string&) { told += name; };
    view.page().load(server.url());
    frames(5);
  }
  EXPECT_EQ(told, "firstsecond");
}

// The mark joins an existing query with & and goes before the fragment. Without a query the path
// first gets a closing slash, but never a second one.
TEST(WebView, marksAddressesThatAreShownInside) {
  EXPECT_EQ(insideGame("http://a/b"), "http://a/b/?is_webview=1");
  EXPECT_EQ(insideGame("http://a/b/"), "http://a/b/?is_webview=1");
  EXPECT_EQ(insideGame("http://a/b?c=1#d"), "http://a/b?c=1&is_webview=1#d");
}

struct Push : Platform {
  Push() {
    server.on("/", [this](const sample::WebRequest& request) {
      std::string line = request.path;
      // Only fields that are present are added, always in this order, so a request can be compared
      // as one short line.
      for (auto* name : {"event_id", "language_id", "delivery_id", "delivery_repeat_id"})
        if (auto value = request.field(name); !value.empty()) line += " " + value;
      requests.push_back(line);
      // Read anew at each request, so a test can change the answer between two of them.
      return sample::WebAnswer{.body = answer};
    });
    settings().set("PUSH_SERVER_URL", server.url());
  }
  std::string answer = "ok";
  std::vector<std::string> requests;
  // Declared last and so destroyed first: its handler uses the answer and the requests, which must
  // outlive it.
  sample::WebServer server;
};

TEST_F(Push, eventsWaitForTheRegistration) {
  ExpectError error("no service for notices");
  phone.package = "com.morva";
  // Without a token there is nothing to register, so Init must send nothing yet.
  phone.token.clear();
  phone.startValues = {
      {"delivery_id", "7"},
      {"delivery_repeat_id", "8"},
  };
  auto& push = SceneObject::create("push").add<QlmPush>();
  frames();
  push.Init("account");
  frames(3);
  EXPECT_THAT(requests, ElementsAre());
  // An empty answer does not count as a registration: the events must go on waiting.
  answer = "";
  phone.pushToken("first");
  frames(3);
  EXPECT_THAT(std::exchange(requests, {}), ElementsAre("/api-regist_user/ 1"));
  answer = "ok";
  // The new token starts another registration. Once it is answered with ok, the waiting events and
  // the opened delivery follow.
  phone.pushToken("second");
  frames(5);
  EXPECT_THAT(requests,
              testing::UnorderedElementsAre("/api-regist_user/ 1", "/api-regist_event/ 1",
                                            "/api-regist_event/ 2", "/api-open_delivery/ 7"));
  EXPECT_THAT(server.requests().back().headers.at("user-agent"), HasSubstr("|devicetoken:second"));
  EXPECT_THAT(server.requests().back().headers.at("user-agent"), HasSubstr("|package:com.morva|"));
}

TEST_F(Push, anEarlyNoticeMayLeadToAPage) {
  SceneObject::create("push").add<QlmPush>();
  frames();
  // Comes before Init. A link that is no web address is ignored, while the next one opens the page
  // and ends the game.
  phone.pushReceived({{"browser_url", "intent:evil"}});
  EXPECT_FALSE(application().quitting());
  phone.pushReceived({{"browser_url", "https://news/"}});
  EXPECT_TRUE(application().quitting());
}

TEST_F(Platform, attributionWritesDownWhatItIsTold) {
  std::vector<std::string> log;
  LogListener listener([&](const LogLine& line) { log.push_back(line.text); });
  SceneObject::create("attribution").add<AttributionManager>();
  // Lets the manager start, so that it is listening when the phone tells its news.
  frames();
  phone.deepLink(Host::DeepLink::NotFound);
  phone.installTold("organic", false);
  EXPECT_THAT(log,
              ElementsAre("OnDeepLink Deep link not found", "didReceiveConversionData organic"));
}

}  // namespace
}  // namespace morva
