// A feature's own part of the state store.
#pragma once
#include <memory>

namespace morva {

/// Makes its T at the first look. Only who looks inside needs T's header: the store's other users
/// don't compile anew when a feature changes.
template <class T>
class Holder {
 public:
  T& operator*() {
    if (!_value) _value = std::make_shared<T>();  // a shared_ptr can end what is only declared
    return static_cast<T&>(*_value);
  }
  T* operator->() { return &**this; }
  /// The next look finds a new one.
  void reset() { _value = nullptr; }

 private:
  std::shared_ptr<T> _value;
};

}  // namespace morva
