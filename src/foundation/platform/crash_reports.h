// Tells an outside service of errors, so that they can be mended.
#pragma once
#include <exception>
#include <optional>

#include "engine/base/log.h"
#include "engine/object/singleton.h"

namespace morva {

/// While it lives, each error in the log becomes a report. What the service itself fails at costs
/// a line in the log and nothing else.
class CrashReportManager : public SingletonBehaviour<CrashReportManager> {
 public:
  static void SetUserId(const std::string& user);
  static void SetCustomKey(const std::string& key, const std::string& value);
  /// A line that the next report will show.
  static void Log(const std::string& text);
  static void LogException(const std::exception_ptr& error);

 protected:
  void onCreate() override;
  void onDestroy() override { _listener.reset(); }

 private:
  std::optional<LogListener> _listener;
  MEMBERS(CrashReportManager, SingletonBehaviour<CrashReportManager>)
};

}  // namespace morva
