// What the server's answers have the player read, until the message log takes it.
#pragma once
#include <string>
#include <vector>

#include "state/message_table.h"

namespace morva {

struct ChatLog {
  /// The message log's types.
  enum Type : int32 { LOG = 6, INFO = 7, ERROR = 8, TRADE = 12 };
  struct Line {
    int32 type = ERROR;
    std::string text;
  };
  std::vector<Line> lines;

  void add(int32 type, std::string text) { lines.push_back({type, std::move(text)}); }
  void add(int32 type, MessageID message) { add(type, GetIdiom(message)); }
  void error(MessageID message) { add(ERROR, message); }

  void atLogin() { lines.clear(); }
};

}  // namespace morva
