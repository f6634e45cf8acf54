// Crystals are made, opened, laid on the glass and broken; and the same when the server refuses, is
// late or says nothing.
#include "state/relic.h"

#include "features/relic/glass_board.h"
#include "features/relic/window_generate_relic_crysta.h"
#include "net/packets/bag.h"
#include "sampleworld/world/bag.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/status.h"
#include "tests/in_game.h"
#include "tests/net/received.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

using Crystal = GlassBoard::Crystal;

/// A bar of three around its middle, a hook that can't turn, and a single block.
GlassTables threeShapes() {
  // In a shape's text 1 is a block, and 2 is the block around which it turns. The hook has no 2,
  // so it keeps its rotation. In panels each cell has a colour; the table belongs to job 1.
  GlassTables tables;
  tables.shapes = readCrystalShapes("type 1\n121\ntype 2\n10\n11\ntype 3\n1\n");
  tables.crystals[1] = {.itemID = 1, .overlap = 0};
  // An overlap of 1 lets one crystal of this item lie on the glass at a time; with 0 the tests lay
  // several.
  tables.crystals[2] = {.itemID = 2, .overlap = 1};
  tables.panels[1] = {{{7, 7}, 0}, {{8, 7}, 0}, {{6, 7}, 4}};
  return tables;
}

TEST(GlassBoard, opensItsCellsAroundTheMiddle) {
  const auto tables = threeShapes();
  GlassBoard board(tables, 49);
  // Cells open in rings. The middle 3 × 3 are the first 9; seven more run from (6,5) to (9,5) and
  // down to (9,8), which makes 16, so (9,9) is next. A ring ends at its upper left corner, which
  // is why (4,4) is the last of 7 × 7 = 49. After that there is no next cell.
  const std::tuple<int32, std::optional<GlassCell>, int32> kSizes[] = {
      {0, GlassCell{7, 7}, 0}, {16, GlassCell{9, 9}, 16}, {48, GlassCell{4, 4}, 48}, {49, {}, 49}};
  for (const auto& [size, next, open] : kSizes) {
    board.set(size, {});
    int32 count = 0;
    // Goes one cell beyond the glass on each side: cells outside it must count as closed and must
    // be harmless to ask for.
    for (int32 x = -1; x <= 15; ++x)
      for (int32 y = -1; y <= 15; ++y) count += board.isOpen({x, y});
    EXPECT_EQ(count, open);
    EXPECT_EQ(board.nextCell(), next) << size;
  }
  // The end is exclusive: 4 to 10 are the seven cells a side that the limit of 49 allows.
  EXPECT_EQ(board.box().begin, (GlassCell{4, 4}));
  EXPECT_EQ(board.box().end, (GlassCell{11, 11}));
}

TEST(GlassBoard, takesACrystalWhereEachOfItsBlocksFits) {
  const auto tables = threeShapes();
  GlassBoard board(tables, 49);
  // A crystal is item, shape, colour, x, y and rotation. The single block of item 2 at (6,5)
  // matters below, because its kind may lie there once.
  board.set(16, {{1, 3, 0, 7, 7, 0}, {2, 3, 0, 6, 5, 0}, {1, 99, 0, 8, 8, 0}});
  EXPECT_EQ(board.placed().size(), 2u) << "nobody knows the last one's shape";
  // x and y name the upper left corner of the shape. The bar at (8,6) would reach x = 10, which is
  // still locked; upright at (9,6) it covers (9,6) to (9,8), the last open cells.
  const std::pair<Crystal, bool> kPlaces[] = {
      {{1, 1, 0, 6, 6, 0}, true},    // free
      {{1, 1, 0, 6, 7, 0}, false},   // over another one
      {{1, 1, 0, 8, 6, 0}, false},   // into a locked cell
      {{1, 1, 0, 13, 6, 0}, false},  // out of the glass
      {{1, 1, 0, 9, 6, 1}, true},    // upright
      {{1, 2, 0, 7, 6, 0}, false},   // its lower half lies on the other one
      {{1, 2, 0, 8, 7, 0}, true},
      {{2, 3, 0, 8, 8, 0}, false},  // a second one of a kind that may lie there once
      {{1, 77, 0, 8, 8, 0}, false}};
  for (const auto& [crystal, fits] : kPlaces)
    EXPECT_EQ(board.fits(crystal), fits) << int(crystal.x) << "," << int(crystal.y);
  board.set(16, {});
  // On the empty glass the first open cell from the top is taken. (5,5) is still locked with 16
  // cells open, so it is (6,5).
  EXPECT_EQ(board.freePlace({1, 3, 0}), (Crystal{1, 3, 0, 6, 5, 0}));
}

