#include "island/layout/saved_layouts.h"

#include "engine/files/folder.h"
#include "foundation/lines.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "island/layout/layout_file.h"
#include "state/master/item.h"

namespace morva {
namespace {

constexpr const char* kIndex = "land/IslandObjTmpData.txt";

std::string fileOf(int32 number, const SavedLayout& layout) {
  return fmt::format("land/objTmp{}.dat", int64(layout.island) * 1000 + number);
}

}  // namespace

/// NUMBER,ISLAND,TITLE in each line. What is known no more drops out.
void SavedLayouts::read() {
  _all.clear();
  if (!dataFolder().has(kIndex)) return;
  const std::string text = dataFolder().readText(kIndex);
  for (const std::string_view line : linesOf(text)) {
    const size_t first = line.find(','), second = line.find(',', first + 1);
    if (first == line.npos || second == line.npos) continue;
    const auto number = parseInt(line.substr(0, first)),
               island = parseInt(line.substr(first + 1, second - first - 1));
    if (!number || !island) throw DataError("a line of the layouts' list tells no numbers");
    if (GetIslandItemData(*island)) _all[*number] = {*island, std::string(line.substr(second + 1))};
  }
}

void SavedLayouts::write(const std::map<int32, SavedLayout>& all) const {
  std::string text;
  for (const auto& [number, layout] : all)
    text += fmt::format("{},{},{}\n", number, layout.island, layout.title);
  dataFolder().writeText(kIndex, text);
}

std::optional<int32> SavedLayouts::freeNumber() const {
  for (int32 number = 0; number < kMost; ++number)
    if (!_all.contains(number)) return number;
  return {};
}

void SavedLayouts::save(int32 number, const std::string& title) {
  const auto now = LayoutFile::now();
  SavedLayout layout{now.island, title};
  std::erase_if(layout.title, [](char letter) { return letter == '\n' || letter == '\r'; });
  dataFolder().writeText(fileOf(number, layout), now.written());
  const auto before = _all.find(number);
  const bool leavesFile = before != _all.end() && before->second.island != layout.island;
  auto all = _all;
  all[number] = layout;
  write(all);
  if (leavesFile) dataFolder().remove(fileOf(number, before->second));
  _all = std::move(all);
}

void SavedLayouts::remove(int32 number) {
  const auto layout = _all.find(number);
  if (layout == _all.end()) return;
  auto all = _all;
  all.erase(number);
  write(all);
  dataFolder().remove(fileOf(number, layout->second));
  _all = std::move(all);
}

std::optional<std::string> SavedLayouts::textOf(int32 number) const {
  const auto layout = _all.find(number);
  if (layout == _all.end() || !dataFolder().has(fileOf(number, layout->second))) return {};
  return dataFolder().readText(fileOf(number, layout->second));
}

}  // namespace morva
