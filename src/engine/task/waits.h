// What a task can wait for. A wait is cancellable only when it is handed a token: then it throws
// Cancelled in the frame after the cancellation.
#pragma once
#include <coroutine>
#include <exception>
#include <limits>
#include <optional>
#include <tuple>
#include <type_traits>
#include <vector>

#include "engine/base/clock.h"
#include "engine/task/cancel.h"
#include "engine/task/task.h"

namespace morva {

namespace detail {
/// What a worker does for a wait.
struct Job {
  virtual void run() noexcept = 0;

 protected:
  ~Job() = default;
};
}  // namespace detail

/// Base of all waits: its place in the frame's update.
class Wait {
 public:
  Wait(const Wait&) = delete;
  Wait& operator=(const Wait&) = delete;
  bool await_ready() const noexcept { return false; }
  void await_suspend(std::coroutine_handle<> task);

 protected:
  explicit Wait(CancelToken token) : _token(std::move(token)) {}
  virtual ~Wait() = default;
  /// Asked once a frame until it is.
  virtual bool over() { return true; }
  /// Throws what befell the wait.
  void finish() const {
    if (_error) std::rethrow_exception(_error);
    if (_cancelled) throw Cancelled();
  }
  void awaitJob(std::coroutine_handle<> task, detail::Job& job);

  std::exception_ptr _error;

 private:
  friend class Scheduler;
  CancelToken _token;
  std::coroutine_handle<> _task;
  bool _cancelled = false;
};

class [[nodiscard]] nextFrame : public Wait {
 public:
  explicit nextFrame(CancelToken token = {}) : Wait(std::move(token)) {}
  void await_resume() const { finish(); }
};

/// After everything else that this frame does, its picture included.
class [[nodiscard]] endOfFrame {
 public:
  bool await_ready() const noexcept { return false; }
  void await_suspend(std::coroutine_handle<> task);
  void await_resume() const {}
};

/// Seconds of frame time.
class [[nodiscard]] seconds : public Wait {
 public:
  explicit seconds(double length, CancelToken token = {});
  void await_resume() const { finish(); }

 private:
  bool over() override;
  double _end;
};

/// Seconds of real time: goes on while the application is paused.
class [[nodiscard]] realSeconds : public Wait {
 public:
  explicit realSeconds(double length, CancelToken token = {});
  void await_resume() const { finish(); }

 private:
  bool over() override;
  double _end;
};

/// Asks `condition` once a frame. Gives false when it still doesn't hold after `limit` seconds.
template <class Condition>
class [[nodiscard]] until : public Wait {
 public:
  explicit until(Condition condition, double limit, CancelToken token = {})
      : Wait(std::move(token)),
        _condition(std::move(condition)),
        _end(clock().frameTime() + limit) {}
  explicit until(Condition condition, CancelToken token = {})
      : until(std::move(condition), std::numeric_limits<double>::infinity(), std::move(token)) {}
  bool await_ready() { return _holds = _condition(); }
  bool await_resume() const {
    finish();
    return _holds;
  }

 private:
  bool over() override { return (_holds = _condition()) || clock().frameTime() >= _end; }
  Condition _condition;
  double _end;
  bool _holds = false;
};

/// Waits for all of them; they run side by side anyway. Throws the first failure in their order.
Task<> all(std::vector<Task<>> tasks);

}  // namespace morva
