// Elements that arrange what stands in them.
#pragma once
#include "engine/ui/ui_part.h"

namespace morva {

/// Distances from the edges: left, top, right, bottom.
struct Padding {
  float left = 0, top = 0, right = 0, bottom = 0;
  constexpr float before(Axis axis) const { return axis == Axis::Horizontal ? left : top; }
  constexpr float both(Axis axis) const {
    return axis == Axis::Horizontal ? left + right : top + bottom;
  }
  friend bool operator==(Padding, Padding) = default;
};
template <>
struct ValueType<Padding> {
  static void read(Padding& value, const std::string& text, const TemplateContext& context) {
    auto n = detail::readNumbers(text, 4, context);
    value = {n[0], n[1], n[2], n[3]};
  }
  static void copy(const Padding& from, Padding& to, const Copies&) { to = from; }
};

/// Takes the size of what it holds: of its text, or of the children that it arranges.
class FitContent : public UIPart {
 public:
  Visible<bool> fitWidth{this, true}, fitHeight{this, true};
  Visible<Vector2> minimum{this};

  void setMinimumWidth(float width) { minimum = {width, minimum->y}; }
  void setMinimumHeight(float height) { minimum = {minimum->x, height}; }

  MEMBERS(FitContent, UIPart, fitWidth, fitHeight, minimum, setMinimumWidth, setMinimumHeight)
};

/// How a child behaves in what arranges it.
class LayoutChild : public UIPart {
 public:
  Visible<float> grow{this};  // its share of the length that the others leave
  Visible<bool> free{this};   // stands where it wants

  MEMBERS(LayoutChild, UIPart, grow, free)
};

class Arrangement : public UIPart {
 public:
  Visible<Padding> padding{this};
  Visible<Vector2> spacing{this};

  virtual void arrange(Axis axis) = 0;
  void setPadding(Padding value) { padding = value; }

  MEMBERS(Arrangement, UIPart, padding, spacing, setPadding)

 protected:
  std::vector<SceneObject*> arranged() const;
};

/// Children beside or below each other.
class Row : public Arrangement {
 public:
  /// Where children stand that leave room: 0 is left or at the top, 1 right or at the bottom.
  Visible<float> alignment{this};
  /// Children take the whole height of a row, the whole width of a column.
  Visible<bool> stretch{this, true};

  void arrange(Axis axis) override;
  float needed(Axis axis) override;
  MEMBERS(Row, Arrangement, alignment, stretch)

 protected:
  virtual Axis direction() const { return Axis::Horizontal; }

 private:
  float gaps(size_t children) const;
};
class Column : public Row {
 protected:
  Axis direction() const override { return Axis::Vertical; }
  MEMBERS(Column, Row)
};

/// Children in cells of one size, line by line from the top left.
class Grid : public Arrangement {
 public:
  Visible<Vector2> cell{this, {100, 100}};
  Visible<int32> columns{this};  // 0: as many as fit

  void setColumns(int32 value) { columns = value; }
  void arrange(Axis axis) override;
  float needed(Axis axis) override;
  MEMBERS(Grid, Arrangement, cell, columns, setColumns)

 private:
  int32 columnCount() const;
};

/// Arranges all below an element now. Canvases do it before they paint.
void layoutNow(SceneObject& element);

}  // namespace morva
