#include "hud/player_move_controller.h"

#include "characters/player.h"
#include "engine/input/input.h"
#include "engine/ui/ui_rect.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

Vector2 pressedArrows() {
  const auto axis = [](Key less, Key more) {
    return float(input().down(more)) - float(input().down(less));
  };
  return {axis(Key::Left, Key::Right), axis(Key::Down, Key::Up)};
}

}  // namespace

void PlayerMoveController::onStart() {
  if (auto player = Player::Instance())
    player->onForcedStop.add(_listening, [this] { OnEndDrag(); });
}

void PlayerMoveController::onDrag(const Pointer& finger) {
  auto& pad = *object().find<UIRect>();
  const Vector2 way = pad.toLocal(finger.position) - pad.toLocal(finger.start);
  const float reach = pad.size().x / 2;
  _drag = way / std::max(length(way), reach);
}

void PlayerMoveController::onStep() {
  const Vector2 arrows = input().entry() ? Vector2{} : pressedArrows();
  const Vector2 drag = arrows != Vector2{} ? arrows / length(arrows) : _drag;
  if (knob) {
    auto& place = *knob->find<UIRect>();
    place.setPosition(drag * ((object().find<UIRect>()->size().x - place.size().x) / 2));
  }
  if (auto player = Player::Instance()) player->InputMove(-drag.x, drag.y);
  if (drag != Vector2{}) fieldCamera().updateFollowCamera();
}

}  // namespace morva
