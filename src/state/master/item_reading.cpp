#include "state/master/item_reading.h"

#include <map>
#include <optional>

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "foundation/lines.h"
#include "foundation/lookup.h"
#include "foundation/parse.h"
#include "foundation/shift_jis.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "state/master/item.h"
#include "text/spelling_variants.h"

namespace morva {
namespace {

using Readings = std::map<int32, std::string>;

Readings readReadings() {
  Readings readings;
  const auto file = NativeUnzip::getZipedFile("stall.zip", "stall/HiraganaDictionary.dat");
  const std::string text = file ? fromShiftJis(*file) : "";
  for (auto line : linesOf(text)) {
    const auto fields = splitAt(line, ",");
    const auto id = fields.size() > 1 ? parseInt(fields[0]) : std::nullopt;
    if (id)
      readings[*id] = fields[1];
    else if (!line.empty())
      logWarning("no reading of an item: {}", line);
  }
  return readings;
}

Global<std::optional<Readings>> knownReadings;

const Readings& readings() {
  if (!*knownReadings) *knownReadings = readReadings();
  return **knownReadings;
}

}  // namespace

std::string GetItemReading(int32 itemID) { return get(readings(), itemID); }

std::vector<int32> SearchItemReadings(const std::string& words, uint16 convertFlag) {
  const auto wanted = splitAt(replaced(words, "\u3000", " "), " ");
  std::vector<int32> found;
  for (const auto& [id, reading] : readings())
    if (reading.find(wanted[0]) != reading.npos &&
        (isSplitIndex(reading, wanted, convertFlag) ||
         isSplitIndex(GetItemData(id)->name, wanted, convertFlag)))
      found.push_back(id);
  return found;
}

}  // namespace morva
