/*
 * Keeps a typed amount as counts of hundred millions, ten thousands and ones. Digits go to the
 * ones, a unit key moves them into its count, and carry() keeps the counts in shape. A key that
 * would pass _most ends in pressAll(), which sets the amount to _most.
 */
#include "island/money/amount_pad.h"

#include <algorithm>
#include <utility>

namespace morva {

AmountPad::AmountPad(int64 least, int64 most, int64 begin)
    : _least(least), _most(std::max<int64>(most, 0)), _ones(std::clamp<int64>(begin, 0, _most)) {}

void AmountPad::pressDigit(int32 digit) {
  if (digit == 0 && _ones == 0) {
    int64& count = _tenThousands > 0 ? _tenThousands : _hundredMillions;
    count *= 10;
    return carry();
  }
  const int64 room = _most - (amount() - _ones);
  // With room for 500, 49 and a 1 give 491, but 50 and a 1 would give 501, so it becomes 500. The
  // second test is for a digit that is larger than the room itself.
  if (_ones > (room - digit) / 10 || room < digit) return pressAll();
  _ones = _ones * 10 + digit;
  if (hasUnits()) carry();
}

/// Each unit once.
void AmountPad::pressUnit(int64& count, int64 unit) {
  if (count > 0 || _ones == 0) return;
  if ((_most - amount()) / unit < _ones) return pressAll();
  count = std::exchange(_ones, 0);
  carry();
}

/// What is typed on behind a unit goes on with the larger ones, too.
void AmountPad::carry() {
  // Joins digits as if written in a row: 3 ten thousands with 12345 ones become 31 and 2345, which
  // is 312345.
  const auto push = [](int64& from, int64& to) {
    if (from < kTenThousand) return;
    const int64 more = from / kTenThousand;
    from %= kTenThousand;
    for (int64 rest = more; rest > 0; rest /= 10) to *= 10;
    to += more;
  };
  push(_ones, _tenThousands);
  push(_tenThousands, _hundredMillions);
  if (_hundredMillions > _most / kHundredMillion || uint64(amount()) >= uint64(_most)) pressAll();
}

void AmountPad::pressAll() {
  const bool isInUnits = hasUnits();
  _hundredMillions = isInUnits ? _most / kHundredMillion : 0;
  _tenThousands = isInUnits ? _most % kHundredMillion / kTenThousand : 0;
  _ones = isInUnits ? _most % kTenThousand : _most;
}

void AmountPad::pressDelete() {
  if (_ones > 0)
    _ones /= 10;
  else if (_tenThousands > 0)
    _ones = std::exchange(_tenThousands, 0);
  else
    _ones = std::exchange(_hundredMillions, 0);
}

}  // namespace morva
