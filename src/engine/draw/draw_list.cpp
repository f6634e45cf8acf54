/*
 * Gathers what one view shows and gives it to a device in sorted order. begin takes the view and
 * empties the list; adding and casting then append entries, each with a ball for its place and
 * size and a small key to sort by; draw sorts the keys and follows them to the entries. Entries
 * hold plain pointers to meshes, materials, batches and cast matrices, which must therefore last
 * until draw is done.
 */
#include "engine/draw/draw_list.h"

#include <bit>

#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/draw/quad_batch.h"

namespace morva {
namespace {

/// The largest factor by which the matrix lengthens anything along its axes, squared.
float squaredStretch(const Matrix4& matrix) {
  // Each group of three is where one axis ends up. A scale of (1, 2, 3) gives 9; whoever needs a
  // length takes the root.
  const auto& m = matrix.m;
  return std::max({dot(Vector3{m[0], m[1], m[2]}, {m[0], m[1], m[2]}),
                   dot(Vector3{m[4], m[5], m[6]}, {m[4], m[5], m[6]}),
                   dot(Vector3{m[8], m[9], m[10]}, {m[8], m[9], m[10]})});
}

/// Sorts by queue, then by falling distance.
uint64 orderOf(int32 queue, float distance) {
  uint32 upwards = std::bit_cast<uint32>(distance);
  // Makes float bits sort as unsigned numbers. Positive ones already rise and only move above the
  // negative ones; negative ones run backwards and are inverted. So 1.0 goes from 0x3F800000 to
  // 0xBF800000, and -1.0 from 0xBF800000 to 0x407FFFFF.
  upwards = upwards & 0x80000000 ? ~upwards : upwards | 0x80000000;
  // The queue fills the upper half and so outweighs any distance. Flipping its sign bit puts queue
  // -1 (0x7FFFFFFF) before queue 0 (0x80000000). The distance is inverted, so that the farther of
  // two comes first.
  return uint64(uint32(queue) ^ 0x80000000) << 32 | uint32(~upwards);
}

}  // namespace

void DrawList::begin(const View& view, bool orthographic) {
  _view = view;
  _orthographic = orthographic;
  _eye = view.toView.inverse().point({});
  Matrix4 toClip = view.projection * view.toView;
  for (int wall = 0; wall < 6; ++wall) {
    float side = wall & 1 ? -1.f : 1.f;
    float part[4];
    // A point is in the picture while x, y and z lie between -w and w. Walls 0 and 1 are thus w +
    // x and w - x, 2 and 3 the same for y, 4 and 5 for z.
    for (int i = 0; i < 4; ++i) part[i] = toClip(3, i) + side * toClip(wall / 2, i);
    float size = length(Vector3{part[0], part[1], part[2]});
    // Divided by the length of its normal, a wall gives distances in world units, which visible
    // can compare with a radius.
    _walls[size_t(wall)] = {part[0] / size, part[1] / size, part[2] / size, part[3] / size};
  }
  _bones.clear();
  _entries.clear();
  _keys.clear();
}

bool DrawList::visible(const Ball& ball) const {
  // Refuses a ball only when it lies wholly behind one wall. One outside near a corner may still
  // pass, which costs a needless draw but loses nothing.
  return std::all_of(_walls.begin(), _walls.end(), [&](const Vector4& wall) {
    return dot({wall.x, wall.y, wall.z}, ball.center) + wall.w >= -ball.radius;
  });
}

void DrawList::add(const Entry& entry, int32 queue) {
  Vector3 center = entry.ball.center;
  // An orthographic view sorts by depth, a perspective one by the squared distance from the eye.
  // The square keeps the same order without a root, and one list never mixes the two.
  float distance = _orthographic ? _view.toView.point(center).z : dot(center - _eye, center - _eye);
  _keys.push_back({orderOf(queue, distance), uint32(_entries.size())});
  _entries.push_back(entry);
}

void DrawList::add(const Mesh& mesh, std::span<const std::shared_ptr<Material>> materials,
                   const Matrix4& place, int32 firstBone, const Ball& ball) {
  // Submeshes without a material, and materials beyond the last submesh, are passed over.
  size_t count = std::min(mesh.submeshes(), materials.size());
  for (size_t i = 0; i < count; ++i) {
    const Material* material = materials[i].get();
    if (!material) continue;
    DrawItem item{&mesh, uint32(i), material, place, firstBone};
    add({.item = item, .layer = _layer, .ball = ball}, material->queue);
  }
}

void DrawList::add(const Mesh& mesh, std::span<const std::shared_ptr<Material>> materials,
                   const Matrix4& place) {
  const Ball ball = around(mesh.bounds(), place);
  if (visible(ball)) add(mesh, materials, place, -1, ball);
}

// Half the box's diagonal is the radius: 2 by 2 by 1 has a diagonal of 3, so 1.5, and 3 where the
// place stretches by 2.
DrawList::Ball DrawList::around(const Bounds& bounds, const Matrix4& place) {
  return {place.point(bounds.center()),
          length(bounds.size()) / 2 * std::sqrt(squaredStretch(place))};
}

DrawList::Ball DrawList::around(const Mesh& mesh, std::span<const Matrix4> bones) {
  if (mesh.reaches().empty()) return {};
  const auto& first = mesh.reaches()[0];
  const Vector3 start = bones[first.bone].point(first.middle);
  Bounds middles{start, start};
  float farthest = 0;  // squared, from its middle
  // The box holds the posed middles alone; the largest stretched reach of a bone is added to its
  // half diagonal afterwards, so that the ball also holds what lies around each middle.
  for (const auto& [bone, middle, radius] : mesh.reaches()) {
    middles.include(bones[bone].point(middle));
    farthest = std::max(farthest, radius * radius * squaredStretch(bones[bone]));
  }
  return {middles.center(), length(middles.size()) / 2 + std::sqrt(farthest)};
}

bool DrawList::sees(const Mesh& mesh, const Matrix4& place) const {
  Ball ball = around(mesh.bounds(), place);
  ball.radius *= 2;  // a pose reaches a little farther than the shape at rest
  return visible(ball);
}

void DrawList::addSkinned(const Mesh& mesh, std::span<const std::shared_ptr<Material>> materials,
                          std::span<const Matrix4> bones) {
  // Checked before around, which looks up bones by the numbers that the mesh stores.
  if (!mesh.skinned() || bones.size() < mesh.data().bindPoses.size())
    throw std::invalid_argument("a skinned mesh without all of its bones");
  const Ball ball = around(mesh, bones);
  if (!visible(ball)) return;
  // The count is taken before the bones are appended: with 30 there already, this mesh's first is
  // 30. The other way round it would point behind them.
  add(mesh, materials, bones[0], int32(_bones.size()), ball);
  _bones.insert(_bones.end(), bones.begin(), bones.end());
}

void DrawList::add(const QuadBatch& batch, const Matrix4& place, int32 queue) {
  if (batch.empty()) return;
  // A batch isn't tested against the walls; it sorts by its origin alone.
  Ball middle{place.point({}), 0};
  add({.item = {.place = place}, .batch = &batch, .layer = _layer, .ball = middle}, queue);
}

void DrawList::cast(const Material& material, const Matrix4& cast, uint32 layers) {
  Vector3 center = cast.inverse().point({0.5f, 0.5f, 0.5f});
  // Half the diagonal of the box in the world: 3 for one of 4 by 4 by 2.
  float radius = length(cast.inverse().direction({1, 1, 1})) / 2;
  // The count is fixed beforehand because add appends to the same entries, and each entry is
  // copied because that may move them in memory. Batches and earlier casts take no cast.
  for (size_t i = 0, count = _entries.size(); i < count; ++i) {
    Entry entry = _entries[i];
    if (!(entry.layer & layers) || entry.batch || entry.item.cast ||
        length(entry.ball.center - center) > entry.ball.radius + radius)
      continue;
    entry.item.material = &material;
    entry.item.cast = &cast;
    add(entry, material.queue);
  }
}

void DrawList::draw(Device& device) {
  std::sort(_keys.begin(), _keys.end(), [](const Key& a, const Key& b) {
    // Equal keys keep the order in which they were added. A cast shares its surface's ball and so
    // its distance; in the same queue it therefore still comes after the surface.
    return a.order != b.order ? a.order < b.order : a.entry < b.entry;
  });
  device.begin(_view, _bones);
  for (const Key& key : _keys) {
    const Entry& entry = _entries[key.entry];
    if (entry.batch)
      device.draw(*entry.batch, entry.item.place);
    else
      device.draw(entry.item);
  }
}

}  // namespace morva