TEST(GlassBoard, keepsWhatIsInHandInItsBox) {
  const auto tables = threeShapes();
  GlassBoard board(tables, 49);
  const Crystal bar{1, 1, 0, 6, 7, 0};
  board.set(16, {bar});
  board.setJob(1);
  // The bar covers (6,7), (7,7) and (8,7), whose panels have the colours 4, 0 and 0. The bar's own
  // colour is 0, so two match. The job has to be set first, as it chooses the panels.
  EXPECT_EQ(board.matches(bar), 2);
  board.lift(bar);
  EXPECT_TRUE(board.placed().empty());
  board.set(16, {bar});
  EXPECT_TRUE(board.placed().empty()) << "the server's news doesn't lay it back";
  // The box spans x from 4 to 10. A bar three long can start at 4 to 8 in it, so -9 stops at 4 and
  // 99 at 8.
  board.drag({-9, .6f});
  EXPECT_EQ(board.hand()->crystal.x, 4);
  EXPECT_FALSE(board.canStep({-1, 0}));
  board.drag({99, .6f});
  EXPECT_EQ(board.hand()->crystal, (Crystal{1, 1, 0, 8, 8, 0}));
  // Lying at (8,8) the bar has its middle at (9,8). Upright around that cell it begins one cell
  // higher, at (9,7).
  board.turn(1);
  EXPECT_EQ(board.hand()->crystal, (Crystal{1, 1, 0, 9, 7, 1})) << "its middle stays where it was";
  // Letting go gives up the drag and the turn: the bar lies again where it was lifted from.
  board.letGo();
  EXPECT_EQ(board.placed(), std::vector{bar});
  board.set(16, {});
  board.lift(bar);
  EXPECT_FALSE(board.hand()) << "the server took it off while a finger held it";
  board.take({1, 2, 0});
  board.turn(1);
  EXPECT_EQ(board.hand()->crystal.rotation, 0) << "a hook has no axis";
}

struct RelicMenus : InGame {
  void SetUp() override {
    enter("Mira");
    ASSERT_TRUE(until(plays));
  }
  static const RelicGlass& glass() { return customer().part<RelicGlass>(); }
  static int32 held(int32 item) { return customer().part<ItemBag>().getItemAllSlotNum(item); }
  // A menu that is still loading counts as busy too, since taps would come too early for it.
  static bool isFree() {
    return !OperationRestrict::Instance()->RestrictFlag() && !MenuCreater::IsLoaded();
  }
  void openGlass() {
    result(MenuCreater::CreateMenuAsync("UI_Menu_RelicGlass"));
    // Points above zero show that the server's glass has come; the menu alone may open before
    // that.
    ASSERT_TRUE(until([] { return isFree() && glass().points > 0; }, 20));
    frames(10);
  }
  void tapAll(std::initializer_list<const char*> names) {
    // The pause after each tap gives the next button time to appear.
    for (const auto* name : names) tap(std::string(name)), frames(8);
  }
  /// Chooses the first row there.
  void turnTo(const std::string& title) {
    const auto isThere = [&] { return Driver::find("pageTitle").text == title; };
    // Pages are turned one way only, and eight turns are the limit, so a missing title ends in a
    // failure and not in an endless loop.
    for (int pages = 0; pages < 8 && !isThere(); ++pages) tap("next"), frames(3);
    ASSERT_TRUE(isThere()) << title;
    tapIn(0, "text"), frames(5);
  }
  /// Waits for the window that tells how it went.
  void see(const std::string& words) {
    ASSERT_TRUE(shows(words, 20)) << words;
    frames(5);
    tapAll({"閉じる"});
  }
  // Opens the first sealed crystal in the list, so it needs the glass menu to be open. The crystal
  // then lies in glass().bag.
  void openOne() {
    turnTo("開封");
    tapAll({"操作", "封印を解く"});
    see("武器の攻撃が強くなる。");
  }
};

