// Reads a script's code: numbers begin with their highest byte, texts with their length.
#pragma once
#include <tuple>

#include "engine/base/bytes.h"
#include "foundation/text.h"

namespace morva {

/// A text with a length of four bytes.
struct LongText {
  std::string text;
};

/// Somebody wants to read beyond the code.
struct CodeError : DataError {
  using DataError::DataError;
};

class CodeReader : public ByteReader {
 public:
  using ByteReader::ByteReader;

  /// A whole number, a std::string or a LongText.
  template <class T>
  T read() {
    if constexpr (std::is_same_v<T, std::string>)
      return words(byte());
    else if constexpr (std::is_same_v<T, LongText>)
      return {words(uint64(read<int32>()))};  // below 0 it is longer than any code
    else
      return require(sizeof(T)), big<T>();
  }

  /// Several numbers at once, with one look at the code's end.
  template <class... Numbers>
    requires(sizeof...(Numbers) > 1)
  std::tuple<Numbers...> read() {
    constexpr size_t kSize = (sizeof(Numbers) + ...);
    const uint8* first = take(0).data();
    jump(position() + kSize);
    CodeReader all(ByteView(first, kSize));
    return {all.big<Numbers>()...};
  }

  uint8 byte() { return require(1), ByteReader::byte(); }

  /// A command's number: 255 says that it has two bytes more.
  [[gnu::always_inline]] int32 readOpcode() {
    const int32 opcode = read<uint8>();
    if (opcode == 255) [[unlikely]]
      return read<uint16>();
    return opcode;
  }

  /// Where scripts count from the code's beginning.
  int32 place() const { return int32(position()); }
  void jump(uint64 place) {  // below 0 it is behind any code
    if (place > position() + left()) endTooEarly();
    seek(place);
  }

 private:
  std::string words(uint64 size) { return require(size), repaired(text(size)); }
  void require(uint64 size) const {
    if (size > left()) endTooEarly();
  }
  /// Apart from who reads: most commands are shorter than what a throw needs around it.
  [[noreturn, gnu::cold, gnu::noinline]] static void endTooEarly() {
    throw CodeError("the code ends too early");
  }
};

}  // namespace morva
