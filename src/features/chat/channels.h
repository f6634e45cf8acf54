// Where the player can talk. Typed words, phrases and what is sent all go by this table.
#pragma once
#include <span>

#include "net/send.h"

namespace morva {

struct ChatChannel {
  int32 type;  // the message log's
  Sent packet;
  const char* macro[2];          // leads there in a phrase, and what it does; none for whispers
  const char* hidden = nullptr;  // said when the player's own filter hides it
  bool (*isOpen)() = nullptr;    // none: it always is
  const char* closed = nullptr;  // said else
  const char* partnersMenu = nullptr;  // where the player finds whom to talk to, and opens it

  /// Why nobody would hear the player, or the player not read the answers; null when all is well.
  const char* refusal() const;
};

std::span<const ChatChannel> chatChannels();
/// Null for lines that nobody says.
const ChatChannel* chatChannel(int32 type);

}  // namespace morva
