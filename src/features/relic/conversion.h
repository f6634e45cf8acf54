// What breaking a crystal may bring, and what helps.
#pragma once
#include "engine/object/scene_object.h"
#include "engine/task/task.h"
#include "net/packets/relic.h"
#include "state/item.h"
#include "state/master/relic.h"

namespace morva {

/// In percent, and never so low that nothing is left.
inline int32 conversionRate(const RelicCrystalDB& crystal) {
  return std::max(crystal.conversionRate, -99);
}

struct ConversionValues {
  int32 least = 1, most = 6;  // points of a success; a great one doubles them
  int32 greatChance = 0;      // in percent
  int32 bonus = 0;            // points on top of either
  int32 mostOfGreat() const { return bonus + 2 * most; }
};
/// `support` may be none.
ConversionValues conversionValues(const RelicCrystalPacket& crystal, const ItemRef& support);
std::string conversionText(const RelicCrystalPacket& crystal, const ItemRef& support);

/// One of the bag, or none; the same when the player closes the window.
Task<ItemRef> chooseSupport(ItemRef chosen, Ref<SceneObject> owner);

}  // namespace morva
