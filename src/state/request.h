// What a feature asked the server for, and how far the request has come.
#pragma once
#include <vector>

#include "engine/base/types.h"

namespace morva {

struct CONNECTION {
  /// The store never gives up on a request: FAILED and TIMEOUT are for whoever waits.
  enum State : int32 { NONE = 0, CONNECTING = 1, RECIEVE = 2, FAILED = -1, TIMEOUT = -2 };
};

template <class T>
struct PacketData {
  T data{};
  int32 state = CONNECTION::NONE;
};

template <class T>
struct PacketList {
  std::vector<T> list;
  int32 state = CONNECTION::NONE;

  /// An empty one beyond the list's ends.
  T at(int32 index) const { return has(index) ? list[size_t(index)] : T{}; }
  bool remove(int32 index) {
    if (!has(index)) return false;
    list.erase(list.begin() + index);
    return true;
  }

 private:
  bool has(int32 index) const { return index >= 0 && size_t(index) < list.size(); }
};

}  // namespace morva
