/*
 * Keeps one list of listeners for each pair of flag type and value. Steps and listeners run one at
 * a time, and a standard exception from one is logged, so the next still runs.
 */
#include "state/news.h"

#include <map>

#include "engine/base/log.h"

namespace morva {
namespace {

void guarded(const auto& call) try { call(); } catch (const std::exception&) {
  logException(std::current_exception(), "while news of the server was told");
}

}  // namespace

CallbackList<>& detail::listeners(std::type_index kind, uint64 value) {
  // Not a Global: readers add themselves once, at the start of the program.
  static std::map<std::pair<std::type_index, uint64>, CallbackList<>> all;
  // The first request for a key makes its empty list. A map doesn't move its entries, so the
  // reference stays good while other keys are added.
  return all[{kind, value}];
}

void detail::callEach(const CallbackList<>& listeners) {
  listeners.each([](const auto& listener) { guarded(listener); });
}

void detail::callGuarded(void (*step)()) {
  if (step) guarded(step);
}

void detail::reportUntold(const std::type_info& kind, uint64 changes) {
  logError("{} {:#x} has no row in the order of its changes: nobody is told", nameOf(kind),
           changes);
}

void tellReceived() {
  for (auto code : customer().takeReceived()) detail::callEach(onChange(code));
}

}  // namespace morva
