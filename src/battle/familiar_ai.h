// What each player tells familiars to do: when something holds for somebody, do something to
// somebody. Six rules for each kind, kept on this device.
#pragma once
#include <array>
#include <map>
#include <optional>
#include <string>

#include "engine/base/types.h"

namespace morva {

namespace FamiliarData {

/// The model of a familiar, and what else is different about its kind.
struct Kind {
  int32 skill = 0;  // that calls it
  float plateHeight = 3.3f;
  bool followsPresets = false;
  int32 pause = 3;  // seconds between two decisions
};
const Kind& kindOf(int32 model);
/// Whom it calls heeds what the player has written.
bool takesPresets(int32 skill);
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

/// The four parts of a rule, in its order.
enum class Part { ConditionTarget, Condition, ActionTarget, Action, COUNT };
/// The keys of what the player can choose there, by their values.
std::vector<const char*> choicesOf(Part part);

struct FamiliarAI {
  std::string name;
  std::array<std::optional<int32>, size_t(Part::COUNT)> parts;  // by Part

  bool operator==(const FamiliarAI&) const = default;
  int32 at(Part part) const { return parts[size_t(part)].value_or(0); }
  /// Half a rule isn't followed, nor kept.
  bool isValidityAI() const;
};

}  // namespace FamiliarData

class FamiliarAIData {
 public:
  static constexpr size_t AI_MAX = 6;
  using Rules = std::array<FamiliarData::FamiliarAI, AI_MAX>;

  /// By the skill that calls the familiar. Somebody who will follow them wants at least one:
  /// without any, there is one to attack who is near.
  const Rules& getFamiliarAIList(int32 skill, bool needsOne);
  /// Keeps them in the file, too. Throws when it can't: then the old ones stay.
  void setFamiliarAIList(int32 skill, const Rules& rules);

 private:
  friend FamiliarAIData& familiarAIData();
  Rules& rulesOf(int32 skill);
  void readFile();
  void writeFile() const;
  std::map<int32, Rules> _rules;
  int32 _player = 0;  // whose they are
};
/// Of the character that plays.
FamiliarAIData& familiarAIData();

}  // namespace morva
