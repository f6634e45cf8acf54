/*
 * Masks banned words, long numbers and rows of pictographs in what a player typed, and tells
 * whether a name claims to be the staff's. A text is brought into one form without blanks and
 * marks, with the place of each unit kept; words are sought in that form, and hits go back to
 * their places as "*". A row of digits at a text's end stays in the shared state and is set before
 * the next text, so the order of the checks counts.
 */
#include "text/word_check.h"

#include "engine/base/global.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "text/banned_words.h"
#include "text/conversions.h"
#include "text/typed_text.h"

namespace morva {
namespace {

using Units = std::u16string;
using UnitsView = std::u16string_view;

constexpr char16_t kMask = u'*', kSafe = u'/';
constexpr char16_t kPictograph = u'\uE63E', kLastPictograph = u'\uE757';
constexpr size_t kLongPictographs = 6, kLongNumber = 8, kMostCarried = 21;

// Written as maskLookAlikes forms its compact text: no blanks, Latin capitals and the point
// full-width. A word in another form would never match.
constexpr UnitsView kLookAlikes[] = {u"．ＣＯＭ", u"．сОМ", u"ＧкрＬАＹеＲ"};

constexpr UnitsView kDigits[] = {  // kanji, and the keycaps among the pictographs
    u"零\uE6EB", u"一\uE6E2壱", u"二\uE6E3弐", u"三\uE6E4参", u"四\uE6E5",
    u"五\uE6E6", u"六\uE6E7",   u"七\uE6E8",   u"八\uE6E9",   u"九\uE6EA"};

// ロク must come before ク: findReadings blanks out what it has found, so the ク in it isn't counted
// as a digit of its own.
constexpr UnitsView kReadings[] = {u"ゼロ", u"イチ", u"ニ",   u"サン", u"シ",
                                   u"ゴ",   u"ロク", u"ナナ", u"ハチ", u"ク"};

// Compared byte by byte in hasWord, without oneForm, so GM needs its full-width twin here, and
// "gm" doesn't count.
constexpr std::string_view kStaff[] = {"開発",       "運営",       "GM",         "ＧＭ",
                                       "จีเอ็ม",       "เกมมาสเตอร์", "ผู้ดูแลระบบ",   "คนดูแลระบบ",
                                       "ผู้ให้บริการ",   "ทีมงาน",      "ทีมงานMorva", "ทีมงานMorvaออนไลน์",
                                       "遊戲管理員", "游戏管理员", "開發",       "开发",
                                       "營運",       "营运",       "官方",       "客服"};

struct State {
  WordCheckRules rules;
  Units carried;  // the end of what was checked before, when that was a digit
};
Global<State> state;

bool in(char16_t c, char16_t first, char16_t last) { return c >= first && c <= last; }
bool isDigit(char16_t c) { return in(c, u'０', u'９'); }
bool isBlank(char16_t c) { return c == u' ' || c == u'\u00A0' || c == u'\u3000'; }

/// One form for all letters, digits and kana; 0 for what doesn't count: blanks, marks, alphabets
/// other than the Latin one.
char16_t oneForm(char16_t c) {
  if (in(c, kPictograph, kLastPictograph)) return kPictograph;
  if (in(c, u'0', u'9') || in(c, u'A', u'Z') || in(c, u'a', u'z')) c = char16_t(c + 0xFEE0);
  if (in(c, u'ａ', u'ｚ')) return char16_t(c - 0x20);
  if (in(c, u'ぁ', u'ん')) return char16_t(c + 0x60);
  // Half-width kana fall in the last of these ranges, so examine has to widen them first. Hangul
  // and kanji pass.
  if (in(c, u' ', u'\u3040') || in(c, u'！', u'／') || in(c, u'：', u'＠') ||
      in(c, u'［', u'\uFFFD'))
    return 0;
  return c;
}

/// A text in one form, and where its units stand in what was typed.
struct Examined {
  Units text;
  std::vector<size_t> places;
};

Examined examine(UnitsView typed) {
  Examined result;
  for (size_t i = 0; i < typed.size(); ++i) {
    char16_t c = typed[i];
    size_t place = i;
    // Before oneForm, which would make a keycap just another pictograph. 壱 and 一 both end up as １.
    for (char16_t digit = 0; digit < 10; ++digit)
      if (kDigits[digit].find(c) != UnitsView::npos) c = char16_t(u'0' + digit);
    if (in(c, u'ｦ', u'ﾝ')) {
      c = fullWidthKana(c);
      char16_t mark = i + 1 < typed.size() ? typed[i + 1] : 0;
      if (mark == u'ﾞ' || mark == u'ﾟ') {
        char16_t marked = c == u'ウ' ? 0 : withSoundMark(c, mark);
        if (marked) c = marked;
        ++i;
      }
    }
    if (char16_t form = oneForm(c)) {
      result.text += form;
      result.places.push_back(place);
    }
  }
  return result;
}

void maskLookAlikes(Units& text) {
  Units compact;
  std::vector<size_t> places;
  for (size_t i = 0; i < text.size(); ++i) {
    char16_t c = text[i];
    if (isBlank(c)) continue;
    if (in(c, u'a', u'z') || in(c, u'ａ', u'ｚ')) c = char16_t(c - 0x20);
    compact += in(c, u'A', u'Z') || c == u'.' ? char16_t(c + 0xFEE0) : c;
    places.push_back(i);
  }
  for (auto word : kLookAlikes)
    for (size_t at; (at = compact.find(word)) != compact.npos;) {
      compact.replace(at, word.size(), word.size(), kMask);
      // Takes along the blanks inside the word: in "a.c om" the match covers units 1 to 4 of the
      // compact text, places 1 to 5 of the typed one, which becomes "a*****".
      size_t begin = places[at], size = places[at + word.size() - 1] + 1 - begin;
      text.replace(begin, size, size, kMask);
    }
}

void maskPictographs(Units& text) {
  for (size_t at = 0; (at = text.find(kPictograph, at)) != text.npos;) {
    size_t end = std::min(text.find_first_not_of(kPictograph, at), text.size());
    if (end - at >= kLongPictographs) text.replace(at, end - at, end - at, kMask);
    at = end;
  }
}

/// Sizes of the readings of digits in a text, at the places where they begin.
std::vector<size_t> findReadings(Units text) {
  std::vector<size_t> sizes(text.size());
  for (auto reading : kReadings)
    for (size_t at = 0; (at = text.find(reading, at)) != text.npos; at += reading.size()) {
      sizes[at] = reading.size();
      text.replace(at, reading.size(), reading.size(), 0);
    }
  return sizes;
}

/// Masks long numbers; a reading is one digit. Gives the text from `from` on with its readings
/// written as digits.
Units maskNumbers(Units& text, size_t from) {
  const auto readings = findReadings(text);
  Units digits;
  size_t begin = 0, count = 0;
  for (size_t at = 0; at <= text.size();) {
    bool end = at == text.size(), reading = !end && readings[at] > 0;
    if (!end && (reading || isDigit(text[at]))) {
      if (count++ == 0) begin = at;
    } else {
      if (count >= kLongNumber) text.replace(begin, at - begin, at - begin, kMask);
      count = 0;
      if (end) break;
    }
    // Taken before the row is masked, so digits that this loop covers are still carried on. Which
    // digit a reading means doesn't matter, hence ０ for each.
    if (at >= from) digits += reading ? u'０' : text[at];
    at += reading ? readings[at] : 1;
  }
  return digits;
}

// Compares in one form and anywhere in the name: "g m" is refused for ＧＭ, and so is "Sigma". The
// reserved words must stand in that form, too.
bool hasNone(std::string_view name, std::initializer_list<UnitsView> reserved) {
  Units text;
  for (char16_t c : toUtf16(name))
    if (char16_t form = oneForm(c)) text += form;
  return std::ranges::none_of(reserved, [&](auto word) { return text.find(word) != text.npos; });
}

/// "20:00 GMT" begins a word with GM, but names nobody of the staff.
bool beginsWithTimeZone(std::string_view text) {
  const bool isNamed = text.starts_with("GMT") || text.starts_with("gmt");
  return isNamed && (text.size() == 3 || !std::isalpha(uint8(text[3])));
}

/// Latin words count where they begin: there is no GM in Sigma, but one in TheGM.
bool hasWord(std::string_view text, std::string_view word) {
  const auto isSmall = [](char c) { return c >= 'a' && c <= 'z'; };
  const auto isCapital = [](char c) { return c >= 'A' && c <= 'Z'; };
  // find reports an empty word at the start of any text, which would make each name the staff's.
  if (word.empty()) return false;
  for (size_t at = 0; (at = text.find(word, at)) != text.npos; ++at) {
    const char first = text[at], before = at ? text[at - 1] : ' ';
    // A capital after a small letter begins a word, a small one after any letter doesn't: the GM
    // in "TheGM" counts, that in "SIGMA" goes on. Kana, kanji and Thai have no such bounds and
    // count anywhere.
    const bool goesOn = isSmall(first)     ? isSmall(before) || isCapital(before)
                        : isCapital(first) ? isCapital(before)
                                           : false;
    if (!goesOn && !beginsWithTimeZone(text.substr(at))) return true;
  }
  return false;
}

}  // namespace

WordCheckRules& wordCheckRules() { return state->rules; }

std::string string_searchNGWord(std::string_view typed) {
  auto& [rules, carried] = *state;
  if (rules.isGameMaster()) return std::string(typed);
  Units text = toUtf16(typed);
  if (rules.patterns) text = bannedWords().masked(std::move(text));
  if (rules.symbolCharacters) maskLookAlikes(text);

  Examined examined = examine(text);
  size_t before = carried.size();
  // With "1234" checked before, "5678" is searched as part of eight digits and comes back as
  // "****"; the first text has been given out already and stays.
  Units searched = carried + examined.text;
  // Safe words go first: under "/" a banned word inside them isn't found. Each step keeps the
  // length, so unit before + i still belongs to places[i].
  bannedWords().safe.coverAll(searched, kSafe);
  maskPictographs(searched);
  bannedWords().banned.coverAll(searched, kMask);
  carried += maskNumbers(searched, before);
  // Only a text that ends in a digit is carried on, with whatever stands before the digits; a text
  // of blanks alone leaves the old row as it is.
  if (!carried.empty() && !isDigit(carried.back())) carried.clear();
  if (carried.size() > kMostCarried) carried.erase(0, carried.size() - kMostCarried);

  for (size_t i = 0; i < examined.places.size(); ++i)
    if (searched[before + i] == kMask) text[examined.places[i]] = kMask;
  return toUtf8(text);
}

// Trim2 goes first, as oneForm keeps control characters: one between two letters would part the
// word.
std::string cleaned(std::string_view typed) { return string_searchNGWord(Trim2(typed, TRIM_CHAT)); }

bool CheckIfContainsGMWord(std::string_view text) {
  return std::ranges::any_of(kStaff, [&](auto word) { return hasWord(text, word); });
}

bool isUnmasked(std::string_view name) {
  const Units said = std::exchange(state->carried, {});
  const bool isClean = string_searchNGWord(name) == name;
  // The digits said before return, so a name checked in between doesn't break their row.
  state->carried = said;
  return isClean;
}

bool isPresentable(std::string_view text) {
  return isUnmasked(text) && !CheckIfContainsGMWord(text);
}

bool mayBeNamed(std::string_view name) {
  const auto isOfStaff = [=](const char* key) { return hasWord(name, getRString(key)); };
  return isUnmasked(name) &&
         std::ranges::none_of(std::initializer_list{"development"_text, "management"_text,
                                                    "smoll_gm"_text, "big_GM"_text},
                              isOfStaff);
}

bool KRCheckCharCreateWord(std::string_view name) {
  return hasNone(name, {u"운영", u"관리자", u"ＧＭ", u"매크로"});
}
bool CNCheckCharCreateWord(std::string_view name) {
  return hasNone(name, {u"管理", u"官方", u"客服", u"ＧＭ"});
}

}  // namespace morva
