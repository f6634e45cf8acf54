// A player puts things into the storage and takes them out, by either menu.
#include "engine/ui/input_field.h"
#include "net/packets/billing.h"
#include "sampleworld/world/bag.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/storage.h"
#include "tests/in_game.h"
#include "ui/in_app/dialogs.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

// Plays both storage menus through taps, typed text and the back key against a sample server, and
// compares what the client holds afterwards with what was there before. Storages has the shared
// helpers; OneList opens the menu with a single list, BoxByBox the one where a box is chosen
// first. Most steps wait with until() or shows(), because answers arrive some frames after a tap.
// Mishaps set on the server refuse, delay or swallow the answer to one kind of packet, and setting
// Mishap::None lets a delayed one through.
constexpr int32 kMoss = 2, kHat = 3101, kPotion = 9001;

struct Storages : InGame {
  void enterMenu(const std::string& menu) {
    open(menu, "Tobin");
    // The menu can be up before its contents are, so this waits for a storage with a size and for
    // the restriction to be lifted. A failed ASSERT leaves just this method, but gtest then skips
    // the test body, as the callers are SetUp methods.
    ASSERT_TRUE(until([] { return isFree() && storage().size(); }));
  }
  static Storage& storage() { return customer().part<Storage>(); }
  static bool isFree() { return !OperationRestrict::Instance()->RestrictFlag(); }
  static int32 held(int32 item) { return customer().part<ItemBag>().getItemAllSlotNum(item); }
  /// The storage's list lies at the left, the bag's at the right.
  void tapStored(const std::string& name) {
    // Has to come before the search below, since std::ranges::min must not be given an empty
    // range.
    ASSERT_TRUE(shows(name, 5));
    const auto things = Driver::shown();
    // Both lists can show the same name. The one with the smallest x is taken and tapped at its
    // centre.
    const auto row = std::ranges::min(
        things | std::views::filter([&](const ShownThing& one) { return one.text == name; }), {},
        [](const ShownThing& one) { return one.area.x; });
    driver.tap(fmt::format("{},{}", row.area.center().x, row.area.center().y));
  }
  // Menus and windows are counted apart. That lets a test tell whether the back key closed a
  // dialog alone or the menu under it too.
  static bool hasMenu() { return UIHierarchyManager::Instance()->GetMenuHierarchyCount() > 0; }
  static bool hasWindow() { return UIHierarchyManager::Instance()->GetWindowHierarchyCount() > 0; }
};

struct OneList : Storages {
  void SetUp() override { enterMenu("UI_Menu_StorageMenu2"); }
  // Adds up the client's copy over all boxes, so it shows what the menu believes and not what the
  // server has.
  static int32 stored(int32 item) {
    int32 count = 0;
    for (const auto& one : storage().all)
      if (one.itemPacket.id == item) count += one.itemPacket.GetNum();
    return count;
  }
};

TEST_F(OneList, findsWhatIsTyped) {
  tap("toStorage");
  tapStored("装備");
  tap("search");
  frames(2);
  driver.type("むぎわら");
  tapStored("装備");
  ASSERT_TRUE(shows("麦わら帽子◇", 5));
  EXPECT_FALSE(sees("狩人の服"));
  const int32 hats = held(kHat);
  tapStored("麦わら帽子◇");
  // The count starts at one, and minus from there goes round to the largest. Both hats come out
  // and none stays stored.
  tap("move", "minus", "enter");
  EXPECT_TRUE(until([&] { return held(kHat) == hats + 2; }, 5));
  EXPECT_TRUE(until([] { return isLogged("を2個引き出しました。"); }, 5));
  EXPECT_EQ(stored(kHat), 0);
}

TEST_F(OneList, isUnderItsFilterForTheBackKey) {
  tap("toStorage");
  tapStored("装備");
  tap("filterButton");
  ASSERT_TRUE(shows("投擲武器", 5));
  driver.back();
  // The first back key takes away the filter and leaves the menu; the second one below closes the
  // menu.
  EXPECT_TRUE(until([] { return !sees("投擲武器"); }, 1) && hasMenu());
  driver.back();
  EXPECT_TRUE(until([] { return !hasMenu(); }, 2));
}

