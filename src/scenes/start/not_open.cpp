// Where the road ends for now: the islands aren't open yet.
#include "engine/object/scene.h"
#include "foundation/localized_text.h"
#include "scenes/start/start_scene.h"
#include "ui/in_app/in_app_create.h"

namespace morva {

class NotOpen : public StartScene {
 protected:
  Task<bool> begin() override {
    InAppCreateSystemConfirmWindow(
        getRString("world_not_open") + "\n" + getRString("back_to_title"), "ok",
        [] { goTo(eScene::FirstCheck); });
    co_return true;
  }
  MEMBERS(NotOpen, StartScene)
};

const auto placedNotOpen = inScenes<NotOpen>("IslandConnect");

}  // namespace morva
