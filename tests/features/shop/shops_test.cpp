// A player buys and sells in the harbour, and spends guild points at the inn.
#include "net/packets/guild_shop.h"
#include "net/packets/shop.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/status.h"
#include "script/engine/script_manager.h"
#include "script/ui/scroll_dialog.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/guild_shop.h"
#include "state/master/item.h"
#include "state/status.h"
#include "tests/in_game.h"
#include "ui/list/list_scroll.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

constexpr int32 kMoney = 1000, kHat = 3101, kHood = 3103, kHerb = 1, kManaPotion = 9002;

// Each test enters anew as Tobin. The ASSERTs in the helpers end just the helper and not the test
// that calls it, so a first failure may be followed by others.
struct Shops : InGame {
  void SetUp() override { enter("Tobin"); }
  static Script& script() { return ScriptManager::Instance()->script(); }
  /// Speaks to whoever stands there, and makes that choice.
  void ask(const std::string& place, const std::string& person, int32 wish) {
    world.obey("warp 260 " + place);
    // The name is compared as well, since the script may still hold the person of an earlier talk.
    ASSERT_TRUE(until([&] { return plays() && script().person.name == person; }, 20));
    tap("namePlate");
    ASSERT_TRUE(until([] { return script().phase == PHASE_SC_MENU; }, 5));
    // The choice is set on the dialog itself, without a tap on one of its lines.
    findAny<ScrollDialog>()->selectIndex = wish;
  }
  void goShopping() { ask("48 134", "船頭", 3); }
  /// A button of the row that says this.
  void press(const std::string& row, const std::string& button) {
    ASSERT_TRUE(shows(row, 5));
    // The buttons have the same id in every row, so the right one is found by height: its area
    // must enclose the middle of the row's label. It is then tapped by its coordinates, as the id
    // would be ambiguous.
    const float y = Driver::find('"' + row + '"').area.center().y;
    for (const auto& thing : Driver::shown())
      if (thing.id == button && thing.area.y < y && y < thing.area.top())
        return driver.tap(fmt::format("{},{}", thing.area.center().x, thing.area.center().y));
    FAIL() << row << " has no " << button;
  }
  static int32 money() { return customer().part<PlayerStatus>().status.bMoney; }
  static int32 held(int32 item) { return customer().part<ItemBag>().getItemAllSlotNum(item); }
  static bool isFree() { return !OperationRestrict::Instance()->RestrictFlag(); }
};

TEST_F(Shops, buyAndSell) {
  // Counted beforehand, because the player may own such hats already.
  const int32 hats = held(kHat);
  goShopping();
  press("麦わら帽子◇", "more");
  EXPECT_TRUE(shows("80s", 1));
  tap("deal", "いいえ");
  EXPECT_TRUE(sees("80s")) << "what was chosen stays so";
  tap("deal");
  ASSERT_TRUE(shows("購入の確認", 5));
  // Going back has to close the question without buying, just as the answer no does.
  driver.back();
  ASSERT_TRUE(until([] { return !sees("購入の確認"); }, 2));
  tap("deal", "はい");
  ASSERT_TRUE(shows("ありがとう", 5));
  EXPECT_EQ(money(), kMoney - 80);
  // The bag is polled, while the money is compared at once: it has to be right by the time the
  // thanks are shown.
  EXPECT_TRUE(until([&] { return held(kHat) == hats + 1; }, 5));
  tap("OK", "sell");
  press("旅人の頭巾◇", "more");
  tap("deal", "はい");
  ASSERT_TRUE(shows("ありがとう", 5));
  // 1000 - 80 for the hat + 40 for the hood = 960.
  EXPECT_EQ(money(), kMoney - 80 + 40);
  tap("OK");
  EXPECT_TRUE(until([] { return held(kHood) == 0 && !sees("旅人の頭巾◇"); }, 5));
  tap("close");
  EXPECT_TRUE(until([] { return UIHierarchyManager::Instance()->GetAllHierarchyCount() == 0; }, 5));
}

/// A herb is gone while the player is asked.
TEST_F(Shops, buyWhatIsStillThere) {
  const int32 herbs = held(kHerb);
  goShopping();
  tap("sell");
  press("やくそう", "most");
  tap("deal");
  ASSERT_TRUE(shows("売却の確認", 5));
  world.willow.tell("Tobin", [](sample::Person& tobin) {
    const auto& items = tobin.part<sample::Bag>().items;
    // The result of the search is used unchecked, so Tobin must own a herb when the test begins.
    sample::take(tobin, std::ranges::find(items, kHerb, &ItemPacket::id)->uuid, 1);
  });
  // The client has to know of the loss before yes is tapped, or the test would not reach the
  // changed count.
  ASSERT_TRUE(until([=] { return held(kHerb) == herbs - 1; }, 5));
  // Yes is tapped twice here, and what is paid is for one herb fewer than was chosen: of 5 herbs,
  // 4.
  tap("はい", "はい");
  ASSERT_TRUE(shows("ありがとう", 5));
  EXPECT_EQ(money(), kMoney + (herbs - 1) * GetItemData(kHerb)->sellPrice);
  EXPECT_TRUE(until([] { return held(kHerb) == 0; }, 5));
}

TEST_F(Shops, beginWithTheFirstThingOfEachSide) {
  goShopping();
  ASSERT_TRUE(shows("麦わら帽子◇", 5));
  const auto list = findObject("list")->find<ListScroll>();
  list->toRow(list->count() - 1);
  // Unless the list has really moved away from its beginning, the last check would prove nothing.
  ASSERT_GT(list->content->position().y, 0);
  tap("sell");
  EXPECT_EQ(list->content->position().y, 0);
}

