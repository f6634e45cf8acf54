// What a menu asks of the server: the player can touch nothing until it has answered, and reads so
// when it doesn't.
//
//   const auto answer = co_await awaited(RequestRelicInfo(whileAlive()));
//   if (!answer) co_return;
//
// What moves things, money or membership says besides how the player hears what came of it:
//
//   co_await awaited(RequestChangeFaith(god, whileAlive()), object(), wordsOf, god);
//
// The request knows how long to wait, and ends with its token; so does this.
#pragma once
#include "engine/object/scene_object.h"
#include "foundation/localized_text.h"
#include "net/ask.h"
#include "ui/until_answered.h"

namespace morva {

/// What the player reads of an answer.
struct AnswerWords {
  std::string text;  // or its key; empty says nothing
  bool isGood = true;
  const char* title = "confirm_";
  bool isTyped = false;   // with what players have written, which colours nothing
  bool isLogged = false;  // never in a window
};

namespace detail {
void tellTimeout(const char* line);
/// In a window over its owner, or, without one, in a window that stays.
void tell(const AnswerWords& words, const Ref<SceneObject>& owner);
void log(const AnswerWords& words);
}  // namespace detail

/// The line is a text's key; null says nothing.
template <class Answer>
Task<Reply<Answer>> awaited(Task<Reply<Answer>> question,
                            const char* timeoutLine = "timeouted_signal"_text) {
  const UntilAnswered block;
  auto answer = co_await std::move(question);
  if (answer.ending == Ending::TimedOut && timeoutLine) detail::tellTimeout(timeoutLine);
  co_return answer;
}

/// `wordsOf(answer, values...)` is what the player reads: in a window over the owner, or in the
/// log when the answer comes after the player has given up, or left.
template <class Answer, detail::KeepsNothing WordsOf, class... Values>
Task<Reply<Answer>> awaited(Settling<Answer> question, Ref<SceneObject> owner, WordsOf wordsOf,
                            Values... values) {
  auto answer = co_await awaited(std::move(question).tellsIfLate(
      [](const Answer& late, WordsOf itsWords, const Values&... about) {
        detail::log(itsWords(late, about...));
      },
      wordsOf, values...));
  if (answer) detail::tell(wordsOf(*answer, values...), owner);
  co_return answer;
}

}  // namespace morva
