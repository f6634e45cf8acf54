// What players sell on their islands, and buy on others'.
#include "net/requests/stall.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/stalls.h"
#include "sampleworld/world/status.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/stall.h"
#include "state/status.h"
#include "tests/scenes/on_island.h"

namespace morva {
namespace {

constexpr int32 kNils = 2105;

struct AtStall : OnIsland {
  void SetUp() override { travel(); }
  static Stalls& stalls() { return customer().part<Stalls>(); }
  template <class Do>
  void onServer(Do act) {
    ASSERT_TRUE(world.islands.tell("Mira", act));
  }
  /// As 0 to 255; -1 is none.
  int32 resultOf(StallAnswer question) {
    const auto answer = result(std::move(question));
    return answer ? uint8(answer->result) : -1;
  }
};

TEST_F(AtStall, goodsBecomeMoneyOnceSomebodyHasBoughtThem) {
  constexpr int32 kHerb = 1;
  ASSERT_TRUE(result(RequestOwnStall({})));
  const auto herbs = *std::ranges::find(customer().part<ItemBag>().items, kHerb, &ItemPacket::id);
  ItemUnitPacket good{102, herbs, 20};
  good.item.slotnum = 3;
  ASSERT_EQ(resultOf(SendShelf({1, {{good}}}, {})), 0);
  ASSERT_EQ(stalls().goods->size(), 1u);
  EXPECT_TRUE(until([&] { return inBag(kHerb) == herbs.slotnum - 3; }));

  onServer([](auto& mira) { sample::stallOf(mira).takings = 40; });
  const int32 purse = customer().part<PlayerStatus>().status.bMoney;
  ASSERT_EQ(resultOf(RequestTakings({})), 0);
  EXPECT_EQ(stalls().keeping->takings, 0);
  EXPECT_TRUE(until([&] { return customer().part<PlayerStatus>().status.bMoney == purse + 40; }));

  ASSERT_EQ(resultOf(SendShelf({1}, {})), 0);
  EXPECT_TRUE(stalls().goods->empty());
  EXPECT_TRUE(until([&] { return inBag(kHerb) == herbs.slotnum; }));
}

TEST_F(AtStall, oneFindsGoodsAndBuysThemFromAfar) {
  constexpr int32 kOrange = 9521, kCrysta = 8101;
  const auto found = result(SearchStalls(ItemIdArray{{kOrange, kCrysta}}, {}));
  ASSERT_TRUE(found && found->list.array.size() == 2);
  EXPECT_EQ(result(SearchStalls(VendorSearchPacket{"オレ"}, {}))->list.array.size(), 1u);
  EXPECT_EQ(result(SearchStalls(VendorSearchPacket{"x"}, {}))->result.result, SHORT_WORD);

  const auto offered = result(RequestStallGoods(kNils, {}))->itemlist.array;
  ASSERT_EQ(offered.size(), 5u);
  EXPECT_FALSE(result(RequestStallWords(kNils, {}))->dialog_welcome.empty());
  const struct {
    const char* what;
    size_t good;
    int32 priceChange;
    bool paysFromBox;
    int32 result;
  } kCases[] = {
      {"oranges", 0, 0, true, 0},
      {"at another price", 0, 1, false, SOLD_OUT},
      {"too dear for the purse", 4, 0, false, NO_MONEY},
      {"with the money in the box", 4, 0, true, 0},
  };
  for (const auto& [what, good, priceChange, paysFromBox, result] : kCases) {
    const auto& [index, item, price] = offered[good];
    const int32 before = inBag(item.id);
    EXPECT_EQ(resultOf(RequestRemotePurchase({{kNils, 0, index, 1}, price + priceChange, item},
                                             paysFromBox, {})),
              result)
        << what;
    EXPECT_TRUE(until([&] { return inBag(item.id) == before + (result == 0); })) << what;
  }
}

}  // namespace
}  // namespace morva
