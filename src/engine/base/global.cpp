#include "engine/base/global.h"

#include <vector>

namespace morva {
namespace {

std::vector<detail::GlobalBase*>& youngestLast() {
  static auto& all = *new std::vector<detail::GlobalBase*>;  // outlives every static destructor
  return all;
}

}  // namespace

void detail::GlobalBase::made() { youngestLast().push_back(this); }

std::recursive_mutex& detail::GlobalBase::making() {
  static auto& mutex = *new std::recursive_mutex;  // one global's making may need another
  return mutex;
}

void resetGlobals() {
  auto& all = youngestLast();
  while (!all.empty()) {
    auto* youngest = all.back();
    all.pop_back();
    youngest->reset();
  }
}

}  // namespace morva
