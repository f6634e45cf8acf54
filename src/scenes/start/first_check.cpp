// The first scene that a player sees anything of: who has not accepted the terms is asked to.
#include "engine/object/scene.h"
#include "engine/settings/preferences.h"
#include "foundation/setting.h"
#include "scenes/start/start_scene.h"

namespace morva {

class FirstCheckScene : public StartScene {
 protected:
  Task<bool> begin() override {
    bool accepted = preferences().get(Setting::FIRST_CHECKER, 0) != 0;
    goTo(accepted ? eScene::Login : eScene::Caution);
    co_return true;
  }
  MEMBERS(FirstCheckScene, StartScene)
};

const auto placedFirstCheckScene = inScenes<FirstCheckScene>("FirstCheck");

}  // namespace morva
