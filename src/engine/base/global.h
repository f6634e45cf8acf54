// State that the whole process shares: made at its first use, and made anew after resetGlobals().
#pragma once
#include <atomic>
#include <mutex>

namespace morva {

namespace detail {
class GlobalBase {
 public:
  virtual void reset() = 0;

 protected:
  ~GlobalBase() = default;
  void made(bool endsFirst);  // notes that this one has a value now; under the lock
  static std::recursive_mutex& making();
};
}  // namespace detail

/// Destroys every global's value: first what uses all others (its type has `EndsFirst`), then the
/// youngest first. Each test starts from this.
void resetGlobals();

/// Declare it at namespace scope: `Global<Options> options;`. Any thread may use it first; what it
/// holds looks after itself.
template <class T>
class Global final : detail::GlobalBase {
 public:
  T& operator*() {
    T* value = _value.load(std::memory_order_acquire);
    return value ? *value : make();
  }
  T* operator->() { return &**this; }
  /// None before the first use: for clean-up that must not make it again.
  T* existing() { return _value.load(std::memory_order_acquire); }
  void reset() override {
    delete existing();  // until its last word it is the one that others find
    _value = nullptr;
  }

 private:
  [[gnu::noinline]] T& make() {  // apart from what happens at every use
    std::lock_guard lock(making());
    T* value = _value.load(std::memory_order_relaxed);
    if (!value) {
      _value.store(value = new T(), std::memory_order_release);
      made(requires { T::EndsFirst; });  // behind what its constructor used: that outlives it
    }
    return *value;
  }
  std::atomic<T*> _value = nullptr;
};

}  // namespace morva
