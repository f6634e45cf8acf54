#include "hud/shortcuts/slot_kind.h"

namespace morva {

const SlotKind* slotKind(uint8 type) {
  // As eShortCutType numbers them
  static const SlotKind* const kKinds[] = {
      &kAttacks,   &kSkills,   &kTemporarySkills, &kHealingItems, &kUsableItems,
      &kGear,      &kEmotions, &kIslandTools,     &kPages,        &kPets,
      &kCommunity, &kSystem,   &kTransformations, &kOnlineStatus, &kPhrases};
  return type < std::size(kKinds) ? kKinds[type] : nullptr;
}

}  // namespace morva
