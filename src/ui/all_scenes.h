// Managers that every scene has.
#pragma once
#include "engine/object/scene.h"

namespace morva {

// Names the twelve scenes in which a manager is placed; a scene with another name isn't among
// them.
template <class Manager>
Placed inAllScenes() {
  return inScenes<Manager>("FirstCheck", "Caution", "Login", "ComWebAccess", "Title",
                           "CharacterSelect", "Game", "Island", "Reconnect", "IslandConnect",
                           "ShopPurchase", "End");
}

}  // namespace morva
