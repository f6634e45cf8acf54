// What the player's own familiars are told to do: the server moves them and fights, the client
// decides by the player's presets.
#pragma once
#include <optional>

#include "engine/base/types.h"
#include "engine/math/vector.h"

namespace morva {

class Player;
class Vicinage;

/// One of the player's familiars decides, every few seconds.
class FamiliarMind {
 public:
  void update(const Player& player, const Vicinage& self);

 private:
  struct Deciding;
  bool isMet(const Deciding& now);
  bool act(const Deciding& now);
  bool chooseEnemy(Vector3 around, int32 level, bool farthest);
  bool hasEnemy(const Vicinage& self);

  int32 _pause = 0;  // milliseconds
  std::optional<Vector3> _goal;
  int32 _stands = 0;  // milliseconds, though it has a goal
  int32 _enemy = -1;
};

/// Before a familiar is commanded to heal: it shall heal whoever is worst off.
void preparationCommandSkillUse(const Player& player, int32 familiar, int32 skill);

}  // namespace morva
