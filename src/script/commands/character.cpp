// The player's character, as scripts see and change it.
#include "characters/player.h"
#include "script/engine/character_parameters.h"
#include "script/engine/interpreter.h"
#include "skills/rules/book.h"

namespace morva {
namespace {

int32 readParameter(Run& run, int32 id) { return readCharacterParameter(run.script, id); }
const auto parameters = commands<readParameter>(98, 99, Numbered{98});

int32 getSkillLevel(int32 skill) { return SkillManager::getSkillLvByID(skill); }
const auto skillLevels = commands<getSkillLevel>(96, 97, Numbered{96});

void checkSkill(Run& run, int32 skill, int32 level, int32 mode) {
  const int32 own = SkillManager::getDBSkill(skill) ? SkillManager::getSkillLvByID(skill) : 0;
  const bool isRight = mode == 0 ? own == level : mode == 2 ? own >= level : own <= level;
  run.variables().setResult(own > 0 && isRight);
}
const auto skillChecks = command<checkSkill>(187, masked);

int32 getSex() { return Player::Instance()->status.gender + 1; }
const auto sexes = command<getSex>(346);

}  // namespace
}  // namespace morva
