// Writes the files of scenes: fields, buildings, things that have no bones.
#pragma once
#include "engine/math/vector.h"
#include "sampleworld/models/picture.h"

namespace morva::sample {

struct SceneModel {
  struct Vertex {
    Vector3 at;
    Vector2 texture;  // 1 is a whole picture; beyond it the picture repeats
  };
  /// Each vertex makes a triangle with the two before it. The first one's front is where it turns
  /// counter-clockwise.
  using Strip = std::vector<Vertex>;
  struct Key {
    float seconds = 0;
    Vector3 at;
  };
  enum class Blend : uint8 { Alpha = 64, Add = 65, Replace = 68 };

  struct Mesh {
    std::vector<Strip> strips;
    size_t picture = 0;
    Vector3 at;
    std::vector<Key> moves;  // in a loop that ends with the last key; none stands still
    Blend blend = Blend::Replace;
    bool bothSides = false;
  };

  std::vector<Picture> pictures;  // square; with holes where less than half opaque
  std::vector<Mesh> meshes;
};

Bytes writeScene(const SceneModel& model);

}  // namespace morva::sample
