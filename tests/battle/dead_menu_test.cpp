// A player falls, and finds a way back.
#include "battle/dead_menu.h"

#include "battle/dead_tips.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/app/application.h"
#include "engine/input/input.h"
#include "foundation/localized_text.h"
#include "hud/menu_list_display.h"
#include "hud/text_log_display.h"
#include "net/packets/area.h"
#include "presentation/script/stamp_card.h"
#include "sampleworld/world/billing.h"
#include "state/billing.h"
#include "state/customer.h"
#include "tests/in_game.h"
#include "ui/in_app/dialogs.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/until_answered.h"
#include "ui/widgets/input_field_expansion.h"
#include "ui/windows/window_invite_select.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"

namespace morva {
namespace {

using sample::Mishap;

// Plays the menu a fallen player gets against a sample server: the countdown to town, the revival
// ticket, and what has to close or wait meanwhile. A test lets Tobin enter and fall, taps buttons
// by text or name, and reads the outcome from the screen, the log and the packets the server has
// heard. A mishap holds back or swallows what belongs to one kind of packet and stays in force
// until it is set to None. Taking the heard packets just before a stretch of time makes the next
// count cover that stretch alone.
struct Fallen : InGame {
  static bool isAlive() { return Player::Instance() && Player::Instance()->isAlive(); }
  /// The menu is gone, and fingers reach the field.
  static bool isFree() {
    return !findAny<DeadMenuUI>() && !OperationRestrict::Instance()->RestrictFlag();
  }
  void fallIn(int32 area) {
    enter("Tobin");
    // Where the player already is in the area there is nothing to warp to, so the step is left
    // out.
    if (AreaManager::Instance()->getAreaID() != area) {
      world.obey("warp " + std::to_string(area));
      ASSERT_TRUE(until([=] { return AreaManager::Instance()->getAreaID() == area; }));
    }
    frames(60);
    world.obey("fall");
    ASSERT_TRUE(until([] { return !isAlive(); }, 2));
  }
  // The button is looked up once, before the first touch, so the second tap lands on the same spot
  // even if the first has replaced the page. Touches count y from the opposite edge: on a screen
  // 1000 high, a button at 200 is touched at 800. Each tap takes 6 frames, a fifth of a second at
  // 30 frames a second.
  void tapTwice(const char* button) {
    auto place = Driver::find(button).area.center();
    place.y = application().screenSize().y - place.y;
    for (int i = 0; i < 2; ++i) {
      input().touch(0, Touch::Began, place), frames(2);
      input().touch(0, Touch::Ended, place), frames(4);
    }
    frames(30);
  }
  // Changes the number on the server's side, behind the menu's back. It is narrowed to int16, so
  // the count has to fit that.
  void giveTickets(int32 count) {
    using sample::PremiumBox;
    world.willow.tell("Tobin", [=](sample::Person& who) {
      who.part<PremiumBox>().entry(PremiumBox::REVIVAL).num = int16(count);
    });
  }
};

TEST_F(Fallen, goesBackToTown) {
  fallIn(265);
  ASSERT_TRUE(shows("あと180秒", 4));
  EXPECT_TRUE(shows("あと179秒", 1.1));
  EXPECT_TRUE(sees("座って休む"));
  EXPECT_TRUE(shows("仲間と挑み", 12)) << "a tip follows the other";
  tap("town");
  TextLogDisplay::Instance()->OnChatTypeSelectOepnOrClose();  // behind it, since before the fall
  driver.back();
  EXPECT_TRUE(shows("秒で町", 1)) << "the phone's back key says no";
  // The first answer is no and must leave the menu usable, for the same button is then tapped
  // again and answered with yes.
  tap("town", "いいえ", "town", "はい");
  frames(8);
  EXPECT_TRUE(sees(getRString("last_visit_town_back")) && !isWarpExe()) << "there is time to read";
  ASSERT_TRUE(until(isAlive, 5));
  EXPECT_TRUE(until(isFree, 1));
  EXPECT_TRUE(until([] { return AreaManager::Instance()->getAreaID() == sample::kVillage; }));
}

/// Whether they want to, or the time is up.
TEST_F(Fallen, asksForTheWayToTownUntilItIsHeard) {
  fallIn(260);
  // The first round asks for the way by button. The second taps nothing and steps 179 single
  // seconds, which leaves 180 - 179 = 1 on the countdown.
  for (const bool wantsTo : {true, false}) {
    SCOPED_TRACE(wantsTo);
    ASSERT_TRUE(shows("あと180秒", 6));
    world.willow.mishap(PI_Respawn, Mishap::Silence);
    if (wantsTo) tap("town", "はい");
    for (int second = 0; second < 179 && !wantsTo; ++second) stepFrame(1);
    EXPECT_TRUE(wantsTo || shows("あと1秒", .1));
    world.willow.takeHeard();
    for (int second = 0; second < 5; ++second) {
      frames(30);
      EXPECT_TRUE(sees(getRString("last_visit_town_back"))) << "nothing else";
      EXPECT_FALSE(sees("復活する")) << "a ticket would be lost";
    }
    // Five rounds of 30 frames are five seconds, and the request is repeated about once a second.
    // One more or less is allowed for where the stretch begins and ends.
    EXPECT_NEAR(std::ranges::count(world.willow.takeHeard(), PI_Respawn), 5, 1);
    world.willow.mishap(PI_Respawn, Mishap::None);
    EXPECT_TRUE(until(isAlive, 3));
    EXPECT_TRUE(until(isFree, 1));
    // The next round begins with a fallen player, so this one has to rise, play and fall again
    // before it ends.
    ASSERT_TRUE(until(plays, 10));
    world.obey("fall");
    ASSERT_TRUE(until([] { return !isAlive(); }, 2));
  }
}

/// The way there takes its time, but the server has heard them.
TEST_F(Fallen, isntTakenToTownTwice) {
  fallIn(265);
  ASSERT_TRUE(shows("秒で町", 6));
  world.willow.mishap(PI_ChangeArea, Mishap::Late);
  tap("town", "はい");
  ASSERT_TRUE(until(isWarpExe, 3));
  world.willow.takeHeard();
  // Eighteen seconds with the change of area held back: the repetition seen while the server is
  // silent must have stopped once the warp runs.
  frames(30 * 18);
  EXPECT_FALSE(std::ranges::count(world.willow.takeHeard(), PI_Respawn));
  world.willow.mishap(PI_ChangeArea, Mishap::None);
  EXPECT_TRUE(until(isFree, 5));
}

/// Nor does anything else cover the menu.
TEST_F(Fallen, spendsNoTicketByADoubleTap) {
  fallIn(260);
  ASSERT_TRUE(shows("復活チケット：3枚", 6));
  for (const char* button : {"one", "back"}) {
    tapTwice(button);
    // True for "one" alone, whose first tap opens the page that counts the uses left. "back" must
    // leave that page without its second tap opening it again.
    EXPECT_EQ(sees("あと3回"), *button == 'o') << "the second tap leads no further";
  }
  EXPECT_TRUE(sees("秒で町"));
  EXPECT_FALSE(std::ranges::count(world.willow.takeHeard(), PI_ResurrectionTicketUse));
}

TEST_F(Fallen, isOfferedTheShopAlsoAfterADoubleTap) {
  fallIn(sample::kVillage);
  giveTickets(0);
  tap("復活する");
  tapTwice("two");
  EXPECT_TRUE(sees("ショップへ"));
}

TEST_F(Fallen, seesTheirMenuWhateverIsGoingOn) {
  enter("Tobin");
  ASSERT_TRUE(until([] { return plays() && neighbourOf(2008); }, 10));
  world.obey("partycall Fritz");
  ASSERT_TRUE(until([] { return bool(findAny<WindowInviteSelect>()); }, 10));
  // Lives until the end of the test, so the fall happens while it is still pending and the menu
  // has to show all the same.
  const UntilAnswered late;
  world.obey("fall");
  EXPECT_TRUE(shows("秒で町", 6));
  EXPECT_FALSE(findAny<WindowInviteSelect>());
}

TEST_F(Fallen, risesWithATicketAsOftenAsThePlaceAllows) {
  fallIn(260);
  // Tickets are filled up to 3 in each round, so what shrinks is the number of times the place
  // allows: 3, 2, 1. The fourth try after the loop is then refused despite the tickets in hand.
  for (int left = 3; left > 0; --left) {
    tap("復活する");
    EXPECT_TRUE(shows("あと" + std::to_string(left) + "回", 1)) << left;
    tap("復活する");
    ASSERT_TRUE(until(isAlive, 3));
    EXPECT_TRUE(until(isFree, 1));
    giveTickets(3);
    world.obey("fall");
    ASSERT_TRUE(until([] { return !isAlive(); }, 2));
  }
  tap("復活する", "復活する");
  EXPECT_TRUE(shows("ここでは復活できません", 1)) << "the server isn't even asked";
  tap("戻る");
  EXPECT_TRUE(shows("秒で町", 1));
}

TEST_F(Fallen, waitsForNoAnswerForEver) {
  // An empty end means that the missing answer may not hold up the player: a second tap uses the
  // ticket and the player rises. Otherwise the text has to appear after the first tap.
  const struct {
    uint16 message;
    Mishap mishap;
    const char* end;  // before a ticket can be used
  } cases[] = {
      {PI_BillingList, Mishap::Silence, "タイムアウト"},
      {PI_ResurrectionTicketUseCount, Mishap::Silence, ""},
  };
  fallIn(260);
  for (auto& [message, mishap, end] : cases) {
    SCOPED_TRACE(message);
    // Each round finds the player fallen, from fallIn or from the round before. Rising first lets
    // the mishap be set before the next fall, so that the new menu meets it from its start.
    world.obey("heal");
    ASSERT_TRUE(until(isAlive, 3));
    world.willow.mishap(message, mishap);
    world.obey("fall");
    ASSERT_TRUE(until([] { return !isAlive(); }, 2));
    ASSERT_TRUE(shows("秒で町", 6));
    tap("復活する");
    if (!*end) tap("復活する");
    EXPECT_TRUE(*end ? shows(end, 6) : until(isAlive, 2));
    world.willow.mishap(message, Mishap::None);
  }
}

TEST_F(Fallen, risesHoweverLateTheTicketIsTaken) {
  fallIn(260);
  ASSERT_TRUE(shows("秒で町", 6));
  world.willow.mishap(PI_ResurrectionTicketUse, Mishap::Late);
  tap("復活する", "復活する");
  ASSERT_TRUE(shows("時間がかかっています", 20));
  tap("戻る", "復活する", "復活する");
  EXPECT_TRUE(shows("前の結果を待っています", 2)) << "one ticket is enough";
  // The first ticket's result is let through now and must still raise the player, although the
  // menu has been left and entered again since.
  world.willow.mishap(PI_ResurrectionTicketUse, Mishap::None);
  EXPECT_TRUE(until(isAlive, 3));
  EXPECT_TRUE(until(isFree, 1));
  EXPECT_TRUE(until([] { return isLogged("復活チケットを使いました"); }, 1));
}

TEST_F(Fallen, isntTakenToTownWhileATicketIsUsed) {
  fallIn(260);
  ASSERT_TRUE(shows("あと180秒", 6));
  // 180 - 176 leaves 4 seconds. The 10 seconds waited below run well past zero, so a countdown
  // that went on during the use of a ticket would show up as a request for town.
  for (int second = 0; second < 176; ++second) stepFrame(1);
  world.willow.mishap(PI_ResurrectionTicketUse, Mishap::Late);
  tap("復活する", "復活する");
  world.willow.takeHeard();
  frames(30 * 10);
  EXPECT_FALSE(std::ranges::count(world.willow.takeHeard(), PI_Respawn));
  world.willow.mishap(PI_ResurrectionTicketUse, Mishap::None);
  ASSERT_TRUE(until(isAlive, 3));
  EXPECT_TRUE(until(isFree, 1));
  EXPECT_EQ(AreaManager::Instance()->getAreaID(), 260);
}

TEST_F(Fallen, isOfferedNoTicketOnTheWayToTown) {
  world.willow.mishap(PI_BillingList, Mishap::Silence);
  fallIn(260);
  ASSERT_TRUE(shows("あと180秒", 8));
  // Leaves 3 seconds, and the tap starts a wait for the list that outlasts them. When the list
  // arrives at last, the way to town has begun and the question about a ticket must not open.
  for (int second = 0; second < 177; ++second) stepFrame(1);
  world.willow.mishap(PI_Respawn, Mishap::Silence);
  world.willow.mishap(PI_BillingList, Mishap::Late);
  tap("復活する");
  frames(30 * 4);
  world.willow.mishap(PI_BillingList, Mishap::None);
  EXPECT_FALSE(shows("復活チケットを使い", 2));
}

/// The list of menus included, to which some lead back.
TEST_F(Fallen, leavesWhatWasOpen) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 10));
  result(MenuCreater::CreateMenuAsync("UI_Menu_ShortCutSetting"));
  frames(30);
  world.obey("fall");
  ASSERT_TRUE(shows("秒で町", 8));
  EXPECT_FALSE(isMenuListOpen());
  EXPECT_EQ(UIHierarchyManager::Instance()->GetAllHierarchyCount(), 0);
}

