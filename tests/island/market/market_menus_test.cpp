// Players buy from each other: on the spot, and what a search on all stalls found.
#include "foundation/lifetimes.h"
#include "island/market/window_island_vendor_search.h"
#include "island/things/use_thing.h"
#include "sampleworld/world/stalls.h"
#include "sampleworld/world/status.h"
#include "script/engine/script_manager.h"
#include "state/customer.h"
#include "state/island.h"
#include "tests/on_island.h"
#include "text/amounts.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

using namespace NativeConnection;
using sample::Mishap;

// Plays a shopper by taps and typed words against a sample server, and compares what the windows
// say with what bag and purse hold afterwards. A test first brings the player in, often sets a
// mishap on the one message it is about, and taps its way to a search or a purchase. Putting the
// mishap back to None later lets a held answer arrive, so the order of mishap, tap and release is
// what is being tested. Prices and goods are changed on the server behind the client's back, while
// the open window still shows the old ones.
constexpr int32 kNils = 2105, kPotion = 9001, kOrange = 9521;
constexpr int32 kPotions = 101;  // where they lie on his stall

// Steps that the tests share. They work on the server's stall of kNils and on the search window,
// and do not wait for an answer themselves, so the caller has to.
struct Market : OnIsland {
  void setPrice(int32 price) {
    // Changes the server's stall alone, so a window that is already open keeps the price it was
    // told. The result of find is used unchecked: the stall must still have goods at kPotions.
    world.islands.change([&](sample::GameServer& islands) {
      sample::stallOf(*islands.findAnywhere(kNils)).find(kPotions)->unitprice = price;
    });
  }
  void look(const std::string& word) {
    CreateWindow<WindowIslandVendorSearch>({});
    tap("word");
    driver.type(word);
    tap("search");
  }
  /// Out of the box.
  void buyPotion(Mishap mishap) {
    look("あかいぽー");
    // The tap on "other" switches to the box, which is why the mishap is set on the deposit
    // message. It is set just before the last tap, so that the search before it is answered as
    // usual.
    tap("赤いポーション", "buy", "other");
    world.islands.mishap(PI_VendorItemBuyRemoteDeposit, mishap);
    tap("buy");
  }
};

// The price is seen at 45, then set to what the case says before the player agrees. At 46 the
// server must refuse, since the player agreed to 45.
TEST_F(Market, sellsFromAfarAtThePriceThatWasSeen) {
  travel();
  const struct {
    const char* what;
    int32 price;  // by then
    Mishap mishap;
    const char* outcome;
    int32 bought;
  } kCases[] = {
      {"all is well", 45, Mishap::None, "買いました。", 1},
      {"dearer now", 46, Mishap::None, "買えませんでした", 0},
      {"refused", 45, Mishap::Refused, "買えませんでした", 0},
      {"no answer", 45, Mishap::Silence, nullptr, 0},
  };
  for (const auto& [what, price, mishap, outcome, bought] : kCases) {
    SCOPED_TRACE(what);
    // Taken anew in each case, because the first one leaves a potion more in the bag.
    const int32 had = inBag(kPotion), purse = money();
    // Back to 45 before the search, as the case before may have left 46.
    setPrice(45);
    look("あかいぽー");
    tap("赤いポーション", "buy");
    ASSERT_TRUE(shows("貯金箱で払う", 5));
    tap("other");
    // One potion for 45 and 10,000 more for buying from afar.
    EXPECT_TRUE(shows("10,045s", 1));
    setPrice(price);
    world.islands.mishap(PI_VendorItemBuyRemoteDeposit, mishap);
    tap("buy");
    // Without an answer there is no outcome to read, so that case checks that the player is let go
    // on instead.
    ASSERT_TRUE(outcome ? shows(outcome, 20) : isLetGoOn());
    EXPECT_TRUE(until([&] { return inBag(kPotion) == had + bought; }, 5));
    // The box pays, so the purse stays the same even when the potion is bought.
    EXPECT_EQ(money(), purse);
    // Clears the windows of this case, since look() creates a new one for the next.
    UIHierarchyManager::Instance()->AllSubHierarchy();
  }
}

