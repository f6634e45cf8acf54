// What the player can turn into, piece by piece.
#pragma once
#include <vector>

#include "net/packets/transform.h"
#include "state/transform_kind.h"

namespace morva {

struct TransformItem {
  std::shared_ptr<const TransformKind> kind;
  TransformItemKeyPacket key;
  bool isFavorite = false;

  int32 speed() const { return kind->speed + key.lv; }
  /// It gets no faster; if there is a next one, it may become that.
  bool isLvMax() const { return speed() == kind->maxSpeed; }
  bool isGrowthLimit() const { return isLvMax() && kind->nextRank == 0; }
  /// It is good for nothing but to raise the rank of others.
  bool isMaterial() const { return kind->rank == 0 && kind->speed == 0 && kind->nextRank == 0; }
  /// With its level, if it has one.
  std::string name() const;
};
/// One piece, which is told from others by being itself.
using TransformItemRef = std::shared_ptr<const TransformItem>;

std::vector<TransformItemRef> transformItems();

/// It is what the player looks like now.
bool isWorn(const TransformItemKeyPacket& key);

/// The player turns into it, or, if that is so already, back. What hinders that is said.
void useTransformItem(const TransformItemKeyPacket& key);

const char* rankName(int32 rank);

}  // namespace morva