/// A large stack is shown in parts.
TEST_F(Shops, tellWhatEachRowWouldSell) {
  world.willow.tell(
      "Tobin", [](sample::Person& tobin) { sample::give(tobin, sample::newItem(kHerb, 250)); });
  ASSERT_TRUE(until([] { return held(kHerb) >= 250; }, 5));
  // Two full stacks and a rest: 250 herbs are shown as 99, 99 and 52. The total must stay below
  // 297 for this to hold.
  const int32 rest = held(kHerb) - 2 * 99;
  goShopping();
  tap("sell");
  EXPECT_TRUE(shows(fmt::format("({})", rest), 5) && sees("(99)"));
  EXPECT_FALSE(sees(fmt::format("({})", held(kHerb))));
}

TEST_F(Shops, settleLateAnswers) {
  goShopping();
  // The answer is held back until the mishap is set to None further down.
  world.willow.mishap(PI_ShopBuy, sample::Mishap::Late);
  press("赤いポーション", "more");
  tap("deal", "はい");
  // The client gives up waiting by itself and lets the player touch things again, but the purchase
  // is still open.
  EXPECT_TRUE(until([] { return isLogged("時間がかかっています"); }, 40) && isFree());
  EXPECT_EQ(money(), kMoney);
  press("青いポーション", "more");
  // The frames give a question the time to appear, so that its absence means something.
  tap("deal"), frames(10);
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("購入の確認"));
  // Now the first answer arrives and is settled: the red potion costs 5. The blue one for 12 was
  // chosen meanwhile and has to survive that, which leaves 1000 - 5 - 12 = 983.
  world.willow.mishap(PI_ShopBuy, sample::Mishap::None);
  ASSERT_TRUE(until([] { return isLogged("ありがとう"); }, 5));
  EXPECT_EQ(money(), kMoney - 5);
  tap("deal", "はい");
  EXPECT_TRUE(until([] { return money() == kMoney - 5 - 12; }, 5)) << "it is still chosen";
}

TEST_F(Shops, refuse) {
  goShopping();
  world.willow.mishap(PI_ShopBuy, sample::Mishap::Refused);
  press("麦わら帽子◇", "more");
  tap("deal", "はい");
  EXPECT_TRUE(shows("取引できませんでした", 5));
  EXPECT_EQ(money(), kMoney);
}

TEST_F(Shops, takeGuildPoints) {
  const int32 potions = held(kManaPotion);
  // Joining the guild is what brings the points, so there must be none before.
  ASSERT_EQ(customer().part<PrivateGuildPoint>().value, 0) << "without a guild";
  world.willow.tell("Tobin", [](sample::Person& tobin) {
    constexpr int32 kMira = 1001;
    sample::joinGuild(tobin.world(), tobin, *sample::guildOf(tobin.world(), kMira));
  });
  ask("61 133", "宿屋の主人", 1);
  press("魔法使いの帽子◇", "more");
  // The hat is chosen first, so "most" can reckon only with the points that it leaves.
  press("青いポーション", "most");
  EXPECT_TRUE(shows("12", 1)) << "for what is left of the points";
  tap("deal", "はい");
  ASSERT_TRUE(shows("ありがとう", 5));
  EXPECT_EQ(customer().part<PrivateGuildPoint>().value, 0);
  EXPECT_TRUE(until([&] { return held(kManaPotion) == potions + 12; }, 5));
  tap("OK");
  press("青いポーション", "more");
  EXPECT_TRUE(shows("足りません", 1));
  tap("OK");

  world.willow.tell("Tobin", [](sample::Person& tobin) {
    // The server's purse and the client's value are set separately; the packet keeps the two
    // equal.
    tobin.part<sample::Purse>().guildPoints = 99;
    tobin.send(PI_PrivateGuildPoint, PacketInt{99});
  });
  ASSERT_TRUE(until([] { return customer().part<PrivateGuildPoint>().value == 99; }, 5));
  world.willow.mishap(PI_BuyGuildShop, sample::Mishap::Late);
  press("青いポーション", "more");
  tap("deal", "はい");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 40));
  press("青いポーション", "more");
  tap("deal"), frames(10);
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("はい"));
  // Takes back the potion that was chosen during the wait. The late answer then adds one to the 12
  // from before, which makes 13.
  press("青いポーション", "least");
  world.willow.mishap(PI_BuyGuildShop, sample::Mishap::None);
  ASSERT_TRUE(until([] { return isLogged("ありがとう"); }, 5));
  EXPECT_EQ(held(kManaPotion), potions + 13);

  // Lines from here on count, since the same messages were logged earlier in this test.
  const size_t before = textLog().GetLogList().size();
  world.willow.mishap(PI_BuyGuildShop, sample::Mishap::Late);
  press("青いポーション", "more");
  tap("deal", "はい");
  ASSERT_TRUE(until([=] { return isLogged("時間がかかっています", before); }, 40));
  // This time the late answer is a refusal. What was under way must return to the basket, so
  // "deal" can ask again without another "more".
  world.willow.mishap(PI_BuyGuildShop, sample::Mishap::Refused);
  ASSERT_TRUE(until([=] { return isLogged("取引できませんでした", before); }, 5));
  tap("deal");
  EXPECT_TRUE(shows("交換の確認", 5)) << "it is back in the basket";
  tap("いいえ");
  press("青いポーション", "least");

  // A refusal that comes in time differs from a late one: the player closes the message, and the
  // shop goes with it.
  world.willow.mishap(PI_BuyGuildShop, sample::Mishap::Refused);
  press("青いポーション", "more");
  tap("deal", "はい", "閉じる");
  EXPECT_TRUE(until([] { return !sees("魔法使いの帽子"); }, 5)) << "the shop ends";
}

}  // namespace
}  // namespace morva
