/*
 * Works out the strength of the player's own character from its gear, its faith and the given
 * bonuses. Worn uuids are looked up in the bag, gathered into a StatusGear and handed to
 * calcStatus, which works on the caller's status. A trial takes the same path with a copy, so the
 * stored status stays as it is. Looking up a sealed item also writes to the bag.
 */
#include "battle/own_status.h"

#include <optional>

#include "battle/calc_status.h"
#include "characters/player.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/equipment.h"
#include "state/faith.h"
#include "state/master/item.h"
#include "state/status.h"

namespace morva {
namespace {

using Slot = Player::Slot;

/// None when it isn't in the bag. A sealed one is as weak as its master data says, and stays so.
std::optional<ItemPacket> wornItem(int32 uuid) {
  auto& bag = customer().part<ItemBag>();
  const auto* worn = bag.find(uuid);
  if (!worn) return {};
  ItemPacket item = *worn;
  if (const auto known = GetItemData(item.id); known->IsSeal()) {
    item.attack = int16(known->attack);
    item.defence = int16(known->defence);
    bag.add(item);
  }
  return item;
}

StatusGear gearOf(const Player& player) {
  constexpr int32 kFirstSword = 4001;  // stands in for a weapon that the bag lacks
  // If the equipment holds a counted set, it goes before what the player object wears.
  const auto worn = customer().part<Equipment>().counted.value_or(player.m_equipUUID);
  auto uuidAt = [&](Slot slot) { return worn[size_t(slot)]; };
  auto pieceAt = [&](Slot slot) {
    const auto item = wornItem(uuidAt(slot));
    return item ? StatusGear::Piece{item->attack, item->defence, item->refine}
                : StatusGear::Piece{};
  };
  StatusGear gear{
      .body = pieceAt(Slot::ARMOR), .head = pieceAt(Slot::HAT), .special = pieceAt(Slot::SPECIAL)};
  // The special piece adds attack and defence, but its refinement must not count.
  gear.special.refine = 0;

  const auto weapon = wornItem(uuidAt(Slot::WEAPON));
  if (weapon)
    gear.weapon = pieceAt(Slot::WEAPON);
  else if (uuidAt(Slot::WEAPON))
    gear.weapon = StatusGear::Piece{.attack = 8};
  // A weapon missing from the bag counts as this sword with attack 8. An empty slot gets the
  // sword's type too, but no attack.
  const auto known = GetItemData(weapon ? weapon->id : kFirstSword);
  gear.weaponType = known->type;
  // The mask keeps unrelated flags out of the type, and sealed weapons get no forms at all.
  if (!known->IsSeal()) gear.weaponType |= int32(known->flag) & StatusGear::WEAPON_FORMS;

  if (const auto& faith = customer().part<Faith>(); faith.isOpen())
    gear.faithLevel = faith.countedLevel();
  return gear;
}

}  // namespace

void calcOwnStatus(AvatarStatus& status, const BonusTotals& bonus) {
  if (const auto player = Player::Instance()) calcStatus(status, gearOf(*player), bonus);
}

AvatarStatus trialStatus(const std::array<int32, 6>& more, const BonusTotals& bonus) {
  auto status = customer().part<PlayerStatus>().status;
  // The order of this table must match the order in which callers fill the array.
  int16* const strengths[] = {&status.bStr, &status.bInt, &status.bVit,
                              &status.bAgi, &status.bDex, &status.bLuk};
  for (size_t i = 0; i < more.size(); ++i) *strengths[i] = int16(*strengths[i] + more[i]);
  calcOwnStatus(status, bonus);
  return status;
}

}  // namespace morva
