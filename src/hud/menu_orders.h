// The orders into which the player has put the lists of menus. They belong to the device.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

class MenuOrders {
 public:
  /// A list's own name in what is stored.
  struct List {
    int32 Type = 0;       // 0 the ordinary menus, 1 the island's; shifted by where the player is
    int32 Hierarchy = 0;  // 0 the main list, 1 one below it
    int32 ParentId = 0;   // the category of the main list that it belongs to
    friend bool operator==(const List&, const List&) = default;
  };

  void load();
  /// The stored order, then what it doesn't know yet.
  std::vector<int32> sorted(const List& list, std::vector<int32> ids) const;
  /// An empty order forgets it. Stores all of them at once.
  void set(const List& list, std::vector<int32> order);

 private:
  struct Order {
    List list;
    std::vector<int32> ids;
  };
  void save() const;
  std::vector<Order> _orders;
};

}  // namespace morva
