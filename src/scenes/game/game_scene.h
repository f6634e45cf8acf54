// The field, or an island: where the player's character stands among others. Three lists carry it,
// and each feature adds its lines to them: set_up.cpp, frame.cpp and changes.cpp.
#pragma once
#include "foundation/initialize_scene.h"

namespace morva {

class GameScene : public InitializeScene {
 public:
  /// The live one, if the player is in either.
  static Ref<GameScene> Instance();

  Task<bool> InitializeAsync() override;
  bool goBack() override;
  Task<> farewell() override;

 protected:
  void onStep() override;
  void onPause() override;
  void onResume(double secondsAway) override;
  void onDestroy() override;

 private:
  bool isEndInitialize = false;  // the frames have begun
  MEMBERS(GameScene, InitializeScene)
};

}  // namespace morva
