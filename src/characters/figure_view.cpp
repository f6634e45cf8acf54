/*
 * Keeps a stack of the open figure views, of which only the last drives the shared player camera
 * and hands its render texture to the menu. Enabling a view makes the one before it leave, then
 * takes the camera; disabling the last gives the camera back to the one beneath. The other way in
 * is a drag: followFinger() turns it into a new height and yaw, which place() applies to the
 * stand.
 */
#include "characters/figure_view.h"

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/draw/device.h"
#include "engine/object/existing.h"
#include "foundation/layers.h"
#include "gfx/camera_manager.h"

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
    // A covered view ignores the change, since take() asks for a texture of the current size once
    // the view is last again.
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
  // Asked before the erase, which changes what back() gives. A view that closes beneath the last
  // one just drops out, and the camera stays where it is.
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
  // A covered view only remembers the place; take() passes it on later.
  if (cameras && !views->empty() && views->back() == this)
    cameras->SetPlayerCameraPos(place.x, place.y, place.z);
}

void FigureView::place(Vector3 position, float yaw) {
  _position = position;
  // At most one turn is added or taken: -10 becomes 350 and 370 becomes 10, while 360 stays.
  _yaw = yaw < 0 ? yaw + 360 : yaw > 360 ? yaw - 360 : yaw;
  _stand->setLocalPosition(_position);
  _stand->setLocalRotation(Quaternion::euler({0, _yaw, 0}));
}

void FigureView::followFinger() {
  const Vector2 way = _dragMoveValueFunction->DragValue();
  if (way == Vector2{}) return;
  constexpr float kMost = 1.5f, kLift = 2, kTurn = 360;  // units and degrees a second
  const auto speed = [kMost](float pixels, int screen) {
    // On a screen of 1000 pixels a drag of 250 gives 1, and from 375 on it stays at 1.5. The
    // step's length makes it a share of a second.
    return std::clamp(pixels * 4 / float(screen), -kMost, kMost) * float(kFixedStep);
  };
  const auto& screen = device().screen();
  Vector3 position = _position;
  if (_useViewPosMove)
    position.y = std::clamp(position.y + kLift * speed(way.y, screen.height()), _lowest, kMost);
  place(position, _useViewRotMove ? _yaw - kTurn * speed(way.x, screen.width()) : _yaw);
}

}  // namespace morva
