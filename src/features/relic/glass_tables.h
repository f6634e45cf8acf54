// What the archives and the master data say of crystals and of the glass.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "net/packets/relic.h"
#include "state/master/relic.h"
#include "state/relic_shape.h"

namespace morva {

struct GlassTables {
  /// An item that helps to break a crystal.
  struct Support {
    int32 chance = 0;  // more of a great success, in percent
    int32 gain = 0;    // more points, in percent
    std::string comment;
  };
  using Panels = std::map<GlassCell, int32>;  // what colour a cell has

  std::map<int32, CrystalShape> shapes;
  std::map<int32, int32> costs;          // of the cell that makes the glass so large
  std::map<int32, std::string> bonuses;  // of a panel under a crystal of its colour
  std::map<int32, Panels> panels;        // by the glass's kind of fighter
  std::map<int32, Support> supports;     // by item
  std::map<int32, RelicCrystalDB> crystals;

  /// Points for the next cell; none when there is none to be had.
  std::optional<int32> nextCost(int32 size) const;
  /// A stand-in for one that nobody knows.
  RelicCrystalDB crystal(int32 id) const;
  /// Several of them may lie on the glass.
  bool mayRepeat(int32 id) const;
  /// Null for a shape that there isn't.
  const CrystalShape* shape(int32 type) const;
  /// Of a known shape and colour. All others are left out wherever crystals show.
  bool isSound(const RelicCrystalPacket& crystal) const;
};

/// Read when they are first needed.
const GlassTables& glassTables();

inline constexpr int32 kGlassColors = 6;  // red, blue, green, yellow, white and black
/// With a square of its colour.
std::string crystalName(const RelicCrystalPacket& crystal);

/// What can come out of a sealed crystal, by its item's script.
struct SealedCrystal {
  std::vector<int32> crystals, shapes, colors;
};
SealedCrystal readSealedCrystal(std::string_view script);

}  // namespace morva
