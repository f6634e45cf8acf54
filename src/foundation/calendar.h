// A date and time put together field by field.
#pragma once
#include <optional>

#include "foundation/local_time.h"

namespace morva {

class Calendar {
 public:
  enum Field {
    SECOND,
    MINUTE,
    HOUR,
    DATE,
    HOUR_OF_DAY,
    DAY_OF_WEEK,  // 0 is Sunday
    DAY_OF_MONTH,
    MONTH,  // 1 is January
    YEAR
  };

  /// The player's time now.
  static Calendar getInstance() { return Calendar(localNow(), true); }
  /// The player's time at a file time: steps of 100 ns since 1601, universal time.
  void setTime(int64 fileTime);

  /// What servers write as "20261203 081500", or without the seconds. None for anything else, be it
  /// a day that there isn't.
  static std::optional<Calendar> read(const std::string& text);

  /// The start of year 1. Setting fields from there on builds a date: year, month, then the rest.
  void Clear() { *this = Calendar(fromYear1(0), false); }
  void set(int field, int32 value);
  /// A day that a month lacks becomes its last one; beyond the years 1 to 9999, their end.
  void Add(int field, int32 amount);
  /// 0 for a number that is no field.
  int32 get(int field) const;

  /// Reads what was built from fields as universal time.
  void ToLocalTime();

  int64 getTimeInMillis() const { return sinceYear1(_time); }
  std::string GetDateTimeText(std::string_view pattern) const { return formatTime(_time, pattern); }

 private:
  Calendar(LocalTime time, bool local) : _time(time), _local(local) {}
  LocalTime _time;
  bool _local;
};

/// The player's date as one number: 20261223, say.
inline int32 today() {
  const auto now = Calendar::getInstance();
  return now.get(Calendar::YEAR) * 10000 + now.get(Calendar::MONTH) * 100 +
         now.get(Calendar::DAY_OF_MONTH);
}

}  // namespace morva
