/*
 * Holds the one shared Foes table and looks the player's target up in it, if that is a monster.
 */
#include "characters/foes.h"

#include "engine/base/global.h"
#include "world/target.h"

namespace morva {
namespace {
Global<Foes> theFoes;
}

Foes& foes() { return *theFoes; }

std::optional<Foe> chosenFoe() {
  return target().type == Target::MONSTER ? foes().find(target().id) : std::nullopt;
}

}  // namespace morva
