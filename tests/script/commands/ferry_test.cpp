// Whoever talks to the ferryman sails, trades, founds a guild and hears their fortune; and whoever
// likes races the tide.
#include "characters/player.h"
#include "engine/ui/input_field.h"
#include "foundation/setting.h"
#include "net/packets/guild.h"
#include "presentation/effects/env_effect_manager.h"
#include "sampleworld/world/status.h"
#include "script/engine/field_scripts.h"
#include "script/engine/script_timer.h"
#include "script/ui/scroll_dialog.h"
#include "state/bag.h"
#include "state/buff_fortune.h"
#include "state/customer.h"
#include "state/guild.h"
#include "tests/expect_error.h"
#include "tests/script/in_meadow.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

// Plays a ferryman's script in a running client against a test server, then breaks off script
// windows in various ways. Harbour enters as Tobin and waits until the ferryman is the person at
// hand; Ferry picks a row of his menu, and Misfortunes opens the windows of a table by short
// scripts. The tests act by taps and by setting the player down somewhere, and run frames until a
// text, an area or the script's end shows or a limit passes. Where the server has to be slow,
// silent or gone, that is set on world.willow before the step concerned.
struct Harbour : InMeadow {
  void SetUp() override {
    enter("Tobin");
    travel();
  }
  void travel() {
    goTo(kMeadow, 48, 134);
    ASSERT_TRUE(until([] { return script().person.name == "船頭"; }, 20));
  }
  static void walkTo(float x, float z) {
    Player::Instance()->UpdatePositionWithHeight(x, z);
    frames(30);
  }
};

struct Ferry : Harbour {
  // The order is that of the rows in his menu, since ask() writes the value as the selected index:
  // SAIL is 0, STARS is 5.
  enum Wish { SAIL, MAZE, HERBS, WARES, GUILD, STARS };
  void ask(Wish wish) {
    tap("namePlate");
    ASSERT_TRUE(until([] { return script().phase == PHASE_SC_MENU; }, 5));
    findAny<ScrollDialog>()->selectIndex = wish;
  }
  void name(const char* guild) {
    ASSERT_TRUE(until([] { return findAny<InputField>(); }, 5));
    findAny<InputField>()->text = guild;
    tap("enter");
  }
};

TEST_F(Harbour, hasAShopWhoseNameEndsBeforeItsField) {
  for (const int32 language : {Setting::LANGUAGE_JAPAN, Setting::LANGUAGE_THAILAND}) {
    Setting::SetAppLanguage(language);
    const auto shops = FieldScripts::load(kMeadow).shops;
    ASSERT_FALSE(shops.empty());
    EXPECT_EQ(shops[0].name.find('\0'), std::string::npos) << language;
  }
}

TEST_F(Ferry, sailsWhereOneLikes) {
  ask(SAIL);
  tap("pageOn");
  ASSERT_TRUE(shows("二つめの航海", 5));
  tap("pageBack", "港");
  EXPECT_TRUE(shows("やなぎの村の桟橋", 5) && !sees("休み場")) << "that one is sealed";
  // The "no" has to lead back to the list, or the second もみの森 would find nothing to tap.
  tap("森", "もみの森", "no", "もみの森", "yes");
  EXPECT_TRUE(until([] { return isAt(300); }, 20));
}

TEST_F(Ferry, leadsIntoTheMazeAsFarAsOneCame) {
  ask(MAZE);
  tap("next");
  ASSERT_TRUE(shows("6階", 5));
  EXPECT_FALSE(sees("11階")) << "that floor isn't open yet";
  tap("1階", "1階", "yes");
  ASSERT_TRUE(until([] { return isAt(500); }, 20));
  EXPECT_EQ(Player::Instance()->m_rotation.y, 90);
}

TEST_F(Ferry, keepsBeginnersOutOfTheMaze) {
  world.willow.tell("Tobin", [](sample::Person& who) {
    // Five is the highest level that he turns away, as his words ask for 6. The server tells the
    // client of it, so some frames must pass before he is asked.
    who.figure.level = 5;
    sample::tellStatus(who);
  });
  frames(5);
  ask(MAZE);
  EXPECT_TRUE(shows("レベル6からだ", 5));
  tap("next");
  EXPECT_TRUE(until(isOver, 5));
  EXPECT_TRUE(isAt(kMeadow));
}

TEST_F(Ferry, sellsAsManyHerbsAsAreWanted) {
  const auto herbs = [] { return customer().part<ItemBag>().getItemAllSlotNum(1); };
  const int32 had = herbs();
  ask(HERBS);
  for (int i = 0; i < 7; ++i) tap("plus");
  tap("enter", "next");
  // Seven taps on plus give seven herbs, so the count starts at 0; from 1 they would have bought
  // eight.
  EXPECT_TRUE(until([&] { return isOver() && herbs() == had + 7; }, 10));
}

