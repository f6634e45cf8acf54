#include "engine/ui/text/rich_text.h"

#include <algorithm>
#include <charconv>
#include <optional>

namespace morva {
namespace {

constexpr std::string_view kOpen = "<color=#", kClose = "</color>";

bool beginsWith(std::string_view text, std::string_view start) {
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
  const size_t end = text.find('>'), digits = end - kOpen.size();
  if (end == text.npos || (digits != 6 && digits != 8)) return std::nullopt;
  uint32 word = 0;
  const char* first = text.data() + kOpen.size();
  if (std::from_chars(first, first + digits, word, 16).ptr != first + digits) return std::nullopt;
  if (digits == 6) word = word << 8 | 255;
  return Opening{Color::argb(word >> 8 | word << 24), end + 1};
}

bool closesLater(std::string_view text) {
  for (size_t at = text.find('<'); at != text.npos; at = text.find('<', at + 1))
    if (beginsWith(text.substr(at), kClose)) return true;
  return false;
}

}  // namespace

RichText readRichText(std::string_view text) {
  RichText result;
  if (text.find('<') == text.npos) return {std::string(text), {}};
  std::vector<size_t> open;  // into colors
  while (!text.empty()) {
    if (text[0] == '<') {
      if (auto tag = readOpening(text); tag && closesLater(text.substr(tag->length))) {
        open.push_back(result.colors.size());
        result.colors.push_back({uint32(result.plain.size()), UINT32_MAX, tag->color});
        text.remove_prefix(tag->length);
        continue;
      }
      if (!open.empty() && beginsWith(text, kClose)) {
        result.colors[open.back()].end = uint32(result.plain.size());
        open.pop_back();
        text.remove_prefix(kClose.size());
        continue;
      }
    }
    result.plain += text[0];
    text.remove_prefix(1);
  }
  return result;
}

}  // namespace morva
