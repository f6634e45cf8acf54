/*
 * Reads the records that form the world's tree. add() gives the world's nodes and _depths one
 * entry each, so that one index serves both, and adopt() links a child to its parent while
 * limiting the depth.
 */
#include "gfx/scenegraph/record_reader.h"

namespace morva::m3g {

Node Reader::node() {
  Node node;
  node.transform = transformable(node.tracks);
  _bytes.skip(1 + 1 + 1 + 4);              // shown, touched, alpha, scope
  if (flag()) _bytes.skip(1 + 1 + 4 + 4);  // alignment
  return node;
}

int Reader::add(Node node) {
  _depths.push_back(1);
  return append(_world->nodes, std::move(node));
}

void Reader::adopt(int child, int parent) {
  constexpr int kDeepest = 256;
  auto& depth = _depths[size_t(parent)];
  // The deepest branch counts: a new parent that adopts children of depths 3 and 2 ends at 4.
  // Callers pass a parent just added, so nothing above it needs an update.
  depth = std::max(depth, _depths[size_t(child)] + 1);
  if (depth > kDeepest) throw DataError("groups within groups without end");
  _world->nodes[size_t(child)].parent = parent;
}

int Reader::group() {
  int self = add(node());
  for (size_t left = _bytes.count(number(), 4); left > 0; --left) {
    int child = nodeReference();
    // Keeps the tree a tree: a child listed twice has a parent the second time and is passed over.
    if (child < 0 || child == _world->root || _world->nodes[size_t(child)].parent >= 0) continue;
    adopt(child, self);
    _world->nodes[size_t(self)].children.push_back(child);
  }
  return self;
}

int Reader::worldRecord() {
  int self = group();
  _bytes.skip(4 + 4);  // camera, background
  return _world->root = self;
}

int Reader::light() {
  Light light{.node = add(node())};
  _bytes.skip(4 + 4 + 4);  // attenuation
  light.color = color();
  light.isAmbient = _bytes.byte() == 128;
  light.intensity = real();
  _bytes.skip(4 + 4);  // spot
  _lights.push_back(light);
  return light.node;
}

}  // namespace morva::m3g
