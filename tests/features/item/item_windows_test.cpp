// The windows about items, as players tap through them.
#include "features/item/item_manager.h"
#include "features/item/window_crysta_equip.h"
#include "features/item/window_expand_bag.h"
#include "features/item/window_item_cram.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "net/packets/message.h"
#include "net/packets/strengthen.h"
#include "net/requests/bag.h"
#include "net/requests/preset.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/resurrection.h"
#include "state/bag.h"
#include "state/billing.h"
#include "state/customer.h"
#include "state/preset.h"
#include "state/settings/feature_config.h"
#include "tests/in_game.h"
#include "ui/items/window_item_list_select.h"
#include "ui/items/window_item_list_yes_no_select.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

// Taps through the windows that list, confirm, enlarge, fit crystas and deal with a bag that is
// too full, and compares what they show with the bag and with a sample server. The server can be
// told to refuse an answer, delay it or keep silent, which is how the waiting and the recovery are
// tried. Tests reach items by id, and labels on the screen stand for what a player would tap. What
// the client shows may run ahead of the server, so many checks wait for a state instead of reading
// it at once.
constexpr int32 kMoss = 2, kSword = 4002, kExtractor = 8011, kSpark = 8101, kIslandWind = 8102,
                kCrystal = 8121, kPotion = 9001, kExpansion = 210053;
constexpr uint8 kStack = ItemPacket::STACKABLE;

struct ItemWindows : InGame {
  void SetUp() override {
    enter("Tobin");
    // The tests take items out of the bag right away, and of throws if there are none of that id.
    ASSERT_TRUE(until([] { return plays() && !bag().itemBag().empty(); }));
  }
  static ItemBag& bag() { return customer().part<ItemBag>(); }
  static ItemRef of(int32 id) { return bag().findItemsByID(id).at(0); }
  static bool isInputFree() { return !OperationRestrict::Instance()->RestrictFlag(); }
};

TEST_F(ItemWindows, takeWhatIsTappedTwice) {
  std::vector<ItemRef> taken;
  const auto open = [&](const ItemRef& first) {
    CreateWindow<WindowItemListSelect>(
        {.BeginningSelectItem = first,
         .ItemList = {of(kMoss), of(kPotion)},
         .CallBack = [&](const ItemRef& item) { taken.push_back(item); }});
  };
  open(nullptr);
  ASSERT_TRUE(shows("アイテムを選んでください"));
  tap("ひかり苔");
  EXPECT_TRUE(sees("暗がりで"));
  // The first tap on another row only moves the choice and its description. It takes a second tap
  // on the same row to call back and close the window.
  tap("赤いポーション");
  EXPECT_TRUE(sees("HPを回復する") && taken.empty());
  tap("赤いポーション");
  ASSERT_EQ(taken.size(), 1u);
  EXPECT_EQ(taken[0]->id, kPotion);
  EXPECT_FALSE(sees("ひかり苔"));

  // The moss is chosen from the start, so a single tap is already the second one.
  open(of(kMoss));
  tap("ひかり苔");
  EXPECT_EQ(taken.back()->id, kMoss) << "it was chosen from the start";
  // Closing after one tap must not call back, so the number taken stays at 2.
  open(nullptr);
  tap("ひかり苔", "閉じる");
  EXPECT_EQ(taken.size(), 2u);
}

/// Copies from the master data bear random numbers: two of them may have the same.
TEST_F(ItemWindows, tellRowsApart) {
  const auto item = [](int32 id, int32 uuid, int32 part = 0) {
    auto made = std::make_shared<Item>(GetItemData(id));
    made->uuid = uuid, made->StackControllId = part;
    return made;
  };
  // The id must agree. If the chosen item has a uuid, the row's must be the same; if it has none,
  // the row's uuid doesn't matter, but the part of the stack does. So 0 matches 8, while part 0
  // doesn't match part 1.
  const struct {
    ItemRef chosen, row;
    bool same;
  } cases[] = {{item(1, 7), item(1, 7), true},     {item(1, 7), item(2, 7), false},
               {item(1, 7), item(1, 8), false},    {item(1, 0), item(1, 0), true},
               {item(1, 0), item(1, 0, 1), false}, {item(1, 0), item(1, 8), true}};
  for (const auto& [chosen, row, same] : cases) {
    ItemPick pick;
    pick.set(chosen);
    EXPECT_EQ(pick.isChosen(row), same) << row->id << " " << row->uuid;
  }
}

