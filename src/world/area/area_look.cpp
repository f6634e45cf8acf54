/*
 * Keeps the fog and background of a place and shows one model of each kind. The setters for fog
 * and colours store plain values and call apply, which mixes in the darkness and writes the result
 * to the world's fog and the camera. The stored values stay free of the darkness, so it can be
 * lifted again. setFogAnimeDistance starts a movement that update carries on.
 */
#include "world/area/area_look.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/draw/fog.h"
#include "gfx/camera_manager.h"
#include "state/game_master.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

Ref<Camera> shownCamera() {
  auto cameras = CameraManager::Instance();
  return cameras ? cameras->GetMainCamera() : nullptr;
}

Color colorOf(int32 r, int32 g, int32 b, int32 a) {
  return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
}

}  // namespace

void AreaLook::apply() const {
  constexpr Color kBlack{0, 0, 0, 1};
  constexpr float kDARK_FOG_NEAR = -5, kDARK_FOG_FAR = 10;
  const auto [part, distance] = _darkness;
  // With fog from 20 to 80, half the darkness and no extra distance, it runs from 7.5 to 45.
  // Darkness turns the fog on even where the place has none.
  fog() = {.on = _hasFog || part > 0,
           .color = lerp(_fog, kBlack, part),
           .start = std::lerp(float(_fogNear), kDARK_FOG_NEAR, part) + distance,
           .end = std::lerp(float(_fogFar), kDARK_FOG_FAR, part) + distance};
  if (auto camera = shownCamera()) camera->background = lerp(_back, kBlack, part);
}

void AreaLook::darken(float part, float distance) {
  _darkness = {part, distance};
  apply();
}

void AreaLook::setAir(const AreaAir& air) {
  // A movement still under way would pull the new distances towards its old goal at the next
  // update.
  _fogMove.runs = false;
  _back = air.back, _fog = air.fog;
  _fogNear = air.fogNear, _fogFar = air.fogFar;
  _hasFog = air.hasFog;
  apply();
  SetViewNearFar(air.viewNear, air.viewFar);
}

void AreaLook::setFogDistance(int32 near, int32 far) {
  _fogNear = near, _fogFar = far;
  _hasFog = true;
  apply();
}

void AreaLook::setFogColor(int32 r, int32 g, int32 b, int32 a) {
  _fog = colorOf(r, g, b, a);
  apply();
}

void AreaLook::setBackColor(int32 r, int32 g, int32 b, int32 a) {
  _back = colorOf(r, g, b, a);
  apply();
}

void AreaLook::SetViewNearFar(int32 near, int32 far) {
  constexpr float kLeast = .3f;  // seen from the very eye on, nothing would hide anything
  const auto camera = shownCamera();
  if (!camera) return;
  camera->nearest = std::max(float(near), kLeast);
  // Keeps the far end beyond the near one: 0 and 0 become 0.3 and 1.3.
  camera->farthest = std::max(float(far), camera->nearest + 1);
}

void AreaLook::setFogAnimeDistance(int32 frames, int32, int32 startFar, int32 endNear,
                                   int32 endFar) {
  const int32 far = std::max(startFar, endFar);
  SetViewNearFar(1, far == 1 ? 2 : far);
  // 90 frames last 3 seconds. With 0 frames no movement runs, so update never divides by that
  // length.
  _fogMove = {clock().realTime(), double(frames) / 30, endNear, endFar, frames > 0};
}

void AreaLook::update() {
  if (!_fogMove.runs) return;
  const auto passed = float((clock().realTime() - _fogMove.begin) / _fogMove.length);
  const float part = std::clamp(passed, 0.f, 1.f);
  // The step that passes the end is still carried out below with a part of 1, which brings the fog
  // to its goal.
  _fogMove.runs = passed <= 1;
  // Each step begins where the last one ended, so the fog is fast at first.
  const auto step = [&](int32 now, int32 end) {
    // From 20 to 80, a part of 0.5 gives 50; a following 0.8 takes 50 to 74.
    return toWhole<int32>(float(now) + float(end - now) * part);
  };
  setFogDistance(step(_fogNear, _fogMove.near), step(_fogFar, _fogMove.far));
}

bool AreaLook::show(Kind kind, int32 model) {
  auto& models = _models[kind];
  if (model >= int32(models.size())) {
    if (isGameMaster())
      textLog().SetLog(MSG_ERROR, fmt::format("{}のIDが不正です。読み込んだモデル数: {}",
                                              kind == MAIN ? "main" : "obj", models.size()));
    return false;
  }
  for (size_t i = 0; i < models.size(); ++i)
    if (models[i]) models[i]->SetVisible(int32(i) == model);
  return true;
}

void AreaLook::ClearMap() {
  for (auto& models : _models)
    for (auto& model : std::exchange(models, {}))
      if (model) model->Dispose();
}

}  // namespace morva
