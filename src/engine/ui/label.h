// Text on a canvas.
#pragma once
#include "engine/ui/graphic.h"
#include "engine/ui/look.h"
#include "engine/ui/text/text_layout.h"

namespace morva {

class Label : public Graphic {
 public:
  Visible<std::string> text{this};
  Visible<float> fontSize{this, 32};
  Visible<TextAlign> align{this, TextAlign::MiddleCenter};
  Visible<bool> wrap{this, true};
  /// Reads <color=#RRGGBB> tags.
  Visible<bool> rich{this, true};
  Visible<float> lineSpacing{this, 1};
  /// Shrinks down to this size when its place is too small; 0: it doesn't.
  Visible<float> smallestFontSize{this};
  Visible<bool> alignByGlyphs{this};
  /// A line around each letter, `outlineWidth` wide; transparent: none.
  Visible<Color> outline{this, {0, 0, 0, 0}};
  Visible<float> outlineWidth{this, 2};
  /// A second print behind the text.
  Visible<Color> shadow{this, {0, 0, 0, 0}};
  Visible<Vector2> shadowOffset{this, {2, -2}};

  Label() { touchable = false; }
  void setText(const std::string& value) { text = value; }
  void setNumber(int32 value) { text = std::to_string(value); }
  void setRich(bool value) { rich = value; }
  void setAlign(TextAlign value) { align = value; }

  /// In this element's space; `start` counts the bytes of the text as it is shown.
  Rect characterBox(uint32 start);
  uint32 gapAt(Vector2 point);
  const std::string& shownText() { return layout().plainText(); }

  void paint(const Painter& painter) override;
  float needed(Axis axis) override;

  MEMBERS(Label, Graphic, text, fontSize, align, wrap, rich, lineSpacing, smallestFontSize,
          alignByGlyphs, outline, outlineWidth, shadow, shadowOffset, setText, setNumber, setRich,
          setAlign)

 private:
  TextStyle style() const {
    return {fontSize, align, wrap, lineSpacing, smallestFontSize, alignByGlyphs};
  }
  void shape();
  TextLayout& layout();
  void draw(float pixels);

  TextLayout _layout;
  QuadBatch _letters, _outlines;  // white, unless tags color parts of the text
  Look _shaped, _laid, _drawn;    // what the layout and the batches were made of
};

}  // namespace morva
