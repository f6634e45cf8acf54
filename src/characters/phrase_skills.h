// Skills that a player's fixed phrases use: one after another, as soon as the character can.
#pragma once
#include <deque>

#include "engine/base/types.h"

namespace morva {

class Player;
struct Skill;

class AutomaticSkillUse {
 public:
  static constexpr size_t SKILL_LIST_MAX = 100;
  enum SKILL_TARGET : int32 { TARGET_ME, TARGET_PT1, TARGET_PT2, TARGET_PT3 };

  /// The player reads why, when it can't be used like this.
  void setAutomaticSkill(const Skill& skill, int32 level, int32 target);
  /// The player wants something else, and reads that the rest is dropped.
  void clearSkill();
  /// Once a frame.
  void Update(Player& player);
  bool empty() const { return _waiting.empty(); }

 private:
  struct SkillData {
    int32 skill, level, target;
  };
  std::deque<SkillData> _waiting;
  int32 _pause = 0;  // milliseconds until the next one
};

}  // namespace morva