TEST_F(RelicMenus, layCrystalsOnTheGlassAndTakeThemOff) {
  openGlass();
  openOne();
  // Mira begins with nine of these, and one has been opened.
  EXPECT_EQ(held(8061), 8);
  ASSERT_EQ(glass().bag.size(), 1u);
  turnTo("配置");
  // A reference, so later reads see the new status, while attack keeps the value from before the
  // crystal was laid.
  const auto& status = customer().part<PlayerStatus>().status;
  const int32 attack = status.atk;
  tapAll({"操作", "下へ", "下へ", "右へ", "右へ", "右へ", "左回転"});
  EXPECT_TRUE(sees("+4")) << "3 by itself, and 1 by a red panel";
  tapAll({"置く"});
  EXPECT_TRUE(until([] { return glass().placed.size() == 1; }, 5));
  EXPECT_EQ(status.atk, attack + 4) << "as the glass has said";
  EXPECT_TRUE(glass().bag.empty());
  EXPECT_EQ(glass().placed[0], (Crystal{8061, 1, 0, 8, 5, 1}));
  turnTo("取り外し");
  // Up and down cancel each other out, so laying it down changes nothing and no move may be sent.
  tapAll({"操作", "上へ", "下へ", "置く"});
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_RelicCrystalMove), 0)
      << "it lies where it lay";
  tapAll({"外す"});
  EXPECT_TRUE(until([] { return glass().placed.empty() && glass().bag.size() == 1; }, 5));
  EXPECT_EQ(status.atk, attack);
}

TEST_F(RelicMenus, keepWhatIsChosenWhileTheBagChanges) {
  world.willow.tell("Mira", [](auto& mira) { give(mira, {.id = 8061, .slotnum = 1}); });
  openGlass();
  turnTo("開封");
  ASSERT_TRUE(until([] { return held(8061) == 10; }, 5));
  // Chooses the second row. When the first one then vanishes, the choice must stay with the
  // crystal and not with the row's number, or the question would name another one.
  tapAll({"封印されたささやき×2"});
  // Stands in for the server's news that the first sealed crystal is used up.
  received(PI_ItemDepletion,
           ItemUuidPacket{customer().part<ItemBag>().findItemsByID(8061).at(0)->uuid});
  frames(10);
  tapAll({"操作"});
  EXPECT_TRUE(shows("封印されたささやきの封印を解きますか", 5));
}

TEST_F(RelicMenus, changeCrystalsAndTheGlass) {
  openGlass();
  openOne();
  turnTo("変色");
  tapAll({"操作", "色を変える"});
  see("武器の攻撃が強くなる。");
  // Shape 1 is still there, now in colour 3 where it was opened in 0.
  EXPECT_EQ(kindOf(glass().bag.at(0)), (RelicCrystalPacket{8061, 1, 3}));
  EXPECT_EQ(held(11581), 4);
  turnTo("再封印");
  tapAll({"操作", "first"});
  see("封印しました。");
  // One of the nine was opened and the same one sealed again, so 9 - 1 + 1 = 9.
  EXPECT_EQ(held(8061), 9);
  EXPECT_EQ(glass().points, 140);
  openOne();
  turnTo("変換");
  tapAll({"操作", "補助アイテム", "やわらかな槌", "やわらかな槌", "くだく", "キャンセル"});
  ASSERT_TRUE(shows("やわらかな槌")) << "it is still chosen";
  tapAll({"くだく"});
  see("になりました。");
  EXPECT_TRUE(glass().bag.empty());
  // Breaking the crystal brings 10 points, 140 + 10. Opening a cell below costs 20, so 130 are
  // left.
  EXPECT_EQ(glass().points, 150);
  EXPECT_EQ(held(8071), 4);
  tapAll({"previous", "expand"});
  EXPECT_TRUE(until([] { return glass().size == 17 && glass().points == 130; }, 10));
}

/// Whatever the server does, glass and bag are then as it has them.
TEST_F(RelicMenus, tellWhatHasBeenDoneAsTheyClose) {
  openGlass();
  tapAll({"封印された火花×9", "操作", "封印を解く"});
  ASSERT_TRUE(until([] { return !glass().bag.empty(); }, 10));
  // Closes the menus once the crystal is in the bag but before its window has been read; the log
  // then has to say what that window would have said.
  UIHierarchyManager::Instance()->AllSubHierarchy();
  EXPECT_TRUE(until([] { return isLogged("封印を解く：完了しました"); }, 5));
}

