/*
 * Sets up a scene's cameras and owns the texture that the player camera draws on. Previews are
 * taken from the main camera's layers and become the player camera's only ones; that camera starts
 * switched off.
 */
#include "gfx/camera_manager.h"

#include "engine/app/application.h"
#include "engine/ui/ui_camera.h"
#include "foundation/layers.h"

namespace morva {

void CameraManager::onCreate() {
  Singleton::onCreate();
  if (!uiCamera) uiCamera = UICamera::get();
  application().setTargetFrameRate(60);
  GetPlayerRenderTexture(1280, 720, 1);
  const uint32 previews = GetLayerFlag(eLayer::Preview);
  if (mainCamera) mainCamera->layers &= ~previews;
  // SetPlayerCameraActive uses the camera unchecked, so a scene without one has to leave here.
  if (!playerCamera) return;
  playerCamera->layers = previews;
  SetPlayerCameraActive(false);
}

std::shared_ptr<RenderTexture> CameraManager::GetPlayerRenderTexture(int32 width, int32 height,
                                                                     float scale) {
  int wide = std::max(1, toWhole<int>(scale * float(width)));
  int high = std::max(1, toWhole<int>(scale * float(height)));
  if (!_playerTexture || _playerTexture->width() != wide || _playerTexture->height() != high) {
    // Whoever still holds the old texture is left with a released one, so ask again after a change
    // of size.
    DestroyRenderTexture();
    _playerTexture = std::make_shared<RenderTexture>(wide, high, RenderTexture::Depth::Bits16);
    if (playerCamera) playerCamera->target = _playerTexture;
  }
  return _playerTexture;
}

void CameraManager::DestroyRenderTexture() {
  if (_playerTexture) _playerTexture->release();
  _playerTexture = nullptr;
}

}  // namespace morva
