// Two players trade, and whatever comes between them leaves both free and nothing lost or doubled.
#include "net/packets/trade.h"

#include "characters/vicinage_manager.h"
#include "features/trade/menu_item_trade.h"
#include "features/trade/window_item_trade_confirm.h"
#include "net/client_socket.h"
#include "net/packets/bag.h"
#include "net/packets/login.h"
#include "net/requests/trade.h"
#include "sampleworld/world/bag.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/trade.h"
#include "tests/in_game.h"
#include "tests/net/received.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_invite_select.h"

namespace morva {
namespace {

constexpr int32 kCrysta = 8101, kPotion = 9001, kAda = 2001;

struct Bargain : InGame {
  void SetUp() override {
    enter("Tobin");
    ASSERT_TRUE(until([] { return plays(); }));
    frames(60);
    _had = held(kPotion);
  }
  void beInvited() {
    world.obey("barter");
    ASSERT_TRUE(shows("取引しますか", 10));
  }
  /// Who is in the player's guild. Up to the question whether they mean it.
  void turnToAda() {
    if (!customer().part<Guild>().find(kAda)) world.obey("guildjoin Ada");
    ASSERT_TRUE(until([] { return neighbourOf(kAda) && customer().part<Guild>().find(kAda); }, 20));
    result(MenuCreater::CreateMenuAsync("UI_Menu_VicinagePlayerTarget"));
    tap("Ada", "trade");
  }
  /// Up to the offer of one potion.
  void offer() {
    beInvited();
    tap("受ける", "赤いポーション", "赤いポーション", "plus", "enter");
    ASSERT_TRUE(until([] { return isOpen() && trade().own.state == Trade::ST_ITEMLIST; }, 5));
  }
  /// Up to the question whether the player agrees.
  void seeBoth() {
    offer();
    tap("decide");
    ASSERT_TRUE(until([] { return isAsked(); }, 5));
  }
  static Trade& trade() { return customer().part<Trade>(); }
  static bool isOpen() { return bool(findAny<MenuItemTrade>()); }
  static bool isAsked() {
    return findAny<WindowItemTradeConfirm>() && !OperationRestrict::Instance()->RestrictFlag();
  }
  static int32 held(int32 item) { return customer().part<ItemBag>().getItemAllSlotNum(item); }
  /// The player can trade again, and has what there was before.
  void expectNothingHappened() {
    EXPECT_TRUE(until([] { return !isOpen() && trade().IsTradeable(); }, 10));
    EXPECT_EQ(held(kPotion), _had);
    EXPECT_EQ(held(kCrysta), 1);
    EXPECT_FALSE(OperationRestrict::Instance()->RestrictFlag());
    beInvited();
  }

