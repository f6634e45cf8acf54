// Something on a stall, and what so many of it cost the player.
#pragma once
#include <algorithm>
#include <optional>

#include "state/item.h"

namespace morva {

struct StallPurchase {
  ItemRef item;  // as it lies there
  int32 price = 0;
  bool isFromAfar = false;

  int32 count = 1;
  bool paysFromBox = false;  // else from the purse

  int64 purse = 0;
  std::optional<int64> box;  // none where a box can't pay

  static constexpr int64 kFee = 10'000;
  int64 cost() const { return int64(price) * count + (isFromAfar ? kFee : 0); }
  int64 money() const { return paysFromBox ? box.value_or(0) : purse; }
  int64 rest() const { return money() - cost(); }
  /// From afar the server alone decides.
  bool isPossible() const { return isFromAfar || rest() >= 0; }
  /// Beyond one end comes the other.
  void addCount(int32 more) {
    const int32 stock = std::max(item->getHaveNum(), 1);
    count = (count - 1 + more + stock) % stock + 1;
  }
};

}  // namespace morva
