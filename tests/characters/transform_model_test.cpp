/*
 * Turns a player into another model and back, and checks what it shows, reports and may do
 * meanwhile. Time stands still except for the frames that a test steps itself, so each test calls
 * setTransformModel and then runs enough frames for the states to follow. A model number of -1
 * ends the transformation. The fixture prepares archives, database and motions, and most of the
 * tests watch its player through the guise, the figure below its object or its position.
 */
#include "characters/transform_model.h"

#include <gtest/gtest.h>

#include "characters/player.h"
#include "characters/send_emotion.h"
#include "characters/vicinage.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "foundation/text.h"
#include "sampleworld/contents/archives.h"
#include "state/master/db_access.h"
#include "tests/game_master.h"
#include "ui/log/text_log.h"
#include "world/camera/morva_camera.h"
#include "world/surroundings.h"

namespace morva {
namespace {

using State = TransformModelObject::State;

struct Transformation : testing::Test {
  Transformation() {
    clock().stop();
    const sample::Keys keys;
    settings().set("ZIP_PASSWORD", keys.archives);
    settings().set("DATA_KEY", keys.scramble);
    settings().set("CIPHER_KEY", keys.texts);
    sample::copyArchives(dataFolder().root());
    DBAccess::Instance().OpenDB();
    // The tables start without rows, so the tests run without ranks or speeds from master data.
    DBAccess::Instance().ExecSQL(asBytes(
        std::string_view("CREATE TABLE TransformItemMaster "
                         "(TransformItemID,Rank,InitialMoveSpeed,NextRankTransformItemID);\n"
                         "CREATE TABLE TransformItemRankMaster (Rank,MaxMoveSpeed);\n")));
    motionManager().ReadPlayerMotionData();
  }
  /// Those that it comes through until it stays in one for a second, or two have passed.
  std::vector<State> states(bool walks) {
    std::vector<State> all;
    // All 60 frames run even if the state settles early, so the last entry is the state after the
    // final frame.
    for (int i = 0; i < 60; ++i) {
      stepFrame();
      model.update(walks);
      // A state is noted only when it differs from the one before, so a long one counts once and
      // one that returns is listed again.
      if (all.empty() || all.back() != model.getNowState()) all.push_back(model.getNowState());
    }
    return all;
  }

