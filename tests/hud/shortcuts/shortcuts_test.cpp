// A player goes by the shortcut bar, and fills it anew.
#include "battle/targeting.h"
#include "bridge/account/account_data.h"
#include "bridge/connection.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "engine/app/application.h"
#include "engine/ui/label.h"
#include "features/options/option_table.h"
#include "features/phrase/fixed_phrases.h"
#include "gfx/camera_manager.h"
#include "hud/shortcuts/shortcut_icon_list.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "hud/shortcuts/slot_kind.h"
#include "net/packets/bag.h"
#include "net/packets/equipment.h"
#include "net/packets/friend.h"
#include "net/packets/growth.h"
#include "sampleworld/world/client_data.h"
#include "state/account_client_data.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/guild.h"
#include "tests/expect_error.h"
#include "tests/on_island.h"
#include "tests/script/in_meadow.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_hierarchy_menu.h"

namespace morva {
namespace {

// Each test starts with Tobin in play and his bar on the screen. A test may call begin() again to
// enter anew, which shows what the server has kept rather than what the client still holds.
struct Shortcuts : InGame {
  void SetUp() override { begin(); }
  void begin() {
    enter("Tobin");
    ASSERT_TRUE(until([] { return sees("攻撃") && !sees("UI_FadeScreen"); }, 20));
    frames(30);
  }
  static ShortCutManager& all() { return *ShortCutManager::Instance(); }
  /// A slot is known by its place in the bar.
  static Vector2 placeOf(const char* slot) { return Driver::find(slot).area.center(); }
  void press(const char* slot) {
    driver.tap(slot);
    frames(3);
  }
  static int32 wornHat() { return Player::Instance()->m_equipUUID[Player::Slot::HAT]; }
  // Equipment slots name one piece by its uuid, not by its kind, because several hats share id
  // 3101. This finds one that isn't worn, so pressing its slot is a change; 0 means the bag has
  // none.
  static int32 otherHat() {
    for (const auto& item : customer().part<ItemBag>().items())
      if (item.id == 3101 && item.uuid != wornHat()) return item.uuid;
    return 0;
  }
};

TEST_F(Shortcuts, canBeSetWhateverIsSaidOfAGameMaster) {
  Player::Instance()->m_name = "[GM]Tobin";
  accountData().QuilmarID = "master";  // the phone may have forgotten it
  world.web.on("/check", sample::WebAnswer{.body = "<html>Who are you?</html>"});
  result(MenuCreater::CreateMenuAsync("UI_Menu_ShortCutSetting"));
  EXPECT_EQ(UIHierarchyManager::Instance()->GetMenuHierarchyCount(), 1);
  EXPECT_EQ(world.web.requests().back().field("qlmid"), "master");
}

TEST_F(Shortcuts, doWhatTheyStandForAtAPress) {
  struct Case {
    ShortCutSaveDataUnit slot;
    // Two where the first press only chooses the slot and the second carries it out, one where the
    // slot acts at once.
    int presses;
    uint16 heard;      // what the server is told, or
    const char* seen;  // what stands on the screen
  };
  for (const auto& [slot, presses, heard, seen] : {
           Case{{TYPE_SKILL, 5002, 1}, 2, PI_SkillPreparation, ""},
           {{TYPE_ITEM_HEAL, 9001, 0}, 2, PI_ItemUse, ""},
           {{TYPE_ITEM_EQUIP, otherHat(), 0}, 2, PI_EquipChange, ""},
           {{TYPE_EMOTION, 1, 0}, 1, PI_PlayerEmotion, ""},
           {{TYPE_PAGE_CHANGE, 1, 0}, 1, 0, ""},
           {{TYPE_ONLINE_STATUS, 3, 0}, 1, PI_UpdatePlayerOnlineStatus, "離席中"},
           {{TYPE_SYSTEM, 11, 0}, 1, 0, "オフ"},
           {{TYPE_SYSTEM, 0, 0}, 1, 0, "スクリーンショットを保存しました"},
           {{TYPE_COMMUNITY, 1, 0}, 1, 0, "ギルドに所属していません。"},
           {{TYPE_SYSTEM, 19, 0}, 1, 0, "ギルドに加入していません。"},
           {{TYPE_SYSTEM, 16, 0}, 1, 0, "はい"},
       }) {
    SCOPED_TRACE(fmt::format("type {} id {}", slot.Type, slot.Id));
    // The page change case leaves the bar on page 5, so every case sets page 1 again before it
    // fills slot0.
    all().SetUsuallyShortCutPage(1);
    all().put(0, slot);
    frames(2);
    // Drops what the server heard until now, so that a packet from an earlier case can't satisfy
    // this one.
    world.willow.takeHeard();
    std::vector<uint16> told;
    for (int i = 0; i < presses; ++i) press("slot0");
    // Each look takes away what the server has heard, so told gathers it over several looks. A
    // case with heard at 0 expects no packet and passes at once.
    const auto hears = [&] {
      std::ranges::copy(world.willow.takeHeard(), std::back_inserter(told));
      return !heard || std::ranges::find(told, heard) != told.end();
    };
    EXPECT_TRUE(until(hears, 5));
    EXPECT_TRUE(!*seen || shows(seen, 5));
    // Id 1 leads from page 1 to page 5. The case names neither a packet nor a text for that, so
    // the page itself is checked.
    if (slot.Type == TYPE_PAGE_CHANGE) EXPECT_EQ(all().UsuallyShortCutPage(), 5);
    frames(90);
  }
}

TEST_F(Shortcuts, leadMembersToWhatTheirGuildIsToDo) {
  world.obey("guildjoin Ada");
  // The same slot turned down a player without a guild in the cases above, so the membership has
  // to reach the client before the press.
  ASSERT_TRUE(until([] { return !customer().part<Guild>().members.empty(); }, 5));
  all().put(0, {TYPE_SYSTEM, 19, 0});
  frames(2);
  press("slot0");
  EXPECT_TRUE(shows("きのこ狩り(20P)", 5));
}

TEST_F(Shortcuts, leadANewPlayerThroughAllPagesAndBack) {
  for (const int32 page : {2, 3, 4, 5, 1}) {
    press("slot10");
    EXPECT_EQ(all().UsuallyShortCutPage(), page);
  }
}

TEST_F(Shortcuts, countPotionsAndTurnGreyWithTheLastOne) {
  all().put(0, {TYPE_ITEM_HEAL, 9002, 0});
  const auto& bag = customer().part<ItemBag>();
  for (int32 left = bag.getItemAllSlotNum(9002); left > 0; --left) {
    EXPECT_TRUE(sees(std::to_string(left)));
    world.willow.tell("Tobin", [](sample::Person& tobin) { tobin.mp = 0; });
    press("slot0");
    press("slot0");
    ASSERT_TRUE(until([&] { return bag.getItemAllSlotNum(9002) == left - 1; }, 10)) << left;
    // Clears the wait that a used item starts, or the next potion would have to sit it out.
    Player::Instance()->itemDelay = {};
  }
  // The last potion's own PI_ItemUse would be counted below if it weren't taken out first.
  world.willow.takeHeard();
  press("slot0");
  frames(30);
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_ItemUse), 0);
}