TEST_F(OneList, movesManyThings) {
  const int32 potions = held(kPotion), moss = held(kMoss);
  tap("depositAll");
  frames(10);
  driver.back();
  // Backing out of the question must move nothing, which the count of potions proves before the
  // deposit is confirmed.
  ASSERT_TRUE(until([] { return !hasWindow(); }, 2));
  EXPECT_EQ(held(kPotion), potions) << "that was no";
  tap("depositAll", "決定");
  ASSERT_TRUE(until([] { return held(kPotion) == 0 && isFree(); }, 10));
  // The storage starts with 210 potions and 40 moss, and the whole stock of the bag comes on top.
  EXPECT_EQ(stored(kPotion), 210 + potions);
  EXPECT_EQ(stored(kMoss), 40 + moss);
  driver.tap("depositAll");
  frames(10);
  EXPECT_FALSE(hasWindow()) << "nothing is left";

  // The first tap on a row marks it and the second unmarks it. Backing out of the question keeps
  // the marks, so the next move needs no new ones and brings out all the potions.
  tap("toStorage", "many", "赤いポーション", "やくそう", "やくそう", "move");
  driver.back();
  tap("move", "決定");
  EXPECT_TRUE(until([&] { return held(kPotion) == 210 + potions; }, 10));
  EXPECT_EQ(held(1), 0) << "the second tap took it back";
}

TEST_F(OneList, keepsWhatIsMarkedWhileThePlayerSearches) {
  const int32 potions = held(kPotion);
  tap("toStorage", "many");
  tapStored("赤いポーション");
  tap("search");
  frames(2);
  driver.type("むぎわら");
  // The typed text stays in force on another page. The marked potions are out of sight by now, yet
  // the move below still takes them.
  tapStored("装備");
  ASSERT_TRUE(shows("麦わら帽子◇", 5));
  tap("move", "決定");
  EXPECT_TRUE(until([&] { return held(kPotion) > potions; }, 10));
}

/// A late answer to what was asked before has taken it.
TEST_F(OneList, letsGoWhatIsNoLongerStored) {
  tap("toStorage");
  tapStored("赤いポーション");
  tap("move");
  ASSERT_TRUE(until(hasWindow, 2));
  driver.back();
  ASSERT_TRUE(until([] { return !hasWindow(); }, 2));
  // Erasing from the vector tells nobody by itself, so the change is raised after it. The chosen
  // thing is gone then, and a move may not open its window again.
  std::erase_if(storage().all, [](const auto& one) { return one.itemPacket.id == kPotion; });
  customer().raise(CHANGE_FLAG::ITEM);
  frames(2);
  driver.tap("move");
  EXPECT_FALSE(until(hasWindow, 1));
}

TEST_F(OneList, locksAndUnlocks) {
  tap("赤いポーション");
  // The same button does both, so the second round starts from what the first one reached. Waiting
  // for isFree() keeps its tap from falling into the restriction of the first request.
  for (const bool isLocked : {true, false}) {
    tap("lock");
    EXPECT_TRUE(until(
        [&] {
          const auto potions = customer().part<ItemBag>().findItemsByID(kPotion);
          return potions.at(0)->isLock() == isLocked && isFree();
        },
        5));
  }
}

TEST_F(OneList, offersPlaces) {
  world.willow.tell("Tobin", [](sample::Person& tobin) { sample::resizeBag(tobin, 19); });
  ASSERT_TRUE(until([] { return customer().part<ItemBag>().size == 19; }, 5));
  const int32 free = customer().part<ItemBag>().getBagSpace(), potions = held(kPotion);
  tap("toStorage");
  tapStored("赤いポーション");
  tap("move", "minus", "enter");
  ASSERT_TRUE(shows("バッグがいっぱい", 5) || shows("かばんがいっぱい", 1));
  // What fits is taken before the window comes up: the potion stack already in the bag is filled
  // to 99, and so is each free place. With 5 potions and one free place that is 94 + 99 more, 198
  // in all.
  EXPECT_EQ(held(kPotion), (free + 1) * 99) << potions;
  driver.back();
  EXPECT_TRUE(until([] { return !hasWindow(); }, 2) && hasMenu());
}

/// The first one makes the bag larger at last while the player is asked about the second.
TEST_F(OneList, usesOnePremiumItemForMorePlaces) {
  const auto places = [] { return customer().part<ItemBag>().size; };
  world.willow.tell("Tobin", [](sample::Person& tobin) { sample::resizeBag(tobin, 19); });
  ASSERT_TRUE(until([=] { return places() == 19; }, 5));
  const auto takeAll = [this] {
    tapStored("赤いポーション");
    tap("move", "minus", "enter");
    ASSERT_TRUE(shows("バッグがいっぱい", 5));
    tap("use");
    ASSERT_TRUE(shows("はい", 5));
  };
  tap("toStorage");
  takeAll();
  // The answer to the premium item is held back until the mishap is lifted. Meanwhile the client
  // stops waiting, logs that it takes long and frees the player.
  world.willow.mishap(PI_BillingWithdraw, sample::Mishap::Late);
  tap("はい");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています") && isFree(); }, 40));
  frames(10);
  // Empties the record of what the server heard, so the count at the end covers the second attempt
  // alone. It must be zero, or a second item would be used up.
  world.willow.takeHeard();
  tapStored("赤いポーション");
  tap("move", "minus", "enter"), frames(30);
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("はい"));
  world.willow.mishap(PI_BillingWithdraw, sample::Mishap::None);
  ASSERT_TRUE(until([=] { return places() > 19; }, 5));
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_BillingWithdraw), 0);
}

