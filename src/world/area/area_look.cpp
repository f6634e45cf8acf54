#include "world/area/area_look.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/draw/fog.h"
#include "foundation/camera_manager.h"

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

void AreaLook::setAir(const AreaAir& air) {
  _back = air.back;
  if (auto camera = shownCamera()) camera->background = _back;
  fog().color = _fog = air.fog;
  setFogDistance(air.fogNear, air.fogFar);
  SetViewNearFar(air.viewNear, air.viewFar);
}

void AreaLook::setFogDistance(int32 near, int32 far) {
  _fogNear = near, _fogFar = far;
  fog().on = true;
  fog().start = float(near), fog().end = float(far);
}

void AreaLook::setFogColor(int32 r, int32 g, int32 b, int32 a) {
  fog().color = _fog = colorOf(r, g, b, a);
}

void AreaLook::setBackColor(int32 r, int32 g, int32 b, int32 a) {
  _back = colorOf(r, g, b, a);
  if (auto camera = shownCamera()) camera->background = _back;
}

void AreaLook::SetViewNearFar(int32 near, int32 far) {
  if (auto camera = shownCamera()) camera->nearest = float(near), camera->farthest = float(far);
}

void AreaLook::setFogAnimeDistance(int32 frames, int32, int32 startFar, int32 endNear,
                                   int32 endFar) {
  const int32 far = std::max(startFar, endFar);
  SetViewNearFar(1, far == 1 ? 2 : far);
  _fogMove = {clock().realTime(), double(frames) / 30, endNear, endFar, frames > 0};
}

void AreaLook::update() {
  if (!_fogMove.runs) return;
  const auto passed = float((clock().realTime() - _fogMove.begin) / _fogMove.length);
  const float part = std::clamp(passed, 0.f, 1.f);
  _fogMove.runs = passed <= 1;
  // Each step begins where the last one ended, so the fog is fast at first.
  const auto step = [&](int32 now, int32 end) {
    return toWhole<int32>(float(now) + float(end - now) * part);
  };
  setFogDistance(step(_fogNear, _fogMove.near), step(_fogFar, _fogMove.far));
}

bool AreaLook::show(Kind kind, int32 model) {
  auto& models = _models[kind];
  if (model >= int32(models.size())) {
    logWarning("there is no field model {}: {} were loaded", model, models.size());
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
