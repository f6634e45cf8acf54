// Writes the files of scenes: fields, buildings, things that have no bones.
#pragma once
#include "engine/math/matrix.h"
#include "sampleworld/models/picture.h"

namespace morva::sample {

struct SceneModel {
  struct Vertex {
    Vector3 at;
    Vector2 texture;  // 1 is a whole picture; beyond it the picture repeats
    Color color;      // multiplied with the picture: light and shade
    size_t part = 0;  // of a soft mesh
  };
  struct Key {
    float seconds = 0;
    Vector3 at;
    Quaternion turn;
  };
  enum class Blend : uint8 { Alpha = 64, Add = 65, Replace = 68 };

  struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<uint16> triangles;  // three vertices each, counter-clockwise seen from the front
    size_t picture = 0;
    std::optional<size_t> detail;  // a second picture that the first is multiplied with
    float detailRepeats = 1;       // while the first picture lies there once
    Vector3 at;
    std::vector<Key> moves;  // from `at`, in a loop that ends with the last key; none stands still
    /// Of a soft mesh: how each part moves by itself.
    std::vector<std::vector<Key>> parts;
    Blend blend = Blend::Replace;
    bool bothSides = false;
  };

  std::vector<Picture> pictures;  // square; with holes where less than half opaque
  std::vector<Mesh> meshes;
};

Bytes writeScene(const SceneModel& model);

}  // namespace morva::sample