TEST_F(Fallen, writesOnWhatTheyWereSaying) {
  enter("Tobin");
  ASSERT_TRUE(until(plays, 10));
  tap("chat");
  frames(10);
  driver.type("Help me");
  world.obey("fall");
  ASSERT_TRUE(shows("秒で町", 8));
  EXPECT_FALSE(sees("Help"));
  // What was typed before the fall comes back with the input field and can be continued, here to
  // "Help me!".
  tap("chat");
  EXPECT_TRUE(shows("Help", 2));
  driver.type("!");
  tap("enter");
  EXPECT_TRUE(until([] { return isLogged("Help me!"); }, 3));
  tap("chat");
  ASSERT_TRUE(until([] { return bool(findAny<InputFieldExpansion>()); }, 2));
  EXPECT_EQ(findAny<InputFieldExpansion>()->text, "") << "it has been said";
}

TEST_F(Fallen, seesTheStampCardOnceTheyHaveRisen) {
  fallIn(260);
  ASSERT_TRUE(shows("秒で町", 6));
  world.obey("day");
  frames(90);
  EXPECT_FALSE(findAny<StampManager>());
  world.obey("heal");
  EXPECT_TRUE(until([] { return bool(findAny<StampManager>()); }, 5));
}

TEST_F(Fallen, isToldThatATicketWasRefused) {
  fallIn(sample::kVillage);
  ASSERT_TRUE(shows("秒で町", 6));
  // Set once the menu is up, so the menu still goes by the old number and the refusal has to come
  // from the server.
  giveTickets(0);  // used on another phone
  tap("復活する", "復活する");
  EXPECT_TRUE(shows("チケットを使えませんでした", 1));
  tap("戻る");
  EXPECT_TRUE(shows("秒で町", 1));
}

