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
  std::vector<std::shared_ptr<Sprite>> sprites;
  float size = 12;   // of each, in units of the canvas
  float turned = 0;  // degrees, with the clock

  /// All of them anew in each frame: begin() with the area's size, then add() each.
  void begin(Vector2 area) {
    _marks.clear();
    _unit = {rect().size().x / area.x, -rect().size().y / area.y};
  }
  /// To whole units, so that a map on which nothing moves farther than that stays as it was
  /// painted.
  void add(const Mark& mark) {
    const Vector2 place = mark.place * _unit;
    Mark& added = _marks.emplace_back();
    added.place.x = float(toWhole<int32>(place.x));
    added.place.y = float(toWhole<int32>(place.y));
    added.color = mark.color;
    added.picture = mark.picture;
  }

  void paint(const Painter& painter) override;
  void look(Look& look) const override;

  MEMBERS(MapMarks, Graphic, sprites, size)

 private:
  std::vector<Mark> _marks;
  Vector2 _unit;  // of the area, in units of the canvas
};

}  // namespace morva
