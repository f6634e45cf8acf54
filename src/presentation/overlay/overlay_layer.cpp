#include "presentation/overlay/overlay_layer.h"

#include "foundation/camera_manager.h"

namespace morva {
namespace {
constexpr Vector2 kLayerSize{1920, 1080};  // wider on wider screens
}

OverlayView::OverlayView() {
  Ref<CameraManager> cameras;
  if (!CameraManager::TryGetInstance(cameras, true) || !cameras->GetMainCamera()) return;
  _view = cameras->GetMainCamera()->view();
  const float height = kLayerSize.y / 2;
  _half = {height * _view.projection(1, 1) / _view.projection(0, 0), height};
  _hasCamera = true;
}

std::optional<Vector2> OverlayView::at(Vector3 place) const {
  if (!_hasCamera) return {};
  const Vector3 seen = _view.toView.point({-place.x, place.y, place.z});
  if (seen.z <= 0) return {};
  const Vector3 inPicture = _view.projection.point(seen);
  return Vector2{inPicture.x, inPicture.y} * _half;
}

std::optional<Vector2> ToScreen(Vector3 place) { return OverlayView().at(place); }

OverlayLayer& OverlayLayer::create(SceneObject& parent, Order order, Paint paint) {
  auto& object = SceneObject::create("Overlay", &parent);
  auto& canvas = object.add<Canvas>();
  canvas.referenceSize = kLayerSize;
  canvas.order = order;
  auto& layer = object.add<OverlayLayer>();
  layer.touchable = false;
  layer._paint = std::move(paint);
  return layer;
}

}  // namespace morva