/// The purse and the box are asked for in different ways.
TEST_F(Market, waitsForTheLastPurchaseWhoeverPaysForTheNext) {
  travel();
  // Two potions cost 2 x 45 + 10,000 = 10,090 from afar, so 50,000 would pay for a second purchase
  // too. It must be the wait that prevents it, not an empty purse.
  world.islands.tell("Mira",
                     [](auto& mira) { mira.template part<sample::Purse>().coins = 50'000; });
  const int32 had = inBag(kPotion);
  world.islands.mishap(PI_VendorItemBuyRemote, Mishap::Late);
  look("あかいぽー");
  // The first "buy" opens the question with one potion chosen, "plus" makes it two, and the second
  // "buy" agrees.
  tap("赤いポーション", "buy", "plus", "buy");
  ASSERT_TRUE(isLetGoOn());
  tap("buy");
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5));
  world.islands.mishap(PI_VendorItemBuyRemote, Mishap::None);
  EXPECT_TRUE(until([=] { return inBag(kPotion) > had; }, 5));
  // Time for a second purchase to show, if one had been sent. The count after it must be the two
  // of the first purchase.
  frames(60);
  EXPECT_EQ(inBag(kPotion), had + 2);
  EXPECT_TRUE(sees(priceText(money()))) << "what is left";
}

/// It may have been made. Whoever doesn't know would pay twice.
TEST_F(Market, saysWhereAPurchaseShowsWhoseAnswerWasLost) {
  travel();
  const int32 had = inBag(kPotion);
  const ExpectError lost("connection lost");
  // The server makes the purchase although its answer is lost with the connection, as the count at
  // the end shows.
  buyPotion(Mishap::Cut);
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until(isThere));
  EXPECT_TRUE(until([] { return isLogged("持ち物でお確かめください"); }, 10));
  EXPECT_EQ(inBag(kPotion), had + 1);
}

/// The log was to tell it.
TEST_F(Market, saysSoToWhoHasGoneOn) {
  travel();
  const ExpectError lost("connection lost");
  buyPotion(Mishap::Silence);
  ASSERT_TRUE(isLetGoOn());
  // Closing and opening the server forces a new connection while the purchase is still unanswered.
  // The hint to look into the bag has to come after that, in the new log.
  world.islands.close(), world.islands.open();
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until(isThere));
  EXPECT_TRUE(until([] { return isLogged("持ち物でお確かめください"); }, 10));
}

// Here the way back leads through the title and a new login, so the client must remember the
// unanswered purchase beyond both.
TEST_F(Market, saysSoThoughTheWayBackLedOverTheTitle) {
  travel();
  const ExpectError lost("connection");
  buyPotion(Mishap::Silence);
  ASSERT_TRUE(isLetGoOn());
  world.obey("close");
  ASSERT_TRUE(reaches("Title", 90));
  world.obey("mend");
  oneLogin.end();  // the player chooses whom to play
  travel();
  EXPECT_TRUE(until([] { return isLogged("持ち物でお確かめください"); }, 10));
}

TEST_F(Market, isSearchedAgainForWhatWasFound) {
  travel();
  look("あかい ぽーしょん ");
  ASSERT_TRUE(shows("残り5個", 5));
  // Another word stands in the field now, but nobody has searched for it. Coming back from an
  // offer must repeat the search for the old words, or the list would end in the notice that there
  // is no such item.
  tap("word");
  driver.type("x");
  tap("赤いポーション", "back");
  EXPECT_FALSE(shows("そのようなアイテムはありません。", 2));
  EXPECT_TRUE(sees("残り5個"));
}

TEST_F(Market, forgetsASearchOnceAnotherHasBegun) {
  travel();
  // Holds the answer to the first search until the second one has ended with its notice. The late
  // offers belong to words that are no longer asked for and must not fill the list.
  world.islands.mishap(PI_VendorSearchIdArrayLimit, Mishap::Late);
  look("あかいぽー");
  tap("word");
  driver.type("そんなものはない");
  tap("search", "OK");
  world.islands.mishap(PI_VendorSearchIdArrayLimit, Mishap::None);
  EXPECT_FALSE(shows("残り5個", 2));
}

