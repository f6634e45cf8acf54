// What the buttons of a shop's rows do to the counts.
#include "features/guild_shop/guild_shop.h"
#include "features/shop/basket.h"
#include "state/bag.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

/// A potion that is sold for `price`, or a hat.
Ware ware(int32 price, int32 held = 0, int32 type = ItemDB::TYPE_HEAL) {
  // Counts up over all calls, so that two wares in one basket have different ids.
  static int32 id = 0;
  auto kind = std::make_shared<ItemDB>();
  kind->id = ++id, kind->type = type;
  Ware made{std::make_shared<Item>(kind), price, held};
  // The item carries the held amount as well, because bagWith puts a copy of this item into the
  // bag.
  made.item->slotnum = int16(held);
  return made;
}

/// "+" and "-", "<" and ">" for the least and the most.
template <class SomeBasket>
void press(SomeBasket& basket, size_t row, std::string_view buttons) {
  // Any character besides the first three presses Max, so a typing error here goes unnoticed.
  for (char button : buttons)
    basket.press(basket.wares[row], button == '+'   ? Press::Plus
                                    : button == '-' ? Press::Minus
                                    : button == '<' ? Press::Min
                                                    : Press::Max);
}

/// With so many free places beside what it holds of the ware.
Packing bagWith(int32 places, const Ware& ware) {
  // The places that the ware itself fills are added, so that `places` really stay free. For 120
  // held and 0 free that makes 2, for stacks of 99 and 21.
  if (ware.held == 0) return {places, {}};
  return {places + ItemBag::places(ware.held), {*ware.item}};
}

// The flag is shared by the whole process, so it is put back after each test, even after one that
// failed.
struct ShopCounts : testing::Test {
  ~ShopCounts() override { featureConfig().isUseShopUpperLimitRelease = 0; }
};

TEST_F(ShopCounts, fitTheBagAndThePurse) {
  // A stack holds 99, so 40 held pieces leave room for 59 without a free place. A purse of 1000
  // pays 3 pieces at 300, as a fourth would make 1200. Once released, 2 places take 2 * 99 = 198,
  // but 11 places stop at 990 and not at 1089.
  const struct {
    const char* about;
    bool isReleased;
    int32 places, purse;
    Ware ware;
    const char* buttons;
    int32 count;
  } cases[] = {
      {"a stack with room", false, 0, 9999, ware(1, 40), ">", 59},
      {"the first limit stops", false, 0, 9999, ware(1, 40), ">+", 59},
      {"the second one begins anew", false, 0, 9999, ware(1, 40), ">++", 0},
      {"one place", false, 1, 9999, ware(1), ">", 99},
      {"no place", false, 0, 9999, ware(1), ">+", 0},
      {"for the money", false, 5, 1000, ware(300), ">", 3},
      {"backwards from nothing", false, 5, 1000, ware(300), "-", 3},
      {"one more than can be paid", false, 5, 1000, ware(300), ">+", 0},
      {"down again", false, 5, 1000, ware(300), ">-<", 0},
      {"released", true, 11, 99999, ware(1), ">", 990},
      {"released with two places", true, 2, 99999, ware(1), ">", 198},
      {"a hat", false, 5, 9999, ware(1, 0, ItemDB::TYPE_APPEND), "+", 1},
      {"no second hat", false, 5, 9999, ware(1, 0, ItemDB::TYPE_APPEND), "++", 0},
      {"a gift", false, 5, 9999, ware(0), ">+", 0},
  };
  for (const auto& [about, isReleased, places, purse, ware, buttons, count] : cases) {
    featureConfig().isUseShopUpperLimitRelease = isReleased;
    BuyBasket basket{{{ware}, bagWith(places, ware), purse}};
    press(basket, 0, buttons);
    EXPECT_EQ(basket.wares[0].count, count) << about;
  }
}

TEST_F(ShopCounts, leaveRoomForEachOther) {
  // The purse could pay for both rows, so the single free place is what they compete for.
  BuyBasket basket{{{ware(1), ware(1)}, {1, {}}, 9999}};
  press(basket, 0, ">");
  press(basket, 1, "+");
  EXPECT_EQ(basket.wares[1].count, 0);
  press(basket, 0, "<");
  press(basket, 1, "+");
  EXPECT_EQ(basket.wares[1].count, 1);
}

