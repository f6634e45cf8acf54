/*
 * Turns places in the world into points on a 1080 units high canvas, and builds the canvases
 * painted on. An OverlayView takes the camera's view once, when it is made, so one view can serve
 * many points in a frame; without a main camera it yields no points.
 */
#include "presentation/overlay/overlay_layer.h"

#include "engine/object/existing.h"
#include "engine/ui/atlas.h"
#include "gfx/camera_manager.h"

namespace morva {
namespace {
constexpr Vector2 kLayerSize{1920, 1080};  // wider on wider screens
}

OverlayView::OverlayView() {
  auto cameras = existing<CameraManager>();
  if (!cameras || !cameras->GetMainCamera()) return;
  _view = cameras->GetMainCamera()->view();
  const float height = kLayerSize.y / 2;
  // The ratio of the two projection entries is the picture's width to its height: at 16:9, 540
  // becomes 960.
  _half = {height * _view.projection(1, 1) / _view.projection(0, 0), height};
  _hasCamera = true;
}

std::optional<Vector2> OverlayView::at(Vector3 place) const {
  if (!_hasCamera) return {};
  const Vector3 seen = _view.toView.point({-place.x, place.y, place.z});
  // Tested before projecting, since a point behind the camera would otherwise land mirrored in the
  // picture.
  if (seen.z <= 0) return {};
  const Vector3 inPicture = _view.projection.point(seen);
  return Vector2{inPicture.x, inPicture.y} * _half;
}

std::optional<Vector2> ToScreen(Vector3 place) { return OverlayView().at(place); }

SceneObject& OverlayLayer::createCanvas(SceneObject& parent, Order order) {
  auto& object = SceneObject::create("Overlay", &parent);
  auto& canvas = object.add<Canvas>();
  canvas.referenceSize = kLayerSize;
  canvas.order = order;
  return object;
}

OverlayLayer& OverlayLayer::create(SceneObject& parent, Order order, Paint paint) {
  auto& layer = createCanvas(parent, order).add<OverlayLayer>();
  layer.touchable = false;
  layer._paint = std::move(paint);
  return layer;
}

void paintRect(const Painter& painter, const Rect& place, Color color) {
  const auto& [texture, part, strip] = atlas().white();
  const Vector2 corners[] = {
      {place.x, place.y},
      {place.x, place.top()},
      {place.right(), place.top()},
      {place.right(), place.y},
  };
  Quad quad;
  // The four corners share one texture point, so the colour stays even.
  for (size_t i = 0; i < 4; ++i)
    quad[i] = {painter.place * corners[i], part.center(), painter.faded(color).argb()};
  painter.batch.addQuad(texture, quad);
}

}  // namespace morva
