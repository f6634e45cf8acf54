/*
 * Keeps the order as places joined by commas in one preference. Reading falls back to the server's
 * order when the text doesn't fit the count, and changes to the server's list are applied to what
 * was read, then saved.
 */
#include "bridge/character_sort.h"

#include <numeric>

#include "engine/settings/preferences.h"
#include "foundation/parse.h"
#include "foundation/setting.h"
#include "foundation/text.h"

namespace morva::CharacterSort {

std::vector<int32> GetSortArray(int32 count) {
  std::vector<int32> order, unsorted(size_t(std::max(count, 0)));
  std::iota(unsorted.begin(), unsorted.end(), 0);
  for (const auto& number : splitAt(preferences().get(Setting::CHARACTER_SORT_KEY, ""), ","))
    if (auto place = parseInt(number)) order.push_back(*place);
  // Turns away duplicates, gaps and wrong lengths: for 3 characters "0,0,2" gives 0,1,2.
  return std::ranges::is_permutation(order, unsorted) ? order : unsorted;
}

void SetSortArray(const std::vector<int32>& order) {
  preferences().set(Setting::CHARACTER_SORT_KEY, fmt::format("{}", fmt::join(order, ",")));
  preferences().save();
}

void added(int32 count) {
  auto order = GetSortArray(count);
  order.push_back(count);
  SetSortArray(order);
}

void removed(int32 place, int32 count) {
  auto order = GetSortArray(count);
  std::erase(order, place);
  // Closes the gap: 2,0,1 without place 0 is 2,1 and becomes 1,0.
  for (auto& other : order) other -= other > place;
  SetSortArray(order);
}

}  // namespace morva::CharacterSort
