// What the player's equipment adds. The server counts it in its totals; the client works it out
// itself while the player tries clothes on.
#pragma once
#include <optional>

#include "net/packets/status.h"
#include "skills/rules/bonus.h"

namespace morva {

/// Items by their uuids, in the order of Morva_Avatar::Slot; 0 is none.
using Worn = std::array<int32, 9>;

/// Empties bStatus() for a new sum. A stone skin stays in it.
void clrBonus();

// Each adds one kind of bonus to bStatus().
void GetEquipBStatus(const Worn& worn);
void GetEquipStarBStatus(const Worn& worn);
/// Decorations help only while their event is held.
void GetSpecialEquipBStatus(const Worn& worn);
/// The older rule, by the season that the scripts name.
void GetSeasonBStatus(const Worn& worn);
void GetEquipCrystaBStatus(const Worn& worn);

/// Runs what an item's program or another one adds. `slot` is where it is worn; -1 is nowhere.
void runBonus(ByteView program, int32 slot = -1);

/// The server's totals, which count what the player wore `first`, as they will be with what is worn
/// now. None when that is the same.
std::optional<BonusTotals> RemovePrevEquipBStatus(const Worn& first, const Worn& now);

// While a menu of clothes is open
/// It opens: the server's totals count what the player wears now, until it tells new ones.
void SaveCurrentEqp();
void InitializeFirstEquipData();
/// How the character is in what it wears meanwhile. None when no such menu is open.
std::optional<AvatarStatus> equipMenuStatus();

}  // namespace morva
