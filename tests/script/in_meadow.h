// Somebody in the Windy Meadow, among people who have something to say.
#pragma once
#include "sampleworld/scripts/assembler.h"
#include "script/engine/script_manager.h"
#include "tests/in_game.h"
#include "world/area/area_manager.h"

namespace morva {

struct InMeadow : InGame {
  static constexpr int32 kMeadow = 260;

  void SetUp() override {
    enter("Tobin");
    goTo(kMeadow, 54, 133);  // to the guide
  }
  void goTo(int32 area, int32 x, int32 z) {
    world.obey(fmt::format("warp {} {} {}", area, x, z));
    ASSERT_TRUE(until([] { return isWarpExe(); }, 5));
    ASSERT_TRUE(until([=] { return isAt(area); }, 20));
  }
  static bool isAt(int32 area) { return AreaManager::Instance()->getAreaID() == area && plays(); }
  static Script& script() { return ScriptManager::Instance()->script(); }
  static bool isOver() { return !script().isRunning(); }
  static bool canWalk() {
    const auto player = Player::Instance();
    const Vector3 before = player->m_position;
    player->InputMove(0, 1);
    frames(15);
    player->InputMove(0, 0);
    return player->m_position != before;
  }
  /// In place of the field's own. The first one begins.
  static void play(const std::string& scripts) {
    script().field.readCode(sample::assemble(200, "entry 0\n" + scripts).at("sc_200.bin"));
    ASSERT_TRUE(script().scriptStart(0, CALL_TOUCH, kMeadow));
    script().setRunning(true);
  }
};

}  // namespace morva
