/*
 * Works out which cells of the glass are open, what lies on them and where the crystal in hand may
 * go. The open cells are the first `_size` ones of the spiral, so isOpen, nextCell and the box
 * read one and the same order. take and lift put a crystal in hand, drag and turn pass through
 * moveTo, which keeps it in the box, and letGo ends it. A lifted crystal is out of `_placed`
 * meanwhile, so it never stands in its own way when fits looks for free cells.
 */
#include "features/relic/glass_board.h"

#include <algorithm>
#include <array>

#include "foundation/lookup.h"
#include "state/relic.h"

namespace morva {
namespace {

constexpr int32 kCells = GlassBoard::kSide * GlassBoard::kSide;

/// In the order in which they open: from the middle up, and around it clockwise.
const std::array<GlassCell, kCells>& spiral() {
  static const auto cells = [] {
    constexpr GlassCell kWays[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};
    std::array<GlassCell, kCells> all{};
    GlassCell cell{GlassBoard::kSide / 2, GlassBoard::kSide / 2};
    size_t count = 0;
    // The sides grow by one cell after every second turn: 1, 1, 2, 2, 3, 3 and so on. So it runs
    // (7,7), (7,6), (8,6), (8,7), (8,8), (7,8), (6,8). The inner check on `count` cuts the last
    // side short once the array is full.
    for (int32 side = 0; count < all.size(); ++side)
      for (int32 step = 0; step < side / 2 + 1 && count < all.size(); ++step) {
        all[count++] = cell;
        cell = cell + kWays[side % 4];
      }
    return all;
  }();
  return cells;
}

// At least one cell counts, so the box is never empty. Two cells, (7,7) and (7,6), give begin
// (7,6) and end (8,8).
GlassBoard::Box boxOf(int32 cells) {
  GlassBoard::Box box{spiral()[0], spiral()[0]};
  for (int32 i = 0; i < std::clamp(cells, 1, kCells); ++i) {
    const auto [x, y] = spiral()[size_t(i)];
    box.begin = {std::min(box.begin.x, x), std::min(box.begin.y, y)};
    box.end = {std::max(box.end.x, x + 1), std::max(box.end.y, y + 1)};
  }
  return box;
}

GlassCell placeOf(const GlassBoard::Crystal& crystal) { return {crystal.x, crystal.y}; }

}  // namespace

// The box comes from the cap and not from the present size, so it stays the same while cells open.
GlassBoard::GlassBoard(const GlassTables& tables, int32 cap)
    : _tables(tables), _cap(std::min(cap, kCells)), _box(boxOf(cap)) {}

void GlassBoard::set(int32 size, std::vector<Crystal> placed) {
  _size = size;
  _placed = std::move(placed);
  std::erase_if(_placed, [&](const Crystal& one) { return !_tables.isSound(kindOf(one)); });
  // A lifted crystal still lies on the glass for the server, so it has to come out of the new list
  // again. One out of the bag isn't in that list and stays in hand.
  if (!_hand || !_hand->from) return;
  const auto lifted = std::ranges::find(_placed, *_hand->from);
  if (lifted == _placed.end())
    _hand.reset();  // somebody else has taken it
  else
    _placed.erase(lifted);
}

// ---- Cells

bool GlassBoard::isOpen(GlassCell cell) const {
  const auto open = std::span(spiral()).first(size_t(std::clamp(_size, 0, kCells)));
  return std::ranges::find(open, cell) != open.end();
}

std::optional<GlassCell> GlassBoard::nextCell() const {
  if (_size < 0 || _size >= _cap) return {};
  return spiral()[size_t(_size)];
}

int32 GlassBoard::panel(GlassCell cell) const {
  const auto panels = _tables.panels.find(_job);
  return panels == _tables.panels.end() ? -1 : get(panels->second, cell, -1);
}

const GlassBoard::Crystal* GlassBoard::crystalAt(GlassCell cell) const {
  // Cells of a shape that are no blocks cover nothing here.
  const auto covers = [&](const Crystal& crystal) {
    return std::ranges::any_of(cellsOf(crystal), [&](const CrystalShape::Cell& one) {
      return one.isBlock && one.at == cell;
    });
  };
  const auto found = std::ranges::find_if(_placed, covers);
  return found == _placed.end() ? nullptr : &*found;
}

// ---- Crystals

const CrystalShape& GlassBoard::shapeOf(const Crystal& crystal) const {
  static const CrystalShape none;
  const auto* shape = _tables.shape(crystal.type);
  return shape ? *shape : none;
}

std::vector<CrystalShape::Cell> GlassBoard::cellsOf(const Crystal& crystal) const {
  auto cells = shapeOf(crystal).turned(crystal.rotation).cells;
  for (auto& cell : cells) cell.at = cell.at + placeOf(crystal);
  return cells;
}

bool GlassBoard::isOneTooMany(const Crystal& crystal) const {
  return !_tables.mayRepeat(crystal.crystId) &&
         std::ranges::find(_placed, crystal.crystId, &Crystal::crystId) != _placed.end();
}

bool GlassBoard::fits(const Crystal& crystal) const {
  // The shape is checked first, because all_of is true for a crystal without cells.
  return _tables.shape(crystal.type) && !isOneTooMany(crystal) &&
         std::ranges::all_of(cellsOf(crystal), [&](const CrystalShape::Cell& cell) {
           return !cell.isBlock || (isOpen(cell.at) && !crystalAt(cell.at));
         });
}

std::optional<GlassBoard::Crystal> GlassBoard::freePlace(const RelicCrystalPacket& crystal) const {
  Crystal one{crystal.crystId, crystal.type, crystal.color, 0, 0, 0};
  // The four rotations are tried at one place before the next, so an earlier place wins even if
  // the crystal must be turned for it.
  for (int32 x = _box.begin.x; x < _box.end.x; ++x)
    for (int32 y = _box.begin.y; y < _box.end.y; ++y)
      for (int8 quarters = 0; quarters < 4; ++quarters) {
        one.x = int8(x), one.y = int8(y), one.rotation = quarters;
        if (fits(one)) return one;
      }
  return {};
}

int32 GlassBoard::matches(const Crystal& crystal) const {
  return int32(std::ranges::count_if(cellsOf(crystal), [&](const CrystalShape::Cell& cell) {
    return cell.isBlock && panel(cell.at) == crystal.color;
  }));
}

// ---- The one in hand

void GlassBoard::take(const RelicCrystalPacket& crystal) {
  _hand = Hand{.crystal = {crystal.crystId, crystal.type, crystal.color, 0, 0, 0}};
  moveTo({});
}

void GlassBoard::lift(const Crystal& crystal) {
  // A copy, because the argument may point into `_placed`, as what crystalAt returns does, and the
  // erase would change it.
  const Crystal lifted = crystal;
  if (std::erase(_placed, lifted) == 0) return;  // somebody else has taken it
  _hand = Hand{lifted, lifted, {float(lifted.x), float(lifted.y)}};
  moveTo(_hand->at);
}

void GlassBoard::moveTo(Vector2 place) {
  // The far limit depends on the turned shape: three columns wide in a box that ends at 15, it
  // can't start beyond 12. If the shape is larger than the box, the far limit wins, as min comes
  // last.
  const auto reach = shapeOf(_hand->crystal).turned(_hand->crystal.rotation).reach();
  const auto last = _box.end - reach;
  _hand->at = {std::min(std::max(place.x, float(_box.begin.x)), float(last.x)),
               std::min(std::max(place.y, float(_box.begin.y)), float(last.y))};
  // The hand keeps the fraction and the crystal gets the whole cell: 4.75 lies in cell 4. So small
  // drags add up.
  _hand->crystal.x = int8(_hand->at.x), _hand->crystal.y = int8(_hand->at.y);
}

void GlassBoard::drag(Vector2 way) {
  if (_hand) moveTo(_hand->at + way);
}

bool GlassBoard::canStep(GlassCell way) const {
  if (!_hand) return false;
  const auto to = placeOf(_hand->crystal) + way;
  const auto reach = shapeOf(_hand->crystal).turned(_hand->crystal.rotation).reach();
  // The first and the last cell of its extent must both be inside. At (4,5) with a reach of (2,3)
  // the last one is (5,7).
  return _box.has(to) && _box.has(to + reach - GlassCell{1, 1});
}

bool GlassBoard::canTurn() const { return _hand && shapeOf(_hand->crystal).canTurn(); }

void GlassBoard::turn(int32 quarters) {
  if (!canTurn()) return;
  auto& crystal = _hand->crystal;
  const auto& shape = shapeOf(crystal);
  const auto before = shape.turned(crystal.rotation).axis();
  // Adding 4 keeps the remainder from going negative: from 0, one quarter back gives 3.
  crystal.rotation = int8((crystal.rotation + quarters + 4) % 4);
  // Turning shifts the axis within the shape, so the crystal moves by the difference and the axis
  // stays on its cell, unless the box stops it. The rotation is set before, since moveTo measures
  // the turned shape.
  const auto [x, y] = before - shape.turned(crystal.rotation).axis();
  drag({float(x), float(y)});
}

void GlassBoard::letGo() {
  // What goes back is the crystal as it lay before, without the moves and turns since.
  if (_hand && _hand->from) _placed.push_back(*_hand->from);
  _hand.reset();
}

}  // namespace morva
