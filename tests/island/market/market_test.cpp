// What players look for on all stalls, in which order they find it, and what it costs.
#include "island/market/offers.h"
#include "island/market/purchase.h"
#include "island/market/wanted_items.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/stall.h"
#include "tests/state/master_data.h"

namespace morva {
namespace {

using Ids = std::vector<int32>;

// Checks the reckoning behind the market without a window or a server. Typed words become item ids
// or the name of a problem, goods found on stalls become offers that can be sorted, and a purchase
// tells its cost and what would be left. The tests set what the client knows of sealed items and
// of the account's own avatars, because searching and listing depend on it.
struct Goods : WithMasterData {};

// Every word must be in the name: "赤い・ション" is two words and finds 9001 alone, while "赤い 青い" finds
// nothing. Half-width and full-width letters count as the same. A search without result names its
// problem, and a successful one has none.
TEST_F(Goods, areFoundByWordsIfTheyCanBeSold) {
  const struct {
    const char* typed;
    Ids items;
    const char* problem = "";
  } kCases[] = {
      {"ポーション", {9001, 9002}},
      {"ﾎﾟｰｼｮﾝ", {9001, 9002}},
      {"みならい　ケン", {4001, 4002}},
      {"赤い・ション", {9001}},
      {"赤い 青い", {}, "not_exist_item"},
      {"・", {}, "not_exist_item"},
      {" ", {}, "not_exist_item"},
      {"樫の杖", {}, "vendor_search_not_trade_item"},        // kept from searches
      {"いたわりの布", {}, "vendor_search_not_trade_item"},  // of no price
      {"鉄鉱石", {}, "not_exist_item"},                      // sealed
      {"の", {}, "vendor_search_short_word"},
  };
  // Must be set before the search, as the case of "鉄鉱石" depends on it.
  customer().part<Stalls>().sealedItems = {11};
  for (const auto& [typed, items, problem] : kCases) {
    const auto wanted = wantedItems(typed);
    EXPECT_EQ(wanted.ids, items) << typed;
    EXPECT_STREQ(wanted.problem ? wanted.problem : "", problem) << typed;
  }
}

// Offers without the quality that is sorted by come last in both directions: the potion has no
// attack and ends both lists. Its slotnum of 5 is a number of pieces, so it doesn't lead by slots
// either. The last two goods must be left out, or their price of 1 would put them first.
TEST_F(Goods, areOrderedByWhatCounts) {
  constexpr uint8 kStack = ItemPacket::STACKABLE;
  const std::vector<SearchItemUnit> goods{
      {.item = {.id = 9001, .slotnum = 5, .flag = kStack, .uuid = 1}, .price = 40},  // あかい…
      {.item = {.id = 4001, .slotnum = 1, .attack = 7, .uuid = 2}, .price = 600},    // みならい…
      {.item = {.id = 4002, .slot = {8101, 0}, .slotnum = 2, .attack = 12, .uuid = 3},
       .price = 900},
      {.item = {.id = 4002, .slot = {8102, 0}, .slotnum = 2, .attack = 12, .refine = 1, .uuid = 4},
       .price = 100},
      {.avataruuid = 77, .item = {.id = 4001, .uuid = 5}, .price = 1},  // the player's own
      {.item = {.id = 999'999, .uuid = 6}, .price = 1},                 // that nobody knows
  };
  customer().part<AccountAvatars>().uuids = {77};
  // The values are places in OfferOrder::all(), so the names must keep its order. DEFENCE and STAR
  // have no case, but without them PRICE would not be 6.
  enum { NAME, ATTACK, DEFENCE, SLOTS, REFINED, STAR, PRICE };
  const struct {
    size_t order;
    bool isAscending;
    Ids uuids;
  } kCases[] = {
      {NAME, true, {1, 2, 3, 4}},     {NAME, false, {4, 3, 2, 1}},  {ATTACK, false, {4, 3, 2, 1}},
      {ATTACK, true, {2, 4, 3, 1}},   {SLOTS, false, {4, 3, 2, 1}}, {SLOTS, true, {2, 4, 3, 1}},
      {REFINED, false, {4, 3, 2, 1}}, {PRICE, true, {1, 4, 2, 3}},  {PRICE, false, {3, 2, 4, 1}},
  };
  for (const auto& [order, isAscending, uuids] : kCases) {
    auto offers = offersOf(goods);
    OfferOrder::all()[order].sort(offers, isAscending);
    Ids found;
    for (const auto& offer : offers) found.push_back(offer.item->uuid);
    EXPECT_EQ(found, uuids) << order << isAscending;
  }
}

TEST_F(Goods, costWhatTheirNumberSays) {
  const auto herbs = std::make_shared<Item>(
      ItemPacket{.id = 1, .slotnum = 7, .flag = ItemPacket::STACKABLE, .uuid = 1});
  StallPurchase dear{.item = herbs, .price = 1'000'000'000, .purse = 2'000'000'000};
  // From 1 back to all 7, which cost 7,000,000,000. The rest of 2,000,000,000 - 7,000,000,000
  // doesn't fit 32 bits.
  dear.addCount(-1);
  EXPECT_EQ(dear.count, 7) << "before the first comes the last";
  EXPECT_EQ(dear.rest(), -5'000'000'000);
  EXPECT_FALSE(dear.isPossible());
  dear.addCount(1);
  EXPECT_TRUE(dear.isPossible());

  StallPurchase afar{.item = herbs,
                     .price = 5'000,
                     .isFromAfar = true,
                     .count = 3,
                     .purse = 20'000,
                     .box = 30'000};
  // 3 x 5,000 and 10,000 for the way. The purse of 20,000 lacks 5,000, and the box of 30,000 would
  // keep 5,000.
  EXPECT_EQ(afar.cost(), 25'000);
  EXPECT_EQ(afar.rest(), -5'000);
  EXPECT_TRUE(afar.isPossible()) << "the server decides";
  afar.paysFromBox = true;
  EXPECT_EQ(afar.rest(), 5'000);
}

}  // namespace
}  // namespace morva
