/*
 * Writes lines of sufficient level to stderr from whichever thread calls, then hands those of the
 * main thread to the listeners, together with the calls that led there. Listeners enter a shared
 * list when constructed and leave it when destroyed; the list has no lock, so both belong on the
 * main thread. Addresses are noted at once but become names only when trace is called.
 */
#include "engine/base/log.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <unwind.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <thread>
#include <vector>

#include "engine/base/thread.h"

namespace morva {
namespace {

std::atomic<std::thread::id> mainThread = std::this_thread::get_id();
std::atomic<LogLevel> terminalLevel = LogLevel::Information;

// Never destroyed, so a listener that lives as long as the process can still take itself out at
// exit.
std::vector<LogListener*>& listeners() {
  static auto& all = *new std::vector<LogListener*>;
  return all;
}

/// Never inlined: it leaves itself out by counting.
[[gnu::noinline]] void noteCalls(std::array<void*, 24>& calls) {
  struct Walk {
    std::array<void*, 24>* calls;
    size_t next = 0, skip = 2;  // this function and log() itself
  } walk{&calls};
  _Unwind_Backtrace(
      [](_Unwind_Context* context, void* data) {
        auto& walk = *static_cast<Walk*>(data);
        if (walk.skip) return --walk.skip, _URC_NO_REASON;
        // A full array ends the walk. When there are fewer calls, the rest stay null, which trace
        // takes as the end.
        if (walk.next == walk.calls->size()) return _URC_END_OF_STACK;
        (*walk.calls)[walk.next++] = reinterpret_cast<void*>(_Unwind_GetIP(context));
        return _URC_NO_REASON;
      },
      &walk);
}

/// As the code writes it.
std::string demangled(const char* name) {
  // Gives null for what isn't a mangled name, such as a C function's, which is then used as it
  // stands. The text is allocated with malloc, hence the free.
  char* plain = abi::__cxa_demangle(name, nullptr, nullptr, nullptr);
  std::string result = plain ? plain : name;
  std::free(plain);
  return result;
}

}  // namespace

bool onMainThread() { return std::this_thread::get_id() == mainThread; }
void beMainThread() { mainThread = std::this_thread::get_id(); }

std::string LogLine::trace() const {
  std::string result;
  for (void* call : calls) {
    if (!call) break;
    // Starts as nulls: for an address that belongs to no loaded module the line shows no file, the
    // whole address as the offset, and "?".
    Dl_info place{};
    dladdr(call, &place);
    result += fmt::format("  {}+{:#x} {}\n", place.dli_fname ? place.dli_fname : "",
                          static_cast<char*>(call) - static_cast<char*>(place.dli_fbase),
                          demangled(place.dli_sname ? place.dli_sname : "?"));
  }
  return result;
}

void log(LogLevel level, std::string text) {
  // Indexed by the level, so it must keep the order of LogLevel.
  static constexpr const char* kMarks[] = {"", "warning: ", "error: ", "exception: "};
  if (level >= terminalLevel) {
    std::string line = kMarks[int(level)] + text + '\n';
    std::fwrite(line.data(), 1, line.size(), stderr);  // one call, so that threads don't mix
  }
  // The thread is checked first, so that other threads don't touch the list.
  if (!onMainThread() || listeners().empty()) return;
  LogLine line{level, std::move(text)};
  noteCalls(line.calls);
  // Goes through a copy, since a listener may add or remove listeners while it hears. Each is
  // looked up in the real list before its pointer is used. _hearing keeps a listener from being
  // called again for a line that it logs itself; the others still hear that line.
  for (auto* listener : std::vector(listeners())) {
    if (std::ranges::find(listeners(), listener) == listeners().end() || listener->_hearing)
      continue;
    listener->_hearing = true;
    try {
      listener->_hear(line);
    } catch (...) {
      // Goes straight to stderr, because log would start another round through the listeners.
      std::fprintf(stderr, "a log listener failed\n");
    }
    if (std::ranges::find(listeners(), listener) != listeners().end()) listener->_hearing = false;
  }
}

std::string describe(const std::exception_ptr& error) {
  if (!error) return "no error";
  try {
    std::rethrow_exception(error);
  } catch (const std::exception& e) {
    return e.what();
  } catch (...) {
    // What isn't a std::exception has no words of its own, so its type stands in, still mangled: a
    // thrown int gives "i".
    auto* type = abi::__cxa_current_exception_type();
    return type ? type->name() : "unknown";
  }
}

std::string nameOf(const std::type_info& type) { return demangled(type.name()); }

void logException(const std::exception_ptr& error, std::string_view context) {
  log(LogLevel::Exception, fmt::format("{} {}", describe(error), context));
}

void setTerminalLogLevel(LogLevel level) { terminalLevel = level; }

LogListener::LogListener(std::function<void(const LogLine&)> hear) : _hear(std::move(hear)) {
  listeners().push_back(this);
}
LogListener::~LogListener() { std::erase(listeners(), this); }

}  // namespace morva
