// Small pictures on a map. One element draws all that are of one kind.
#pragma once
#include "engine/ui/graphic.h"
#include "engine/ui/sprite.h"

namespace morva {

class MapMarks : public Graphic {
 public:
  struct Mark {
    Vector2 place;  // a part of the map, from its top left
    uint32 color = 0xFFFFFFFF;
    size_t picture = 0;  // of `sprites`; beyond the last one it isn't drawn
  };
  std::vector<std::shared_ptr<Sprite>> sprites;
  float size = 12;   // of each, in units of the canvas
  float turned = 0;  // degrees, with the clock

  /// All of them anew in each frame: begin(), then add() each.
  void begin() { _marks.clear(), _whole = rect().size(); }
  /// To whole units, so that a map on which nothing moves farther than that stays as it was
  /// painted.
  void add(Mark mark) {
    mark.place = {std::trunc(mark.place.x * _whole.x), -std::trunc(mark.place.y * _whole.y)};
    _marks.push_back(mark);
  }

  void paint(const Painter& painter) override;
  void look(Look& look) const override;

  MEMBERS(MapMarks, Graphic, sprites, size)

 private:
  std::vector<Mark> _marks;
  Vector2 _whole;  // the map's size
};

}  // namespace morva