TEST_F(ItemWindows, askWithCountsAsTheOpenerWants) {
  using Window = WindowItemListYesNoSelect;
  // The moss is one stack of 250 in several places, the first with 99. The window can show that
  // place or the 5 chosen here, with the total of the id in front if asked.
  const auto first = of(kMoss);  // 99 of 250
  first->userSelectNum = 5;
  const struct {
    Window::eDrawCountType count;
    bool unit, all;
    const char* shown;
  } cases[] = {{Window::HaveNum, true, false, "99個"},
               {Window::UserSelectNum, false, false, "5"},
               {Window::HaveNum, false, true, "250 / 99"},
               {Window::UserSelectNum, true, true, "250個 / 5個"}};
  for (const auto& [count, unit, all, shown] : cases) {
    // Empty until the window calls back, so a missing answer isn't mistaken for a no.
    std::optional<bool> answer;
    CreateWindow<Window>({.WindowTitleText = "confirm_",
                          .ItemList = {first},
                          .CallBack = [&](bool yes) { answer = yes; },
                          .UseItemCountType = count,
                          .DispItemUnitText = unit,
                          .DispItemIdAllSlotNumText = all});
    ASSERT_TRUE(shows("ひかり苔"));
    EXPECT_EQ(Driver::find("count").text, shown);
    // The flag for the total also picks the button, so both answers are given twice.
    tap(all ? "はい" : "いいえ");
    EXPECT_EQ(answer, all);
  }
}

TEST_F(ItemWindows, chooseWhatTheCharacterUsesByItself) {
  result(MenuCreater::CreateMenuAsync("UI_Menu_ShortCutSetting"));
  tap("autoItemButton", "chooseItem", "赤いポーション", "赤いポーション");
  // The choice reaches the shortcuts some time after the last tap, so it has to be waited for.
  EXPECT_TRUE(until(
      [] { return ShortCutManager::Instance()->GetShortCutAutoItemData().Id == kPotion; }, 5));
}

TEST_F(ItemWindows, enlargeTheBagAsFarAsItGoes) {
  auto& box = customer().part<PremiumBox>();
  // The number typed is cut to what can be used. In the first row the 2 held are the limit; in the
  // second 9 are held and 7 typed, but a bag of 83 has use for only 3; in the last the 4 typed go
  // through as they are.
  const struct {
    int32 size, held;
    const char* typed;
    int32 used;
  } cases[] = {{50, 2, "999", 2}, {83, 9, "7", 3}, {50, 9, "4", 4}};
  for (const auto& [size, held, typed, used] : cases) {
    bag().size = size;
    box.items = {{{.itemid = kExpansion, .num = int16(held)}}};
    int32 answer = 0;
    CreateWindow<WindowExpandBag>({.CallBack = [&](int32 count) { answer = count; }});
    ASSERT_TRUE(shows("バッグの拡張"));
    tap("number");
    driver.type(typed);
    tap("使う", "はい");
    EXPECT_EQ(answer, used) << typed;
  }
  // At 100 neither button may raise the number above nothing, so no question comes up and the
  // callback, which would fail the test, isn't reached.
  bag().size = 100;
  CreateWindow<WindowExpandBag>({.CallBack = [](int32) { ADD_FAILURE(); }});
  ASSERT_TRUE(shows("バッグの拡張"));
  tap("plus", "max", "使う");
  frames(20);
  EXPECT_FALSE(sees("はい")) << "it is as large as it can be";
}

struct Crystas : ItemWindows {
  /// Chooses a slot of the sword by what is in it, of two the second, and then the rest.
  template <class... Names>
  void act(const std::string& slot, const Names&... names) {
    // Must be cleared before the window opens, or isOver would be content with the end of an
    // earlier one.
    _isOver = false;
    CreateWindow<WindowCrystaEquip>(
        {.SelectItem = of(kSword), .CallBack = [this](bool) { _isOver = true; }});
    tap(slot, slot, names...);
  }
  bool isOver() {
    // The callback alone isn't enough: a window that ends must also have given the input back by
    // then.
    return until([this] { return _isOver; }) && isInputFree();
  }
  // Looks the sword up anew, as the bag may have replaced the item since. Zero is an empty slot.
  static int32 second() { return of(kSword)->slots()[1]; }

