/*
 * Works out what the chosen wares cost and how much more fits, and what a button does to a count.
 * Buying is bound by the bag and the purse, selling by what is held and by the highest purse an
 * int32 can store. The ware passed in must be an element of wares, because total() and room() take
 * its count from there.
 */
#include "features/shop/basket.h"

#include <algorithm>
#include <limits>

#include "state/item.h"
#include "state/settings/feature_config.h"

namespace morva {
int64 Basket::total() const {
  int64 sum = 0;
  for (const auto& ware : wares) sum += int64(ware.price) * ware.count;
  return sum;
}

std::vector<ItemRef> Basket::chosen() const {
  std::vector<ItemRef> items;
  for (const auto& ware : wares) {
    if (ware.count < 1) continue;
    // A copy, so that userSelectNum is not written into the shop's or the bag's own item, and
    // later changes of the basket leave the list alone.
    items.push_back(std::make_shared<Item>(*ware.item));
    items.back()->userSelectNum = ware.count;
  }
  return items;
}

int32 Basket::most() { return featureConfig().isUseShopUpperLimitRelease == 1 ? 990 : 99; }
int32 Basket::most(const Ware& ware) { return ware.item->isEquipItem() ? 1 : most(); }

// Packs everything chosen into a copy of the bag, this ware included, and asks what still fits.
// With a limit of 99, 95 chosen and space for 10, the answer is 4. If the choice itself does not
// fit, it is 0.
int32 Basket::room(const Ware& ware, int32 most) const {
  Packing then = bag;
  for (const auto& other : wares)
    if (!then.add(*other.item, other.count)) return 0;
  return std::clamp(most - ware.count, 0, then.room(*ware.item));
}

int32 Basket::affordable(const Ware& ware) const {
  // What is already chosen is paid first: a purse of 100, a total of 70 and a price of 12 leave 2.
  // A price of 0 gives 0 and is never divided by.
  return ware.price > 0 ? int32(std::max<int64>(purse - total(), 0) / ware.price) : 0;
}

void BuyBasket::press(Ware& ware, Press press) {
  const int32 room = this->room(ware), affordable = this->affordable(ware);
  const bool isMost = ware.count >= most(ware);
  if (press == Press::Min || (press == Press::Plus && isMost)) {
    ware.count = 0;
  } else if (press == Press::Minus && ware.count > 0) {
    --ware.count;
  } else if (room == 0 && !isMost) {
    // The first time, the count just stays; once the flag is set, Plus at a full bag starts over
    // from 0.
    if (std::exchange(hasMetLimit, true) && press == Press::Plus) ware.count = 0;
  } else if (press == Press::Plus) {
    ware.count = affordable ? ware.count + 1 : 0;
  } else {
    // Max lands here, and so does Minus at 0, which wraps round to the most: room for 4 and money
    // for 3 add 3.
    ware.count += std::min(room, affordable);
  }
}

void BuyBasket::type(Ware& ware, int32 count) {
  // The old count is set to 0 first, so room and money are judged without it. A number beyond the
  // room is cut down to it, but one beyond the purse leaves 0. An unchanged number is simply put
  // back.
  if (count == std::exchange(ware.count, 0)) return void(ware.count = count);
  count = std::min(count, room(ware));
  if (count <= affordable(ware)) ware.count = count;
}

void SellBasket::press(Ware& ware, Press press) {
  const int32 have = ware.item->getHaveNum();
  const auto excess = [this] { return total() + purse - std::numeric_limits<int32>::max(); };
  if (press == Press::Min || (press == Press::Plus && ware.count >= have)) {
    ware.count = 0;
  } else if (press == Press::Minus && ware.count > 0) {
    --ware.count;
  } else if (press == Press::Plus) {
    if (++ware.count, excess() > 0) ware.count = 0;
  } else {
    ware.count = have;
    // Takes back just enough pieces, rounded up: at a price of 10, an excess of 25 costs 3. Other
    // wares may cause more excess than this one can make up for, hence the floor of 0.
    if (ware.price > 0 && excess() > 0)
      ware.count = std::max(have - int32((excess() + ware.price - 1) / ware.price), 0);
  }
}

}  // namespace morva
