// Writes the files of figures: the model, its motions, and the container of both.
#pragma once
#include "engine/base/bytes.h"
#include "engine/math/matrix.h"

namespace morva::sample {

/// Lengths are in the world's units. Figures face +z, with their left side at +x.
struct FigureModel {
  struct Bone {
    int parent = -1;  // always an earlier one
    Vector3 at;       // seen from its parent
  };
  struct Vertex {
    Vector3 at;  // of the whole figure at rest
    int bone = 0;
  };
  struct Corner {
    int vertex = 0;
    Vector2 texel;  // 0 to 255 from the picture's top left
  };
  struct Face {
    std::array<Corner, 3> corners;
    uint8 attribute = 0;  // 1 cuts the transparent colour out
  };

  std::vector<Bone> bones;
  std::vector<Vertex> vertices;
  std::vector<Face> faces;

  Vector3 boneAt(int bone) const;  // of the whole figure at rest
};

struct FigureMotion {
  struct Key {
    int frame = 0;
    Quaternion turn;
    Vector3 move;
    Vector3 size{1, 1, 1};
  };
  struct Action {
    int frames = 1;
    std::map<int, std::vector<Key>> bones;  // the others rest
  };

  int bones = 0;
  std::vector<Action> actions;
};

/// How many of a file's units make one of the world's.
inline constexpr float kPersonUnits = 4096, kFigureUnits = 64;

Bytes writeMbac(const FigureModel& model, float units);
Bytes writeMtra(const FigureMotion& motion, float units);
Bytes writeFigureFile(ByteView bitmap, ByteView mbac, ByteView mtra);

}  // namespace morva::sample
