/*
 * Tags are taken out of the text in one pass, with a stack of the colours that are open; each
 * stretch of plain text between two tags becomes a part in the innermost colour. Words that
 * withoutColors has treated pass through readRichText as plain text.
 */
#include "engine/ui/text/rich_text.h"

#include <algorithm>
#include <charconv>
#include <optional>

namespace morva {
namespace {

constexpr std::string_view kOpen = "<color=#", kClose = "</color>";

bool beginsWith(std::string_view text, std::string_view start) {
  // Only capitals of the text are lowered, so the start must be given in small letters.
  return text.size() >= start.size() &&
         std::equal(start.begin(), start.end(), text.begin(),
                    [](char a, char b) { return a == (b >= 'A' && b <= 'Z' ? b + 32 : b); });
}

struct Opening {
  Color color;
  size_t length;
};
std::optional<Opening> readOpening(std::string_view text) {
  if (!beginsWith(text, kOpen)) return std::nullopt;
  // The search covers eight digits and the bracket. Without a bracket, end is npos and digits
  // becomes far too large for the test below.
  const size_t end = text.substr(0, kOpen.size() + 9).find('>'), digits = end - kOpen.size();
  if (digits != 6 && digits != 8) return std::nullopt;
  uint32 word = 0;
  const char* first = text.data() + kOpen.size();
  if (std::from_chars(first, first + digits, word, 16).ptr != first + digits) return std::nullopt;
  // Six digits get a full alpha. The alpha then moves from the end to the front: ff8000 becomes
  // ff8000ff, then ffff8000.
  if (digits == 6) word = word << 8 | 255;
  return Opening{Color::argb(word >> 8 | word << 24), end + 1};
}

/// Where the last closing tag begins; npos without one.
size_t lastClose(std::string_view text) {
  size_t at = text.rfind('<');
  while (at != text.npos && !beginsWith(text.substr(at), kClose))
    at = at > 0 ? text.rfind('<', at - 1) : text.npos;
  return at;
}

}  // namespace

RichText readRichText(std::string_view text) {
  const size_t close = lastClose(text);
  if (close == text.npos) return {std::string(text), {}};
  RichText result;
  std::vector<Color> open;
  uint32 start = 0;
  // Must run before the stack changes, as the part takes the colour that was open until now. Empty
  // parts are left out.
  auto endPart = [&] {
    const auto end = uint32(result.plain.size());
    if (!open.empty() && start < end) result.colors.push_back({start, end, open.back()});
    start = end;
  };
  for (size_t at = 0; at < text.size();) {
    const std::string_view rest = text.substr(at);
    // An opening tag with no closing tag anywhere behind it stays as text.
    if (auto tag = readOpening(rest); tag && at + tag->length <= close) {
      endPart();
      open.push_back(tag->color);
      at += tag->length;
    } else if (!open.empty() && beginsWith(rest, kClose)) {
      endPart();
      open.pop_back();
      at += kClose.size();
    } else {
      result.plain += text[at++];
    }
  }
  // Colours that are still open reach to the end of the text.
  endPart();
  return result;
}

std::string withoutColors(std::string_view typed) {
  // A word joiner, which has no width. Put right behind the bracket, it keeps the tag from being
  // recognised.
  constexpr std::string_view kUnseen = "\u2060";
  std::string text;
  for (size_t at = 0; at < typed.size(); ++at) {
    text += typed[at];
    const std::string_view rest = typed.substr(at);
    if (beginsWith(rest, kOpen) || beginsWith(rest, kClose)) text += kUnseen;
  }
  return text;
}

}  // namespace morva
