// The stage of effects, on which everybody shows every skill.
#pragma once
#include <functional>

#include "engine/task/task.h"
#include "net/packets/skill.h"

namespace morva {

/// What a server would report of a use: skill, user and target, by their uuids on the stage.
using SkillReporter = std::function<SkillExercisePacketRes(int32 skill, int32 user, int32 target)>;

/// Lists them. Who uses one changes with each tap: the player, a member of the party, a stranger,
/// and the player's familiar.
Task<> showSkills(SkillReporter report);

}  // namespace morva
