// What stands over the world and below all menus: numbers, names, bubbles. Each layer has a canvas
// of its own, on which many small things are painted anew in each frame that moves them; no menu is
// laid out for it.
#pragma once
#include <functional>
#include <optional>

#include "engine/ui/canvas.h"

namespace morva {

/// From the world to the layers, as the field's camera sees it now.
class OverlayView {
 public:
  OverlayView();
  /// Of a place of the game's, in units of a layer from its middle; none behind the camera.
  std::optional<Vector2> at(Vector3 place) const;

 private:
  View _view;
  Vector2 _half;  // of the layer's size
  bool _hasCamera = false;
};
/// For single points.
std::optional<Vector2> ToScreen(Vector3 place);

class OverlayLayer : public Graphic {
 public:
  /// From the lowest up.
  enum Order : int32 { NAME_PLATES = -30, SPEECH_BUBBLES = -20, NUMBERS = -10 };
  using Paint = std::function<void(const Painter& painter, const OverlayView& view)>;
  static OverlayLayer& create(SceneObject& parent, Order order, Paint paint);
  /// For what moves seldom and is made of usual elements.
  static SceneObject& createCanvas(SceneObject& parent, Order order);

  /// Something moved since the last frame.
  void changed() { object().change(); }

  void paint(const Painter& painter) override { _paint(painter, OverlayView()); }

  MEMBERS(OverlayLayer, Graphic)

 private:
  Paint _paint = [](auto&, auto&) {};
};

/// A plain rectangle, in units of the layer.
void paintRect(const Painter& painter, const Rect& place, Color color);

}  // namespace morva
