/*
 * Parses the text that describes crystals into shapes made of cells, and works out how these turn.
 * readCrystalShapes() gathers the rows after a type line through addRow() and stores the shape
 * when the next type line or the end of the text comes. A bad line throws, which ends the reading
 * but keeps the shapes stored before it.
 */
#include "state/relic_shape.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/log.h"
#include "foundation/lines.h"
#include "foundation/parse.h"

namespace morva {
namespace {

void addRow(CrystalShape& shape, std::string_view row) {
  // The first row sets the width; later ones may be shorter, but not longer.
  if (shape.height == 0) shape.width = int32(row.size());
  if (int32(row.size()) > shape.width) throw std::invalid_argument("a row is too long");
  for (size_t x = 0; x < row.size(); ++x) {
    if (row[x] < '0' || row[x] > '9') throw std::invalid_argument("a row has more than digits");
    const GlassCell at{int32(x), shape.height};
    if (const int kind = row[x] - '0'; kind != 0)
      shape.cells.push_back({at, kind == 1 || kind == 2, kind == 2 || kind == 3});
  }
  ++shape.height;
}

}  // namespace

CrystalShape CrystalShape::turned(int32 quarters) const {
  CrystalShape shape = *this;
  for (; quarters > 0; --quarters) {
    // A quarter to the left sends (x, y) to (y, width - 1 - x): in a shape 3 wide, (2, 0) goes to
    // (0, 0). The sides are swapped only after the last cell, as each one needs the old width.
    for (auto& cell : shape.cells) cell.at = {cell.at.y, shape.width - 1 - cell.at.x};
    std::swap(shape.width, shape.height);
  }
  return shape;
}

bool CrystalShape::canTurn() const { return std::ranges::any_of(cells, &Cell::isAxis); }

GlassCell CrystalShape::axis() const {
  std::vector<GlassCell> all;
  for (const auto& cell : cells)
    if (cell.isAxis) all.push_back(cell.at);
  // Of several axis cells the leftmost counts, then the highest, since x is compared before y.
  return all.empty() ? GlassCell{} : std::ranges::min(all);
}

GlassCell CrystalShape::reach() const {
  GlassCell end{0, 1};
  for (const auto& cell : cells)
    if (cell.isBlock) end = {std::max(end.x, cell.at.x + 1), std::max(end.y, cell.at.y + 1)};
  return end;
}

std::map<int32, CrystalShape> readCrystalShapes(std::string_view text) {
  std::map<int32, CrystalShape> shapes;
  std::optional<int32> number;
  CrystalShape shape;
  // Stores nothing for a type without rows, and leaves an empty shape for the next one. A number
  // that comes again replaces the earlier shape.
  const auto keep = [&] {
    if (number && shape.height > 0) shapes.insert_or_assign(*number, std::exchange(shape, {}));
  };
  try {
    for (auto line : linesOf(text)) {
      // Notes are cut off first, so that the word "type" in one doesn't begin a shape.
      line = line.substr(0, line.find("//"));
      if (line.find("type") != line.npos) {
        keep();
        if (line.find_first_of("0123456789") == line.npos)
          throw std::invalid_argument("a type has no number");
        number = safeParseInt(line);
      } else if (number && !line.empty()) {
        addRow(shape, line);
      }
    }
    keep();
  } catch (const std::exception& error) {
    logWarning("the shapes of crystals end early: {}", error.what());
  }
  return shapes;
}

}  // namespace morva
