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

/// At the program's start. A feature adds its own:
///
///   const auto inShortcuts = slotKinds({{TYPE_PET, kindOf<kFunctions>("shortcut_pet"_text)}});
bool slotKinds(std::initializer_list<std::pair<eShortCutType, SlotKind>> kinds);

/// None for an empty slot.
const SlotKind* slotKind(uint8 type);

/// Learns what only some accounts are offered.
Task<> askWhatIsOffered(CancelToken token);

}  // namespace morva
