#include "engine/base/lifetime.h"

#include <algorithm>
#include <mutex>

namespace morva {
namespace {

constinit std::mutex members;  // of all lifetimes: any thread may make one

}  // namespace

void Lifetime::made(Member& member) {
  std::lock_guard lock(members);
  if (!std::ranges::count(_members, &member)) _members.push_back(&member);
}

void Lifetime::end() {
  for (;;) {
    Member* youngest = nullptr;
    {
      std::lock_guard lock(members);
      if (_members.empty()) return;
      youngest = _members.back();
      _members.pop_back();
    }
    youngest->end();  // it may use an older one
  }
}

}  // namespace morva
