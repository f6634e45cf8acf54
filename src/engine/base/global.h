// State that the whole process shares: made at its first use, and made anew after resetGlobals().
#pragma once
#include <memory>
#include <utility>

namespace morva {

namespace detail {
class GlobalBase {
 public:
  virtual void reset() = 0;

 protected:
  ~GlobalBase() = default;
  void made();  // notes that this one has a value now
};
}  // namespace detail

/// Destroys every global's value, the youngest first. Each test starts from this.
void resetGlobals();

/// Declare it at namespace scope: `Global<Options> options;`. Main thread only.
template <class T>
class Global final : detail::GlobalBase {
 public:
  T& operator*() {
    if (!_value) [[unlikely]] {
      _value = std::make_unique<T>();
      made();  // after what its constructor used, which therefore outlives it
    }
    return *_value;
  }
  T* operator->() { return &**this; }
  /// None before the first use: for clean-up that must not make it again.
  T* existing() { return _value.get(); }
  void reset() override { std::exchange(_value, nullptr); }

 private:
  std::unique_ptr<T> _value;
};

}  // namespace morva
