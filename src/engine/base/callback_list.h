// Who wants to be told. Callbacks may add and remove others, or themselves, while being called.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/types.h"

namespace morva {

template <class... Args>
class CallbackList {
 public:
  using Id = uint64;

  Id add(std::function<void(Args...)> callback) {
    _callbacks.push_back(std::make_shared<Entry>(Entry{++_last, std::move(callback)}));
    return _last;
  }
  void remove(Id id) {
    std::erase_if(_callbacks, [&](auto& entry) {
      if (entry->id != id) return false;
      entry->id = 0;
      return true;
    });
  }
  void clear() {
    for (auto& entry : _callbacks) entry->id = 0;
    _callbacks.clear();
  }
  bool empty() const { return _callbacks.empty(); }

  void operator()(Args... args) const {
    if (_callbacks.empty()) return;
    auto present = _callbacks;
    for (auto& entry : present)
      if (entry->id) entry->call(args...);
  }

 private:
  struct Entry {
    Id id;  // 0 once removed
    std::function<void(Args...)> call;
  };
  Id _last = 0;
  std::vector<std::shared_ptr<Entry>> _callbacks;
};

}  // namespace morva
