#include "features/guild/answers.h"

#include "state/guild.h"
#include "ui/awaited.h"

namespace morva {
namespace {

AnswerWords wordsFor(const ResultPacket& answer, const std::string& done) {
  if (answer.result == 0) return {.text = done, .isLogged = true};
  return {.text = whyGuildRefuses(answer.result), .isGood = false, .title = "guild"};
}

/// What shows by itself in time has words all the same once the player has gone on.
void logLate(const ResultPacket& answer, const std::string& done) {
  const auto words = wordsFor(answer, done);
  words.text.empty() ? logIfDone(answer, "guild"_text) : logWords(words);
}

}  // namespace

Task<Agreement> agreed(GuildAnswer question, Ref<SceneObject> owner, std::string done) {
  const auto answer = co_await awaited(std::move(question).tellsIfLate(logLate, done));
  if (!answer.isLate) tellWords(wordsFor(*answer, done), owner);
  co_return Agreement{answer->result == 0, answer.isLate};
}

}  // namespace morva
