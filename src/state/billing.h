// The player's box of premium items.
#pragma once
#include <algorithm>
#include <vector>

#include "net/packets/billing.h"

namespace morva {

struct PremiumBox {
  std::vector<BillingItem> items;  // as the server listed them last

  /// The first entry; null when there is none of this item.
  const BillingItem* find(int32 itemID) const {
    const auto found = std::ranges::find(items, itemID, &BillingItem::itemid);
    return found == items.end() ? nullptr : &*found;
  }
  int32 count(int32 itemID) const {
    int32 all = 0;
    for (const auto& item : items)
      if (item.itemid == itemID) all += item.num;
    return all;
  }

  void atLogin() { items.clear(); }
};

}  // namespace morva
