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
  void begin() { _marks.clear(); }
  void add(Mark mark);

  void paint(const Painter& painter) override;
  void look(Look& look) const override;

  MEMBERS(MapMarks, Graphic, sprites, size)

 private:
  std::vector<Mark> _marks;
};

}  // namespace morva