TEST_F(Market, showsWhatComesFirstInAnotherOrder) {
  constexpr int32 kMore = 1'000;
  travel();
  world.islands.change([](sample::GameServer& islands) {
    auto& stall = sample::stallOf(*islands.findAnywhere(kNils));
    for (int16 place = 200; place < 220; ++place) {
      // A copy for each turn, since push_back may move the goods to which find has pointed.
      ItemUnitPacket potions = *stall.find(kPotions);
      // Places 200 to 219 at 1,200 to 1,219 each, so the potions at 45 stay the cheapest and no
      // place is taken twice.
      potions.vendorindex = place, potions.unitprice = kMore + place;
      stall.goods.push_back(potions);
    }
  });
  look("あかいぽーしょん");
  ASSERT_TRUE(shows(priceText(kMore + 200), 5));
  const Vector2 list = driver.find("list").area.center();
  driver.drag(list, list - Vector2{0, 300});
  // The cheapest offer must be out of sight first, or the check after sorting would prove nothing.
  // Sorting by price has to bring the list back to its top as well.
  ASSERT_FALSE(sees("45s"));
  tap("値段↑");
  EXPECT_TRUE(sees("45s"));
}

TEST_F(Market, sellsToWhoStandsBeforeTheStall) {
  travel();
  ASSERT_EQ(result(islandLogin({.avatar = kNils, .mode = LOGIN_MODE_INVIT, .customer = kNils}, {})),
            Passage::Granted);
  ASSERT_TRUE(
      until([] { return customer().part<IslandState>().owner.avatar == kNils && isThere(); }));
  const int32 had = inBag(kOrange), purse = money();
  useThing(standing(IslandObject::SELLER));
  ASSERT_TRUE(shows("浜辺のお店へようこそ！", 5));
  // One less than the first is the last: "minus" goes from 1 to 12, and 12 x 30 makes 360.
  tap("next", "オレンジ", "buy", "minus");
  EXPECT_TRUE(shows("12 / 12", 1));
  EXPECT_TRUE(shows("360s", 1));
  // From 12 on to 1, 2 and 3. Three oranges cost 90, and before the stall nothing is added for the
  // way.
  tap("plus", "plus", "plus");
  tap("buy");
  ASSERT_TRUE(shows("ありがとうございます！", 5));
  EXPECT_TRUE(until([&] { return inBag(kOrange) == had + 3 && money() == purse - 90; }, 5));
  tap("OK");
  ASSERT_TRUE(shows("残り9個", 5));
  tap("buy");
  EXPECT_TRUE(shows("1 / 9", 5)) << "they are still chosen";
  driver.back();

  // Takes the potions off the stall on the server while the client still lists them. The purchase
  // must end as sold out, and the list must lose them after that.
  world.islands.change([](sample::GameServer& islands) {
    std::erase_if(sample::stallOf(*islands.findAnywhere(kNils)).goods,
                  [](const auto& good) { return good.vendorindex == kPotions; });
  });
  tap("赤いポーション", "buy", "buy");
  ASSERT_TRUE(shows("売り切れです。", 5));
  tap("OK");
  EXPECT_TRUE(until([] { return !sees("赤いポーション"); }, 5)) << "others were faster";
  tap("leave");
  EXPECT_TRUE(shows("まいどあり。", 5));
  tap("next");
  EXPECT_TRUE(until([] { return !sees("まいどあり。"); }, 5));
}

