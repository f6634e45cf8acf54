// A figure's file: points that belong to bones, triangles in groups, and the bones at rest.
#pragma once
#include <array>

#include "engine/base/bytes.h"
#include "engine/math/matrix.h"

namespace morva {

/// Lengths are whole model units; rotations are stored with 4096 as 1.
struct MCMbac {
  struct Vertex {
    int16 x = 0, y = 0, z = 0;  // seen from its bone
    uint16 bone = 0;
  };
  struct Corner {
    uint16 vertex = 0;
    uint8 u = 0, v = 0;  // texels from the picture's top left
  };
  struct Face {
    std::array<Corner, 3> corners;
    uint8 attribute = 0;  // bit 0: cut-out, bits 1 and 2: blending
  };
  struct Bone {
    int32 parent = -1;  // always an earlier bone; negative for a root
    Matrix4 rest;       // seen from its parent
  };

  bool isSolid = false;  // moves even without a texture
  std::vector<Vertex> vertices;
  std::vector<Face> faces;
  std::vector<size_t> materials;  // how many faces each has; they follow one another
  std::vector<Bone> bones;
};

/// Throws a DataError at a file that doesn't hold what it claims.
MCMbac readMbac(ByteView file);

/// Twelve numbers, three rows of a matrix. Bones and fixed poses are stored so.
Matrix4 readBoneMatrix(ByteReader& reader);

}  // namespace morva
