// What a character has bought, until it takes it out of the box.
#pragma once
#include "net/packets/billing.h"

namespace morva::sample {

struct PremiumBox {
  enum Item : int32 { BIGGER_BAG = 210053, HAIR_DYE = 210101, POTIONS = 210102, REVIVAL = 210571 };

  std::vector<BillingItem> items = {
      {1, REVIVAL, 3}, {2, BIGGER_BAG, 3}, {3, HAIR_DYE, 2}, {4, POTIONS, 10}};

  BillingItem& entry(Item item) { return *std::ranges::find(items, item, &BillingItem::itemid); }
};

}  // namespace morva::sample
