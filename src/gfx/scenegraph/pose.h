// How one shown copy of a world stands at a moment of its own clock.
#pragma once
#include "gfx/scenegraph/world.h"

namespace morva::m3g {

class Pose {
 public:
  /// As the file has it, before any animation.
  explicit Pose(std::shared_ptr<const World> world);

  /// The same time always gives the same pose. Whoever plays a model says how fast time runs.
  void animate(int32 time);

  const World& world() const { return *_world; }
  /// From a bone to its skin's mesh; from the root to what the world stands in; from any other node
  /// to the root.
  const Matrix4& matrix(int node) const { return _matrices[size_t(node)]; }
  Vector2 scroll(int texture) const { return _scrolls[size_t(texture)]; }
  Color ambient(int tint) const { return _colors[size_t(tint)].ambient; }
  Color emissive(int tint) const { return _colors[size_t(tint)].emissive; }

 private:
  struct Colors {
    Color ambient, emissive;
  };
  template <class Transforms>
  void place(Transforms transformOf);

  std::shared_ptr<const World> _world;
  std::vector<Matrix4> _matrices;
  std::vector<Vector2> _scrolls;
  std::vector<Colors> _colors;
  bool _moves = false;  // else every time looks the same
};

}  // namespace morva::m3g
