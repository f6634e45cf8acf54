// What the client keeps on the server for itself.
#pragma once
#include <memory>

#include "net/packets/account.h"

namespace morva {

struct ClientDataBinary {
  enum { FAILED = -1, WAITING = 0, DONE = 1 };

  std::shared_ptr<ClientDataPacket> data = std::make_shared<ClientDataPacket>();
  int32 state = FAILED;  // of the last load or save

  void atLogin() { *this = {}; }
};

}  // namespace morva
