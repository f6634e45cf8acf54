// Every skill use that the server reports comes through here to the screen.
#pragma once
#include "skills/presentation/use.h"

namespace morva::SkillManager {

/// Shows it, or drops it when nobody would see it. What fails is told in the log.
void addSkillExercise(SkillExercise exercise);

/// Whether its effects are to be seen: the player hides some people's.
bool isDrawSkillEffect(const SkillExercise& exercise);

}  // namespace morva::SkillManager

namespace morva {

/// Skills that items bring along share one presenter.
void showItemSkill(Use& use);

}  // namespace morva
