/*
 * Fills placeholders in a text and writes numbers by pattern. fillText() copies plain characters
 * up to an open brace, lets placeholderOf() read what stands there, and has TextArgument::show()
 * append the argument, which pad() then widens. A number with a pattern goes through
 * formatNumber(): read() turns the pattern into a Pattern and show() lays the decimal digits out
 * by it, while hexadecimal patterns for whole numbers take a way of their own. Text arguments are
 * only viewed, so they must outlive the call.
 */
#include "foundation/fill_text.h"

#include <charconv>
#include <cmath>
#include <utility>

#include "foundation/text.h"

namespace morva {
namespace {

// `whole` and `decimals` are the fewest digits to show; `optionalDecimals` are shown only as far
// as they aren't trailing zeros.
struct Pattern {
  size_t whole = 1, decimals = 0, optionalDecimals = 0;
  bool thousands = false;
  std::string before, after;
};

/// Patterns are a letter with a number of digits, or drawn with 0 and #.
Pattern read(std::string_view text) {
  Pattern pattern;
  // The first character is read unasked, so the pattern must not be empty; both callers see to
  // that.
  if (size_t letter = std::string_view("NDF").find(char(std::toupper(text[0])));
      letter != std::string_view::npos && text.find_first_not_of("0123456789", 1) == text.npos) {
    // Without a readable number from_chars() leaves these defaults: "N" means two decimals, "D"
    // one digit.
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
      // Whole digits count from the first 0 on: "#,##0" asks for one, "0,000" for four. A 0 behind
      // the point makes each # before it binding: "0.0#0" has three fixed decimals.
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
  // By "0.##", 2.50 loses one zero, and 2.00 loses both and then its point.
  std::string whole = digits.substr(0, point), decimals = digits.substr(point);
  while (decimals.size() > 1 + pattern.decimals && decimals.back() == '0') decimals.pop_back();
  if (decimals == ".") decimals.clear();
  // A lone 0 goes, and comes back only if the pattern asks for a whole digit: 0.5 is ".5" by "#.#"
  // and "0.5" by "0.#".
  if (whole == "0") whole.clear();
  if (whole.size() < pattern.whole) whole.insert(0, pattern.whole - whole.size(), '0');
  // From the right, 1234567 becomes 1234,567 and then 1,234,567.
  if (pattern.thousands)
    for (size_t at = whole.size(); at > 3;) whole.insert(at -= 3, ",");
  // What was rounded to nothing bears no sign: -0.001 by "F2" is "0.00".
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
  // Subtracting as unsigned gives the size of the lowest int64, too, where negating it would
  // overflow.
  auto digits = std::to_string(value < 0 ? 0 - uint64(value) : uint64(value));
  if (shape.decimals) digits += '.' + std::string(shape.decimals, '0');
  return show(std::move(digits), value < 0, shape);
}

std::string formatNumber(double value, std::string_view pattern) {
  // Infinity and NaN have no digits to lay out.
  if (pattern.empty() || !std::isfinite(value)) return fmt::format("{}", value);
  Pattern shape = read(pattern);
  return show(fmt::format("{:.{}f}", std::abs(value), shape.decimals + shape.optionalDecimals),
              value < 0, shape);
}

namespace {

/// Pieces are a word long: less work for each than fmt does.
void append(fmt::memory_buffer& where, std::string_view piece) {
  const size_t begin = where.size();
  where.resize(begin + piece.size());
  std::ranges::copy(piece, where.data() + begin);
}

}  // namespace

void TextArgument::show(fmt::memory_buffer& where, std::string_view pattern) const {
  if (const auto* text = std::get_if<std::string_view>(&_value)) {
    append(where, *text);
  } else if (const auto* whole = std::get_if<int64>(&_value); whole && pattern.empty()) {
    const fmt::format_int digits(*whole);
    append(where, {digits.data(), digits.size()});
  } else {
    where.append(whole ? formatNumber(*whole, pattern)
                       : formatNumber(std::get<double>(_value), pattern));
  }
}

namespace {

/// {0}, {0,5} or {0:00}
struct Placeholder {
  size_t index = 0;
  int width = 0;
  std::string_view pattern;
  size_t size = 0;  // of all of it, its braces included
};

/// The one with which a text begins, if it does with one. Its first character is an open brace.
std::optional<Placeholder> placeholderOf(std::string_view text) {
  if (text.size() >= 3 && text[2] == '}' && text[1] >= '0' && text[1] <= '9')  // nearly all
    return Placeholder{.index = size_t(text[1] - '0'), .size = 3};
  const size_t close = text.find('}');
  if (close == text.npos) return {};
  Placeholder found{.size = close + 1};
  const char* const end = text.data() + close;
  // Of "{0,5:00}", the index is 0, the width 5, the pattern "00" and the size 8.
  auto [next, error] = std::from_chars(text.data() + 1, end, found.index);
  if (error == std::errc() && next != end && *next == ',') {
    auto [behind, noWidth] = std::from_chars(next + 1, end, found.width);
    next = behind, error = noWidth;
  }
  if (error != std::errc() || (next != end && *next != ':')) return {};
  if (next != end) found.pattern = {next + 1, end};
  return found;
}

/// What stands there from `begin` on, to the right of blanks or, below 0, to their left.
void pad(fmt::memory_buffer& where, size_t begin, int width) {
  const int32 length = textLength({where.data() + begin, where.size() - begin});
  // A piece that is wide enough already isn't cut, and no width adds more than 1000 blanks.
  const auto blanks = size_t(std::clamp(std::abs(width) - length, 0, 1000));
  where.append(std::string(blanks, ' '));
  // The blanks were appended; for "ab" and width 5 the rotation brings the three of them in front.
  if (width > 0) std::rotate(where.begin() + begin, where.end() - blanks, where.end());
}

}  // namespace

// Neither the text nor an argument may point into `where`, whose memory can move as it grows.
void fillText(fmt::memory_buffer& where, std::string_view text,
              std::initializer_list<TextArgument> arguments) {
  while (true) {
    const size_t begin = where.size();
    where.resize(begin + text.size());
    size_t plain = 0;  // few characters stand between two braces: they are copied as they are read
    for (char* to = where.data() + begin; plain < text.size() && text[plain] != '{'; ++plain)
      to[plain] = text[plain];
    where.resize(begin + plain);
    text.remove_prefix(plain);
    if (text.empty()) return;
    const auto found = placeholderOf(text);
    if (!found || found->index >= arguments.size()) {
      where.push_back('{');
      // Only the brace is passed over, so "{{0}" still has its {0} filled, behind a plain brace.
      text.remove_prefix(1);
      continue;
    }
    const size_t before = where.size();
    arguments.begin()[found->index].show(where, found->pattern);
    if (found->width) [[unlikely]]
      pad(where, before, found->width);
    text.remove_prefix(found->size);
  }
}

std::string fillText(std::string_view text, std::initializer_list<TextArgument> arguments) {
  fmt::memory_buffer filled;
  fillText(filled, text, arguments);
  return fmt::to_string(filled);
}

}  // namespace morva
