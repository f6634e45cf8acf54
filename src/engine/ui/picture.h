// Sprites and textures on a canvas.
#pragma once
#include "engine/ui/graphic.h"
#include "engine/ui/sprite.h"

namespace morva {

/// A filled one shows a part of its picture; a long one is a whole picture of that length.
enum class PictureMode { Simple, Sliced, Tiled, FilledAcross, FilledUp, FilledAround, Long };
EnumNames<PictureMode> enumNames(PictureMode);

/// Without a sprite it is a plain rectangle.
class Picture : public Graphic {
 public:
  std::shared_ptr<Sprite> sprite;
  std::shared_ptr<Sprite> overrideSprite;  // shown instead, while there is one
  PictureMode mode = PictureMode::Sliced;  // without a border that is Simple
  float amount = 1;                        // how much a filled one shows
  bool fromFarEnd = false;                 // a filled one begins at the right, or at the top
  bool keepAspect = false;

  Sprite* activeSprite() const { return overrideSprite ? overrideSprite.get() : sprite.get(); }
  void setSprite(const std::shared_ptr<Sprite>& value) { sprite = value; }
  void setAmount(float value) { amount = std::clamp(value, 0.f, 1.f); }
  void setNativeSize();

  void paint(const Painter& painter) override;
  void look(Look& look) const override;

  MEMBERS(Picture, Graphic, sprite, overrideSprite, mode, amount, fromFarEnd, keepAspect, setSprite,
          setAmount, setNativeSize)

 protected:
  // What a simple one has at its corners: 0 lower left, 1 upper left, 2 upper right, 3 lower right.
  virtual Color cornerColor(int) const { return color; }
  /// `part` is the sprite's in its texture, y counted from the top.
  virtual Vector2 cornerCoords(const Rect& part, int corner) const;

 private:
  Rect shownArea(const Sprite& sprite) const;
};

/// Any texture, also what a camera draws.
class RawPicture : public Graphic {
 public:
  std::shared_ptr<Texture> texture;
  Rect part{0, 0, 1, 1};  // of the texture, y counted from the top
  /// Of its hue, in turns, and of its saturation and value, from -1 to 1; 0 changes nothing.
  Vector3 shift;

  void setTexture(const std::shared_ptr<Texture>& value) { texture = value; }
  void paint(const Painter& painter) override;
  void look(Look& look) const override;

  MEMBERS(RawPicture, Graphic, texture, shift, setTexture)
};

}  // namespace morva
