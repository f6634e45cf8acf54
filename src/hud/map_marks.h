// Small pictures on a map. One element draws all that are of one kind.
#pragma once
#include "engine/ui/graphic.h"
#include "engine/ui/sprite.h"

namespace morva {

class MapMarks : public Graphic {
 public:
  struct Mark {
    Vector2 place;  // in cells, from the map's top left
    uint32 color = 0xFFFFFFFF;
    uint32 picture = 0;  // of `sprites`; beyond the last one it isn't drawn
  };
  Visible<std::vector<std::shared_ptr<Sprite>>> sprites{this};
  Visible<float> size{this, 12};        // of each, in units of the canvas
  Visible<float> turned{this};          // degrees, with the clock
  Visible<Vector2> cell{this, {1, 1}};  // as a part of the map

  /// What stands there until told otherwise.
  void show(std::vector<Mark> marks) {
    _marks = std::move(marks);
    object().change();
  }
  /// Who moves, to be called in each frame: `markOf` gives a thing's mark, or none. They stand on
  /// whole units of the canvas, so that it is painted anew only when somebody is seen to move.
  template <std::ranges::sized_range Things>
  void follow(const Things& things, auto markOf) {
    const Vector2 units = rect().size() * *cell, unit{1 / units.x, 1 / units.y};
    const size_t before = _marks.size();
    if (before < things.size()) _marks.resize(things.size());
    bool isNew = false;
    Mark* painted = _marks.data();
    for (const auto& thing : things) {
      std::optional<Mark> mark = markOf(thing);
      if (!mark) continue;
      mark->place = whole(mark->place * units) * unit;
      if (!isSame(*mark, *painted)) *painted = *mark, isNew = true;
      ++painted;
    }
    _marks.resize(size_t(painted - _marks.data()));
    if (isNew || _marks.size() != before) object().change();
  }
  void follow(const std::optional<Mark>& one) { follow(std::span(&one, 1), std::identity()); }
  bool empty() const { return _marks.empty(); }

  void paint(const Painter& painter) override;

  MEMBERS(MapMarks, Graphic, sprites, size)

 private:
  /// Floats beside so large a number have no fractions; faster than to round them.
  static Vector2 whole(Vector2 place) {
    constexpr Vector2 kLarge{3 << 22, 3 << 22};
    return place + kLarge - kLarge;
  }
  static bool isSame(const Mark& a, const Mark& b) {
    return std::bit_cast<uint64>(a.place) == std::bit_cast<uint64>(b.place) && a.color == b.color &&
           a.picture == b.picture;
  }

  std::vector<Mark> _marks;
};

}  // namespace morva