TEST_F(Fallen, mayBeRevivedWhateverTheMenuSays) {
  fallIn(265);  // where no ticket works
  giveTickets(0);
  // Each way is a series of taps from the first page, so the player is revived on every one of
  // these pages in turn.
  const std::vector<std::vector<std::string>> ways{
      {}, {"town"}, {"復活する"}, {"復活する", "復活する"}, {"復活する", "復活する", "戻る"}};
  auto rise = [&] {
    world.obey("heal");
    ASSERT_TRUE(until(isAlive, 2));
    EXPECT_TRUE(until(isFree, 1));
    world.obey("fall");
    ASSERT_TRUE(until([] { return !isAlive(); }, 2));
  };
  rise();  // while the menu isn't there yet
  for (const auto& way : ways) {
    SCOPED_TRACE(way.size());
    ASSERT_TRUE(shows("秒で町", 6));
    for (const auto& button : way) tap(button);
    rise();
  }
}

TEST_F(Fallen, keepsThePageOfTheShopOpen) {
  fallIn(sample::kVillage);
  giveTickets(0);
  tap("復活する", "復活する", "ショップへ");
  ASSERT_TRUE(until([] { return bool(findAny<DialogOneButtonAddWebView>()); }, 2));
  // Stands for a purchase while the page is open. The menu has to show the new number without
  // another fall.
  giveTickets(1);
  tap("戻る");
  ASSERT_TRUE(shows("秒で町", 6));
  tap("復活する");
  EXPECT_TRUE(shows("所持1枚", 1)) << "what has been bought is there";
  tap("戻る");
  world.obey("heal");
  ASSERT_TRUE(until(isFree, 2));
}

TEST(DeadTips, fitTheLevel) {
  DeadTips tips;
  // Line ends may be \r\n or \n. The range 5-3 fits no level, x-2 is no range, and the line with a
  // second comma is left out, or level 1 would get it after the first a.
  tips.AddTipsData("TIPS_INTERVAL_SEC=7\r\n1-10,a\r\n5-3,never\n1-10,b,c\nx-2,d\n8-99,e");
  EXPECT_EQ(tips.interval, 7);
  std::string read;
  // Tips take turns among those that fit: level 9 gets e, a, e from 1-10 and 8-99, while level 50
  // has e alone. Level 100 is past both ranges and gets an empty text.
  for (int level : {1, 1, 9, 9, 9, 50}) read += tips.next(level) + ' ';
  EXPECT_EQ(read, "a a e a e e ");
  EXPECT_EQ(tips.next(100), "");
}

}  // namespace
}  // namespace morva
