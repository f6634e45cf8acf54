// A figure ready to be shown: a form, what it wears, and how it moves. Copies share all of it.
#pragma once
#include "engine/draw/drawable.h"
#include "engine/draw/material.h"
#include "gfx/figure/mtra.h"
#include "gfx/figure/shape.h"

namespace morva {

class Texture;

struct Figure {
  /// How many of a file's units make one of the world's.
  static constexpr float kUnits = 64, kAvatarUnits = 4096;

  std::shared_ptr<const FigureShape> shape;
  /// By the numbers that the shape's parts give; where there are fewer, the first one serves.
  std::vector<std::shared_ptr<Texture>> textures;
  std::shared_ptr<const MCMtra> mtra;
  float units = kUnits;

  explicit operator bool() const { return bool(shape); }
  int32 GetBoneNum() const { return shape ? int32(shape->bones.size()) : 0; }
  int32 GetAnimationNum() const { return mtra ? mtra->actions() : 0; }
  int32 GetAnimationFrameMax(int32 action) const { return mtra ? mtra->frames(action) : 0; }

  /// Where its bones are when it is at `place`. It stands still while a texture that it needs is
  /// missing.
  void pose(int32 action, float frame, std::span<Matrix4> bones, const Matrix4& place = {}) const;
};

/// What its owner makes of a figure's colours, and when it is drawn.
struct FigureLook {
  Color base, emission{0, 0, 0, 1};
  int32 queue = 0;
  bool forceBlendAdd = false, forceDepthWriteOff = false;
  friend bool operator==(const FigureLook&, const FigureLook&) = default;
};

/// A figure with materials of its own.
class FigureSkin {
 public:
  FigureSkin() = default;
  explicit FigureSkin(Figure figure);
  FigureSkin(const FigureSkin& other) { *this = other; }
  FigureSkin& operator=(const FigureSkin& other);
  FigureSkin(FigureSkin&&) = default;
  FigureSkin& operator=(FigureSkin&&) = default;

  const Figure& figure() const { return _figure; }
  void setMotions(std::shared_ptr<const MCMtra> motions) { _figure.mtra = std::move(motions); }
  void setLook(const FigureLook& look);
  void SetRenderTextureMode(bool on);

  /// `bones` take the figure at rest to the world.
  void draw(DrawList& list, std::span<const Matrix4> bones) const;

 private:
  Figure _figure;
  FigureLook _look;
  std::vector<std::shared_ptr<Material>> _materials;  // one for each of the shape's parts
};

}  // namespace morva
