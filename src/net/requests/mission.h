// The missions of the account's characters.
#pragma once
#include "engine/task/task.h"

namespace morva {

/// They stand in AccountMissions then.
Task<bool> sendCustomerMissionList(CancelToken token = {});

}  // namespace morva