  // The player has to stay above the model, which is taken from it: members are initialized in the
  // order of their declaration, and before the constructor's body runs.
  Player& player = SceneObject::create("player").add<Player>();
  TransformModelObject& model = player.getTransformModel();
};

TEST_F(Transformation, appearsSetsOffAndStopsByItsModelsMotions) {
  using enum State;
  model.setTransformModel(1, 1);
  EXPECT_EQ(player.getAvatar().GetCurrentShortucutEmotionID(), 14);
  EXPECT_EQ(states(false), (std::vector{ON, CHANGE, STOP}));
  EXPECT_FALSE(player.guise().isItself());
  EXPECT_EQ(states(true), (std::vector{MOVE_START, MOVE}));
  EXPECT_EQ(states(false), (std::vector{MOVE_END, STOP}));
  // The guise is the player's own at once, before another frame, while the state still has to go
  // through OFF to NONE.
  model.setTransformModel(-1, 0);
  EXPECT_TRUE(player.guise().isItself());
  EXPECT_EQ(states(false), (std::vector{OFF, NONE}));
}

TEST_F(Transformation, isDrawnAsThePlayer) {
  // A figure draws with one of two kinds of model: the first tells its type only through its
  // render queue, the second directly.
  const auto typeOf = [](const Objectmbac& figure) {
    return figure.McModel ? GetRenderTypeFromRenderQueue(figure.McModel->renderQueue())
                          : figure.m3GModel->renderType();
  };
  const auto figure = [&] { return player.object().findBelow<Objectmbac>(true); };
  model.setTransformModel(1, 1);
  // Run for its frames alone, so that the figure is there to be looked at.
  states(false);
  ASSERT_TRUE(figure());
  EXPECT_EQ(typeOf(*figure()), RenderType::PLAYER) << "all others make way for the player";
}

TEST_F(Transformation, tellsGameMastersWhatItsModelIsLike) {
  const auto lines = [] {
    for (int i = 0; i < 40; ++i) textLog().pass(100);
    std::vector<std::string> all;
    // The log holds no-break spaces, which are replaced so that the expected lines can be written
    // with plain ones.
    for (const auto& line : textLog().GetLogList())
      all.push_back(replaced(line.m_str, "\u00a0", " "));
    return all;
  };
  model.setTransformModel(1, 1);
  EXPECT_TRUE(lines().empty());
  // Changing back first makes the next call a new transformation, this time with the player
  // already a game master.
  model.setTransformModel(-1, 0);
  becomeGameMaster();
  model.setTransformModel(1, 1);
  EXPECT_EQ(lines(),
            (std::vector<std::string>{"Scale X:1 Y:1 Z:1", "MOVE_MOTION:1", "STOP_MOTION:0",
                                      "MOVE_START:2", "MOVE_END:3", "CHANGE:4", "ROTATION_Y:0",
                                      "FREE_HIGHT:2", "Position X:0 Y:0 Z:0"}));
}

TEST_F(Transformation, breaksOffWhatItsOwnerDoes) {
  constexpr int32 kSit = 0, kSittingDown = 14, kStandingUp = 16;
  Subscriptions listening;
  std::vector<int32> told;
  SendEmotionAction().add(listening, [&](int32 emotion) { told.push_back(emotion); });
  player.SetShortcutEmotion({.shortcutID = kSit});
  // Gives it at most 40 frames of .1, or 4 seconds, to sit down; the check after the loop tells a
  // timeout from success.
  for (int i = 0; i < 40 && !player.isSit(); ++i) stepFrame(.1), player.getAvatar().AnimUpdate();
  ASSERT_TRUE(player.isSit());
  // Stands for an enemy it has picked, which the transformation has to drop to -1.
  player.battle.target = 5;
  model.setTransformModel(1, 1);
  EXPECT_EQ(player.battle.target, -1);
  EXPECT_EQ(told.front(), kSittingDown);
  EXPECT_EQ(told.back(), kStandingUp) << "or it would sit for the others until it changes back";
}

TEST_F(Transformation, walksAlthoughItsOwnerWasStriking) {
  const auto walk = [&](int32 frames) {
    for (int32 i = 0; i < frames; ++i) {
      player.InputMove(0, 1);
      stepFrame(.1);
      player.update();
    }
  };
  fieldCamera().SetRotationY(0);
  model.setTransformModel(1, 1);
  walk(7);  // its gesture is over, but it is still itself: whoever is hit strikes back
  player.setMtraAnime(SWORD, action::ATTACK);
  player.battle.count = 1;
  // Another 3 seconds of walking must bring it more than 5 units from the origin, which it can't
  // reach if the strike still holds it.
  walk(30);
  EXPECT_GT(length(player.m_position), 5);
}

TEST_F(Transformation, isSeenNoMoreThanItsOwner) {
  auto& who = ModelFactory::Instantiate<Vicinage>();
  who.initialize();
  who.SetRideModel(1, 1);
  // Gives the ridden model time to appear before it is looked up.
  for (int i = 0; i < 60; ++i) stepFrame(), who.update();
  const auto figure = who.object().findBelow<Objectmbac>(true);
  ASSERT_TRUE(figure && figure->McModel);
  EXPECT_TRUE(figure->McModel->object().active());
  who.SetVisible(false);
  EXPECT_FALSE(figure->McModel->object().active());
  who.SetVisible(true);
  EXPECT_TRUE(figure->McModel->object().active());
}

TEST_F(Transformation, leavesMoviesToItsOwner) {
  bool isMovie = false;
  surroundings().isScriptMovie = [&] { return isMovie; };
  model.setTransformModel(1, 1);
  // The movie begins and ends while the player stays transformed, so the guise has to change both
  // ways without a new setTransformModel.
  for (bool now : {false, true, false}) {
    isMovie = now;
    states(false);
    EXPECT_EQ(player.guise().isItself(), now) << "or nobody would be seen";
  }
}

TEST_F(Transformation, endsWithItsOwnerWhoStaysDown) {
  model.setTransformModel(1, 1);
  states(false);
  // It goes down while still transformed, so its own figure must come back lying and not standing.
  player.setHP(0);
  model.setTransformModel(-1, 0);
  states(false);
  EXPECT_TRUE(player.guise().isItself());
  EXPECT_EQ(player.getAvatar().m_animIndex, action::LIE_DOWN);
}

}  // namespace
}  // namespace morva
