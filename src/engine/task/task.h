// Task<T>: work that waits without holding up the frame.
//
// A task runs at once up to its first wait; from then on it resumes on the main thread in the
// frame's update. Await it for its result or its exception. One that nobody awaits goes on by
// itself, logs its failure, and ends quietly when it is cancelled.
#pragma once
#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

#include "engine/object/kept.h"
#include "engine/task/cancel.h"

namespace morva {

namespace detail {

void reportUnawaited(const std::exception_ptr& error);

struct PromiseBase {
  std::coroutine_handle<> awaiting;  // who goes on when this task is done
  std::exception_ptr error;
  bool held = true;             // a Task refers to this one
  std::shared_ptr<Kept> owner;  // the object whose member this task is

  PromiseBase() = default;
  template <class Owner, class... Args>
    requires std::derived_from<Owner, Kept>
  explicit PromiseBase(Owner& object, Args&&...) : owner(object.weak_from_this().lock()) {}

  struct Final {
    bool await_ready() const noexcept { return false; }
    void await_resume() const noexcept {}
    template <class Promise>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> task) const noexcept {
      PromiseBase& promise = task.promise();
      if (promise.awaiting) return promise.awaiting;  // transfer: the stack does not grow
      if (!promise.held) {
        if (promise.error) reportUnawaited(promise.error);
        task.destroy();
      }
      return std::noop_coroutine();
    }
  };
  std::suspend_never initial_suspend() const noexcept { return {}; }
  Final final_suspend() const noexcept { return {}; }
  void unhandled_exception() noexcept { error = std::current_exception(); }
};

template <class T>
struct Promise;

}  // namespace detail

template <class T = void>
class Task {
 public:
  using Handle = std::coroutine_handle<detail::Promise<T>>;

  Task() = default;
  explicit Task(Handle task) : _task(task) {}
  Task(Task&& other) noexcept : _task(std::exchange(other._task, {})) {}
  Task& operator=(Task&& other) noexcept {
    Task old(std::move(*this));
    _task = std::exchange(other._task, {});
    return *this;
  }
  ~Task() {
    if (!_task) return;
    if (!_task.done()) {
      _task.promise().held = false;
      return;
    }
    if (_task.promise().error) detail::reportUnawaited(_task.promise().error);
    _task.destroy();
  }

  /// True too for a Task that holds no work.
  bool done() const { return !_task || _task.done(); }

  /// What a task that is done gives, or throws. Once, like awaiting it.
  T result() const { return _task.promise().take(); }

  /// Await a task once: it hands over its result.
  auto operator co_await() const noexcept {
    struct Awaiter {
      Handle task;
      bool await_ready() const noexcept { return !task || task.done(); }
      void await_suspend(std::coroutine_handle<> by) const noexcept {
        task.promise().awaiting = by;
      }
      T await_resume() const {
        if constexpr (std::is_void_v<T>) {
          if (!task) return;
        }
        struct End {  // of a task whose holder didn't wait for it
          Handle task;
          ~End() {
            if (!task.promise().held) task.destroy();
          }
        } end{task};
        return task.promise().take();
      }
    };
    return Awaiter{_task};
  }

 private:
  Handle _task;
};

namespace detail {

template <class T>
struct Promise : PromiseBase {
  using PromiseBase::PromiseBase;
  std::optional<T> value;
  Task<T> get_return_object() { return Task<T>(Task<T>::Handle::from_promise(*this)); }
  template <class U = T>
    requires std::is_constructible_v<T, U&&>
  void return_value(U&& result) {
    value.emplace(std::forward<U>(result));
  }
  T take() {
    if (error) std::rethrow_exception(std::exchange(error, {}));
    return std::move(*value);
  }
};
template <>
struct Promise<void> : PromiseBase {
  using PromiseBase::PromiseBase;
  Task<void> get_return_object() { return Task<void>(Task<void>::Handle::from_promise(*this)); }
  void return_void() const noexcept {}
  void take() {
    if (error) std::rethrow_exception(std::exchange(error, {}));
  }
};

// A task's parameters live in the task, but what they refer to may be gone after the first wait.
// So it takes values, and objects as Ref; only its own object comes as a reference, and is kept.
template <class Arg, bool first>
constexpr bool outlivesAWait() {
  using Plain = std::remove_cvref_t<Arg>;
  if constexpr (std::is_pointer_v<Plain>) {
    using Object = std::remove_pointer_t<Plain>;
    if constexpr (std::is_class_v<Object> && requires { sizeof(Object); })
      return !std::is_base_of_v<Kept, Object>;
    else
      return true;
  } else if constexpr (!std::is_reference_v<Arg>) {
    return true;
  } else if constexpr (!std::is_class_v<Plain>) {
    return false;
  } else if constexpr (!requires { sizeof(Plain); }) {
    return true;  // a lambda: clang-tidy looks at its captures
  } else {
    return first && std::is_base_of_v<Kept, Plain>;
  }
}
template <class First, class... Rest>
constexpr bool argumentsOutliveAWait() {
  return outlivesAWait<First, true>() && (outlivesAWait<Rest, false>() && ...);
}
template <class... None>
  requires(sizeof...(None) == 0)
constexpr bool argumentsOutliveAWait() {
  return true;
}

}  // namespace detail
}  // namespace morva

template <class T, class... Args>
struct std::coroutine_traits<morva::Task<T>, Args...> {
  static_assert(morva::detail::argumentsOutliveAWait<Args...>(),
                "a task takes values, and objects as Ref; only a Kept object has member tasks");
  using promise_type = morva::detail::Promise<T>;
};