TEST_F(RelicMenus, askAgainWhenNothingIsGranted) {
  const std::string question = "もう一度試しますか";
  auto& willow = world.willow;
  openGlass();
  openOne();
  turnTo("配置");

  willow.mishap(PI_RelicCrystalSet, sample::Mishap::Late);
  tapAll({"自動配置"});
  EXPECT_FALSE(isFree()) << "glass and list rest";
  // While an answer is late the menu comes free without asking for another try, because the
  // request may still be granted.
  EXPECT_TRUE(until([] { return isFree(); }, 20) && !sees(question)) << "nobody knows yet";
  tapAll({"自動配置"});
  const auto isRefused = [] {
    return std::ranges::any_of(textLog().GetLogList(), [](const auto& line) {
      return line.message.find("前の結果を待って") != line.message.npos;
    });
  };
  EXPECT_TRUE(until(isRefused, 3)) << "one crystal is enough";
  willow.mishap(PI_RelicCrystalSet, sample::Mishap::None);
  EXPECT_TRUE(until([] { return glass().placed.size() == 1; }, 5)) << "it was granted after all";

  // A refusal is certain, so here the player is asked. はい sends the request once more, which makes
  // the two that are counted, and いいえ closes the menu.
  willow.mishap(PI_RelicCrystalUnset, sample::Mishap::Refused);
  turnTo("取り外し");
  willow.takeHeard();
  tapAll({"外す"});
  ASSERT_TRUE(shows(question, 5));
  tapAll({"はい"});
  ASSERT_TRUE(shows(question, 5));
  tapAll({"いいえ"});
  EXPECT_EQ(std::ranges::count(willow.takeHeard(), PI_RelicCrystalUnset), 2);
  EXPECT_EQ(UIHierarchyManager::Instance()->GetMenuHierarchyCount(), 0);
  EXPECT_EQ(glass().placed.size(), 1u);

  openGlass();
  EXPECT_EQ(glass().placed.size(), 1u);
  willow.mishap(PI_RelicCrystalUnset, sample::Mishap::Late);
  turnTo("取り外し");
  tapAll({"外す"});
  // Opening another menu closes the glass while its request is still out; the answer has to reach
  // the state all the same.
  result(MenuCreater::CreateMenuAsync("UI_Menu_CharacterStatus"));
  willow.mishap(PI_RelicCrystalUnset, sample::Mishap::None);
  EXPECT_TRUE(until([] { return glass().placed.empty(); }, 5)) << "though its menu is closed";
  EXPECT_EQ(glass().bag.size(), 1u);
}

TEST_F(RelicMenus, openOneCellHoweverLateItIsGranted) {
  openGlass();
  const int32 points = glass().points;
  world.willow.mishap(PI_RelicGlassUnlock, sample::Mishap::Late);
  tapAll({"next", "next", "next", "expand"});
  ASSERT_TRUE(until([] { return isFree(); }, 30));
  // A second tap while the first request is out must not buy another cell.
  tapAll({"expand"});
  frames(90);
  world.willow.mishap(PI_RelicGlassUnlock, sample::Mishap::None);
  EXPECT_TRUE(until([] { return isFree() && glass().size == 17; }, 10));
  // Waits on, so that a second request would have had time to be granted. One cell costs 20
  // points, and no more may be gone.
  frames(60);
  EXPECT_EQ(glass().size, 17);
  EXPECT_EQ(glass().points, points - 20);
}

/// Whatever else is to be done to it: nobody has agreed to lose another one like it.
TEST_F(RelicMenus, changeOneCrystalHoweverLateItIsGranted) {
  openGlass();
  // Equal crystals share one entry in the bag with a number, so the first entry stands for two of
  // them.
  for (int i = 0; i < 3; ++i) openOne();  // the third one is like the first
  const int32 tools = held(11581);
  turnTo("変色");
  world.willow.mishap(PI_RelicCrystalNewColor, sample::Mishap::Late);
  tapAll({"操作", "色を変える"});
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 30));
  frames(10);
  // Another page works on the same crystal. As long as its new colour is in doubt, it can't be
  // said which crystal would be sealed.
  turnTo("再封印");
  tapAll({"操作"});
  const std::string question = "封印しますか";
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees(question));
  world.willow.mishap(PI_RelicCrystalNewColor, sample::Mishap::None);
  EXPECT_TRUE(until([=] { return held(11581) == tools - 1; }, 10));
  tapAll({"操作"});
  EXPECT_TRUE(shows(question, 5));
}

