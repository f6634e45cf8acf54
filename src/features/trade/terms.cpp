#include "features/trade/terms.h"

#include <algorithm>

namespace morva {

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

}  // namespace morva
