// A figure's form: what all who look the same share, whatever they wear and do.
#pragma once
#include <memory>

#include "engine/draw/mesh.h"
#include "gfx/figure/mbac.h"

namespace morva {

class MCMtra;

/// Lengths are the file's units; x grows to the figure's left, and it looks along z.
struct FigureShape {
  struct Part {  // a submesh
    uint8 attribute = 0;
    uint8 texture = 0;  // the figure's n-th
  };
  struct Bone {
    int32 parent = -1;  // always an earlier one
    Matrix4 rest;       // seen from its parent
    Matrix4 fromRest;   // from the figure at rest to the bone
  };

  std::shared_ptr<const Mesh> mesh;  // at rest; its texture coordinates count texels
  std::vector<Part> parts;
  std::vector<Bone> bones;
  bool isSolid = false;

  /// Throws a DataError at a file that doesn't hold what it claims. Any thread may.
  static FigureShape read(ByteView mbac);
  explicit FigureShape(const MCMbac& model);

  /// Sets where each bone of a figure at `place` is; without a motion at rest.
  void pose(const MCMtra* motion, int32 action, float frame, std::span<Matrix4> bones,
            const Matrix4& place = {}) const;

  bool isUsedAlphaTest() const;
  bool isUseAlphaBlend() const;
};

}  // namespace morva
