#include "foundation/fill_text.h"

#include <charconv>
#include <cmath>
#include <utility>

#include "foundation/text.h"

namespace morva {
namespace {

struct Pattern {
  size_t whole = 1, decimals = 0, optionalDecimals = 0;
  bool thousands = false;
  std::string before, after;
};

/// Patterns are a letter with a number of digits, or drawn with 0 and #.
Pattern read(std::string_view text) {
  Pattern pattern;
  if (size_t letter = std::string_view("NDF").find(char(std::toupper(text[0])));
      letter != std::string_view::npos && text.find_first_not_of("0123456789", 1) == text.npos) {
    size_t digits = letter == 1 ? 1 : 2;
    std::from_chars(text.data() + 1, text.data() + text.size(), digits);
    digits = std::min<size_t>(digits, 60);
    (letter == 1 ? pattern.whole : pattern.decimals) = digits;
    pattern.thousands = letter == 0;
    return pattern;
  }
  pattern.whole = 0;
  bool digitSeen = false, pointSeen = false;
  for (char c : text) {
    if (c == '0' || c == '#') {
      digitSeen = true;
      if (!pointSeen)
        pattern.whole += pattern.whole || c == '0';
      else if (c == '0')
        pattern.decimals += 1 + std::exchange(pattern.optionalDecimals, 0);
      else
        ++pattern.optionalDecimals;
    } else if (c == ',' && digitSeen) {
      pattern.thousands = true;
    } else if (c == '.' && !pointSeen) {
      pointSeen = true;
    } else {
      (digitSeen ? pattern.after : pattern.before) += c;
    }
  }
  return pattern;
}

/// `digits` is a decimal number without a sign, its point included.
std::string show(std::string digits, bool negative, const Pattern& pattern) {
  size_t point = std::min(digits.find('.'), digits.size());
  std::string whole = digits.substr(0, point), decimals = digits.substr(point);
  while (decimals.size() > 1 + pattern.decimals && decimals.back() == '0') decimals.pop_back();
  if (decimals == ".") decimals.clear();
  if (whole == "0") whole.clear();
  if (whole.size() < pattern.whole) whole.insert(0, pattern.whole - whole.size(), '0');
  if (pattern.thousands)
    for (size_t at = whole.size(); at > 3;) whole.insert(at -= 3, ",");
  negative = negative && digits.find_first_of("123456789") != digits.npos;
  return pattern.before + (negative ? "-" : "") + whole + decimals + pattern.after;
}

template <class Number>
std::string hexadecimal(Number value, std::string_view pattern) {
  size_t width = 0;
  std::from_chars(pattern.data() + 1, pattern.data() + pattern.size(), width);
  width = std::min<size_t>(width, 60);
  return pattern[0] == 'X' ? fmt::format("{:0{}X}", value, width)
                           : fmt::format("{:0{}x}", value, width);
}

}  // namespace

std::string formatNumber(int64 value, std::string_view pattern) {
  if (pattern.empty()) return std::to_string(value);
  if (pattern[0] == 'X' || pattern[0] == 'x') {
    bool fits32 = value == int32(value);  // a negative number shows the bits of its own size
    return hexadecimal(fits32 ? uint64(uint32(value)) : uint64(value), pattern);
  }
  Pattern shape = read(pattern);
  auto digits = std::to_string(value < 0 ? 0 - uint64(value) : uint64(value));
  if (shape.decimals) digits += '.' + std::string(shape.decimals, '0');
  return show(std::move(digits), value < 0, shape);
}

std::string formatNumber(double value, std::string_view pattern) {
  if (pattern.empty() || !std::isfinite(value)) return fmt::format("{}", value);
  Pattern shape = read(pattern);
  return show(fmt::format("{:.{}f}", std::abs(value), shape.decimals + shape.optionalDecimals),
              value < 0, shape);
}

void TextArgument::show(std::string& where, std::string_view pattern) const {
  if (auto* text = std::get_if<std::string_view>(&_value))
    where += *text;
  else if (auto* whole = std::get_if<int64>(&_value))
    where += formatNumber(*whole, pattern);
  else
    where += formatNumber(std::get<double>(_value), pattern);
}

std::string fillText(std::string_view text, std::initializer_list<TextArgument> arguments) {
  std::string result;
  result.reserve(text.size() + 12 * arguments.size());
  size_t at = 0;
  while (at < text.size()) {
    size_t open = text.find('{', at), close = text.find('}', open);
    if (close >= text.size()) break;
    std::string_view inside = text.substr(open + 1, close - open - 1);
    const char* end = inside.data() + inside.size();
    size_t index = 0;
    int width = 0;
    auto [next, error] = std::from_chars(inside.data(), end, index);
    if (error == std::errc() && next != end && *next == ',') {
      auto [behind, noWidth] = std::from_chars(next + 1, end, width);
      next = behind, error = noWidth;
    }
    if (error != std::errc() || index >= arguments.size() || (next != end && *next != ':')) {
      result += text.substr(at, open + 1 - at);
      at = open + 1;
      continue;
    }
    result += text.substr(at, open - at);
    const size_t begin = result.size();
    arguments.begin()[index].show(result, {next == end ? next : next + 1, end});
    if (width) {
      const int32 length = textLength(std::string_view(result).substr(begin));
      const auto blanks = size_t(std::clamp(std::abs(width) - length, 0, 1000));
      result.insert(width > 0 ? begin : result.size(), blanks, ' ');
    }
    at = close + 1;
  }
  return result += text.substr(at);
}

}  // namespace morva
