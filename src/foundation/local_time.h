// Dates and times of day as the player's clock on the wall shows them.
#pragma once
#include <chrono>
#include <string>
#include <string_view>

#include "engine/base/types.h"

namespace morva {

using LocalTime = std::chrono::local_time<std::chrono::milliseconds>;

LocalTime toLocal(std::chrono::sys_time<std::chrono::milliseconds> time);
LocalTime localNow();

/// Milliseconds since the start of year 1, as stored files and servers count them.
int64 sinceYear1(LocalTime time);
LocalTime fromYear1(int64 milliseconds);

/// Fills a pattern such as "yyyy/MM/dd(ddd) HH:mm:ss": a run of letters that names a part of the
/// date becomes that part, with leading zeros up to the run's length. Names of days and months are
/// those of the game's language. Text in quotes and behind a backslash stands for itself.
std::string formatTime(LocalTime time, std::string_view pattern);

namespace SystemClock {
/// The local time in milliseconds since year 1.
int64 currentTimeMillis();
inline double uptimeMillis() { return double(currentTimeMillis()); }
}  // namespace SystemClock

}  // namespace morva
