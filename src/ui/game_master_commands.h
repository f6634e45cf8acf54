// What game masters type into the chat to steer their own client, and to try things out. A feature
// adds its own:
//
//   const auto commands = gameMasterCommands({{"/water", 1, kAnyWords, waterFreely}});
#pragma once
#include <string>
#include <vector>

namespace morva {

struct GameMasterCommand {
  using Words = std::vector<std::string>;  // the first one is the command

  std::string_view word;  // one that ends in a blank needs it
  size_t least, most;     // words, with the command
  void (*act)(const Words& words);
  /// Said then, with the whole text as {0} and the second word as {1}; none: nothing.
  const char* badNumber = nullptr;
};
constexpr size_t kAnyWords = SIZE_MAX;
constexpr const char* kBadNumber = "不正文字入力{0}";  // what most of them say

/// At the program's start. No word may begin another one.
bool gameMasterCommands(std::initializer_list<GameMasterCommand> commands);

/// Does nothing for what is no command. Those that begin with "/" aren't for the server.
void gamemasterOnlyCommand(const std::string& body);

}  // namespace morva
