// What the player's own familiars are told to do: the server moves them and fights, the client
// decides by the player's presets.
#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/base/types.h"
#include "engine/math/vector.h"

namespace morva {

class Player;
class Vicinage;

namespace FamiliarData {

/// The model of a familiar, and what else is different about its kind.
struct Kind {
  int32 skill = 0;  // that calls it
  float plateHeight = 3.3f;
  bool followsPresets = false;
  int32 pause = 3;  // seconds between two decisions
};
const Kind& kindOf(int32 model);
/// How many skills it has, by the skill that calls it.
int32 getMaxActivityLv(int32 skill);

enum CONDITION_TARGET : int32 { IF_MYSELF, IF_PLAYER, IF_UNIT_1, IF_UNIT_2, IF_UNIT_3 };
enum CONDITION : int32 {
  CONDITION_NEAR = 0,
  CONDITION_FAR = 1,
  CONDITION_ALWAYS = 2,
  CONDITION_HP_UNDER_10 = 3,
  CONDITION_HP_UNDER_90 = 11,
  CONDITION_NEAR_FRAIL = 12,
  CONDITION_FAR_FRAIL = 13,
  CONDITION_NEAR_STRONG = 14,
  CONDITION_FAR_STRONG = 15,
  CONDITION_MAXIMUM_HP_ENEMY = 16,
  CONDITION_MINIMUM_HP_ENEMY = 17,
};
enum ACTION_TARGET : int32 {
  TARGET_MYSELF,
  TARGET_PLAYER,
  TARGET_ENEMY,
  TARGET_UNIT_1,
  TARGET_UNIT_2,
  TARGET_UNIT_3
};
enum ACTION : int32 {
  ACTION_ATTACK,
  ACTION_APPROACH,
  ACTION_DISENGAGE,
  ACTION_USE_SKILL_1,
  ACTION_USE_SKILL_4 = 6,
  ACTION_WAIT
};

/// When the condition holds for somebody, it does something to somebody.
struct FamiliarAI {
  int32 conditionTarget = IF_MYSELF, condition = CONDITION_NEAR;
  int32 actionTarget = TARGET_ENEMY, action = ACTION_ATTACK;
};
/// The complete ones, in the player's order, by the skill that calls the familiar. Whoever keeps
/// them says them here.
std::function<std::vector<FamiliarAI>(int32 skill)>& familiarPresets();

}  // namespace FamiliarData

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
  int32 _enemy = -1;
};

/// Before a familiar is commanded to heal: it shall heal whoever is worst off.
void preparationCommandSkillUse(const Player& player, int32 familiar, int32 skill);

}  // namespace morva
