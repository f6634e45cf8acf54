// Large textures that letters and icons share, so that a canvas costs few draw calls.
#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/texture.h"
#include "engine/math/vector.h"

namespace morva {

class Atlas {
 public:
  static constexpr int kOwnTexture = -1;
  struct Place {
    std::shared_ptr<Texture> texture;
    Rect part;  // of the texture, from 0 to 1, y counted from the top
    int strip = kOwnTexture;
  };

  /// The picture never moves and never leaves.
  Place add(const Image& picture) { return put(picture, Icons); }
  /// The picture leaves when its strip is emptied.
  Place addLetter(const Image& picture) { return put(picture, Letters); }
  /// For what is one colour.
  const Place& white();

  /// Whether letters have to leave, lest the next ones take more memory.
  bool crowded() const;
  /// Empties the strips that are used least. `uses` has a number for each strip. Only between
  /// frames: all that shows letters has to ask for their places anew.
  void makeRoom(std::span<const int> uses);
  int strips() const { return int(_strips.size()); }
  bool isEmpty(int strip) const { return _strips[size_t(strip)].holds == Nothing; }
  /// How often room was made.
  uint32 age() const { return _age; }

 private:
  enum Kind { Icons, Letters, Nothing };
  /// A band across a texture, which fills up in rows.
  struct Strip {
    std::shared_ptr<Texture> texture;
    int top = 0;
    Kind holds = Nothing;
    uint32 begun = 0;           // the atlas' age then
    int x = 0, y = 0, row = 0;  // where the next picture goes, and how high this row is

    bool hasRoom(int width, int height);
  };
  Place put(const Image& picture, Kind kind);
  void begin(Kind kind);
  int emptyStrips() const;

  std::vector<Strip> _strips;
  int _filling[2] = {-1, -1};  // the strips that take icons and letters
  uint32 _age = 0;
  Place _white;
};

Atlas& atlas();

}  // namespace morva
