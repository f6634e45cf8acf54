// Does what must be done whichever way a scope or a task is left.
#pragma once
#include <utility>

namespace morva {

template <class Act>
class [[nodiscard]] AtEnd {
 public:
  explicit AtEnd(Act act) : _act(std::move(act)) {}
  ~AtEnd() { _act(); }
  AtEnd(const AtEnd&) = delete;

 private:
  Act _act;
};

}  // namespace morva
