// The login server, which knows the worlds, and each world's game server.
#pragma once
#include "net/packets/login.h"
#include "sampleworld/world/characters.h"
#include "sampleworld/world/protocol_server.h"

namespace morva::sample {

class LoginServer : public ProtocolServer {
 public:
  explicit LoginServer(std::vector<ServerInfomationPacket> worlds);
  ~LoginServer() override { end(); }

 private:
  std::string messageName(uint16 id) const override;
};

class GameServer : public ProtocolServer {
 public:
  GameServer(std::string world, Characters& characters);
  ~GameServer() override { end(); }

  /// What the account's login is answered with: 0 welcomes it.
  std::atomic<int8> loginResult = 0;
  /// A new name for a character costs one.
  std::atomic<int32> renameTickets = 3;
};

}  // namespace morva::sample
