// Who takes part when one area gives way to another.
#pragma once
#include "engine/base/types.h"

namespace morva {

class AreaManager;

/// In the order in which they are told. What isn't in the game yet is passed over.
enum class MapChange : uint8 {
  // Before every warp, also one within the area
  END_CASTS,
  REMOVE_SCRIPT_PICTURES,
  // Once the new area stands
  PLACE_PLAYER,     // at the area's entry
  CENTER_CAMERA,    // on the player, at once
  REMOVE_MONSTERS,  // and what they left
  CLEAR_SCRIPT_FADE,
  REMOVE_EVENT_BOARD,
  REMOVE_PEOPLE,
  REMOVE_EFFECTS,  // but not the lights that go with people, nor what lies on the ground
  // These two only where the player comes to another place, be it a copy of this one
  CLEAR_GROUND,
  REMOVE_TREASURES,
  RESET_SCRIPT_OBJECTS,
  LOAD_MONSTER_ATTACKS,
  CHOOSE_MARKERS,  // from here on the area's own number is known
  CLEAR_NPC_MARKS,
  REMOVE_AREA_ATTACKS,
  ASK_ONLINE_STATUS,
  COUNT
};

/// Each step has one owner, who says beside what it does:
/// const auto monstersGo = onMapChange(MapChange::REMOVE_MONSTERS, [](AreaManager&) { ... });
[[nodiscard]] bool onMapChange(MapChange step, void (*task)(AreaManager& area));
void tellMapChange(MapChange step, AreaManager& area);

}  // namespace morva
