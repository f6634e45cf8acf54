/*
 * Checks how a time is written by a pattern, first in the default language and then in English.
 * Numbers come from the time alone, while names of days and months follow the language setting.
 */
#include "foundation/local_time.h"

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "foundation/setting.h"

namespace morva {
namespace {

using namespace std::chrono;

struct LocalTimeTest : testing::Test {
  LocalTimeTest() {
    // The language is a global setting, so it is reset before and after to keep tests apart.
    resetGlobals();
    clock().stop();
  }
  ~LocalTimeTest() override { resetGlobals(); }
};

TEST_F(LocalTimeTest, fillsPatterns) {
  LocalTime time = local_days{year{2024} / 3 / 5} + 15h + 4min + 9s + 70ms;
  std::pair<const char*, const char*> cases[] = {
      {"MM/dd/(ddd)HH:mm", "03/05/(火)15:04"},
      {"yyyyMMddHHmmss", "20240305150409"},
      {"yyyy-MM-dd_HH.mm.ss.fff", "2024-03-05_15.04.09.070"},
      {"yyyy年M月d日 tt h'h'", "2024年3月5日 午後 3h"},
      {"\\d 'open", "d open"},
  };
  // 15 o'clock gives 3 for h. Quoted letters and those after a backslash are copied, and an
  // unclosed quote runs to the end.
  for (auto [pattern, text] : cases) EXPECT_EQ(formatTime(time, pattern), text);
  Setting::SetAppLanguage(Setting::LANGUAGE_ENGLISH);
  EXPECT_EQ(formatTime(time, "ddd, MMM d"), "Tue, Mar 5");
}

}  // namespace
}  // namespace morva
