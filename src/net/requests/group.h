// Rooms to chat in. Where rooms have trades, each request has a message of its own; the answers are
// the same.
#pragma once
#include "net/deed.h"
#include "net/packets/group.h"

namespace morva {

// The server tells the room anew after each, however late the answer comes
using GroupAnswer = Settling<ResultPacket>;

/// A room of the player's own, or other settings for it.
GroupAnswer CreateGroup(GroupNewSetting setting, CancelToken token);
Task<Reply<GroupNewSearchList>> SearchGroups(int16 category, int16 password, CancelToken token);
GroupAnswer JoinGroup(int32 group, std::string password, CancelToken token = {});
GroupAnswer LeaveGroup(CancelToken token);
/// What the room is like now.
Task<Reply<GroupNewInformation>> ReadGroup(CancelToken token = {});

/// Says what the player gives for each thing that the leader wants; 0 is nothing.
void SendGroupTradeItems(int32 group, std::vector<int32> uuids);
/// Waits for the other one to agree, too, for as long as the token lasts. Who gives up may be too
/// late.
Settling<GroupTradeOtherFinalDecidePacketRes> AgreeToGroupTrade(int32 group, CancelToken token);
void CancelGroupTrade(int32 group);
/// After one trade there can be another.
void RenewGroupTrade(int32 group);

/// A no is told by its handler.
GroupAnswer SendGroupInvite(int32 uuid, CancelToken token);
GroupAnswer SendGroupAssignment(int32 uuid, CancelToken token);
GroupAnswer SendGroupKick(int32 uuid, CancelToken token);
void SendGroupNotJoin(int32 group, int32 inviter);

}  // namespace morva