TEST_F(OneList, offersNoShopWhileNobodyKnowsWhatThePlayerHas) {
  world.willow.tell("Tobin", [](sample::Person& tobin) { sample::resizeBag(tobin, 19); });
  ASSERT_TRUE(until([] { return customer().part<ItemBag>().size == 19; }, 5));
  // The bag is full again, but the list of premium items gets no answer. The player reads of the
  // timeout in the log and is offered nothing.
  world.willow.mishap(PI_BillingList, sample::Mishap::Silence);
  tap("toStorage");
  tapStored("赤いポーション");
  tap("move", "minus", "enter");
  EXPECT_TRUE(until([] { return isLogged("タイムアウト"); }, 20));
  frames(10);
  EXPECT_TRUE(hasMenu() && !hasWindow());
}

/// Whoever comes back from the shop may have bought more room.
TEST_F(OneList, growsAfterAVisitToTheShop) {
  // Shrinks the client's copy alone, to have the deposit fail for want of room. The 350 places
  // below come from the server after the visit.
  storage().resize(1);
  tap("青いポーション", "move", "enter");
  ASSERT_TRUE(shows("倉庫がいっぱい", 5));
  tap("ショップへ", "戻る");
  EXPECT_TRUE(until([] { return storage().size() == 350 && storage().isWhole && isFree(); }, 10));
  EXPECT_TRUE(hasMenu() && !hasWindow());
}

TEST_F(OneList, leadsToTheShopAgainOnlyOnceTheStorageHasGrown) {
  storage().resize(1);
  // Coming back from the shop asks the server to expand the storage. While that answer is open,
  // another deposit into the full storage logs a notice and doesn't lead to the shop again.
  world.willow.mishap(PI_UseBillingItemExpandStorage, sample::Mishap::Late);
  tap("青いポーション", "move", "enter", "ショップへ", "戻る");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています") && isFree(); }, 40));
  tap("青いポーション", "move", "enter"), frames(30);
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !hasWindow());
}

TEST_F(OneList, survivesARefusal) {
  const int32 potions = held(kPotion);
  world.willow.mishap(PI_NewStrageDeposit, sample::Mishap::Refused);
  tap("赤いポーション", "move", "enter");
  EXPECT_TRUE(until([] { return isLogged("を預ける途中で失敗しました。"); }, 5) && hasMenu());
  world.willow.mishap(PI_NewStrageDeposit, sample::Mishap::None);
  tap("赤いポーション", "move", "enter");
  EXPECT_TRUE(until([&] { return held(kPotion) == potions - 1; }, 5));
  // One more than the 210 at the start: the refused attempt has left no trace in the client's
  // count.
  EXPECT_EQ(stored(kPotion), 211);
}

/// Some are used while the player says how many.
TEST_F(OneList, takesWhatIsLeft) {
  tap("赤いポーション", "move", "minus");  // all of them
  world.willow.tell("Tobin", [](sample::Person& tobin) {
    const auto& items = tobin.part<sample::Bag>().items;
    sample::take(tobin, std::ranges::find(items, kPotion, &ItemPacket::id)->uuid, 2);
  });
  // The client must know of the loss before enter is tapped. All 5 were chosen and 3 are left, so
  // 3 go in and 210 becomes 213.
  ASSERT_TRUE(until([] { return held(kPotion) == 3; }, 5));
  tap("enter");
  EXPECT_TRUE(until([] { return held(kPotion) == 0; }, 5));
  EXPECT_TRUE(until([] { return isFree() && !hasWindow(); }, 5) && hasMenu());
  EXPECT_EQ(stored(kPotion), 213);
}

