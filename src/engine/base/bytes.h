// Numbers out of bytes that came from outside: files, archives, frames.
#pragma once
#include <bit>
#include <concepts>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/types.h"

namespace morva {

using Bytes = std::vector<uint8>;
using ByteView = std::span<const uint8>;

inline std::string_view asText(ByteView bytes) {
  return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}
inline ByteView asBytes(std::string_view text) {
  return {reinterpret_cast<const uint8*>(text.data()), text.size()};
}

/// What a reader throws at bytes that can't be what they claim.
struct DataError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// Goes through bytes from front to back and never past their end: whoever asks for more than is
/// left gets a DataError.
class ByteReader {
 public:
  ByteReader() = default;
  explicit ByteReader(ByteView bytes) : _bytes(bytes) {}

  template <class T>
  T little() {
    return number<T>(std::endian::little);
  }
  template <class T>
  T big() {
    return number<T>(std::endian::big);
  }
  uint8 byte() { return take(1)[0]; }

  ByteView take(uint64 size) {
    if (size > left()) throw DataError("the data end too early");
    auto piece = _bytes.subspan(_at, size_t(size));
    _at += size_t(size);
    return piece;
  }
  std::string_view text(uint64 size) { return asText(take(size)); }
  void skip(uint64 size) { take(size); }

  /// `items`, once it is certain that as many of at least `itemSize` bytes can follow. Ask it
  /// before allocating anything for them.
  size_t count(uint64 items, size_t itemSize) const {
    if (itemSize && items > left() / itemSize) throw DataError("more items than the data hold");
    return size_t(items);
  }

  size_t left() const { return _bytes.size() - _at; }
  bool atEnd() const { return left() == 0; }
  size_t position() const { return _at; }
  void seek(uint64 position) {
    if (position > _bytes.size()) throw DataError("a place behind the data's end");
    _at = size_t(position);
  }

 private:
  template <class T>
  T number(std::endian order) {
    static_assert(std::is_arithmetic_v<T>);
    T value;
    uint8 raw[sizeof(T)];
    std::memcpy(raw, take(sizeof(T)).data(), sizeof(T));
    if (order != std::endian::native)
      for (size_t i = 0; i < sizeof(T) / 2; ++i) std::swap(raw[i], raw[sizeof(T) - 1 - i]);
    std::memcpy(&value, raw, sizeof(T));
    return value;
  }

  ByteView _bytes;
  size_t _at = 0;
};

}  // namespace morva
