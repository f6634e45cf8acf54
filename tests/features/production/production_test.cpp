// Players make things of what they carry.
#include "net/packets/production.h"

#include "features/production/crafts.h"
#include "net/environment.h"
#include "net/packets/bag.h"
#include "net/packets/strengthen.h"
#include "sampleworld/world/bag.h"
#include "skills/rules/bonus.h"
#include "state/bag.h"
#include "state/buff_fortune.h"
#include "state/customer.h"
#include "state/status.h"
#include "tests/expect_error.h"
#include "tests/in_game.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/windows/window_invite_select.h"

namespace morva {
namespace {

using sample::Mishap;
// Item ids. By the tests below, two kMoss make one kHerb, and each kHat that succeeds uses up one
// kStrawHat.
constexpr int32 kHerb = 1, kMoss = 2, kStrawHat = 3101, kHat = 3102, kSword = 4001;

struct Production : InGame {
  void SetUp() override {
    open("UI_Menu_Production", "Mira");
    // The tests note their counts as they begin, and before the server's bag has come those would
    // be zero. A fatal failure here keeps the test's body from running.
    ASSERT_TRUE(until([] { return !bag().itemBag().empty(); }));
  }
  static const ItemBag& bag() { return customer().part<ItemBag>(); }
  static int32 count(int32 id) { return customer().part<ItemBag>().getItemAllSlotNum(id); }
  // The flag is up while a work runs and has to come down again however the work ends, so many
  // tests close with this check.
  static bool isFree() { return !OperationRestrict::Instance()->RestrictFlag(); }
  // Stops short of 作る, so that a test can still arrange how the server behaves before anything is
  // sent.
  void layOutHerbs() { tap("錬金", "レシピ", "やくそう", "素材を並べる"); }
};

TEST_F(Production, brewsHerbsOfMoss) {
  const int32 herbs = count(kHerb), moss = count(kMoss);
  layOutHerbs();
  // The number starts at 1, so two taps on plus ask for 3: that is 3 herbs, 3 × 2 = 6 moss and 3 ×
  // 5 = 15 experience.
  tap("作る", "plus", "plus", "決定");
  EXPECT_FALSE(isFree());
  // Only this line is waited for. The checks after it look once, so the other lines, the bag and
  // the free touches must be there by then.
  ASSERT_TRUE(until([] { return isLogged("錬金の経験値を15得ました"); }, 10));
  EXPECT_TRUE(isLogged("3回のうち成功3回、失敗0回") && isLogged("やくそうを3個作りました"));
  EXPECT_EQ(count(kHerb), herbs + 3);
  EXPECT_EQ(count(kMoss), moss - 6);
  EXPECT_TRUE(isFree());
}

/// Also between two works, and no longer than that.
TEST_F(Production, isLeftAloneWhileMaterialsLieThere) {
  const auto isAsked = [] { return bool(findAny<WindowInviteSelect>()); };
  tap("装備合成 星の付与", "素材にする装備を選ぶ", "見習いの剣◇☆", "見習いの剣◇☆");
  // One invitation is sent, and the window that appears after "back" must come from it: it is put
  // off while the sword lies in its place, not dropped.
  world.obey("pester Greta 1");
  EXPECT_FALSE(until(isAsked, 2));
  tap("back");
  EXPECT_TRUE(until(isAsked, 5));
  // The first window has to go, or isAsked would stay true for the second half.
  tap("reject");
  result(MenuCreater::CreateMenuAsync("UI_Menu_Production"));
  layOutHerbs();
  world.obey("pester Greta 1");
  EXPECT_FALSE(until(isAsked, 2));
  tap("作る", "決定");
  ASSERT_TRUE(until([] { return isLogged("錬金の経験値を5得ました"); }, 10));
  // The herb is made, but the menu is ready for the next one, so the second invitation goes on
  // waiting until "back".
  EXPECT_FALSE(until(isAsked, 2));
  tap("back");
  EXPECT_TRUE(until(isAsked, 5));
}

TEST_F(Production, putsMaterialsIntoPlacesByHand) {
  tap("鍛冶", "素材を選ぶ", "装備");
  ASSERT_TRUE(shows("見習いの剣◇☆"));
  tap("見習いの剣◇☆", "select", "はい");
  EXPECT_TRUE(sees("------")) << "nothing is made of a sword alone";
  tap("素材を選ぶ", "クリスタ", "鉄鉱石", "select", "plus", "enter");
  // Sword and ore together strengthen the sword, so what comes of them is named as a sword again.
  ASSERT_TRUE(shows("見習いの剣", 2));
  const auto sword = bag().findItemsByID(kSword).at(0);
  // No number is asked for here: 作る begins the work at once, where herbs need 決定 as well.
  tap("作る");
  ASSERT_TRUE(until([] { return isLogged("攻撃力が6になりました"); }, 10));
  EXPECT_FALSE(isLogged("鉄鉱石")) << "ore gets no better";
}

TEST_F(Production, makesSeveralOfEquipment) {
  // Set in the client's own state; the sample server isn't told by this.
  customer().part<PlayerStatus>().status.bNeedlework = 900;
  // Two hats are given one by one. With the one that Mira carries already they make the 3 that are
  // waited for before the menu is used.
  world.willow.tell("Mira", [](auto& mira) {
    for (int i = 0; i < 2; ++i) give(mira, {.id = kStrawHat, .slotnum = 1});
  });
  const int32 hats = count(kHat);
  ASSERT_TRUE(until([] { return count(kStrawHat) == 3; }, 10));
  // Three taps on plus would ask for 4, but three straw hats allow no more than 3 tries, as the
  // log then says.
  tap("裁縫", "レシピ", "魔法使いの帽子", "素材を並べる", "作る", "plus", "plus", "plus", "決定");
  ASSERT_TRUE(until([] { return isLogged("3回のうち成功2回、失敗1回"); }, 10));
  // Two tries succeed and take a straw hat each, 3 - 2 = 1; the try that fails leaves its hat in
  // the bag.
  EXPECT_EQ(count(kHat), hats + 2);
  EXPECT_EQ(count(kStrawHat), 1) << "only what stacks is lost";
}

TEST_F(Production, findsRecipesAndRemembersFavourites) {
  tap("裁縫", "レシピ", "魔法使いの帽子");
  EXPECT_TRUE(sees("麦わら帽子"));
  // Going back twice and opening the recipes anew shows that the favourite is kept outside the
  // list in which it was chosen.
  tap("お気に入りに入れる", "back", "back");
  tap("裁縫", "レシピ");
  // The favourites are on the page before the one that opens first.
  tap("previous");
  EXPECT_TRUE(shows("裁縫 お気に入り", 2));
  EXPECT_TRUE(sees("魔法使いの帽子"));
}

TEST_F(Production, claimsNothingThatTheServerDidNotGrant) {
  // Each case has the taps that lead from the menu to the request, the request that goes wrong,
  // and words that may be logged only if the server granted it.
  const struct {
    std::vector<const char*> taps;
    uint16 message;
    const char* claim;
  } cases[] = {
      {{"錬金", "レシピ", "やくそう", "素材を並べる", "作る", "決定"},
       PI_Production2,
       "作りました"},
      {{"装備合成 星の強化", "星を強くする装備を選ぶ", "☆しなる腕 Lv1", "☆しなる腕 Lv1",
        "素材にする装備を選ぶ", "☆しなる腕 Lv1", "☆しなる腕 Lv1", "合成する", "はい"},
       PI_EquipStrengthen,
       "強くなりました"},
  };
  // Each case runs twice in the same menu, once with a refusal and once without an answer, so each
  // round must leave the menu as the next one needs it.
  for (const auto& [taps, message, claim] : cases)
    for (const auto mishap : {Mishap::Refused, Mishap::Silence}) {
      SCOPED_TRACE(fmt::format("{} {}", claim, int(mishap)));
      // The log keeps the lines of earlier rounds. Searching from this size on keeps a "takes
      // long" line of one round from counting in the next.
      const size_t before = textLog().GetLogList().size();
      world.willow.mishap(message, mishap);
      for (const char* name : taps) tap(name);
      // Lets the request begin first; otherwise isFree could be true before anything was
      // restricted.
      frames(2);
      EXPECT_TRUE(until(isFree, 40));
      // Gives a wrong claim time to appear after the touches are free.
      frames(40);
      // A refusal is an answer, so the notice that it takes long belongs to silence alone.
      EXPECT_EQ(isLogged("時間がかかっています", before), mishap == Mishap::Silence);
      EXPECT_FALSE(isLogged(claim, before));
      world.willow.mishap(message, Mishap::None);
      tap("back");
    }
}

TEST_F(Production, followsTheBagWhileAnAnswerIsLate) {
  layOutHerbs();
  // Late holds the answer back until the mishap is set to None, which this test doesn't do: the
  // menu has to follow the bag while it still waits.
  world.willow.mishap(PI_Production2, Mishap::Late);
  tap("作る", "決定");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 40));
  const int32 moss = count(kMoss);
  world.willow.tell("Mira", [](auto& mira) {
    give(mira, {.id = kMoss, .slotnum = 1, .flag = ItemPacket::STACKABLE});
  });
  ASSERT_TRUE(until([=] { return count(kMoss) == moss + 1; }, 10));
  // The menu shows what is held against what is needed, and one herb needs 2 moss. With 10 moss
  // held before, it would have to show 11 and 2.
  EXPECT_TRUE(shows(getRString("string_format_value_separator_value_4_digits", moss + 1, 2), 2));
}

