// What one camera's picture consists of, in the order in which it is drawn.
#pragma once
#include <vector>

#include "engine/draw/device.h"

namespace morva {

struct Bounds;

/// Lower queues first; inside a queue back to front by the middle of each item; then as added.
class DrawList {
 public:
  /// Forgets the last picture, and keeps its memory.
  void begin(const View& view, bool orthographic);
  /// All that is added from now on lies on this layer.
  void setLayer(int layer) { _layer = uint32(1) << (layer & 31); }

  /// All submeshes, each with its own material. Whatever the view can't see is left out.
  void add(const Mesh& mesh, std::span<const std::shared_ptr<Material>> materials,
           const Matrix4& place);
  /// Whether the view may see a skinned mesh that stands here and keeps near its shape at rest.
  /// Saves posing it.
  bool sees(const Mesh& mesh, const Matrix4& place) const;
  /// `bones` take the vertices to the world, one for each of the mesh's bind poses. What the view
  /// can't see in this pose is left out.
  void addSkinned(const Mesh& mesh, std::span<const std::shared_ptr<Material>> materials,
                  std::span<const Matrix4> bones);
  void add(const QuadBatch& batch, const Matrix4& place, int32 queue);
  /// Casts the material's texture onto all of these layers that was added so far and lies in the
  /// box that `cast` takes to 0..1.
  void cast(const Material& material, const Matrix4& cast, uint32 layers);

  void draw(Device& device);

 private:
  struct Ball {
    Vector3 center;
    float radius;
  };
  struct Entry {
    DrawItem item;
    const QuadBatch* batch = nullptr;  // instead of the item's mesh
    uint32 layer = 0;
    Ball ball;
  };
  struct Key {
    uint64 order;
    uint32 entry;
  };

  void add(const Mesh& mesh, std::span<const std::shared_ptr<Material>> materials,
           const Matrix4& place, int32 firstBone, const Ball& ball);
  void add(const Entry& entry, int32 queue);
  bool visible(const Ball& ball) const;
  static Ball around(const Bounds& bounds, const Matrix4& place);
  static Ball around(const Mesh& mesh, std::span<const Matrix4> bones);

  View _view;
  bool _orthographic = false;
  std::array<Vector4, 6> _walls;  // of what is seen; inside, their distance is positive
  Vector3 _eye;
  uint32 _layer = 1;
  std::vector<Matrix4> _bones;
  std::vector<Entry> _entries;
  std::vector<Key> _keys;
};

}  // namespace morva
