// What players sell on their islands, and buy on others'.
#include "bridge/connection.h"
#include "engine/app/application.h"
#include "foundation/lifetimes.h"
#include "island/things/use_thing.h"
#include "net/requests/stall.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/stalls.h"
#include "sampleworld/world/status.h"
#include "state/bag.h"
#include "state/settings/feature_config.h"
#include "tests/expect_error.h"
#include "tests/on_island.h"

namespace morva {
namespace {

using sample::Mishap;

// Plays the stall's owner and its buyers by tapping through the menus of a running game, then
// compares the screen with what the sample server holds. The fixture travels to the island before
// each test. A test usually sets the server's stall with onServer, opens the seller's menu,
// arranges a shelf and sends it with 完了. Until then the arrangement is a draft that the server
// doesn't know, and many tests turn on whether that draft survives, is sent once, or is dropped.
// Places are tapped from 0, while the server numbers the first shelf from 100, so place 2 comes
// back as 102.
constexpr int32 kNils = 2105, kHerb = 1;

struct AtStall : OnIsland {
  void SetUp() override { travel(); }
  // A fatal check in a helper such as this one ends the helper alone. The test that called it runs
  // on, so the first failure reported is the one to look at.
  void meetSeller() {
    useThing(standing(IslandObject::SELLER));
    ASSERT_TRUE(shows("棚A"));
  }
  /// One of them, at the market's price.
  void layHerb(int place) {
    tapIn(place, "plate");
    // The order is that of the windows: what to sell, from the bag, which item, how many, then the
    // price. No number is entered, so a single herb is laid.
    tap("商品を決める", "バッグから選ぶ", "やくそう", "選択", "決定", "相場", "中央値", "決定");
    // The price window must be gone before the caller taps a place or 完了, or that tap would meet
    // the wrong window.
    ASSERT_TRUE(until([] { return !sees("相場"); }));
  }
  /// All lie on the first place; the owner takes them back, and lays one of them on the third.
  void moveHerbs() {
    const ItemPacket herbs{.id = kHerb, .slotnum = 5, .flag = ItemPacket::STACKABLE, .uuid = 901};
    // The bag loses its own herbs first, and the client is told so. The five on the stall are then
    // the only ones, and what layHerb finds after the taking back can come from nowhere else.
    onServer([&](auto& mira) {
      auto& bag = mira.template part<sample::Bag>().items;
      std::erase_if(bag, [](const auto& item) { return item.id == kHerb; });
      mira.send(PI_ItemList, ItemArray{bag});
      sample::stallOf(mira).goods = {{100, herbs, 13}};
    });
    meetSeller();
    tap("棚に並べる");
    ASSERT_TRUE(shows("完了"));
    tapIn(0, "plate");
    tap("バッグに戻す");
    // The draft now differs from the server's stall by one move, from 100 to 102. The tests that
    // call this look for exactly {102} once it has been sent.
    layHerb(2);
  }
  /// Where they lie, as the server has it.
  std::vector<int16> goods() {
    std::vector<int16> places;
    // The callback fills a local by reference, so this relies on tell having run it before it
    // returns.
    onServer([&](auto& mira) {
      for (const auto& good : sample::stallOf(mira).goods) places.push_back(good.vendorindex);
    });
    return places;
  }
  template <class Do>
  void onServer(Do act) {
    ASSERT_TRUE(world.islands.tell("Mira", act));
  }
  /// As 0 to 255.
  int32 resultOf(StallAnswer question) {
    // The cast makes a negative byte comparable with the codes the tests expect: -56, for example,
    // reads as 200.
    return uint8(result(std::move(question).showsItself())->result);
  }
};

TEST_F(AtStall, anOwnerArrangesAShelfAndTakesTheMoney) {
  featureConfig().isUseIslandVendorMoreMoney = 0;  // the server tells the longer form all the same
  // Counted before anything is laid out, because the bag is later expected to hold exactly one
  // less.
  const int32 herbs = inBag(kHerb);
  meetSeller();
  tap("棚に並べる");
  ASSERT_TRUE(shows("完了"));
  layHerb(2);
  tapIn(2, "plate");
  // The last key multiplies what was typed: 5 becomes 5 × 10,000 = 50,000.
  tap("商品を決める", "enter", "5", "tenThousand");
  EXPECT_TRUE(shows("50,000")) << "as prices are written everywhere";
  driver.back(), driver.back();
  tap("完了");
  // The client's own bag shrinks once the exchange is through, so waiting for it makes the look at
  // the server's goods below meaningful.
  ASSERT_TRUE(until([&] { return inBag(kHerb) == herbs - 1; }));
  EXPECT_EQ(goods(), std::vector<int16>{102});

  // Nobody has bought anything here. The money is put into the stall directly, so the sum to be
  // collected is known to be 40.
  onServer([](auto& mira) { sample::stallOf(mira).takings = 40; });
  const int32 purse = money();
  tap("受け取る");
  ASSERT_TRUE(shows("売り上げを受け取りました"));
  EXPECT_EQ(money(), purse + 40);
  tap("OK", "next", "戻る");
  ASSERT_TRUE(until([] { return !sees("売り上げ"); }));
  // Shelves count from 1, and next turned to the second before the menu was left. The check waits
  // for the window to close, as the server's figures are read only after that.
  onServer([](auto& mira) { EXPECT_EQ(sample::stallOf(mira).figures.at(0).shelf, 2); });
}

TEST_F(AtStall, whatCostsTheMostIsStillTaken) {
  meetSeller();
  tap("棚に並べる");
  ASSERT_TRUE(shows("完了"));
  tapIn(0, "plate");
  // The price comes from the all key and not from digits. Menu and server must agree on the limit:
  // were the menu's highest price refused, the goods would never arrive at 100.
  tap("商品を決める", "バッグから選ぶ", "やくそう", "選択", "決定", "enter", "all", "determine",
      "decide", "完了");
  EXPECT_TRUE(until([&] { return goods() == std::vector<int16>{100}; }, 10));
}

/// There may be more of it now than when its price was chosen.
TEST_F(AtStall, whatIsTooDearCanBeMadeCheaper) {
  // Twenty at 1,000,000,000 each are worth 20,000,000,000, far beyond what a stall holds. The
  // owner must still be able to open such goods and lower their price.
  const ItemPacket herbs{.id = kHerb, .slotnum = 20, .flag = ItemPacket::STACKABLE, .uuid = 901};
  onServer([&](auto& mira) { sample::stallOf(mira).goods = {{100, herbs, 1'000'000'000}}; });
  meetSeller();
  tap("棚に並べる");
  ASSERT_TRUE(shows("完了"));
  tapIn(0, "plate");
  tap("商品を決める", "enter", "5", "determine", "decide", "完了");
  // Asks the server anew at each call, since the new price counts only when it has arrived there.
  const auto price = [&] {
    int32 each = 0;
    onServer([&](auto& mira) { each = sample::stallOf(mira).goods.at(0).unitprice; });
    return each;
  };
  EXPECT_TRUE(until([&] { return price() == 5; }, 10));
}

/// The server says nothing of it by itself.
TEST_F(AtStall, anOwnerReadsWhatOthersBuy) {
  const ItemPacket herbs{.id = kHerb, .slotnum = 5, .flag = ItemPacket::STACKABLE, .uuid = 901};
  onServer([&](auto& mira) { sample::stallOf(mira).goods = {{100, herbs, 13}}; });
  meetSeller();
  // Five herbs at 13 are worth 65. This must be on the screen before the customer comes, or the
  // change to 4 would prove nothing.
  ASSERT_TRUE(sees("残り5個") && sees("65s"));
  world.obey("customer");
  EXPECT_TRUE(shows("残り4個", 10));
  // One herb was sold for 13, and the four left are worth 4 × 13 = 52.
  EXPECT_TRUE(sees("13s") && sees("52s")) << "what was taken, and what is still to be";
}

/// Whoever looks for goods elsewhere buys from a stall that is being arranged, too.
TEST_F(AtStall, aSaleLeavesAloneWhatTheOwnerArranges) {
  ItemPacket herbs{.id = kHerb, .slotnum = 5, .flag = ItemPacket::STACKABLE, .uuid = 901};
  onServer([&](auto& mira) {
    sample::stallOf(mira).goods = {{100, herbs, 13}};
    // The second stack gets a uuid of its own, so that taking it back can't be mistaken for taking
    // the first.
    herbs.uuid = 902;
    sample::stallOf(mira).goods.push_back({101, herbs, 13});
  });
  meetSeller();
  tap("棚に並べる");
  ASSERT_TRUE(shows("完了"));
  tapIn(1, "plate");
  tap("バッグに戻す");
  // The sale falls between the owner's change and its sending. The draft still counts five herbs
  // on the first place while the server has four, and 完了 must neither bring back the sold one nor
  // undo the removal of the second stack.
  world.obey("customer");
  tap("完了");
  ASSERT_TRUE(shows("残り4個"));
  EXPECT_EQ(goods(), std::vector<int16>{100});
}

/// The server has paid it already, and tells so late.
TEST_F(AtStall, whatWasEarnedIsStillOnItsWay) {
  onServer([](auto& mira) { sample::stallOf(mira).takings = 40; });
  meetSeller();
  // The answer to the first tap is held back. The player is let go on without it, and the second
  // tap must find the earlier request still open instead of asking again.
  world.islands.mishap(PI_VendorMoney, Mishap::Held);
  tap("受け取る");
  ASSERT_TRUE(isLetGoOn());
  tap("受け取る");
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5));
  EXPECT_FALSE(sees("OK")) << "as if nothing had been sold";
}

/// What the owner has laid out is theirs until they give it up; then the window shows what the
/// server has.
TEST_F(AtStall, whatTheServerRefusesStaysAsItWas) {
  onServer([](auto& mira) {
    sample::stallOf(mira).takings = 40;
    // A full purse can't take even one coin more, so the server has to refuse the 40, and they
    // must stay in the stall.
    mira.template part<sample::Purse>().coins = INT32_MAX;
  });
  meetSeller();
  tap("受け取る");
  ASSERT_TRUE(shows("お金がこれ以上入りません"));
  tap("OK");
  ASSERT_TRUE(shows("40s"));

  tap("棚に並べる");
  ASSERT_TRUE(shows("完了"));
  layHerb(0);
  ASSERT_TRUE(sees("やくそう"));
  // The server's bag is emptied without a word to the client. The draft still holds a herb that
  // the server can't find, which makes it refuse the shelf.
  onServer([](auto& mira) { mira.template part<sample::Bag>().items.clear(); });
  tap("完了");
  ASSERT_TRUE(shows("露店は準備中です"));
  // いいえ keeps the draft for another attempt. はい, further down, gives it up and leads back to the
  // first menu.
  tap("OK", "いいえ");
  EXPECT_TRUE(shows("やくそう")) << "the owner can try again";
  tap("完了", "OK", "はい");
  ASSERT_TRUE(shows("棚に並べる"));
  EXPECT_FALSE(sees("やくそう"));

  // From here the island counts as open to guests, and neither arranging nor collecting may begin.
  NativeConnection::islandScene() = NativeConnection::ISLAND_SCENE_MYINVIT;
  for (const char* button : {"棚に並べる", "受け取る"}) {
    tap(button);
    ASSERT_TRUE(shows("アイランドの開放中は")) << button;
    tap("OK");
  }
}

TEST_F(AtStall, aCallLosesNothingOfWhatWasArranged) {
  const auto callComes = [] { application().pause(), application().resume(); };
  std::vector<ItemPacket> items;
  // Swaps the server's bag with a vector that starts empty: the first use takes everything away,
  // the second puts it back.
  const auto exchangeBag = [&](auto& mira) {
    std::swap(mira.template part<sample::Bag>().items, items);
  };
  meetSeller();
  tap("棚に並べる");
  ASSERT_TRUE(shows("完了"));
  layHerb(0);
  onServer(exchangeBag);
  // Pausing sends the draft, and the empty bag gets it refused. The second call comes while that
  // message is open and must cost neither the message nor the draft.
  callComes();
  ASSERT_TRUE(shows("露店は準備中です"));
  callComes();
  tap("OK", "いいえ");
  frames(30);
  ASSERT_TRUE(sees("やくそう")) << "the owner can try again";

  onServer(exchangeBag);
  tapIn(1, "plate");
  tap("商品を決める");
  ASSERT_TRUE(shows("バッグから選ぶ"));
  // This time the call comes in the middle of choosing goods for another place. The herb on the
  // first place is sent, and the unfinished choice adds nothing.
  callComes();
  EXPECT_TRUE(until([&] { return goods() == std::vector<int16>{100}; }));
  frames(30);
  EXPECT_TRUE(sees("完了")) << "the owner goes on";
}

/// The call has sent it. A second time the server would know none of it any more.
TEST_F(AtStall, whatWasArrangedLeavesOnceThoughACallComesAtItsEnd) {
  moveHerbs();
  // The delay keeps the answer to 完了 on its way while the call comes, so that both have a reason
  // to send the same draft.
  world.obey("lag 0.3");
  tap("完了");
  application().pause(), application().resume();
  EXPECT_FALSE(shows("露店は準備中です", 5));
  EXPECT_EQ(goods(), std::vector<int16>{102});
}

TEST_F(AtStall, whatWasArrangedIsSentOnceTheLostLinkIsBack) {
  // The link breaks once before the server has the change and once after. In the second case the
  // stall already has the herb at 102, and sending must not spoil that.
  const struct {
    const char* what;
    PacketIdToClient message;
    Mishap mishap;
  } kCases[] = {
      {"the server hasn't heard of it", PI_VendorShelfList, Mishap::HangUp},
      {"its answer was lost", PI_VendorShelfUpdate, Mishap::Cut},
  };
  for (const auto& [what, message, mishap] : kCases) {
    SCOPED_TRACE(what);
    const ExpectError lost("connection lost");
    // Puts the five herbs back at 100, so both cases start alike.
    moveHerbs();
    world.islands.mishap(message, mishap);
    tap("完了");
    ASSERT_TRUE(reaches("Reconnect"));
    // Lifted before the way back, or the same mishap could strike again there.
    world.islands.mishap(message, Mishap::None);
    ASSERT_TRUE(until(isThere));
    EXPECT_TRUE(until([] { return isLogged("棚に並べる：完了しました"); }, 10));
    EXPECT_EQ(goods(), std::vector<int16>{102});
  }
}

TEST_F(AtStall, whatWasArrangedIsSentThoughTheWayBackLedOverTheTitle) {
  const ExpectError lost("connection");
  moveHerbs();
  world.obey("close");
  tap("完了");
  ASSERT_TRUE(reaches("Title", 90));
  world.obey("mend");
  // Without this the login would go on as the earlier one. The draft has to last through the title
  // and a fresh choice of character.
  oneLogin.end();  // the player chooses whom to play
  travel();
  EXPECT_TRUE(until([] { return isLogged("棚に並べる：完了しました"); }, 10));
  EXPECT_EQ(goods(), std::vector<int16>{102});
}

TEST_F(AtStall, whatWasGivenUpIsNotSentThoughTheLinkIsLostThen) {
  const ExpectError lost("connection lost");
  meetSeller();
  tap("棚に並べる");
  ASSERT_TRUE(shows("完了"));
  layHerb(0);
  world.islands.mishap(PI_VendorShelfUpdate, Mishap::Refused);
  tap("完了", "OK");
  ASSERT_TRUE(shows("はい"));
  // The update would succeed from now on. If the abandoned draft were sent after the reconnect,
  // the log and the server's goods would show it.
  world.islands.mishap(PI_VendorShelfUpdate, Mishap::None);
  world.islands.mishap(PI_VendorShelfList, Mishap::HangUp);
  tap("はい");
  ASSERT_TRUE(reaches("Reconnect"));
  world.islands.mishap(PI_VendorShelfList, Mishap::None);
  ASSERT_TRUE(until(isThere));
  EXPECT_FALSE(until([] { return isLogged("棚に並べる：完了しました"); }, 5));
  EXPECT_EQ(goods(), std::vector<int16>{});
}

/// However close to something else they stand, and however large that is.
TEST_F(AtStall, aFingerFindsTheSellerBesideSomethingElse) {
  constexpr int32 kChest = 51030, kCarpet = 51066;
  const auto [x, y, z] = standing(IslandObject::SELLER)->m_position;
  // The player stands three in front of the seller and the thing two in front, so the thing is the
  // nearer one. It is also set as the near object, which makes it the likeliest to take the tap.
  Player::Instance()->UpdatePositionWithHeight(x, z - 3);
  for (const int32 item : {kChest, kCarpet}) {
    const auto thing = things().CreateObj(item, {x, z - 2});
    ASSERT_TRUE(thing) << item;
    things().setNearObj(thing);
    // The ray falls straight down on the seller from nine above. Its x is the negative of the
    // position's, as rays here run in mirrored coordinates.
    things().isTouchDownSingle({640, 360}, {{-x, y + 9, z}, {0, -1, 0}});
    EXPECT_TRUE(shows("棚A")) << item;
    driver.back();
    ASSERT_TRUE(until([] { return !sees("棚A"); }));
  }
}

TEST_F(AtStall, aFingerOnAHouseMeansNobodyBehindIt) {
  const auto house = standing(IslandObject::HOUSE), seller = standing(IslandObject::SELLER);
  // The seller is moved six behind the house. The ray below starts 20 before the seller and so
  // meets the house first, after about 14.
  seller->setPose({.at = house->pose().at + Vector2{1, 6}});
  frames(2);
  things().setNearObj(house);
  const auto [x, y, z] = seller->m_position;
  things().isTouchDownSingle({640, 360}, {{-x, y + 1, z - 20}, {0, 0, 1}});
  EXPECT_TRUE(shows("家の中として使いますか"));
}

TEST_F(AtStall, aShelfIsArrangedBeforeTheBagIsTidied) {
  meetSeller();
  tap("棚に並べる");
  ASSERT_TRUE(shows("完了"));
  layHerb(0);
  world.obey("overfill");
  EXPECT_FALSE(shows("入りきらなかったもの", 2));
  EXPECT_TRUE(sees("やくそう"));
  tap("完了", "OK", "はい");  // there is no room
  ASSERT_TRUE(shows("棚に並べる"));
  // Only leaving the stall makes way for the window about what didn't fit. Until then it would
  // cover the shelf being arranged.
  driver.back();
  EXPECT_TRUE(shows("入りきらなかったもの", 5));
}

/// Nobody knows what a silent server has.
TEST_F(AtStall, aSilentServerEndsTheGameThere) {
  const ExpectError any("");
  meetSeller();
  world.islands.mishap(PI_VendorInfo2, Mishap::Silence);
  tap("受け取る");
  ASSERT_TRUE(shows("タイトルに戻ります"));
  tap("OK");
  EXPECT_TRUE(reaches("Title"));
}

TEST_F(AtStall, oneFindsGoodsAndBuysThemFromAfar) {
  constexpr int32 kOrange = 9521, kCrysta = 8101, kSword = 19;
  const auto found = result(SearchStalls(ItemIdArray{{kOrange, kCrysta}}, {}));
  ASSERT_TRUE(found && found->list.array.size() == 2);
  EXPECT_EQ(result(SearchStalls(VendorSearchPacket{"オレ"}, {}))->list.array.size(), 1u);
  EXPECT_EQ(result(SearchStalls(VendorSearchPacket{"x"}, {}))->result.result, SHORT_WORD);

  EXPECT_EQ(result(SearchStalls(StarSearch{3, 3}, {}))->list.array.size(), 1u);
  // The sword narrows the search to one type. The next type number with the same stars finds
  // nothing, so the type really counts.
  EXPECT_EQ(result(SearchStalls(StarSearchAssignType{3, 3, kSword}, {}))->list.array.size(), 1u);
  EXPECT_EQ(result(SearchStalls(StarSearchAssignType{3, 3, kSword + 1}, {}))->list.array.size(),
            0u);

  const auto offered = result(RequestStallGoods(kNils, {}))->itemlist.array;
  ASSERT_EQ(offered.size(), 5u);
  EXPECT_FALSE(result(RequestStallWords(kNils, {}))->dialog_welcome.empty());
  // The order matters little to the oranges, but the fifth good is tried twice: the refusal for
  // want of money must leave it on sale for the purchase that follows.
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
  // Inside the loop result is the expected code and hides the function of that name, which is why
  // the request goes through resultOf.
  for (const auto& [what, good, priceChange, paysFromBox, result] : kCases) {
    const auto& [index, item, price] = offered[good];
    const int32 before = inBag(item.id);
    EXPECT_EQ(resultOf(RequestRemotePurchase({{kNils, 0, index, 1}, price + priceChange, item},
                                             paysFromBox, {})),
              result)
        << what;
    // The comparison adds 1 for a purchase and 0 for a refusal.
    EXPECT_TRUE(until([&] { return inBag(item.id) == before + (result == 0); })) << what;
  }
}

}  // namespace
}  // namespace morva
