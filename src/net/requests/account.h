// Who a character is, and whose device an account is on.
#pragma once
#include "net/ask.h"
#include "net/packets/account.h"

namespace morva {

inline Task<Reply<AvatarNamePacketRes>> RequestAvatarName(int32 uuid, CancelToken token = {}) {
  return askAbout<AvatarNamePacketRes>(PI_PersonalName, AvatarUuidPacket{uuid}, kPatience, token,
                                       [=](const auto& name) { return name.avatarUuid == uuid; });
}
/// Whose character it is. The answer comes as a message (state/message.h).
inline void SendGetVicinageCustomerUUID(int32 uuid) {
  send(PI_GetCustomerFromAvatar, AvatarUuidPacket{uuid});
}

/// A step of the move to this device, of the account that the code stands for. The game server
/// takes its time.
template <PacketIdToClient step>
Task<Reply<MigrationResultPacket>> RequestMigration(std::string distribution, std::string code,
                                                    CancelToken token) {
  return ask<MigrationResultPacket>(
      step, MigrationPacket{std::move(distribution), {std::move(code)}}, Patience{1800}, token);
}

}  // namespace morva
