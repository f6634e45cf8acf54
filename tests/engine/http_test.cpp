/*
 * Sends requests from coroutines to a local server, while the test moves the clock by hand, so
 * that a time-out of 30 seconds takes no such wait. frame() lets the network threads finish, moves
 * the clock and runs the scheduler, which lets waiting coroutines go on. ask() repeats this until
 * the answer is there and counts the frames.
 */
#include "engine/http/http.h"

#include <thread>

#include "engine/base/clock.h"
#include "engine/files/folder.h"
#include "engine/task/scheduler.h"
#include "sampleworld/web/web_server.h"

namespace morva {
namespace {

using sample::WebAnswer;

struct HttpTest : testing::Test {
  HttpTest() { clock().stop(); }

  /// A frame, once nothing is on its way any more.
  void frame(double seconds = 0.1) {
    while (Underway::any()) std::this_thread::yield();
    // Moved only after the wait, so a slow machine uses up no time-out. An answer the server holds
    // back can't count as under way, or the loop above would never end.
    clock().pass(seconds);
    clock().beginFrame();
    scheduler().update();
  }
  HttpResponse ask(HttpRequest request) {
    std::optional<HttpResponse> answer;
    // Captures nothing: parameters live on in the coroutine, but captures would go with the
    // temporary lambda while the request still waits. The pointer stays good because ask() doesn't
    // return before the answer is written.
    [](HttpRequest request, std::optional<HttpResponse>* answer) -> Task<> {
      *answer = co_await http(std::move(request));
    }(std::move(request), &answer);
    for (frames = 0; !answer; ++frames) frame();
    return *answer;
  }

