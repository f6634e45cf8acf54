/*
 * Counts, takes and returns things across two stores: the paid items in IslandState and the bag,
 * whose place() counts what is placed. take() uses up paid ones first, while putBack() picks the
 * store by the kind of item.
 */
#include "island/things/island_bag.h"

#include <algorithm>

#include "state/bag.h"
#include "state/customer.h"
#include "state/island.h"
#include "state/island_items.h"

namespace morva::IslandBag {
namespace {

ItemBag& bag() { return customer().part<ItemBag>(); }

IslandBillingObject* paid(int32 item) {
  auto& all = customer().part<IslandState>().paidItems;
  const auto found = std::ranges::find(all, item, &IslandBillingObject::itemID);
  return found == all.end() ? nullptr : &*found;
}

/// Lists of the bag show nothing else.
bool liesInBag(int32 item) {
  return !CheckIslandChargeItem(item) && GetItemData(item)->type == ItemDB::TYPE_TROVE;
}

}  // namespace

int32 count(int32 item) {
  const auto* bought = paid(item);
  return (bought ? bought->num : 0) + bag().getItemAllSlotNum(item);
}

bool take(int32 item) {
  if (count(item) < 1) return false;
  // A paid entry that falls to 0 stays in the list.
  if (auto* bought = paid(item); bought && bought->num > 0) return --bought->num, true;
  bag().place(item, 1);
  return true;
}

bool putBack(int32 item) {
  if (!liesInBag(item)) {
    auto* bought = paid(item);
    if (!bought)
      customer().part<IslandState>().paidItems.push_back({item, 1});
    else
      ++bought->num;
    return true;
  }
  if (!IslandItems::isAddIslandItem({{item, 1}})) return false;
  bag().place(item, -1);
  return true;
}

void layoutMade(int32 inHand) {
  // take() has counted the thing in hand as placed, but the layout lacks it. So it is left out
  // during the call: with 3 placed, one of them held, the bag's layoutMade() runs with 2.
  const bool isCounted = inHand && liesInBag(inHand);
  if (isCounted) bag().place(inHand, -1);
  bag().layoutMade();
  if (isCounted) bag().place(inHand, 1);
}

}  // namespace morva::IslandBag
