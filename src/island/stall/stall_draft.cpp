/*
 * Keeps two lists of goods: what the server last told, and what the owner has made of it. Edits
 * touch the second alone. heedSales() compares a newer list with the first to take sold pieces out
 * of the second, and bagAfter() works out the bag from the difference between the two. The free
 * functions at the end reckon prices against what a stall may hold.
 */
#include "island/stall/stall_draft.h"

#include <algorithm>

#include "state/settings/feature_config.h"

namespace morva {
namespace {

auto liesAt(int32 index) {
  return [=](const ItemUnitPacket& good) { return good.vendorindex == index; };
}

}  // namespace

StallDraft::StallDraft(StallGoods told) : _told(std::move(told)), _goods(_told) {
  for (auto& good : _goods) {
    const int32 shelf = good.vendorindex / 100;
    // 112 is place 12 of shelf 1; with 100 to 102 taken it becomes 103, which ends the loop. On a
    // full shelf it keeps its index.
    for (int32 place = 0; good.vendorindex % 100 >= kPlaces && place < kPlaces; ++place)
      if (!at(indexOf(shelf, place))) good.vendorindex = indexOf(shelf, place), _isChanged = true;
  }
}

const ItemUnitPacket* StallDraft::at(int32 index) const {
  const auto found = std::ranges::find_if(_goods, liesAt(index));
  return found == _goods.end() ? nullptr : &*found;
}

void StallDraft::put(const ItemUnitPacket& good) {
  clear(good.vendorindex);
  _goods.push_back(good);
}

void StallDraft::clear(int32 index) {
  std::erase_if(_goods, liesAt(index));
  _isChanged = true;
}

void StallDraft::heedSales(StallGoods now) {
  const auto isLeftOfTold = [&](const ItemUnitPacket& good) {
    const auto was = std::ranges::find_if(_told, liesAt(good.vendorindex));
    return was != _told.end() && was->item.uuid == good.item.uuid &&
           was->unitprice == good.unitprice && was->item.GetNum() >= good.item.GetNum();
  };
  // The same thing at the same price, and no more of it, at each index is taken as sales alone.
  // Anything else is a new arrangement, and the draft starts afresh from it.
  if (!std::ranges::all_of(now, isLeftOfTold)) return void(*this = StallDraft(std::move(now)));
  for (const auto& was : _told) {
    const auto isOfIt = [&](const ItemUnitPacket& good) {  // or others have joined it in its place
      return good.item.uuid == was.item.uuid ||
             (good.vendorindex == was.vendorindex && good.item.IsMargeable(was.item));
    };
    int32 arranged = 0;
    for (const auto& good : _goods)
      if (isOfIt(good)) arranged += good.item.GetNum();
    const auto rest = std::ranges::find_if(now, liesAt(was.vendorindex));
    const int32 left = rest == now.end() ? 0 : rest->item.GetNum();
    // With 10 told, 7 left and 10 arranged, 3 go. With 4 arranged, 4 - 7 is negative and nothing
    // goes, as the owner had taken back more than was sold. What is missing never exceeds what was
    // counted, so find_if finds a piece each round.
    for (int32 missing = std::min(arranged, was.item.GetNum()) - left; missing > 0;) {
      const auto good = std::ranges::find_if(_goods, isOfIt);
      const int32 count = good->item.GetNum();
      if (count > missing)
        good->item.slotnum = int16(count - missing);
      else
        _goods.erase(good);
      missing -= count;
    }
  }
  _told = std::move(now);
}

ShelfItemListPacket StallDraft::shelf(int32 number) const {
  ShelfItemListPacket shelf{.shelf = int16(number), .itemlist = {}};
  for (const auto& good : _goods)
    if (good.vendorindex / 100 == number) shelf.itemlist.array.push_back(good);
  return shelf;
}

Packing StallDraft::bagAfter(Packing bag) const {
  StallGoods added = _goods;  // what stays in the stall never sees the bag
  for (const auto& good : _told) {
    const auto stays = std::ranges::find_if(added, [&](const ItemUnitPacket& one) {
      return one.item.uuid == good.item.uuid && one.item.GetNum() == good.item.GetNum();
    });
    // A new price alone moves nothing. A new count puts the whole told stack back, and the loop
    // below takes out the new one: 10 told and 4 kept give the bag 6.
    stays == added.end() ? bag.put(good.item) : void(added.erase(stays));
  }
  for (const auto& good : added) bag.take(good.item);
  return bag;
}

int64 worthOf(const StallGoods& goods) {
  int64 worth = 0;
  // Widened before multiplying: 30 pieces at 100'000'000 are beyond int32.
  for (const auto& good : goods) worth += int64(good.unitprice) * good.item.GetNum();
  return worth;
}

namespace {
struct Limits {
  int64 price, money;  // of one piece; of all that a stall holds
};
Limits limits() {
  return featureConfig().isUseIslandVendorMoreMoney == 1
             ? Limits{INT32_MAX - 10'000, 10'000'000'000}
             : Limits{100'000'000, 1'000'000'000};
}
}  // namespace

int64 highestPrice(int32 count, const StallGoods& others, int64 takings) {
  const auto [price, money] = limits();
  const int64 room = money - worthOf(others) - takings;
  // Under the lower limits, others worth 400 million and 100 million taken leave 500 million, so
  // each of 10 pieces may cost 50 million.
  return std::min(price, room / std::max(count, 1));
}

bool isTooDear(const ItemUnitPacket& good, const StallGoods& others, int64 takings) {
  const auto [price, money] = limits();
  return good.unitprice > price || worthOf(others) + takings > money;
}

}  // namespace morva
