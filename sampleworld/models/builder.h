// Builds scenery out of simple solids. The game lights nothing, so the sun is painted on.
#pragma once
#include <functional>
#include <map>
#include <optional>

#include "sampleworld/models/materials.h"
#include "sampleworld/models/scene_file.h"

namespace morva::sample {

/// Daylight on a surface that faces that way.
Color daylight(Vector3 normal);

class Builder {
 public:
  // How what is added next looks, and where it stands.
  Matrix4 place;
  Stuff stuff = Stuff::Planks;
  Color tint;
  float repeats = 0.5f;  // of the picture, a unit
  bool isLit = true;     // else it is as bright on all sides
  void use(Stuff next, float pictures, Color color = {}) {
    stuff = next, repeats = pictures, tint = color;
  }

  /// Flat, with its corners counter-clockwise seen from the front. The picture stands upright on
  /// it.
  void face(std::span<const Vector3> corners);
  void face(Vector3 corner, Vector3 along, Vector3 up) {
    face(std::array{corner, corner + along, corner + along + up, corner + up});
  }
  /// Shows the whole picture, facing z; as a square of twice this size.
  void sign(Vector3 center, float size);
  void box(Vector3 low, Vector3 high);
  /// Turned on a lathe. For each ring, from the lowest up, its height and its radius.
  void lathe(int sides, std::initializer_list<float> rings);
  /// A lump: a stone, or the leaves of a tree.
  void blob(Vector3 center, Vector3 radii, float roughness, int seed);

  /// What `build` adds moves about `place`. It must be of one stuff.
  void moving(std::vector<SceneModel::Key> moves, const std::function<void()>& build);

  SceneModel& model() { return _model; }

 private:
  struct Corner {
    Vector3 at, normal;
  };
  using Vertex = SceneModel::Vertex;

  SceneModel::Mesh& mesh(size_t vertices);
  size_t picture();
  Vertex vertex(Vector3 at, Vector3 normal, Vector2 texture) const;
  void triangle(const std::array<Corner, 3>& corners);

  SceneModel _model;
  std::map<Stuff, size_t> _pictures;
  /// By stuff and the square of land that it stands on: what is out of sight isn't drawn.
  std::map<std::tuple<Stuff, int, int>, size_t> _meshes;
  std::optional<size_t> _moving;  // the mesh that is being built
  Vector3 _movingScale;
};

/// The file of what `build` adds.
Bytes built(const std::function<void(Builder&)>& build);

}  // namespace morva::sample
