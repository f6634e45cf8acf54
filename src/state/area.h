// Where the player goes without having asked for it.
#pragma once
#include <memory>

namespace morva {

struct ChangeAreaPacketResAddPosition;
struct ClientOnlyChangeAreaPacket;
struct SetPositionPacketRes;

struct ForcedAreas {
  std::shared_ptr<ChangeAreaPacketResAddPosition> byServer;
  /// The character is there already. None once the client has followed, or it is elsewhere.
  std::shared_ptr<ClientOnlyChangeAreaPacket> clientOnly;

  /// Where the server has put the player in the field, until they are on their way there.
  std::shared_ptr<SetPositionPacketRes> warp;
  /// Where the player has asked to go last. A yes can name another place.
  std::shared_ptr<SetPositionPacketRes> asked;

  /// In the guild's home on another world, which begins with a login there.
  std::shared_ptr<SetPositionPacketRes> toGuildHome;

  void atLogin() { warp = asked = nullptr, clientOnly = nullptr; }
};

}  // namespace morva
