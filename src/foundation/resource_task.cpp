/*
 * Awaits the task and turns whatever it throws, a cancellation included, into text for the log and
 * the error window, so the caller sees no exception.
 */
#include "foundation/resource_task.h"

#include "engine/base/log.h"
#include "foundation/screen_signals.h"

namespace morva {

Task<> RunResourcesLoadTaskHandlingErrorAsync(Task<> task) {
  std::string failure;
  try {
    co_await task;
    co_return;
  } catch (const Cancelled&) {
    failure = "cancelled";
  } catch (...) {
    failure = describe(std::current_exception());
  }
  logInfo("RunResourcesLoadTaskHandlingErrorAsync\n{}", failure);
  screenSignals().systemError(failure);
}

}  // namespace morva
