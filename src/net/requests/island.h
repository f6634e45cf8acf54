// What the player asks of the islands' server. Each gives false when it refuses or stays silent.
#pragma once
#include <functional>
#include <memory>
#include <optional>

#include "net/packets/island.h"
#include "net/passage.h"

namespace morva {

/// The server's yes counts whenever it comes: `enter` is told then.
Task<Passage> SendIslandLogin(IslandLoginPacket wish, std::function<void()> enter, double patience,
                              CancelToken token);

/// A page of others' islands, from 1 on; `type` is one of OtherIslandTypePacket's. None without an
/// answer.
Task<std::shared_ptr<OtherIslandStatusPacketList>> RequestOtherIslands(int8 type, bool withStall,
                                                                       int32 page,
                                                                       CancelToken token);
/// The title, the rule for guests and their password.
Deed<bool> SendIslandSettings(IslandCustomerStatusPacket settings, CancelToken token);

// The owner's four places, numbered from 1
// The server says 0 for yes, 2 when the bag is full, 3 when a house is in the way;
// `follow` is told of a yes
Settling<IslandAddPacketRes> SendIslandAdd(int32 number, int32 item, std::function<void()> follow,
                                           CancelToken token);
/// Nobody comes in there any more.
Settling<IslandAddPacketRes> SendIslandDestruction(int32 number, std::function<void()> follow,
                                                   CancelToken token);
/// Where guests come in, times 100, and where the owner does.
Deed<bool> SendIslandFirstLogin(int32 places, CancelToken token);
/// The player goes there, as soon as the server says so: `enter` is told.
Task<Passage> SendIslandMove(int32 number, std::function<void()> enter, CancelToken token);

// Each fills its part of IslandState
/// Who may visit; asks nothing when that is known.
Task<bool> RequestIslandSettings(CancelToken token = {});
/// What was paid for, page by page.
Task<bool> RequestIslandPaidItems(CancelToken token = {});
Task<bool> RequestIslandPoints(CancelToken token = {});
/// The islands of whoever the player is with.
Task<bool> RequestIslandList(CancelToken token);

/// All that stands on the island of that number, or in a house. The server tells the bag anew.
Settling<ResultPacket> SendLayout(const IslandArangeDataPacket& island);
Settling<ResultPacket> SendLayout(const HouseWriteArangePacket& house);
/// The same as the last word before the link is closed. False when it is dead already.
bool TellLayout(const IslandArangeDataPacket& island);
bool TellLayout(const HouseWriteArangePacket& house);

}  // namespace morva
