// Whoever is called away in the middle of a scene sees, moves and owns what the server says; and
// what runs in between changes nothing.
#include "net/packets/area.h"
#include "net/packets/script.h"
#include "presentation/screen/screen_fade.h"
#include "presentation/script/script_effect_manager.h"
#include "presentation/script/script_pictures.h"
#include "script/ui/scroll_dialog.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/trade.h"
#include "tests/script/in_meadow.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

// Runs small scripts in the meadow and interrupts them, then checks what is left on the stage, in
// the bag and in the script variables. The fixture holds the interruptions as methods without
// arguments, and kWays lists them so that one test can go through them all. A test plays or
// assembles a script, waits until it stands at a page, interrupts it and looks at the outcome.
// Many scripts set variable 2031 to 7 in an entry that should or shouldn't be reached, so its
// value tells whether that entry ran. Later tests cover panels on the ground and requests that
// come in between.
struct CutOff : InMeadow {
  static ScriptState& server() { return customer().part<ScriptState>(); }
  static bool waits() {
    return script().phase == PHASE_SC_NEXT || script().phase == PHASE_SC_CLOSE;
  }

  // ---- The ways
  /// The last entry ends at once.
  void event() {
    // Entries count from 0: a scene followed by "entry last" has two, so 1 is requested. A script
    // that is cut off this way needs such a harmless last entry.
    const auto last = int32(script().field.entries.size()) - 1;
    script().executeServerRequest(last, kMeadow);
  }
  void fall() {
    const auto player = Player::Instance();
    const int32 before = player->status.bHP;
    player->setHP(0);
    frames(10);
    // The ten frames let the scene end while the player lies there. Without the hit points given
    // back, the next way would begin with a fallen player.
    player->setHP(before);
  }
  void trade() {
    customer().part<Trade>().own.state = Trade::ST_ITEMLIST;
    frames(10);
    customer().part<Trade>().own.state = Trade::ST_IDLE;
  }
  // The target lies in the same area, so a scene has to end by the warp itself and not because the
  // area differs. It is also the spot where the guide is found.
  void warp() { goTo(kMeadow, 54, 133); }
  void closedWay() {
    world.willow.mishap(PI_ChangeArea, sample::Mishap::Refused);
    // This takes positions in 1/256 of a cell: 50 * 256 = 12800 is the 50 that goTo() is given
    // elsewhere.
    setWarp(300, 50 * 256, 140 * 256);
    ASSERT_TRUE(until([] { return plays(); }, 20));
    // The refusal stands until it is lifted, and would stop the warps of later rounds too.
    world.willow.mishap(PI_ChangeArea, sample::Mishap::None);
  }
};

using Way = void (CutOff::*)();
// The name goes into the trace of a failure; the method is called on the running test by
// this->*way.
constexpr std::pair<const char*, Way> kWays[] = {
    {"an event", &CutOff::event},         {"a fall", &CutOff::fall},
    {"a trade", &CutOff::trade},          {"a warp", &CutOff::warp},
    {"a closed way", &CutOff::closedWay},
};

// Sets up each thing that isFree looks for afterwards, and ends at a page, so the scene is cut off
// while all of it is still there.
constexpr const char* kScene =
    "cameraex 2 0 890 110 300 1120 150 140 \n flash_monitor 255 0 0 \n shake_monitor 255 30 \n"
    "2d_object_fullscreen 1 0 1 \n set_mes_boss \"The boss rages!\" 0 0 \n"
    "miniwindow 255 0 \"Gather here\" \n playermove 20 140 \n mes \"It burns!\" \n next \n";

TEST_F(CutOff, leavesNothingOnTheStage) {
  auto& camera = fieldCamera();
  const auto isFree = [&] {
    return isOver() && !camera.GetScriptCameraFlg() && camera.script.shakeTime <= 0 &&
           scriptFade().getAlpha() == 0 && !Script2DManager::get().isShown(0) &&
           !sees("The boss rages!") && !sees("Gather here") && !sees("It burns!") &&
           length(camera.getEye() - Player::Instance()->m_position) < 20 && canWalk();
  };
  const auto show = [&](const std::string& then) {
    // What is passed in stands behind the page, so it runs only after "next" is tapped; the ways
    // pass nothing and cut the scene off before.
    play(kScene + then + "end \n entry last \n end");
    ASSERT_TRUE(until(waits, 5));
    frames(10);
    // Makes sure that the stage was really taken, or isFree could hold without anything having
    // been cleared.
    ASSERT_TRUE(camera.GetScriptCameraFlg() && scriptFade().getAlpha() == 1);
  };
  for (const auto& [name, way] : kWays) {
    SCOPED_TRACE(name);
    show("");
    (this->*way)();
    EXPECT_TRUE(until(isFree, 5));
  }
  // Nobody calls the player away here. The scene runs on into commands that can't be served as
  // written, and even so it has to end and clear the stage.
  for (const auto* tooMuch : {"random 2030 5 \n random 2031 5 \n", "random -2030 5 \n"}) {
    SCOPED_TRACE(tooMuch);
    show(tooMuch);
    tap("next");
    const auto gives = [] {  // one value, whatever it is asked for
      server().eventExe = ScriptState::EVENT_EXE_SUCCESS;
      server().serverValues = {3};
      return isOver();
    };
    EXPECT_TRUE(until(gives, 5));
    EXPECT_TRUE(until(isFree, 5));
  }
}

