/*
 * Gives numbers to items that share a name. The items are read in one query, grouped by name and
 * sorted within each group by sell price, attack and defence; the place in the group is the
 * number. Premium items, those sealed for this player and those the stalls hide take no part.
 */
#include "state/master/item_number.h"

#include <algorithm>
#include <tuple>
#include <unordered_set>

#include "state/avatar.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "state/master/query.h"
#include "state/stall.h"

namespace morva {
namespace {

using namespace master;

constexpr Table kWorth{"ItemMaster",
                       Column{"ItemID", &ItemDB::id},
                       Column{"Name", &ItemDB::name},
                       Column{"SellPrice", &ItemDB::sellPrice},
                       Column{"Attack", &ItemDB::attack},
                       Column{"Defence", &ItemDB::defence}};

/// They keep their plain names beside others.
constexpr int32 kPlain[] = {3032, 3082, 3126, 3165, 3199, 3213, 3224, 3231, 3978, 3981, 7517};

}  // namespace

std::unordered_map<int32, int32> GetItemNumbers() {
  // The groups below point into this vector and its names, so it must stay unchanged until the
  // numbers are made. With sealFlag off the bracket is false, and sealed items pass.
  const auto items =
      all(kWorth, "WHERE Type <> ? AND NOT (? AND ItemID IN (SELECT ItemID FROM SealItem))",
          ItemDB::TYPE_PREMIUM, customer().part<MorvaAvatar>().sealFlag);
  const auto& hidden = customer().part<Stalls>().sealedItems;
  const std::unordered_set<int32> isHidden(hidden.begin(), hidden.end());
  std::unordered_map<std::string_view, std::vector<const ItemDB*>> namesakes;
  for (const auto& item : items) {
    if (isHidden.contains(item.id)) continue;
    auto& group = namesakes[item.name];
    // An item of kPlain is left out when its name already has a group, and so gets no number.
    if (group.empty() || std::ranges::find(kPlain, item.id) == std::end(kPlain))
      group.push_back(&item);
  }
  std::unordered_map<int32, int32> numbers;
  for (auto& [name, group] : namesakes) {
    // Items equal in all three values keep the order of the query.
    std::ranges::stable_sort(group, {}, [](const ItemDB* item) {
      return std::tuple(item->sellPrice, item->attack, item->defence);
    });
    // Prices of 10, 50 and 80 give no number, 1 and 2.
    for (size_t place = 1; place < group.size(); ++place)
      numbers.emplace(group[place]->id, int32(place));
  }
  return numbers;
}

}  // namespace morva
