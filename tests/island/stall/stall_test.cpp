// A stall as its owner rearranges it.
#include "island/stall/stall_draft.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

// Checks a stall's draft and its limits on money as plain values, without a server or a screen. A
// draft starts from the goods the server told, is changed by put and clear, and then says what the
// bag would hold or takes in a newer list through heedSales. The uuids tell stacks apart, and an
// index is the shelf times 100 plus the place. The tests of money set a global feature flag before
// each call, because the limits depend on it.
constexpr int32 kHerb = 1, kHat = 3101;

ItemPacket herbs(int32 count, int32 uuid) {
  return {.id = kHerb, .slotnum = int16(count), .flag = ItemPacket::STACKABLE, .uuid = uuid};
}
// Without the STACKABLE flag each hat fills a place of its own, whereas herbs share places by
// count.
ItemPacket hat(int32 uuid) { return {.id = kHat, .slotnum = 1, .uuid = uuid}; }

TEST(StallDraft, tellsWhatTheBagWillHold) {
  const StallGoods told{{100, herbs(5, 1), 20}, {101, hat(2), 80}};
  // Both places are full at the start. With five herbs back there are 97 + 5 = 102, more than a
  // stack of 99, so they need two places beside the hat's: three of two, hence -1. Laying out 60
  // where 5 lay leaves 97 + 5 - 60 = 42.
  const Packing bag(2, {herbs(97, 3), hat(4)});
  const struct {
    const char* what;
    void (*change)(StallDraft& draft);
    std::vector<int32> counts;  // of the herbs, and of each hat
    int32 placesLeft;
  } kCases[] = {
      {"nothing", [](StallDraft&) {}, {97, 1}, 0},
      {"goods come back", [](StallDraft& draft) { draft.clear(100); }, {102, 1}, -1},
      {"more of them lie there",
       [](StallDraft& draft) { draft.put({100, herbs(60, 1), 20}); },
       {42, 1},
       0},
      {"all that there are", [](StallDraft& draft) { draft.put({102, herbs(97, 3), 20}); }, {1}, 1},
      {"a hat for another", [](StallDraft& draft) { draft.put({101, hat(4), 80}); }, {97, 1}, 0},
      {"both hats", [](StallDraft& draft) { draft.put({105, hat(4), 80}); }, {97}, 1},
  };
  for (const auto& [what, change, counts, placesLeft] : kCases) {
    SCOPED_TRACE(what);
    // Each case gets a fresh draft, while the bag is shared: bagAfter gives a new Packing and
    // leaves its argument alone.
    StallDraft draft(told);
    change(draft);
    std::vector<int32> found;
    const Packing after = draft.bagAfter(bag);
    for (const auto& item : after.items()) found.push_back(item.GetNum());
    EXPECT_EQ(found, counts);
    EXPECT_EQ(after.placesLeft(), placesLeft);
  }
}

TEST(StallDraft, takesFromAsManyStacksAsItNeeds) {
  const Packing bag(2, {herbs(20, 1), herbs(99, 2)});
  StallDraft draft;
  // The uuid names one stack, but the count goes by kind: 20 + 99 - 30 = 89, which fit into one
  // place. The 89 laid out next use up the rest.
  draft.put({100, herbs(30, 2), 20});
  const auto left = draft.bagAfter(bag).items();
  ASSERT_EQ(left.size(), 1u);
  EXPECT_EQ(left[0].GetNum(), 89);
  draft.put({101, herbs(89, 2), 20});
  EXPECT_TRUE(draft.bagAfter(bag).items().empty());
  const StallDraft unchanged({{100, herbs(60, 3), 20}});
  // The 60 were on the stall from the start and take nothing from the bag. Its 99 + 50 fill two of
  // three places.
  EXPECT_EQ(unchanged.bagAfter({3, {herbs(99, 1), herbs(50, 2)}}).placesLeft(), 1);
}

TEST(StallDraft, keepsAShelfToItsTenPlaces) {
  // Index 112 lies beyond the ten places of shelf 1 and moves to the first free one, 102, as 100
  // and 101 are taken. On the empty shelf 2, 215 becomes 200. Moving them already counts as a
  // change.
  const StallDraft draft({{112, hat(1), 5}, {100, hat(2), 5}, {101, hat(3), 5}, {215, hat(4), 7}});
  EXPECT_TRUE(draft.isChanged());
  const auto shelf = draft.shelf(1);
  ASSERT_EQ(shelf.itemlist.array.size(), 3u);
  EXPECT_EQ(draft.at(102)->item.uuid, 1);
  EXPECT_EQ(draft.at(200)->item.uuid, 4);
  EXPECT_EQ(draft.shelf(3).itemlist.array.size(), 0u);
}