 private:
  int32 _had = 0;
};

TEST_F(Bargain, givesAndTakes) {
  const int32 potions = held(kPotion);
  seeBoth();
  EXPECT_TRUE(shows("◇火花のクリスタ", 2));
  tap("yes");
  ASSERT_TRUE(until([] { return !isOpen() && trade().IsTradeable(); }, 10));
  EXPECT_TRUE(until([] { return isLogged("赤いポーションを1個渡しました。"); }, 5));
  EXPECT_TRUE(until([] { return isLogged("受け取りました。"); }, 5));
  EXPECT_TRUE(until([&] { return held(kPotion) == potions - 1 && held(kCrysta) == 2; }, 5));
  EXPECT_FALSE(isLogged("取りやめ"));
  beInvited();
}

/// The server may take it out of the bag before it says that the trade is done.
TEST_F(Bargain, tellsWhatWasGiven) {
  seeBoth();
  received(PI_ItemDepletion, ItemUuidPacket{trade().own.offer.itemArray.array.at(0).uuid});
  frames(2);
  customer().raise(CHANGE_FLAG::STATUS);
  frames(2);
  tap("yes");
  EXPECT_TRUE(until([] { return isLogged("赤いポーションを1個渡しました。"); }, 5));
}

/// The server has swapped all before it hears that the player waits no more.
TEST_F(Bargain, isToldThoughThePlayerGaveUp) {
  const int32 potions = held(kPotion);
  seeBoth();
  for (const auto id : {PI_TradeFinalDecide, PI_TradeCancel})
    world.willow.mishap(id, sample::Mishap::Late);
  tap("yes", "ok");
  ASSERT_TRUE(until([] { return !isOpen(); }, 5));
  for (const auto id : {PI_TradeFinalDecide, PI_TradeCancel})
    world.willow.mishap(id, sample::Mishap::None);
  EXPECT_TRUE(until([] { return isLogged("赤いポーションを1個渡しました。"); }, 5));
  EXPECT_TRUE(until([&] { return held(kPotion) == potions - 1 && trade().IsTradeable(); }, 5));
  EXPECT_FALSE(isLogged("取りやめ"));
}

/// The trade counts as cancelled by then, and the player asks for another one.
TEST_F(Bargain, isToldAfterItsEnd) {
  seeBoth();
  world.willow.mishap(PI_TradeFinalDecide, sample::Mishap::Silence);
  tap("yes", "ok");
  ASSERT_TRUE(until([] { return !isOpen() && trade().IsTradeable(); }, 5));
  trade().begin(trade().targetuuid, Trade::ST_INVITE, Trade::ST_REQUEST);
  world.willow.tell("Tobin", [](sample::Person& tobin) {
    tobin.send(PI_TradeOtherFinalDecide, ResultPacket{TradeFinalDecidePacketRes::TRADE_SUCCESS});
  });
  EXPECT_TRUE(until([] { return isLogged("赤いポーションを1個渡しました。"); }, 5));
  EXPECT_EQ(trade().own.state, Trade::ST_INVITE);
  EXPECT_FALSE(isLogged("取りやめ")) << "nobody knew";
}

/// The first one was done all the same, and the player hears so when both have offered again.
TEST_F(Bargain, goesOnThoughTheLastOneIsAnswered) {
  seeBoth();
  world.willow.mishap(PI_TradeFinalDecide, sample::Mishap::Silence);
  tap("yes", "ok");
  ASSERT_TRUE(until([] { return !isOpen() && trade().IsTradeable(); }, 5));
  world.willow.mishap(PI_TradeFinalDecide, sample::Mishap::None);
  seeBoth();
  world.willow.tell("Tobin", [](sample::Person& tobin) {
    tobin.send(PI_TradeOtherFinalDecide, ResultPacket{TradeFinalDecidePacketRes::TRADE_SUCCESS});
  });
  EXPECT_TRUE(until([] { return isLogged("赤いポーションを1個渡しました。"); }, 5));
  frames(30);
  EXPECT_TRUE(isAsked());
  EXPECT_EQ(trade().own.state, Trade::ST_ITEMDECIDE);
}

/// The first one is called off while the other still thinks.
TEST_F(Bargain, tellsOfTheTradeThatWasDone) {
  seeBoth();
  world.willow.mishap(PI_TradeFinalDecide, sample::Mishap::Silence);
  tap("yes", "ok");
  ASSERT_TRUE(until([] { return !isOpen() && trade().IsTradeable(); }, 5));
  beInvited();
  tap("受ける", "赤いポーション", "赤いポーション", "plus", "plus", "enter", "decide");
  ASSERT_TRUE(until([] { return isAsked(); }, 5));
  world.willow.mishap(PI_TradeFinalDecide, sample::Mishap::Late);
  tap("yes");
  for (int i = 0; i < 2; ++i) {  // as the link does while the other one thinks
    clientSocket().SendZeroPacket(PI_Ping);
    frames(30);
  }
  world.willow.mishap(PI_TradeFinalDecide, sample::Mishap::None);
  EXPECT_TRUE(until([] { return isLogged("赤いポーションを2個渡しました。"); }, 5));
  EXPECT_FALSE(isLogged("赤いポーションを1個渡しました。"));
}

TEST_F(Bargain, givesWhatIsChosenWhileTheBagChanges) {
  beInvited();
  tap("受ける", "赤いポーション", "赤いポーション");
  const int32 crystas = held(kCrysta);
  world.willow.tell("Tobin", [](sample::Person& tobin) {
    sample::give(tobin, {.id = kCrysta, .slotnum = 1, .flag = ItemPacket::STACKABLE});
  });
  ASSERT_TRUE(until([&] { return held(kCrysta) > crystas; }, 5));
  frames(10);
  tap("plus", "enter");
  tap("decide");
  ASSERT_TRUE(until([] { return isAsked(); }, 5));
  const auto& given = trade().own.offer.itemArray.array;
  ASSERT_EQ(given.size(), 1u);
  EXPECT_EQ(given[0].id, kPotion);
}

TEST_F(Bargain, isDeclined) {
  beInvited();
  tap("断る");
  expectNothingHappened();
}

/// However long the server takes to hear of it.
TEST_F(Bargain, isDeclinedForAnother) {
  beInvited();
  world.willow.mishap(PI_TradeCancel, sample::Mishap::Late);
  tap("断る");
  turnToAda();
  EXPECT_TRUE(shows("はい", 5));
}

TEST_F(Bargain, keepsOthersInvitationsWaiting) {
  offer();
  world.obey("pester Greta 1");
  frames(90);
  EXPECT_TRUE(isOpen() && !findAny<WindowInviteSelect>());
  driver.back();
  EXPECT_TRUE(shows("Greta", 10)) << "who may be out of sight by now";
}

/// The player was about to ask somebody else, and has the offer in front of them afterwards.
TEST_F(Bargain, isOfferedUntilThePlayerHasTime) {
  turnToAda();
  world.obey("barter");
  ASSERT_TRUE(until([] { return trade().own.state == Trade::ST_REQUEST; }, 5));
  ASSERT_NE(trade().targetuuid, kAda);
  tap("yes");
  EXPECT_TRUE(shows("取引しますか", 10));
  tap("断る");
  expectNothingHappened();
}

TEST_F(Bargain, isNoLongerWanted) {
  beInvited();
  SendTradeCancel();  // the server tells both, whoever says it
  EXPECT_TRUE(until([] { return !sees("取引しますか"); }, 5));
  expectNothingHappened();
}

TEST_F(Bargain, endsWithItsMenu) {
  offer();
  driver.back();
  expectNothingHappened();
}

TEST_F(Bargain, isTurnedDownAtLast) {
  seeBoth();
  driver.back();
  expectNothingHappened();
}

TEST_F(Bargain, endsWithTheOthersPatience) {
  seeBoth();
  world.willow.tell("Tobin",
                    [](sample::Person& tobin) { tobin.send(PI_TradeCancel, ResultPacket{0}); });
  EXPECT_TRUE(until([] { return !isOpen(); }, 5));
}

TEST_F(Bargain, endsWithThePlayer) {
  seeBoth();
  world.obey("fall");
  EXPECT_TRUE(until([] { return !isOpen() && trade().IsTradeable(); }, 10));
}

/// The other side changes its offer while the player reads the old one.
TEST_F(Bargain, showsWhatHasChanged) {
  seeBoth();
  received(PI_TradeOtherList, TradeItemListPacket{.money = 7});
  received(PI_TradeOtherItemDecide, ZeroPacket{});
  ASSERT_TRUE(until([] { return !sees("火花のクリスタ") && isAsked(); }, 5));
  EXPECT_EQ(trade().own.state, Trade::ST_ITEMDECIDE) << "nothing was agreed to";
  driver.back();
  expectNothingHappened();
}

/// The other never decides.
TEST_F(Bargain, endsWithItsTime) {
  offer();
  world.willow.mishap(PI_TradeItemDecide, sample::Mishap::Silence);
  tap("decide");
  world.willow.takeHeard();
  EXPECT_TRUE(until([] { return trade().own.state == Trade::ST_TIMEOUT; }, 200));
  EXPECT_TRUE(until([] { return !isOpen(); }, 8));
  frames(60);
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_TradeCancel), 1);
  expectNothingHappened();
}