TEST_F(Ferry, foundsGuilds) {
  ask(GUILD);
  name("Gulls ");
  ASSERT_TRUE(shows("ギルドはできなかったよ。", 5))
      << "another one is called so, but for the blank";
  tap("next");
  ask(GUILD);
  name("Foxes");
  EXPECT_TRUE(shows("いい風が吹きますように！", 5));
  const auto& guild = customer().part<Guild>();
  EXPECT_EQ(guild.about.guildname, "Foxes");
  EXPECT_EQ(guild.members.size(), 1u);
}

/// The ferryman claims nothing that he doesn't know.
TEST_F(Ferry, waitsForAnAnswerAboutAGuild) {
  const auto isSlow = [] { return isLogged("時間がかかっています"); };
  // The silent round comes first and must found no guild, for the next one asks for the same name
  // as the same player. Its mishap stands until that round sets another.
  for (const bool comes : {false, true}) {
    SCOPED_TRACE(comes);
    const auto fate = comes ? sample::Mishap::Late : sample::Mishap::Silence;
    world.willow.mishap(PI_GuildCreate, fate);
    ask(GUILD);
    name("Foxes");
    ASSERT_TRUE(until(isSlow, 40));
    EXPECT_FALSE(sees("ギルドはできなかったよ。") || isOver());
    if (comes) world.willow.mishap(PI_GuildCreate, sample::Mishap::None);
    // Once the mishap is lifted, the late answer has 5 seconds to arrive. In the silent round none
    // comes, and the script has to give up by itself within 90.
    ASSERT_TRUE(comes ? shows("いい風が吹きますように！", 5) : until(isOver, 90));
    EXPECT_FALSE(sees("ギルドはできなかったよ。"));
  }
}

TEST_F(Ferry, letsGoWhoWaitsNoLonger) {
  world.willow.mishap(PI_GuildCreate, sample::Mishap::Late);
  ask(GUILD);
  name("Foxes");
  ASSERT_TRUE(shows("時間がかかっています", 40));
  tap("OK");
  EXPECT_TRUE(until(isOver, 5) && canWalk());
  ask(GUILD);
  EXPECT_TRUE(until(isOver, 5)) << "he asks for no other name meanwhile";
  world.willow.mishap(PI_GuildCreate, sample::Mishap::None);
  // The talk is over when the answer arrives, so the outcome is looked for in the log.
  EXPECT_TRUE(until([] { return isLogged("ギルドを作る：完了しました。"); }, 5));
}

TEST_F(Ferry, readsTheStars) {
  ask(STARS);
  ASSERT_TRUE(shows("★", 5));
  driver.back();
  EXPECT_TRUE(until(isOver, 5) && canWalk());
}

TEST_F(Harbour, theTideIsRaced) {
  const auto weather = [] { return EnvEffectManager::Instance()->count(); };
  walkTo(62, 101);
  EXPECT_TRUE(isOver() && !weather()) << "nobody has begun to run";
  walkTo(62, 121);
  ASSERT_TRUE(shows("潮が満ちてくる！", 5));
  EXPECT_EQ(weather(), 1);
  EXPECT_TRUE(canWalk());
  // The condition is never met, so this only lets 3 seconds go by. The frames of the walks count
  // as well, hence 3 or 4 on the timer here and 4 or 5 in the result.
  until([] { return false; }, 3);
  EXPECT_TRUE(sees("00:03") || sees("00:04")) << textLog().scriptTimer;
  walkTo(62, 101);
  ASSERT_TRUE(shows("ぬれずにすんだ！", 5));
  EXPECT_TRUE(sees("4秒") || sees("5秒"));
  EXPECT_EQ(weather(), 0);
  tap("close");
  frames(30);
  EXPECT_TRUE(isOver() && canWalk());
}

TEST_F(Harbour, aRaceGoesOnThoughTheLinkIsLost) {
  const ExpectError lost("connection lost");
  const auto& line = textLog().scriptTimer;
  walkTo(62, 121);
  ASSERT_TRUE(until([&] { return line.starts_with("00:01"); }, 5));
  // The line has just shown 00:01, so the race began about a second ago. Real time is taken
  // because the race also runs while there is no link.
  const double begin = clock().realTime() - 1;
  world.willow.close();
  world.willow.open();
  ASSERT_TRUE(reaches("Reconnect") && reaches("Game"));
  ASSERT_TRUE(until([&] { return !line.empty(); }, 5));
  const auto passed = int32((clock().realTime() - begin) * 1000);
  // Only minutes and seconds are compared: 7400 ms passed give 7400 / 1000 = 7, thus "00:07". The
  // minutes are passed as 0, so this holds for less than a minute.
  EXPECT_EQ(line.substr(0, 5), getRString("script_timer_format", 0, passed / 1000, 0).substr(0, 5));
  ASSERT_TRUE(until(plays, 20));
  walkTo(62, 101);
  ASSERT_TRUE(shows("ぬれずにすんだ！", 5));
  EXPECT_TRUE(line.empty());
  tap("close");
  goTo(300, 50, 140), goTo(kMeadow, 62, 101);
  EXPECT_FALSE(shows("ぬれずにすんだ！", 3)) << "it is over";
}

