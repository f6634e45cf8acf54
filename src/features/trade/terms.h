// One side of an exchange between two players: what somebody gives.
#pragma once
#include <vector>

#include "net/packets/trade.h"
#include "state/item.h"

namespace morva {

class ItemChoice;

struct TradeTerms {
  static constexpr size_t kMostItems = 5;

  int32 playerUuid = 0;
  int32 money = 0;
  /// Each with its count in userSelectNum, of which 99 fit into a place.
  std::vector<ItemRef> items;

  /// So many more of it, or fewer.
  void add(const Item& item, int32 count);
  /// All that is chosen, in place of what there was.
  void take(const ItemChoice& choice);

  /// The player's side, as the server knows what is in the bag.
  TradeItemListPacket packet() const;
};

}  // namespace morva