/// It has been used otherwise.
TEST_F(Production, beginsNothingWhenAMaterialRunsOutWhileThePlayerSaysHowMany) {
  layOutHerbs();
  tap("作る");
  ASSERT_TRUE(shows("決定"));
  // Takes the moss on the server while the question for the number is open. 999 is more than the
  // stack holds, so nothing is left of it.
  world.willow.tell("Mira", [](sample::Person& mira) {
    const auto& items = mira.part<sample::Bag>().items;
    sample::take(mira, std::ranges::find(items, kMoss, &ItemPacket::id)->uuid, 999);
  });
  ASSERT_TRUE(until([] { return count(kMoss) == 0; }, 10));
  // takeHeard empties the list of what the server has heard, so the count below covers only what
  // 決定 sends.
  world.willow.takeHeard();
  tap("決定"), frames(20);
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_Production2), 0);
  EXPECT_TRUE(isFree());
}

TEST_F(Production, brewsOnceThoughItIsDoneWhileThePlayerIsAskedAgain) {
  const int32 herbs = count(kHerb);
  layOutHerbs();
  world.willow.mishap(PI_Production2, Mishap::Late);
  tap("作る", "決定");
  // Touches come free although the answer is still out, which is what makes a second try possible
  // at all.
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています") && isFree(); }, 40));
  frames(10);
  world.willow.takeHeard();
  tap("作る"), frames(10);
  // The second try ends with a notice, before the number is asked for.
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("決定"));
  world.willow.mishap(PI_Production2, Mishap::None);
  ASSERT_TRUE(until([=] { return count(kHerb) == herbs + 1; }, 10));
  // One herb more and no further request since the list was emptied: the late answer belonged to
  // the first request.
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_Production2), 0);
}

