/*
 * Checks dates that are built field by field, moved by Add, read from server texts and turned from
 * universal into local time. Results are compared as formatted text, so one expectation covers all
 * six fields. The fixture pins the time zone, because local time would otherwise depend on the
 * machine.
 */
#include "foundation/calendar.h"

#include <time.h>

#include <cstdlib>

namespace morva {
namespace {

struct CalendarTest : testing::Test {
  CalendarTest() { zone("JST-9"); }
  // The zone belongs to the whole process, so later tests are left with UTC and not with Japan's
  // time.
  ~CalendarTest() override { zone("UTC0"); }
  static void zone(const char* name) {
    // POSIX counts the offset westwards: JST-9 is nine hours ahead of UTC. The C library is sure
    // to notice the change only after tzset.
    setenv("TZ", name, 1);
    tzset();
  }
  // Fields left out keep their cleared values, and months count from 1. At most six values fit,
  // one for each entry of order.
  static Calendar date(std::initializer_list<int32> fields) {  // from the year down to seconds
    Calendar calendar = Calendar::getInstance();
    calendar.Clear();
    constexpr int order[] = {Calendar::YEAR, Calendar::MONTH,  Calendar::DATE,
                             Calendar::HOUR, Calendar::MINUTE, Calendar::SECOND};
    const int* field = order;
    for (int32 value : fields) calendar.set(*field++, value);
    return calendar;
  }
  static std::string text(const Calendar& calendar) {
    return calendar.GetDateTimeText("yyyy-MM-dd HH:mm:ss");
  }
};

TEST_F(CalendarTest, buildsADateFieldByField) {
  Calendar calendar = date({2024, 3, 15, 10, 5});
  EXPECT_EQ(text(calendar), "2024-03-15 10:05:00");
  EXPECT_EQ(calendar.get(Calendar::DAY_OF_WEEK), 5);
  EXPECT_EQ(calendar.get(Calendar::MONTH), 3);
  // An unknown field reads as 0 instead of failing.
  EXPECT_EQ(calendar.get(99), 0);
  EXPECT_EQ(date({}).getTimeInMillis(), 0);
}

// A day that the new month lacks falls back to its last: 31 January becomes 29 February 2024, and
// a year earlier 28 February 2023. Sums beyond the calendar stop at its first or last second.
TEST_F(CalendarTest, addsAcrossMonthsAndYears) {
  Calendar calendar = date({2024, 1, 31});
  calendar.Add(Calendar::MONTH, 1);
  EXPECT_EQ(text(calendar), "2024-02-29 00:00:00");
  calendar.Add(Calendar::YEAR, -1);
  EXPECT_EQ(text(calendar), "2023-02-28 00:00:00");
  calendar.Add(Calendar::SECOND, -1);
  EXPECT_EQ(text(calendar), "2023-02-27 23:59:59");
  calendar.Add(Calendar::YEAR, INT32_MAX);
  EXPECT_EQ(text(calendar), "9999-12-31 23:59:59");
  calendar.Add(Calendar::MONTH, INT32_MIN);
  EXPECT_EQ(text(calendar), "0001-01-01 00:00:00");
}

// The time needs four or six digits; five, or none, are refused. So are days that do not exist,
// such as 29 February 2023, and hour 24.
TEST_F(CalendarTest, readsWhatServersWrite) {
  constexpr std::pair<const char*, const char*> kTexts[] = {
      {"20240315 070809", "2024-03-15 07:08:09"},
      {"20240315 0708", "2024-03-15 07:08:00"},
      {"20240315 07080", ""},
      {"20240315", ""},
      {"yesterday evening", ""},
      {"20240229 0000", "2024-02-29 00:00:00"},
      {"20230229 0000", ""},
      {"20241301 0000", ""},
      {"20240315 2400", ""},
  };
  for (const auto& [written, read] : kTexts) {
    const auto calendar = Calendar::read(written);
    EXPECT_EQ(calendar ? text(*calendar) : "", read) << written;
  }
}

// 20:00 plus nine hours is 05:00 on the next day. The second call must change nothing, or the text
// would show 14:00.
TEST_F(CalendarTest, turnsUniversalTimeIntoThePlayersOnce) {
  Calendar calendar = date({2024, 3, 15, 20});
  calendar.ToLocalTime();
  calendar.ToLocalTime();
  EXPECT_EQ(text(calendar), "2024-03-16 05:00:00");
  // The value counts steps of 100 nanoseconds from 1601 in universal time, and the calendar shows
  // it in local time at once.
  calendar.setTime(116'444'736'000'000'000);  // 1970 began
  EXPECT_EQ(text(calendar), "1970-01-01 09:00:00");
}

}  // namespace
}  // namespace morva
