// The player's mails, as the server told them last. What one says is asked when it is opened.
#pragma once
#include <vector>

#include "engine/observe/observable.h"
#include "net/packets/mail.h"

namespace morva {

struct Mailbox {
  Observable<std::vector<TitlePacket>> titles;
  Observable<bool> hasNews;  // something has come that isn't among them

  void atLogin() { titles = std::vector<TitlePacket>(), hasNews = false; }
};

}  // namespace morva