TEST_F(Production, leavesTouchesFreeWhenItsMenuCloses) {
  layOutHerbs();
  world.willow.mishap(PI_Production2, Mishap::Silence);
  tap("作る", "決定");
  frames(10);
  // Without this the last check would prove nothing, since the touches might never have been held.
  ASSERT_FALSE(isFree());
  destroy(findObject("UI_Menu_Production"));
  frames(3);
  EXPECT_TRUE(isFree());
  EXPECT_FALSE(sees("作っています"));
}

/// The answer has come, and the work isn't done yet.
TEST_F(Production, isToldOfThoughTheLinkEndsMeanwhile) {
  layOutHerbs();
  const int32 moss = count(kMoss);
  tap("作る", "決定");
  // The moss goes down as soon as the answer is in, while the work still shows on the screen; the
  // link has to be cut in between.
  ASSERT_TRUE(until([=] { return count(kMoss) < moss; }, 2));
  // Stands before the cut and lives to the end of the test, so the error is expected for as long
  // as it may come.
  const ExpectError lost("connection lost");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until(plays));
  EXPECT_TRUE(until([] { return isLogged("錬金の経験値を5得ました"); }, 10));
}

/// The full bag's window closes all menus.
TEST_F(Production, isToldOfBeforeTheBagIsTidied) {
  layOutHerbs();
  tap("作る", "決定");
  // Sent right after 決定, so the full bag is reported while the herb is still being made. The
  // experience must be logged first and the window come after it.
  world.willow.tell("Mira", [](sample::Person& mira) {
    mira.send(PI_ItemCram, mira.part<sample::Bag>().add({.id = kStrawHat, .slotnum = 1}));
  });
  EXPECT_TRUE(until([] { return isLogged("錬金の経験値を5得ました"); }, 10));
  EXPECT_TRUE(shows("バッグがいっぱいです", 5));
}

