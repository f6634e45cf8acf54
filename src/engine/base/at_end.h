// Does what must be done whichever way a scope or a task is left.
#pragma once
#include <utility>

namespace morva {

namespace detail {
void logEscaped();  // the exception that is being caught
}

/// For what a destructor calls: an exception that left it would end the program, so it is logged.
template <class Act>
void callInEnding(const Act& act) noexcept {
  try {
    act();
  } catch (...) {
    detail::logEscaped();
  }
}

template <class Act>
class [[nodiscard]] AtEnd {
 public:
  explicit AtEnd(Act act) : _act(std::move(act)) {}
  ~AtEnd() { callInEnding(_act); }
  AtEnd(const AtEnd&) = delete;

 private:
  Act _act;
};

}  // namespace morva
