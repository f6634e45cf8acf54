/*
 * Turns the thumb's way across the pad, or the arrow keys, into a direction for the player's
 * character. The pointer callbacks only record which finger holds the pad, how far it has gone and
 * where it is; onStep() reads that and lets the arrows win over it. A forced stop of the character
 * ends the hold, and later drags of the same finger then move nothing until a finger goes down
 * anew.
 */
#include "hud/player_move_controller.h"

#include "characters/player.h"
#include "engine/input/input.h"
#include "engine/ui/ui_rect.h"
#include "hud/field_only.h"
#include "presentation/overlay/pad_knob.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

// Opposite keys held together cancel out: 1 - 1 = 0.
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

void PlayerMoveController::onPointerDown(const Pointer& finger) {
  if (_isHeld) return;
  _isHeld = true;
  _thumb = finger.finger;
  _way = {};
  _touch = fromMiddle(finger.position);
}

void PlayerMoveController::onPointerUp(const Pointer& finger) {
  if (finger.finger == _thumb) OnEndDrag();
}

void PlayerMoveController::onDrag(const Pointer& finger) {
  if (finger.finger != _thumb) return;
  _way = finger.position - finger.start;
  _touch = fromMiddle(finger.position);
}

void PlayerMoveController::onStep() {
  const Vector2 arrows = isFieldOpen() && !input().entry() ? pressedArrows() : Vector2{};
  const Vector2 way = arrows != Vector2{} ? arrows : _isHeld ? _way : Vector2{};
  // Only the direction counts, not how far the finger went: a drag of (30, 40) becomes (0.6, 0.8).
  // A zero way is kept as it is, since its length can't be divided by.
  const Vector2 stick = way != Vector2{} ? way / length(way) : way;
  auto knob = sibling<KeySprite>();
  if (arrows != Vector2{} || _isHeld)
    knob->SetCursorPosition(arrows != Vector2{} ? stick * rectOf(*this).size().x : _touch);
  else
    knob->ResetCursorPos();
  // Also called with zero, so that the character learns when the input has ended.
  if (auto player = Player::Instance()) player->InputMove(-stick.x, stick.y);
  if (stick != Vector2{}) fieldCamera().updateFollowCamera();
}

Vector2 PlayerMoveController::fromMiddle(Vector2 screen) const {
  const auto& pad = rectOf(*this);
  // Taking away the area's corner makes the result independent of the pad's pivot. With a corner
  // at (-100, 0) and a size of 200 by 200, the local point (0, 100) gives (0, 0).
  return pad.toLocal(screen) - Vector2{pad.area().x, pad.area().y} - pad.size() / 2;
}

}  // namespace morva