TEST_F(Production, passesAStarOn) {
  tap("装備合成 星の付与", "素材にする装備を選ぶ", "見習いの剣◇☆", "見習いの剣◇☆");
  tap("星を受け取る装備を選ぶ", "見習いの剣◇◇", "見習いの剣◇◇");
  // The rate shows once both places are filled, before the player agrees.
  EXPECT_TRUE(shows("100%", 2));
  tap("合成する", "はい");
  ASSERT_TRUE(until([] { return isLogged("が付きました"); }, 10));
  EXPECT_TRUE(sees("星を受け取る装備を選ぶ")) << "the places are empty again";
}

TEST_F(Production, usesUpNothingThatIsLocked) {
  constexpr int32 kTwoStars = 8202;
  world.willow.tell("Mira", [](sample::Person& mira) {
    // Changes the items in the server's bag and sends each one, so that server and client agree on
    // what is locked.
    for (auto& item : mira.part<sample::Bag>().items)
      if (item.star == 6 || item.id == kTwoStars)
        item.flag |= ItemPacket::LOCK, mira.send(PI_ItemChange, item);
  });
  const auto isLocked = [](int32 id) {
    return std::ranges::any_of(bag().findItemsByID(id), [](auto& it) { return it->isLock(); });
  };
  ASSERT_TRUE(until([=] { return isLocked(kSword) && isLocked(kTwoStars); }, 5));
  tap("装備合成 星の付与", "補助アイテムを選ぶ");
  // The powder that isn't locked is waited for first. Only then is the list filled, and the other
  // one's absence means something.
  EXPECT_TRUE(shows("ひとつ星の粉", 2));
  EXPECT_FALSE(sees("ふたつ星の粉"));
  tap("ひとつ星の粉", "ひとつ星の粉", "素材にする装備を選ぶ");
  EXPECT_TRUE(shows("☆しなる腕 Lv1", 2));
  EXPECT_FALSE(sees("☆異端 Lv1"));
}

/// The window that offers materials can lock them, too.
TEST_F(Production, givesBackWhatIsLockedMeanwhile) {
  layOutHerbs();
  // Tapping the moss that is laid out opens the window of materials, where the same moss is chosen
  // and locked.
  tap("ひかり苔", "収集", "ひかり苔", "lock");
  ASSERT_TRUE(until([] { return bag().findItemsByID(kMoss).at(0)->isLock(); }, 5));
  driver.back();
  frames(10);
  EXPECT_TRUE(sees("------")) << "nothing is left to make herbs of";
}

