/*
 * Keeps the favourite items as one text in the preferences, with their ids joined by kParting.
 * Nothing is cached: the text is read anew at each call, so a change shows at the next one.
 */
#include "ui/items/favorite_items.h"

#include <algorithm>

#include "engine/settings/preferences.h"
#include "foundation/parse.h"
#include "foundation/text.h"

namespace morva {
namespace {

constexpr const char* kFavorites = "ChargeItemFavorite";
constexpr std::string_view kParting = "@@";

// "12@@7" gives 12 and 7; pieces that parseInt can't read are skipped.
std::vector<int32> favorites() {
  std::vector<int32> ids;
  for (const auto& id : splitAt(preferences().get(kFavorites, std::string()), kParting))
    if (const auto number = parseInt(id)) ids.push_back(*number);
  return ids;
}

}  // namespace

bool GetFavoriteItemFlag(int32 id) { return std::ranges::count(favorites(), id); }

void ReplaceFavoriteItemFlag(int32 id) {
  auto ids = favorites();
  // std::erase tells how many it removed; none means the id wasn't a favourite, so it is added at
  // the end.
  if (!std::erase(ids, id)) ids.push_back(id);
  preferences().set(kFavorites, fmt::format("{}", fmt::join(ids, kParting)));
  preferences().save();
}

std::vector<ItemRef> SortFavoriteItem(std::vector<ItemRef> items) {
  const auto all = favorites();
  // Stable, so both groups keep their order: with 7 a favourite, 5, 7, 9 becomes 7, 5, 9.
  std::ranges::stable_partition(
      items, [&](const ItemRef& item) { return std::ranges::count(all, item->id) > 0; });
  return items;
}

}  // namespace morva