 private:
  bool _isOver = false;
};

// Sets the same crysta in twice, taking it out the first time and breaking it the second. The
// second round works only because extraction has put the crysta back into the bag, where breaking
// leaves none. Losing it must also take the sword off as the island's weapon and, where the server
// answers, out of the set of clothes.
TEST_F(Crystas, goIntoASlotAndOutAgain) {
  featureConfig().isUseDressupMenu = 1;
  const int32 sword = of(kSword)->uuid;
  auto& islandWeapon = Player::Instance()->m_equipUUID[Player::Slot::ISLAND_WEAPON];
  // Makes it the island's weapon, and part of a set of clothes.
  const auto attach = [&] {
    act("空きスロット", "クリスタの装着", "◇島風のクリスタ", "◇島風のクリスタ", "はい");
    EXPECT_TRUE(isOver() && shows("クリスタを装着しました"));
    tap("閉じる");
    EXPECT_EQ(second(), kIslandWind);
    EXPECT_TRUE(bag().findItemsByID(kIslandWind).empty());
    islandWeapon = sword;
    // A copy is changed and sent; the sword counts as part of a set once the request has shown its
    // effect.
    auto sets = customer().part<ClothesPresets>().settings;
    sets.at(1).parts.at(2).uuid = sword;
    RequestDressupExport(sets).showsItself();
    EXPECT_TRUE(until([=] { return isDressupPreset(sword); }, 5));
  };
  attach();
  act("◇島風のクリスタ", "クリスタの抽出", "小さな抽出器", "小さな抽出器", "抽出する");
  EXPECT_TRUE(isOver() && shows("クリスタを抽出しました"));
  tap("閉じる");
  EXPECT_EQ(second(), 0);
  EXPECT_EQ(islandWeapon, 0);
  EXPECT_TRUE(until([&] { return !isDressupPreset(sword); }));

  attach();
  // The set of clothes still names the sword, and the server won't answer the request to change
  // it. Breaking the crysta has to come to its end all the same.
  world.willow.mishap(PI_DressupExportPreset, sample::Mishap::Silence);
  act("◇島風のクリスタ", "クリスタの破壊", "はい");
  EXPECT_TRUE(isOver() && shows("クリスタを破壊しました")) << "whatever becomes of the clothes";
  EXPECT_EQ(second(), 0);
  EXPECT_TRUE(bag().findItemsByID(kIslandWind).empty());
}

TEST_F(Crystas, loseNothingWhenTheServerRefuses) {
  world.willow.mishap(PI_CristaAttach, sample::Mishap::Refused);
  act("空きスロット", "クリスタの装着", "◇火花のクリスタ", "◇火花のクリスタ", "はい");
  EXPECT_TRUE(isOver());
  // Leaves time for a wrong message of success to turn up beside the refusal.
  frames(10);
  EXPECT_TRUE(sees("装着できませんでした") && !sees("装着しました"));
  tap("閉じる");
  EXPECT_EQ(second(), 0);
}

/// Else the next one would take its place, and nobody had agreed to lose it.
TEST_F(Crystas, areSetInBeforeTheNextIsAskedAbout) {
  // The answer is held back, so the window stays with a request under way. A second crysta tapped
  // meanwhile is turned away with a message and no question.
  world.willow.mishap(PI_CristaAttach, sample::Mishap::Late);
  act("空きスロット", "クリスタの装着", "◇島風のクリスタ", "◇島風のクリスタ", "はい");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 40));
  tap("◇火花のクリスタ", "◇火花のクリスタ"), frames(10);
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("はい"));
  world.willow.mishap(PI_CristaAttach, sample::Mishap::None);
  ASSERT_TRUE(until([] { return second() == kIslandWind; }, 5));
  // The slot is known to be filled by now, so the same tap leads to the question about losing what
  // is in it.
  tap("◇火花のクリスタ");
  EXPECT_TRUE(shows("は失われます"));
}

