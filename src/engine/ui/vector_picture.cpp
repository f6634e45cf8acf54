/*
 * Turns SVG text into shapes and paints them into an image of any scale. read() makes one shape of
 * each child element and throws a DataError at an unknown one; draw() asks distance() how far each
 * pixel's middle lies from a shape's edge, makes a soft coverage of it and lays the paint over
 * what is there. Shapes are painted in the order of the document, so later ones lie on top.
 */
#include "engine/ui/vector_picture.h"

#include <pugixml.hpp>
#include <sstream>

#include "engine/base/numbers.h"

namespace morva {
namespace {

using Shape = VectorPicture::Shape;

std::vector<float> numbers(std::string text) {
  std::ranges::replace(text, ',', ' ');
  std::istringstream in(text);
  std::vector<float> result;
  // Stops at the first thing that is no number, and keeps what came before it.
  for (float value; in >> value;) result.push_back(value);
  return result;
}

Color readColor(std::string_view text, float opacity) {
  uint32 word = 0;
  // Takes # and six digits alone; other forms, "none" among them, become transparent.
  if (text.size() != 7 || text[0] != '#') return {0, 0, 0, 0};
  std::from_chars(text.data() + 1, text.data() + 7, word, 16);
  return Color::argb(word).withAlpha(opacity);
}

Shape readShape(pugi::xml_node node) {
  auto number = [&](const char* name) { return node.attribute(name).as_float(); };
  const std::string_view tag = node.name();
  Shape shape{};
  if (tag == "rect") {
    Vector2 corner{number("x"), number("y")};
    shape = {
        Shape::Box, {corner, corner + Vector2{number("width"), number("height")}}, number("rx")};
  } else if (tag == "circle") {
    shape = {Shape::Circle, {{number("cx"), number("cy")}}, number("r")};
  } else if (tag == "polyline" || tag == "polygon") {
    shape.kind = tag == "polygon" ? Shape::Polygon : Shape::Line;
    auto n = numbers(node.attribute("points").as_string());
    // An odd number at the end has no partner and is dropped.
    for (size_t i = 0; i + 1 < n.size(); i += 2) shape.points.push_back({n[i], n[i + 1]});
  } else {
    throw DataError("a picture has the unknown shape " + std::string(tag));
  }
  if (shape.points.empty()) throw DataError("a shape has no points");
  const float opacity = node.attribute("opacity").as_float(1);
  shape.fill = readColor(node.attribute("fill").as_string("#000000"), opacity);
  shape.stroke = readColor(node.attribute("stroke").as_string(), opacity);
  shape.strokeWidth = node.attribute("stroke-width").as_float(1);
  return shape;
}

float toLine(Vector2 p, Vector2 a, Vector2 b) {
  Vector2 along = b - a;
  float square = dot(along, along);
  // Holding t between 0 and 1 makes the ends round: from (13, 4) to the line (0, 0)-(10, 0), t is
  // 1.3, becomes 1, and the distance is 5. A line without length counts as its first point.
  float t = square > 0 ? std::clamp(dot(p - a, along) / square, 0.f, 1.f) : 0;
  return length(p - a - along * t);
}

/// From the shape's edge, in units; negative inside.
float distance(const Shape& shape, Vector2 p) {
  auto& points = shape.points;
  if (shape.kind == Shape::Circle) return length(p - points[0]) - shape.radius;
  if (shape.kind == Shape::Box) {
    Vector2 half = (points[1] - points[0]) / 2, from = p - (points[0] + points[1]) / 2;
    float radius = std::min({shape.radius, half.x, half.y});
    // Measures to a box smaller by the radius, which is taken off at the end. With halves 10 and
    // 5, radius 2 and a point 13 to the right, q is (5, -3) and the distance 5 - 2 = 3.
    Vector2 q{std::abs(from.x) - half.x + radius, std::abs(from.y) - half.y + radius};
    return std::min(std::max(q.x, q.y), 0.f) +
           length(Vector2{std::max(q.x, 0.f), std::max(q.y, 0.f)}) - radius;
  }
  float nearest = 1e9f;
  bool inside = false;
  const bool closed = shape.kind == Shape::Polygon;
  for (size_t i = closed ? 0 : 1; i < points.size(); ++i) {
    Vector2 a = points[i ? i - 1 : points.size() - 1], b = points[i];
    nearest = std::min(nearest, toLine(p, a, b));
    // The first test counts an edge that crosses the point's height, so b.y - a.y can't be 0 in
    // the division. An odd number of crossings to the right means inside.
    if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x)
      inside = !inside;
  }
  return closed && inside ? -nearest : nearest;
}

/// `above` over `below`.
Color over(Color above, Color below) {
  // Half over half gives 0.5 + 0.5 * 0.5 = 0.75, of which the upper colour has two thirds.
  float alpha = above.a + below.a * (1 - above.a);
  if (alpha <= 0) return {1, 1, 1, 0};
  Color mixed = lerp(below, above, above.a / alpha);
  return mixed.withAlpha(alpha);
}

}  // namespace

VectorPicture VectorPicture::read(std::string_view svg) {
  pugi::xml_document document;
  if (!document.load_buffer(svg.data(), svg.size())) throw DataError("a picture can't be read");
  auto root = document.document_element();
  VectorPicture picture;
  picture.size = {root.attribute("width").as_float(), root.attribute("height").as_float()};
  if (auto n = numbers(root.attribute("data-border").as_string()); n.size() == 4)
    picture.border = {n[0], n[1], n[2], n[3]};
  else if (n.size() == 1)
    picture.border = {n[0], n[0], n[0], n[0]};
  for (auto child : root.children())
    if (child.type() == pugi::node_element) picture.shapes.push_back(readShape(child));
  return picture;
}

Image VectorPicture::draw(float scale) const {
  Image image(std::max(toWhole<int>(std::ceil(size.x * scale)), 1),
              std::max(toWhole<int>(std::ceil(size.y * scale)), 1));
  // Uses the rounded size, so that the picture fills the image: 10 units at scale 1.25 become 13
  // pixels of about 0.77 units.
  const Vector2 unit{size.x / float(image.width), size.y / float(image.height)};
  for (int y = 0; y < image.height; ++y)
    for (int x = 0; x < image.width; ++x) {
      Vector2 at{(float(x) + 0.5f) * unit.x, (float(y) + 0.5f) * unit.y};
      Color color{1, 1, 1, 0};
      auto cover = [&](Color paint, float outside) {
        // An edge through the pixel's middle covers half of it; half a pixel further out, nothing.
        float part = std::clamp(0.5f - outside / unit.x, 0.f, 1.f);
        if (paint.a * part > 0)
          color = over(paint.withAlpha(paint.a * part), color);
        else if (paint.a > 0 && color.a <= 0 && outside < 2 * unit.x)
          color = paint.withAlpha(0);  // smoothing mixes it into the shape's edge
      };
      for (auto& shape : shapes) {
        float outside = distance(shape, at);
        if (shape.kind != Shape::Line) cover(shape.fill, outside);
        // The stroke lies on both sides of the edge: with a width of 2, a point 3 units away is 2
        // outside it. It comes after the fill and covers its rim.
        cover(shape.stroke, std::abs(outside) - shape.strokeWidth / 2);
      }
      image.setColor(x, y, color);
    }
  return image;
}

}  // namespace morva
