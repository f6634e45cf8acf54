// Pictures with something of their own.
#pragma once
#include "engine/ui/picture.h"

namespace morva {

using ImageEx = Picture;

/// Each corner's colour is the picture's, combined bit by bit with the corner's own.
class GrayScaleImage : public ImageEx {
 public:
  /// Top left, top right, bottom left, bottom right.
  Visible<std::vector<Color>> m_grayScaleColors{this, std::vector<Color>(4)};

  virtual Color Merge2Colors(Color a, Color b) const { return Color::argb(a.argb() & b.argb()); }

  MEMBERS(GrayScaleImage, ImageEx, m_grayScaleColors)

 protected:
  Color cornerColor(int corner) const override {
    constexpr size_t kOrder[] = {2, 0, 1, 3};
    return Merge2Colors(color, m_grayScaleColors->at(kOrder[corner]));
  }
};

/// Shows the sprite of the game's language.
class LocalizationImage : public Component {
 public:
  void onCreate() override;
  MEMBERS(LocalizationImage, Component, _image, _jpSprite, _enSprite, _thSprite)

 private:
  Ref<Picture> _image;
  std::shared_ptr<Sprite> _jpSprite, _enSprite, _thSprite;
};

}  // namespace morva