TEST_F(Crystas, areTakenOutOnce) {
  act("空きスロット", "クリスタの装着", "◇島風のクリスタ", "◇島風のクリスタ", "はい", "閉じる");
  // With a second extractor in the bag, a lack of extractors can't be what stops another
  // extraction.
  world.willow.tell("Tobin", [](sample::Person& tobin) {
    sample::give(tobin, {.id = kExtractor, .slotnum = 1, .flag = kStack});
  });
  ASSERT_TRUE(until([] { return of(kExtractor)->getHaveNum() == 2; }, 5));
  world.willow.mishap(PI_CristaExtract, sample::Mishap::Late);
  act("◇島風のクリスタ", "クリスタの抽出", "小さな抽出器", "小さな抽出器", "抽出する");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 40));
  world.willow.mishap(PI_CristaExtract, sample::Mishap::None);
  ASSERT_TRUE(until([] { return second() == 0; }, 5));
  // Tapped again after the slot has become empty, the extractor leads back to the slots and not to
  // another request.
  tap("小さな抽出器");
  EXPECT_TRUE(shows("空きスロット")) << "there is nothing to take out";
}

TEST_F(Crystas, areNoConcernOfAMenuThatClosedMeanwhile) {
  world.willow.mishap(PI_CristaAttach, sample::Mishap::Silence);
  result(MenuCreater::CreateMenuAsync("UI_Menu_CharacterEquip"));
  tap("見習いの剣◇◇", "crystas", "空きスロット", "空きスロット", "クリスタの装着",
      "◇火花のクリスタ", "◇火花のクリスタ", "はい");
  ASSERT_TRUE(until([] { return !isInputFree(); }, 5)) << "it waits for the server";
  // Closes the menus while the request is still unanswered. No answer will come to release the
  // input, so closing has to do it.
  UIHierarchyManager::Instance()->AllSubHierarchy();
  EXPECT_TRUE(until([] { return isInputFree(); }, 5));
}

// Breaks the island crysta from within the equipment menu, once with a prompt answer and once with
// a late one that finds the player leaving. The menu has its own idea of what is worn, here with a
// hat just changed, and must not put the sword back as the island's weapon when it closes or when
// the list of items comes anew.
TEST_F(Crystas, takeTheWeaponOffInTheMenuThatPutsThingsOn) {
  auto& worn = Player::Instance()->m_equipUUID;
  const auto atFirst = worn;
  for (const bool isLate : {false, true}) {
    SCOPED_TRACE(isLate);
    act("空きスロット", "クリスタの装着", "◇島風のクリスタ", "◇島風のクリスタ", "はい");
    ASSERT_TRUE(isOver());
    tap("閉じる");
    worn[Player::Slot::ISLAND_WEAPON] = of(kSword)->uuid;
    result(MenuCreater::CreateMenuAsync("UI_Menu_CharacterEquip"));
    tap("next", "next", "麦わら帽子◇", "麦わら帽子◇", "previous", "previous");
    // Breaking goes by the same packet as attaching, so this is the one to delay.
    if (isLate) world.willow.mishap(PI_CristaAttach, sample::Mishap::Late);
    // The name is asked for now because it bears marks for the slots, which change with the
    // crysta.
    tap(of(kSword)->getDrawName(), "crystas", "◇島風のクリスタ", "◇島風のクリスタ",
        "クリスタの破壊", "はい");
    if (isLate) {
      ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 40));
      driver.back();
      world.willow.mishap(PI_CristaAttach, sample::Mishap::None);
      ASSERT_TRUE(until([] { return second() == 0; }, 5));
    } else {
      tap("閉じる");
    }
    ASSERT_EQ(worn[Player::Slot::ISLAND_WEAPON], 0);
    // A fresh list must not bring the island weapon back either.
    send(PI_ItemList);
    frames(30);
    EXPECT_EQ(worn[Player::Slot::ISLAND_WEAPON], 0);
    UIHierarchyManager::Instance()->AllSubHierarchy();
    frames(30);
    // Undoes the pass for the next one: the first equipment is put on again, and a new crysta
    // replaces the broken one.
    worn = atFirst;
    Player::Instance()->changeEquip();
    world.willow.tell("Tobin", [](sample::Person& tobin) {
      sample::give(tobin, {.id = kIslandWind, .slotnum = 1, .flag = kStack});
    });
    frames(30);
  }
}

TEST_F(Crystas, ofTheIslandFitIntoWeaponsAlone) {
  // The crysta has to be in the bag, while the equipment is made from the master data and needn't
  // be.
  const auto fits = [](int32 crysta, int32 equipment) {
    return WindowCrystaEquip::checkCrystaCanBeAttachedToItem(*of(crysta),
                                                             Item(GetItemData(equipment)));
  };
  EXPECT_TRUE(fits(kIslandWind, kSword) && fits(kSpark, kSword) && fits(kSpark, 1001));
  EXPECT_FALSE(fits(kIslandWind, 1001));
}

