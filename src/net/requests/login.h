// The way into a world, up to the character that enters it.
#pragma once
#include <memory>
#include <string>

#include "engine/task/task.h"

namespace morva {

struct ServerListPacketRes;

/// The login server tells its worlds, and has done its part: the link to it ends.
Task<std::shared_ptr<ServerListPacketRes>> RequestServerListAsync(CancelToken token = {});
Task<bool> RequestServerEnvironmentAsync(CancelToken token = {});

/// The account comes in. When it doesn't, the connection's state tells why.
Task<bool> RequestCustomerLoginAsync(std::string googleID, std::string quilmarToken,
                                     CancelToken token = {});

/// A character enters the world. When it doesn't, the connection's state tells why.
Task<bool> SendLoginRequest(int32 avatarUuid, CancelToken token = {});

}  // namespace morva
