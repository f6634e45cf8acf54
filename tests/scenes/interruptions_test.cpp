// Whatever a player has begun, and whatever comes in between: nothing is lost or spent that wasn't
// confirmed, and they can move, touch and open a menu afterwards.
#include "features/item/window_item_cram.h"
#include "features/shop/shop_menu.h"
#include "hud/menu_list_display.h"
#include "island/pet_care/pet_menu.h"
#include "island/things/island_move_object.h"
#include "net/requests/group.h"
#include "presentation/script/script_log.h"
#include "presentation/script/stamp_card.h"
#include "script/engine/script_manager.h"
#include "script/ui/scroll_dialog.h"
#include "state/group.h"
#include "tests/expect_error.h"
#include "tests/on_island.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/windows/window_invite_select.h"

namespace morva {
namespace {

/// By Mira, in the field or on her island.
struct Begun {
  // Becomes the end of the test's name, so it must be unique within its table and consist of
  // letters and digits.
  const char* name;
  const char* menu;               // null: `prepare` leads there
  std::vector<const char*> taps;  // "=Hello" is typed, "#more" is that of the first row
  // Either the whole id of a shown thing or any part of its text, so "Hello" finds "Hello there".
  const char* stands;             // what she reads as long as it is there
  bool isOnIsland = false;
  // Runs before the menu is opened and before the taps, each time open() is called.
  void (*prepare)(OnIsland& game) = nullptr;
};
// GoogleTest finds this through the namespace of Begun; otherwise it would print the struct as raw
// bytes.
void PrintTo(const Begun& begun, std::ostream* out) { *out << begun.name; }

void openShop(OnIsland& game) {
  CreateWindow<ShopMenu2>({});
  game.tap("buy");
  game.tapIn(0, "more");
}
void barter(OnIsland& game) {
  game.world.obey("barter");
  game.tap("受ける");
}
void holdBench(OnIsland& game) {
  constexpr int32 kBench = 51001;
  IslandMoveObject::hold(game.things().CreateObj(kBench, {24, 26}), /*isNew=*/true);
}
void openPet(OnIsland&) { openPetMenu(701); }

// Written out because "#" in the taps reaches only the first row, and the picture is in the
// second.
void placeStamp(OnIsland& game) {
  game.result(MenuCreater::CreateMenuAsync("UI_Menu_MyProfile"));
  game.tap("toPicture", "toIconA");
  game.tapIn(1, "picture");
  game.tap("color");
}

// Each row stops while something is still unconfirmed: "aQuestion" taps remove and leaves はい
// unanswered.
const std::vector<Begun> kBegun{
    {"aLineOfChat", nullptr, {"chat", "=Hello there"}, "Hello"},
    {"aLetter", "UI_Menu_MailPost", {"write", "body", "=For you"}, "For"},
    {"aCard", "UI_Menu_MyProfile", {"toPicture", "toBase", "#more"}, "save"},
    {"aStamp", nullptr, {}, "save", false, placeStamp},
    {"aRule",
     "UI_Menu_FamiliarInstructions",
     {"子オオカミ", "未登録", "未登録", "編集", "だれの条件", "召喚者"},
     "召喚者"},
    {"aBasket", nullptr, {}, "deal", false, openShop},
    {"points", "UI_Menu_CharacterStatus", {"#more"}, "spend"},
    {"whatTheGuildLearns", "UI_Menu_GuildSetting", {"skills", "#plus"}, "learn"},
    {"materials",
     "UI_Menu_Production",
     {"鍛冶", "素材を選ぶ", "装備", "見習いの剣◇☆", "select", "はい"},
     "見習いの剣◇☆"},
    {"aTrade",
     nullptr,
     {"赤いポーション", "赤いポーション", "plus", "enter"},
     "decide",
     false,
     barter},
    {"aQuestion", "UI_Menu_MailPost", {"ようこそ", "remove"}, "はい"},
    {"aThingThatIsPlaced", nullptr, {}, "finish", true, holdBench},
    {"aMeal", nullptr, {"ごはん", "ごはん", "OK", "骨つき肉", "select"}, "はい", true, openPet},
};

// Each test runs once per row of a table: begin() leads to the unfinished thing, an order to the
// world interrupts it, leaveAll() clears the screen and expectFreedom() tries the controls.
struct Interruptions : OnIsland, testing::WithParamInterface<Begun> {
  void SetUp() override {
    GetParam().isOnIsland ? travel() : enter("Mira");
    ASSERT_TRUE(until(isBack));
    frames(60);
  }
  static bool isBack() { return GetParam().isOnIsland ? isThere() : plays(); }
  // With types false the "=" entries are skipped but the rest is tapped as usual, so a text that
  // shows then was kept from before.
  void open(bool types = false) {
    if (GetParam().prepare) GetParam().prepare(*this);
    if (GetParam().menu) result(MenuCreater::CreateMenuAsync(GetParam().menu));
    for (const std::string what : GetParam().taps)
      what[0] == '='   ? types ? driver.type(what.substr(1)) : void()
        : what[0] == '#' ? tapIn(0, what.substr(1))
                       : tap(what);
    frames(30);
  }
  void begin(bool types = true) {
    open(types);
    ASSERT_TRUE(stillStands()) << (types ? "it was begun" : "it was left off");
  }
  static bool stillStands() {
    const std::string what = GetParam().stands;
    return std::ranges::any_of(Driver::shown(), [&](const ShownThing& thing) {
      return thing.id == what || thing.text.find(what) != std::string::npos;
    });
  }
  // One string, such as "money 50, 7 x2", so that a failed comparison prints both states in full.
  // The order of the bag counts as well.
  static std::string possessions() {
    std::string all = fmt::format("money {}", money());
    for (const auto& item : customer().part<ItemBag>().items())
      all += fmt::format(", {} x{}", item.id, item.GetNum());
    return all;
  }
  /// However much there is to close and to read.
  void leaveAll() {
    // until() calls this again and again. A call closes at most one menu and then returns false,
    // which gives the screen time to change before the next look.
    const auto isLeft = [&] {
      if (!isBack()) return false;
      if (const auto hands = findAny<IslandMoveObject>()) hands->PushFinish();
      if (UIHierarchyManager::Instance()->GetAllHierarchyCount() > 0) {
        // The warning that something will be lost is answered with yes; anything else is left by
        // going back.
        sees("失われます") ? tap("はい") : driver.back();
        return false;
      }
      const auto phase = ScriptManager::Instance()->script().phase;
      if (phase == PHASE_SC_NEXT || phase == PHASE_SC_CLOSE) driver.tap("next");
      if (phase == PHASE_SC_MENU) findAny<ScrollDialog>()->selectIndex = 3;
      // An empty screen isn't enough: a script may still hold the player between two of its lines.
      return !isHeldByScript();
    };
    EXPECT_TRUE(until(isLeft, 30));
  }
  void expectFreedom() {
    EXPECT_TRUE(until([] { return !OperationRestrict::Instance()->RestrictFlag(); }, 30));
    const auto player = Player::Instance();
    const Vector3 before = player->m_position;
    // Several ways, in case one is blocked. The first and the last cancel each other out in the
    // open, but the step sideways between them still changes the position.
    for (const Vector2 way : {Vector2{0, 1}, {1, 0}, {0, -1}}) {
      player->InputMove(way.x, way.y);
      frames(15);
      player->InputMove(0, 0);
    }
    EXPECT_NE(player->m_position, before) << "can't walk";
    // An order may have left the list open or closed; a blind tap could close it. The tap at the
    // end closes it, so that the next round can begin.
    if (!isMenuListOpen()) tap("menu");
    frames(5);
    EXPECT_TRUE(isMenuListOpen());
    tap("menu");
  }
};

/// And come as soon as there is time for them, one by one.
TEST_P(Interruptions, waitWhenTheyCan) {
  begin();
  for (const char* order : {"pester Greta 1", "day", "overfill"}) world.obey(order);
  frames(120);
  EXPECT_TRUE(stillStands());
  // Taken after the orders, so that only what leaving changes would show as a difference.
  const std::string had = possessions();
  leaveAll();
  EXPECT_EQ(possessions(), had);
  bool isStamped = false, isEmptied = false;
  bool isAsked = GetParam().isOnIsland;  // hers is closed: nobody is there to ask
  // Handles at most one arrival per call, and each flag keeps its kind from being answered twice.
  // If time runs out, the flags are printed: "110" means that the invitation never came.
  const auto haveCome = [&] {
    if (!isStamped && StampManager::Instance())
      isStamped = true, StampManager::Instance()->close();
    else if (!isEmptied && findAny<WindowItemCram>())
      isEmptied = true, tap("残りを捨てて閉じる", "yes");
    else if (!isAsked && findAny<WindowInviteSelect>())
      isAsked = true, tap("断る");
    return isStamped && isEmptied && isAsked;
  };
  ASSERT_TRUE(until(haveCome, 30)) << isStamped << isEmptied << isAsked;
  expectFreedom();
}

/// Neither what was chosen nor what was asked for.
TEST_P(Interruptions, takeNothingAlong) {
  // Taken once before all rounds, so a loss in any of them shows.
  const std::string had = possessions();
  for (const char* order : {"fall", "script 1", "cut", "warp 300 50 60"}) {
    // On the island only the lost connection is tried. The comparison needs a std::string, as two
    // char pointers would compare addresses.
    if (GetParam().isOnIsland && order != std::string("cut")) continue;
    SCOPED_TRACE(order);
    // Lives until the end of the round, so the error is expected during the return as well, and
    // only in the round that cuts the connection.
    std::optional<ExpectError> lost;
    if (order == std::string("cut")) lost.emplace("connection lost");
    begin();
    world.obey(order);
    frames(60);
    world.obey("heal");
    leaveAll();
    frames(60);
    leaveAll();  // what came after it
    EXPECT_EQ(possessions(), had);
    expectFreedom();
  }
}

INSTANTIATE_TEST_SUITE_P(Of, Interruptions, testing::ValuesIn(kBegun),
                         [](const auto& begun) { return begun.param.name; });

// ---- Words

void enterRoom(OnIsland& game) {
  // open() runs this in every round, and the player may still be in the room from the one before.
  if (!customer().part<ChatRoom>().isIn())
    game.result(CreateGroup({{.category = 1, .title = "x", .maxnum = 4}, {}}, {}).showsItself());
}

// What stands here is part of the typed text, so it can't be found unless the text itself is
// there.
const std::vector<Begun> kWritten{
    {"aLine", nullptr, {"chat", "=Hello there"}, "Hello"},
    {"aLineOverAMenu", "UI_Menu_GroupChat", {"talk", "=Hello there"}, "Hello", false, enterRoom},
    {"aLetter",
     "UI_Menu_MailPost",
     {"write", "choosesReceiver", "friends", "Ada", "body", "=For you"},
     "For"},
    {"aReport", "UI_Menu_MailPost", {"ようこそ", "report", "comment", "=Too loud"}, "Too"},
    {"aPhrase", "UI_Menu_FixedPhrase", {"1", "edit", "body", "=All together"}, "All"},
};

// A fixture of its own, so that these rows run only the test below and not those of Interruptions.
struct Writing : Interruptions {};

/// However often it was left off. What the player closes themselves is gone.
TEST_P(Writing, standsThereAgain) {
  bool isNew = true;
  for (const char* order : {"fall", "script 1", "cut"}) {
    if (!GetParam().menu && order == std::string("script 1")) continue;  // it stays open
    if (GetParam().prepare && order == std::string("cut")) continue;  // nor is the room there again
    SCOPED_TRACE(order);
    std::optional<ExpectError> lost;
    if (order == std::string("cut")) lost.emplace("connection lost");
    // Types in the first round only. In the later ones begin() finds the text only if it outlasted
    // the interruption before.
    begin(std::exchange(isNew, false));
    world.obey(order);
    frames(60);
    world.obey("heal");
    leaveAll();
    frames(60);
    leaveAll();
    // Makes sure that it is really off the screen, or the next begin() would prove nothing.
    ASSERT_FALSE(stillStands());
  }
  // Checks that the text outlasted the last order too; then the player closes it without any
  // interruption, and the next open() must not bring it back.
  begin(/*types=*/false);
  leaveAll();
  open();
  EXPECT_FALSE(stillStands()) << "the player has thrown it away";
}

// The names read like "Of/Writing.standsThereAgain/aLetter", which helps to filter for a single
// row.
INSTANTIATE_TEST_SUITE_P(Of, Writing, testing::ValuesIn(kWritten),
                         [](const auto& begun) { return begun.param.name; });

}  // namespace
}  // namespace morva
