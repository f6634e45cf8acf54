// A value that tells when it changes.
#pragma once
#include "engine/base/callback_list.h"

namespace morva {

/// Read it like a T, assign to it like to a T. A copy has the value, but not those who watch it.
template <class T>
class Observable {
 public:
  Observable(T value = {}) : _value(std::move(value)) {}  // NOLINT: stands in for a plain T
  Observable(const Observable& other) : _value(other._value) {}
  Observable& operator=(const Observable& other) { return *this = other._value; }

  operator const T&() const { return _value; }
  const T& value() const { return _value; }
  const T* operator->() const { return &_value; }

  /// Tells nothing when the value stays the same.
  Observable& operator=(T value) {
    if (_value == value) return *this;
    _value = std::move(value);
    _changed(T(_value));  // a callback may change it again
    return *this;
  }

  /// Calls at once with the present value, then at every change.
  void watch(Subscriptions& group, std::function<void(const T&)> callback) const {
    auto first = callback;
    _changed.add(group, std::move(callback));
    first(T(_value));
  }
  /// Calls at changes only.
  void watchChanges(Subscriptions& group, std::function<void(const T&)> callback) const {
    _changed.add(group, std::move(callback));
  }

 private:
  T _value;
  mutable CallbackList<const T&> _changed;
};

}  // namespace morva
