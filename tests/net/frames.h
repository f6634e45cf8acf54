// Frames as bytes, for tests that play the server.
#pragma once
#include "net/packets/wire.h"

namespace morva {

inline Bytes operator+(Bytes a, const Bytes& b) {
  a.insert(a.end(), b.begin(), b.end());
  return a;
}

/// A frame as the game server sends it; `lengthSize` is 2 for the login server.
inline Bytes frame(uint16 id, const Bytes& payload, size_t lengthSize = 4) {
  auto length = payload.size() + 2;
  Bytes head(lengthSize - 2);
  head.insert(head.end(), {uint8(length >> 8), uint8(length), uint8(id >> 8), uint8(id)});
  return head + payload;
}

template <class Record>
Bytes frameOf(uint16 id, const Record& record, size_t lengthSize = 4) {
  Bytes payload;
  Wire<Record>::append(record, payload);
  return frame(id, payload, lengthSize);
}

}  // namespace morva
