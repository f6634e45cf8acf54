/*
 * Measures and cuts UTF-8 text by UTF-16 units. Most functions walk it through forEachCharacter,
 * which decodes one character at a time and gives its code and byte range, while they count its
 * one or two units themselves. Plain searches for a whole string work on bytes.
 */
#include "foundation/text.h"

#include <fmt/ranges.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

namespace morva {
namespace {

constexpr int32 kReplacement = 0xFFFD;

struct Character {
  int32 code;  // a byte sequence that isn't UTF-8 reads as U+FFFD
  size_t begin, end;
  int32 units() const { return code > 0xFFFF ? 2 : 1; }
};

Character characterAt(std::string_view text, size_t at) {
  const auto* bytes = reinterpret_cast<const uint8*>(text.data());
  size_t end = at, size = text.size();
  int32 code;
  // Moves `end` past at least one byte even when the sequence is broken, so the walk always gets
  // on; a negative code marks the broken one.
  U8_NEXT(bytes, end, size, code);
  return {code < 0 ? kReplacement : code, at, end};
}

template <class Visit>
void forEachCharacter(std::string_view text, Visit visit) {
  for (size_t at = 0; at < text.size();) {
    Character character = characterAt(text, at);
    // A visitor that returns bool can end the walk with false; one that returns nothing sees the
    // whole text.
    if constexpr (std::is_same_v<std::invoke_result_t<Visit, Character>, bool>) {
      if (!visit(character)) return;
    } else {
      visit(character);
    }
    at = character.end;
  }
}

[[noreturn]] void beyondTheText() { throw std::out_of_range("a place beyond the text's end"); }

}  // namespace

int32 textLength(std::string_view text) {
  int32 units = 0;
  forEachCharacter(text, [&](Character character) { units += character.units(); });
  return units;
}

char16_t charAt(std::string_view text, int32 index) {
  int32 unit = 0, found = -1;
  forEachCharacter(text, [&](Character character) {
    int32 place = index - unit, code = character.code;
    unit += character.units();
    // A negative index stops at once and a later place walks on; either way `found` stays -1
    // unless the place is met.
    if (place < 0 || index >= unit) return place >= 0;
    // The second unit of a pair carries the low ten bits, the first the rest: U+1F600 gives 0xD83D
    // at place 0 and 0xDE00 at place 1.
    if (code > 0xFFFF) code = place ? 0xDC00 | (code & 0x3FF) : 0xD7C0 + (code >> 10);
    found = code;
    return false;
  });
  if (found < 0) beyondTheText();
  return char16_t(found);
}

std::string substring(std::string_view text, int32 start, int32 end) {
  // Comes before the range checks, so a reversed range is empty even where its places lie outside
  // the text.
  if (end < start) return "";
  if (start < 0) beyondTheText();
  std::string part;
  int32 unit = 0;
  forEachCharacter(text, [&](Character character) {
    int32 next = unit + character.units();
    // Only characters wholly inside count: from 1 to 2 in a text that starts with a two-unit
    // character gives nothing.
    if (unit >= start && next <= end)
      part += text.substr(character.begin, character.end - character.begin);
    unit = next;
    return unit < end;
  });
  if (unit < end) beyondTheText();
  return part;
}

std::string substring(std::string_view text, int32 start) {
  int32 length = textLength(text);
  // Without this a start beyond the end would pass as a reversed range and give an empty text. A
  // start right at the end is allowed.
  if (start > length) beyondTheText();
  return substring(text, start, length);
}

std::string shortened(std::string_view text, int32 units) {
  return substring(text, 0, std::min(units, textLength(text)));
}

std::vector<std::string> splitAtAny(std::string_view text, std::string_view separators,
                                    size_t most) {
  std::vector<std::string> pieces;
  size_t from = 0;
  forEachCharacter(text, [&](Character character) {
    // The last piece keeps the uncut rest: "a,b,c" with `most` 2 gives "a" and "b,c". Zero still
    // gives one piece.
    if (pieces.size() + 1 >= most) return false;
    auto bytes = text.substr(character.begin, character.end - character.begin);
    if (separators.find(bytes) != separators.npos) {
      pieces.emplace_back(text.substr(from, character.begin - from));
      from = character.end;
    }
    return true;
  });
  pieces.emplace_back(text.substr(from));
  return pieces;
}

std::vector<std::string> splitAt(std::string_view text, std::string_view separator) {
  std::vector<std::string> pieces;
  size_t from = 0;
  // An empty separator would match without moving on, so the text stays whole. Cutting ",a," at
  // "," gives "", "a" and "".
  if (!separator.empty())
    for (size_t at; (at = text.find(separator, from)) != text.npos; from = at + separator.size())
      pieces.emplace_back(text.substr(from, at - from));
  pieces.emplace_back(text.substr(from));
  return pieces;
}

std::string replaced(std::string_view text, std::string_view old, std::string_view by) {
  std::string result;
  size_t from = 0;
  if (!old.empty())
    for (size_t at; (at = text.find(old, from)) != text.npos; from = at + old.size())
      result.append(text, from, at - from).append(by);
  return result.append(text, from);
}

std::string repaired(std::string_view text) {
  std::string result;
  result.reserve(text.size());
  forEachCharacter(text, [&](Character character) {
    if (character.code == kReplacement)
      result += "\uFFFD";
    else
      result += text.substr(character.begin, character.end - character.begin);
  });
  return result;
}

std::string_view fileText(ByteView file) {
  auto text = asText(file);
  if (text.starts_with("\uFEFF")) text.remove_prefix(3);
  return text;
}

std::u16string toUtf16(std::string_view text) {
  std::u16string units;
  units.reserve(text.size());
  forEachCharacter(text, [&](Character character) {
    int32 code = character.code;
    if (code > 0xFFFF) units += char16_t(0xD7C0 + (code >> 10));
    units += char16_t(code > 0xFFFF ? 0xDC00 | (code & 0x3FF) : code);
  });
  return units;
}

std::string toUtf8(std::u16string_view text) {
  std::string result;
  // Three bytes a unit are enough: one unit needs at most three, and a pair needs four.
  result.reserve(text.size() * 3);
  for (size_t at = 0; at < text.size();) {
    int32 code;
    // A lone half of a pair becomes U+FFFD here, so the unchecked append below gets only valid
    // codes.
    U16_NEXT_OR_FFFD(text, at, text.size(), code);
    uint8 bytes[4];
    int32 size = 0;
    U8_APPEND_UNSAFE(bytes, size, code);
    result.append(reinterpret_cast<const char*>(bytes), size_t(size));
  }
  return result;
}

}  // namespace morva