/// It comes from the last combination, which is answered late.
TEST_F(Production, losesNoStarThatThePlayerDoesNotKnowOf) {
  // Fills both places and stops at the question, so the caller decides whether to agree.
  const auto combine = [this](const char* star) {
    tap("素材にする装備を選ぶ", star, star, "星を受け取る装備を選ぶ", "見習いの剣◇◇",
        "見習いの剣◇◇", "合成する");
  };
  // Looks the item up at each call, so it sees the star that the late answer brings.
  const auto star = [] { return bag().findItemsByID(4002).at(0)->star; };
  tap("装備合成 星の付与");
  world.willow.mishap(PI_EquipAppend, Mishap::Late);
  combine("☆しなる腕 Lv1");
  tap("はい");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 40));
  combine("☆異端 Lv1");
  // The question would speak of a sword without a star, which is no longer true once the first
  // answer comes. So it isn't asked while that is out.
  EXPECT_TRUE(shows("前の結果を待っています", 2) && !sees("を付けますか"));
  world.willow.mishap(PI_EquipAppend, Mishap::None);
  ASSERT_TRUE(until([=] { return star() == 1; }, 5));
  // What was chosen for the second combination still lies there. The sword has star 1 by now, so
  // the question says that it will change into another.
  tap("合成する");
  EXPECT_TRUE(shows("に変わります", 2));
}

/// Mira smiths at 1, sews at 4, and no craft counts beyond 20.
TEST_F(Production, estimatesHowLikelyItSucceeds) {
  auto& status = customer().part<PlayerStatus>().status;
  status.bForge = 500, status.bNeedlework = 3000, status.bStr = 50, status.bAgi = 25;
  const auto recipe = [](std::vector<ProductionData> skills, int32 difficulty, bool strengthens) {
    return ProductionRecipe{.skills = std::move(skills),
                            .isStrengthening = strengthens,
                            .difficulty = difficulty,
                            .success = 90};
  };
  // best is copied before either is changed, so it is 15 above the item data and sword only 5. The
  // casts are needed because the sums are int.
  Item sword(GetItemData(kSword)), best = sword, hat(GetItemData(kHat));
  best.attack = int16(best.attack + 15);
  sword.attack = int16(sword.attack + 5);
  hat.defence = int16(hat.defence + 1);
  // The first case gives 40 + 30 + 2 - 1 = 71. Raising the skill's number from 5 to 10 takes off
  // 10, and a difficulty of 5 takes off 25. At that pace 50 would give 71 - 90 = -19; 1 is
  // expected instead, so the rate has a floor.
  const struct {
    ProductionRecipe recipe;
    const Item* equipment;
    // Empty where no rate can be told: when equipment is to be strengthened and none is given, or
    // when it is best, which is too far above its data.
    std::optional<int32> rate;
  } cases[] = {
      {recipe({{1, 5}}, 0, false), nullptr, 40 + 30 + 2 - 1},
      {recipe({{1, 5}}, 5, false), nullptr, 40 + 30 + 2 - 1 - 25},
      {recipe({{1, 10}}, 0, false), nullptr, 40 + 30 + 2 - 1 - 10},
      {recipe({{1, 5}, {3, 10}}, 0, false), nullptr, 40 + 30 + 2 + 1 + 10 - 4},
      {recipe({{3, 1}}, 0, false), nullptr, 90 - 1},
      {recipe({{1, 50}}, 0, false), nullptr, 1},
      {recipe({{1, 5}}, 0, true), nullptr, {}},
      {recipe({{1, 5}}, 0, true), &sword, 40 + 60 - 30 + 2 - 1},
      {recipe({{1, 5}}, 0, true), &hat, 40 + 60 - 20 + 2 - 1},
      {recipe({{1, 5}}, 0, true), &best, {}},
  };
  for (int i = 0; const auto& [recipe, equipment, rate] : cases)
    EXPECT_EQ(successRate(recipe, equipment), rate) << i++;
  // The day's fortune adds its 4 to the first case, 71 + 4 = 75, and stays in force for the check
  // after it.
  customer().part<Fortune>().today = {.drop = 4, .exp = 3, .color = 0};
  EXPECT_EQ(successRate(cases[0].recipe, nullptr), *cases[0].rate + 4) << "a day for smiths";
  // The bonus of 3 counts once for each of the two skills, so the sum is 40 + 30 + 2 + 4 - 4 + 6 =
  // 78.
  serverBStatus()[size_t(Bonus::bProdSucRate)] = 3;
  EXPECT_EQ(successRate(recipe({{1, 5}, {7, 0}}, 0, false), nullptr), 40 + 30 + 2 + 4 - 4 + 2 * 3)
      << "it helps with each technique, be it a craft or not";
}

}  // namespace
}  // namespace morva
