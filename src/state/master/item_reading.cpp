/*
 * Tells how the names of items are read, and finds items by that. The readings come from a
 * dictionary in an archive, parsed into a map when Readings is built. soundOf prefers this map and
 * otherwise works from the item's name, while the search goes through the map alone, so an item
 * without a reading is never found.
 */
#include "state/master/item_reading.h"

#include <map>
#include <optional>

#include "engine/base/log.h"
#include "foundation/lifetimes.h"
#include "foundation/lines.h"
#include "foundation/lookup.h"
#include "foundation/parse.h"
#include "foundation/shift_jis.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "state/master/item.h"
#include "text/conversions.h"
#include "text/spelling_variants.h"

namespace morva {
namespace {

struct Readings {
  Readings();
  std::map<int32, std::string> byItem;
};

Readings::Readings() {
  // A missing file leaves the map empty and logs nothing here.
  const auto file = NativeUnzip::getZipedFile("stall.zip", "stall/HiraganaDictionary.dat");
  const std::string text = file ? fromShiftJis(*file) : "";
  for (auto line : linesOf(text)) {
    // A line needs a number, a comma and the reading; further fields are ignored. If an item comes
    // twice, the later line holds.
    const auto fields = splitAt(line, ",");
    const auto id = fields.size() > 1 ? parseInt(fields[0]) : std::nullopt;
    if (id)
      byItem[*id] = fields[1];
    else if (!line.empty())
      logWarning("no reading of an item: {}", line);
  }
}
PerDownload<Readings> readings;

std::string signInWords(const std::string& name) {
  for (const auto& [sign, words] : {std::pair("◇", "しかく"), {"◆", "しかく"}, {"▲", "さんかく"}})
    if (name.find(sign) != name.npos) return words + substring(name, 1);
  return name;
}

}  // namespace

std::string GetItemReading(int32 itemID) { return get(readings->byItem, itemID); }

std::string soundOf(const Item& item) {
  const std::string reading = GetItemReading(item.id);
  if (!reading.empty()) return toUtf8(KanaToHiragana(toUtf16(reading)));
  // Signs are turned into words for these two kinds only.
  const bool hasSign = item.isCrysta() || item.isAlcrysta();
  return readingOf(hasSign ? signInWords(item.kind->name) : item.kind->name);
}

std::string soundAsWritten(const Item& item) {
  return readingOf(toUtf8(ConvertChar(toUtf16(item.kind->name), u'1', u'Ⅰ', u'Ⅹ')));
}

std::vector<int32> SearchItemReadings(const std::string& words, uint16 convertFlag) {
  // The wide space of Japanese keyboards parts words like the plain one.
  const auto wanted = splitAt(replaced(words, "\u3000", " "), " ");
  std::vector<int32> found;
  // The first word must be in the reading, even when the item's name would match. That quick test
  // also spares most lookups of items. The map is ordered, so the numbers found ascend.
  for (const auto& [id, reading] : readings->byItem)
    if (reading.find(wanted[0]) != reading.npos &&
        (isSplitIndex(reading, wanted, convertFlag) ||
         isSplitIndex(GetItemData(id)->name, wanted, convertFlag)))
      found.push_back(id);
  return found;
}

}  // namespace morva
