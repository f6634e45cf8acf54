// Rooms to chat in. Where rooms have trades, each request has a message of its own; the answers are
// the same.
#pragma once
#include "net/ask.h"
#include "net/packets/group.h"

namespace morva {

using GroupAnswer = Task<Reply<ResultPacket>>;

/// A room of the player's own, or other settings for it.
GroupAnswer CreateGroup(GroupNewSetting setting, CancelToken token);
Task<Reply<GroupNewSearchList>> SearchGroups(int16 category, int16 password, CancelToken token);
/// The room is asked for, too.
GroupAnswer JoinGroup(int32 group, std::string password, CancelToken token = {});
GroupAnswer LeaveGroup(CancelToken token);
/// What the room is like now.
Task<Reply<GroupNewInformation>> ReadGroup(CancelToken token = {});

void SendGroupInvite(int32 uuid);
void SendGroupAssignment(int32 uuid);
void SendGroupKick(int32 uuid);
void SendGroupNotJoin(int32 group, int32 inviter);

}  // namespace morva
