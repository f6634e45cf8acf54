/*
 * Turns typed words into at most six item numbers, or into the key of one problem text.
 * itemsCalled finds the matches; wantedItems then strikes out sealed items and after them whatever
 * can't be sought. The order matters, because each step that leaves nothing has its own message:
 * sealed items are reported as not existing.
 */
#include "island/market/wanted_items.h"

#include <algorithm>
#include <optional>
#include <set>

#include "engine/base/log.h"
#include "foundation/lifetimes.h"
#include "foundation/lines.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/shift_jis.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "state/master/item_search.h"
#include "state/settings/feature_config.h"
#include "state/stall.h"

namespace morva {
namespace {

/// What nobody may look for.
struct BannedItems {
  BannedItems();
  std::set<int32> all;
};

BannedItems::BannedItems() {
  // When the file can't be had, the text is empty and so is the set.
  const auto file = NativeUnzip::getZipedFile("stall.zip", "stall/BlackList.dat");
  const std::string text = file ? fromShiftJis(*file) : "";
  for (const auto line : linesOf(text)) {
    // Only what stands before the first comma counts: "1234,x" bans 1234. Lines without a number
    // there are logged and skipped, empty ones silently.
    if (const auto id = parseInt(splitAt(line, ",")[0]))
      all.insert(*id);
    else if (!line.empty())
      logWarning("no item that is kept from searches: {}", line);
  }
}
PerDownload<BannedItems> bannedItems;

bool isSealed(int32 id) {
  return std::ranges::count(customer().part<Stalls>().sealedItems, id) > 0;
}

bool canBeSought(int32 id) {
  constexpr uint32 kNeverSold = ItemDB::KEPT | ItemDB::NO_TRADE | ItemDB::FLAG_SEAL;
  const auto item = GetItemData(id);
  return !item->name.starts_with("●") && !(item->flag & kNeverSold) &&
         item->type != ItemDB::TYPE_PREMIUM && item->sellPrice != 0 &&
         !bannedItems->all.contains(id);
}

/// What is called just so, else whatever has all of the words in its name.
std::vector<int32> itemsCalled(const std::string& typed) {
  // Counts only when exactly one item bears the name; none or several lead on to the search by
  // words.
  if (featureConfig().isUseVendorSearchPerfectMatching == 1)
    if (const auto named = SearchItemName(typed); named.size() == 1) return {named[0].id};
  std::vector<int32> whole, all;
  for (const auto& [id, match] : SearchItemWords(typed)) {
    if (!match.hasAllWords) continue;
    all.push_back(id);
    if (match.isWhole) whole.push_back(id);
  }
  return whole.empty() ? all : whole;
}

}  // namespace

WantedItems wantedItems(const std::string& typed) {
  constexpr size_t kMost = 6;
  auto ids = itemsCalled(typed);
  std::erase_if(ids, isSealed);
  if (ids.empty()) return {{}, "not_exist_item"_text};
  std::erase_if(ids, [](int32 id) { return !canBeSought(id); });
  if (ids.empty()) return {{}, "vendor_search_not_trade_item"_text};
  // Counted after the striking out: ten matches of which five can't be sought pass, while seven
  // that remain are refused.
  if (ids.size() > kMost) return {{}, "vendor_search_short_word"_text};
  return {std::move(ids)};
}

}  // namespace morva
