// What a menu asks of the server: the player can touch nothing until it has answered, and reads so
// when it doesn't.
//
//   const auto answer = co_await awaited(RequestRelicInfo(whileAlive()));
//   if (!answer) co_return;
//
// A deed (`net/deed.h`) holds up the player no longer than it may. Then they go on, and whoever
// asked waits behind the menu:
//
//   co_await awaited(RequestChangeFaith(god, whileAlive()), object(), wordsOf, god);
//
// The request knows how long to wait, and ends with its token; so does this.
#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/object/scene_object.h"
#include "foundation/localized_text.h"
#include "net/deed.h"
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

/// In a window over its owner, or, without one, in a window that stays.
void tellWords(const AnswerWords& words, const Ref<SceneObject>& owner);
/// For who has gone on.
void logWords(const AnswerWords& words);

namespace detail {
void tellTimeout(const char* line);
void tellSlowness();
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

/// The deed again, once it is done or takes its time, which the player reads. For who isn't held up
/// meanwhile, as in the field.
template <class T>
Task<Deed<T>> doneOrSlow(Deed<T> deed) {
  co_await until([&] { return deed.done() || deed.isSlow(); });
  if (!deed.done()) detail::tellSlowness();
  co_return std::move(deed);
}

/// The same, for who can touch nothing meanwhile.
template <class T>
Task<Deed<T>> heldUp(Deed<T> deed) {
  const UntilAnswered block;
  co_return co_await doneOrSlow(std::move(deed));
}

/// A yes or a no. The player goes on when it takes its time, and the log tells of it later.
template <class T>
Task<T> awaited(Deed<T> deed) {
  deed = co_await heldUp(std::move(deed));
  co_return co_await deed;
}

namespace detail {
template <class T>
Task<> hearLate(Deed<T> deed, std::function<void(T)> late) {
  T answer = co_await deed;
  if (late) late(std::move(answer));
}
}  // namespace detail

/// For whoever doesn't wait on behind the player: none once they have gone on. `late` hears the
/// answer then, unless the deed's token has ended.
template <class T>
Task<std::optional<T>> answeredInTime(Deed<T> deed,
                                      std::type_identity_t<std::function<void(T)>> late = {}) {
  deed = co_await heldUp(std::move(deed));
  if (deed.done()) co_return co_await deed;
  detail::hearLate(std::move(deed), std::move(late));
  co_return std::nullopt;
}

/// What was asked all at once, in that order.
template <class T>
Task<std::vector<T>> awaited(std::vector<Deed<T>> deeds) {
  UntilAnswered block;
  const auto isDone = [&] { return std::ranges::all_of(deeds, &Deed<T>::done); };
  co_await until([&] { return isDone() || std::ranges::any_of(deeds, &Deed<T>::isSlow); });
  if (!isDone()) block.release(), detail::tellSlowness();
  std::vector<T> answers;
  for (const auto& deed : deeds) answers.push_back(co_await deed);
  co_return answers;
}

/// `wordsOf(answer, values...)` is what the player reads: in a window over the owner, or in the
/// log once they have gone on, or left.
template <class Answer, detail::KeepsNothing WordsOf, class... Values>
Task<Verdict<Answer>> awaited(Settling<Answer> question, Ref<SceneObject> owner, WordsOf wordsOf,
                              Values... values) {
  auto answer = co_await awaited(std::move(question).tellsIfLate(
      [](const Answer& late, WordsOf itsWords, const Values&... about) {
        logWords(itsWords(late, about...));
      },
      wordsOf, values...));
  if (!answer.isLate) tellWords(wordsOf(*answer, values...), owner);
  co_return answer;
}

/// Without words of its own: a yes shows by itself, and a no is told by the name of what was asked.
template <class Answer>
Task<Verdict<Answer>> awaited(Settling<Answer> question, Ref<SceneObject> owner, const char* name) {
  auto answer = co_await awaited(std::move(question).named(name));
  if (!answer.isLate && !kIsGranted(*answer))
    tellWords({.text = getRString("deed_refused"_text, getRString(name)), .isGood = false}, owner);
  co_return answer;
}

}  // namespace morva
