// A smith works for the player.
#include "net/packets/strengthen.h"

#include "features/strengthen/item_sound.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/status.h"
#include "script/ui/script_window.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/status.h"
#include "tests/in_game.h"
#include "ui/operation_restrict.h"

namespace morva {
namespace {

using sample::Mishap;
// Lets a smith improve swords and refine ore through a script window, and checks items, money and
// log after each outcome. SetUp enters as Mira and opens the window once her bag has arrived. The
// tests then tap through the choices, some with a mishap on the server that refuses, delays or
// swallows the answer. The thread through them is that the client shows no success, takes no money
// and sends no second order until the server has spoken.
constexpr int32 kSteel = 12, kSword = 4001, kBetterSword = 4002;

struct Smith : InGame {
  void SetUp() override {
    enter("Mira");
    ASSERT_TRUE(until([] { return plays() && !bag().itemBag().empty(); }));
    window.open(TYPE_STRENGTH_AND_PRODUCTION, {1, {"The old forge"}});
    ASSERT_TRUE(shows("The old forge"));
    frames(10);
  }
  static const ItemBag& bag() { return customer().part<ItemBag>(); }
  // Counts entries in the bag and not pieces, which suits swords. For steel, which stacks, the
  // tests ask getItemAllSlotNum().
  static size_t count(int32 id) { return bag().findItemsByID(id).size(); }
  static bool isFree() { return !OperationRestrict::Instance()->RestrictFlag(); }
  static int32 money() { return customer().part<PlayerStatus>().status.bMoney; }

  ScriptWindow window;
};

TEST_F(Smith, makesABetterSwordOfOneThatThePlayerChooses) {
  const size_t swords = count(kSword), better = count(kBetterSword);
  EXPECT_TRUE(sees("見習いの剣(強化1)")) << "there are two of that name";
  tap("use", "☆異端 Lv1", "☆異端 Lv1", "OK");
  ASSERT_TRUE(shows(getRString("strength_and_production_performance2"), 10));
  // Cuts the performance short. The key must not reach further and bring up the question whether
  // to end the game, which is checked below.
  driver.back();
  ASSERT_TRUE(shows("強化に成功しました", 10));
  EXPECT_FALSE(sees(getRString("end_app"))) << "the work wants no answer";
  tap("OK");
  frames(40);  // until the log says it
  EXPECT_TRUE(isLogged("武器が強くなった") && isLogged("<見習いの剣◇◇☆>を手に入れた"));
  EXPECT_EQ(count(kSword), swords - 1);
  EXPECT_EQ(count(kBetterSword), better + 1);
  // Mira starts with 1000, so the work costs 200.
  EXPECT_EQ(money(), 800);
  tap("閉じる");
  frames(2);
  EXPECT_EQ(window.answer(), 0);
}

TEST_F(Smith, refinesOresAndCreatesTheRest) {
  tap("作成する");
  EXPECT_TRUE(shows("魔法使いの帽子◇", 2) && !sees("鋼の塊"));
  tap("精錬する");
  EXPECT_TRUE(shows("鋼の塊", 2) && !sees("魔法使いの帽子◇"));
  const int32 steel = customer().part<ItemBag>().getItemAllSlotNum(kSteel);
  tap("use", "OK");
  ASSERT_TRUE(shows("精錬に成功しました", 10));
  tap("OK");
  EXPECT_TRUE(
      until([=] { return customer().part<ItemBag>().getItemAllSlotNum(kSteel) == steel + 1; }, 5));
}

TEST_F(Smith, claimsNothingThatTheServerDidNotGrant) {
  // Refused goes first, since an order without an answer would hold up the next one, as
  // worksOnOneThingAtATime shows.
  for (const auto mishap : {Mishap::Refused, Mishap::Silence}) {
    SCOPED_TRACE(int(mishap));
    world.willow.mishap(PI_ItemStrength, mishap);
    tap("use", "☆異端 Lv1", "☆異端 Lv1", "OK");
    if (mishap == Mishap::Refused) {
      ASSERT_TRUE(shows("強化できませんでした", 5));
      driver.back();
      EXPECT_TRUE(until([] { return !sees("強化できませんでした"); }, 1));
      EXPECT_TRUE(sees("The old forge")) << "the back key closes the notice alone";
    }
    frames(2);
    EXPECT_TRUE(until(isFree, 40));
    frames(40);
    // A refusal is an answer and ends the wait at once. Silence frees the player as well, but
    // after a long wait and with this notice.
    EXPECT_EQ(isLogged("時間がかかっています"), mishap == Mishap::Silence);
    EXPECT_FALSE(sees("成功しました"));
    EXPECT_EQ(money(), 1000);
  }
  tap("閉じる");
}

/// The player goes on while the answer is late, but pays once.
TEST_F(Smith, worksOnOneThingAtATime) {
  const size_t better = count(kBetterSword);
  world.willow.mishap(PI_ItemStrength, Mishap::Late);
  tap("use", "☆異端 Lv1", "☆異端 Lv1", "OK");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 40));
  // The first order is still open, so this logs a notice and doesn't get as far as the choice of
  // material.
  tap("use");
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("☆異端 Lv1"));
  world.willow.mishap(PI_ItemStrength, Mishap::None);
  EXPECT_TRUE(until([=] { return count(kBetterSword) == better + 1; }, 5));
  // Two taps on use, one payment: 1000 - 200.
  EXPECT_EQ(money(), 800);
}

/// The first is done at last while the player is asked about the second.
TEST_F(Smith, makesOneThoughItIsDoneWhileThePlayerIsAskedAgain) {
  const auto steel = [] { return customer().part<ItemBag>().getItemAllSlotNum(kSteel); };
  const int32 before = steel();
  tap("精錬する");
  world.willow.mishap(PI_ItemCreate, Mishap::Late);
  tap("use", "OK");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています") && isFree(); }, 40));
  frames(10);
  tap("use"), frames(10);
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("OK"));
  world.willow.mishap(PI_ItemCreate, Mishap::None);
  ASSERT_TRUE(until([&] { return steel() == before + 1; }, 5));
  // Gives a second piece time to turn up. A count taken as soon as the first arrives would miss
  // it.
  frames(120);
  EXPECT_EQ(steel(), before + 1);
}

TEST_F(Smith, tellsThePoorWhatIsMissing) {
  // Changes the purse on the server and has it tell the client. Waiting for the 10 below matters,
  // because the window would otherwise still reckon with 1000.
  world.willow.tell("Mira", [](sample::Person& mira) {
    mira.part<sample::Purse>().coins = 10;
    sample::tellStatus(mira);
  });
  ASSERT_TRUE(until([] { return money() == 10; }, 5));
  tap("use", "☆異端 Lv1", "☆異端 Lv1", "OK");
  EXPECT_TRUE(shows("お金が足りません", 5));
}

TEST_F(Smith, knowsItemsByTheirSound) {
  // Nothing typed lets the sword through. Its name is also found by its reading, in hiragana or in
  // half-width katakana.
  const struct {
    int32 item;
    const char* typed;
    bool isMeant;
  } cases[] = {
      {kSword, "", true},     {kSword, "見習い", true}, {kSword, "みならい", true},
      {kSword, "ﾐﾅﾗｲ", true}, {kSword, "ゆみ", false},  {8121, "さんかく", true},
  };
  for (const auto& [item, typed, isMeant] : cases)
    EXPECT_EQ(soundsLike(Item(GetItemData(item)), typed), isMeant) << typed;
}

}  // namespace
}  // namespace morva
