// How a submesh looks: plain fields, read anew each time it is drawn.
#pragma once
#include <array>
#include <memory>

#include "engine/base/types.h"
#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace morva {

class Texture;

/// Nothing is lit. All colours are in gamma space, and every part of a result is cut to 0..1.
enum class Shader {
  /// color = vertex color * ambient + emission (alpha: vertex alpha * ambient alpha)
  /// color = combine(color, texture 0), then combine(color, texture 1); a unit without one is left
  /// out
  /// color = color * base; nothing is drawn where alpha < alphaThreshold; then fog
  SceneGraph,
  /// color = texture 0 * base + emission (alpha: texture alpha * base alpha)
  /// nothing is drawn where alpha < alphaThreshold; then fog
  /// The mesh's texture coordinates count texels, so that one mesh wears textures of any size.
  Figure,
};

/// What a texture unit's color T makes of the color C so far, and of its alpha.
enum class Combine {
  Add,       // C + T,                    C.a * T.a
  Blend,     // C * (1 - T),              C.a * T.a
  Decal,     // C * (1 - T.a) + T * T.a,  C.a
  Modulate,  // C * T,                    C.a * T.a
  Replace,   // T,                        T.a
};

enum class Cull { Off, Front, Back };
enum class DepthTest { LessOrEqual, Always };

/// What the new color and the one in the picture are multiplied with before they are added.
enum class BlendFactor {
  Zero,
  One,
  DestinationColor,
  SourceColor,
  SourceAlpha,
  OneMinusSourceAlpha
};

struct TextureUnit {
  std::shared_ptr<Texture> texture;
  Vector2 scroll;  // added to the texture coordinates
  Combine combine = Combine::Modulate;
};

/// Copy it for each object that changes it.
struct Material {
  Shader shader = Shader::SceneGraph;
  std::array<TextureUnit, 2> textures;  // unit n takes the mesh's coords[n]
  Color base, ambient;
  Color emission{0, 0, 0, 1};
  float alphaThreshold = 0;
  Cull cull = Cull::Off;
  DepthTest depthTest = DepthTest::LessOrEqual;
  bool depthWrite = true;
  BlendFactor source = BlendFactor::One, destination = BlendFactor::Zero;
  bool fog = true;
  /// For render textures that are shown over something else: their alpha becomes how much of the
  /// background is covered, instead of the blended alpha.
  bool coverageAlpha = false;
  /// Lower ones are drawn first; inside a queue, what is farther away.
  int32 queue = 2000;
};

}  // namespace morva
