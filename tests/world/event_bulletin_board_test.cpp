/*
 * Places a notice board in the world and checks when it becomes the player's target and when it
 * gives that up. The archive must be written before the board is created, and each frame compares
 * the player's place with the board and the present target. The target is shared by the whole
 * world, so the board may only clear what it has set itself.
 */
#include "world/event_bulletin_board.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/models/notice_board.h"
#include "world/surroundings.h"
#include "world/target.h"

namespace morva {
namespace {

struct EventBoard : testing::Test {
  EventBoard() {
    clock().stop();
    settings().set("ZIP_PASSWORD", "key");
    sample::writeArchive(dataFolder().root() / "land/pack_20.zip", sample::noticeBoard(), "key");
    surroundings().groundHeight = [](float, float) { return 2.f; };
    surroundings().player = [this] { return player; };
    board->createObject(10, 20, 90);
  }
  Target::Type targetFrom(float x) {
    player.x = x;
    stepFrame();
    return target().type;
  }

  Vector3 player{0, 2, 20};
  Ref<EventBulletinBoard> board = &SceneObject::create("Board").add<EventBulletinBoard>();
};

TEST_F(EventBoard, isChosenByWhoeverStandsBeforeIt) {
  // The board stands at x 10, so 4.9 is just out of reach and a distance of exactly 5 still
  // counts.
  EXPECT_EQ(targetFrom(4.9f), Target::NON);
  EXPECT_EQ(targetFrom(5), Target::EVENT_BOARD);
  EXPECT_FALSE(target().name->empty());
  EXPECT_EQ(targetFrom(4.9f), Target::NON);
  EXPECT_TRUE(target().name->empty());
}

TEST_F(EventBoard, isNamedNoLongerThanItIsChosen) {
  EXPECT_EQ(targetFrom(7), Target::EVENT_BOARD);
  target().choose(Target::VICINAGE, 7);
  target().position = {7, 2, 20};
  // The board is 3 away and the other target 0, so the board only takes back its name.
  EXPECT_EQ(targetFrom(7), Target::VICINAGE);
  EXPECT_TRUE(target().name->empty());
}

TEST_F(EventBoard, leavesWhatIsNearerToThePlayer) {
  target().choose(Target::MONSTER, 7);
  target().position = {6, 2, 20};
  EXPECT_EQ(targetFrom(5.5f), Target::MONSTER);
  EXPECT_EQ(targetFrom(0), Target::MONSTER) << "who walks away keeps another target";
  // Now the board is 1 away and the monster 3.
  EXPECT_EQ(targetFrom(9), Target::EVENT_BOARD);
  board->Dispose();
  // The target is free at once, though the object itself goes with the next frame.
  EXPECT_EQ(target().type, Target::NON);
  stepFrame();
  EXPECT_FALSE(board);
}

}  // namespace
}  // namespace morva
