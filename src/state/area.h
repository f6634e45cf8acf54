// Where the player goes without having asked for it.
#pragma once
#include <memory>

namespace morva {

struct ChangeAreaPacketResAddPosition;
struct ClientOnlyChangeAreaPacket;
struct SetPositionPacketRes;

struct ForcedAreas {
  std::shared_ptr<ChangeAreaPacketResAddPosition> byServer;
  std::shared_ptr<ClientOnlyChangeAreaPacket> clientOnly;

  std::shared_ptr<SetPositionPacketRes> warp;  // in the field, once sceneState is SETPOS

  /// In the guild's home on another world, which begins with a login there.
  std::shared_ptr<SetPositionPacketRes> toGuildHome;

  void atLogin() { warp = nullptr; }
};

}  // namespace morva
