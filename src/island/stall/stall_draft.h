// A stall as its owner rearranges it, before the server hears of it.
#pragma once
#include "state/bag.h"
#include "state/stall.h"

namespace morva {

class StallDraft {
 public:
  static constexpr int32 kPlaces = 10;  // on a shelf; shelves begin with 1
  static constexpr int16 indexOf(int32 shelf, int32 place) { return int16(shelf * 100 + place); }

  StallDraft() = default;
  /// What lies beyond a shelf's last place moves to a free one.
  explicit StallDraft(StallGoods told);

  const StallGoods& goods() const { return _goods; }
  const ItemUnitPacket* at(int32 index) const;  // null when nothing lies there
  /// In place of what lies there.
  void put(const ItemUnitPacket& good);
  void clear(int32 index);
  /// What has been sold meanwhile is no longer there to be arranged. When the server has heard of
  /// the draft already, it becomes what lies there now.
  void heedSales(StallGoods now);

  bool isChanged() const { return _isChanged; }
  ShelfItemListPacket shelf(int32 number) const;
  /// The bag once the server has heard of it.
  Packing bagAfter(Packing bag) const;

 private:
  StallGoods _told, _goods;
  bool _isChanged = false;
};

/// What all of it costs.
int64 worthOf(const StallGoods& goods);
// A stall holds only so much money, taken or still to be taken.
/// The most that each of so many pieces may cost beside the others; below 1 there is no room.
int64 highestPrice(int32 count, const StallGoods& others, int64 takings);
/// Any price is, once the stall holds too much without it.
bool isTooDear(const ItemUnitPacket& good, const StallGoods& others, int64 takings);

}  // namespace morva
