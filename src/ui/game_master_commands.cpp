/*
 * Keeps one table of chat commands. gameMasterCommands fills it at the program's start, and
 * gamemasterOnlyCommand runs the entry whose word begins the typed text. Registration refuses
 * words that begin one another, so no more than one entry can match and the order of registration
 * doesn't matter.
 */
#include "ui/game_master_commands.h"

#include "engine/base/refuse_to_start.h"
#include "foundation/fill_text.h"
#include "foundation/text.h"
#include "ui/log/text_log.h"
#include "ui/ui_utility.h"

namespace morva {
namespace {

std::vector<GameMasterCommand>& allCommands() {
  // Built at the first call, so a registration from another file's static initialiser finds it
  // ready.
  static std::vector<GameMasterCommand> all;
  return all;
}

}  // namespace

bool gameMasterCommands(std::initializer_list<GameMasterCommand> commands) {
  for (const auto& command : commands) {
    for (const auto& other : allCommands())
      if (other.word.starts_with(command.word) || command.word.starts_with(other.word))
        refuseToStart("one game master's command begins another: {} and {}", other.word,
                      command.word);
    allCommands().push_back(command);
  }
  return true;
}

/// Fields keep the blanks that are typed from breaking lines.
void gamemasterOnlyCommand(const std::string& typed) {
  const std::string body = replaced(typed, UIUtility::TEXT_NBSP, " ");
  const auto words = splitAt(body, " ");
  for (const auto& command : allCommands()) {
    if (!body.starts_with(command.word)) continue;
    // The command counts too: with bounds of 2 and 2, "/x 5" passes and "/x" alone ends here
    // silently.
    if (words.size() < command.least || words.size() > command.most) return;
    try {
      command.act(words);
    } catch (const std::logic_error&) {  // what is no number
      const std::string_view answer = command.badNumber ? command.badNumber : "";
      const int32 type = answer.starts_with("SYSTEM") ? MSG_SYSTEM : MSG_ERROR;
      if (!answer.empty())
        textLog().SetLog(type, fillText(answer, body, words.size() > 1 ? words[1] : ""));
    }
    return;
  }
}

}  // namespace morva
