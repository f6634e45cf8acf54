// The other ways in which a player may type the same word.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// Makes variants. It depends on the language, and on nothing else after it was made: any thread
/// may use one.
class SpellingVariants {
 public:
  SpellingVariants();

  /// Which kinds of characters a word has: one bit for each kind of conversion that it calls for.
  uint16 flag(std::u16string_view word) const;
  /// In the order in which searches and filters try them; the word itself is among them.
  std::vector<std::u16string> of(std::u16string_view word, uint16 flag) const;

 private:
  struct Steps;
  void step(Steps& steps, std::u16string text) const;
  bool _japanese;
  std::u16string _crysta, _alCrysta;
};

/// The word names a kind of crysta that items bear as a sign.
constexpr uint16 CONVERT_ALCRYSTA = 0x0800;
uint16 getConvertFlag(std::string_view word);
/// Variants are kept by the word alone, whatever the flag was at first.
const std::vector<std::string>& ConvertStr(const std::string& word, uint16 flag);
/// Whether each search word but the first occurs in an item's name in one of its variants.
bool isSplitIndex(std::string_view itemName, const std::vector<std::string>& words, uint16 flag);

}  // namespace morva
