/*
 * Records quads as corners in one list, and as runs that say which of them share texture, clip,
 * blend and shift. Everything added goes through the private extend(), which continues the last
 * run or begins another, and marks the batch as changed.
 */
#include "engine/draw/quad_batch.h"

namespace morva {
namespace {

// Multiplies each of the four channels as parts of 255, rounded to the nearest: 128 by 128 gives
// 64. White returns early, as it changes nothing.
uint32 multiply(uint32 a, uint32 b) {
  if (b == 0xFFFFFFFF) return a;
  uint32 product = 0;
  for (int shift = 0; shift < 32; shift += 8)
    product |= ((a >> shift & 255) * (b >> shift & 255) + 127) / 255 << shift;
  return product;
}

}  // namespace

void QuadBatch::clear() {
  _count = 0;
  _runs.clear();
  _clip.reset();
  _blend = Blend::Alpha;
  _shift = {};
  _changed = true;
}

QuadCorner* QuadBatch::extend(const std::shared_ptr<Texture>& texture, Blend blend, size_t quads) {
  // Only the last run is compared: joining an earlier one would break the order in which quads
  // cover each other.
  if (_runs.empty() || _runs.back().texture != texture || _runs.back().blend != blend ||
      _runs.back().clip != _clip || _runs.back().shift != _shift)
    _runs.push_back({texture, _clip, blend, _shift, uint32(_count / 4), 0});
  _runs.back().count += uint32(quads);
  _changed = true;
  const size_t first = std::exchange(_count, _count + quads * 4);
  // May move the corners, so a pointer from an earlier call must not be used after this one.
  if (_count > _corners.size()) _corners.resize(std::max(_count, _corners.size() * 2));
  return _corners.data() + first;
}

void QuadBatch::addQuad(const std::shared_ptr<Texture>& texture, const Quad& quad) {
  std::copy(quad.begin(), quad.end(), extend(texture, _blend, 1));
}

void QuadBatch::add(const std::shared_ptr<Texture>& texture, const Rect& place, Color tint,
                    const Rect& part) {
  uint32 color = tint.argb();
  Quad quad;
  // The texture's y counts downward, so the bottom corners take part.top(), the larger y.
  quad[0] = {{place.x, place.y}, {part.x, part.top()}, color};
  quad[1] = {{place.x, place.top()}, {part.x, part.y}, color};
  quad[2] = {{place.right(), place.top()}, {part.right(), part.y}, color};
  quad[3] = {{place.right(), place.y}, {part.right(), part.top()}, color};
  addQuad(texture, quad);
}

void QuadBatch::add(const QuadBatch& other, const Transform2& place, Color tint) {
  uint32 color = tint.argb();
  for (const Run& run : other._runs) {
    // Blend comes from the other batch's run, clip and shift from this one. `other` must not be
    // this batch, since extend() may move the runs and corners being read.
    QuadCorner* target = extend(run.texture, run.blend, run.count);
    const QuadCorner* source = &other._corners[size_t(run.first) * 4];
    for (size_t i = 0; i < size_t(run.count) * 4; ++i)
      target[i] = {place * source[i].position, source[i].coords, multiply(source[i].color, color)};
  }
}

}  // namespace morva
