// Players open their bag, and do with its items what its buttons say.
#include "characters/player.h"
#include "engine/input/input.h"
#include "engine/ui/ui_rect.h"
#include "features/item/item_inventory_display.h"
#include "features/item/window_item_inventory_select.h"
#include "foundation/text.h"
#include "net/packets/bag.h"
#include "net/packets/billing.h"
#include "sampleworld/world/bag.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/master/db_access.h"
#include "tests/in_game.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/widgets/translate_text.h"

namespace morva {
namespace {

using Panel = ItemInventoryDisplay;
using sample::Mishap;

// The tests tap what the screen shows, by its words or by object name, then look at both ends:
// which messages the sample server heard, and what the customer's bag holds once the answer is in.
struct BagPanel : InGame {
  void openBag() {
    open("UI_Menu_PossessionItemList", "Tobin");
    // Later counts build on these five potions: 4 after a drink, 10 after a premium box, 8 after a
    // gift of three.
    ASSERT_TRUE(shows("赤いポーション", 5));
    frames(10);
    // Drops what opening the bag has sent, so that hears() answers for later taps only.
    world.willow.takeHeard();
  }
  static bool isOpen() { return bool(findAny<Panel>()); }
  static bool isFree() { return !OperationRestrict::Instance()->RestrictFlag(); }
  // The result points into the bag's own list, so ask again after frames have run instead of
  // keeping it. It is null when there is no such item, which matters wherever the last one may go.
  static const ItemPacket* held(int32 id) {
    const auto& items = customer().part<ItemBag>().items();
    const auto found = std::ranges::find(items, id, &ItemPacket::id);
    return found == items.end() ? nullptr : &*found;
  }
  // Each look takes away all messages heard so far, not just those with this id. Whoever expects
  // two different ones can't ask for them in any order.
  bool hears(uint16 id) {
    return until([&] { return std::ranges::count(world.willow.takeHeard(), id) > 0; }, 5);
  }
  /// Alone it is exchanged, not thrown away.
  static void findOldCoin() {
    DBAccess::Instance().ExecSQL(asBytes(std::string_view(
        "INSERT INTO ItemMaster (ItemID,Name,Type,Mode) VALUES (95,'Old coin',5,1048576);\n")));
    // The coin is added to the customer's bag only, and the sample server isn't told. That is
    // enough for looking at buttons and questions, which is where the tests with it stop.
    customer().part<ItemBag>().add(
        {.id = 95, .slotnum = 1, .flag = ItemPacket::STACKABLE, .uuid = 5});
  }
  /// What the buttons say; in brackets what they don't do now.
  static std::string buttons() {
    std::string all;
    // The words come in the order in which the panel's buttons are found, not in that of the list
    // of names, which only picks out the five that matter.
    for (const auto& button : findAny<Panel>()->object().allBelow<ButtonExpansion>())
      for (const char* id : {"use", "preview", "dispose", "lock", "multiple"})
        if (button->object().name() == id) {
          const auto words = translated(button->Text());
          all += (all.empty() ? "" : " ") + (button->interactable ? words : "(" + words + ")");
        }
    return all;
  }
};

TEST_F(BagPanel, doesWhatItsButtonsSay) {
  openBag();
  world.willow.tell("Tobin", [](sample::Person& tobin) { tobin.hp = 100; });
  EXPECT_TRUE(sees("/ 50"));
  tap("赤いポーション", "使う");
  EXPECT_TRUE(hears(PI_ItemUse));
  EXPECT_TRUE(until([] { return held(9001)->slotnum == 4; }, 5));
  EXPECT_FALSE(isOpen()) << "whoever drinks wants to see the field";

  openBag();
  tap("収集", "ひかり苔", "ロック");
  EXPECT_TRUE(hears(PI_ItemLock));
  EXPECT_TRUE(until([] { return held(2)->IsLock(); }, 5));
  tap("ひかり苔", "ロック解除");
  EXPECT_TRUE(until([] { return !held(2)->IsLock(); }, 5));
  tap("ひかり苔", "捨てる", "はい");
  // The moss lies in three places of 99, 99 and 52, which held() sees as one sum of 250. Throwing
  // away the place of 52 leaves 198.
  EXPECT_TRUE(until([] { return held(2)->slotnum == 198; }, 5)) << "what lay in one place";

  tap("装備", "麦わら帽子◇", "使う");
  EXPECT_TRUE(hears(PI_EquipChange));
  EXPECT_TRUE(until([] { return !isOpen(); }, 5));
}

TEST_F(BagPanel, emptiesThePremiumBox) {
  openBag();
  tap("プレミアム", "バッグ拡張券", "使う", "plus", "使う", "はい");
  EXPECT_TRUE(hears(PI_MultiBillingItemUse));
  EXPECT_TRUE(shows("バッグ拡張券を使いました", 5));
  // The bag began with 50 places, so one ticket adds ten.
  EXPECT_EQ(customer().part<ItemBag>().size, 60);
  tap("次からは表示しない", "閉じる", "chargeItems", "赤いポーション五本", "使う", "enter");
  EXPECT_TRUE(shows("赤いポーションは「回復アイテム」に入りました", 5));
  // Five from the start and five out of the box.
  EXPECT_TRUE(until([] { return held(9001)->slotnum == 10; }, 5));
  EXPECT_FALSE(sees("次からは表示しない"));
  EXPECT_TRUE(sees("9")) << "so many are left";
  // From here on the server leaves requests for the billing list unanswered. The way back to the
  // bag must not depend on one, so the next check doesn't wait at all.
  world.willow.mishap(PI_BillingList, sample::Mishap::Silence);
  tap("バッグへ");
  EXPECT_TRUE(sees("/ 60") && isFree()) << "the bag is here";
}

/// Places of 99 that may be taken in all: what is taken already counts.
TEST_F(BagPanel, lendsAsMuchAsItsOwnerTakes) {
  openBag();
  auto panel = findAny<Panel>();
  // A limit of 0 means none. The moss may fill what other moss leaves of the places: with one
  // place and 10 taken elsewhere, 99 - 10 = 89. What the asked part has taken itself isn't
  // subtracted, so {0, 10, 0} still gives 99. With two places and {99, 50, 1} it is 198 - 99 - 1 =
  // 98. Once 207 are taken, which is more than two places hold, the answer is 0. Potions need a
  // place of their own: 10 moss leave one of two free, 150 leave none.
  const struct {
    int32 limit;
    std::array<int32, 3> taken;  // of the moss
    int32 more, ofPotions;       // of its second part, and of the potions
  } cases[] = {{0, {99, 99, 52}, 99, 5}, {2, {10, 0, 0}, 99, 5},  {1, {10, 0, 0}, 89, 0},
               {1, {0, 10, 0}, 99, 0},   {2, {99, 50, 1}, 98, 0}, {2, {99, 99, 0}, 99, 0},
               {2, {99, 99, 9}, 0, 0},   {1, {99, 0, 0}, 0, 0}};
  for (const auto& [limit, taken, more, ofPotions] : cases) {
    SCOPED_TRACE(fmt::format("{} of {}", limit, fmt::join(taken, " ")));
    // The panel and the test share this choice, so amounts set after SettingItemInventory count
    // without telling the panel again.
    const auto choice = std::make_shared<ItemChoice>();
    panel->SettingItemInventory({.Choice = choice, .PossibleSelectElementNum = limit});
    const auto moss = customer().part<ItemBag>().findItemsByID(2);  // 99, 99 and 52
    for (size_t i = 0; i < taken.size(); ++i) choice->set(*moss[i], taken[i]);
    EXPECT_EQ(panel->GetPossibleSelectHaveItemCount(*moss[1]), more);
    const auto potions = customer().part<ItemBag>().findItemsByID(9001);
    EXPECT_EQ(panel->GetPossibleSelectHaveItemCount(*potions[0]), ofPotions);
  }
}

TEST_F(BagPanel, handsItemsToWhoeverOpenedItsWindow) {
  enter("Tobin");
  ASSERT_TRUE(until([] { return plays() && held(2); }));
  std::vector<std::pair<int32, int32>> taken;  // items and counts
  const auto open = [&](ItemInventorySettingGroup settings) {
    settings.ActiveCategoryList = {ItemBag::MENU_EQUIP, ItemBag::MENU_COLLECT};
    // The callback writes to a local of the test by reference, so each window has to be closed
    // before the test goes on and ends.
    CreateWindow<WindowItemInventorySelect>(
        {.SelectItemCallBack = [&](const ItemRef& item,
                                   int32 count) { taken.push_back({item->id, count}); },
         .InventorySetting = std::move(settings)});
  };
  open({.ActiveFunctionList = {Panel::SelectItem}});
  tap("ひかり苔", "select", "plus", "plus", "enter");
  EXPECT_TRUE(until([] { return !isOpen(); }, 2));
  // Without the select button a second tap on the item itself leads on to the count.
  open({.SkipFunctionSelectItemFlag = true, .PossibleSelectElementNum = 1});
  tap("装備", "学徒の服◇", "学徒の服◇", "max", "enter");
  EXPECT_TRUE(until([] { return !isOpen(); }, 2));
  // The count starts at one, so two taps on plus make three. For the clothes max stays at one.
  EXPECT_EQ(taken, (std::vector<std::pair<int32, int32>>{{2, 3}, {1003, 1}}));
}

TEST_F(BagPanel, usesOneBookAtATime) {
  const auto read = [this] {
    result(MenuCreater::CreateMenuAsync("UI_Menu_HairAndFacePreview"));
    tap("髪型の見本帳", "髪型の見本帳");
  };
  const auto books = [] { return customer().part<ItemBag>().getItemAllSlotNum(8301); };
  enter("Mira");
  const int32 before = books();
  // The answer is held back until the mishap is set to None again, which lets the first use finish
  // after the player has already tried a second.
  world.willow.mishap(PI_ItemUse, Mishap::Late);
  read();
  tap("はい");
  EXPECT_TRUE(until([] { return isLogged("時間がかかっています", 0); }, 20));
  read();
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています", 0); }, 2));
  world.willow.mishap(PI_ItemUse, Mishap::None);
  EXPECT_TRUE(until([] { return isLogged("髪型の見本帳を使いました", 0); }, 5));
  // Two attempts, but only one book is gone.
  EXPECT_EQ(books(), before - 1);
}

/// The first one works at last while the player is asked about the second.
TEST_F(BagPanel, usesNoSecondPremiumItemForTheFirst) {
  openBag();
  const auto bag = [] { return customer().part<ItemBag>().size; };
  const int32 size = bag();
  world.willow.mishap(PI_BillingWithdraw, Mishap::Late);
  tap("プレミアム", "バッグ拡張券", "使う", "使う", "はい");
  // Both are needed: the message says that the customer has stopped waiting, and isFree() that
  // taps work again while the answer is still due.
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています", 0) && isFree(); }, 40));
  frames(10);
  // Takes the first withdrawal out of what was heard, so that the count at the end would show a
  // second one.
  world.willow.takeHeard();
  tap("使う"), frames(10);
  // The refusal has to come before the question, so no yes may be on the screen.
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています", 0); }, 5) && !sees("はい"));
  world.willow.mishap(PI_BillingWithdraw, Mishap::None);
  ASSERT_TRUE(until([&] { return bag() > size; }, 5));
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_BillingWithdraw), 0);
}

