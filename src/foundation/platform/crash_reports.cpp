/*
 * Passes errors from the log and from callers on to the host's crash service. While the manager
 * listens, report gets the log's lines and forwards those of level Error and above. Calls to the
 * host go through tell, which turns an exception into a line in the log.
 */
#include "foundation/platform/crash_reports.h"

#include "engine/host/host.h"
#include "engine/object/scene.h"

namespace morva {
namespace {

const auto placedCrashReportManager = inScenes<CrashReportManager>("Initialize");

template <class Call>
void tell(Call call) {
  try {
    call(host());
  } catch (const std::exception& error) {
    logError("The crash reports: {}", error.what());
  }
}

void report(const LogLine& line) {
  if (line.level < LogLevel::Error) return;
  tell([&](Host& host) {
    // The breadcrumb goes first, so that the failure reported next can show it.
    host.crashBreadcrumb(fmt::format(
        "Log[{}]: {}", line.level == LogLevel::Error ? "Error" : "Exception", line.text));
    host.reportFailure(line.text + "\nStackTrace: " + line.trace());
  });
}

}  // namespace

void CrashReportManager::onCreate() {
  SingletonBehaviour::onCreate();
  // Where the base class has already ended this object, it must neither persist nor listen.
  if (destroyed()) return;
  object().setPersistent();
  _listener.emplace(report);
}

void CrashReportManager::SetUserId(const std::string& user) {
  tell([&](Host& host) { host.setCrashUser(user); });
}
void CrashReportManager::SetCustomKey(const std::string& key, const std::string& value) {
  tell([&](Host& host) { host.setCrashValue(key, value); });
}
void CrashReportManager::Log(const std::string& text) {
  tell([&](Host& host) { host.crashBreadcrumb(text); });
}
void CrashReportManager::LogException(const std::exception_ptr& error) {
  tell([&](Host& host) { host.reportFailure(describe(error)); });
}

}  // namespace morva
