// Somebody in the field has something to say, and something to give.
#include "bridge/area_warp.h"
#include "characters/player.h"
#include "net/packets/item.h"
#include "presentation/script/script_effect_manager.h"
#include "presentation/script/script_log.h"
#include "scenes/game/touch.h"
#include "script/engine/script_manager.h"
#include "script/ui/scroll_dialog.h"
#include "state/customer.h"
#include "state/item.h"
#include "tests/expect_error.h"
#include "tests/scenes/in_game.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

constexpr int32 kHerb = 1;

// Each test begins in area 260 before the guide, with no talk begun yet.
struct Talk : InGame {
  void SetUp() override {
    enter("Tobin");
    world.obey("warp 260 54 133");
    // The area's number alone isn't enough; the warp must be over, too. A failed ASSERT in SetUp
    // keeps the test's body from running.
    ASSERT_TRUE(
        until([] { return !isWarpExe() && AreaManager::Instance()->getAreaID() == 260; }, 20));
    ASSERT_TRUE(until([] { return script().person.name == "案内人"; }, 5)) << "nobody stands there";
  }
  static Script& script() { return ScriptManager::Instance()->script(); }
  static int32 herbs() { return customer().part<ItemBag>().count(kHerb); }
  // Waits for a page that can be turned or closed; a tap before that would find nothing to
  // continue.
  void next() {
    ASSERT_TRUE(until(
        [] { return script().phase == PHASE_SC_NEXT || script().phase == PHASE_SC_CLOSE; }, 5));
    tap("next");
  }
  void speak() {
    touchField({1, 1});  // whoever stands before the player hears it
    next();
  }
  // Sets the row in the dialog itself instead of tapping it. The dialog is looked up only once the
  // script is in its menu phase.
  void choose(int32 row) {
    ASSERT_TRUE(until([] { return script().phase == PHASE_SC_MENU; }, 5));
    findAny<ScrollDialog>()->selectIndex = row;
  }
};

TEST_F(Talk, aGiftIsAskedForAndComesFromTheServer) {
  EXPECT_TRUE(ScriptEffectManager::Instance()->findEffectBySetNo(1))
      << "the guide isn't to be seen";
  const int32 had = herbs();
  speak();
  choose(0);
  next();
  // The end of the talk and the arrival of the herbs are waited for one after the other, as the
  // gift comes from the server in its own time.
  ASSERT_TRUE(until([] { return !script().isRunning(); }, 5));
  ASSERT_TRUE(until([&] { return herbs() == had + 3; }, 5));
  const auto player = Player::Instance();
  const Vector3 before = player->m_position;
  // After the talk the player must be free to walk again.
  player->InputMove(0, 1);
  frames(15);
  EXPECT_NE(player->m_position, before);
}

TEST_F(Talk, aJourneyEndsInAnotherArea) {
  speak();
  choose(1);
  ASSERT_TRUE(
      until([] { return AreaManager::Instance()->getAreaID() == 300 && !isWarpExe(); }, 20));
  EXPECT_FALSE(script().isRunning());
  EXPECT_FALSE(ScriptLog::Instance()->isDisplay());
}

TEST_F(Talk, whatTheServerDecidesIsWaitedFor) {
  // Stepping onto this place starts the script; nothing is touched.
  Player::Instance()->UpdatePositionWithHeight(45, 123);
  ASSERT_TRUE(until([] { return script().phase == PHASE_SC_CLOSE; }, 5));
  // The number is taken from the script's variable, so the test holds whatever the server has
  // decided.
  EXPECT_TRUE(shows("You find " + std::to_string(script().variables.getParam(2001)) + " shells."));
}

}  // namespace
}  // namespace morva
