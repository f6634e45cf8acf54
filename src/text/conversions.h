// Other ways to write the same characters: widths, kana, numerals. All work on UTF-16 units.
#pragma once
#include <string>
#include <string_view>

namespace morva {

/// Moves the characters from `first` to `last` to the range that begins at `to`.
std::u16string ConvertChar(std::u16string text, char16_t to, char16_t first, char16_t last);

/// The full-width form of a half-width katakana or mark; any other character itself.
char16_t fullWidthKana(char16_t half);
/// A katakana with the sound mark ﾞ or ﾟ behind it, in one; 0 where there is none.
char16_t withSoundMark(char16_t kana, char16_t mark);

std::u16string HanToZenForKKana(std::u16string_view text);  // ｶﾞ to ガ
std::u16string ZenToHanForKKana(std::u16string_view text);  // and back
std::u16string HanToZenForAlphabet(std::u16string text);    // digits too
std::u16string HanToZenForSymbol(std::u16string text);      // only % ( ) + - ?
std::u16string KanaToHiragana(std::u16string text);
std::u16string BtoV(std::u16string_view text);                 // ば to ヴぁ
std::u16string ArabicNumToRomanNum(std::u16string_view text);  // 12 to III, digit by digit

/// With the blank that phrases have (U+00A0) in place of all others.
std::string withEqualBlanks(std::string_view text);
/// The same for any case, width and blank.
std::string folded(std::string_view text);

/// In small letters.
std::string lowered(std::string_view text);

/// As what is said is compared with the words of chat events: in small letters, and with kana and
/// blanks of half width.
std::string asChatWords(std::string_view text);

/// How an item's name sounds: what a typed filter word is compared with.
std::string readingOf(std::string_view name);

/// Bytes that compare as in a dictionary: か stands beside が, and "iron" before "Wood".
std::string sortKey(std::string_view text);

}  // namespace morva
