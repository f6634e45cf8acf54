/*
 * Moves a knob and two lights towards a target that the pad sets, as a chain: the knob follows the
 * target, and each light follows the one before it. The setters change only the target or
 * visibility; the way there is covered in onStep.
 */
#include "presentation/overlay/pad_knob.h"

#include "engine/base/clock.h"

namespace morva {

void KeySprite::onCreate() {
  for (size_t i = _pictures.size(); i-- > 0;) {  // the knob lies on top
    auto& picture = *(_pictures[i] = SceneObject::create("Knob", &object()).add<Picture>());
    picture.sprite = Sprite::load("dot");
    picture.mode = PictureMode::Simple;
    picture.touchable = false;
    picture.rect().setAnchors({.5f, .5f}, {.5f, .5f});
    const float size = i == 0 ? 88 : 60 - 14 * float(i);
    picture.rect().setSize({size, size});
    if (i > 0) picture.setAlpha(.8f);
  }
}

void KeySprite::SetCursorPosition(Vector2 dragged) {
  constexpr float kFarthest = 140;
  const float far = length(dragged);
  // Keeps the direction: (280, 0) becomes (140, 0).
  _target = far > kFarthest ? dragged * (kFarthest / far) : dragged;
}

void KeySprite::DispCursor(bool shown) {
  object().setActive(shown);
  _target = {};
}

void KeySprite::onStep() {
  constexpr float kShares[] = {.1f, .05f, .025f};  // of the way that is left, each 33 ms
  constexpr float kBlink = 2000;                   // milliseconds from dim to bright
  const float passed = float(clock().frameMilliseconds());
  Vector2 ahead = _target;
  for (size_t i = 0; i < _trail.size(); ++i) {
    // In 33 ms the knob covers a tenth of its way. The cap keeps a long frame from overshooting.
    ahead = lerp(_trail[i], ahead, std::min(kShares[i] * passed / 33, 1.f));
    if (std::exchange(_trail[i], ahead) != ahead) _pictures[i]->rect().setPosition(ahead);
  }
  _blink = std::fmod(_blink + passed, 2 * kBlink);
  // Alpha runs from .5 at 0 ms to 1 at 2000 and back to .5 at 4000.
  _pictures[0]->setAlpha(1 - std::abs(_blink - kBlink) / kBlink / 2);
}

}  // namespace morva
