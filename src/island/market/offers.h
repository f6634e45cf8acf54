// What players find who look for goods on all stalls, and how they can order it.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "net/packets/stall.h"
#include "state/item.h"

namespace morva {

struct Offer {
  SearchItemUnit goods;
  ItemRef item;       // of those goods
  std::string place;  // of its name's sound, in a dictionary
};

/// Those that the player doesn't sell himself.
std::vector<Offer> offersOf(std::span<const SearchItemUnit> found);

struct OfferOrder {
  const char* name;     // a text's key
  bool isAscending;     // at first
  bool isForEquipment;  // which comes before all else, whichever way
  std::weak_ordering (*compare)(const Offer& one, const Offer& other);

  static std::span<const OfferOrder> all();
  /// Among equals, those with the better crystas come first.
  void sort(std::vector<Offer>& offers, bool ascending) const;
};

}  // namespace morva
