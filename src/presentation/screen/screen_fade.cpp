#include "presentation/screen/screen_fade.h"

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/ui/canvas.h"
#include "ui/ui_utility.h"
#include "world/area/map_change.h"

namespace morva {
namespace {
Global<Ref<ScreenFade>> theIslandFade, theScriptFade;

/// Who asks at once whether a fade has ended must not be told that it has.
constexpr float kBegun = 1.f / 65536;

/// The script that darkened the last area can't lighten this one.
const auto cleared = onMapChange(MapChange::CLEAR_SCRIPT_FADE, [](AreaManager&) {
  if (auto& fade = *theScriptFade) fade->ClearFade();
});

}  // namespace

ScreenFade& islandFade() {
  constexpr float kUnit = 8.f / 65536;
  auto& fade = *theIslandFade;
  if (!fade)
    fade = ScreenFade::create(
        "IslandFade", int32(UIUtility::CanvasSortingLayerNames::SYSTEM_FadeScreen), kUnit, false);
  return *fade;
}

ScreenFade& scriptFade() {
  constexpr float kUnit = 1.f / 38400;
  auto& fade = *theScriptFade;
  if (!fade) fade = ScreenFade::create("ScriptFade", 0, kUnit, true);
  return *fade;
}

ScreenFade& ScreenFade::create(const char* name, int32 layer, float unit, bool staysDark) {
  constexpr int32 kBelowWords = 50;  // the people of the field speak also in the dark
  auto& object = SceneObject::create(name);
  auto& canvas = object.add<Canvas>();
  canvas.sortingLayer = layer;
  canvas.order = kBelowWords;
  auto& fade = object.add<ScreenFade>();
  fade._picture = SceneObject::create("Color", &object).add<Picture>();
  fade._picture->touchable = false;
  fade._picture->rect();
  fade._unit = unit, fade._staysDark = staysDark;
  fade.show();
  return fade;
}

void ScreenFade::start(float speed, Color color) {
  _picture->color = color;
  _speed = speed * _unit;
  _shown = true;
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
  _shown = _alpha > 0;
  show();
}

void ScreenFade::onStep() {
  if (_speed == 0) return;
  _alpha = std::clamp(_alpha + _speed * float(clock().frameMilliseconds()), 0.f, 1.f);
  if (_alpha == 0 || _alpha == 1) {
    _speed = 0;
    _shown = _alpha == 1 && _staysDark;
  }
  show();
}

void ScreenFade::show() {
  _picture->object().setActive(_shown);
  _picture->setAlpha(_alpha);
}

}  // namespace morva
