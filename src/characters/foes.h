// Monsters, as far as characters fight them. Whoever keeps the monsters says here how; until then
// there are none.
#pragma once
#include <functional>
#include <optional>

#include "world/object3d.h"

namespace morva {

struct Foe {
  Ref<Object3D> figure;
  bool isAlive = true;
  int32 size = 0;
  int32 level = 0, hp = 0;
  int32 monopoly = 0;  // the party, or the player, that claims it; 0 is nobody
  int32 mother = 0;    // its uuid before it was claimed; 0 when it wasn't
};

struct Foes {
  std::function<std::optional<Foe>(int32 uuid)> find = [](int32) { return std::nullopt; };
  std::function<bool()> InCombatPlayer = [] { return false; };  // one of them fights the player
  std::function<bool()> InCombat = [] { return false; };        // or somebody of the party
  std::function<bool()> isAnyNear = [] { return false; };
  /// The player's own uuid, unless somebody leads the player's party.
  std::function<int32()> partyID = [] { return 0; };
  /// The skill that has struck it last.
  std::function<void(int32 uuid, int32 skill, int32 level, int32 delay)> setAttackedSkill =
      [](int32, int32, int32, int32) {};

  // For familiars that fight by themselves. -1 is none
  struct Search {
    Vector3 around;
    int32 level = 0;  // at least this level; below 0 at most its opposite; 0 is any
    bool farthest = false;
  };
  std::function<int32(const Search&)> search = [](const Search&) { return -1; };
  /// Of those that the party fights.
  std::function<int32(bool mostHp)> searchByHp = [](bool) { return -1; };
};
Foes& foes();
/// The monster that the player has chosen.
std::optional<Foe> chosenFoe();

}  // namespace morva