TEST(StallDraft, heedsWhatHasBeenSoldMeanwhile) {
  StallDraft draft({{100, herbs(5, 1), 20}, {101, hat(2), 80}, {102, herbs(9, 3), 20}});
  draft.put({104, herbs(5, 1), 30}), draft.clear(100);
  draft.put({102, herbs(2, 3), 20});
  draft.put({103, hat(4), 90});
  // Two of the five moved herbs are sold, so 5 - 2 = 3 remain at 104 with the new price. Of the
  // nine at 102 one is sold, but seven were on their way back to the bag, so the two laid out
  // stay.
  draft.heedSales({{100, herbs(3, 1), 20}, {102, herbs(8, 3), 20}});
  ASSERT_EQ(draft.goods().size(), 3u) << "one hat is sold, the other comes from the bag";
  EXPECT_EQ(draft.at(104)->item.GetNum(), 3);
  EXPECT_EQ(draft.at(104)->unitprice, 30);
  EXPECT_EQ(draft.at(102)->item.GetNum(), 2) << "the rest was to go back anyway";
  EXPECT_EQ(draft.at(103)->item.uuid, 4);
}

TEST(StallDraft, losesNoMoreThanWasSold) {
  const struct {
    const char* what;
    StallGoods arranged;  // in place of five herbs
    StallGoods left;
    std::vector<int32> counts;
  } kCases[] = {
      {"joined by others of the stall", {{100, herbs(10, 1), 20}}, {{100, herbs(5, 1), 20}}, {10}},
      {"joined by all of the bag", {{100, herbs(12, 3), 20}}, {{100, herbs(4, 1), 20}}, {11}},
      {"on two places",
       {{100, herbs(3, 1), 20}, {101, herbs(2, 1), 20}},
       {{100, herbs(4, 1), 20}},
       {2, 2}},
      {"the same, and all are sold", {{100, herbs(3, 1), 20}, {101, herbs(2, 1), 20}}, {}, {}},
  };
  for (const auto& [what, arranged, left, counts] : kCases) {
    // Five herbs were told in each case. If four are left, one was sold, and exactly one goes from
    // the draft: 12 become 11, and 3 and 2 become 2 and 2. If five are left, the ten stay ten.
    StallDraft draft({{100, herbs(5, 1), 20}});
    for (const auto& good : arranged) draft.put(good);
    draft.heedSales(left);
    std::vector<int32> found;
    for (const auto& good : draft.goods()) found.push_back(good.item.GetNum());
    EXPECT_EQ(found, counts) << what;
  }
}

TEST(StallDraft, isWhatTheServerHasOnceThatHasHeardOfIt) {
  StallDraft draft({{100, herbs(5, 1), 20}});
  draft.clear(100), draft.put({104, herbs(5, 1), 20});
  // The list already shows the herbs at 104, with a new uuid and one fewer. The draft must take
  // this as its own move having arrived, or it would count all five as sold and send the move
  // again.
  draft.heedSales({{104, herbs(4, 7), 20}});
  ASSERT_TRUE(draft.at(104)) << "moved there, not sold";
  EXPECT_EQ(draft.at(104)->item.uuid, 7);
  EXPECT_FALSE(draft.isChanged());
}

TEST(Stall, holdsOnlySoMuchMoney) {
  const struct {
    int32 holdsMore;
    int64 takings;
    int32 price, count;
    bool isTooDear;
  } kCases[] = {
      {0, 0, 100'000'000, 10, false},
      {0, 0, 100'000'001, 1, true},
      {0, 999'999'900, 100, 99, false},
      {0, 1'000'000'000, 100, 1, true},
      {0, 0, 100, 0, false},  // nothing is left of what a server still lists
      {1, 0, INT32_MAX - 10'000, 4, false},
      {1, 0, INT32_MAX, 1, true},
      {1, 9'999'999'999, 1, 99, true},
  };
  // Without the flag a single price may reach 100,000,000. Ten at that price pass although the hat
  // brings the sum to 1,000,000,100, but once the takings are 1,000,000,000 even one herb at 100
  // is too dear.
  for (const auto& [holdsMore, takings, price, count, tooDear] : kCases) {
    featureConfig().isUseIslandVendorMoreMoney = holdsMore;
    EXPECT_EQ(isTooDear({100, herbs(count, 1), price}, {{101, hat(2), 100}}, takings), tooDear)
        << price << " for each of " << count;
  }
}

TEST(Stall, hasRoomForItsHighestPrice) {
  const struct {
    int32 holdsMore;
    int64 takings;
    int32 count, highest;
  } kCases[] = {
      {0, 0, 1, 100'000'000},
      // As many are worth all that the stall holds
      {0, 0, 99, 10'101'009},
      {0, 999'999'000, 9, 100},
      {0, 999'999'900, 1, 0},
      {1, 0, 4, INT32_MAX - 10'000},
      {1, 0, 10, 999'999'990},
  };
  // The highest price is what still fits, divided by the count and rounded down. For 99 herbs that
  // is (1,000,000,000 - 100 for the hat) / 99 = 10,101,009. A limit on the single price applies as
  // well, as the cases with 1 and 4 herbs show.
  for (const auto& [holdsMore, takings, count, highest] : kCases) {
    featureConfig().isUseIslandVendorMoreMoney = holdsMore;
    EXPECT_EQ(highestPrice(count, {{101, hat(2), 100}}, takings), highest) << count;
  }
}

}  // namespace
}  // namespace morva
