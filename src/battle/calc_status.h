// How strong a character is: the server tells its own values and what adds to them, and all that
// follows is worked out here.
#pragma once
#include "net/packets/status.h"
#include "skills/types.h"

namespace morva {

/// What the formulas ask beside the character's own values.
struct StatusGear {
  struct Piece {
    int16 attack = 0, defence = 0;
    int8 refine = 0;
  };
  std::optional<Piece> weapon;
  Piece body, head, special;
  int32 weaponType = 0;  // ItemDB::Type, and the bits of WEAPON_FORMS
  int32 faithLevel = 0;

  /// Of an item's mode: these make a weapon draw on other strengths than its kind does.
  static constexpr int32 WEAPON_FORMS = 0x9C000;
};

/// Fills in all that the server leaves out, from maxHP on. Sums are cut to 16 bits between two
/// steps where the server's are.
void calcStatus(AvatarStatus& status, const StatusGear& gear, const BonusTotals& bonus);

/// How long a weapon takes from blow to blow, whoever bears it; 0 for what is none.
int32 weaponInterval(int32 weaponType);

}  // namespace morva
