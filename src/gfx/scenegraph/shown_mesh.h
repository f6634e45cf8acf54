// One mesh of a shown model, with materials of its own.
#pragma once
#include <optional>

#include "engine/draw/draw_list.h"
#include "gfx/scenegraph/pose.h"

namespace morva::m3g {

/// What a shown model's owner wants of all its meshes.
struct Look {
  Color base;
  std::optional<Color> ambient, emission;  // in place of what the file says
  Blend blend = Blend::NONE;
  DepthWrite depthWrite = DepthWrite::DEPTH_NONE;
  bool coverageAlpha = false;
  bool isFogged = true;          // where its kind is
  bool updatesOffScreen = true;  // else skins are posed only where their shape at rest is seen
};

class ShownMesh {
 public:
  ShownMesh() = default;
  ShownMesh(const World& world, int node);
  ShownMesh(const ShownMesh& other) { *this = other; }
  ShownMesh& operator=(const ShownMesh& other);
  ShownMesh(ShownMesh&&) = default;
  ShownMesh& operator=(ShownMesh&&) = default;

  const Mesh& mesh() const { return *_mesh; }
  /// The length of its box's diagonal.
  float size() const { return length(_mesh->bounds().size()); }
  /// Gives each material a queue of its own, from `first` on; returns the next free one.
  int32 OverrideRenderQueue(int32 first, const World& world);
  /// Bones follow these matrices from now on, instead of the file's motion.
  void followFigure(std::span<const Matrix4> figureBones);

  void draw(DrawList& list, const Matrix4& place, const Pose& pose, const Look& look);

 private:
  void update(size_t part, const Pose& pose, const Look& look);
  const Shape& shape(const World& world) const {
    return world.shapes[size_t(world.nodes[size_t(_node)].shape)];
  }

  int _node = -1;
  std::shared_ptr<const Mesh> _mesh;
  std::vector<std::shared_ptr<Material>> _materials;  // of the submeshes
  std::vector<size_t> _order;                         // in which they are drawn
  bool _glowHidesNothing = false;                     // what adds its light writes no depth
  std::vector<Matrix4> _figureBones;                  // with them, neither does it
};

}  // namespace morva::m3g
