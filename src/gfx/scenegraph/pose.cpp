/*
 * Computes node matrices, texture scrolls and tint colors for one copy of a world. The constructor
 * fills them from the values at rest; animate fills them again from the tracks at a given time. It
 * starts from the rest values again on each call, so nothing builds up from one call to the next.
 * Nodes and textures share one path, place, which differs just in where it gets a record's
 * transform.
 */
#include "gfx/scenegraph/pose.h"

#include <algorithm>

namespace morva::m3g {
namespace {

Transform transformAt(const Transform& rest, const std::vector<AnimationTrack>& tracks,
                      const World& world, int32 time) {
  Transform result = rest;
  auto& [position, rotation, scale] = result.placement;
  // All zeros rather than no turn, so that the first track's value isn't mixed with an identity.
  Quaternion turn{0, 0, 0, 0};
  bool turns = false;
  for (const auto& [place, weight, property] : tracks) {
    // The index isn't checked here: tracks must already name a sequence that has key frames.
    const auto& sequence = world.sequences[size_t(place)];
    auto [x, y, z, w] = sequence.at(time);
    Vector3 value = Vector3{x, y, z} * weight;
    // Of several translation or scale tracks the last one wins; orientation tracks are added up
    // instead.
    if (property == Property::TRANSLATION) position = value;
    if (property == Property::SCALE)
      scale = sequence.components == 1 ? Vector3{value.x, value.x, value.x} : value;
    if (property == Property::ORIENTATION && weight != 0) {
      turn = Quaternion{turn.x + value.x, turn.y + value.y, turn.z + value.z, turn.w + w * weight}
                 .normalized();
      turns = true;
    }
  }
  if (turns) rotation = turn;
  return result;
}

// Weighted tracks are summed and replace the color at rest, with an alpha of 1. Tracks of weight 0
// don't count, so if there are no others the color at rest stays.
Color colorAt(Color rest, Property property, const Tint& tint, const World& world, int32 time) {
  Vector3 sum;
  bool changes = false;
  for (const auto& track : tint.tracks) {
    if (track.property != property || track.weight == 0) continue;
    Vector4 value = world.sequences[size_t(track.sequence)].at(time);
    sum += Vector3{value.x, value.y, value.z} * track.weight;
    changes = true;
  }
  auto part = [](float value) { return std::clamp(value, 0.f, 1.f); };
  return changes ? Color{part(sum.x), part(sum.y), part(sum.z), 1} : rest;
}

bool hasTracks(const auto& records) {
  return std::any_of(records.begin(), records.end(),
                     [](const auto& record) { return !record.tracks.empty(); });
}

}  // namespace

Pose::Pose(std::shared_ptr<const World> world)
    : _world(std::move(world)),
      _matrices(_world->nodes.size()),
      _scrolls(_world->textures.size()),
      _moves(hasTracks(_world->nodes) || hasTracks(_world->textures) || hasTracks(_world->tints)) {
  place([](const auto& record) { return record.transform; });
  for (const Tint& tint : _world->tints) _colors.push_back({tint.ambient, tint.emissive});
}

void Pose::animate(int32 time) {
  // Without tracks, what the constructor computed stays valid.
  if (!_moves) return;
  place([&](const auto& record) {
    return transformAt(record.transform, record.tracks, *_world, time);
  });
  for (size_t i = 0; i < _colors.size(); ++i) {
    const Tint& tint = _world->tints[i];
    _colors[i] = {colorAt(tint.ambient, Property::AMBIENT_COLOR, tint, *_world, time),
                  colorAt(tint.emissive, Property::EMISSIVE_COLOR, tint, *_world, time)};
  }
}

template <class Transforms>
void Pose::place(Transforms transformOf) {
  const auto& nodes = _world->nodes;
  // Counting down means that a parent's matrix is finished before its children multiply by it.
  for (size_t i = nodes.size(); i-- > 0;) {  // parents stand behind their children
    _matrices[i] = transformOf(nodes[i]).matrix();
    int parent = nodes[i].parent;
    // The chain stops below the root and below any node with a shape. That keeps bones relative to
    // their skin's mesh, and the root's own motion out of the other matrices.
    if (parent >= 0 && parent != _world->root && nodes[size_t(parent)].shape < 0)
      _matrices[i] = _matrices[size_t(parent)] * _matrices[i];
  }
  for (size_t i = 0; i < _scrolls.size(); ++i) {
    Matrix4 matrix = transformOf(_world->textures[i]).matrix();
    // Just the translation's x and y reach the scroll; a texture's turn and scale have no effect
    // on it.
    _scrolls[i] = {matrix(0, 3), matrix(1, 3)};
  }
}

}  // namespace morva::m3g
