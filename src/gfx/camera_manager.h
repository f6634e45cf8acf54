// The cameras of a scene.
#pragma once
#include "engine/draw/camera.h"
#include "engine/object/singleton.h"

namespace morva {

/// Of the world, of the menus, and one that draws a character for the menus to show.
class CameraManager : public Singleton<CameraManager> {
 public:
  Ref<Camera> GetMainCamera() const { return mainCamera; }
  Ref<Camera> GetUICamera() const { return uiCamera; }
  Ref<Camera> GetPlayerRenderTextureCamera() const { return playerCamera; }

  void SetPlayerCameraActive(bool active) { playerCamera->setEnabled(active); }
  void SetPlayerCameraPos(float x, float y, float z) {
    playerCamera->object().setPosition({x, y, z});
  }
  /// What that camera draws on; another one when the size isn't the last one's.
  std::shared_ptr<RenderTexture> GetPlayerRenderTexture(int32 width, int32 height, float scale);
  void DestroyRenderTexture();

  Ref<Camera> mainCamera, uiCamera, playerCamera;

 protected:
  void onCreate() override;
  void onDestroy() override { DestroyRenderTexture(); }

 private:
  std::shared_ptr<RenderTexture> _playerTexture;
  MEMBERS(CameraManager, Singleton<CameraManager>, mainCamera, uiCamera, playerCamera)
};

}  // namespace morva