/// The yes comes up beside the button: two taps of one finger can fall on either.
TEST_F(BagPanel, throwsNothingAwayForASecondTap) {
  openBag();
  tap("赤いポーション");
  frames(3);
  const Vector2 rim = rectOf(*findObject("dispose")).corners()[0] + Vector2{9, 30};
  // The first tap hits the button near its edge and brings up the question. The second, four
  // frames later and 26 to the left, can fall on the yes and must not count.
  for (const float beside : {0, 26}) input().tap(rim - Vector2{beside, 0}), frames(4);
  // This waits out its whole time, so the yes that follows is no longer a hasty second tap.
  EXPECT_FALSE(hears(PI_ItemDispose));
  tap("はい");
  EXPECT_TRUE(hears(PI_ItemDispose));
}

TEST_F(BagPanel, usesNoSecondBookForTheFirst) {
  const auto books = [] { return customer().part<ItemBag>().getItemAllSlotNum(8301); };
  enter("Mira");
  world.willow.tell("Mira", [](auto& mira) {
    // With one more book in the bag, a lack of books can't be what stops the second use.
    give(mira, {.id = 8301, .slotnum = 1, .flag = ItemPacket::STACKABLE});
  });
  result(MenuCreater::CreateMenuAsync("UI_Menu_HairAndFacePreview"));
  const int32 before = books();
  world.willow.mishap(PI_ItemUse, Mishap::Late);
  tap("髪型の見本帳", "髪型の見本帳", "はい");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています", 0) && isFree(); }, 40));
  result(MenuCreater::CreateMenuAsync("UI_Menu_HairAndFacePreview"));
  world.willow.takeHeard();
  tap("髪型の見本帳", "髪型の見本帳"), frames(10);
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています", 0); }, 5) && !sees("はい"));
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_ItemUse), 0);
  // Only the item whose result is due is blocked. The dye is a different one, so its request goes
  // out although the book is still unanswered.
  tap("next", "赤い染め粉", "赤い染め粉", "はい"), frames(10);
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_ItemUse), 1) << "that is another thing";
  world.willow.mishap(PI_ItemUse, Mishap::None);
  EXPECT_TRUE(until([&] { return books() < before; }, 5));
}

