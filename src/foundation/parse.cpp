/*
 * Reads numbers out of texts. parseInt and parseFloat take the whole trimmed text or give none,
 * valueOf throws instead, and safeParseInt gathers single digits.
 */
#include "foundation/parse.h"

#include <charconv>
#include <cmath>
#include <cstdlib>
#include <stdexcept>

#include "foundation/text.h"

namespace morva {

std::optional<int32> parseInt(std::string_view text) {
  text = trimmed(text);
  // from_chars knows "-" but not "+". The plus of "+-5" stays, so that the text fails.
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  int32 value;
  const char* end = text.data() + text.size();
  auto [stop, error] = std::from_chars(text.data(), end, value);
  if (error != std::errc() || stop != end) return {};
  return value;
}

std::optional<float> parseFloat(std::string_view text) {
  text = trimmed(text);
  // Keeps out what strtof would take as well, such as "inf", "nan" and hexadecimal numbers.
  if (text.empty() || text.find_first_not_of("+-.0123456789eE") != text.npos) return {};
  std::string number(text);
  char* end;
  float value = std::strtof(number.c_str(), &end);
  if (end != number.c_str() + number.size() || !std::isfinite(value)) return {};
  return value;
}

int32 valueOf(std::string_view text) {
  if (auto value = parseInt(text)) return *value;
  throw std::invalid_argument("a text that is no whole number");
}

int32 safeParseInt(std::string_view text) {
  int64 value = 0;
  for (char c : text) {
    if (c < '0' || c > '9') continue;
    value = value * 10 + (c - '0');
    // Checked after each digit, so that even a very long text can't overflow the 64 bits.
    if (value > INT32_MAX) throw std::out_of_range("a number too large");
  }
  return int32(value);
}

}  // namespace morva
