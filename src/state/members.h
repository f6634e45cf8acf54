// People who belong together, by their uuids.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/base/types.h"

namespace morva {

template <class Member, int32 Member::* uuidOf>
struct Members {
  std::vector<Member> members;  // in the server's order

  const Member* find(int32 uuid) const {
    const auto found = std::ranges::find(members, uuid, uuidOf);
    return found == members.end() ? nullptr : &*found;
  }
  /// False when it was one of them already, and only has changed.
  bool add(const Member& who) {
    const auto known = std::ranges::find(members, who.*uuidOf, uuidOf);
    if (known != members.end()) return *known = who, false;
    members.push_back(who);
    return true;
  }
  /// These are all of them now. Who stays keeps their place, and who is new follows.
  void merge(const std::vector<Member>& all) {
    std::erase_if(members, [&](const Member& who) {
      return std::ranges::find(all, who.*uuidOf, uuidOf) == all.end();
    });
    for (const auto& who : all) add(who);
  }
  void remove(int32 uuid) {
    std::erase_if(members, [&](const Member& who) { return who.*uuidOf == uuid; });
  }

  void atLogin() { members.clear(); }
};

}  // namespace morva
