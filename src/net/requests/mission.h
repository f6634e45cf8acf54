// The missions of the characters.
#pragma once
#include "net/deed.h"

namespace morva {

/// They stand in AccountMissions then.
Task<bool> sendCustomerMissionList(CancelToken token = {});

/// How far the character may come in the story.
void sendMissionMaxNumber();
/// The character that plays gives a quest up. A no is told by its handler.
Settling<ResultPacket> SendQuestGiveup(int32 quest, CancelToken token);

}  // namespace morva
