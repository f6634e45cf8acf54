/*
 * Plays animated weather pictures on a tree far below the world, where a camera of their own draws
 * them after the field. Creating one adds a model and switches that camera on; each step moves the
 * models' times on and fits the camera to the field's; disposing of the last one switches it off.
 */
#include "presentation/effects/env_effect_manager.h"

#include "engine/base/clock.h"
#include "engine/object/existing.h"
#include "engine/object/scene.h"
#include "foundation/layers.h"
#include "gfx/archives/native_unzip.h"
#include "gfx/camera_manager.h"
#include "state/game_master.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

const auto placedEnvEffectManager = inScenes<EnvEffectManager>("Game", "Island", "EffectStage");

/// Where no other camera looks.
constexpr Vector3 kAside{0, -20'000, 0};

}  // namespace

void EnvEffectManager::onCreate() {
  Singleton::onCreate();
  _tree = SceneObject::create("Weather", &object());
  _tree->setPosition(kAside);
  _camera = SceneObject::create("WeatherCamera", &object()).add<Camera>();
  _camera->lookAt(kAside + Vector3{0, 0, 10}, kAside);
  _camera->orthographic = true;
  _camera->farthest = 20;
  // Only depth is cleared, so the colours drawn before stay under the effects.
  _camera->clear = Camera::Clear::Depth;
  _camera->layers = GetLayerFlag(eLayer::Effect);
  _camera->order = 10;
  _camera->setEnabled(false);
}

// File 23 is env_effect_23.d4d in env_effect_2.zip. An id that is in use already gets a further
// model, and DisposeSelect ends both.
void EnvEffectManager::CreateEnvEffect3D(int32 id, int32 file, float speed, int32 alpha) {
  constexpr int32 kInArchive = 10;
  constexpr float kUnits = 4, kFrames = 60;  // whole units of each frame of a second
  if (file < 0) return;
  const auto zip = fmt::format("env_effect/env_effect_{}.zip", file / kInArchive);
  const auto entry = fmt::format("env_effect_{}.d4d", file);
  if (!NativeUnzip::checkZipedFile(zip, entry)) {
    if (isGameMaster())
      textLog().SetLog(
          MSG_ERROR, fmt::format("不正な環境エフェクトIDを読み込もうとしています。 ID = {}", file));
    return;
  }
  auto& model = ModelFactory::Instantiate<ObjectD4D>();
  model.initialize();
  model.loadZip(zip, entry, _tree.get());
  model.m_position = {-kAside.x, kAside.y, kAside.z - 1};
  model.m_scale = {.05f, .05f, 1};
  model.SetRenderType(RenderType::ENV_EFFECT);
  model.SetTextureFilterMode(Filter::Bilinear);
  model.object().setLayer(int(eLayer::Effect), true);
  model.setAlpha(alpha, Blend::ALPHA_ADD);
  // The speed is cut to quarters: .3 gives 1 unit a frame, 60 a second, and what lies between 0
  // and .25 stands still.
  _effects.push_back({id, model, std::trunc(speed * kUnits) * kFrames, 0});
  fitCamera();
}

/// It sees as much as the field's camera shows, whatever the screen's form.
void EnvEffectManager::fitCamera() {
  _camera->setEnabled(!_effects.empty());
  auto cameras = existing<CameraManager>();
  if (_effects.empty() || !cameras) return;
  auto field = cameras->GetMainCamera();
  if (!field) return;
  const View view = field->view();
  // With a usual perspective this quotient is height by width, .5625 at 16:9.
  _camera->size = view.projection(0, 0) / view.projection(1, 1);
  _camera->target = field->target;
}

void EnvEffectManager::onStep() {
  if (_effects.empty()) return;
  fitCamera();
  for (auto& effect : _effects) {
    // The sum keeps its fractions: 60 units a second at 144 frames is about .42 a step, which
    // would be lost if each step were made whole.
    effect.time += effect.speed * clock().frameSeconds();
    effect.model->m_animeTime = toWhole<int32>(effect.time);
    effect.model->addAnimTime();
    effect.model->update();
  }
}

void EnvEffectManager::DisposeSelect(int32 id) {
  std::erase_if(_effects, [&](EnvEffect& effect) {
    if (effect.id != id) return false;
    effect.model->Dispose();
    return true;
  });
  fitCamera();
}

void EnvEffectManager::DisposeAll() {
  for (auto& effect : _effects) effect.model->Dispose();
  _effects.clear();
  fitCamera();
}

}  // namespace morva
