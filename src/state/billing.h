// The player's box of premium items.
#pragma once
#include <algorithm>
#include <optional>
#include <vector>

#include "net/packets/billing.h"

namespace morva {

/// A box that the server hasn't listed isn't empty: who owns something would be sent to buy it.
struct PremiumBox {
  std::optional<std::vector<BillingItem>> items;  // as the server listed them last
  std::vector<BillingItem> arriving;              // the pages so far

  /// The first entry; null when there is none of this item, as far as is known.
  const BillingItem* find(int32 itemID) const {
    if (!items) return nullptr;
    const auto found = std::ranges::find(*items, itemID, &BillingItem::itemid);
    return found == items->end() ? nullptr : &*found;
  }
  /// None until the server has listed them.
  std::optional<int32> count(int32 itemID) const {
    if (!items) return std::nullopt;
    int32 all = 0;
    for (const auto& item : *items)
      if (item.itemid == itemID) all += item.num;
    return all;
  }

  void atLogin() { *this = {}; }
};

}  // namespace morva
