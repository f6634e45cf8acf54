// Takes all touches away while a server is asked. When that takes long, the waiting mark shows why.
// A menu that only tells of a silence has it from `awaited`.
//
//   if (!co_await answered(RequestPetName(pet, name, {}))) co_await tellFailure(owner);
#pragma once
#include <optional>

#include "engine/task/task.h"
#include "foundation/screen_signals.h"
#include "ui/operation_restrict.h"

namespace morva {

class UntilAnswered {
 public:
  void release() { _block.release(), _mark.reset(); }

 private:
  InputBlock _block = InputBlock::raise();
  std::optional<WaitingMark> _mark{std::in_place};
};

template <class Answer>
Task<Answer> answered(Task<Answer> question) {
  const UntilAnswered block;
  co_return co_await std::move(question);
}

}  // namespace morva
