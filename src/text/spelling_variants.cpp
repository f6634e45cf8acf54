#include "text/spelling_variants.h"

#include <unicode/uchar.h>

#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "foundation/text.h"
#include "text/conversions.h"

namespace morva {
namespace {

constexpr int kMostSteps = 149;

enum Kind : uint16 {
  SmallHan = 0x0001,
  SmallZen = 0x0002,
  BigHan = 0x0004,
  BigZen = 0x0008,
  HanNumber = 0x0010,
  ZenNumber = 0x0020,
  Hiragana = 0x0040,
  Katakana = 0x0080,  // and all that lies between the katakana and their half-width forms
  BandV = 0x0100,
  RomanNumber = 0x0200,
  Crysta = 0x0400,
  AlCrysta = CONVERT_ALCRYSTA,
  Symbol = 0x1000
};

struct CharacterClass {
  char16_t first, last;
  int kinds;
};
// The first that fits counts.
constexpr CharacterClass kClasses[] = {
    {u'a', u'z', SmallHan},
    {u'A', u'Z', BigHan},
    {u'ａ', u'ｚ', SmallZen | Katakana},
    {u'Ａ', u'Ｚ', BigZen | Katakana},
    {u'0', u'9', HanNumber},
    {u'０', u'９', ZenNumber | Katakana},
    {u'ば', u'ぼ', Hiragana | BandV},
    {u'ぁ', u'ん', Hiragana},
    {u'バ', u'ボ', Katakana | BandV},
    {u'ァ', u'\uFF9D', Katakana},
};

struct Shift {
  Kind kind;
  char16_t first, last, to;
};
constexpr Shift kShifts[] = {
    {SmallHan, u'a', u'z', u'ａ'},   {SmallHan, u'a', u'z', u'A'},
    {SmallHan, u'a', u'z', u'Ａ'},   {BigHan, u'A', u'Z', u'a'},
    {BigHan, u'A', u'Z', u'ａ'},     {BigHan, u'A', u'Z', u'Ａ'},
    {SmallZen, u'ａ', u'ｚ', u'a'},  {SmallZen, u'ａ', u'ｚ', u'A'},
    {SmallZen, u'ａ', u'ｚ', u'Ａ'}, {BigZen, u'Ａ', u'Ｚ', u'a'},
    {BigZen, u'Ａ', u'Ｚ', u'ａ'},   {BigZen, u'Ａ', u'Ｚ', u'A'},
    {ZenNumber, u'０', u'９', u'0'}, {ZenNumber, u'１', u'９', u'Ⅰ'},
    {HanNumber, u'1', u'9', u'Ⅰ'},   {HanNumber, u'0', u'9', u'０'},
    {Hiragana, u'ぁ', u'ん', u'ァ'}, {Katakana, u'ァ', u'ン', u'ぁ'},
};

std::u16string replaceAll(std::u16string text, std::u16string_view old, char16_t by) {
  if (old.empty()) return text;
  for (size_t at = 0; (at = text.find(old, at)) != text.npos; ++at)
    text.replace(at, old.size(), 1, by);
  return text;
}

std::u16string replaceFirst(std::u16string text, char16_t old, char16_t by) {
  if (size_t at = text.find(old); at != text.npos) text[at] = by;
  return text;
}

std::u16string folded(std::u16string text) {
  for (char16_t& c : text) c = char16_t(u_foldCase(c, U_FOLD_CASE_DEFAULT));
  return text;
}

PerDownload<std::map<std::string, std::vector<std::string>>> known;

}  // namespace

SpellingVariants::SpellingVariants()
    : _japanese(Setting::GetAppLanguage() == Setting::LANGUAGE_JAPAN),
      _crysta(toUtf16(getRString("vendor_crysta_string"))),
      _alCrysta(toUtf16(getRString("vendor_al_crysta_string"))) {}

uint16 SpellingVariants::flag(std::u16string_view word) const {
  int kinds = 0;
  for (char16_t c : word) {
    auto fits = [&](auto& one) { return c >= one.first && c <= one.last; };
    if (auto* found = std::ranges::find_if(kClasses, fits); found != std::end(kClasses))
      kinds |= found->kinds;
    if (c == u'!' || c == u'?' || c == u'！' || c == u'？') kinds |= Symbol;
  }
  if (_japanese) return uint16(kinds);
  if (kinds & HanNumber) kinds |= RomanNumber;
  if (word.find(_alCrysta) != word.npos)
    kinds |= AlCrysta;
  else if (word.find(_crysta) != word.npos)
    kinds |= Crysta;
  return uint16(kinds);
}

struct SpellingVariants::Steps {
  uint16 flag;
  int count = 0;
  std::vector<std::u16string> found;
};

std::vector<std::u16string> SpellingVariants::of(std::u16string_view word, uint16 flag) const {
  Steps steps{flag};
  step(steps, std::u16string(word));
  return std::move(steps.found);
}

/// Converts a text in each way, and what comes of it again before the next way.
void SpellingVariants::step(Steps& steps, std::u16string text) const {
  if (++steps.count > kMostSteps) return;
  auto add = [&](int kind, auto convert) {
    std::u16string variant = steps.flag & kind ? convert(text) : text;
    if (std::ranges::find(steps.found, variant) != steps.found.end()) return;
    steps.found.push_back(variant);
    step(steps, std::move(variant));
  };
  for (auto& shift : kShifts)
    add(shift.kind, [&](auto& t) { return ConvertChar(t, shift.to, shift.first, shift.last); });
  add(BandV, BtoV);
  add(RomanNumber, ArabicNumToRomanNum);
  if (steps.flag & AlCrysta) text = replaceAll(text, _alCrysta, u'▲');
  add(AlCrysta, [](auto& t) { return t; });
  add(Crysta, [&](auto& t) { return replaceAll(t, _crysta, u'◇'); });
  add(Katakana, HanToZenForKKana);
  add(Katakana, ZenToHanForKKana);
  for (auto [old, by] : {
           std::pair(u'?', u'？'),
           {u'？', u'?'},
           {u'!', u'！'},
           {u'！', u'!'},
       })
    add(Symbol, [&](auto& t) { return replaceFirst(t, old, by); });
}

uint16 getConvertFlag(std::string_view word) { return SpellingVariants().flag(toUtf16(word)); }

const std::vector<std::string>& ConvertStr(const std::string& word, uint16 flag) {
  auto [entry, isNew] = known->try_emplace(word);
  if (isNew)
    for (auto& variant : SpellingVariants().of(toUtf16(word), flag))
      entry->second.push_back(toUtf8(variant));
  return entry->second;
}

bool isSplitIndex(std::string_view itemName, const std::vector<std::string>& words, uint16 flag) {
  std::u16string name = folded(toUtf16(itemName));
  for (size_t i = 1; i < words.size(); ++i)
    if (std::ranges::none_of(ConvertStr(words[i], flag), [&](auto& variant) {
          return name.find(folded(toUtf16(variant))) != name.npos;
        }))
      return false;
  return true;
}

}  // namespace morva
