/*
 * Calendar arithmetic on a local time in milliseconds, held between the years 1 and 9999 by Add().
 * Setting a field is an addition too, so read() clears the time and then fills the fields from the
 * year down.
 */
#include "foundation/calendar.h"

#include <algorithm>
#include <tuple>

#include "foundation/parse.h"

namespace morva {

using namespace std::chrono;

namespace {

constexpr LocalTime kFirst{local_days{year{1} / 1 / 1}};
constexpr LocalTime kLast = LocalTime{local_days{year{10000} / 1 / 1}} - 1ms;

LocalTime addMonths(LocalTime time, int64 months) {
  auto day = floor<days>(time);
  year_month_day date(day);
  // Counts months from year 0, so January 2024 is 24288. Results below 12 or from 120000 on are
  // cut to the ends of the range, which also keeps the division below free of negative numbers.
  months += int64(int(date.year())) * 12 + unsigned(date.month()) - 1;
  if (months < 12) return kFirst;
  if (months >= 10000 * 12) return kLast;
  auto target = year{int(months / 12)} / month{unsigned(months % 12 + 1)};
  // The day is cut to the length of the target month, and the time of day is kept: 31 January 2024
  // plus one month is 29 February.
  return local_days{target / std::min(date.day(), (target / last).day())} + (time - day);
}

}  // namespace

std::optional<Calendar> Calendar::read(const std::string& text) {
  constexpr std::tuple<Field, size_t, size_t> kFields[] = {{YEAR, 0, 4},         {MONTH, 4, 2},
                                                           {DAY_OF_MONTH, 6, 2}, {HOUR, 9, 2},
                                                           {MINUTE, 11, 2},      {SECOND, 13, 2}};
  Calendar time = getInstance();
  time.Clear();
  for (const auto [field, begin, length] : kFields) {
    // Seconds may be missing, but a single digit of them makes the text invalid. The character at
    // position 8, between date and time, is not examined.
    if (field == SECOND && text.size() <= begin) break;
    const auto number =
        text.size() < begin + length ? std::nullopt : parseInt(text.substr(begin, length));
    if (!number) return std::nullopt;
    time.set(field, *number);
    // A value out of range carries over and reads back differently: 30 February 2023 becomes 2
    // March, and 2 is not 30.
    if (time.get(field) != *number) return std::nullopt;  // a 30th of February, say
  }
  return time;
}

void Calendar::setTime(int64 fileTime) {
  // A file time counts steps of 100 nanoseconds from 1601, so 10,000 of them make a millisecond.
  sys_time<milliseconds> time = sys_days{year{1601} / 1 / 1} + milliseconds(fileTime / 10'000);
  *this = Calendar(toLocal(time), true);
}

// Adds to what is there, so it gives the wanted value only if the field stands at its lowest.
// Fields above HOUR start at 1, hence the subtraction.
void Calendar::set(int field, int32 value) { Add(field, field > HOUR ? value - 1 : value); }

void Calendar::Add(int field, int32 amount) {
  switch (field) {
    case SECOND:
      _time += seconds(amount);
      break;
    case MINUTE:
      _time += minutes(amount);
      break;
    case HOUR:
    case HOUR_OF_DAY:
      _time += hours(amount);
      break;
    case DATE:
    case DAY_OF_MONTH:
      _time += days(amount);
      break;
    case MONTH:
      _time = addMonths(_time, amount);
      break;
    case YEAR:
      _time = addMonths(_time, int64(amount) * 12);
      break;
  }
  // The sums above fit for any int32 amount, so cutting to the range afterwards is enough.
  _time = std::clamp(_time, kFirst, kLast);
}

int32 Calendar::get(int field) const {
  // Rounds down, not towards zero, so the time of day is not negative for dates before 1970.
  auto day = floor<days>(_time);
  year_month_day date(day);
  hh_mm_ss clock(_time - day);
  switch (field) {
    case SECOND:
      return int32(clock.seconds().count());
    case MINUTE:
      return int32(clock.minutes().count());
    case HOUR:
    case HOUR_OF_DAY:
      return int32(clock.hours().count());
    case DATE:
    case DAY_OF_MONTH:
      return int32(unsigned(date.day()));
    case DAY_OF_WEEK:
      // Sunday is 0 and Saturday 6.
      return int32(weekday(day).c_encoding());
    case MONTH:
      return int32(unsigned(date.month()));
    case YEAR:
      return int(date.year());
  }
  return 0;
}

void Calendar::ToLocalTime() {
  // Keeps a second call from shifting the time by the zone again.
  if (_local) return;
  *this = Calendar(toLocal(sys_time<milliseconds>(_time.time_since_epoch())), true);
}

}  // namespace morva
