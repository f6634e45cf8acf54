#include "text/typed_text.h"

#include <unicode/uchar.h>
#include <unicode/utf16.h>

#include "foundation/text.h"

namespace morva {
namespace {

std::u16string withoutEnds(std::string_view text) {
  std::u16string units = toUtf16(text);
  auto blank = [](char16_t c) { return u_isUWhiteSpace(c); };
  units.erase(units.begin(), std::ranges::find_if_not(units, blank));
  while (!units.empty() && blank(units.back())) units.pop_back();
  return units;
}

}  // namespace

std::string Trim2(std::string_view text, TrimUse use, bool ends) {
  std::u16string units = ends ? withoutEnds(text) : toUtf16(text);
  std::erase_if(units, [&](char16_t c) {
    return c < u' ' || (use == TRIM_NAME && (c == u' ' || c == u'\u3000'));
  });
  if (use == TRIM_PARTNER) std::ranges::replace(units, u',', u'，');
  return toUtf8(units);
}

std::string Trim3(std::string_view name) {
  std::u16string units = withoutEnds(name);
  std::erase_if(units, [](char16_t c) {
    return (c >= 0x7F && c <= 0xA0) || c == u'\u00AD' || c == u'\uFEFF';
  });
  return toUtf8(units);
}

std::string RemoveUTF8MoreThan3Bytes(std::string_view text, std::string_view by) {
  std::string result;
  std::u16string units = toUtf16(text);
  for (size_t i = 0; i < units.size(); ++i) {
    if (U16_IS_LEAD(units[i]))
      result += by, ++i;
    else
      result += toUtf8({&units[i], 1});
  }
  return result;
}

std::string searchWord(std::string_view typed) {
  return std::string(trimmed(replaced(typed, "\u00A0", " ")));
}

bool mentions(std::string_view name, std::string_view word) {
  const auto small = [](char letter) { return char(std::tolower(uint8(letter))); };
  return word.empty() || !std::ranges::search(name, word, {}, small, small).empty();
}

std::string wordNormalization(std::string_view text) {
  std::string line = replaced(text, " \n", "");
  std::erase_if(line, [](char c) { return c == '\r' || c == '\n'; });
  return line;
}

bool CheckValidGroupChatRoomPassword(std::string_view password) {
  return password.size() == 4 && password.find_first_not_of("0123456789") == password.npos;
}

}  // namespace morva
