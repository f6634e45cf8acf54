// Takes all touches away while a server is asked. When that takes long, the waiting mark shows why.
#pragma once
#include <optional>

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

}  // namespace morva
