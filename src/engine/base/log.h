// What the program has to say of itself.
#pragma once
#include <fmt/format.h>

#include <array>
#include <exception>
#include <functional>
#include <string>
#include <typeinfo>

namespace morva {

enum class LogLevel { Information, Warning, Error, Exception };

struct LogLine {
  LogLevel level;
  std::string text;
  std::array<void*, 24> calls{};  // the innermost first, null behind the last
  /// Where the line was written, a call a line. Looking the names up takes a while.
  std::string trace() const;
};

void log(LogLevel level, std::string text);

template <class... Args>
void logInfo(fmt::format_string<Args...> text, Args&&... args) {
  log(LogLevel::Information, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void logWarning(fmt::format_string<Args...> text, Args&&... args) {
  log(LogLevel::Warning, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void logError(fmt::format_string<Args...> text, Args&&... args) {
  log(LogLevel::Error, fmt::format(text, std::forward<Args>(args)...));
}
/// The exception's own words, a blank, and what was being done.
void logException(const std::exception_ptr& error, std::string_view context = "");
std::string describe(const std::exception_ptr& error);
/// As the code writes it.
std::string nameOf(const std::type_info& type);

/// Hears the lines of the main thread, but none that it writes itself, as long as this lives.
class LogListener {
 public:
  explicit LogListener(std::function<void(const LogLine&)> hear);
  ~LogListener();
  LogListener(const LogListener&) = delete;

 private:
  friend void log(LogLevel, std::string);
  std::function<void(const LogLine&)> _hear;
  bool _hearing = false;
};

/// Lines below this level don't reach the terminal; listeners hear them all the same.
void setTerminalLogLevel(LogLevel level);

}  // namespace morva
