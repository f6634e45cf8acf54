// Shapes figures out of lofts, and paints their one texture.
#pragma once
#include "sampleworld/models/figure_file.h"
#include "sampleworld/models/picture.h"

namespace morva::sample {

/// A skin over cross-sections: a limb, a skirt, a lock of hair.
struct Loft {
  struct Ring {
    Vector3 at;
    float side = 0;             // half its width
    float front = 0, back = 0;  // how far it reaches before and behind `at`
    int bone = 0;
    int leftBone = -1;  // another one for what lies at x > 0
  };

  std::vector<Ring> rings;
  int sides = 8;
  bool isBox = false;  // four flat sides, square to each other, instead of a round skin
  Vector3 axis{0, 1, 0}, front{0, 0, 1};  // rings lie across the axis
  float frontShare = .5f;                 // of the texture's width for the front half
  bool mirrored = false;                  // the texture runs the other way around
};

/// The same at the body's other side.
Loft mirrored(Loft loft, std::span<const int> otherBones);

/// A place on a loft's skin.
struct Spot {
  float around = 0;  // 0 in front, 1 or -1 behind, positive towards x
  float along = 0;   // from 0 at the first ring to 1 at the last
  Vector3 at, normal;
};
using Paint = std::function<Color(const Spot&)>;

class Sculpture {
 public:
  explicit Sculpture(std::vector<FigureModel::Bone> bones, int textureSize = 256);

  /// Adds the loft, with a piece of the texture around it.
  void add(const Loft& loft, const Rect& texels);
  /// Paints that piece, as it lies on the loft.
  void paint(const Loft& loft, const Rect& texels, const Paint& paint);
  void addPainted(const Loft& loft, const Rect& texels, const Paint& color) {
    add(loft, texels), paint(loft, texels, color);
  }

  const FigureModel& model() const { return _model; }
  const Picture& texture() const { return _texture; }

 private:
  FigureModel _model;
  Picture _texture;
};

/// The file of a figure of that shape, which moves so.
Bytes writeFigureFile(const Sculpture& shape, const FigureMotion& motion);

/// A colour with light from above. Shadows are the colour times `shadow`.
Color lit(Color color, const Spot& spot, Color shadow = {.68f, .62f, .78f});
/// The same colour all over.
inline Paint plain(Color color) {
  return [=](const Spot& spot) { return lit(color, spot); };
}

}  // namespace morva::sample
