/*
 * Opens a menu directly for a named character and taps in it, which shows that nothing covers it,
 * and expects an exception for an unknown name.
 */
#include "tests/in_game.h"

namespace morva {
namespace {

TEST_F(InGame, aMenuOpensAtOnceForTheCharacterThatIsNamed) {
  open("UI_Menu_Gallery", "Tobin");
  EXPECT_EQ(activeScene(), "Game");
  tap("Windows ウィンドウ");
  EXPECT_TRUE(shows("Toast")) << "nothing stands before the menu";
  EXPECT_TRUE(
      world.willow.tell("Tobin", [](sample::Person& tobin) { EXPECT_TRUE(tobin.isPlayed()); }));
}

TEST_F(InGame, whoIsNotThereIsReported) { EXPECT_THROW(enter("Nobody"), std::runtime_error); }

}  // namespace
}  // namespace morva
