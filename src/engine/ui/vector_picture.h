// Icons and frames as shapes, drawn as sharp as the screen is.
#pragma once
#include <string_view>
#include <vector>

#include "engine/draw/image.h"
#include "engine/ui/layout.h"

namespace morva {

/// Reads the part of SVG that flat icons need: <rect rx>, <circle>, <polyline> and <polygon>, with
/// fill, stroke and stroke-width; ends and corners of strokes are round. `data-border` of the root
/// is what keeps its size when the picture is stretched.
struct VectorPicture {
  struct Shape {
    enum Kind { Box, Circle, Line, Polygon } kind;
    std::vector<Vector2> points;  // of a box: its corners; of a circle: its middle
    float radius = 0;             // of a box: of its corners
    Color fill{0, 0, 0, 0}, stroke{0, 0, 0, 0};
    float strokeWidth = 0;
  };

  Vector2 size;
  Padding border;
  std::vector<Shape> shapes;

  static VectorPicture read(std::string_view svg);
  Image draw(float scale) const;
};

}  // namespace morva
