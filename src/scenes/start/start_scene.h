// Base of the scenes between the program's start and the game.
#pragma once
#include "foundation/scene_controller.h"

namespace morva {

/// A set-up that fails ends in the end scene, whose button begins the road anew.
class StartScene : public InitializeScene {
 public:
  Task<bool> InitializeAsync() final;

 protected:
  virtual Task<bool> begin() = 0;
  static void goTo(eScene scene) { SceneController::Instance()->ChangeScene(scene); }

  MEMBERS(StartScene, InitializeScene)
};

}  // namespace morva
