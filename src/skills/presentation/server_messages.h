// Messages that the server sends by number. A table tells what they say and do.
#pragma once
#include <map>
#include <span>
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

class ServerMessages {
 public:
  /// Reads the table anew. Without a file the old one stays.
  void ReadServerMessageData();
  /// Does nothing for a number without a message.
  void ExecuteMessage(int16 id, std::span<const int32> parameters) const;

 private:
  struct MessageDetails {
    int32 color = 0;  // a MessageType
    std::string message;
    std::vector<std::string> expansion;  // commands
  };
  std::map<int32, MessageDetails> _messages;
};
ServerMessages& serverMessages();

/// Shows those that have come. Once a frame, in the field and on the island.
void DisplayMessageFromServer();

}  // namespace morva
