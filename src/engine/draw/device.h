// The one way to the screen. Only a device's own folder calls the drawing library.
#pragma once
#include <memory>
#include <optional>
#include <span>

#include "engine/draw/fog.h"
#include "engine/draw/texture.h"
#include "engine/math/matrix.h"

namespace morva {

class Mesh;
class QuadBatch;
struct Material;

/// Keeps a place in sight: scenery thins out where it stands before it.
struct Clearing {
  Vector3 place;
  float radius = 0;  // around the place, and wider towards the camera; 0 clears nothing
  Vector4
      ground;  // its product with (x, y, z, 1) is a point's height above the ground, which stays
};

/// One camera's look at the world.
struct View {
  RenderTexture* target = nullptr;  // none is the screen
  Matrix4 toView;                   // from the world; z is the depth
  Matrix4 projection;
  Fog fog;
  Clearing clearing;
};

/// A submesh somewhere in the world.
struct DrawItem {
  const Mesh* mesh = nullptr;
  uint32 submesh = 0;
  const Material* material = nullptr;
  Matrix4 place;         // to the world; of a skinned mesh, its first bone's
  int32 firstBone = -1;  // in the view's bones, which place a skinned mesh; -1: none
  /// Takes the world to a box from 0 to 1. The material's first texture is then cast onto what lies
  /// inside, seen along z with its top at y = 1; nothing else of the mesh is drawn.
  const Matrix4* cast = nullptr;
};

class Device {
 public:
  virtual ~Device() = default;

  virtual const RenderTexture& screen() const = 0;
  /// Shows what was drawn on the screen.
  virtual void present() = 0;

  /// All further drawing is this view's. `bones` take skinned vertices to the world.
  virtual void begin(const View& view, std::span<const Matrix4> bones) = 0;
  virtual void clear(std::optional<Color> color, bool depth) = 0;
  virtual void draw(const DrawItem& item) = 0;
  virtual void draw(const QuadBatch& batch, const Matrix4& place) = 0;

  virtual Image read(const RenderTexture& texture) = 0;
  virtual void release(RenderTexture& texture) = 0;
};

/// Draws nothing until another device is set.
Device& device();
void setDevice(std::unique_ptr<Device> device);

}  // namespace morva