TEST_F(CutOff, keepsWhatWasGiven) {
  const auto herbs = [] { return customer().part<ItemBag>().getItemAllSlotNum(1); };
  for (const auto& [name, way] : kWays) {
    SCOPED_TRACE(name);
    world.obey("flag 8121 0");  // the guide has given nothing yet
    goTo(kMeadow, 54, 133);
    ASSERT_TRUE(until([] { return script().person.name == "案内人"; }, 5));
    // Counted anew in each round, as the herbs pile up: after the first way the bag already holds
    // three more.
    const int32 had = herbs();
    script().setSelected();
    ASSERT_TRUE(until(waits, 5));
    tap("next");
    ASSERT_TRUE(until([] { return script().phase == PHASE_SC_MENU; }, 5));
    findAny<ScrollDialog>()->selectIndex = 0;
    ASSERT_TRUE(until(waits, 5));
    (this->*way)();
    EXPECT_TRUE(until([&] { return herbs() == had + 3; }, 10));
  }
}

/// It may be dark there, or have words of its own. What only leads to the next scene goes with it.
TEST_F(CutOff, takesNothingAlongThatTheFieldBeganWith) {
  for (const std::string follows : {"", "nextscript 260 0 1 \n"}) {
    SCOPED_TRACE(follows);
    script().field.readCode(
        sample::assemble(200, "entry 0 \n miniwindow 255 0 \"Gather here\" \n" + follows +
                                  "end \n entry talk \n mes \"Listen!\" \n next \n end")
            .at("sc_200.bin"));
    ScriptManager::Instance()->FirstExe();
    // Without a following script, entry 0 ends by itself and the talk is started by hand as a
    // script of its own. Otherwise nextscript leads to the same talk, and the small window belongs
    // to the scene that is cut off.
    if (follows.empty()) script().setRunning(script().scriptStart(1, CALL_TOUCH, kMeadow));
    ASSERT_TRUE(until(waits, 5));
    trade();
    frames(10);
    EXPECT_TRUE(isOver());
    EXPECT_EQ(sees("Gather here"), follows.empty());
    // Brings back the area's own scripts, which readCode() had replaced.
    script().loadFieldDB(kMeadow);
  }
}

/// Whoever left them has ended long ago.
TEST_F(CutOff, wordsWithoutAnEndStayInTheirArea) {
  play("set_mes_boss \"The boss rages!\" 0 0 \n miniwindow 255 0 \"Gather here\" \n end");
  ASSERT_TRUE(until([] { return sees("The boss rages!") && sees("Gather here"); }, 5));
  goTo(300, 50, 140);
  frames(30);
  EXPECT_FALSE(sees("The boss rages!") || sees("Gather here"));
}

// ---- In between

/// A page within a call, one within a case, a choice and a question.
constexpr const char* kTalk = R"(
  callfunc greet 7
  switch $2031 - after 7 seven
seven:
  mes "Two"
  next
  break
after:
  select "A" "B" "C"
  set $2032 = $VAL0
  menu "Here" here "There" there
here:
  end
there:
  set $2033 = 1
  end
greet:
  mes "One"
  next
  getarg 0
  set $2031 = $VAL0
  return1 0
)";
// Uses the same means as the talk, but with other values: a call with 3 instead of 7, a switch, a
// menu and a returned 5. If the two shared their state, the talk would read the wrong argument,
// take the wrong case or turn its page by the autonext.
constexpr const char* kDisturbance = R"(
entry other
  callfunc disturb 3
  set $2040 = 1
  switch $2040 - behind 1 first
first:
  break
behind:
  checkquestnum 0 99
  skip_mode 1
  mes "Tick"
  closeslip
  autonext 1
  end
disturb:
  set $STR0 = "x"
  menu "X" -
  return1 5
)";

