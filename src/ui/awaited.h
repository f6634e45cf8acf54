// What a menu asks of the server: the player can touch nothing until it has answered, and reads so
// when it doesn't.
//
//   const auto answer = co_await awaited(RequestItemLock(uuid, true, whileAlive()));
//   if (!answer || answer->result != 0) co_return;
//
// The request knows how long to wait, and ends with its token; so does this.
#pragma once
#include "foundation/localized_text.h"
#include "foundation/screen_signals.h"
#include "net/ask.h"
#include "ui/operation_restrict.h"

namespace morva {

namespace detail {
void tellTimeout(const char* line);
}

/// The line is a text's key; null says nothing.
template <class Answer>
Task<Reply<Answer>> awaited(Task<Reply<Answer>> question,
                            const char* timeoutLine = "timeouted_signal"_text) {
  const auto block = InputBlock::raise();
  const WaitingMark mark;
  auto answer = co_await std::move(question);
  if (answer.ending == Ending::TimedOut && timeoutLine) detail::tellTimeout(timeoutLine);
  co_return answer;
}

}  // namespace morva
