// Words beginning with "@" in a phrase: they lead what follows into another channel, change the
// player's clothes, or have a skill used.
#pragma once
#include <string>
#include <vector>

namespace morva {

struct ChatMacro {
  std::string word;  // blanks as phrases have them
  const char* help;  // a text's key
};
std::vector<ChatMacro> GetMacroList();

/// Runs all macros of a phrase. Gives what is left to say.
std::string useMacro(const std::string& phrase);

}  // namespace morva
