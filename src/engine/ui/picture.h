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
  Visible<std::shared_ptr<Sprite>> sprite{this};
  Visible<std::shared_ptr<Sprite>> overrideSprite{this};  // shown instead, while there is one
  Visible<PictureMode> mode{this, PictureMode::Sliced};   // without a border that is Simple
  Visible<float> amount{this, 1};                         // how much a filled one shows
  Visible<bool> fromFarEnd{this};  // a filled one begins at the right, or at the top
  Visible<bool> keepAspect{this};

  Sprite* activeSprite() const { return (*overrideSprite ? *overrideSprite : *sprite).get(); }
  void setSprite(const std::shared_ptr<Sprite>& value) { sprite = value; }
  void setAmount(float value) { amount = std::clamp(value, 0.f, 1.f); }
  void setNativeSize();

  void paint(const Painter& painter) override;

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
  Visible<std::shared_ptr<Texture>> texture{this};
  Visible<Rect> part{this, {0, 0, 1, 1}};  // of the texture, y counted from the top
  /// Of its hue, in turns, and of its saturation and value, from -1 to 1; 0 changes nothing.
  Visible<Vector3> shift{this};

  void setTexture(const std::shared_ptr<Texture>& value) { texture = value; }
  void paint(const Painter& painter) override;

  MEMBERS(RawPicture, Graphic, texture, shift, setTexture)
};

}  // namespace morva
