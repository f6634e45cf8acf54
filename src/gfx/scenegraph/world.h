// A decoded scene file: a tree of groups and meshes, and what they look like. It never changes once
// it is loaded; every shown copy has a pose of its own. Records name each other by their place in
// the world's lists, -1 being none.
#pragma once
#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/draw/texture.h"
#include "gfx/blend.h"
#include "gfx/scenegraph/keyframes.h"

namespace morva::m3g {

/// What a shown copy asks for in place of all its appearances' own.
enum class DepthWrite : int32 { DEPTH_NONE = -1, DEPTH_FALSE, DEPTH_TRUE };

/// Scales, turns and moves, after a general matrix.
struct Transform {
  Placement placement;
  Matrix4 general;
  Matrix4 matrix() const { return placement.matrix() * general; }
};

struct Texture2D {
  Transform transform;  // its move scrolls the picture
  std::vector<AnimationTrack> tracks;
  std::shared_ptr<Texture> picture;
  Combine combine = Combine::Modulate;
};

struct Tint {
  std::vector<AnimationTrack> tracks;
  Color ambient, emissive;
  bool tracksVertexColors = false;
};

struct Appearance {
  int8 layer = 0;  // lower ones are drawn first
  std::array<int, 2> textures{-1, -1};
  int tint = -1;
  Blend blend = Blend::ALPHA;
  bool hasCompositing = false;  // says itself how it blends
  float alphaThreshold = 0;
  bool depthTest = true, depthWrite = true;
  Cull cull = Cull::Back;
  bool appliesAmbient = false;
  /// How far its farthest part lies from a point high above the world, squared. What is farther is
  /// drawn first.
  float distance = 0;
};

struct Shape {
  std::shared_ptr<const Mesh> mesh;
  std::vector<int> appearances;  // of the submeshes
  /// The nodes that move the vertices. The engine's bone 0 is the mesh itself, these follow.
  std::vector<int> bones;
  bool hasVertexColors = false;
};

struct Node {
  int parent = -1;  // a skeleton's is its mesh
  std::vector<int> children;
  Transform transform;
  std::vector<AnimationTrack> tracks;
  int shape = -1;
};

struct World {
  std::vector<KeyframeSequence> sequences;
  std::vector<Texture2D> textures;
  std::vector<Tint> tints;
  std::vector<Appearance> appearances;
  std::vector<Shape> shapes;
  std::vector<Node> nodes;  // children stand before their parents
  int root = -1;
  Color ambient;
  Blend blend = Blend::NONE;  // in place of all appearances' own, if any
  DepthWrite depthWrite = DepthWrite::DEPTH_NONE;

  /// Whether anything in it lets through what lies behind.
  bool isUseAlpha() const;
  /// Finds the appearances' distances. Part of the loading.
  void measure();
};

}  // namespace morva::m3g

namespace morva {
using M3GWorld = m3g::World;
}
