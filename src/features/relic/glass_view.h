// The relic glass on the screen, and the finger on it: held long enough it lifts a crystal, and
// moves the one in hand.
#pragma once
#include "engine/object/event.h"
#include "engine/ui/pointer.h"
#include "features/relic/cells_picture.h"
#include "features/relic/glass_board.h"

namespace morva {

class GlassView : public CellsPicture, public PressListener, public DragListener {
 public:
  /// Told after the finger has changed something on the board.
  std::function<void()> moved;

  void show(std::shared_ptr<GlassBoard> board);
  /// One on the glass that blinks alone; none: all do.
  void choose(std::optional<GlassBoard::Crystal> crystal) { _chosen = crystal; }
  /// A cell that lights up, or shows a picture: the one that can be opened next, or one that opens.
  void mark(std::optional<GlassCell> cell, std::shared_ptr<Texture> picture = nullptr);
  /// While it rests no finger moves anything.
  void setResting(bool rests);

  void onStep() override;
  void onPointerDown(const Pointer& pointer) override;
  void onPointerUp(const Pointer&) override { endHold(); }
  void onPointerExit(const Pointer&) override { endHold(); }
  void onDragBegin(const Pointer& pointer) override;
  void onDrag(const Pointer& pointer) override;

  MEMBERS(GlassView, CellsPicture, _isHolding, _held, _holding)

 private:
  Vector2 cellsAt(Vector2 screen) const;
  void endHold();
  void paintCells();

  std::shared_ptr<GlassBoard> _board;
  std::optional<GlassBoard::Crystal> _chosen, _underFinger;
  double _heldSince = 0;  // frame time
  Vector2 _dragged;       // where the finger was, in cells
  bool _isResting = false;
  std::optional<GlassCell> _marked;
  std::shared_ptr<Texture> _markedWith;

  UIEvent<bool> _isHolding;
  UIEvent<std::string> _held;  // the name of what it holds
  UIEvent<float> _holding;     // how far it is, from 0 to 1
};

}  // namespace morva
