/*
 * Finds the chosen tackle in the bag, tests for water ahead, and wears rod and float in place of
 * weapon and special item. putOn() records in the options what it put on and what was there
 * before. putBack() works from these records, both when the outfit goes and at each change of
 * equipment, so a swap left by a game that broke off is undone too. While isFishing is set it does
 * nothing.
 */
#include "island/fishing/tackle.h"

#include "bridge/options.h"
#include "characters/player.h"
#include "engine/base/global.h"
#include "island/land/island_area_manager.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/equipment.h"
#include "state/island_items.h"
#include "state/news.h"

namespace morva {
namespace {

/// Something of the tackle, and what was worn in its place. The device keeps both until the server
/// says that the tackle is put away: the line may break meanwhile, and the phone may end the game.
struct Swap {
  Player::Slot slot;
  EquipChangePacket::eEquip told;
  WorldOption<int32>&tackle, &before;

  bool putOn(Player& player, int32 item) const {
    const int32 now = player.m_equipUUID[slot];
    if (!player.wear(slot, item)) return false;
    // Changing from one rod to another must not record the first as laid aside. With sword 5 worn,
    // rod 9 gives before 5; rod 12 after it finds 9 equal to tackle and leaves before at 5.
    if (now != tackle) before = now;
    tackle = item;
    return true;
  }
  bool putBack(Player& player) const {
    if (!tackle) return false;
    if (player.m_equipUUID[slot] == tackle) return player.wear(slot, before);
    // The figure no longer wears the tackle; the record is dropped only when the server's
    // equipment doesn't show it either.
    if (customer().part<Equipment>().worn.itemuuid[told] != tackle) before = 0, tackle = 0;
    return false;
  }
};
Swap weapon() {
  return {Player::Slot::WEAPON, EquipChangePacket::EQ_WEAPON, options().WornRod,
          options().LaidAsideWeapon};
}
Swap special() {
  return {Player::Slot::SPECIAL, EquipChangePacket::EQ_SPECIAL, options().WornFloat,
          options().LaidAsideSpecial};
}

Global<bool> isFishing;

void putBack() {
  const auto player = Player::Instance();
  if (*isFishing || !player) return;
  // Both run before either result is tested: an || between the calls would skip the second. One
  // changeEquip() then covers both.
  const bool changes[] = {weapon().putBack(*player), special().putBack(*player)};
  if (changes[0] || changes[1]) player->changeEquip();
}
const auto afterBreak = onChange(CHANGE_FLAG::EQUIP).add(putBack);

}  // namespace

FishingTackle FishingTackle::chosen() {
  const auto& bag = customer().part<ItemBag>();
  // Bait is kept by its kind, so the first stack serves; rod and float are kept as single items.
  const auto baits = bag.findItemsByID(options().FishingBait);
  return {bag.findItemByUUID(options().FishingRod), bag.findItemByUUID(options().FishingFloat),
          baits.empty() ? nullptr : baits[0]};
}

bool FishingTackle::canBeChosen() {
  using namespace IslandItems;
  return !GetFishingItem(FISHING_ITEM_ROD).empty() && !GetFishingItem(FISHING_ITEM_FLOAT).empty();
}

bool isAtWater() {
  constexpr float kAhead = 4, kWater = .1f, kRaised = 2.5f;
  const auto player = Player::Instance();
  const auto area = IslandAreaManager::Instance();
  if (!player || !area) return false;
  const Vector3 at = player->m_position;
  const float yaw = radians(player->m_rotation.y);
  // The point lies 4 ahead: from (10, 10) a yaw of 0 gives (10, 14), and 90 degrees give (14, 10).
  const float water = area->getFishingHeightMap().getHeightAround(at.x + kAhead * std::sin(yaw),
                                                                  at.z + kAhead * std::cos(yaw), 0);
  return water <= kWater && at.y - area->ground.getHeight(at.x, at.z) < kRaised;
}

FishingOutfit::FishingOutfit() {
  onChange(CHANGE_FLAG::EQUIP).add(_listening, [this] { _isWorn = true; });
}

// The flag goes first, since putBack() returns at once while it is set.
FishingOutfit::~FishingOutfit() {
  *isFishing = false;
  putBack();
}

// The tackle must be complete, as rod and floater are read unchecked; cast() tests that
// beforehand.
void FishingOutfit::putOn(const FishingTackle& tackle) {
  auto& player = *Player::Instance();
  *isFishing = true;
  const bool changes[] = {weapon().putOn(player, tackle.rod->uuid),
                          special().putOn(player, tackle.floater->uuid)};
  // If nothing changed, no change of equipment will follow to set this, so the outfit counts as
  // worn already.
  _isWorn = !changes[0] && !changes[1];
  if (!_isWorn) player.changeEquip();
}

}  // namespace morva
