// What the player asks of the islands' server. Each gives false when it refuses or stays silent.
#pragma once
#include <string>

#include "engine/task/task.h"

namespace morva {

struct IslandArangeDataPacket;

/// `mode` 1 edits one's own, 2 visits. IslandState::loginError tells why it doesn't let one in.
Task<bool> SendIslandLogin(int32 owner, int16 mode, std::string password, CancelToken token = {});

// Each fills its part of IslandState
/// Who may visit; asks nothing when that is known.
Task<bool> RequestIslandSettings(CancelToken token = {});
/// What was paid for, page by page.
Task<bool> RequestIslandPaidItems(CancelToken token = {});
Task<bool> RequestIslandPoints(CancelToken token = {});

/// All that stands on the island of that number. Its answer has bits: 2 is a warning.
Task<bool> SendIslandLayout(IslandArangeDataPacket layout, CancelToken token = {});
/// The same as the last word before the link is closed. False when it is dead already.
bool TellIslandLayout(const IslandArangeDataPacket& layout);

}  // namespace morva
