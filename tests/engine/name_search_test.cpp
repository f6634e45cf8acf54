// A phone between two masts: it asks where a server is, and hears nothing for a while.
#include <dlfcn.h>
#include <netdb.h>

#include <thread>

#include "engine/http/http.h"
#include "engine/task/scheduler.h"
#include "engine/tcp/socket.h"
#include "sampleworld/web/web_server.h"

// The searching thread sets the first flag and the test sets the second, hence atomics.
static std::atomic<bool> isSearching = false, isOver = false;

// Being defined in the program itself, this is found before the C library's function of that name.
// Other names are passed on to the library's own, which RTLD_NEXT looks up.
extern "C" int getaddrinfo(const char* name, const char* port, const addrinfo* wanted,
                           addrinfo** found) {
  static const auto real = decltype(&getaddrinfo)(dlsym(RTLD_NEXT, "getaddrinfo"));
  if (!name || std::string_view(name) != "nowhere") return real(name, port, wanted, found);
  isSearching = true;
  // 500 rounds of 10 ms hold the search for about five seconds at most, or until the fixture says
  // it is over.
  for (int i = 0; i < 500 && !isOver; ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  isSearching = false;
  return EAI_AGAIN;
}

namespace morva {
namespace {

struct NameSearch : testing::Test {
  NameSearch() { isOver = false; }
  // Waits until the held search has returned, so that the next test doesn't take its flag for its
  // own search.
  ~NameSearch() override {
    isOver = true;
    awaitSearch(false);
  }
  static void awaitSearch(bool begun) {
    while (isSearching != begun) std::this_thread::yield();
  }
};

TEST_F(NameSearch, holdsUpNoOtherRequestOnceItIsGivenUp) {
  CancelSource player;
  const auto ask = [](std::string url, CancelToken token, std::string* answer) -> Task<> {
    *answer = (co_await http({.url = std::move(url)}, token)).body;
  };
  std::string none, answer;
  const auto page = ask("http://nowhere/", player.token(), &none);
  awaitSearch(true);
  player.cancel();
  scheduler().update();

  sample::WebServer server;
  server.on("/", {.body = "here"});
  const auto next = ask(server.url(), {}, &answer);
  while (answer.empty()) scheduler().update();
  EXPECT_EQ(answer, "here");
  // The first search is still held at this point, so the second request was answered beside it and
  // not after it.
  EXPECT_TRUE(isSearching);
}

TEST_F(NameSearch, holdsUpNobodyWhoQuits) {
  const auto connecting = connectSocket("nowhere", 80);
  awaitSearch(true);
  // This returns while the search is still held, so a name search must not count among the workers
  // that are waited for.
  scheduler().awaitWorkers();
  EXPECT_TRUE(isSearching);
}

}  // namespace
}  // namespace morva