TEST_F(Crystas, letAWeaponStandInTheShortcutsAsTwo) {
  const int32 sword = of(kSword)->uuid;
  auto shortcuts = ShortCutManager::Instance();
  featureConfig().isUseIslandWeapon = 1;
  // The changed copy keeps the sword's uuid, so adding it replaces the sword and doesn't make a
  // second one.
  ItemPacket windy = *bag().find(sword);
  windy.slot[0] = kIslandWind;
  bag().add(windy);
  shortcuts->put(0, {TYPE_ITEM_EQUIP, sword, 0});
  result(MenuCreater::CreateMenuAsync("UI_Menu_ShortCutSetting"));
  tap("slot0", "slot0", Item(windy).getDrawName(), "見た目の武器");
  EXPECT_TRUE(until([&] { return shortcuts->at(0).Value == 3; }, 5));
}

struct Overflow : ItemWindows {
  /// Gives what there is no room for.
  void cram(const ItemPacket& item) {
    // The server adds the item to its own bag first and sends the outcome as overflow. It
    // therefore counts the item as the player's until a disposal goes through.
    world.willow.tell("Tobin", [&](sample::Person& tobin) {
      tobin.send(PI_ItemCram, tobin.part<sample::Bag>().add(item));
    });
  }
  void setHp(uint8 hp) {
    world.willow.tell("Tobin", [=](sample::Person& tobin) { sample::setHp(tobin, hp); });
  }
  // The colour travels in the attack field, and crystals of different colours wait as separate
  // stacks.
  static ItemPacket crystal(int16 color, int16 count) {
    return {.id = kCrystal,
            .slotnum = count,
            .attack = color,
            .flag = uint8(kStack | ItemPacket::ALCRISTA)};
  }
  static bool isOpen() { return sees("バッグがいっぱいです"); }
  static bool opens() {
    // The window may be visible before it takes taps, so both are waited for.
    return until([] { return isOpen() && isInputFree(); }, 5);
  }
  static std::vector<int32> waiting() {
    std::vector<int32> counts;
    for (const auto& item : bag().exceedItem()) counts.push_back(item->getHaveNum());
    return counts;
  }
  /// As long as anything is held, nothing else can be thrown away.
  static bool isSettled() {
    return until([] { return !bag().isAnyHeld(); }, 5);
  }
  static bool canThrowAway() {
    // Adds up the stacks of the id, so the check doesn't depend on which of them shrinks. There
    // must be a potion in the bag to begin with.
    const int32 before = customer().part<ItemBag>().getItemAllSlotNum(kPotion);
    ItemManager::Instance()->itemDispose(of(kPotion));
    return until([=] { return customer().part<ItemBag>().getItemAllSlotNum(kPotion) < before; }, 5);
  }
};

TEST_F(Overflow, showsWhatDidNotFitUntilItIsGivenUp) {
  // Only the part beyond the places already taken waits. The moss has 250 in three places; 60 more
  // make 310, which is three times 99 and 13 over.
  const struct {
    const char* name;
    std::vector<ItemPacket> given;
    std::vector<int32> waiting;
  } cases[] = {
      {"a whole place of them", {crystal(2, 99)}, {99}},
      {"two colours", {crystal(1, 2), crystal(3, 1)}, {4, 3}},
      {"more of a stack in parts", {{.id = kMoss, .slotnum = 60, .flag = kStack}}, {13}},
      {"things that don't stack", {{.id = 3101, .slotnum = 1}, {.id = 3101, .slotnum = 1}}, {1, 1}},
  };
  for (const auto& [name, given, expected] : cases) {
    SCOPED_TRACE(name);
    const size_t before = bag().itemBag().size();
    for (const auto& item : given) cram(item);
    ASSERT_TRUE(opens());
    EXPECT_EQ(waiting(), expected);
    tap("残りを捨てて閉じる", "はい");
    EXPECT_TRUE(isSettled());
    frames(10);
    EXPECT_FALSE(isOpen());
    EXPECT_LE(bag().itemBag().size(), before);
    EXPECT_TRUE(canThrowAway());
    // canThrowAway has used up potions, and the next row needs some again.
    world.willow.tell("Tobin", [](sample::Person& tobin) {
      sample::give(tobin, {.id = kPotion, .slotnum = 5, .flag = kStack});
    });
    ASSERT_TRUE(until([] { return !bag().findItemsByID(kPotion).empty(); }, 5));
  }
}

