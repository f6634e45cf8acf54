// Objects that end before their storage does, and references that notice it.
#pragma once
#include <concepts>
#include <functional>
#include <memory>
#include <stdexcept>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// Base of whatever has tasks of its own: a running task keeps the storage of the object that it
/// is a member of. Make these with std::make_shared.
class Kept : public std::enable_shared_from_this<Kept> {
 public:
  Kept();
  virtual ~Kept();
  Kept(const Kept&) = delete;
  Kept& operator=(const Kept&) = delete;

  /// True once the object has ended, even while its storage is still in use.
  bool destroyed() const;

 protected:
  /// From now on every Ref to this object is none.
  void end();

 private:
  template <class T>
  friend class Ref;
  uint32 _slot, _number;  // the slot holds another number once this object has ended
};

struct NoneReference : std::logic_error {
  explicit NoneReference(const std::type_info& type);  // that the reference is for
};

namespace detail {
inline std::vector<uint32>& numbers = *new std::vector<uint32>;  // never destroyed
}

/// The way to keep an object that you don't own: none as soon as the object is destroyed. Using a
/// none reference throws NoneReference. As cheap to copy as two pointers.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* object) : _object(object) {  // NOLINT: a pointer is meant to become a reference
    if (object) _slot = object->_slot, _number = object->_number;
  }
  Ref(T& object) : Ref(&object) {}  // NOLINT
  template <class U>
    requires std::derived_from<U, T> && (!std::same_as<U, T>)
  Ref(const Ref<U>& other) : Ref(other.get()) {}  // NOLINT

  /// Null for none: for clean-up and destructors.
  T* get() const { return *this ? _object : nullptr; }
  explicit operator bool() const { return _object && detail::numbers[_slot] == _number; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!*this) [[unlikely]]
      throw NoneReference(typeid(T));
    return *_object;
  }
  /// The same object as another class; none when it isn't one.
  template <class U>
  Ref<U> as() const {
    return dynamic_cast<U*>(get());
  }

  /// References to destroyed objects equal none, and each other.
  friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

 private:
  T* _object = nullptr;
  uint32 _slot = 0, _number = 0;
};

/// A callback into an object. Once the object is destroyed it does nothing.
template <class T, class Owner, class... Args>
  requires std::derived_from<T, Owner>
std::function<void(Args...)> bind(T* object, void (Owner::*operation)(Args...)) {
  return [object = Ref<T>(object), operation](Args... args) {
    if (T* there = object.get()) (there->*operation)(std::forward<Args>(args)...);
  };
}

}  // namespace morva

template <class T>
struct std::hash<morva::Ref<T>> {
  size_t operator()(const morva::Ref<T>& ref) const { return std::hash<T*>()(ref.get()); }
};
