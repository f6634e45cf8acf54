/*
 * Loads what a field needs for its scripts from the zip archive of its group, and answers
 * questions about its cells. The map file gives panels, links and a bitmap with one bit for each
 * cell; the shop file gives wares; the code file gives the scripts' bytes and entries. The three
 * are read independently, so one that is absent or damaged is passed over and the rest still
 * loads. Afterwards mark and toggle change the bitmap that bitCheck reads, while findPanel and
 * findLink search the boxes.
 */
#include "script/engine/field_scripts.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/base/trimmed.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "foundation/shift_jis.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "state/master/area.h"
#include "state/master/monster.h"
#include "world/area/area_data.h"

namespace morva {
namespace {

using Content = NativeUnzip::Content;

// The exception leaves the reader at once; load catches and logs it, then goes on with the next
// file.
void limit(size_t count, size_t most, const char* what) {
  if (count > most) throw std::runtime_error(fmt::format("{} {} are too many", count, what));
}

/// Negative sizes lead towards 0.
CellBox boxOf(int32 x, int32 y, int32 width, int32 depth) {
  // A corner at 10 with width -3 gives 7 to 10. eachBit takes the end as exclusive, so a size of 0
  // covers no cell there.
  return {std::min(x, x + width), std::min(y, y + depth), std::max(x, x + width),
          std::max(y, y + depth)};
}

/// People are known by their Japanese names.
std::string translated(const std::string& name) {
  const int32 language = Setting::GetAppLanguage();
  if (language == Setting::LANGUAGE_JAPAN || !name.starts_with('#')) return name;
  const auto column = language == Setting::LANGUAGE_ENGLISH    ? "EName"
                      : language == Setting::LANGUAGE_THAILAND ? "THName"
                                                               : "";
  // The table knows names without their '#', which is put back afterwards. A name that isn't found
  // stays Japanese.
  const std::string found = GetNPCName(name.substr(1), column);
  return found.empty() ? name : "#" + found;
}

EventPanel readPanel(ByteReader& reader) {
  EventPanel panel;
  // Corners are unsigned, but sizes are signed and may be negative. All go into variables first,
  // because the order in which a call's arguments are evaluated isn't fixed.
  const int32 x = reader.byte(), y = reader.byte();
  const int32 width = reader.big<int8>(), depth = reader.big<int8>();
  panel.cells = boxOf(x, y, width, depth);
  // Hundredths, so 250 is 2.5. The file has the height last.
  panel.ring.x = float(reader.big<int16>()) / 100;
  panel.ring.z = float(reader.big<int16>()) / 100;
  panel.ring.y = float(reader.big<int16>()) / 100;
  panel.mode = reader.byte();
  panel.script = reader.byte();
  panel.name = translated(std::string(trimmed(fromShiftJis(reader.take(16)))));
  return panel;
}

}  // namespace

void FieldScripts::readCode(Bytes bytes) {
  ByteReader reader(bytes);
  const int32 flags = reader.byte();  // which nobody asks for
  reader.skip(4 * uint64(flags));
  // Only the low byte counts: 0x0103 means 3 scripts.
  const auto count = size_t(reader.big<uint16>() & 0xFF);
  limit(count, kMost, "scripts");
  std::vector<int32> begins;
  for (size_t i = 0; i < count; ++i) begins.push_back(reader.big<int32>());
  codeBegin = reader.position();
  // Entries and bytes are stored only after the whole table was read, so a file that breaks off
  // there leaves neither behind.
  entries = std::move(begins);
  file = std::move(bytes);
}

void FieldScripts::readMap(ByteView bytes) {
  ByteReader reader(bytes);
  const size_t people = reader.byte(), spawns = reader.byte(), floors = reader.byte();
  limit(people, kMost, "panels");
  for (size_t i = 0; i < people; ++i) panels.push_back(readPanel(reader));
  constexpr size_t kSpawn = 12;  // the server's: where monsters appear
  // The records are of no use here, but must be stepped over to reach the links.
  reader.take(spawns * kSpawn);
  limit(floors, 30, "links");
  for (size_t i = 0; i < floors; ++i) {
    const int32 x = reader.byte(), y = reader.byte();
    const int32 width = reader.byte(), depth = reader.byte();
    links.push_back({boxOf(x, y, width, depth), reader.big<int32>()});
    reader.big<int16>();  // where one arrives, which nobody asks for
  }
  // A byte can't hold 256, so 0 stands for it.
  const auto side = [&] {
    const size_t cells = reader.byte();
    return cells ? cells : 256;
  };
  const size_t width = side(), rows = side();
  for (size_t i = 0; i < rows; ++i) {
    const auto row = reader.take(width / 8);
    bitmap.emplace_back(row.begin(), row.end());
  }
}

namespace {

/// Whether names of that many bytes make a whole file.
bool areShops(ByteView bytes, size_t nameSize) {
  ByteReader reader(bytes);
  try {
    const int32 count = std::max<int32>(reader.big<int16>(), 0);
    reader.skip(4 * uint64(count));
    for (int32 i = 0; i < count; ++i) reader.skip(8 * uint64(reader.byte()) + nameSize);
  } catch (const DataError&) {
    return false;
  }
  // Only an exact fit counts. A shop with 3 wares and names of 30 bytes takes 1 + 24 + 30 = 55
  // bytes; a wrong size usually stops short of the end or runs past it.
  return reader.atEnd();
}

/// They are longer in some languages. The file stays when the player chooses another one.
size_t sizeOfShopNames(ByteView bytes) {
  const int32 language = Setting::GetAppLanguage();
  const size_t now = language == Setting::LANGUAGE_JAPAN      ? 16
                     : language == Setting::LANGUAGE_THAILAND ? 90
                                                              : 30;
  // The present language goes first, so it wins if several sizes fit.
  for (const size_t size : {now, size_t(16), size_t(30), size_t(90)})
    if (areShops(bytes, size)) return size;
  return now;
}

}  // namespace

void FieldScripts::readShops(ByteView bytes) {
  const int32 language = Setting::GetAppLanguage();
  const size_t nameSize = sizeOfShopNames(bytes);
  ByteReader reader(bytes);
  const int32 count = reader.big<int16>();
  limit(size_t(std::max(count, 0)), 10, "shops");
  reader.skip(4 * uint64(std::max(count, 0)));
  for (int32 i = 0; i < count; ++i) {
    ScriptShop shop;
    const int32 wares = reader.byte();
    const auto name = reader.take(nameSize);
    const auto text = asText(name);  // zeros fill the rest
    // The name's size follows the file, but its encoding follows the present language. Without a
    // zero, find gives npos and the whole text is kept.
    shop.name = trimmed(language == Setting::LANGUAGE_JAPAN || language == Setting::LANGUAGE_ENGLISH
                            ? fromShiftJis(name)
                            : repaired(text.substr(0, text.find('\0'))));
    for (int32 ware = 0; ware < wares; ++ware) {
      const int32 item = reader.big<int32>();
      shop.wares.push_back({item, reader.big<int32>()});
    }
    // Added only when complete, so damage in a later shop leaves the earlier ones usable.
    shops.push_back(std::move(shop));
  }
}

FieldScripts FieldScripts::load(int32 field) {
  const int32 group = AreaData::group(field);
  const std::string archive = fmt::format("mapinfo/map{}.zip", group);
  FieldScripts scripts;
  const auto read = [&](const std::string& name, auto into, bool isNeeded) {
    const auto file = NativeUnzip::getZipedFile(archive, name);
    if (!file || file->empty()) {
      if (isNeeded) logError("notfound  {}", name);
      return;
    }
    try {
      (scripts.*into)(*file);
    } catch (const std::exception& error) {
      logError("{} is damaged: {}", name, error.what());
    }
  };
  // The map belongs to the single field, by its last two digits without padding: 1205 gives 5.
  // Shops and code are shared by the group, and a group without a shop file isn't logged.
  read(fmt::format("MAPINFO_{}_{}.BIN", group, field % 100), &FieldScripts::readMap, true);
  read(fmt::format("shop_db_{}.bin", group), &FieldScripts::readShops, false);
  read(fmt::format("sc_{}.bin", group), &FieldScripts::readCode, true);

  constexpr size_t kModels = 2000;
  // Models are asked for by rising number until the first gap; the limit ends the loop even if
  // none comes.
  while (scripts.models.size() < kModels) {
    const auto model = FindScriptObjectData(int32(scripts.models.size()), field);
    if (!model) break;
    scripts.models.push_back(fmt::format("mob_{}.d4d", model->model));
  }
  scripts.ownModels = scripts.models.size();
  return scripts;
}

namespace {

/// Calls `change(byte, bit)` for each cell of the box.
void eachBit(std::vector<Bytes>& bitmap, const CellBox& box, const auto& change) {
  const int32 endY = std::min(box.endY, int32(bitmap.size()));
  for (int32 y = std::max(box.y, 0); y < endY; ++y) {
    auto& row = bitmap[size_t(y)];
    const int32 endX = std::min(box.endX, int32(row.size() * 8));
    // The lowest bit is the leftmost cell: x = 13 is bit 5 of byte 1. bitCheck must count the same
    // way.
    for (int32 x = std::max(box.x, 0); x < endX; ++x) change(row[size_t(x / 8)], uint8(1 << x % 8));
  }
}

}  // namespace

void FieldScripts::mark(const CellBox& cells) {
  eachBit(bitmap, cells, [](uint8& byte, uint8 bit) { byte |= bit; });
}

// Toggling the same box twice restores it, whereas marking it twice changes nothing more.
void FieldScripts::toggle(const CellBox& cells) {
  eachBit(bitmap, cells, [](uint8& byte, uint8 bit) { byte ^= bit; });
}

bool FieldScripts::bitCheck(int32 x, int32 y) const {
  // A negative y becomes huge as size_t and fails the second test. A negative x needs its own,
  // since -1 / 8 is 0 and would pass for the first byte.
  if (x < 0 || size_t(y) >= bitmap.size()) return false;
  const auto& row = bitmap[size_t(y)];
  return size_t(x / 8) < row.size() && row[size_t(x / 8)] >> (x % 8) & 1;
}

// Where boxes overlap, the panel that comes first in the file wins.
int32 FieldScripts::findPanel(int32 x, int32 y) const {
  for (size_t i = 0; i < panels.size(); ++i)
    if (panels[i].cells.has(x, y)) return int32(i);
  return -1;
}

int32 FieldScripts::findLink(int32 x, int32 y) const {
  for (size_t i = 0; i < links.size(); ++i)
    if (links[i].cells.has(x, y)) return int32(i);
  return -1;
}

}  // namespace morva
