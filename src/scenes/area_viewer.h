// Opens one place without a server, to walk around in it.
#pragma once
#include "engine/task/task.h"
#include "engine/ui/label.h"
#include "gfx/avatar/behaviour.h"
#include "world/area/auto_move.h"
#include "world/camera/camera_scene.h"

namespace morva {

/// A finger turns the camera, two bring it nearer, and a tap sends somebody there along a route.
class AreaViewer : public Component {
 public:
  /// False when there is no such place.
  Task<bool> show(int32 area);

  MEMBERS(AreaViewer, Component, _name)

 protected:
  void onStep() override;

 private:
  void heedFingers();
  Task<> sendTo(Vector2 pixel);
  void walk();

  Ref<Label> _name;  // of what one stands before
  CameraScene::Player _player;
  Ref<AvatarBehaviour> _person;
  AutoMoveManager _way{
      {.whereIs = [](int32) { return std::nullopt; }, .bonusSpeed = [] { return 0.f; }}};
};

}  // namespace morva