TEST_F(Shortcuts, aDragAlongARowOpensItsOtherColumns) {
  const Vector2 closed = placeOf("slot0");
  driver.drag(closed, closed - Vector2{150, 0}, .3);
  frames(15);
  EXPECT_LT(placeOf("slot0").x, closed.x - 100);
  // This slot is in another row: opening that one must send slot0 back to where it stood at the
  // start.
  const Vector2 open = placeOf("slot5");
  driver.drag(open, open - Vector2{150, 0}, .3);
  frames(15);
  EXPECT_FLOAT_EQ(placeOf("slot0").x, closed.x) << "one row is open at most";
  EXPECT_LT(placeOf("slot5").x, open.x - 100);
}

TEST_F(Shortcuts, standSideBySideWhateverTheirSize) {
  for (const float size : {.5f, 1.5f}) {
    options().ShortCutIconScale = size;
    // In the second round three columns are set already. Going through 2 makes 3 a change again,
    // so the bar is laid out with the new scale.
    all().SetUsuallyShortCutLine(2);
    all().SetUsuallyShortCutLine(3);
    frames(2);
    const Rect first = Driver::find("slot0").area;
    EXPECT_NEAR(placeOf("slot1").x - placeOf("slot0").x, first.width, 1) << size;
    EXPECT_NEAR(std::abs(placeOf("slot5").y - placeOf("slot0").y), first.height, 1) << size;
  }
}

