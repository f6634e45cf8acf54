#include "island/fishing/tackle.h"

#include "bridge/options.h"
#include "characters/player.h"
#include "features/items/island_items.h"
#include "island/land/island_area_manager.h"
#include "state/customer.h"
#include "state/equipment.h"

namespace morva {

FishingTackle FishingTackle::chosen() {
  const auto& bag = *ItemManager::Instance();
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
  const float water = area->getFishingHeightMap().getHeightAround(at.x + kAhead * std::sin(yaw),
                                                                  at.z + kAhead * std::cos(yaw), 0);
  return water <= kWater && at.y - area->ground.getHeight(at.x, at.z) < kRaised;
}

void FishingOutfit::putOn(const FishingTackle& tackle) {
  auto& player = *Player::Instance();
  const auto& worn = player.m_equipUUID;
  _tackle = {tackle.rod->uuid, tackle.floater->uuid};
  const Worn before{worn[Player::Slot::WEAPON], worn[Player::Slot::SPECIAL]};
  const bool changes[] = {player.wear(Player::Slot::WEAPON, _tackle.weapon),
                          player.wear(Player::Slot::SPECIAL, _tackle.special)};
  if (!changes[0] && !changes[1]) return;
  if (!_before) _before = before;
  player.changeEquip();
}

bool FishingOutfit::isWorn() const {
  const auto& worn = customer().part<Equipment>().worn.itemuuid;
  return worn[EquipChangePacket::EQ_WEAPON] == _tackle.weapon &&
         worn[EquipChangePacket::EQ_SPECIAL] == _tackle.special;
}

void FishingOutfit::takeOff() {
  const auto before = std::exchange(_before, std::nullopt);
  const auto player = Player::Instance();
  if (!before || !player) return;
  player->wear(Player::Slot::WEAPON, before->weapon);
  player->wear(Player::Slot::SPECIAL, before->special);
  player->changeEquip();
}

}  // namespace morva