  sample::WebServer server;
  int frames = 0;
};

TEST_F(HttpTest, postsAFormWithItsHeaders) {
  server.on("/form", [](const sample::WebRequest& request) {
    return WebAnswer{.body = request.method + request.field("name") + request.headers.at("x-mark")};
  });
  auto answer = ask({.url = server.url("/form"),
                     .form = {{{"a", "1"}, {"name", "=\xE3\x81\x82& b"}}},
                     .headers = {{"X-Mark", "m\r\nX-Other: n"}}});
  // The line break in the header became two spaces, so no second header was smuggled in, and the
  // field's own = and & didn't split the form.
  EXPECT_EQ(answer.body, "POST=\xE3\x81\x82& bm  X-Other: n");
  EXPECT_LE(frames, 1) << "a stepped clock waits for the answer";
}

TEST_F(HttpTest, tellsWhatWentWrong) {
  server.on("/cut", {.body = "0123456789", .fault = WebAnswer::Cut});
  server.on("/refused", {.fault = WebAnswer::Refused});
  server.on("/garbage", {.fault = WebAnswer::Garbage});
  // A redirect may not lead from the web to a local file.
  server.on("/away", {.status = 302, .headers = {{"Location", "file:///etc/hostname"}}});
  for (const char* path : {"/cut", "/refused", "/garbage", "/away"}) {
    auto answer = ask({.url = server.url(path), .file = "kept"});
    EXPECT_NE(answer.error, "") << path;
    EXPECT_FALSE(answer.ok()) << path;
  }
  auto missing = ask({.url = server.url("/missing"), .file = "kept"});
  // An answer with a bad status is no failure of the connection, so error stays empty; still,
  // nothing is saved under "kept".
  EXPECT_EQ(missing.status, 404);
  EXPECT_EQ(missing.error, "");
  EXPECT_TRUE(dataFolder().list().empty());
  for (const char* url : {"file:///etc/hostname", "ftp://127.0.0.1/", "http://127.0.0.1:1/", ""})
    EXPECT_NE(ask({.url = url}).error, "") << url;
  EXPECT_NE(ask({.url = server.url("/") + std::string(9'000'000, 'x')}).error, "");
}

TEST_F(HttpTest, anAnswerWithoutAnEndIsLeft) {
  server.on("/", {.body = std::string(3'000'000, 'x')});
  // The limit holds in memory as well as for a file, and the part already received is removed from
  // the folder.
  for (const char* file : {"", "kept"}) {
    const auto answer = ask({.url = server.url(), .file = file, .largest = 1'000'000});
    EXPECT_TRUE(answer.isTooLarge && !answer.ok());
    EXPECT_LE(answer.body.size(), 1'000'000u);
  }
  EXPECT_TRUE(dataFolder().list().empty());
}

TEST_F(HttpTest, downloadsAFileAndShowsItsProgress) {
  // An empty file has no size to divide by, yet its progress must also end at 1.
  for (size_t size : {3'000'000, 0}) {
    std::string body(size, 'x');
    server.on("/files/", {.body = body});
    std::vector<float> seen;
    auto answer = ask({.url = server.url("/files/a b.zip?\xE3\x81\x82"),
                       .file = "resource/a.zip",
                       .progress = [&](float part) { seen.push_back(part); }});
    EXPECT_TRUE(answer.ok()) << answer.error;
    EXPECT_EQ(dataFolder().readText("resource/a.zip"), body);
    ASSERT_FALSE(seen.empty());
    EXPECT_EQ(seen.back(), 1);
  }
}

TEST_F(HttpTest, aSilentServerIsGivenUpByTheClock) {
  server.on("/", {.body = "late", .fault = WebAnswer::Held});
  EXPECT_EQ(ask({.url = server.url(), .timeOut = 30}).error, "the server is silent");
  // 30 seconds in steps of 0.1 are 300 frames.
  EXPECT_NEAR(frames, 300, 2);

  std::optional<HttpResponse> answer;
  [](std::string url, std::optional<HttpResponse>* answer) -> Task<> {
    *answer = co_await http({.url = url, .timeOut = 30});
  }(server.url(), &answer);
  // 20 seconds, still within the limit.
  for (int i = 0; i < 200; ++i) frame();
  EXPECT_FALSE(answer);
  server.release();
  frame();
  ASSERT_TRUE(answer);
  EXPECT_EQ(answer->body, "late");
}

/// A phone that slept with a request under way: the frame may wake before the thread that listens.
TEST_F(HttpTest, aSleepIsNoSilence) {
  server.on("/", {.body = "late", .fault = WebAnswer::Held});
  std::optional<HttpResponse> answer;
  [](std::string url, std::optional<HttpResponse>* answer) -> Task<> {
    *answer = co_await http({.url = url, .timeOut = 30});
  }(server.url(), &answer);
  frame();
  // One leap of 120 times the limit, with the answer released only after the update. Silence
  // therefore can't be measured by the clock's difference alone.
  clock().pass(3600);
  clock().beginFrame();
  scheduler().update();
  server.release();
  frame();
  ASSERT_TRUE(answer);
  EXPECT_EQ(answer->body, "late");
}

TEST_F(HttpTest, aCancelledRequestIsDropped) {
  server.on("/", {.fault = WebAnswer::Held});
  CancelSource source;
  bool cancelled = false;
  [](std::string url, CancelToken token, bool* cancelled) -> Task<> {
    try {
      // Cancelling throws here, inside the coroutine, once a frame runs it again.
      co_await http({.url = url}, token);
    } catch (const Cancelled&) {
      *cancelled = true;
    }
  }(server.url(), source.token(), &cancelled);
  frame();
  source.cancel();
  frame();
  EXPECT_TRUE(cancelled);
  server.on("/", {.body = "fresh"});
  EXPECT_EQ(ask({.url = server.url()}).body, "fresh");
}

TEST(Url, theLogHoldsNoQuery) {
  // Encoded marks count too, however often they were encoded: %2525253F turns into %25253F, %253F,
  // %3F and at last a question mark. The path keeps its %20.
  for (auto* url : {"https://a/b%20c?token=1", "https://a/b%20c#token=1", "https://a/b%20c%3ftoken",
                    "https://a/b%20c%2525253Ftoken%3D1", "https://a/b%20c"})
    EXPECT_EQ(urlForLog(url), "https://a/b%20c");
}

}  // namespace
}  // namespace morva
