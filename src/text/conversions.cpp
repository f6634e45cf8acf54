#include "text/conversions.h"

#include <unicode/coll.h>
#include <unicode/locid.h>
#include <unicode/normalizer2.h>
#include <unicode/unistr.h>

#include <memory>
#include <utility>

#include "foundation/text.h"

namespace morva {
namespace {

constexpr char16_t kVoiced = u'ﾞ', kHalfVoiced = u'ﾟ';

// From ｡ to ﾝ.
constexpr std::u16string_view kFullWidth =
    u"。「」、・ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテト"
    u"ナニヌネノハヒフヘホマミムメモヤユヨラリルレロワン";

using Replacement = std::pair<std::u16string_view, std::u16string_view>;

template <size_t count>
std::u16string replaceEach(std::u16string_view text, const Replacement (&replacements)[count]) {
  std::u16string result(text);
  for (auto& [old, by] : replacements)
    for (size_t at = 0; (at = result.find(old, at)) != result.npos; at += by.size())
      result.replace(at, old.size(), by);
  return result;
}

}  // namespace

std::u16string ConvertChar(std::u16string text, char16_t to, char16_t first, char16_t last) {
  for (char16_t& c : text)
    if (c >= first && c <= last) c = char16_t(c + to - first);
  return text;
}

char16_t fullWidthKana(char16_t half) {
  return half >= u'｡' && half <= u'ﾝ' ? kFullWidth[size_t(half - u'｡')] : half;
}

char16_t withSoundMark(char16_t kana, char16_t mark) {
  static constexpr std::u16string_view voiced = u"カキクケコサシスセソタチツテトハヒフヘホ";
  bool takesVoice = voiced.find(kana) != voiced.npos;
  if (mark == kVoiced && kana == u'ウ') return u'ヴ';
  if (mark == kVoiced && takesVoice) return char16_t(kana + 1);
  if (mark == kHalfVoiced && takesVoice && kana >= u'ハ') return char16_t(kana + 2);
  return 0;
}

std::u16string HanToZenForKKana(std::u16string_view text) {
  std::u16string result;
  for (size_t i = 0; i < text.size(); ++i) {
    char16_t kana = fullWidthKana(text[i]);
    char16_t next = i + 1 < text.size() && kana != text[i] ? text[i + 1] : 0;
    char16_t marked = withSoundMark(kana, next);
    result += marked ? marked : kana;
    i += marked != 0;
  }
  return result;
}

std::u16string ZenToHanForKKana(std::u16string_view text) {
  std::u16string result;
  auto add = [&](char16_t full) {
    size_t place = kFullWidth.find(full);
    if (place != kFullWidth.npos) result += char16_t(u'｡' + place);
    return place != kFullWidth.npos;
  };
  for (char16_t c : text) {
    if (add(c)) continue;
    char16_t plain = c == u'ヴ' ? u'ウ' : char16_t(c - 1), mark = kVoiced;
    if (withSoundMark(plain, mark) != c) plain = char16_t(c - 2), mark = kHalfVoiced;
    if (withSoundMark(plain, mark) == c && add(plain))
      result += mark;
    else
      result += c;
  }
  return result;
}

std::u16string HanToZenForAlphabet(std::u16string text) {
  for (auto [first, last] : {std::pair(u'0', u'9'), {u'A', u'Z'}, {u'a', u'z'}})
    text = ConvertChar(std::move(text), char16_t(first + 0xFEE0), first, last);
  return text;
}

std::u16string HanToZenForSymbol(std::u16string text) {
  for (char16_t& c : text)
    if (std::u16string_view(u"%()+-?").find(c) != std::u16string_view::npos)
      c = char16_t(c + 0xFEE0);
  return text;
}

std::u16string KanaToHiragana(std::u16string text) {
  text = ConvertChar(std::move(text), u'ぁ', u'ァ', u'ヴ');
  for (char16_t& c : text) c = c == u'ヵ' ? u'か' : c == u'ヶ' ? u'け' : c;
  return text;
}

std::u16string BtoV(std::u16string_view text) {
  static constexpr Replacement replacements[] = {
      {u"ば", u"ヴぁ"}, {u"バ", u"ヴァ"}, {u"ﾊﾞ", u"ｳﾞｧ"},  {u"び", u"ヴぃ"}, {u"ビ", u"ヴィ"},
      {u"ﾋﾞ", u"ｳﾞｨ"},  {u"べ", u"ヴぇ"}, {u"ベ", u"ヴェ"}, {u"ﾍﾞ", u"ｳﾞｪ"},  {u"ぼ", u"ヴぉ"},
      {u"ボ", u"ヴォ"}, {u"ﾎﾞ", u"ｳﾞｫ"},  {u"ぶ", u"ヴ"},   {u"ブ", u"ヴ"},   {u"ﾌﾞ", u"ｳﾞ"},
  };
  return replaceEach(text, replacements);
}

std::u16string ArabicNumToRomanNum(std::u16string_view text) {
  static constexpr Replacement replacements[] = {
      {u"10", u"X"}, {u"9", u"IX"}, {u"8", u"VIII"}, {u"7", u"VII"}, {u"6", u"VI"},
      {u"5", u"V"},  {u"4", u"IV"}, {u"3", u"III"},  {u"2", u"II"},  {u"1", u"I"},
  };
  return replaceEach(text, replacements);
}

std::string withEqualBlanks(std::string_view text) {
  return replaced(replaced(text, "\u3000", "\u00A0"), " ", "\u00A0");
}

std::string folded(std::string_view text) {
  UErrorCode error = U_ZERO_ERROR;
  const auto* folding = icu::Normalizer2::getNFKCCasefoldInstance(error);
  const auto plain = folding->normalize(icu::UnicodeString::fromUTF8(text), error);
  if (U_FAILURE(error)) return std::string(text);
  std::string result;
  return plain.toUTF8String(result);
}

std::string lowered(std::string_view text) {
  std::string result;
  return icu::UnicodeString::fromUTF8(text).toLower(icu::Locale::getRoot()).toUTF8String(result);
}

std::string asChatWords(std::string_view text) {
  return replaced(toUtf8(ZenToHanForKKana(toUtf16(lowered(text)))), "\u3000", " ");
}

std::string readingOf(std::string_view name) {
  auto text = HanToZenForSymbol(HanToZenForAlphabet(HanToZenForKKana(toUtf16(name))));
  return toUtf8(KanaToHiragana(ConvertChar(std::move(text), u'1', u'１', u'９')));
}

/// One locale serves all: Latin and Thai letters keep their usual order in it.
std::string sortKey(std::string_view text) {
  UErrorCode error = U_ZERO_ERROR;
  static const std::unique_ptr<icu::Collator> rules(icu::Collator::createInstance("ja", error));
  if (!rules) return std::string(text);
  const auto letters = icu::UnicodeString::fromUTF8(text);
  std::string key(size_t(rules->getSortKey(letters, nullptr, 0)), '\0');
  rules->getSortKey(letters, reinterpret_cast<uint8_t*>(key.data()), int32_t(key.size()));
  return key;
}

}  // namespace morva
