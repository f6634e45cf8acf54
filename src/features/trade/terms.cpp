/*
 * Works out the items of an offer and turns the offer into the packet that is sent.
 */
#include "features/trade/terms.h"

#include <algorithm>

#include "state/bag.h"
#include "state/customer.h"
#include "ui/items/item_choice.h"

namespace morva {

// Sums the change with what is there already, then lays it out anew from the first place it had:
// 50 and 150 more give 99, 99 and 2. A sum of zero or less removes the item.
void TradeTerms::add(const Item& item, int32 count) {
  const auto isSame = [uuid = item.uuid](const ItemRef& one) { return one->uuid == uuid; };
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

void TradeTerms::take(const ItemChoice& choice) {
  items.clear();
  for (const auto& chosen : choice.GetSelectedItemList()) add(*chosen, chosen->userSelectNum);
}

TradeItemListPacket TradeTerms::packet() const {
  TradeItemListPacket offer{.money = money, .itemArray = {}};
  // What is no longer in the bag is left out.
  for (const auto& item : items)
    if (const auto* held = customer().part<ItemBag>().find(item->uuid)) {
      auto& given = offer.itemArray.array.emplace_back(*held);
      if (given.IsStackable()) given.slotnum = int16(item->userSelectNum);
    }
  return offer;
}

}  // namespace morva
