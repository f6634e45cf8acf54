// What crystas of the relic glass, and its panels, give: a line of statements, parted by ";".
//
//   set bAtk += 10                     adds to a value. "=" adds, too; "-=" takes off
//   set VAL0 += mLv                    VAL0 to VAL20 hold what later statements need
//   setPercent VAL1,mStr,50            half of the player's own strength, added to VAL1
//   checkServerEvent 52,0,L_E          goes on at L_E unless the event is held
//   L_E:
#pragma once
#include <array>
#include <string>
#include <string_view>

#include "engine/base/types.h"

namespace morva {

class BonusText {
 public:
  /// What a text can raise, in this order.
  static constexpr std::string_view kNames[] = {
      "bStr",         "bInt",      "bVit",    "bAgi",  "bDex",     "bLuk",
      "bBasicInt",    "bBasicVit", "bAtk",    "bMatk", "bAtkRate", "bMatkRate",
      "bAspdAddRate", "bCastrate", "bSubDmg", "bDef",  "bMdef"};
  using Values = std::array<int32, std::size(kNames)>;

  /// Adds what the text gives, `times` over. What it holds for later counts for the next text, too.
  /// A statement that makes no sense is left out.
  void read(std::string_view text, int32 times);
  const Values& values() const { return _values; }

 private:
  void readStatement(std::string_view statement, int32 times);
  void setPercent(std::string_view operands);
  void checkServerEvent(std::string_view operands);
  void set(std::string_view operands, int32 times);
  int32 getParamVal(std::string_view name) const;

  Values _values{};
  std::array<int32, 21> _held{};
  std::string _skipLabel;  // where it goes on
};

}  // namespace morva
