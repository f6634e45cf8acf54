#include "script/ui/journeys.h"

#include <algorithm>
#include <array>
#include <map>
#include <set>

#include "foundation/aes_cipher.h"
#include "foundation/lookup.h"
#include "foundation/parse.h"
#include "foundation/setting.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "script/ui/script_window.h"

namespace morva {
namespace {

/// Of an archive's table for the game's region, without remarks.
std::vector<std::string> readTable(const std::string& zip, const std::string& folder,
                                   const std::string& file) {
  const bool isThai = Setting::GetAppLanguage() == Setting::LANGUAGE_THAILAND;
  const auto region = isThai ? "region_thai" : "region_japan";
  const auto content = NativeUnzip::getZipedFile(zip, folder + "/" + region + "/" + file);
  if (!content) return {};
  auto lines = decipheredLines(fileText(*content));
  std::erase_if(lines, [](std::string& line) {
    std::erase(line, '\t');
    return line.empty() || line.find("//") != line.npos;
  });
  return lines;
}

/// The rows of as many whole numbers.
template <size_t count>
std::vector<std::array<int32, count>> numbersOf(const std::vector<std::string>& lines) {
  std::vector<std::array<int32, count>> rows;
  for (const auto& line : lines) {
    const auto words = splitAt(line, ",");
    if (words.size() != count) continue;
    std::array<int32, count> row;
    bool isWhole = true;
    for (size_t i = 0; i < count; ++i) {
      const auto number = parseInt(words[i]);
      isWhole = isWhole && number;
      row[i] = number.value_or(0);
    }
    if (isWhole) rows.push_back(row);
  }
  return rows;
}

// ---- The ark

std::vector<std::string> readArkTable(const std::string& file) {
  return readTable("ark.zip", "ark", file);
}
std::string arkFile(int32 type) { return type == TYPE_ARK_BOSS ? "Ark_Boss.dat" : "Ark.dat"; }

/// Number, area, and the place there.
std::vector<std::array<int32, 4>> readArkPlaces(int32 type) {
  return numbersOf<4>(readArkTable("MapTable_" + arkFile(type)));
}

/// Behind "@" if there is one.
std::string nameOf(const std::string& heading) {
  const auto parts = splitAt(heading, "@");
  return parts.size() > 1 ? parts[1] : heading;
}

/// The last place of a number says which area it is, the first one there where one lands.
std::optional<Journey> sail(int32 type, int32 choice) {
  std::optional<Journey> journey;
  for (const auto& [number, area, x, z] : readArkPlaces(type))
    if (number == choice && (!journey || journey->area != area)) journey = {area, x, z};
  return journey;
}

// ---- The maze

constexpr const char *kMaze = "eternalmaze.zip", *kMazeFolder = "EternalMaze";

/// All doors into an area share the last one's place there.
std::optional<Journey> enterMaze(int32 choice) {
  std::map<int32, int32> areas;
  std::map<int32, Journey> journeys;
  for (const auto& [door, playerYaw, cameraYaw, area, x, z] :
       numbersOf<6>(readTable(kMaze, kMazeFolder, "MapTable_maze.dat"))) {
    areas[door] = area;
    journeys[area] = {area, x, z, playerYaw, cameraYaw};
  }
  const auto area = areas.find(choice);
  return area == areas.end() ? std::nullopt : std::optional(journeys[area->second]);
}

}  // namespace

/// Headings, and goals below them. As many headings as follow one another replace as many of those
/// before; the outermost one is an episode. While any area is sealed, so is every unknown one.
std::vector<ArkEpisode> readArk(int32 type) {
  std::set<int32> sealed;
  for (const auto& [area] : numbersOf<1>(readArkTable("Seal.dat"))) sealed.insert(area);
  std::map<int32, int32> areas;
  for (const auto& [number, area, x, z] : readArkPlaces(type)) areas[number] = area;
  const auto isOpen = [&](int32 number) {
    const int32 area = get(areas, number);
    return sealed.empty() || (area > 0 && !sealed.contains(area));
  };

  const auto lines = readArkTable(arkFile(type));
  const auto isHeading = [](const std::string& line) { return line.find(',') == line.npos; };
  std::vector<ArkEpisode> episodes;
  size_t depth = 0;
  for (auto line = lines.begin(); line != lines.end();) {
    const auto goals = std::find_if_not(line, lines.end(), isHeading);
    depth -= std::min(depth, size_t(goals - line));
    for (; line != goals; ++line)
      if (depth++ == 0) episodes.push_back({*line, {}});
    ArkHarbour harbour{episodes.empty() ? "" : nameOf(line[-1]), {}};
    for (; line != lines.end() && !isHeading(*line); ++line) {
      const size_t comma = line->find(',');
      const int32 number = parseInt(line->substr(0, comma)).value_or(0);
      if (isOpen(number)) harbour.goals.push_back({number, line->substr(comma + 1)});
    }
    if (!episodes.empty() && !harbour.goals.empty())
      episodes.back().harbours.push_back(std::move(harbour));
  }
  return episodes;
}

int32 countMazeDoors(int32 cleared) {
  constexpr std::string_view kKey = "labyrinthOpenFloor=";
  const auto lines = readTable(kMaze, kMazeFolder, "Seal_maze.dat");
  const auto open =
      std::ranges::find_if(lines, [&](const std::string& line) { return line.starts_with(kKey); });
  if (open == lines.end()) return 0;
  const int32 reached = cleared > 0 ? cleared + 1 : 0;
  return std::min(reached, parseInt(open->substr(kKey.size())).value_or(0) / kMazeStep);
}

std::optional<Journey> journeyOf(int32 type, int32 choice) {
  return type == TYPE_LABYRINTH ? enterMaze(choice) : sail(type, choice);
}

}  // namespace morva