TEST_F(ShopCounts, canBeTyped) {
  featureConfig().isUseShopUpperLimitRelease = 1;
  // 500 pays 250 pieces at 2, and 3 places would hold 297, so the money is the limit. Typing 251
  // therefore gives 0 and not the nearest possible count, while typing 40 twice leaves 40.
  BuyBasket basket{{{ware(2), ware(2)}, {3, {}}, 500}};
  const struct {
    int32 typed, count;
  } cases[] = {{40, 40}, {40, 40}, {250, 250}, {251, 0}, {7, 7}};
  for (const auto& [typed, count] : cases) {
    basket.type(basket.wares[0], typed);
    EXPECT_EQ(basket.wares[0].count, count) << typed;
  }
  basket.type(basket.wares[1], 7);
  EXPECT_EQ(basket.wares[1].count, 7) << "the same number in another row";
}

TEST_F(ShopCounts, sellWhatThePurseCanTake) {
  // The purse can't grow beyond INT32_MAX, 2147483647. That leaves 3647, which is enough for 36
  // pieces at 100 though 50 are held; one more press of "+" goes round to 0.
  SellBasket basket{{{ware(100, 50)}, {}, 2147480000}};
  press(basket, 0, ">");
  EXPECT_EQ(basket.wares[0].count, 36);
  press(basket, 0, "+");
  EXPECT_EQ(basket.wares[0].count, 0);
  basket.purse = 0;
  press(basket, 0, "-");
  EXPECT_EQ(basket.wares[0].count, 50);
  press(basket, 0, "+");
  EXPECT_EQ(basket.wares[0].count, 0);

  // The first row already brings 50 * 100 = 5000, so once the purse is full the room for money is
  // below zero. A price of 0 must get past that.
  SellBasket full{{{ware(100, 50), ware(0, 3)}, {}, 0}};
  press(full, 0, ">");
  full.purse = INT32_MAX;  // somebody has paid the player meanwhile
  press(full, 1, ">");
  EXPECT_EQ(full.wares[1].count, 3) << "what is worth nothing always fits";
}

TEST_F(ShopCounts, fitTheGuildPoints) {
  const std::string noRoom = "shop_cant_have", noPoints = "guildshop_not_enough_point";
  // Pressing Plus at the limit goes round to 0 silently; a message comes when not even one piece
  // is possible. 120 held pieces fill two places, which leaves 2 * 99 - 120 = 78.
  const struct {
    int32 places, points;
    Ware ware;
    Press press;
    int32 before, count;
    std::string told;
  } cases[] = {
      {5, 100, ware(30), Press::Max, 0, 3, ""},
      {5, 100, ware(30), Press::Plus, 3, 0, ""},
      {5, 100, ware(30), Press::Minus, 0, 3, ""},
      {5, 20, ware(30), Press::Plus, 0, 0, noPoints},
      {0, 999, ware(1, 120), Press::Max, 0, 78, ""},
      {0, 999, ware(1), Press::Plus, 0, 0, noRoom},
      {5, 100, ware(40, 0, ItemDB::TYPE_APPEND), Press::Max, 0, 2, ""},
  };
  for (const auto& [places, points, ware, press, before, count, told] : cases) {
    PointBasket basket{{{ware}, bagWith(places, ware), points}};
    basket.wares[0].count = before;
    // Null means that there is nothing to tell, hence the check before the comparison.
    const char* said = basket.press(basket.wares[0], press);
    EXPECT_EQ(basket.wares[0].count, count) << ware.price << " of " << points;
    EXPECT_EQ(said ? said : "", told);
  }
  PointBasket basket{{{ware(30)}, {5, {}}, 100}};
  basket.type(basket.wares[0], 4);
  EXPECT_EQ(basket.wares[0].count, 0) << "that would be too much";
  basket.type(basket.wares[0], 3);
  EXPECT_EQ(basket.wares[0].count, 3);
}

}  // namespace
}  // namespace morva
