// A field that an element's picture depends on. Writing another value into it says so, and the
// canvas is laid out and painted anew; so a frame in which nothing changes asks nobody.
#pragma once
#include "engine/object/scene_object.h"

namespace morva {

/// Reads like its value; `->` and `*` reach the value itself.
template <class T>
class Visible {
 public:
  explicit Visible(Component* owner, T value = T()) : _owner(*owner), _value(std::move(value)) {}
  Visible(const Visible&) = delete;
  Visible& operator=(const Visible& other) { return *this = other._value; }
  template <class V = T>
    requires(!std::same_as<std::remove_cvref_t<V>, Visible>)
  Visible& operator=(V&& value) {
    if (_value == value) return *this;
    _value = std::forward<V>(value);
    _owner.object().change();
    return *this;
  }

  operator const T&() const { return _value; }  // NOLINT: stands in for its value
  explicit operator bool() const
    requires requires(const T& value) { value.get(); }
  {
    return bool(_value);
  }
  const T& operator*() const { return _value; }
  /// Of a pointer: what it points to.
  decltype(auto) operator->() const {
    if constexpr (requires { _value.operator->(); })
      return (_value);
    else
      return &_value;
  }
  friend bool operator==(const Visible& a, const Visible& b) { return a._value == b._value; }
  template <class V>
  friend bool operator==(const Visible& a, const V& b) {
    return a._value == b;
  }

 private:
  Component& _owner;
  T _value;
};

template <class T>
struct ValueType<Visible<T>> {
  static void read(Visible<T>& field, const std::string& text, const TemplateContext& context) {
    T value{};
    ValueType<T>::read(value, text, context);
    field = std::move(value);
  }
  static void copy(const Visible<T>& from, Visible<T>& to, const Copies& copies) {
    T value{};
    ValueType<T>::copy(*from, value, copies);
    to = std::move(value);
  }
};

}  // namespace morva
