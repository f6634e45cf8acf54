/*
 * Turns points in time into the phone's local time, counts them in milliseconds from year 1 and
 * writes them by a pattern. formatTime walks through the pattern, copies quoted and escaped text,
 * and hands each run of one letter to part. That computes digits, or takes a name from the table
 * that fits the game's language.
 */
#include "foundation/local_time.h"

#include <time.h>

#include "engine/base/clock.h"
#include "foundation/setting.h"

namespace morva {
namespace {

using namespace std::chrono;

// Midnight at the start of 1 January of year 1, the zero for sinceYear1 and fromYear1 alike.
constexpr LocalTime kYear1{local_days{year{1} / 1 / 1}};

struct Names {
  std::array<const char*, 7> day, wholeDay;  // from Sunday on
  std::array<const char*, 12> month, wholeMonth;
  const char *forenoon, *afternoon;
};

// Japanese also serves for a language that has no table here.
const Names& names() {
  static constexpr Names japanese{
      {"日", "月", "火", "水", "木", "金", "土"},
      {"日曜日", "月曜日", "火曜日", "水曜日", "木曜日", "金曜日", "土曜日"},
      {"1", "2", "3", "4", "5", "6", "7", "8", "9", "10", "11", "12"},
      {"1月", "2月", "3月", "4月", "5月", "6月", "7月", "8月", "9月", "10月", "11月", "12月"},
      "午前",
      "午後"};
  static constexpr Names english{
      {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"},
      {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"},
      {"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"},
      {"January", "February", "March", "April", "May", "June", "July", "August", "September",
       "October", "November", "December"},
      "AM",
      "PM"};
  static constexpr Names thai{{"อา.", "จ.", "อ.", "พ.", "พฤ.", "ศ.", "ส."},
                              {"อาทิตย์", "จันทร์", "อังคาร", "พุธ", "พฤหัสบดี", "ศุกร์", "เสาร์"},
                              {"ม.ค.", "ก.พ.", "มี.ค.", "เม.ย.", "พ.ค.", "มิ.ย.", "ก.ค.", "ส.ค.",
                               "ก.ย.", "ต.ค.", "พ.ย.", "ธ.ค."},
                              {"มกราคม", "กุมภาพันธ์", "มีนาคม", "เมษายน", "พฤษภาคม", "มิถุนายน",
                               "กรกฎาคม", "สิงหาคม", "กันยายน", "ตุลาคม", "พฤศจิกายน", "ธันวาคม"},
                              "AM",
                              "PM"};
  switch (Setting::GetAppLanguage()) {
    case Setting::LANGUAGE_ENGLISH:
      return english;
    case Setting::LANGUAGE_THAILAND:
      return thai;
    default:
      return japanese;
  }
}

// Fills up with zeros but cuts nothing: at width 2, 7 gives "07" and 123 gives "123".
std::string digits(int64 value, size_t width) { return fmt::format("{:0{}}", value, width); }

/// The part of a date that a run of `length` equal letters stands for.
std::string part(LocalTime time, char letter, size_t length) {
  // Rounds down, not towards 0, so that the time of day isn't negative for dates before 1970.
  auto day = floor<days>(time);
  year_month_day date(day);
  hh_mm_ss clock(time - day);
  int hour = int(clock.hours().count());
  size_t width = std::min<size_t>(length, 2);
  switch (letter) {
    case 'y':
      // One or two letters drop the century: 2024 is "24" for "yy" and "2024" for "yyyy".
      return digits(length < 3 ? int(date.year()) % 100 : int(date.year()), length);
    case 'M': {
      unsigned month = unsigned(date.month());
      if (length < 3) return digits(month, width);
      return (length == 3 ? names().month : names().wholeMonth).at(month - 1);
    }
    case 'd': {
      if (length < 3) return digits(unsigned(date.day()), width);
      // c_encoding counts from Sunday as 0, which is why the tables of days begin there.
      return (length == 3 ? names().day : names().wholeDay).at(weekday(day).c_encoding());
    }
    case 'H':
      return digits(hour, width);
    case 'h':
      // The clock of twelve hours has no 0: hour 0 gives 11 % 12 + 1 = 12, and hour 13 gives 24 %
      // 12 + 1 = 1.
      return digits((hour + 11) % 12 + 1, width);
    case 'm':
      return digits(clock.minutes().count(), width);
    case 's':
      return digits(clock.seconds().count(), width);
    case 'f':
      // Fills up to three digits first and then cuts from the right, as these are fractions: 45
      // milliseconds are "045", so "ff" gives "04".
      return digits(clock.subseconds().count(), 3).substr(0, length);
    case 't':
      return hour < 12 ? names().forenoon : names().afternoon;
    default:
      // What names no part, such as "/" or ":", comes out as often as it stood in the pattern.
      return std::string(length, letter);
  }
}

}  // namespace

LocalTime toLocal(sys_time<milliseconds> time) {
  time_t seconds = floor<std::chrono::seconds>(time).time_since_epoch().count();
  tm parts{};
  localtime_r(&seconds, &parts);
  // tm_gmtoff is the zone's distance from UTC in seconds at that very moment, summer time
  // included. Adding it to the original time keeps the milliseconds, which time_t has lost.
  return LocalTime(time.time_since_epoch() + std::chrono::seconds(parts.tm_gmtoff));
}
LocalTime localNow() { return toLocal(floor<milliseconds>(clock().wallTime())); }

int64 sinceYear1(LocalTime time) { return (time - kYear1).count(); }
LocalTime fromYear1(int64 time) { return kYear1 + milliseconds(time); }

std::string formatTime(LocalTime time, std::string_view pattern) {
  std::string text;
  for (size_t at = 0; at < pattern.size();) {
    char letter = pattern[at];
    if (letter == '\\') {
      // A backslash at the pattern's very end adds nothing, since substr may begin at the end.
      text += pattern.substr(at + 1, 1);
      at += 2;
    } else if (letter == '\'' || letter == '"') {
      // Without a closing quote, the text runs to the end of the pattern.
      size_t end = std::min(pattern.find(letter, at + 1), pattern.size());
      text += pattern.substr(at + 1, end - at - 1);
      at = end + 1;
    } else {
      size_t end = std::min(pattern.find_first_not_of(letter, at), pattern.size());
      text += part(time, letter, end - at);
      at = end;
    }
  }
  return text;
}

int64 SystemClock::currentTimeMillis() { return sinceYear1(localNow()); }

}  // namespace morva
