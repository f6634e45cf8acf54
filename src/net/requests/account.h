// Who a character is.
#pragma once
#include "net/ask.h"
#include "net/packets/account.h"

namespace morva {

inline Task<Reply<AvatarNamePacketRes>> RequestAvatarName(int32 uuid, CancelToken token = {}) {
  return ask<AvatarNamePacketRes>(PI_PersonalName, AvatarUuidPacket{uuid}, kPatience, token);
}
/// Whose character it is. The answer comes as a message (state/message.h).
inline void SendGetVicinageCustomerUUID(int32 uuid) {
  send(PI_GetCustomerFromAvatar, AvatarUuidPacket{uuid});
}

}  // namespace morva
