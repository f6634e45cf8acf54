// Money on the islands: typed, and kept in a box.
#include "net/packets/money.h"

#include "island/money/amount_pad.h"
#include "island/money/money_box.h"
#include "island/money/window_island_rezuv_box.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/money_box.h"
#include "tests/on_island.h"
#include "text/amounts.h"

namespace morva {
namespace {

/// Digits, and m and o for ten thousand and a hundred million, d for delete, a for all, c for
/// clear.
void type(AmountPad& pad, std::string_view keys) {
  // Whatever is not one of the letters is taken for a digit, so keys may hold nothing else.
  for (char key : keys) switch (key) {
      case 'm':
        pad.pressTenThousand();
        break;
      case 'o':
        pad.pressHundredMillion();
        break;
      case 'd':
        pad.pressDelete();
        break;
      case 'a':
        pad.pressAll();
        break;
      case 'c':
        pad.clear();
        break;
      default:
        pad.pressDigit(key - '0');
    }
}

// Digits after a unit fill its zeros: 2o5m7 is 200,000,000 + 50,000 + 7. Delete takes back a unit
// as a whole, so 5md is 5, and a unit on nothing stays 0. What goes beyond the most becomes the
// most, as 150 up to 100 does, and even twenty nines must not overflow.
TEST(AmountPad, makesAnAmountOfItsKeys) {
  constexpr int64 kMuch = 30'000'000'000;
  const struct {
    const char* keys;
    int64 most, amount;
    bool hasUnits = false;
  } kCases[] = {
      {"60", 100, 60},
      {"150", 100, 100},
      {"0", kMuch, 0},
      {"5m", kMuch, 50'000, true},
      {"5m12345", kMuch, 512'345, true},
      {"3m0", kMuch, 300'000, true},
      {"2o5m7", kMuch, 200'050'007, true},
      {"5mm", kMuch, 50'000, true},
      {"om", kMuch, 0},
      {"5md", kMuch, 5},
      {"2od", kMuch, 2},
      {"12d", kMuch, 1},
      {"5m", 40'000, 40'000},
      {"9o99999", kMuch, 900'099'999, true},
      {"a", kMuch, kMuch},
      {"5ma", 123'456'789, 123'456'789, true},
      {"5mc", kMuch, 0},
      {"99999999999999999999", INT64_MAX, INT64_MAX},
      {"9o9999999999999999999999", INT64_MAX, INT64_MAX, true},
      {"7", 0, 0},
  };
  for (const auto& [keys, most, amount, hasUnits] : kCases) {
    AmountPad pad(0, most);
    type(pad, keys);
    EXPECT_EQ(pad.amount(), amount) << keys << " up to " << most;
    EXPECT_EQ(pad.hasUnits(), hasUnits) << keys;
  }
}

// Units step by four digits: 1,234,567,890 is 12 times a hundred million, 3456 times ten thousand,
// and 7890. Commas are used below ten thousand.
TEST(Amounts, areReadInUnitsFromTenThousandOn) {
  EXPECT_EQ(amountText(0), "0");
  EXPECT_EQ(amountText(9'999), "9,999");
  EXPECT_EQ(amountText(10'000), "1万");
  EXPECT_EQ(amountText(1'234'567'890), "12億3456万7890");
}

// A ticket is worth 1,000,000,000. A NORMAL box loses 1,000,000 more for each one made and gets
// 1,000,000 less for each one returned: 2,000,000,000 pay for one ticket at 1,001,000,000 and
// leave 999,000,000. A GOLD box has no commission. The purse ends at INT32_MAX, so of five tickets
// two fit.
TEST(MoneyBox, tellsWhatItsTicketsCost) {
  // Each value is the place of its conversion in MoneyConversion::all() and must keep that order.
  enum Way { BOX_TO_TICKETS, PURSE_TO_TICKETS, TICKETS_TO_BOX, TICKETS_TO_PURSE };
  constexpr int64 kBillion = 1'000'000'000;
  const struct {
    const char* what;
    Way way;
    MoneyBox box;
    int32 most;
    int64 result;  // of all of them
  } kCases[] = {
      {"with commission", BOX_TO_TICKETS, {MoneyBox::NORMAL, 2'002'000'000, 2}, 2, 0},
      {"too little for it", BOX_TO_TICKETS, {MoneyBox::NORMAL, 2 * kBillion, 2}, 1, 999'000'000},
      {"without", BOX_TO_TICKETS, {MoneyBox::GOLD, 2 * kBillion, 2}, 2, 0},
      {"out of the purse", PURSE_TO_TICKETS, {MoneyBox::GOLD, 0, 0, 1'500'000'000}, 1, 500'000'000},
      {"back into the box", TICKETS_TO_BOX, {MoneyBox::NORMAL, 0, 9, 0, 3}, 3, 2'997'000'000},
      {"a full box", TICKETS_TO_BOX, {MoneyBox::GOLD, kBillion, 0, 0, 3}, 0, kBillion},
      {"into the purse", TICKETS_TO_PURSE, {MoneyBox::GOLD, 0, 0, 0, 5}, 2, 2 * kBillion},
      {"a full purse", TICKETS_TO_PURSE, {MoneyBox::GOLD, 0, 0, INT32_MAX, 5}, 0, INT32_MAX},
  };
  for (const auto& [what, way, box, most, result] : kCases) {
    const auto& conversion = MoneyConversion::all()[way];
    EXPECT_EQ(conversion.most(box), most) << what;
    EXPECT_EQ(conversion.result(box, most), result) << what;
  }
  // Either side may have plenty, but what counts is the room on the other: a full purse takes
  // nothing out of the box, and this box takes nothing in.
  const MoneyBox full{.balance = kBillion, .purse = INT32_MAX};
  EXPECT_EQ(full.mostDeposit(), 0);
  EXPECT_EQ(full.mostWithdrawal(), 0);
}

TEST_F(OnIsland, makesOneTicketThoughItComesLate) {
  travel();
  world.islands.tell("Mira",
                     [](sample::Person& mira) { sample::payFromPurse(mira, 2'100'000'000); });
  CreateWindow<WindowIslandRezuvBox>({});
  ASSERT_TRUE(until([] { return sees("億"); }));
  world.islands.mishap(PI_ExchangeRezuvToMoneyTicket, sample::Mishap::Late);
  tap("create", "所持金で払う", "enter", "はい");
  ASSERT_TRUE(isLetGoOn());
  for (const char* deed : {"create", "pickUp"}) {
    // The same sentence is expected for both deeds, so each looks only at what was logged after
    // its own tap.
    const size_t before = textLog().GetLogList().size();
    tap(deed);
    EXPECT_TRUE(until([=] { return isLogged("前の結果を待っています", before); }, 5)) << deed;
  }
}

/// However slow the line is.
TEST_F(OnIsland, offersOnlyWhatIsStillInTheBox) {
  constexpr int32 kAll = 1'500'000'000;
  travel();
  // With a slow line the second withdrawal is asked for while the first may still be on its way.
  world.obey("lag 0.3");
  CreateWindow<WindowIslandRezuvBox>({});
  const int32 purse = money();
  // First 5 x 10,000, then all. The second amount must be 1,499,950,000, so that both together
  // make what was in the box.
  tap("pickUp", "5", "tenThousand", "determine", "pickUp", "all", "determine");
  EXPECT_TRUE(until([=] { return money() == purse + kAll; }, 5));

  // From here on the box's balance is never told when asked for. The answer to the deposit itself
  // must be enough to know what can be taken out again.
  world.islands.mishap(PI_GetDepositMoneyInfo, sample::Mishap::Silence);
  tap("deposit", "all", "determine");
  ASSERT_TRUE(until([=] { return money() < purse + kAll; }, 5));
  tap("pickUp", "all", "determine");
  EXPECT_TRUE(until([=] { return money() == purse + kAll; }, 5)) << "one answer is enough";
}

}  // namespace
}  // namespace morva
