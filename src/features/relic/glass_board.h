// The relic glass as the player lays it out: cells that open one by one in a spiral, the crystals
// on them, and one in hand. It decides nothing, and asks nobody.
#pragma once
#include <optional>

#include "engine/math/vector.h"
#include "features/relic/glass_tables.h"

namespace morva {

class GlassBoard {
 public:
  static constexpr int32 kSide = 15;
  using Crystal = RelicCrystalSettingItemPacket;

  /// All that can ever be opened lies between these; `end` is behind the last column and row.
  struct Box {
    GlassCell begin, end;
    GlassCell size() const { return end - begin; }
    bool has(GlassCell cell) const {
      return cell.x >= begin.x && cell.y >= begin.y && cell.x < end.x && cell.y < end.y;
    }
  };

  /// `cap` is how many cells can ever be opened.
  GlassBoard(const GlassTables& tables, int32 cap);

  /// As the server has it now. What is in hand stays there.
  void set(int32 size, std::vector<Crystal> placed);
  void setJob(int32 job) { _job = job; }

  const Box& box() const { return _box; }
  bool isOpen(GlassCell cell) const;
  /// None when all are open.
  std::optional<GlassCell> nextCell() const;
  /// -1 for no colour.
  int32 panel(GlassCell cell) const;
  /// Without the one in hand.
  const std::vector<Crystal>& placed() const { return _placed; }
  const Crystal* crystalAt(GlassCell cell) const;  // null where none lies
  /// Every cell that it seems to cover, within the glass or not.
  std::vector<CrystalShape::Cell> cellsOf(const Crystal& crystal) const;

  /// Another one of these lies there, and that is one too many.
  bool isOneTooMany(const Crystal& crystal) const;
  bool fits(const Crystal& crystal) const;
  /// The first place where it fits, column by column, turned as it needs to be.
  std::optional<Crystal> freePlace(const RelicCrystalPacket& crystal) const;
  /// How many panels of its own colour it covers.
  int32 matches(const Crystal& crystal) const;

  struct Hand {
    Crystal crystal;
    std::optional<Crystal> from;  // where it lay on the glass; none out of the bag
    Vector2 at;                   // in cells: a finger need not stop at the edge of one
  };
  const std::optional<Hand>& hand() const { return _hand; }
  void take(const RelicCrystalPacket& crystal);
  void lift(const Crystal& crystal);
  /// So many cells, but not out of the box.
  void drag(Vector2 way);
  bool canStep(GlassCell way) const;
  bool canTurn() const;
  /// Around its axis, so many quarters to the left.
  void turn(int32 quarters);
  /// It lies again where it lay, or in the bag.
  void letGo();

 private:
  const CrystalShape& shapeOf(const Crystal& crystal) const;
  void moveTo(Vector2 place);

  const GlassTables& _tables;
  int32 _cap, _size = 0, _job = 0;
  Box _box;
  std::vector<Crystal> _placed;
  std::optional<Hand> _hand;
};

}  // namespace morva
