/*
 * Reads JSON text into Json values by descent: value() looks at the next character and hands over
 * to the reader for that kind, and lists and objects call value() again for what they hold. Each
 * step takes what it has read off the front of _rest, which so marks the place. Malformed text
 * throws DataError, which parseJson() turns into none, so no half-read value gets out.
 */
#include "foundation/json.h"

#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <cstdlib>

#include "engine/base/bytes.h"

namespace morva {
namespace {

// Each level is a deeper call of value(), so the bound keeps a long run of open brackets from
// using up the stack.
constexpr int kDeepest = 100;  // lists and objects within each other

class JsonReader {
 public:
  explicit JsonReader(std::string_view text) : _rest(text) {}

  Json value() {
    skipBlanks();
    switch (_rest.empty() ? '\0' : _rest[0]) {
      case '"':
        return {string()};
      case '[':
        return {list()};
      case '{':
        return {object()};
      case 'f':
        return word("false"), Json{false};
      case 't':
        return word("true"), Json{true};
      case 'n':
        return word("null"), Json{nullptr};
      default:
        return {number()};
    }
  }

 private:
  [[noreturn]] static void fail() { throw DataError("no JSON"); }

  void skipBlanks() {
    _rest.remove_prefix(std::min(_rest.find_first_not_of(" \t\n\r"), _rest.size()));
  }
  char next() {
    if (_rest.empty()) fail();
    char first = _rest[0];
    _rest.remove_prefix(1);
    return first;
  }
  /// Takes the character if it comes next, behind any blanks.
  bool take(char wanted) {
    skipBlanks();
    if (!_rest.starts_with(wanted)) return false;
    _rest.remove_prefix(1);
    return true;
  }
  void word(std::string_view wanted) {
    if (!_rest.starts_with(wanted)) fail();
    _rest.remove_prefix(wanted.size());
  }

  double number() {
    // strtod() needs an ending zero, which a view may lack, hence the copy. It must use up the
    // whole run: "1-2" fails.
    std::string digits(_rest.substr(0, _rest.find_first_not_of("0123456789+-.eE")));
    char* end;
    double value = std::strtod(digits.c_str(), &end);
    if (digits.empty() || *end) fail();
    _rest.remove_prefix(digits.size());
    return value;
  }

  std::string string() {
    std::string text;
    next();
    for (char c = next(); c != '"'; c = next()) {
      if (uint8(c) < ' ') fail();
      if (c == '\\')
        escape(text);
      else
        text += c;
    }
    return text;
  }
  void escape(std::string& text) {
    constexpr std::string_view kNames = "\"\\/bfnrt", kMeant = "\"\\/\b\f\n\r\t";
    char name = next();
    if (name == 'u') return character(text);
    auto place = kNames.find(name);
    if (place == kNames.npos) fail();
    text += kMeant[place];
  }
  // Characters beyond FFFF come as two units: D83D and DE00 make 1F600. If the second doesn't fit,
  // it is put back and read on its own, and the lone first becomes FFFD, as UTF-8 has no form for
  // it.
  void character(std::string& text) {
    UChar32 code = unit();
    if (U16_IS_LEAD(code) && _rest.starts_with("\\u")) {
      auto behind = _rest;
      _rest.remove_prefix(2);
      if (UChar32 second = unit(); U16_IS_TRAIL(second))
        code = U16_GET_SUPPLEMENTARY(code, second);
      else
        _rest = behind;
    }
    if (U_IS_SURROGATE(code)) code = 0xFFFD;
    char bytes[U8_MAX_LENGTH];
    int size = 0;
    U8_APPEND_UNSAFE(bytes, size, code);
    text.append(bytes, size_t(size));
  }
  UChar32 unit() {
    UChar32 value = 0;
    for (int i = 0; i < 4; ++i) {
      constexpr std::string_view kDigits = "0123456789abcdef";
      auto digit = kDigits.find(char(std::tolower(uint8(next()))));
      if (digit == kDigits.npos) fail();
      value = value << 4 | UChar32(digit);
    }
    return value;
  }

  Json::List list() {
    Json::List items;
    within('[', ']', [&] { items.push_back(value()); });
    return items;
  }
  Json::Object object() {
    Json::Object members;
    within('{', '}', [&] {
      skipBlanks();
      if (!_rest.starts_with('"')) fail();
      auto key = string();
      if (!take(':')) fail();
      // Of a key that comes twice, the last value stays.
      members[key] = value();
    });
    return members;
  }
  template <class Item>
  void within(char open, char close, Item item) {
    if (!take(open) || ++_depth > kDeepest) fail();
    if (!take(close)) {
      // A comma must have an item behind it: in "[1,]" value() meets the bracket and fails.
      do item();
      while (take(','));
      if (!take(close)) fail();
    }
    --_depth;
  }

  std::string_view _rest;
  int _depth = 0;
};

}  // namespace

const Json& Json::operator[](std::string_view key) const {
  // One shared empty value stands for whatever is missing, so lookups can be chained without a
  // check.
  static const Json none;
  const auto* members = as<Object>();
  if (!members) return none;
  auto member = members->find(key);
  return member == members->end() ? none : member->second;
}

std::optional<Json> parseJson(std::string_view text) {
  // What stands before the first open brace is skipped, and what follows the closed object isn't
  // looked at.
  auto begin = text.find('{');
  if (begin == text.npos) return {};
  try {
    return JsonReader(text.substr(begin)).value();
  } catch (const DataError&) {
    return {};
  }
}

}  // namespace morva
