// Small pictures on a map. One element draws all that are of one kind.
#pragma once
#include "engine/ui/graphic.h"
#include "engine/ui/sprite.h"

namespace morva {

class MapMarks : public Graphic {
 public:
  struct Mark {
    Vector2 place;  // in the area, from the map's top left
    uint32 color = 0xFFFFFFFF;
    uint32 picture = 0;  // of `sprites`; beyond the last one it isn't drawn
  };
  Visible<std::vector<std::shared_ptr<Sprite>>> sprites{this};
  Visible<float> size{this, 12};  // of each, in units of the canvas
  Visible<float> turned{this};    // degrees, with the clock

  /// All of them anew in each frame: begin() with the area's size, add() each, then end().
  void begin(Vector2 area) {
    _count = 0;
    if (!_rect) _rect = rect();
    const Vector2 size = _rect->size();
    _unit = {size.x / area.x, -size.y / area.y};
  }
  /// One that has moved by less than a unit stays where it was painted.
  void add(const Mark& mark) {
    if (_count == _marks.size()) _marks.emplace_back(), _isNew = true;
    Mark& painted = _marks[_count++];
    const Vector2 place = mark.place * _unit, way = place - painted.place;
    const bool isNear = std::abs(way.x) < 1 && std::abs(way.y) < 1;
    if (isNear && mark.color == painted.color && mark.picture == painted.picture) return;
    painted = {place, mark.color, mark.picture};
    _isNew = true;
  }
  void end() {
    _isNew |= _count != _marks.size();
    _marks.resize(_count);
    if (std::exchange(_isNew, false)) object().change();
  }

  void paint(const Painter& painter) override;

  MEMBERS(MapMarks, Graphic, sprites, size)

 private:
  Ref<UIRect> _rect;  // its own
  std::vector<Mark> _marks;
  size_t _count = 0;    // of those, so far in this frame
  bool _isNew = false;  // one is another than in the last frame
  Vector2 _unit;        // of the area, in units of the canvas
};

}  // namespace morva
