// An event that templates wire to operations: press="OnSelect", change="#title.SetText".
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/object/component.h"

namespace morva {

namespace detail {
/// An operation of a certain object, with the argument that the template gives it, if any.
struct WiredCall {
  Ref<Component> target;
  const ClassInfo* owner;
  const MemberInfo* operation;
  std::shared_ptr<const void> constant;

  void operator()(const void* carried) const;
};

/// Calls separated by ";": `Op` (of the nearest parent that has it), `#id.Op`, `Op(constant)`.
/// `carried` is null when the caller compares the types himself.
std::vector<WiredCall> readCalls(const std::string& text, const std::type_info* carried,
                                 const TemplateContext& context);
std::vector<WiredCall> copyCalls(const std::vector<WiredCall>& calls, const Copies& copies);
}  // namespace detail

/// Carries one value at most. Code can listen too; it is called first.
template <class... Args>
class UIEvent {
  static_assert(sizeof...(Args) <= 1);

 public:
  void operator()(Args... args) const {
    auto wired = _wired;  // a call may end the event's owner
    for (auto& listener : std::vector(_listeners)) listener(args...);
    const void* carried = nullptr;
    ((carried = &args), ...);
    for (auto& call : wired) call(carried);
  }
  void add(std::function<void(Args...)> listener) { _listeners.push_back(std::move(listener)); }
  /// Takes back what code added; the template's wires stay.
  void removeListeners() { _listeners.clear(); }
  /// Whether anything listens.
  explicit operator bool() const { return !_wired.empty() || !_listeners.empty(); }

 private:
  friend struct ValueType<UIEvent>;
  std::vector<detail::WiredCall> _wired;
  std::vector<std::function<void(Args...)>> _listeners;
};

template <class... Args>
struct ValueType<UIEvent<Args...>> {
  static void read(UIEvent<Args...>& event, const std::string& text,
                   const TemplateContext& context) {
    const std::type_info* carried = &typeid(void);
    ((carried = &typeid(std::remove_cvref_t<Args>)), ...);
    event._wired = detail::readCalls(text, carried, context);
  }
  static void copy(const UIEvent<Args...>& from, UIEvent<Args...>& to, const Copies& copies) {
    to._wired = detail::copyCalls(from._wired, copies);
  }
};

}  // namespace morva