TEST_F(Overflow, isNotCalledGained) {
  cram(crystal(2, 7));
  world.willow.tell("Tobin", [](sample::Person& tobin) {
    tobin.send(PI_MesItemAdd, MesItemAddPacketRes{{{kCrystal, 7}, {kPotion, 1}}});
  });
  EXPECT_TRUE(until([] { return isLogged("赤いポーション"); }, 5));
  // Both items came in one message, so once the potion is logged the crystal would have been too.
  EXPECT_FALSE(isLogged(GetItemData(kCrystal)->name));
}

TEST_F(Overflow, isNotThrownAwayUnseen) {
  cram(crystal(2, 99));
  ASSERT_TRUE(opens());
  tap("残りを捨てて閉じる", "いいえ");
  frames(10);
  EXPECT_TRUE(isOpen() && waiting() == std::vector{99});
  tap("残りを捨てて閉じる");
  // Something more arrives while the question is open. The yes that follows was meant for the
  // first alone, so it throws nothing away and the question stays.
  cram(crystal(1, 2));
  ASSERT_TRUE(until([] { return waiting().size() == 2; }, 5));
  tap("はい");
  frames(10);
  EXPECT_TRUE(sees("はい") && waiting().size() == 2) << "the player is asked about both";
}

TEST_F(Overflow, givesUpSomethingElseForIt) {
  constexpr int32 kHood = 3103;
  const size_t hoods = bag().findItemsByID(kHood).size();
  cram({.id = kHood, .slotnum = 1});
  ASSERT_TRUE(opens());
  // The first tap on the exchange comes before either side is chosen. After both are, the hood
  // goes into the bag and the 5 potions wait in its place.
  tap("入れ替える", "閉じる", "旅人の頭巾◇", "赤いポーション", "入れ替える");
  EXPECT_EQ(waiting(), std::vector{5});
  EXPECT_EQ(bag().findItemsByID(kHood).size(), hoods + 1);
  tap("残りを捨てて閉じる", "はい");
  EXPECT_TRUE(until([] { return customer().part<ItemBag>().getItemAllSlotNum(kPotion) == 0; }, 5));
  frames(10);
  EXPECT_EQ(bag().findItemsByID(kHood).size(), hoods + 1);
}

// Takes one stack through what may interrupt the window: death, other code closing the menus, a
// new list of items and a server that doesn't answer a disposal. It must return each time until
// the server has agreed.
TEST_F(Overflow, comesBackToWhoLivesUntilTheServerAgrees) {
  cram(crystal(2, 7));
  ASSERT_TRUE(opens());
  setHp(0);
  ASSERT_TRUE(until([] { return !isOpen(); }, 5));
  frames(60);
  EXPECT_FALSE(isOpen());
  setHp(200);
  EXPECT_TRUE(opens()) << "it lives again";
  UIHierarchyManager::Instance()->AllSubHierarchy();
  EXPECT_TRUE(opens()) << "something else had closed it";
  SendItemList();
  frames(30);
  EXPECT_EQ(waiting(), std::vector{7});
  const int32 uuid = bag().exceedItem().at(0)->uuid;

  world.willow.mishap(PI_ItemDispose, sample::Mishap::Silence);
  tap("残りを捨てて閉じる", "はい");
  // Two of the 7 are used up while the disposal is unanswered. The window closes at first as if
  // the disposal had worked, and comes back after a long wait with the 5 that are left.
  world.willow.tell("Tobin", [=](sample::Person& tobin) { sample::take(tobin, uuid, 2); });
  frames(30);
  EXPECT_FALSE(isOpen());
  EXPECT_TRUE(until(isOpen, 80)) << "the server has kept it";
  EXPECT_EQ(waiting(), std::vector{5}) << "but for what something else has used up";
  world.willow.mishap(PI_ItemDispose, sample::Mishap::None);
  tap("残りを捨てて閉じる", "はい");
  EXPECT_TRUE(isSettled() && canThrowAway());
}

}  // namespace
}  // namespace morva
