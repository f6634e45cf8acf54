#include "island/things/island_bag.h"

#include <algorithm>
#include <map>

#include "engine/base/global.h"
#include "features/item/island_items.h"
#include "state/customer.h"
#include "state/island.h"

namespace morva::IslandBag {
namespace {

/// By item, how many were placed; below 0 that many came back.
struct Ledger {
  std::map<int32, int32> open, onTheWay;  // since the last layout went out, and in it
};
Global<Ledger> ledger;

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

void begin() { *ledger = {}; }

int32 count(int32 item) {
  const auto* bought = paid(item);
  return (bought ? bought->num : 0) + IslandItems::getItemSlotNum(item);
}

bool take(int32 item) {
  if (count(item) < 1) return false;
  if (auto* bought = paid(item); bought && bought->num > 0) return --bought->num, true;
  IslandItems::useIslandItem(item);
  ++ledger->open[item];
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
  if (!IslandItems::addIslandItem(item, 1)) return false;
  --ledger->open[item];
  return true;
}

void correct() {
  for (const auto* changes : {&ledger->onTheWay, &ledger->open})
    for (const auto& [item, placed] : *changes) {
      for (int32 i = 0; i < placed; ++i) IslandItems::useIslandItem(item);
      if (placed < 0) IslandItems::addIslandItem(item, -placed);
    }
}

void layoutSent() {
  for (const auto& [item, placed] : std::exchange(ledger->open, {}))
    ledger->onTheWay[item] += placed;
}

void layoutAnswered(bool isStored) {
  const auto sent = std::exchange(ledger->onTheWay, {});
  if (isStored) return;
  for (const auto& [item, placed] : sent) ledger->open[item] += placed;
}

}  // namespace morva::IslandBag
