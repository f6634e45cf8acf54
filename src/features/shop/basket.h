// What the player has chosen in a shop, and what the buttons of its rows do to it.
#pragma once
#include <vector>

#include "state/item.h"
#include "state/packing.h"

namespace morva {

struct Ware {
  ItemRef item;
  int32 price = 0;  // of one
  int32 held = 0;   // of these in the bag; of what is sold, in its own stack
  int32 count = 0;  // as chosen
};

/// The buttons of a row.
enum class Press { Select, Min, Minus, Type, Plus, Max };

struct Basket {
  std::vector<Ware> wares;
  Packing bag;      // before anything is bought
  int32 purse = 0;  // money or points

  int64 total() const;
  /// Those that are chosen, each with its count in userSelectNum.
  std::vector<ItemRef> chosen() const;

  static int32 most();                  // of one ware
  static int32 most(const Ware& ware);  // at once: equipment is chosen piece by piece
  // How many more of one can be taken
  int32 room(const Ware& ware, int32 most) const;
  int32 affordable(const Ware& ware) const;
};

/// Goods for money. The first limit of the bag that a count meets stops it, the next one takes it
/// back to 0.
struct BuyBasket : Basket {
  bool hasMetLimit = false;
  void press(Ware& ware, Press press);
  void type(Ware& ware, int32 count);
  int32 left(const Ware& ware) const { return std::min(room(ware), affordable(ware)); }

 private:
  int32 room(const Ware& ware) const { return Basket::room(ware, most(ware)); }
};

/// What the player sells out of the bag. No purse holds more than an int32.
struct SellBasket : Basket {
  void press(Ware& ware, Press press);
  static int32 left(const Ware& ware) { return ware.item->getHaveNum() - ware.count; }
};

}  // namespace morva
