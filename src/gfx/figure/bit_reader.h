// Fields of any width out of packed bytes, lowest bit first.
#pragma once
#include "engine/base/bytes.h"

namespace morva {

class BitReader {
 public:
  explicit BitReader(ByteView bytes) : _bytes(bytes) {}

  /// The next `width` bits, at most 32.
  uint32 take(uint32 width) {
    if (width > left()) throw DataError("the data end too early");
    size_t byte = size_t(_at / 8);
    uint64 raw = 0;
    std::memcpy(&raw, _bytes.data() + byte, std::min<size_t>(sizeof raw, _bytes.size() - byte));
    uint32 value = uint32((raw >> _at % 8) & ((uint64(1) << width) - 1));
    _at += width;
    return value;
  }
  /// The same as a signed number of that width.
  int32 takeSigned(uint32 width) {
    if (width == 0) return 0;
    return int32(take(width) << (32 - width)) >> (32 - width);
  }

  void skip(uint64 bits) {
    if (bits > left()) throw DataError("the data end too early");
    _at += bits;
  }
  void toByteEdge() { _at = (_at + 7) / 8 * 8; }

  /// `items`, once it is certain that as many of `width` bits can follow.
  size_t count(uint64 items, uint64 width) const {
    if (width && items > left() / width) throw DataError("more items than the data hold");
    return size_t(items);
  }
  uint64 left() const { return uint64(_bytes.size()) * 8 - _at; }

 private:
  static_assert(std::endian::native == std::endian::little);
  ByteView _bytes;
  uint64 _at = 0;
};

}  // namespace morva
