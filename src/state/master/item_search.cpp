/*
 * Finds items by name in two passes that fill one map by id. The first turns each spelling of the
 * first word into a pattern for SearchItemName; the second, for Japanese only, turns the text to
 * hiragana and asks SearchItemReadings, adding to what the names gave.
 */
#include "state/master/item_search.h"

#include <algorithm>

#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "foundation/text.h"
#include "state/master/item.h"
#include "state/master/item_reading.h"
#include "text/conversions.h"
#include "text/spelling_variants.h"

namespace morva {

std::map<int32, NameMatch> SearchItemWords(const std::string& typed) {
  std::map<int32, NameMatch> found;
  std::string text(trimmed(replaced(typed, "\u3000", " ")));
  const uint16 flag = getConvertFlag(text);
  if (flag & CONVERT_ALCRYSTA) text = replaced(text, getRString("vendor_al_crysta_string"), "▲");
  if (text.empty()) return found;

  const auto words = splitAt(text, " ");
  const auto& spellings = ConvertStr(words[0], flag);
  for (const auto& spelling : spellings) {
    const std::string pattern = "%" + replaced(spelling, "・", "%") + "%";
    // A lone "・" becomes "%%%", which would match every name.
    if (pattern.find_first_not_of('%') == pattern.npos) break;
    for (const auto& item : SearchItemName(pattern)) {
      const std::string name = replaced(item.name, "･", "・");
      // An item met again under another spelling keeps its first entry; isWhole was already tested
      // against all spellings.
      found.try_emplace(item.id, std::ranges::count(spellings, name) > 0,
                        isSplitIndex(name, words, flag));
    }
  }
  if (Setting::GetAppLanguage() != Setting::LANGUAGE_JAPAN) return found;

  const std::string sound = toUtf8(KanaToHiragana(toUtf16(text)));
  for (int32 id : SearchItemReadings(sound, flag)) {
    // Makes an entry for an item found by sound alone.
    auto& match = found[id];
    match.isWhole |= GetItemReading(id) == splitAt(sound, " ")[0];
    match.hasAllWords = true;
  }
  return found;
}

}  // namespace morva
