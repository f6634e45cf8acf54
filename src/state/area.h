// Where the player goes without having asked for it.
#pragma once
#include <memory>

namespace morva {

struct ChangeAreaPacketResAddPosition;
struct ClientOnlyChangeAreaPacket;

struct ForcedAreas {
  std::shared_ptr<ChangeAreaPacketResAddPosition> byServer;
  std::shared_ptr<ClientOnlyChangeAreaPacket> clientOnly;

  void atLogin() {}
};

}  // namespace morva
