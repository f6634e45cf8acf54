// A number that stands for how something looks: another look has another number.
#pragma once
#include <bit>
#include <string_view>
#include <type_traits>

#include "engine/base/types.h"
#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace morva {

// Values are streamed in one after the other and folded into a single number, so comparing two
// looks compares two integers. The order counts: callers must stream the same values in the same
// order each time.
class Look {
 public:
  template <class T>
    requires std::is_integral_v<T> || std::is_enum_v<T> || std::is_pointer_v<T>
  Look& operator<<(T value) {
    // Only the address counts; a change in what it points to goes unnoticed.
    if constexpr (std::is_pointer_v<T>)
      mix(reinterpret_cast<uint64>(value));
    else
      mix(uint64(value));
    return *this;
  }
  // Goes by the bits, so 0 and -0 are different looks.
  Look& operator<<(float value) { return mix(std::bit_cast<uint32>(value)), *this; }
  Look& operator<<(Vector2 value) { return mix(std::bit_cast<uint64>(value)), *this; }
  Look& operator<<(Color value) {
    return *this << Vector2{value.r, value.g} << Vector2{value.b, value.a};
  }
  Look& operator<<(std::string_view text) {
    return mix(std::hash<std::string_view>()(text)), *this;
  }
  friend bool operator==(Look, Look) = default;

 private:
  // Multiplying carries a difference only to higher bits; the rotation brings it down again for
  // the next value.
  void mix(uint64 value) { _number = std::rotl((_number ^ value) * 0x9E3779B97F4A7C15, 29); }
  uint64 _number = 0x243F6A8885A308D3;
};

}  // namespace morva
