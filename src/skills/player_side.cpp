/*
 * Hands out the player's hooks and answers what a Caster must work out.
 */
#include "skills/player_side.h"

#include "engine/base/global.h"
#include "skills/rules/bonus.h"
#include "state/master/item.h"

namespace morva {
namespace {
Global<PlayerSide> theSide;
}

PlayerSide& playerSide() { return *theSide; }

// The bonus is read when asked, not when the Caster was made.
int32 Caster::dexterity() const { return bDex + getbStatus(Bonus::bDex); }

bool Caster::hasStaffOrMissile() const {
  return weaponType == ItemDB::TYPE_WAND || weaponType == ItemDB::TYPE_MISSILE;
}

}  // namespace morva
