// A player goes by the HUD: the list of menus, the message log, the map, and what shows when.
#include "battle/targeting.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/settings/preferences.h"
#include "hud/header_game_main.h"
#include "hud/menu_list_display.h"
#include "hud/mini_map_display.h"
#include "hud/text_log_display.h"
#include "net/packets/account.h"
#include "net/packets/buff.h"
#include "presentation/overlay/text_log.h"
#include "tests/scenes/in_game.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"
#include "ui/windows/window_confirm.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

// Plays the HUD through taps, then checks which ids and texts are on the screen. SetUp enters as
// Tobin before each test and waits for the field, so a test starts with nothing open. has() and
// menus() look at what is shown at the moment of the call and don't wait, so a change that takes
// time needs until() or frames() before the check.
struct Hud : InGame {
  void SetUp() override {
    enter("Tobin");
    ASSERT_TRUE(until(isFree, 10)) << "the field doesn't become free";
  }
  static bool isFree() {
    const auto& shown = Driver::shown();
    // Exactly one: neither a HUD that isn't there yet nor two at the same time count as free.
    return std::ranges::count(shown, "UI_FadeScreen", &ShownThing::id) == 0 &&
           std::ranges::count(shown, "menu", &ShownThing::id) == 1;
  }
  static bool has(const std::string& id) {
    return std::ranges::count(Driver::shown(), id, &ShownThing::id) > 0;
  }
  static std::vector<std::string> menus() {
    std::vector<std::string> names;
    for (auto& thing : Driver::shown())
      if (thing.id == "text" && !thing.text.empty()) names.push_back(thing.text);
    return names;
  }
};

TEST_F(Hud, theListOfMenusKeepsTheOrderThatThePlayerGaveIt) {
  tap("menu");
  EXPECT_EQ(menus(), (std::vector<std::string>{"キャラクター", "アイテム", "コミュニティ",
                                               "アイランドへ", "設定", "ログアウト"}));
  tap("キャラクター");
  EXPECT_TRUE(sees("ステータス"));
  tap("menuBack", "menuSort");
  ASSERT_TRUE(until([] { return UIHierarchyManager::Instance()->GetAllHierarchyCount() == 1; }, 5));
  UIHierarchyManager::Instance()->TopSubHierarchy();
  // Opening the sort and leaving it without moving anything stores nothing, so the default given
  // here comes back.
  EXPECT_EQ(preferences().get("MenuDisplaySortData", std::string()), "");

  MenuOrders orders;
  orders.load();
  // Ids aren't positions: 5 is 設定, which stands at index 4 of the list above, and 0 is キャラクター.
  orders.set({}, {5, 0});
  orders.set({.Hierarchy = 1, .ParentId = 4}, {19});
  // Compared as a whole string, so the order of the fields counts too. The second set() has
  // another hierarchy and parent, so it adds an entry and leaves the first alone.
  EXPECT_EQ(preferences().get("MenuDisplaySortData", std::string()),
            R"({"SortDataList":[{"Type":0,"Hierarchy":0,"ParentId":0,"IdList":[5,0]},)"
            R"({"Type":0,"Hierarchy":1,"ParentId":4,"IdList":[19]}]})");
  // The saved order shows after entering again. Menus missing from IdList follow the listed ones
  // in their usual order.
  enter("Tobin");
  ASSERT_TRUE(until(isFree, 10));
  tap("menu");
  EXPECT_EQ(menus(), (std::vector<std::string>{"設定", "キャラクター", "アイテム", "コミュニティ",
                                               "アイランドへ", "ログアウト"}));
}

TEST_F(Hud, whatIsInTheWayGoesWhileSomethingElseIsOpen) {
  const auto confirm = [] { CreateWindow<WindowConfirm>({.TitleText = "notice"}); };
  // Without a party there would be no member1 whose hiding could be seen.
  world.obey("party Ada Bruno");
  ASSERT_TRUE(until([] { return sees("Ada") && has("member1"); }, 5));
  struct Case {
    const char* open;
    std::function<void()> begin, end;
    bool hasPad, hasParty;
  };
  // The rows run one after another on the same HUD, so each end has to undo its begin. Only the
  // first row names Case, which settles the element type for the others. The last row repeats the
  // first to show that everything returns.
  for (const auto& [open, begin, end, hasPad, hasParty] : {
           Case{"nothing", [] {}, [] {}, true, true},
           {"the list", [&] { tap("menu"); }, [&] { tap("menu"); }, false, false},
           {"a window", confirm, [] { UIHierarchyManager::Instance()->AllSubHierarchy(); }, true,
            false},
           {"nothing again", [] {}, [] {}, true, true},
       }) {
    begin();
    frames(10);
    EXPECT_EQ(has("MovePad"), hasPad) << open;
    EXPECT_EQ(has("member1"), hasParty) << open;
    end();
    frames(10);
  }
}

TEST_F(Hud, theLogShowsWhatIsNewAndAllOfItAtATap) {
  auto& log = textLog();
  // Odd lines are information without a speaker, even ones are said by Ada, so line30 is hers and
  // line29 isn't.
  for (int i = 1; i <= 30; ++i)
    log.SetLog(i % 2 ? MSG_INFO : MSG_SAY, fmt::format("line{}", i), 0,
               i % 2 ? Speaker{} : Speaker{2001, "Ada"});
  ASSERT_TRUE(until([] { return sees("line30"); }, 20));
  const auto window = TextLogDisplay::Instance();
  EXPECT_EQ(window->currentDisplayLogLine(), 5);
  tap("menu");
  // The open list of menus costs the log one line, which is why the last check expects 4 and not
  // 5.
  EXPECT_EQ(window->currentDisplayLogLine(), 4);
  tap("area");
  EXPECT_EQ(window->currentDisplayLogLine(), 24);
  tap("say");
  frames(2);
  EXPECT_TRUE(sees(":line30"));
  EXPECT_FALSE(sees("line29"));
  // Nothing was logged as trade, so the filter leaves only the notice for an empty log.
  tap("trade");
  frames(2);
  EXPECT_TRUE(sees("ログはありません。"));
  tap("area");
  EXPECT_EQ(window->currentDisplayLogLine(), 4);
}

TEST_F(Hud, aMarkerOnTheLargeMapSendsThePlayerThere) {
  tap("menu");
  driver.tap("map");
  frames(2);
  ASSERT_EQ(MiniMapDisplay::Instance()->mode(), MiniMapDisplay::Big);
  // Read only once the map is large, as the drag starts from the centre of this area.
  const Rect map = driver.find("mapFinger").area;
  const Vector2 from = map.center(), to = from + Vector2{40, 30};
  driver.drag(from, to, 0.3);
  EXPECT_TRUE(shows("道を探しています。", 5));
  tap("menu");
  EXPECT_EQ(MiniMapDisplay::Instance()->mode(), MiniMapDisplay::Default);
}

TEST_F(Hud, aTapOnOneselfAimsAndTheNextOneActs) {
  const auto player = Player::Instance();
  // Gives the second tap a known action, whose id is checked at the end.
  selectedShortcut() = [] { return Shortcut{.type = Shortcut::EMOTION, .id = 1}; };
  driver.tap("player");
  EXPECT_EQ(target().type, Target::SELF);
  EXPECT_TRUE(target().isShown);
  driver.tap("player");
  EXPECT_FALSE(target().isShown);
  EXPECT_EQ(player->getAvatar().GetCurrentShortucutEmotionID(), 1);
}

}  // namespace
}  // namespace morva
