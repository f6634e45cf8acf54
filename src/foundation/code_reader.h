// Reads a script's code: numbers begin with their highest byte, texts with their length.
#pragma once
#include <bit>
#include <cstring>
#include <stdexcept>
#include <string>

#include "engine/base/bytes.h"
#include "foundation/numbers.h"
#include "foundation/text.h"

namespace morva {

/// The code is over in the middle of a command.
struct EndOfCode : std::runtime_error {
  EndOfCode() : std::runtime_error("a script's code ends within a command") {}
};

/// A text with a length of four bytes.
struct LongText {
  std::string text;
};

/// Places are counted from the code's beginning.
class CodeReader {
 public:
  explicit CodeReader(ByteView code = {}, int32 position = 0) : _code(code), _position(position) {}

  int32 position() const { return _position; }
  /// Wherever that is: only who reads there fails.
  void jump(int32 position) { _position = position; }

  /// A whole number, a std::string or a LongText.
  template <class T>
  T read() {
    if constexpr (std::is_same_v<T, std::string>) {
      return text(read<uint8>());
    } else if constexpr (std::is_same_v<T, LongText>) {
      return {text(read<int32>())};
    } else {
      T value;
      std::memcpy(&value, take(sizeof value), sizeof value);
      return reverseEndian(value);
    }
  }

  /// A command's number: 255 says that it has two bytes more.
  int32 readOpcode() {
    const int32 opcode = read<uint8>();
    return opcode == 255 ? read<uint16>() : opcode;
  }

 private:
  const uint8* take(int32 size) {
    const auto begin = size_t(uint32(_position));
    if (size < 0 || begin > _code.size() || _code.size() - begin < size_t(size)) throw EndOfCode();
    _position += size;
    return _code.data() + begin;
  }
  std::string text(int32 length) {
    const auto* bytes = take(length);
    return repaired(asText({bytes, size_t(length)}));
  }

  ByteView _code;
  int32 _position;
};

}  // namespace morva
