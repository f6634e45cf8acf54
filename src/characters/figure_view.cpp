#include "characters/figure_view.h"

#include "engine/base/global.h"
#include "engine/object/existing.h"
#include "foundation/camera_manager.h"
#include "foundation/layers.h"

namespace morva {
namespace {

/// Those that are open. The last one has the camera.
Global<std::vector<FigureView*>> views;

}  // namespace

void FigureView::onCreate() {
  _stand = SceneObject::create("RenderTexturePlayerAvater");
  _stand->setLayer(int32(eLayer::Preview));
  _stand->setActive(false);
  _renderTextureSizeTarget->sizeChanged().add(_listening, [this] {
    if (!views->empty() && views->back() == this) showTexture();
  });
}

void FigureView::onDestroy() { destroy(_stand); }

void FigureView::onEnable() {
  if (!views->empty()) views->back()->leave();
  views->push_back(this);
  take();
}

void FigureView::onDisable() {
  const bool hadCamera = views->back() == this;
  std::erase(*views, this);
  if (!hadCamera) return;
  leave();
  if (!views->empty()) views->back()->take();
}

void FigureView::take() {
  _stand->setActive(true);
  if (auto cameras = existing<CameraManager>()) cameras->SetPlayerCameraActive(true);
  setCamera(_cameraPos);
  showTexture();
}

void FigureView::leave() {
  if (_stand) _stand->setActive(false);
  if (auto cameras = existing<CameraManager>()) cameras->SetPlayerCameraActive(false);
  _textureEventPlayerModel(nullptr);
}

void FigureView::showTexture() {
  const Vector2 size = _renderTextureSizeTarget->size();
  if (auto cameras = existing<CameraManager>())
    _textureEventPlayerModel(cameras->GetPlayerRenderTexture(int32(size.x), int32(size.y), 1));
}

void FigureView::setCamera(Vector3 place) {
  _cameraPos = place;
  auto cameras = existing<CameraManager>();
  if (cameras && !views->empty() && views->back() == this)
    cameras->SetPlayerCameraPos(place.x, place.y, place.z);
}

void FigureView::place(Vector3 position, float yaw) {
  _position = position;
  _yaw = yaw < 0 ? yaw + 360 : yaw > 360 ? yaw - 360 : yaw;
  _stand->setLocalPosition(_position);
  _stand->setLocalRotation(Quaternion::euler({0, _yaw, 0}));
}

}  // namespace morva
