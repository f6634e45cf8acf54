/*
 * Checks that a line's trace names the function that wrote it, and which listeners hear which
 * lines.
 */
#include "engine/base/log.h"

#include <thread>

#include "engine/base/thread.h"

namespace morva {

// Not hidden in an anonymous namespace: the test looks for its name.
[[gnu::noinline]] void complainOfTheWeather() { log(LogLevel::Warning, "rain"); }

namespace {

TEST(Log, aLineTellsWhereItWasWritten) {
  std::string trace;
  LogListener listener([&](const LogLine& line) { trace = line.trace(); });
  complainOfTheWeather();
  EXPECT_THAT(trace.substr(0, trace.find('\n')), testing::HasSubstr("complainOfTheWeather"));
}

TEST(Log, aListenerHearsTheMainThreadButNotItself) {
  std::string heard;
  LogListener first([&](const LogLine& line) {
    heard += line.text + "1 ";
    // Logged while "a" is still being handed round, so the second listener hears "b" first.
    if (line.text == "a") logInfo("b");
  });
  LogListener second([&](const LogLine& line) { heard += line.text + "2 "; });
  logInfo("a");
  std::thread([] { logInfo("from elsewhere"); }).join();
  EXPECT_EQ(heard, "a1 b2 a2 ");
  std::thread([] { beMainThread(), logInfo("c"); }).join();
  // Takes the role back from the thread that ended.
  beMainThread();
  EXPECT_EQ(heard, "a1 b2 a2 c1 c2 ");
}

}  // namespace
}  // namespace morva
