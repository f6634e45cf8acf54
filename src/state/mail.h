// The player's mails, as the server told them last. What one says is asked when it is opened.
#pragma once
#include <vector>

#include "net/packets/mail.h"

namespace morva {

struct Mailbox {
  std::vector<TitlePacket> titles;

  void atLogin() { titles.clear(); }
};

}  // namespace morva