TEST_F(Shortcuts, areToolsWhereThePlayerBuildsAnIsland) {
  NativeConnection::islandScene() = NativeConnection::ISLAND_SCENE_EDIT;
  all().OnUpdateShortCutAction();
  frames(2);
  for (const char* tool : {"置く", "しまう", "次のもの", "すべてしまう", "配置保存", "配置読込"})
    EXPECT_TRUE(sees(tool)) << tool;
  const Vector2 tool = placeOf("slot0");
  driver.drag(tool, tool - Vector2{150, 0}, .3);
  frames(15);
  EXPECT_EQ(placeOf("slot0"), tool) << "there are no more in its row";
}

TEST_F(Shortcuts, areWithinReachThoughTheLogLiesThereToo) {
  all().SetUsuallyShortCutLine(5);
  frames(2);
  press("slot10");
  EXPECT_EQ(all().UsuallyShortCutPage(), 2);
}

TEST_F(Shortcuts, tellHowThingsAreNow) {
  const auto captionOf = [](int32 phrase) {
    return slotKind(TYPE_FIXED_PHRASE)->caption({TYPE_FIXED_PHRASE, phrase}).text;
  };
  // Entry 0 is the phrase with slot Id 1. Without a title it goes by its number, 定型文1, while the
  // title はじめての挨拶 is cut to its first four characters, はじめて.
  FixedPhrases::Instance()->set(0, {"", "おはよう"});
  FixedPhrases::Instance()->set(1, {"はじめての挨拶", "はじめまして"});
  EXPECT_EQ(captionOf(1), "定型文1");
  EXPECT_EQ(captionOf(2), "はじめて");

  const auto hat = slotKind(TYPE_ITEM_EQUIP)->describe({TYPE_ITEM_EQUIP, otherHat()});
  EXPECT_NE(hat.comment.find("DEF"), hat.comment.npos) << "others bear the same name";

  // The boost adds 6 to a skill at level 1, so the slot reads Lv7.
  world.willow.tell("Tobin", [](auto& tobin) { tobin.send(SkillLevelBoostPacket{{{5001, 6}}}); });
  EXPECT_TRUE(shows("Lv7", 5));
}

TEST_F(Shortcuts, areChosenByTheSecondTapOnTheSameRow) {
  result(openAtOnce("UI_Menu_ShortCutSetting", "Mira"));
  all().put(0, {TYPE_TRANS, 1, 0});
  // The first tap on the row leaves the slot's Value at 0; only the second tap on it puts the 4
  // into the slot.
  tap("slot0", "slot0", "きのこ（速さ 24）");
  EXPECT_EQ(all().at(0).Value, 0) << "the slot's own shape is another level";
  tap("きのこ（速さ 24）");
  EXPECT_EQ(all().at(0).Value, 4);
}

/// All that can be put into a slot looks like something there, and says what it is.
TEST_F(Shortcuts, everythingOfferedHasAPictureAndAName) {
  for (uint8 type = 0; type < TYPE_ALL; ++type)
    for (const auto& offer : slotKind(type)->offers()) {
      SCOPED_TRACE(fmt::format("type {} id {}", type, offer.Id));
      EXPECT_TRUE(slotKind(type)->icon(offer));
      EXPECT_NE(slotKind(type)->describe(offer).name, "");
    }
}

TEST_F(Shortcuts, areAsThePlayerLeftThemTheNextDay) {
  const auto one = all().at(0), other = all().at(1);
  result(openAtOnce("UI_Menu_ShortCutSetting", "Tobin"));
  frames(20);
  tap("exchangeButton", "slot0", "slot1", "menu");
  frames(20);
  begin();
  EXPECT_EQ(all().at(0), other);
  EXPECT_EQ(all().at(1), one);
}

