// Real work goes to another thread and comes back: co_await onWorker([=] { return decode(bytes); })
#pragma once
#include "engine/task/waits.h"

namespace morva {

/// Runs `work` on a worker thread. The task resumes on the main thread with its result or its
/// exception. Work once begun is always waited for; it may ask a token itself.
template <class Work>
class [[nodiscard]] onWorker : public Wait, private detail::Job {
  using Result = std::invoke_result_t<Work&>;

 public:
  explicit onWorker(Work work) : Wait({}), _work(std::move(work)) {}
  void await_suspend(std::coroutine_handle<> task) { awaitJob(task, *this); }
  Result await_resume() {
    finish();
    if constexpr (!std::is_void_v<Result>) return std::move(*_result);
  }

 private:
  void run() noexcept override {
    try {
      if constexpr (std::is_void_v<Result>)
        _work();
      else
        _result.emplace(_work());
    } catch (...) {
      _error = std::current_exception();
    }
  }

  Work _work;
  std::optional<std::conditional_t<std::is_void_v<Result>, char, Result>> _result;
};

}  // namespace morva