/// Whatever the player has used makes all items wait for some seconds.
TEST_F(BagPanel, saysWhyABookHasToWait) {
  enter("Mira");
  const auto& player = Player::Instance();
  // The delay is already running here, so the book is refused before any question. Further down it
  // starts between the question and the yes, and the refusal then speaks of a changed situation.
  player->setItemDelay(Player::USE);
  result(MenuCreater::CreateMenuAsync("UI_Menu_HairAndFacePreview"));
  tap("髪型の見本帳", "髪型の見本帳"), frames(10);
  EXPECT_TRUE(until([] { return isLogged("まだ使えません", 0); }, 2) && !sees("はい"));
  ASSERT_TRUE(until([&] { return player->itemDelay.left == 0; }, 10));
  // One tap is enough now, as the book is still selected from before.
  tap("髪型の見本帳");
  ASSERT_TRUE(shows("はい", 2));
  player->setItemDelay(Player::USE);
  tap("はい");
  EXPECT_TRUE(until([] { return isLogged("状況が変わった", 0); }, 2));
}

TEST_F(BagPanel, tellsTheStunnedNothingButThat) {
  enter("Mira");
  world.obey("buff 253 60 0");
  result(MenuCreater::CreateMenuAsync("UI_Menu_HairAndFacePreview"));
  tap("髪型の見本帳", "髪型の見本帳", "はい");
  EXPECT_TRUE(until([] { return isLogged("気絶中は使えません", 0); }, 2));
  // A stun that was there before the question is no change, so the general refusal must not follow
  // the specific one. The check waits its full time to be sure that it doesn't.
  EXPECT_FALSE(until([] { return isLogged("状況が変わった", 0); }, 2)) << "nothing has changed";
}