TEST_F(CutOff, leavesATalkAsItWasThatSomethingComesInBetween) {
  const std::pair<const char*, std::function<void()>> kDisturbers[] = {
      {"nothing", [] {}},
      {"the back script",
       [isOn = false]() mutable {
         // Switched on once only: exchange() returns false at the first call and true from then
         // on. The test switches it off again at the end of the round.
         if (!std::exchange(isOn, true)) script().SetBackScript(1);
       }},
      {"a buff's script", [] { script().executeScriptID(1); }},
      {"news of the marks", [] { script().executeServerRequest(int32(1 | 0x80000000), kMeadow); }},
  };
  for (const auto& [name, disturb] : kDisturbers) {
    SCOPED_TRACE(name);
    auto& variables = script().variables;
    // With -1 at the start, results left by the round before can't pass for new ones.
    for (int32 id : {2031, 2032, 2033}) variables.setParam(id, -1);
    // The first script is also the one that goes on behind all others
    play(
        "check $4000 == 5  behind0 - \n goto talk0 \n behind0: \n callfunc disturb 3 \n goto first "
        "\n"
        "talk0:" +
        std::string(kTalk) + kDisturbance);
    // Disturbs before every three frames until the condition holds. The disturber is captured by
    // reference, so that the back script's isOn is the same one here and in the loops below.
    const auto awaits = [&, &disturb = disturb](const std::function<bool()>& isSo) {
      return until([&] { return disturb(), frames(3), isSo(); }, 5);
    };
    for (const auto* page : {"One", "Two"}) {
      ASSERT_TRUE(awaits([&] { return sees(page); }));
      // Ten disturbances with three frames each, 30 frames in all, while nobody taps; the page has
      // to stand through them.
      for (int i = 0; i < 10; ++i) disturb(), frames(3);
      ASSERT_TRUE(sees(page)) << "it went by unread";
      tap("next");
    }
    for (const auto& [phase, row] : {std::pair(PHASE_SC_SELECT, 2), {PHASE_SC_MENU, 1}}) {
      ASSERT_TRUE(awaits([&] { return script().phase == phase; }));
      for (int i = 0; i < 10; ++i) disturb(), frames(3);
      tap(row == 2 ? "C" : "There");
    }
    EXPECT_TRUE(awaits(isOver));
    // The argument is read only after page "One", so 7 has outlasted the calls with 3. It also
    // chose the case with page "Two". The select counts from 0, which makes "C" 2.
    EXPECT_EQ(variables.getParam(2031), 7);
    EXPECT_EQ(variables.getParam(2032), 2);
    EXPECT_EQ(variables.getParam(2033), 1);
    script().SetBackScript(0);
    EXPECT_TRUE(canWalk());
  }
}

/// In the wood somebody goes on with their work whoever speaks.
TEST_F(CutOff, somebodyLooksUpNowAndThen) {
  goTo(300, 50, 140);
  const auto looksUp = [] {
    return ScriptEffectManager::Instance()->findEffectBySetNo(20)->getEffect().m_rotation.y == 50;
  };
  // Both turns are awaited, to 50 and away from it, so a figure that stands still fails either
  // way.
  EXPECT_TRUE(until(looksUp, 10));
  EXPECT_TRUE(until([&] { return !looksUp(); }, 5));
}

// ---- Ways that a place begins

TEST_F(CutOff, aClosedWayIsTriedAgainOnceThePlayerHasLeftIt) {
  auto& field = script().field;
  field.readCode(sample::assemble(200,
                                  "entry 0 \n end \n entry way \n nextscript 260 0 2 \n"
                                  "playerposition 26 141 0 0 \n warp 300 58 98 \n end \n"
                                  "entry follows \n set $2031 = 7 \n end")
                     .at("sc_200.bin"));
  script().variables.setParam(2031, 0);
  field.panels = {{.cells = {20, 140, 23, 143}, .mode = EventPanel::AREA, .script = 1}};
  // The panels are put in by hand, so their cells are marked by hand too.
  field.mark(field.panels[0].cells);
  const auto player = Player::Instance();
  world.willow.mishap(PI_ChangeArea, sample::Mishap::Refused);
  // The refused warp must not start again while the player stays on the panel. At x = 30 they are
  // outside the cells from 20 to 23, which makes the way ready for the second round.
  for (int i = 0; i < 2; ++i) {
    player->UpdatePositionWithHeight(21.5f, 141.5f);
    ASSERT_TRUE(until([] { return isWarpExe(); }, 5));
    ASSERT_TRUE(until([] { return plays(); }, 20)) << "it stays dark";
    frames(10);
    // The script sets the player to x = 26 before it warps; after the refusal they must be back at
    // 21.5.
    EXPECT_NEAR(player->m_position.x, 21.5f, .1f) << "not behind the door";
    EXPECT_FALSE(until([] { return isWarpExe(); }, 1));
    EXPECT_TRUE(canWalk());
    player->UpdatePositionWithHeight(30, 141.5f);
    frames(10);
  }
  EXPECT_EQ(script().variables.getParam(2031), 0) << "what follows the way";
}

