// Why a server hasn't let the character in.
#pragma once
#include "foundation/localized_text.h"
#include "net/client_socket.h"

namespace morva {

/// Null when it has said nothing.
inline const char* whyNotLetIn() {
  switch (clientSocket().ConnectStatus) {
    case eConnection::LogionDouble:
      return "character_is_played"_text;
    case eConnection::LoginFail:
    case eConnection::LoginUnknown:
      return "character_not_let_in"_text;
    default:
      return nullptr;
  }
}

}  // namespace morva