/// A call is enough for that, on a phone.
TEST_F(Shortcuts, areKeptThoughTheLinkEndsWhileTheyAreArranged) {
  const auto one = all().at(0), other = all().at(1);
  result(MenuCreater::CreateMenuAsync("UI_Menu_ShortCutSetting"));
  tap("exchangeButton", "slot0", "slot1");
  {
    // The lost link logs an error that is expected only until Reconnect is reached, so the
    // expectation ends with this block.
    ExpectError lost("connection lost");
    world.obey("cut");
    ASSERT_TRUE(reaches("Reconnect"));
  }
  ASSERT_TRUE(until(plays));
  EXPECT_EQ(all().at(0), other);
  EXPECT_EQ(all().at(1), one);
  begin();
  EXPECT_EQ(all().at(0), other) << "the server has them";
}

TEST_F(Shortcuts, areKeptThoughThePhoneEndsTheGameWhileTheyAreArranged) {
  // The function given to tell has to run before tell returns, because it fills a local that is
  // handed back right after.
  const auto stored = [&] {
    Bytes all;
    world.willow.tell("Tobin", [&](sample::Person& tobin) {
      all = tobin.part<sample::ClientData>().shortcuts.value;
    });
    return all;
  };
  result(MenuCreater::CreateMenuAsync("UI_Menu_ShortCutSetting"));
  tap("exchangeButton", "slot0", "slot1");
  const auto before = stored();
  application().pause();  // no frame comes any more
  // Waits up to 500 times 20 ms, which is ten seconds, by sleeping rather than by counting frames.
  for (int i = 0; i < 500 && stored() == before; ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  EXPECT_NE(stored(), before);
  application().resume();
}

TEST_F(Shortcuts, areAsManyAsThePlayerChoseLastThoughTheyLookedAwayMeanwhile) {
  const int32 columns = all().UsuallyShortCutLine();
  result(MenuCreater::CreateMenuAsync("UI_Menu_SystemSetting"));
  choose(optionNamed("shortcut_columns"), columns + 1);
  // One column more may be saved at this pause. Choosing the old number afterwards must be saved
  // as well, although it equals what the player began with, or the next entry would bring one
  // column too many.
  application().pause();
  application().resume();
  choose(optionNamed("shortcut_columns"), columns);
  driver.back();
  frames(30);
  begin();
  EXPECT_EQ(all().UsuallyShortCutLine(), columns);
}

/// The server can't keep that there are none yet.
TEST_F(Shortcuts, waitForTheirLessonThoughANewcomerLooksIntoTheOptions) {
  // Empties the server's copy, so the client comes in with 0 columns, which stands for a layout
  // not yet given.
  world.willow.tell("Tobin",
                    [](sample::Person& tobin) { tobin.part<sample::ClientData>().shortcuts = {}; });
  enter("Tobin");
  ASSERT_EQ(all().UsuallyShortCutLine(), 0);
  result(MenuCreater::CreateMenuAsync("UI_Menu_SystemSetting"));
  // Leaving the options must not save a layout, or the newcomer would have one at the next entry.
  driver.back();
  frames(30);
  enter("Tobin");
  EXPECT_EQ(all().UsuallyShortCutLine(), 0);
}

TEST_F(Shortcuts, thatTheServerRefusesAreToldOf) {
  world.willow.mishap(PI_ClientDataSave, sample::Mishap::Refused);
  all().SaveShortCut();
  EXPECT_TRUE(until([] { return isLogged("ショートカット：失敗しました"); }, 5));
}

TEST_F(Shortcuts, canStillBeArrangedWhenTheSceneEnds) {
  result(MenuCreater::CreateMenuAsync("UI_Menu_ShortCutSetting"));
  result(loadScene("Empty"));
  EXPECT_EQ(findAny<UIHierarchyMenu>(), nullptr) << "and no error was logged";
}

TEST_F(Shortcuts, stayOnTheServerThoughTheyCouldNotBeLoaded) {
  const auto second = all().at(1);
  // With the client's copy gone, loading has to ask the server, which stays silent, so the slots
  // that stand afterwards aren't the player's own.
  customer().part<ClientDataBinary>() = {};
  world.willow.mishap(PI_ClientDataLoad, sample::Mishap::Silence);
  result(all().LoadShortCutAsync(all().whileAlive()));
  EXPECT_NE(all().at(1), second);
  const auto visitSettings = [&] {
    result(MenuCreater::CreateMenuAsync("UI_Menu_ShortCutSetting"));
    // Each look presses back once more until no menu is open, however many lie over one another.
    const auto isLeft = [&] {
      driver.back();
      return UIHierarchyManager::Instance()->GetAllHierarchyCount() == 0;
    };
    EXPECT_TRUE(until(isLeft, 5));
  };
  // The first visit goes by without the server's copy and must not save the wrong slots over it.
  // The second, with the server answering again, brings the player's own back.
  visitSettings();
  world.willow.mishap(PI_ClientDataLoad, sample::Mishap::None);
  visitSettings();
  EXPECT_EQ(all().at(1), second);
}

TEST_F(Shortcuts, areNotChangedWhileTheServersCopyComes) {
  world.willow.mishap(PI_ClientDataLoad, sample::Mishap::Silence);
  tap("menu", "設定", "ショートカット読込", "はい");
  frames(10);
  // Makes sure that the load is still waiting, since the restriction is to hold only until it ends
  // or fails.
  ASSERT_FALSE(sees("読み込めませんでした"));
  EXPECT_TRUE(OperationRestrict::Instance()->RestrictFlag());
  EXPECT_TRUE(shows("読み込めませんでした", 20));
  EXPECT_FALSE(OperationRestrict::Instance()->RestrictFlag());
}

/// The way on to other pages comes up where a talk's last one was turned.
using AfterATalk = InMeadow;
TEST_F(AfterATalk, theShortcutsStayForWhoeverTapsOn) {
  const auto page = [] { return ShortCutManager::Instance()->UsuallyShortCutPage(); };
  play("mes \"Farewell!\" \n next \n end");
  ASSERT_TRUE(until([] { return script().phase == PHASE_SC_NEXT; }, 5));
  // The next button lies where slot10 comes up, so a quick second tap meant for the talk lands on
  // the slot. It is ignored at first and counts 15 frames later.
  driver.tap("next");
  ASSERT_TRUE(shows("攻撃", 5));
  driver.tap("slot10");
  EXPECT_EQ(page(), 1);
  frames(15);
  driver.tap("slot10");
  EXPECT_EQ(page(), 2) << "by now it is meant";
}
TEST_F(AfterATalk, theSameSkillStaysChosenForWhoeverTapsOn) {
  ShortCutManager::Instance()->put(10, {TYPE_ATTACK, 1, 1});
  frames(2);
  // Chooses the attack before the talk. The tap that comes too soon after the next button must
  // leave that choice as it is.
  driver.tap("slot10");
  play("mes \"Farewell!\" \n next \n end");
  ASSERT_TRUE(until([] { return script().phase == PHASE_SC_NEXT; }, 5));
  driver.tap("next");
  ASSERT_TRUE(shows("攻撃", 5));
  driver.tap("slot10");
  EXPECT_TRUE(ShortCutIconList::Instance()->GetSelectedShortCutUnit());
}

TEST_F(OnIsland, theAutomaticItemStaysWhatItWas) {
  enter("Mira");
  ShortCutManager::Instance()->put(ShortCutManager::AUTOMATIC, {TYPE_ITEM_HEAL, 9001, 1});
  ShortCutManager::Instance()->SaveShortCut();
  NativeConnection::goToIslands();
  goOn();
  result(MenuCreater::CreateMenuAsync("UI_Menu_ShortCutSetting"));
  EXPECT_EQ(ShortCutManager::Instance()->GetShortCutAutoItemData().Id, 9001);
  EXPECT_EQ(findObject("itemName")->find<Label>()->text, "赤いポーション") << "its page says so";
}

TEST_F(OnIsland, shortcutsTakePicturesButLeadToNoWorkbench) {
  travel();
  const auto press = [](int32 function) {
    // Presses the kind of slot itself, so the test needs no bar and no place for it there.
    slotKind(TYPE_SYSTEM)->press({TYPE_SYSTEM, function});
    frames(30);
  };
  press(6);
  EXPECT_TRUE(until([] { return isLogged("スクリーンショットを保存しました"); }, 5));
  EXPECT_TRUE(CameraManager::Instance()->GetUICamera()->enabled()) << "the menus are back";
  press(4);
  EXPECT_EQ(UIHierarchyManager::Instance()->GetAllHierarchyCount(), 0);
}

}  // namespace
}  // namespace morva
