#include "island/fishing/tackle.h"

#include "bridge/options.h"
#include "characters/player.h"
#include "engine/base/global.h"
#include "island/land/island_area_manager.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/island_items.h"
#include "state/news.h"

namespace morva {
namespace {

/// Something of the tackle, and what was worn in its place.
struct Swap {
  Player::Slot slot;
  int32 tackle = 0, before = 0;

  bool putOn(Player& player, int32 item) {
    const int32 now = player.m_equipUUID[slot];
    if (!player.wear(slot, item)) return false;
    if (now != tackle) before = now;
    tackle = item;
    return true;
  }
  bool putBack(Player& player) const {
    return tackle && player.m_equipUUID[slot] == tackle && player.wear(slot, before);
  }
};

/// It stays until the server says that all is worn as before, for the line may break meanwhile.
struct LaidAside {
  int32 avatar;
  Swap weapon{Player::Slot::WEAPON}, special{Player::Slot::SPECIAL};
  bool isOver = false;
};
Global<std::optional<LaidAside>> laidAside;

void putBack() {
  auto& aside = *laidAside;
  const auto player = Player::Instance();
  if (!aside || !aside->isOver || !player || aside->avatar != customer().loginAvatarUuid) return;
  const bool changes[] = {aside->weapon.putBack(*player), aside->special.putBack(*player)};
  if (changes[0] || changes[1])
    player->changeEquip();
  else
    aside.reset();
}
const auto afterBreak = onChange(CHANGE_FLAG::EQUIP).add(putBack);

}  // namespace

FishingTackle FishingTackle::chosen() {
  const auto& bag = customer().part<ItemBag>();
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

FishingOutfit::FishingOutfit() {
  onChange(CHANGE_FLAG::EQUIP).add(_listening, [this] { _isWorn = true; });
}

FishingOutfit::~FishingOutfit() {
  auto* aside = laidAside.existing();
  if (!aside || !*aside) return;
  (*aside)->isOver = true;
  putBack();
}

void FishingOutfit::putOn(const FishingTackle& tackle) {
  auto& player = *Player::Instance();
  const int32 self = customer().loginAvatarUuid;
  auto& aside = *laidAside;
  if (!aside || aside->avatar != self) aside = {self};
  aside->isOver = false;
  const bool changes[] = {aside->weapon.putOn(player, tackle.rod->uuid),
                          aside->special.putOn(player, tackle.floater->uuid)};
  _isWorn = !changes[0] && !changes[1];
  if (!_isWorn) player.changeEquip();
}

}  // namespace morva
