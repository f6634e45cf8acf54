/*
 * Generates the wire code for friends, blocked players and their online status.
 */
#include "net/packets/friend.h"

#include "net/packets/codec.h"

namespace morva {

template struct Wire<PlayerUuidPacket>;
// The Compressed form is a separate type, so instantiating the plain packet does not cover it.
template struct Wire<Compressed<PlayerUuidPacket>>;
template struct Wire<PlayerUuidNamePacket>;
template struct Wire<Compressed<PlayerUuidNamePacket>>;
template struct Wire<FriendInvitePacketRes>;
template struct Wire<OnlineStatusPacketRes>;
template struct Wire<PlayerOnlineStatusPacket>;
template struct Wire<Compressed<PlayerOnlineStatusPacket>>;
template struct Wire<RequestMultiPlayerOnilneStatusPacket>;

}  // namespace morva