TEST_F(Harbour, aRaceEndsForWhoGoesElsewhere) {
  walkTo(62, 121);
  ASSERT_TRUE(until([] { return textLog().scriptTimer.starts_with("00:01"); }, 5));
  goTo(400, 80, 25), goTo(kMeadow, 62, 101);  // nothing there makes the server repeat a script
  EXPECT_FALSE(shows("ぬれずにすんだ！", 3));
  EXPECT_EQ(EnvEffectManager::Instance()->count(), 0);
}

// ---- Whatever befalls a window, it goes, and the player walks on

const struct {
  // The lines that open a window, and a text seen while it is open; endureAll() takes the absence
  // of that text as the sign that the window is gone.
  const char *script, *seen;
} kWindows[] = {
    {"isyoku_warp_menu 0", "一つめの航海"},
    {"isyoku_warp_menu 2", "6階"},
    {"selectct 10", "いくつ？"},
    {"open_shop 0", "港の店"},
    {"guildcreate 0 0 0", "ギルドを作る"},
    {"fortune 0 0", "★"},
    {"result_ui 3001 3002 3003 2030", "Dry feet!"},
};

struct Misfortunes : Harbour {
  void show(const std::string& lines, const std::string& seen) {
    // A misfortune may end in another area, so the next window first needs the way back.
    if (!isAt(260)) travel();
    script().variables.setStr(3001, "Dry feet!");
    // The added entry is number 1, counted from 0, and ends at once; anEventTakesItsPlace requests
    // it.
    play(lines + "\nend\nentry other\nend");
    if (lines.starts_with("fortune")) frames(10), world.obey("fortune 4 3");
    ASSERT_TRUE(shows(seen, 10));
  }
  void endureAll(const std::function<void()>& misfortune) {
    for (const auto& [lines, seen] : kWindows) {
      SCOPED_TRACE(lines);
      show(lines, seen);
      misfortune();
      EXPECT_TRUE(until([&] { return plays() && isOver() && !sees(seen); }, 20));
      EXPECT_TRUE(until(canWalk, 10));
    }
  }
};

TEST_F(Misfortunes, whoWantsNoWindowGoesBack) {
  endureAll([this] { driver.back(); });
}

TEST_F(Misfortunes, theServerTakesThePlayerAway) {
  endureAll([this] {
    world.obey("warp 300 50 140");
    ASSERT_TRUE(until([] { return isAt(300); }, 20));
  });
}

TEST_F(Misfortunes, anEventTakesItsPlace) {
  endureAll([this] {
    script().executeServerRequest(1, 260);
    frames(10);
    if (script().phase == PHASE_SC_DEF_MENU) driver.back();  // for which it waits
  });
}

TEST_F(Misfortunes, thePlayerDies) {
  endureAll([] {
    auto player = Player::Instance();
    const int32 before = player->status.bHP;
    player->setHP(0);
    frames(10);
    // The script must be over while the player still lies there. Only then are the hit points
    // given back, since endureAll() wants to see them walk.
    EXPECT_TRUE(isOver());
    player->setHP(before);
  });
}

TEST_F(Misfortunes, theStarsSpeakToWhoAskedLast) {
  auto& window = script().window;
  window.open(TYPE_FORTUNE);
  frames(2);
  window.open(TYPE_FORTUNE);
  frames(2);
  // One answer, set by hand, for two openings. Had the first shown it too, its star could outlast
  // the close below.
  customer().part<Fortune>().state = FortunePacketRes::SET;
  ASSERT_TRUE(shows("★", 5));
  window.close();
  EXPECT_TRUE(until([] { return !sees("★"); }, 5));
}

TEST_F(Misfortunes, theLinkIsLost) {
  const ExpectError lost("connection lost");
  endureAll([this] {
    world.willow.close();
    world.willow.open();
    ASSERT_TRUE(reaches("Reconnect") && reaches("Game"));
  });
}

TEST_F(Misfortunes, aMenuIsOpenBefore) {
  for (const auto& [lines, seen] : kWindows) {
    // The menu has to stand before the window opens, so endureAll() doesn't serve here. A single
    // back must end the window and leave the player free to walk.
    MenuCreater::CreateMenuAsync("UI_Menu_ShortCutSetting");
    ASSERT_TRUE(until([] { return sees("ショートカット"); }, 5));
    show(lines, seen);
    driver.back();
    EXPECT_TRUE(until([&] { return isOver() && !sees(seen); }, 5) && canWalk()) << lines;
  }
}

// The co_return is never reached, but it makes this a coroutine, so the exception arises inside
// the task and not in the call that creates it.
Task<int32> fail(ScriptWish, Ref<SceneObject>) {
  throw std::runtime_error("it can't open");
  co_return 0;
}
// The 7 for a closed window differs from the 0 of fail(), so the test can tell which of them was
// the answer.
const auto broken = scriptQuestion<fail>(99, {.closed = 7});

TEST_F(Misfortunes, itCantOpen) {
  const ExpectError error("it can't open");
  script().window.open(99);
  EXPECT_EQ(script().window.answer(), 7) << "the script would wait for ever";
}

}  // namespace
}  // namespace morva
