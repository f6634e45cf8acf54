// Small pictures on a map. One element draws all that are of one kind.
#pragma once
#include <span>

#include "engine/ui/graphic.h"
#include "engine/ui/sprite.h"

namespace morva {

class MapMarks : public Graphic {
 public:
  /// By the marks' looks. Where there is one for all, the look is only a colour.
  Visible<std::vector<std::shared_ptr<Sprite>>> sprites{this};
  Visible<std::vector<uint32>> colors{this};  // by the looks, too; else white
  Visible<float> size{this, 12};              // of each, in units of the canvas
  Visible<float> turned{this};                // degrees, with the clock
  Visible<Vector2> cell{this, {1, 1}};        // as a part of the map

  /// Where they are now: cells from the map's top left. While nobody has moved by a unit of the
  /// canvas, all stay as they were painted. Without looks they have the first one.
  void show(std::span<const Vector2> places, std::span<const uint8> looks = {});
  bool empty() const { return _places.empty(); }

  void paint(const Painter& painter) override;

  MEMBERS(MapMarks, Graphic, sprites, size)

 private:
  bool isSeenToMove(std::span<const Vector2> places) const;

  std::vector<Vector2> _places;
  std::vector<uint8> _looks;  // as many, or none
};

}  // namespace morva
