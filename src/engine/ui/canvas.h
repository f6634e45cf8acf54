// A menu, a window or another sheet of the UI.
#pragma once
#include "engine/draw/drawable.h"
#include "engine/draw/quad_batch.h"
#include "engine/ui/graphic.h"
#include "engine/ui/ui_camera.h"  // IWYU pragma: keep

namespace morva {

/// Covers the screen. Its world is the screen: one unit of the scene is one pixel, y up, and the
/// canvas is scaled so that it is as large as its reference. A canvas below another one is part of
/// that one.
class Canvas : public Drawable {
 public:
  Visible<Vector2> referenceSize{this, {1920, 1080}};
  Visible<float> matchHeight{this, 1};  // 1: as high as the reference; 0: as wide; or between
  /// Canvases cover each other by layer, then by order, then as they came.
  int32 sortingLayer = 0, order = 0;

  /// The queue of models on the menus' layer that stand in front of this canvas, and behind the
  /// next. It may change with each frame.
  int32 queueInFront() const;
  /// Pixels of one unit.
  float scale() const { return _scale; }
  bool isPart() const;
  /// Follows the screen and the fields above. Happens before it is painted anyway.
  void fitScreen();
  /// Fits the screen, and lays out and paints what changed.
  void update();

  /// The topmost graphic that takes touches there; none where there is none.
  Graphic* hit(Vector2 screen) const;

  void draw(DrawList& list) override;
  void onCreate() override;
  void onDisable() override;

  MEMBERS(Canvas, Drawable, referenceSize, matchHeight, sortingLayer, order)

 private:
  friend void updateCanvases();
  void paint();

  float _scale = 1;
  struct Surroundings {
    Vector2 screen;
    uint32 atlasAge = 0;
    friend bool operator==(const Surroundings&, const Surroundings&) = default;
  } _painted;  // in which it was
  QuadBatch _behindModels, _batch;
  uint32 _sequence = 0;
  int32 _place = 0;  // among all canvases, from the bottom
};

/// An element that is drawn, with all below it, behind the models on the menus' layer.
class BehindModels : public UIPart {
  MEMBERS(BehindModels, UIPart)
};

/// Brings all canvases up to date, and sorts them.
void updateCanvases();
/// The canvases in the order in which they are drawn.
const std::vector<Ref<Canvas>>& canvases();
/// The one that an element belongs to; none outside of canvases.
Ref<Canvas> canvasOf(const SceneObject& object);

}  // namespace morva