TEST_F(Bargain, isRefusedByTheServer) {
  for (const auto id : {PI_TradeItemDecide, PI_TradeFinalDecide}) {
    SCOPED_TRACE(id);
    offer();
    world.willow.mishap(id, sample::Mishap::Refused);
    tap("decide");
    if (id == PI_TradeFinalDecide) tap("yes");
    ASSERT_TRUE(until([] { return !isOpen() && trade().IsTradeable(); }, 10));
    world.willow.mishap(id, sample::Mishap::None);
  }
  expectNothingHappened();
}

/// A slow server confirms that the last one has been left when the next one has been asked for.
TEST_F(Bargain, beginsAnewBeforeTheLastOneIsOver) {
  const auto isTrading = [] { return isOpen() && trade().own.state == Trade::ST_ITEMLIST; };
  const auto slow = {PI_TradeCancel, PI_TradeInvite};
  turnToAda();
  tap("yes");
  ASSERT_TRUE(until(isTrading, 5));
  for (const auto id : slow) world.willow.mishap(id, sample::Mishap::Late);
  driver.back();
  ASSERT_TRUE(until([] { return !isOpen(); }, 5));
  turnToAda();
  tap("yes"), frames(30);
  for (const auto id : slow) world.willow.mishap(id, sample::Mishap::None);
  EXPECT_TRUE(until(isTrading, 5));
  driver.back();
  expectNothingHappened();
}

/// The answer comes with the end of the link, when no scene takes news any more.
TEST_F(Bargain, isToldOfThoughTheLinkIsLostBehindIt) {
  seeBoth();
  const ExpectError cut("connection lost");
  tap("yes");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until([] { return plays(); }, 60));
  EXPECT_TRUE(until([] { return isLogged("渡しました"); }, 5));
}

TEST_F(Bargain, saysThatNobodyKnowsWhenTheLinkIsLost) {
  seeBoth();
  world.willow.mishap(PI_TradeFinalDecide, sample::Mishap::Silence);
  tap("yes");
  frames(30);
  const ExpectError cut("connection lost");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until([] { return plays(); }, 60));
  EXPECT_TRUE(until([] { return isLogged("取引が成立したかどうか"); }, 5));
}

}  // namespace
}  // namespace morva
