#include "engine/base/global.h"

#include <vector>

namespace morva {
namespace {

using Globals = std::vector<detail::GlobalBase*>;

struct All {
  Globals youngestLast, endFirst;
};

All& all() {
  static auto& all = *new All;  // outlives every static destructor
  return all;
}

}  // namespace

void detail::GlobalBase::made(bool endsFirst) {
  auto& others = endsFirst ? all().endFirst : all().youngestLast;
  std::erase(others, this);  // it may have ended before
  others.push_back(this);
}

std::recursive_mutex& detail::GlobalBase::making() {
  static auto& mutex = *new std::recursive_mutex;  // one global's making may need another
  return mutex;
}

void resetGlobals() {
  for (;;) {
    auto& left = all().endFirst.empty() ? all().youngestLast : all().endFirst;
    if (left.empty()) return;
    auto* next = left.back();
    left.pop_back();
    next->reset();
  }
}

}  // namespace morva
