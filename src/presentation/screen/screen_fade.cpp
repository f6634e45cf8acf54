#include "presentation/screen/screen_fade.h"

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/ui/canvas.h"
#include "world/area/map_change.h"

namespace morva {
namespace {

Global<Ref<ScreenFade>> theFade;

constexpr float kUnit = 1.f / 38400;  // what a speed of 1 adds in a millisecond

/// Who asks at once whether a fade has ended must not be told that it has.
constexpr float kBegun = 1.f / 65536;

/// The script that darkened the last area can't lighten this one.
const auto cleared = onMapChange(MapChange::CLEAR_SCRIPT_FADE, [](AreaManager&) {
  if (auto& fade = *theFade) fade->ClearFade();
});

}  // namespace

ScreenFade& scriptFade() {
  constexpr int32 kBelowWords = 50;  // the people of the field speak also in the dark
  auto& kept = *theFade;
  if (kept) return *kept;
  auto& object = SceneObject::create("ScriptFade");
  object.add<Canvas>().order = kBelowWords;
  auto& fade = object.add<ScreenFade>();
  fade._picture = SceneObject::create("Color", &object).add<Picture>();
  fade._picture->touchable = false;
  fade._picture->rect();
  fade.show();
  return *(kept = fade);
}

void ScreenFade::start(float speed, Color color) {
  _picture->color = color;
  _speed = speed * kUnit;
  show();
}

void ScreenFade::Fadeout(int32 speed, Color color) {
  if (speed == 0 && _alpha == 0) return;
  _alpha = std::max(_alpha, kBegun);
  start(float(speed), color);
}

void ScreenFade::Fadein(int32 speed, Color color) {
  _alpha = std::min(_alpha, 1 - kBegun);
  start(-float(speed), color);
}

void ScreenFade::setAlpha(int32 alpha) {
  _alpha = std::clamp(float(alpha) / 255, 0.f, 1.f);
  show();
}

void ScreenFade::onStep() {
  if (_speed == 0) return;
  _alpha = std::clamp(_alpha + _speed * float(clock().frameMilliseconds()), 0.f, 1.f);
  if (_alpha == 0 || _alpha == 1) _speed = 0;
  show();
}

void ScreenFade::show() {
  _picture->object().setActive(_alpha > 0 || _speed != 0);
  _picture->setAlpha(_alpha);
}

}  // namespace morva
