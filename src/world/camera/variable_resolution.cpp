/*
 * Draws the world into a texture of the screen's size times a scale, which the menus' camera then
 * shows as its backdrop. Setup() stores the scale, and fitScreen() runs there and at each step, so
 * a resized screen gets its new texture at the next step.
 */
#include "world/camera/variable_resolution.h"

#include "engine/object/scene.h"
#include "gfx/camera_manager.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

const auto placed = inScenes<VariableResolution>("Game");

}  // namespace

void VariableResolution::Setup(float scale) {
  if (featureConfig().isVariableResolution <= 0) return;
  _scale = scale;
  fitScreen();
}

void VariableResolution::fitScreen() {
  auto cameras = CameraManager::Instance();
  if (featureConfig().isVariableResolution <= 0 || !cameras) return;
  const auto side = [&](int pixels) { return std::max(1, toWhole<int>(float(pixels) * _scale)); };
  const int width = side(device().screen().width()), height = side(device().screen().height());
  // Without this a new texture would be made at every step. At a scale of 0.75 a screen of 1920 by
  // 1080 needs 1440 by 810.
  if (_picture && _picture->width() == width && _picture->height() == height) return;
  if (_picture) _picture->release();
  _picture = std::make_shared<RenderTexture>(width, height);
  cameras->GetMainCamera()->target = _picture;
  _menus = cameras->GetUICamera();
  _menus->backdrop = _picture;
}

Rect VariableResolution::Resolution3D() const {
  return _picture ? Rect{0, 0, float(_picture->width()), float(_picture->height())} : Rect{};
}

Image VariableResolution::GetTexture2D() const { return _picture ? _picture->read() : Image{}; }

void VariableResolution::onDestroy() {
  if (!_picture) return;
  _picture->release();
  // The menus' camera lives on, and would otherwise hold on to the released texture.
  if (_menus) _menus->backdrop = nullptr;
}

}  // namespace morva
