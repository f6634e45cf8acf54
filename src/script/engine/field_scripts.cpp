#include "script/engine/field_scripts.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/base/trimmed.h"
#include "foundation/code_reader.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "foundation/shift_jis.h"
#include "gfx/archives/native_unzip.h"
#include "state/master/area.h"
#include "state/master/monster.h"

namespace morva {
namespace {

using Content = NativeUnzip::Content;

ByteView take(CodeReader& reader, ByteView file, size_t size) {
  const auto begin = size_t(reader.position());
  if (begin > file.size() || file.size() - begin < size) throw EndOfCode();
  reader.jump(int32(begin + size));
  return file.subspan(begin, size);
}

void limit(size_t count, size_t most, const char* what) {
  if (count > most) throw std::runtime_error(fmt::format("{} {} are too many", count, what));
}

/// Negative sizes lead towards 0.
CellBox boxOf(int32 x, int32 y, int32 width, int32 depth) {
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
  const std::string found = GetNPCName(name.substr(1), column);
  return found.empty() ? name : "#" + found;
}

void readCode(FieldScripts& scripts, const Bytes& file) {
  CodeReader reader(file);
  const int32 flags = reader.read<uint8>();  // which nobody asks for
  reader.jump(reader.position() + 4 * flags);
  const auto count = size_t(reader.read<uint16>() & 0xFF);
  limit(count, FieldScripts::kMost, "scripts");
  std::vector<int32> entries;
  for (size_t i = 0; i < count; ++i) entries.push_back(reader.read<int32>());
  scripts.file = file;
  scripts.codeBegin = size_t(reader.position());
  scripts.entries = std::move(entries);
}

EventPanel readPanel(CodeReader& reader, const Bytes& file) {
  EventPanel panel;
  const int32 x = reader.read<uint8>(), y = reader.read<uint8>();
  const int32 width = reader.read<int8>(), depth = reader.read<int8>();
  panel.cells = boxOf(x, y, width, depth);
  panel.ring.x = float(reader.read<int16>()) / 100;
  panel.ring.z = float(reader.read<int16>()) / 100;
  panel.ring.y = float(reader.read<int16>()) / 100;
  panel.mode = reader.read<uint8>();
  panel.script = reader.read<uint8>();
  panel.name = translated(std::string(trimmed(fromShiftJis(take(reader, file, 16)))));
  return panel;
}

void readMap(FieldScripts& scripts, const Bytes& file) {
  CodeReader reader(file);
  const size_t panels = reader.read<uint8>(), spawns = reader.read<uint8>(),
               links = reader.read<uint8>();
  limit(panels, FieldScripts::kMost, "panels");
  for (size_t i = 0; i < panels; ++i) scripts.panels.push_back(readPanel(reader, file));
  constexpr size_t kSpawn = 12;  // the server's: where monsters appear
  take(reader, file, spawns * kSpawn);
  limit(links, 30, "links");
  for (size_t i = 0; i < links; ++i) {
    const int32 x = reader.read<uint8>(), y = reader.read<uint8>();
    const int32 width = reader.read<uint8>(), depth = reader.read<uint8>();
    scripts.links.push_back({boxOf(x, y, width, depth), reader.read<int32>()});
    reader.read<int16>();  // where one arrives, which nobody asks for
  }
  const auto side = [&] {
    const size_t cells = reader.read<uint8>();
    return cells ? cells : 256;
  };
  const size_t width = side(), rows = side();
  for (size_t i = 0; i < rows; ++i) {
    const auto row = take(reader, file, width / 8);
    scripts.bitmap.emplace_back(row.begin(), row.end());
  }
}

void readShops(FieldScripts& scripts, const Bytes& file) {
  const int32 language = Setting::GetAppLanguage();
  const size_t nameSize = language == Setting::LANGUAGE_JAPAN      ? 16
                          : language == Setting::LANGUAGE_THAILAND ? 90
                                                                   : 30;
  CodeReader reader(file);
  const int32 count = reader.read<int16>();
  limit(size_t(std::max(count, 0)), 10, "shops");
  reader.jump(reader.position() + 4 * count);
  for (int32 i = 0; i < count; ++i) {
    ScriptShop shop;
    const int32 wares = reader.read<uint8>();
    const auto name = take(reader, file, nameSize);
    shop.name = trimmed(language == Setting::LANGUAGE_JAPAN || language == Setting::LANGUAGE_ENGLISH
                            ? fromShiftJis(name)
                            : repaired({reinterpret_cast<const char*>(name.data()), name.size()}));
    for (int32 ware = 0; ware < wares; ++ware) {
      const int32 item = reader.read<int32>();
      shop.wares.push_back({item, reader.read<int32>()});
    }
    scripts.shops.push_back(std::move(shop));
  }
}

}  // namespace

FieldScripts FieldScripts::load(int32 field) {
  const int32 group = field / 100 * 100;
  const std::string archive = fmt::format("mapinfo/map{}.zip", group);
  FieldScripts scripts;
  const auto read = [&](const std::string& name, auto into, bool isNeeded) {
    const auto file = NativeUnzip::getZipedFile(archive, name);
    if (!file || file->empty()) {
      if (isNeeded) logError("notfound  {}", name);
      return;
    }
    try {
      into(scripts, *file);
    } catch (const std::exception& error) {
      logError("{} is damaged: {}", name, error.what());
    }
  };
  read(fmt::format("MAPINFO_{}_{}.BIN", group, field % 100), readMap, true);
  read(fmt::format("shop_db_{}.bin", group), readShops, false);
  read(fmt::format("sc_{}.bin", group), readCode, true);

  constexpr size_t kModels = 2000;
  while (scripts.models.size() < kModels) {
    const auto model = GetScriptObjectData(int32(scripts.models.size()), field);
    if (!model) break;
    scripts.models.push_back(fmt::format("mob_{}.d4d", model->model));
  }
  scripts.ownModels = scripts.models.size();
  return scripts;
}

bool FieldScripts::bitCheck(int32 x, int32 y) const {
  if (x < 0 || size_t(y) >= bitmap.size()) return false;
  const auto& row = bitmap[size_t(y)];
  return size_t(x / 8) < row.size() && row[size_t(x / 8)] >> (x % 8) & 1;
}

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
