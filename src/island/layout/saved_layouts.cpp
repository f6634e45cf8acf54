/*
 * Keeps a numbered list of saved layouts in an index file, with a data file for each layout. read
 * fills _all from the index and restores damaged entries from the names of the data files. save
 * and remove change a copy of the list, write it, and only then let _all take it over, so a throw
 * on the way leaves _all as it was.
 */
#include "island/layout/saved_layouts.h"

#include "engine/files/folder.h"
#include "foundation/lines.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "island/layout/layout_file.h"
#include "state/master/item.h"

namespace morva {
namespace {

constexpr const char *kIndex = "land/IslandObjTmpData.txt",
                     *kAside = "land/IslandObjTmpData.damaged.txt";

std::string fileOf(int32 number, const SavedLayout& layout) {
  // Island 50001 with number 7 gives objTmp50001007.dat. findLost splits this again by 1000, so
  // numbers must stay below that. The product is formed in 64 bits, where it can't overflow.
  return fmt::format("land/objTmp{}.dat", int64(layout.island) * 1000 + number);
}

}  // namespace

/// NUMBER,ISLAND,TITLE in each line. What is known no more drops out.
bool SavedLayouts::read() {
  _all.clear();
  if (!dataFolder().has(kIndex)) return true;
  const std::string text = dataFolder().readText(kIndex);
  std::deque<std::string> lost;  // the titles of damaged lines
  for (const std::string_view line : linesOf(text)) {
    if (line.empty()) continue;
    // A missing comma becomes the line's length, which the tests below recognise. Only the first
    // two commas separate, so a title may contain more.
    const size_t first = std::min(line.find(','), line.size()),
                 second = std::min(line.find(',', first + 1), line.size());
    const auto number = parseInt(line.substr(0, first));
    const auto island =
        first < second ? parseInt(line.substr(first + 1, second - first - 1)) : std::nullopt;
    // A damaged line gives what follows its last comma as title. Without a comma, rfind plus 1
    // wraps to 0 and the whole line is taken.
    if (!number || !island || second == line.size())
      lost.emplace_back(line.substr(line.rfind(',') + 1));
    else if (FindIslandItemData(*island))
      _all[*number] = {*island, std::string(line.substr(second + 1))};
  }
  if (lost.empty()) return true;
  findLost(std::move(lost));
  // The text is set aside before write replaces the index it came from.
  dataFolder().writeText(kAside, text);
  write(_all);
  return false;
}

/// Their files tell their numbers and islands, and lie in the order of the list.
void SavedLayouts::findLost(std::deque<std::string> titles) {
  std::map<int32, int32> found;  // islands
  for (const auto& name : dataFolder().list("land")) {
    constexpr std::string_view kBefore = "objTmp", kBehind = ".dat";
    if (!name.starts_with(kBefore) || !name.ends_with(kBehind)) continue;
    const auto file = parseInt(std::string_view(name).substr(
        kBefore.size(), name.size() - kBefore.size() - kBehind.size()));
    // Numbers that intact lines hold are not touched, and files of unknown islands are skipped.
    if (file && !_all.contains(*file % 1000) && FindIslandItemData(*file / 1000))
      found[*file % 1000] = *file / 1000;
  }
  // found runs by rising number, as do the lines that write makes, so the titles can be dealt out
  // in order. Files beyond the last title get their number as title.
  for (const auto& [number, island] : found) {
    _all[number] = {island, titles.empty() ? std::to_string(number) : titles.front()};
    if (!titles.empty()) titles.pop_front();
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
  // A line break in the title would split its entry in the index.
  std::erase_if(layout.title, [](char letter) { return letter == '\n' || letter == '\r'; });
  // The data file is written before the index that names it, and the former file goes last. One is
  // left over only when the island changed, since the same island gives the same name and is
  // overwritten.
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
  // layout points into _all, so the file's name must be made before _all is replaced.
  dataFolder().remove(fileOf(number, layout->second));
  _all = std::move(all);
}

// None for an unknown number or a lost file. The text is still enciphered, as LayoutFile::read
// expects it.
std::optional<std::string> SavedLayouts::textOf(int32 number) const {
  const auto layout = _all.find(number);
  if (layout == _all.end() || !dataFolder().has(fileOf(number, layout->second))) return {};
  return dataFolder().readText(fileOf(number, layout->second));
}

}  // namespace morva
