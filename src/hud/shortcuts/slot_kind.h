// What a slot of the shortcut bar can hold: how each kind looks, when it can be used, what a press
// does, and what players read of it where they choose.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/task/task.h"
#include "foundation/game_colors.h"
#include "state/shortcut.h"

namespace morva {

struct Sprite;

struct SlotKind {
  using Slot = const ShortCutSaveDataUnit&;
  struct Caption {
    std::string text;
    uint32 color = COLOR_WHITE;
    std::string name = "";  // where several share a picture
  };
  struct Words {
    std::string name;
    std::string comment = "";
  };

  const char* name;  // its key
  std::shared_ptr<Sprite> (*icon)(Slot);
  Caption (*caption)(Slot);
  void (*press)(Slot);
  bool (*isUsable)(Slot);
  /// Empty for what isn't there any more.
  Words (*describe)(Slot);
  /// What the player could put into a slot now.
  std::vector<ShortCutSaveDataUnit> (*offers)();
};

/// None for an empty slot.
const SlotKind* slotKind(uint8 type);

/// Learns what only some accounts are offered.
Task<> askWhatIsOffered(CancelToken token);

// The rows, by what they are about
extern const SlotKind kAttacks, kSkills, kTemporarySkills;    // skill_slots.cpp
extern const SlotKind kHealingItems, kUsableItems, kGear;     // item_slots.cpp
extern const SlotKind kEmotions, kTransformations, kPhrases;  // deed_slots.cpp
extern const SlotKind kPages, kPets, kCommunity, kSystem, kOnlineStatus, kIslandTools;

}  // namespace morva
