// Numbers and words that rise over a fight: damage, recovery, experience.
#pragma once
#include <string>

#include "engine/base/types.h"
#include "engine/math/vector.h"

namespace morva {

/// Whom a number is about. The player chooses how much of it to see.
enum NumberRange : uint8 {
  DRAWRANGE_NON = 0,
  DRAWRANGE_Player = 1,
  DRAWRANGE_Party = 2,
  DRAWRANGE_Other = 15,
};

enum NumberColor : uint32 {
  COLOR_DMG_NORMAL = 0xFFFFFFFF,
  COLOR_DMG_CRITICAL = 0xFFFF8000,
  COLOR_DMG_CLEANHIT = 0xFFFFFF00,
  COLOR_HPRECOVER = 0xFF00FF00,
  COLOR_MPRECOVER = 0xFF0000FF,
};

/// SetNumber({.at = monster->m_position, .number = 12, .color = COLOR_HPRECOVER})
struct FloatingNumber {
  Vector3 at;  // where whoever it is about stands
  int32 number = 0;
  std::string word = {};  // instead of the number
  uint32 color = COLOR_DMG_NORMAL;
  int32 delay = 0;  // milliseconds; it begins 650 after that
  NumberRange range = DRAWRANGE_Other;
  bool shakes = false;  // begins somewhere around its place
  uint32 pulse = 0;     // another colour, to which it swings and back; 0 is none
  float pulseTime = 100;
};
/// Does nothing where a scene has no numbers.
void SetNumber(const FloatingNumber& number);

struct DamageNumber {
  Vector3 at;
  int32 number = 0;
  int32 delay = 0;
  NumberRange range = DRAWRANGE_Other;
  bool isCritical = false, isCleanHit = false;
  bool shakes = false;
};
void SetNumber_BattleDamage(const DamageNumber& damage);
/// Everyone may see these. Whoever can't gain any is told so.
void AddNumberExp(Vector3 at, int32 value, bool isGainEXP = true, int32 delay = 0,
                  uint32 color = COLOR_DMG_NORMAL);

}  // namespace morva