/// What the client has of the storage isn't what the server has.
TEST_F(OneList, isReadAnewWhenItIsWrong) {
  const int32 potions = held(kPotion);
  tap("toStorage");
  tapStored("赤いポーション");
  tap("move");
  // Cleared while the window is open, so the request goes out for a thing the client no longer
  // lists. The server still grants it, and the storage is read again: 210 less one is 209.
  storage().all.clear();
  tap("enter");
  ASSERT_TRUE(until([&] { return held(kPotion) == potions + 1 && storage().isWhole; }, 10));
  EXPECT_EQ(stored(kPotion), 209);
  tapStored("赤いポーション");
  tap("move", "enter");
  EXPECT_TRUE(until([&] { return held(kPotion) == potions + 2; }, 5));
}

/// What was asked before it opened has been settled only now.
TEST_F(OneList, isReadAnewWhenItsStoreIsInDoubt) {
  storage().isWhole = false;
  customer().raise(CHANGE_FLAG::ITEM);
  EXPECT_TRUE(until([] { return storage().isWhole; }, 5));
}

// Built on Storages, because the SetUp of OneList would wait for the very list that is silenced
// here. The mishap has to be set before the menu is opened.
TEST_F(Storages, endWithAServerThatIsSilent) {
  enter("Tobin");
  world.willow.mishap(PI_StrageList, sample::Mishap::Silence);
  open("UI_Menu_StorageMenu2", "Tobin");
  driver.back();
  EXPECT_TRUE(until([] { return !hasMenu(); }, 2)) << "nobody has to wait for it";
  open("UI_Menu_StorageMenu2", "Tobin");
  ASSERT_TRUE(shows("通信できませんでした", 100));
  world.willow.takeHeard();
  tap("戻る");
  EXPECT_TRUE(until([] { return !hasMenu(); }, 5));
}

struct BoxByBox : Storages {
  void SetUp() override {
    enterMenu("UI_Menu_StorageMenu");
    tap("倉庫A", "倉庫A");
    ASSERT_TRUE(shows("何をしますか", 5));
  }
};

TEST_F(BoxByBox, movesOneThing) {
  const int32 potions = held(kPotion);
  tap("toPickUp", "赤いポーション", "pickUp");
  // Closes the question of how many and leaves the thing chosen, so pickUp can be tapped again at
  // once.
  driver.back();
  tap("pickUp", "enter");
  EXPECT_TRUE(until([&] { return held(kPotion) == potions + 1; }, 5));
  tap("toWork", "toDeposit", "赤いポーション", "deposit", "enter");
  EXPECT_TRUE(until([&] { return held(kPotion) == potions; }, 5));
  // One potion went out and one came back, so the first stack of box 0 has its 150 again.
  EXPECT_EQ(storage().find(0)->items[0].slotnum, 150);
  // Each back key leaves one panel, and the menu has to be there until the third.
  for (const char* panel : {"its things", "the box", "all boxes"}) {
    EXPECT_TRUE(hasMenu()) << panel;
    driver.back();
    frames(5);
  }
  EXPECT_FALSE(hasMenu());
}

TEST_F(BoxByBox, tellsOfARefusal) {
  const int32 potions = held(kPotion);
  world.willow.mishap(PI_StrageWithdraw, sample::Mishap::Refused);
  tap("toPickUp", "赤いポーション", "pickUp", "enter");
  EXPECT_TRUE(until([] { return isLogged("を引き出す途中で失敗しました。"); }, 5) && hasMenu());
  EXPECT_EQ(held(kPotion), potions);
}

TEST_F(BoxByBox, isRenamedByTheServer) {
  const auto rename = [this](const char* name) {
    tap("rename");
    ASSERT_TRUE(until([] { return hasWindow(); }, 2));
    findAny<InputField>()->text = name;
    tap("enter");
    // The result is ignored on purpose: with a silent server this runs out after its 5, and the
    // test waits longer itself.
    until([] { return isFree() && !hasWindow(); }, 5);
  };
  world.willow.mishap(PI_StrageName, sample::Mishap::Refused);
  rename("夏もの");
  EXPECT_FALSE(sees("夏もの"));
  world.willow.mishap(PI_StrageName, sample::Mishap::None);
  tap("rename");
  driver.back();
  rename("夏もの");
  EXPECT_TRUE(sees("夏もの"));

  // Kept for the end: a rename without an answer must change neither the name nor the contents of
  // the box.
  const size_t things = storage().find(0)->items.size();
  world.willow.mishap(PI_StrageName, sample::Mishap::Silence);
  rename("秋もの");
  ASSERT_TRUE(until(isFree, 20));
  frames(20);
  EXPECT_TRUE(sees("夏もの"));
  EXPECT_EQ(storage().find(0)->items.size(), things) << "nobody has emptied it";
}

}  // namespace
}  // namespace morva
