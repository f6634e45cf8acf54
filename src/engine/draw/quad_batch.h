// Flat rectangles for texts and controls, in batches that cost few draw calls.
#pragma once
#include <array>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/types.h"
#include "engine/draw/device_copy.h"
#include "engine/math/color.h"
#include "engine/math/matrix.h"

namespace morva {

class Texture;

struct QuadCorner {
  Vector2 position;  // y up
  Vector2 coords;    // of the texture, counted from its top left
  uint32 color;      // 0xAARRGGBB, multiplied with the texture's
};
/// Bottom left, top left, top right, bottom right.
using Quad = std::array<QuadCorner, 4>;

/// Where recorded quads go: turned, scaled and moved in their plane.
struct Transform2 {
  Vector2 x{1, 0}, y{0, 1}, move;  // what becomes of (1, 0), of (0, 1), and of the origin
  constexpr Vector2 operator*(Vector2 p) const { return x * p.x + y * p.y + move; }
  friend constexpr Transform2 operator*(const Transform2& a, const Transform2& b) {
    return {a.x * b.x.x + a.y * b.x.y, a.x * b.y.x + a.y * b.y.y, a * b.move};
  }
};

/// Quads in the order in which they cover each other. Neighbours that share texture and clip become
/// one draw call: put glyphs and icons into common textures. A batch that doesn't change costs
/// nothing but its calls; clear() keeps the memory.
class QuadBatch {
 public:
  enum class Blend {
    Alpha,
    Premultiplied,  // for render textures: their colors already hold their alpha
    Add,
    Opaque  // replaces what is there, whatever the picture's alpha
  };

  void clear();
  bool empty() const { return _count == 0; }

  /// What follows is visible only inside this rectangle of the batch's own space; none: everywhere.
  void clip(const std::optional<Rect>& area) { _clip = area; }
  void blend(Blend blend) { _blend = blend; }
  /// What follows shows its textures in other colors: the hue turned by a part of the circle, more
  /// saturation and value (-1: none, 1: twice as much). 0 changes nothing, and greys stay grey.
  void shift(Vector3 hueSaturationValue) { _shift = hueSaturationValue; }

  /// A quad without a texture is plain color.
  void addQuad(const std::shared_ptr<Texture>& texture, const Quad& quad);
  /// Room for so many quads of one texture, four corners each, for the caller to fill at once.
  QuadCorner* extend(const std::shared_ptr<Texture>& texture, size_t quads) {
    return extend(texture, _blend, quads);
  }
  /// `part` is the shown piece of the texture, from 0 to 1, its y counted from the top.
  void add(const std::shared_ptr<Texture>& texture, const Rect& place, Color tint = {},
           const Rect& part = {0, 0, 1, 1});
  /// All that `other` holds, tinted and somewhere else: texts are laid out once and then only
  /// placed. The clip is this batch's; `other` must not have one.
  void add(const QuadBatch& other, const Transform2& place, Color tint = {});

  /// Quads that one draw call can draw.
  struct Run {
    std::shared_ptr<Texture> texture;
    std::optional<Rect> clip;
    Blend blend;
    Vector3 shift;
    uint32 first, count;  // quads
  };
  const std::vector<Run>& runs() const { return _runs; }
  std::span<const QuadCorner> corners() const { return {_corners.data(), _count}; }

 private:
  friend class GlCopies;
  QuadCorner* extend(const std::shared_ptr<Texture>& texture, Blend blend, size_t quads);

  std::vector<QuadCorner> _corners;  // four a quad, and then what is left of larger batches
  size_t _count = 0;
  std::vector<Run> _runs;
  std::optional<Rect> _clip;
  Blend _blend = Blend::Alpha;
  Vector3 _shift;
  mutable bool _changed = true;  // since the device took it
  mutable std::unique_ptr<DeviceCopy> _onDevice;
};

}  // namespace morva
