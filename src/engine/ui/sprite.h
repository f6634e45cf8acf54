// Small pictures that the UI is made of.
#pragma once
#include "engine/ui/atlas.h"
#include "engine/ui/layout.h"

namespace morva {

struct Sprite {
  Atlas::Place place;
  Vector2 size;    // in units of a canvas
  Padding border;  // keeps its size when the rest is stretched

  /// From assets/ui/sprites/NAME.svg, or .png; none when there is no such file.
  static std::shared_ptr<Sprite> load(const std::string& name);
  /// A part of a texture, in its pixels from the top left.
  static std::shared_ptr<Sprite> cut(std::shared_ptr<Texture> texture, Rect pixels);
  static std::shared_ptr<Sprite> of(std::shared_ptr<Texture> texture);
};

}  // namespace morva
