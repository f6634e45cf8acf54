// A short text over the world. It is laid out once; then it is only placed, tinted and scaled.
#pragma once
#include "engine/ui/graphic.h"
#include "engine/ui/text/text_layout.h"

namespace morva {

class PrintedText {
 public:
  /// `size` is that of its letters where it isn't scaled.
  PrintedText(std::string_view text, float size);

  struct Look {
    Color color;
    Color outline{0, 0, 0, 1};
    float scale = 1;
  };
  /// Its middle stands at `at`.
  void paint(const Painter& painter, Vector2 at, const Look& look);
  float width() const { return _layout.width(_size); }
  const std::string& text() const { return _layout.plainText(); }

 private:
  TextLayout _layout;
  QuadBatch _letters, _outlines;
  float _size;
  float _pixels = 0;  // of a unit, when they were drawn
  uint32 _atlasAge = 0;
};

}  // namespace morva
