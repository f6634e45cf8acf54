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
  bool fitWidth = true, fitHeight = true;
  Vector2 minimum;

  void setMinimumWidth(float width) { minimum.x = width; }
  void setMinimumHeight(float height) { minimum.y = height; }
  void look(Look& look) const override { look << fitWidth << fitHeight << minimum; }

  MEMBERS(FitContent, UIPart, fitWidth, fitHeight, minimum, setMinimumWidth, setMinimumHeight)
};

/// How a child behaves in what arranges it.
class LayoutChild : public UIPart {
 public:
  float grow = 0;     // its share of the length that the others leave
  bool free = false;  // stands where it wants

  void look(Look& look) const override { look << grow << free; }
  MEMBERS(LayoutChild, UIPart, grow, free)
};

class Arrangement : public UIPart {
 public:
  Padding padding;
  Vector2 spacing;

  virtual void arrange(Axis axis) = 0;
  void look(Look& look) const override {
    look << spacing << padding.left << padding.top << padding.right << padding.bottom;
  }
  void setPadding(Padding value) { padding = value; }

  MEMBERS(Arrangement, UIPart, padding, spacing, setPadding)

 protected:
  std::vector<SceneObject*> arranged() const;
};

/// Children beside or below each other.
class Row : public Arrangement {
 public:
  /// Where children stand that leave room: 0 is left or at the top, 1 right or at the bottom.
  float alignment = 0;
  /// Children take the whole height of a row, the whole width of a column.
  bool stretch = true;

  void arrange(Axis axis) override;
  float needed(Axis axis) override;
  void look(Look& look) const override {
    Arrangement::look(look);
    look << alignment << stretch;
  }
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
  Vector2 cell{100, 100};
  int32 columns = 0;  // 0: as many as fit

  void setColumns(int32 value) { columns = value; }
  void arrange(Axis axis) override;
  float needed(Axis axis) override;
  void look(Look& look) const override {
    Arrangement::look(look);
    look << cell << columns;
  }
  MEMBERS(Grid, Arrangement, cell, columns, setColumns)

 private:
  int32 columnCount() const;
};

/// Arranges all below an element now. Canvases do it before they paint.
void layoutNow(SceneObject& element);

}  // namespace morva
