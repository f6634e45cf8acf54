// One large texture that glyphs and icons share, so that a canvas costs few draw calls.
#pragma once
#include <memory>
#include <vector>

#include "engine/draw/texture.h"
#include "engine/math/vector.h"

namespace morva {

class Atlas {
 public:
  struct Place {
    std::shared_ptr<Texture> texture;
    Rect part;  // of the texture, from 0 to 1, y counted from the top
  };

  /// Pictures never move and never leave: who holds a place holds its texture. When a texture is
  /// full, the next one begins.
  Place add(const Image& picture);
  /// For what is one colour.
  const Place& white();

 private:
  void beginPage();

  std::shared_ptr<Texture> _page;
  int _side = 0;
  int _x = 0, _y = 0, _shelf = 0;  // where the next picture goes, and how high this row is
  Place _white;
};

Atlas& atlas();

}  // namespace morva
