// The missions of the characters.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// They stand in AccountMissions then.
Task<bool> sendCustomerMissionList(CancelToken token = {});

/// The character that plays gives a quest up.
void SendQuestGiveup(int32 quest);

}  // namespace morva
