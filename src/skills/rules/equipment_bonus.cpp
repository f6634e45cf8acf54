/*
 * Works out what worn items add by running their programs, which sum into the shared bStatus().
 * The Get functions add to whatever stands there, so a caller that wants a fresh sum runs
 * clrBonus() first. SaveCurrentEqp() notes the outfit that the server's totals count;
 * equipMenuStatus() later hands that and the present outfit to RemovePrevEquipBStatus(), which
 * takes the old sum off the totals and puts the new one on. That works in bStatus() itself and
 * leaves the new outfit's sum there.
 */
#include "skills/rules/equipment_bonus.h"

#include <algorithm>

#include "battle/own_status.h"
#include "characters/player.h"
#include "skills/player_side.h"
#include "skills/rules/book.h"
#include "state/area_rules.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/equipment.h"
#include "state/master/item.h"
#include "state/script_state.h"
#include "state/server_info.h"
#include "state/status.h"

namespace morva {
namespace {

using Slot = Morva_Avatar::Slot;
static_assert(std::tuple_size_v<Worn> == Slot::kSlots);

// Null for an empty slot, without a look into the bag, so callers test the result before they use
// it.
const ItemPacket* itemAt(const Worn& worn, size_t slot) {
  return worn[slot] ? customer().part<ItemBag>().find(worn[slot]) : nullptr;
}

ByteView programOf(int32 itemID) {
  const auto keeper = SkillManager::Keeper::Instance();
  return keeper ? keeper->programs.ofItem(itemID) : ByteView();
}

/// Some festivals want hat and decoration to differ in this.
bool isDisguise(const ItemPacket& item) { return GetItemData(item.id)->flag & 0x1000; }

/// Two things with the same star: the earlier one counts as the next lower star of its kind, of
/// which there are five.
void makeDistinct(std::span<int32> stars) {
  // One lowering can make a new match, hence the repeated passes. Three items of star 3 end as 1,
  // 2, 3. The lowest star of a kind stays as it is: two items of star 6 both keep it, since (6 -
  // 1) % 5 is 0.
  for (size_t pass = 0; pass < stars.size(); ++pass)
    for (auto& star : stars)
      for (const auto& other : stars)
        if (&star != &other && star == other && star && (star - 1) % 5 >= 1) --star;
}

}  // namespace

void clrBonus() {
  int32& stoneSkin = bStatus()[size_t(Bonus::bStoneSkin)];
  const int32 before = stoneSkin;
  bStatus() = {};
  // The entry becomes 1, or 0 if it held 2, which is why it is read before the array is emptied.
  if (playerSide().stoneSkin() >= 1) stoneSkin = before != 2;
}

void runBonus(ByteView program, int32 slot) {
  if (!program.empty()) playerSide().runBonus(program, slot);
}

void GetEquipBStatus(const Worn& worn) {
  for (const size_t slot : {Slot::ARMOR, Slot::HAT, Slot::WEAPON, Slot::SPECIAL})
    if (const auto* item = itemAt(worn, slot)) runBonus(programOf(item->id), int32(slot));
}

void GetEquipStarBStatus(const Worn& worn) {
  const auto keeper = SkillManager::Keeper::Instance();
  std::array<int32, 6> stars{};
  for (size_t slot = 0; slot < stars.size(); ++slot)
    if (const auto* item = itemAt(worn, slot)) stars[slot] = item->star;
  // The stars are gathered before a program runs, because what one item counts as depends on the
  // others. Empty slots stay 0 and are not lowered.
  makeDistinct(stars);
  if (keeper)
    for (const int32 star : stars) runBonus(keeper->programs.ofStar(star));
}

void GetSpecialEquipBStatus(const Worn& worn) {
  const auto *hat = itemAt(worn, Slot::HAT), *decoration = itemAt(worn, Slot::DECORATION);
  if (!hat || !decoration || hat->id == decoration->id) return;
  if (GetItemData(decoration->id)->IsSeal()) return;
  const auto& rules = areaRules().accessoryScripts;
  // The first rule that names this decoration and whose event is held decides; later ones are not
  // looked at.
  const auto rule = std::ranges::find_if(rules, [&](const AccesoriesExecuteScript& one) {
    return one.itemID == decoration->id && CheckIsServerEventIsHeld(one.serverEventID);
  });
  if (rule == rules.end()) return;
  if (rule->serverEventID == SERVER_EVENT_HALLOWEEN && isDisguise(*hat) == isDisguise(*decoration))
    return;
  runBonus(programOf(decoration->id), Slot::DECORATION);
}

void GetSeasonBStatus(const Worn& worn) {
  constexpr int32 kSeason = 29, kDisguises = 2;
  constexpr std::pair<int32, int32> kDecorations[] = {{1, 3070}, {3, 3046}, {4, 3996}};
  const auto *hat = itemAt(worn, Slot::HAT), *decoration = itemAt(worn, Slot::DECORATION);
  if (!decoration || GetItemData(decoration->id)->IsSeal()) return;
  const int32 season = customer().part<ScriptState>().GetScriptParam(kSeason);
  // Here a missing hat does no harm, unlike in GetSpecialEquipBStatus(). In season 3 decoration
  // 3046 helps with no hat or another one, but not with a hat of the same id.
  const bool helps = season == kDisguises
                         ? isDisguise(*decoration) && !(hat && isDisguise(*hat))
                         : std::ranges::count(kDecorations, std::pair(season, decoration->id)) &&
                               !(hat && hat->id == decoration->id);
  if (helps) runBonus(programOf(decoration->id), Slot::DECORATION);
}

void GetEquipCrystaBStatus(const Worn& worn) {
  for (const size_t slot :
       {Slot::ARMOR, Slot::HAT, Slot::WEAPON, Slot::SPECIAL, Slot::ISLAND_WEAPON})
    if (const auto* item = itemAt(worn, slot))
      for (const int32 crysta : item->slot)
        if (crysta) runBonus(programOf(crysta), int32(slot));
}

std::optional<BonusTotals> RemovePrevEquipBStatus(const Worn& first, const Worn& now) {
  if (first == now) return std::nullopt;
  auto totals = serverBStatus();
  // With a total of 50, an old outfit worth 10 and a new one worth 4, the result is 50 - 10 + 4 =
  // 44. Without clrBonus() in each round the second sum would still contain the first.
  for (const auto& [worn, sign] : {std::pair(&first, -1), std::pair(&now, 1)}) {
    clrBonus();
    GetEquipBStatus(*worn);
    GetEquipStarBStatus(*worn);
    GetSpecialEquipBStatus(*worn);
    GetEquipCrystaBStatus(*worn);
    for (size_t i = 0; i < totals.size(); ++i) totals[i] += sign * bStatus()[i];
  }
  // Keeps 100 + rate at 1 or more, however much the new outfit takes away.
  for (const auto rate : {Bonus::bAtkRate, Bonus::bMatkRate})
    totals[size_t(rate)] = std::max(-99, totals[size_t(rate)]);
  return totals;
}

void SaveCurrentEqp() {
  if (const auto player = Player::Instance())
    customer().part<Equipment>().counted = player->m_equipUUID;
}

void InitializeFirstEquipData() { customer().part<Equipment>().counted.reset(); }

std::optional<AvatarStatus> equipMenuStatus() {
  const auto player = Player::Instance();
  const auto& counted = customer().part<Equipment>().counted;
  if (!player || !counted) return std::nullopt;
  // No correction means that the outfit is the noted one, so the server's totals hold as they are.
  // The status is a copy, and the stored one stays untouched.
  const auto corrected = RemovePrevEquipBStatus(*counted, player->m_equipUUID);
  auto status = customer().part<PlayerStatus>().status;
  calcOwnStatus(status, corrected ? *corrected : serverBStatus());
  return status;
}

}  // namespace morva