TEST_F(CutOff, nothingFollowsATalkThatIsCutOff) {
  script().variables.setParam(2031, 0);
  play(
      "nextscript 260 0 1 \n mes \"Listen!\" \n next \n end \n entry follows \n set $2031 = 7 \n "
      "end");
  ASSERT_TRUE(until(waits, 5));
  trade();
  frames(30);
  // The next script was named before the page, but the talk never came to its end, so it must not
  // run.
  EXPECT_EQ(script().variables.getParam(2031), 0);
}

TEST_F(CutOff, whatFollowsAnEndedTalkOutlivesTheNextOne) {
  script().variables.setParam(2031, 0);
  play(
      "nextscript 260 0 1 \n end \n entry follows \n set $2031 = 7 \n end \n"
      "entry event \n mes \"A star falls!\" \n next \n end");
  ASSERT_TRUE(until(isOver, 5));
  // The first script has ended properly and its successor is still due. Cutting off this event,
  // entry 2, may delay entry 1 but not cancel it.
  script().executeServerRequest(2, kMeadow);
  ASSERT_TRUE(until(waits, 5));
  trade();
  EXPECT_TRUE(until([] { return script().variables.getParam(2031) == 7; }, 5));
}

TEST_F(CutOff, whatLiesBehindOnTheWayCountsNoMore) {
  auto& field = script().field;
  field.readCode(
      sample::assemble(200,
                       "entry 0 \n end \n entry leads \n playerposition 30 140 0 0 \n end \n"
                       "entry behind \n set $2031 = 7 \n end")
          .at("sc_200.bin"));
  field.panels = {{.cells = {20, 140, 22, 142}, .mode = EventPanel::AREA, .script = 1},
                  {.cells = {22, 140, 24, 142}, .mode = EventPanel::AREA, .script = 2}};
  for (const auto& panel : field.panels) field.mark(panel.cells);
  script().variables.setParam(2031, 0);
  const auto player = Player::Instance();
  // The way touches both panels within one step: 21.8 lies on the first, 22.1 and the final 22.3
  // on the second. The first script moves the player to 30, so the second must not run for a place
  // they are no longer at.
  player->walk.passed = {{21.8f, 141}, {22.1f, 141}};
  player->UpdatePositionWithHeight(22.3f, 141);
  frames(6);
  EXPECT_NEAR(player->m_position.x, 30, 1);
  EXPECT_EQ(script().variables.getParam(2031), 0);
}

/// Though the last thing that they heard was the server's.
TEST_F(CutOff, theFallenHearNothingNew) {
  event();
  frames(10);
  const auto player = Player::Instance();
  player->setHP(0);
  player->UpdatePositionWithHeight(45, 123);  // where shells lie
  EXPECT_FALSE(until([] { return script().isRunning(); }, 2));
}

/// It would close the trade, and be lost itself.
TEST_F(CutOff, anEventWaitsForTheEndOfATrade) {
  play("end \n entry event \n mes \"A star falls!\" \n next \n end");
  ASSERT_TRUE(until(isOver, 5));
  customer().part<Trade>().own.state = Trade::ST_ITEMLIST;
  script().executeServerRequest(1, kMeadow);
  // The request is held back, not dropped: nothing opens for a second, and the page comes once the
  // trade is idle.
  EXPECT_FALSE(until([] { return !isOver(); }, 1));
  customer().part<Trade>().own.state = Trade::ST_IDLE;
  EXPECT_TRUE(until([] { return sees("A star falls!"); }, 5));
}

/// The page would stay for a tenth of a second, and stop who walks.
TEST_F(CutOff, wordsInBetweenOpenNoPage) {
  play("end \n entry event \n mes \"A star falls!\" \n end");
  ASSERT_TRUE(until(isOver, 5));
  frames(10);
  // The low bits name entry 1 and the top bit marks a request that runs in between. Without that
  // bit the same entry opens a page; with it the words go to the log alone.
  script().executeServerRequest(int32(1 | 0x80000000), kMeadow);
  EXPECT_FALSE(until([] { return sees("A star falls!"); }, 1));
  EXPECT_EQ(textLog().GetNpcLogList().back().message, "A star falls!");
}

TEST_F(CutOff, whoComesInBetweenLeadsNobodyAway) {
  play("end \n entry event \n playermove 20 140 \n end");
  ASSERT_TRUE(until(isOver, 5));
  const Vector3 before = Player::Instance()->m_position;
  script().executeServerRequest(int32(1 | 0x80000000), kMeadow);
  frames(30);
  // Compared exactly, since even the beginning of a walk towards 20, 140 would be too much.
  EXPECT_EQ(Player::Instance()->m_position, before);
}

}  // namespace
}  // namespace morva
