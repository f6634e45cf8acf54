// Numbers into bytes, lowest byte first, as the game's model files have them.
#pragma once
#include "engine/base/bytes.h"

namespace morva::sample {

class ByteWriter {
 public:
  template <class T>
  ByteWriter& put(T value) {
    // Copying the value's memory gives the lowest byte first just because the machine is
    // little-endian: a uint16 of 0x1234 adds 34, then 12.
    static_assert(std::is_arithmetic_v<T> && std::endian::native == std::endian::little);
    auto raw = reinterpret_cast<const uint8*>(&value);
    _bytes.insert(_bytes.end(), raw, raw + sizeof value);
    return *this;
  }
  template <class T, class... Values>
  ByteWriter& all(Values... values) {
    // Each value becomes a T first, so all<uint16>(1, 2) adds four bytes, left to right.
    return (put(T(values)), ...), *this;
  }
  ByteWriter& add(ByteView bytes) {
    _bytes.insert(_bytes.end(), bytes.begin(), bytes.end());
    return *this;
  }
  ByteWriter& zeros(size_t count) {
    _bytes.resize(_bytes.size() + count);
    return *this;
  }

  size_t size() const { return _bytes.size(); }
  Bytes take() { return std::move(_bytes); }
  // The view holds until bytes are added or taken.
  operator ByteView() const { return _bytes; }

 private:
  Bytes _bytes;
};

}  // namespace morva::sample
