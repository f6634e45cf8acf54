// The amount that the keys of a number pad make: digits, and units that turn what was typed before
// them into so many ten thousands or hundred millions.
#pragma once
#include "engine/base/types.h"

namespace morva {

class AmountPad {
 public:
  AmountPad(int64 least, int64 most, int64 begin = 0);

  int64 amount() const {
    return _hundredMillions * kHundredMillion + _tenThousands * kTenThousand + _ones;
  }
  bool hasUnits() const { return _hundredMillions > 0 || _tenThousands > 0; }

  void pressDigit(int32 digit);
  void pressTenThousand() { pressUnit(_tenThousands, kTenThousand); }
  void pressHundredMillion() { pressUnit(_hundredMillions, kHundredMillion); }
  void pressAll();
  /// Takes the last digit back, or the last unit.
  void pressDelete();
  void clear() { *this = {_least, _most, _least}; }

 private:
  static constexpr int64 kTenThousand = 10'000, kHundredMillion = 100'000'000;
  void pressUnit(int64& count, int64 unit);
  void carry();

  int64 _least, _most;
  int64 _hundredMillions = 0, _tenThousands = 0, _ones;
};

}  // namespace morva
