/*
 * Converts through ICU, whose "windows-31j" is Microsoft's variant of Shift_JIS; without a zero
 * byte the whole input is taken.
 */
#include "foundation/shift_jis.h"

#include <unicode/unistr.h>

#include <algorithm>

namespace morva {

std::string fromShiftJis(ByteView text) {
  const auto end = std::ranges::find(text, uint8(0));
  const auto* begin = reinterpret_cast<const char*>(text.data());
  std::string result;
  icu::UnicodeString(begin, int32_t(end - text.begin()), "windows-31j").toUTF8String(result);
  return result;
}

}  // namespace morva
