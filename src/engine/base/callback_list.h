// Who wants to be told. Callbacks may add and remove others, or themselves, while being called.
#pragma once
#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/types.h"

namespace morva {

namespace detail {
struct Subscription {
  uint64 id;  // 0 once removed
};
}  // namespace detail

/// Callbacks that end together: with this group, or when it is cleared, which one of them may do.
class Subscriptions {
 public:
  Subscriptions() = default;
  Subscriptions(Subscriptions&&) = default;
  Subscriptions& operator=(Subscriptions&& other) noexcept {
    clear();
    _all = std::exchange(other._all, {});
    return *this;
  }
  ~Subscriptions() { clear(); }

  void clear() {
    for (auto& one : std::exchange(_all, {})) one->id = 0;
  }

 private:
  template <class...>
  friend class CallbackList;
  std::vector<std::shared_ptr<detail::Subscription>> _all;
};

template <class... Args>
class CallbackList {
 public:
  using Id = uint64;

  CallbackList() = default;
  CallbackList(const CallbackList&) = delete;
  ~CallbackList() { clear(); }

  Id add(std::function<void(Args...)> callback) {
    std::erase_if(_callbacks, [](auto& entry) { return !entry->id; });
    _callbacks.push_back(std::make_shared<Entry>(Entry{{++_last}, std::move(callback)}));
    return _last;
  }
  void add(Subscriptions& group, std::function<void(Args...)> callback) {
    add(std::move(callback));
    group._all.push_back(_callbacks.back());
  }
  void remove(Id id) {
    for (auto& entry : _callbacks)
      if (entry->id == id) entry->id = 0;
  }
  void clear() {
    for (auto& entry : std::exchange(_callbacks, {})) entry->id = 0;
  }
  bool empty() const {
    return std::ranges::none_of(_callbacks, [](auto& entry) { return entry->id != 0; });
  }

  void operator()(Args... args) const {
    each([&](const auto& callback) { callback(args...); });
  }
  /// Leaves the calling to `call`, which may catch what a callback throws.
  void each(const auto& call) const {
    if (_callbacks.empty()) return;
    auto present = _callbacks;
    for (auto& entry : present)
      if (entry->id) call(entry->call);
  }

 private:
  struct Entry : detail::Subscription {
    std::function<void(Args...)> call;
  };
  Id _last = 0;
  std::vector<std::shared_ptr<Entry>> _callbacks;
};

}  // namespace morva
