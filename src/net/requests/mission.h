// The missions of the characters.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// They stand in AccountMissions then.
Task<bool> sendCustomerMissionList(CancelToken token = {});

/// How far the character may come in the story.
void sendMissionMaxNumber();
/// The character that plays gives a quest up.
void SendQuestGiveup(int32 quest);

}  // namespace morva