TEST_F(BagPanel, claimsNothingThatTheServerDidNotGrant) {
  const struct {
    std::vector<const char*> taps;
    uint16 message;
    const char* claim;
  } cases[] = {
      {{"収集", "ひかり苔", "lock"}, PI_ItemLock, "ロックしました"},
      {{"収集", "ひかり苔", "捨てる", "はい"}, PI_ItemDispose, "を捨てた"},
      {{"プレミアム", "バッグ拡張券", "使う", "使う", "はい"}, PI_BillingWithdraw, "を使いました"},
  };
  for (const auto& [taps, message, claim] : cases)
    for (const auto mishap : {Mishap::Refused, Mishap::Silence}) {
      SCOPED_TRACE(fmt::format("{} {}", claim, int(mishap)));
      openBag();
      // Set only after the bag is open, so that the mishap meets the tapped request and nothing
      // before it.
      world.willow.mishap(message, mishap);
      // The log goes on through all six rounds, so only lines from this index on belong to the
      // current one.
      const size_t before = textLog().GetLogList().size();
      for (const char* name : taps) tap(name);
      frames(2);
      EXPECT_TRUE(until(isFree, 20));
      frames(40);
      // Only silence is told as a long wait. A refusal is an answer and must not be.
      EXPECT_EQ(isLogged("時間がかかっています", before), mishap == Mishap::Silence);
      EXPECT_FALSE(isLogged(claim, before) || sees(claim));
      world.willow.mishap(message, Mishap::None);
      // Gives the server's Tobin a new Bag, so that nothing done in this round carries over to the
      // next.
      world.willow.tell("Tobin", [](sample::Person& who) { who.part<sample::Bag>() = {}; });
    }
}

