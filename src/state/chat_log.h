// What players say and the server's answers tell, until the message log takes it.
#pragma once
#include <string>
#include <vector>

#include "state/message_table.h"

namespace morva {

struct ChatLog {
  /// The message log's types.
  enum Type : int32 {
    SAY = 1,
    SHOUT = 2,
    TELL = 3,
    PARTY = 4,
    GUILD = 5,
    LOG = 6,
    INFO = 7,
    ERROR = 8,
    TRADE = 12,
    GM = 14,
    GROUP = 18
  };
  struct Line {
    int32 type = ERROR;
    std::string text;
    int32 speaker = 0;  // and their name, if a player says it
    std::string name;
  };
  std::vector<Line> lines;

  void add(int32 type, std::string text) {
    lines.push_back({.type = type, .text = std::move(text)});
  }
  /// A message without text is none.
  void add(int32 type, MessageID message) {
    if (auto text = GetIdiom(message); !text.empty()) add(type, std::move(text));
  }
  void error(MessageID message) { add(ERROR, message); }

  void atLogin() { lines.clear(); }
};

}  // namespace morva