TEST_F(RelicMenus, changeACrystalThoughAnotherLikeItComesMeanwhile) {
  openGlass();
  openOne(), openOne();  // the third one is like the first
  turnTo("開封");
  // Holds back the opening of the third crystal, so that it arrives while the question about the
  // first one is on the screen.
  world.willow.mishap(PI_ItemUse, sample::Mishap::Late);
  tapAll({"操作", "封印を解く"});
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 30));
  turnTo("変色");
  tapAll({"操作"});
  ASSERT_TRUE(shows("色を変える", 5));
  world.willow.mishap(PI_ItemUse, sample::Mishap::None);
  // The entry that the question is about has grown from 1 to 2. Agreeing must still find it,
  // although it is no longer the same as when it was asked.
  ASSERT_TRUE(until([] { return glass().bag.at(0).num == 2; }, 10));
  tapAll({"色を変える"});
  see("武器の攻撃が強くなる。");
}

TEST_F(RelicMenus, makeOneCrystalHoweverLateItIsMade) {
  CreateWindow<WindowGenerateRelicCrysta>({.Kind = COMMON_CRYSTAL});
  ASSERT_TRUE(shows("遠い日の記憶", 5));
  const int32 elements = held(8039);
  // The elements are taken when the late request is granted. The second tap on "create" must not
  // lead to another 10 being taken.
  world.willow.mishap(PI_GenerateRelicCrystaNormal, sample::Mishap::Late);
  tapAll({"create", "決定"});
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています") && isFree(); }, 60));
  frames(10);
  tapAll({"create"});
  frames(10);
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("決定"));
  world.willow.mishap(PI_GenerateRelicCrystaNormal, sample::Mishap::None);
  ASSERT_TRUE(until([=] { return held(8039) == elements - 10; }, 10));
  // Leaves time for a second crystal to be made, if one had been asked for.
  frames(60);
  EXPECT_EQ(held(8039), elements - 10);
}

TEST_F(RelicMenus, makeCrystalsOfElementsAndMemories) {
  CreateWindow<WindowGenerateRelicCrysta>({.Kind = COMMON_CRYSTAL});
  ASSERT_TRUE(shows("遠い日の記憶", 5));
  // Either of two sealed crystals may come out, so their sum is compared and not one of them.
  const int32 elements = held(8039), sealed = held(8061) + held(8062);
  tapAll({"create", "決定"});
  ASSERT_TRUE(shows("生成に成功しました。", 5));
  EXPECT_EQ(held(8039), elements - 10);
  EXPECT_EQ(held(8061) + held(8062), sealed + 1);
  const int32 winds = held(8042);
  tapAll({"OK", "element", "風の追憶", "create", "決定"});
  EXPECT_EQ(held(8039), elements - 20) << "the recipe that shows is another one";
  EXPECT_EQ(held(8042), winds);
  const int32 sparks = held(8061);
  tapAll({"OK", "色あせた記憶", "封印されたささやき", "create", "決定"});
  EXPECT_EQ(held(8061), sparks + 1) << "nobody chooses what comes out of a memory";
  tapAll({"OK", "create"});
  EXPECT_TRUE(shows("素材が足りません。", 5)) << "39 elements are left";
}

TEST_F(RelicMenus, useUpNothingThatIsLocked) {
  world.willow.tell("Mira", [](sample::Person& mira) {
    auto& items = mira.part<sample::Bag>().items;
    // A reference into the server's bag, so that the lock is set there as well as in the packet
    // that tells the client.
    auto& elements = *std::ranges::find(items, 8039, &ItemPacket::id);
    elements.flag |= ItemPacket::LOCK;
    mira.send(PI_ItemChange, elements);
  });
  CreateWindow<WindowGenerateRelicCrysta>({.Kind = COMMON_CRYSTAL});
  // Locked elements count as none at all, though the bag holds them.
  EXPECT_TRUE(shows("0/10", 5));
  tapAll({"create"});
  EXPECT_TRUE(shows("素材が足りません。", 5));
}

}  // namespace
}  // namespace morva
