// Who a character is. The answers come as messages (state/message.h).
#pragma once
#include "net/packets/account.h"
#include "net/send.h"

namespace morva {

inline void sendRequestAvatarName(int32 uuid) { send(PI_PersonalName, AvatarUuidPacket{uuid}); }
/// Of those that were deleted, too.
inline void sendRequestAvatarNameIgnoreDeleteAvatar(int32 uuid) {
  send(PI_PersonalNameIgnoreDeleteAvatar, AvatarUuidPacket{uuid});
}
/// Whose character it is.
inline void SendGetVicinageCustomerUUID(int32 uuid) {
  send(PI_GetCustomerFromAvatar, AvatarUuidPacket{uuid});
}

}  // namespace morva
