/*
 * Draws the board as a list of marks, one or more to a cell, and turns touches into lifting and
 * dragging. A press on a crystal starts a hold, onStep measures it and lifts the crystal when the
 * time is full, and from then on onDrag moves it. The board is shared with whoever called show, so
 * it is painted anew on each step instead of waiting for news of a change.
 */
#include "features/relic/glass_view.h"

#include "engine/base/clock.h"
#include "foundation/lookup.h"
#include "state/relic.h"
#include "ui/ui_surroundings.h"

namespace morva {
namespace {

constexpr double kLongPush = 1.5;

Vector2 toVector(GlassCell cell) { return {float(cell.x), float(cell.y)}; }

}  // namespace

void GlassView::show(std::shared_ptr<GlassBoard> board) {
  _board = std::move(board);
  cells = toVector(_board->box().size());
}

void GlassView::mark(std::optional<GlassCell> cell, std::shared_ptr<Texture> picture) {
  _marked = cell;
  _markedWith = std::move(picture);
}

void GlassView::setResting(bool rests) {
  _isResting = rests;
  // A hold under way must end here, or onStep would still lift the crystal.
  if (rests) endHold();
}

// ---- The finger

Vector2 GlassView::cellsAt(Vector2 screen) const {
  const auto area = rect().area();
  const auto point = rect().toLocal(screen);
  // Counted from the top left corner of the box, with y downward as on the board. In an area 300
  // wide with 15 columns, 50 from the left is 2.5.
  return {(point.x - area.x) / area.width * cells->x,
          (area.top() - point.y) / area.height * cells->y};
}

void GlassView::onPointerDown(const Pointer& pointer) {
  if (!_board || _board->hand() || _isResting) return;
  const auto [x, y] = cellsAt(pointer.position);
  // Cutting off the fraction gives the cell within the box; its begin makes it a cell of the
  // glass.
  const auto* crystal = _board->crystalAt(_board->box().begin + GlassCell{int32(x), int32(y)});
  if (!crystal) return endHold();
  // Still the same crystal, so the time already held goes on counting.
  if (_underFinger == *crystal) return;
  _underFinger = *crystal;
  _heldSince = clock().frameTime();
  _held(crystalName(kindOf(*crystal)));
  _isHolding(true);
}

void GlassView::endHold() {
  if (_underFinger) _isHolding(false);
  _underFinger.reset();
}

void GlassView::onDragBegin(const Pointer& pointer) { _dragged = cellsAt(pointer.start); }

void GlassView::onDrag(const Pointer& pointer) {
  // The position is stored even when nothing may move. Otherwise a crystal lifted in the middle of
  // a drag would jump by the whole way since its start.
  const auto from = std::exchange(_dragged, cellsAt(pointer.position));
  if (!_board || !_board->hand() || _isResting) return;
  _board->drag(_dragged - from);
  callIfSet(moved);
}

void GlassView::onStep() {
  if (!_board) return;
  if (_underFinger) {
    // Held for 0.75 seconds, it reports 0.5.
    const double held = clock().frameTime() - _heldSince;
    _holding(float(std::min(held / kLongPush, 1.0)));
    if (held >= kLongPush) {
      // The lift comes before endHold, which clears the crystal that is handed over here.
      _board->lift(*_underFinger);
      endHold();
      callIfSet(moved);
    }
  }
  paintCells();
}

// ---- What it looks like

void GlassView::paintCells() {
  const auto& box = _board->box();
  // Swings between 0.1 and 0.35.
  const auto light = float(std::abs(std::sin(clock().frameTime()))) * .25f + .1f;
  std::vector<Mark> all;
  const auto add = [&](GlassCell cell, std::shared_ptr<Texture> picture, float alpha = 1,
                       bool isLight = false) {
    if (box.has(cell))
      all.push_back({toVector(cell - box.begin), std::move(picture), alpha, isLight});
  };
  const auto addCrystal = [&](const GlassBoard::Crystal& crystal, bool blinks) {
    const auto picture = coloredPicture("crysta", crystal.color);
    for (const auto& cell : _board->cellsOf(crystal)) {
      add(cell.at, picture);
      if (blinks) add(cell.at, picture, light, true);
    }
  };

  const auto& hand = _board->hand();
  // The crystal under the finger goes before the chosen one. With neither, those on the glass
  // blink only while the hand is empty.
  const auto& alone = _underFinger ? _underFinger : _chosen;
  for (const auto& crystal : _board->placed())
    addCrystal(crystal, alone ? crystal == *alone : !hand);
  if (hand) addCrystal(hand->crystal, true);

  // Panels show through crystals of their own colour.
  constexpr float kPanel = 207.f / 255;
  std::map<GlassCell, int32> covers;
  const auto cover = [&](const GlassBoard::Crystal& crystal) {
    for (const auto& cell : _board->cellsOf(crystal))
      if (cell.isBlock) covers.insert_or_assign(cell.at, crystal.color);
  };
  for (const auto& crystal : _board->placed()) cover(crystal);
  // The hand comes last, so its colour replaces that of a crystal lying beneath it.
  if (hand) cover(hand->crystal);
  for (int32 x = box.begin.x; x < box.end.x; ++x)
    for (int32 y = box.begin.y; y < box.end.y; ++y) {
      const GlassCell cell{x, y};
      const int32 panel = _board->panel(cell);
      // A cell that nothing covers falls back to the panel's own colour and so passes too.
      if (panel >= 0 && get(covers, cell, panel) == panel)
        add(cell, coloredPicture("color_panel", panel), kPanel);
      if (_board->isOpen(cell))
        add(cell, nullptr, .05f);
      else
        add(cell, glassPicture("lock"));
    }

  if (hand)
    for (const auto& cell : _board->cellsOf(hand->crystal))
      if (_board->isOneTooMany(hand->crystal) || !_board->isOpen(cell.at) ||
          _board->crystalAt(cell.at))
        add(cell.at, glassPicture("not_put"));
  if (_marked) add(*_marked, _markedWith, _markedWith ? 1 : light);
  marks = all;
}

}  // namespace morva