TEST_F(BagPanel, throwsAwayWhatIsChosenAmongOthers) {
  openBag();
  findOldCoin();
  // Alone the coin would offer 交換する in place of 捨てる. Choosing several turns it into something to
  // throw away, even when it is the only one chosen.
  tap("クリスタ", "複数選択", "Old coin", "捨てる");
  EXPECT_TRUE(shows("これらを捨てますか", 2));
}

TEST_F(BagPanel, throwsAwayNoMoreThanItAskedAbout) {
  openBag();
  tap("赤いポーション", "捨てる");
  ASSERT_TRUE(shows("5個", 2));
  world.willow.tell("Tobin", [](sample::Person& tobin) {
    // Three more arrive while the question about five is open. The yes still means five: 8 - 5 =
    // 3.
    sample::give(tobin, {.id = 9001, .slotnum = 3, .flag = ItemPacket::STACKABLE});
  });
  ASSERT_TRUE(until([] { return held(9001)->slotnum == 8; }, 5));
  tap("はい");
  // Had all eight been thrown away, held() would be null, hence the first half of the condition.
  EXPECT_TRUE(until([] { return held(9001) && held(9001)->slotnum == 3; }, 5));
}

TEST_F(BagPanel, offersWhatCanBeDone) {
  openBag();
  findOldCoin();
  // The cases are steps of one session: each starts with the category, choice and mode that the
  // one before has left, so their order can't be changed. While several are being chosen, a second
  // tap on the sword takes it out again, which brings back the buttons for the locked 学徒の服◇ alone.
  // The premium and 外見 categories don't offer choosing several.
  const struct {
    std::vector<const char*> taps;
    const char* buttons;
  } cases[] = {
      {{}, "(使う) (外見を見る) (ロック) 複数選択 (捨てる)"},
      {{"赤いポーション"}, "使う (外見を見る) ロック 複数選択 捨てる"},
      {{"クリスタ", "Old coin"}, "使う (外見を見る) ロック 複数選択 交換する"},
      {{"装備", "学徒の服◇"}, "使う 外見を見る ロック解除 複数選択 (捨てる)"},
      {{"E 狩人の服◇"}, "使う 外見を見る ロック 複数選択 (捨てる)"},  // which is worn
      {{"複数選択"}, "(使う) (外見を見る) (ロック) 選択をやめる (捨てる)"},
      {{"学徒の服◇"}, "(使う) (外見を見る) ロック解除 選択をやめる (捨てる)"},
      {{"見習いの剣◇◇"}, "(使う) (外見を見る) ロック 選択をやめる 捨てる"},
      {{"見習いの剣◇◇"}, "(使う) (外見を見る) ロック解除 選択をやめる (捨てる)"},
      {{"選択をやめる", "プレミアム", "バッグ拡張券"},
       "使う (外見を見る) ロック (複数選択) (捨てる)"},
      {{"外見", "黒い染め粉"}, "使う 外見を見る ロック (複数選択) (捨てる)"},
  };
  for (const auto& [taps, wanted] : cases) {
    for (const char* name : taps) tap(name), frames(3);
    EXPECT_EQ(buttons(), wanted) << (taps.empty() ? "" : taps.back());
  }
}

}  // namespace
}  // namespace morva
