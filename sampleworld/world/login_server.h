// The login server, which knows the worlds.
#pragma once
#include "net/packets/login.h"
#include "sampleworld/world/protocol_server.h"

namespace morva::sample {

class LoginServer : public ProtocolServer {
 public:
  explicit LoginServer(std::vector<ServerInfomationPacket> worlds);
  // Ended here and not left to the base, because the mutex, the worlds and this class's answer are
  // gone by the time the base is destroyed.
  ~LoginServer() override { end(); }

 private:
  void answer(Guest& guest, uint16 id, ByteView payload) override;
  std::string messageName(uint16 id) const override;

  std::recursive_mutex _ownTurn;
  std::vector<ServerInfomationPacket> _worlds;
};

}  // namespace morva::sample