/// A late answer has the stall told anew, and the server takes that for seen. Who wants more then
/// is asked as soon as the price is there.
TEST_F(Market, sellsAtNoPriceThatCameWhileThePlayerWasAsked) {
  travel();
  ASSERT_EQ(result(islandLogin({.avatar = kNils, .mode = LOGIN_MODE_INVIT, .customer = kNils}, {})),
            Passage::Granted);
  ASSERT_TRUE(
      until([] { return customer().part<IslandState>().owner.avatar == kNils && isThere(); }));
  useThing(standing(IslandObject::SELLER));
  ASSERT_TRUE(shows("浜辺のお店へようこそ！", 5));
  world.islands.mishap(PI_VendorItemBuy, Mishap::Late);
  tap("next", "オレンジ", "buy", "buy");
  ASSERT_TRUE(isLetGoOn());
  tap("赤いポーション");
  setPrice(46);
  const int32 oranges = inBag(kOrange);
  // Set before the purchase is answered, because that answer makes the client ask for the shelf
  // again, and it is this new list that has to be late.
  world.islands.mishap(PI_VendorOtherShelfList, Mishap::Late);
  world.islands.mishap(PI_VendorItemBuy, Mishap::None);
  ASSERT_TRUE(until([=] { return inBag(kOrange) > oranges; }, 5));
  tap("buy");
  // The old price may no longer be offered and the new one isn't known, so no question opens yet.
  // The tap is kept: once the list is there, the question opens without another one, at 46.
  EXPECT_FALSE(shows("合計", 1));
  world.islands.mishap(PI_VendorOtherShelfList, Mishap::None);
  ASSERT_TRUE(shows("合計", 5));
  EXPECT_TRUE(sees("46s") && !sees("45s"));
  EXPECT_FALSE(isLogged("前の結果を待っています"));
}

/// They wished for one each time, and the first came late.
TEST_F(Market, sellsOnceThoughItIsPaidWhileThePlayerIsAskedAgain) {
  travel();
  world.islands.tell("Mira",
                     [](auto& mira) { mira.template part<sample::Purse>().coins = 50'000; });
  const int32 had = inBag(kPotion);
  for (const bool isAfar : {true, false}) {
    SCOPED_TRACE(isAfar);
    // From afar and before the stall a purchase goes out as different messages, so the mishap and
    // the count must follow the way that is tested.
    const auto id = isAfar ? PI_VendorItemBuyRemote : PI_VendorItemBuy;
    if (isAfar) {
      look("あかいぽー");
      tap("赤いポーション");
    } else {
      UIHierarchyManager::Instance()->AllSubHierarchy();
      ASSERT_EQ(
          result(islandLogin({.avatar = kNils, .mode = LOGIN_MODE_INVIT, .customer = kNils}, {})),
          Passage::Granted);
      ASSERT_TRUE(
          until([] { return customer().part<IslandState>().owner.avatar == kNils && isThere(); }));
      slow = 0;  // the log has begun anew
      useThing(standing(IslandObject::SELLER));
      tap("next", "赤いポーション");
    }
    const int32 before = inBag(kPotion);
    world.islands.mishap(id, Mishap::Late);
    tap("buy", "buy");
    ASSERT_TRUE(isLetGoOn());
    frames(10);
    // Forgets that the server has heard the first purchase. What is counted at the end is then a
    // second one, of which there must be none.
    world.islands.takeHeard();
    tap("buy"), frames(10);
    EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5));
    world.islands.mishap(id, Mishap::None);
    ASSERT_TRUE(until([=] { return inBag(kPotion) > before; }, 5));
    frames(30);
    EXPECT_EQ(std::ranges::count(world.islands.takeHeard(), id), 0);
  }
  // One from afar and one before the stall, though "buy" was tapped again both times.
  EXPECT_EQ(inBag(kPotion), had + 2);
}

/// From the field, by way of the islands' server.
TEST_F(Market, leadsToItsStalls) {
  for (const bool isLetIn : {true, false}) {
    SCOPED_TRACE(isLetIn);
    enter("Mira");
    // A refused login must leave the player with a menu that still works, from which the stalls
    // can be searched again.
    world.islands.mishap(PI_IslandLogin, isLetIn ? Mishap::None : Mishap::Refused);
    ScriptManager::Instance()->script().window.open(TYPE_STALL_SEARCH);
    tap("新しい順", "品ぞろえ");
    ASSERT_TRUE(shows("オレンジ", 5));
    tap("アイランドへ行く", "はい");
    if (isLetIn) {
      ASSERT_TRUE(until(isThere, 90));
      EXPECT_EQ(customer().part<IslandState>().owner.avatar, kNils);
    } else {
      EXPECT_TRUE(shows("アイランドに入れませんでした", 90));
      tap("OK");
      EXPECT_TRUE(shows("自分のアイランド", 5)) << "there are other ways to go";
      tap("露店を探す", "新しい順", "品ぞろえ");
      EXPECT_TRUE(shows("オレンジ", 5)) << "where there is neither bag nor player";
    }
  }
}

}  // namespace
}  // namespace morva
