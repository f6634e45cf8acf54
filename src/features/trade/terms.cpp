#include <limits>

#include "characters/player.h"
#include "features/items/item_manager.h"
#include "features/trade/types.h"

namespace morva {
namespace {

const ItemManager& carried() { return *ItemManager::Instance(); }
bool isGiven(const ItemRef& item) { return item && item->id != 0; }

/// Neither locked, nor worn, nor part of a set of clothes.
bool isFree(const Item& item) {
  return !item.isLock() && !Player::Instance()->isEquipItem(item.uuid) &&
         !isDressupPreset(item.uuid);
}

template <class Holds>
bool all(const TradeTerms& terms, Holds holds) {
  return std::ranges::all_of(terms.items,
                             [&](const ItemRef& item) { return !isGiven(item) || holds(*item); });
}

}  // namespace

void TradeTerms::add(const Item& item, int32 count) {
  const auto isSame = [uuid = item.uuid](const ItemRef& one) { return one && one->uuid == uuid; };
  for (const auto& one : items)
    if (isSame(one)) count += one->userSelectNum;
  auto place = std::ranges::find_if(items, isSame) - items.begin();
  std::erase_if(items, isSame);
  for (; count > 0; count -= ItemPacket::PLACE) {
    auto part = std::make_shared<Item>(item);
    part->userSelectNum = std::min(count, ItemPacket::PLACE);
    items.insert(items.begin() + place++, std::move(part));
  }
}

bool TradeTerms::isEmpty() const { return money <= 0 && std::ranges::none_of(items, isGiven); }

bool TradeTerms::isAllChosen() const {
  return all(*this, [](const Item& item) { return item.uuid != 0; });
}
bool TradeTerms::isAllThere() const {
  return all(*this, [](const Item& item) { return bool(carried().findItemByUUID(item.uuid)); });
}
bool TradeTerms::isAllFree() const {
  return all(*this, [](const Item& item) {
    const auto held = carried().findItemByUUID(item.uuid);
    return !held || isFree(*held);
  });
}
bool TradeTerms::isAffordable() const { return money <= Player::Instance()->status.bMoney; }

bool TradeTerms::isHeld(const Item& item) const {
  if (!item.isStackable()) {
    const auto held = carried().findItemByUUID(item.uuid);
    return item.uuid && held && isFree(*held);
  }
  int32 count = 0;
  for (const auto& one : items)
    if (one && one->id == item.id) count += one->userSelectNum;
  return carried().getItemAllSlotNum(item.id, /*withoutLocked=*/true) >= count;
}

bool TradeTerms::fitsInBag() const {
  int32 promised = 0;
  return all(*this, [&](const Item& item) {
    const auto places = carried().isAddItem(item.id, item.getHaveNum(), promised);
    promised += places.value_or(0);
    return places.has_value();
  });
}

bool TradeTerms::fitsInPurse(int32 given) const {
  const int64 then = int64(Player::Instance()->status.bMoney) + money - given;
  return then <= std::numeric_limits<int32>::max();
}

}  // namespace morva
