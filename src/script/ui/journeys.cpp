#include "script/ui/journeys.h"

#include <algorithm>

#include "foundation/aes_cipher.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/setting.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "script/ui/script_window.h"
#include "ui/windows/window_text_list_index_select.h"
#include "ui/windows/window_yes_no_select.h"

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

/// The last row that begins with it.
template <class Rows>
const typename Rows::value_type* findRow(const Rows& rows, int32 first) {
  const auto found =
      std::find_if(rows.rbegin(), rows.rend(), [&](const auto& row) { return row[0] == first; });
  return found == rows.rend() ? nullptr : &*found;
}

Task<bool> confirm(std::string question, Ref<SceneObject> owner) {
  co_return co_await ask<WindowYesNoSelect>({.Title = "confirm_",
                                             .Message = std::move(question),
                                             .YesButtonText = "yes",
                                             .NoButtonText = "no",
                                             .UseRichTextFlag = false},
                                            owner);
}

// ---- The ark

constexpr const char *kArk = "ark.zip", *kArkFolder = "ark";
std::string arkFile(int32 type) { return type == TYPE_ARK_BOSS ? "Ark_Boss.dat" : "Ark.dat"; }

/// Number, area, and the place there.
std::vector<std::array<int32, 4>> arkGoals(int32 type) {
  return numbersOf<4>(readTable(kArk, kArkFolder, "MapTable_" + arkFile(type)));
}

struct Harbour {
  std::string name;
  struct Goal {
    int32 number;
    std::string name;
  };
  std::vector<Goal> goals;
};

/// Behind "@" if there is one.
std::string nameOf(const std::string& heading) {
  const auto parts = splitAt(heading, "@");
  return parts.size() > 1 ? parts[1] : heading;
}

/// Headings, and goals below them. As many headings as follow one another replace as many of those
/// before; the outermost one is an episode. While any area is sealed, so is every unknown one.
std::vector<Harbour> readHarbours(int32 type) {
  const auto goals = arkGoals(type);
  const auto sealed = numbersOf<1>(readTable(kArk, kArkFolder, "Seal.dat"));
  const auto isOpen = [&](int32 number) {
    const auto* goal = findRow(goals, number);
    return sealed.empty() || (goal && (*goal)[1] > 0 && !findRow(sealed, (*goal)[1]));
  };
  const auto lines = readTable(kArk, kArkFolder, arkFile(type));
  const auto isHeading = [](const std::string& line) { return line.find(',') == line.npos; };
  std::vector<std::string> headings;
  std::vector<Harbour> harbours;
  for (size_t i = 0; i < lines.size(); ++i) {
    if (isHeading(lines[i])) {
      size_t end = i;
      while (end < lines.size() && isHeading(lines[end])) ++end;
      headings.resize(headings.size() - std::min(headings.size(), end - i));
      for (; i < end; ++i) headings.push_back(nameOf(lines[i]));
      harbours.push_back({headings.back(), {}});
    }
    if (i == lines.size() || harbours.empty()) break;
    const auto comma = lines[i].find(',');
    const int32 number = safeParseInt(lines[i].substr(0, comma));
    if (isOpen(number)) harbours.back().goals.push_back({number, lines[i].substr(comma + 1)});
  }
  std::erase_if(harbours, [](const Harbour& harbour) { return harbour.goals.empty(); });
  return harbours;
}

template <class Things>
std::vector<std::string> namesOf(const Things& things) {
  std::vector<std::string> names;
  for (const auto& thing : things) names.push_back(thing.name);
  return names;
}

template <int32 type>
Task<int32> chooseHarbour(ScriptWish, Ref<SceneObject> owner) {
  const auto harbours = readHarbours(type);
  for (;;) {
    const int32 row = co_await ask<WindowTextListIndexSelect>(
        {.HeaderText = "ark_menu_title", .TextList = namesOf(harbours)}, owner);
    const Harbour& harbour = harbours.at(size_t(row));
    const int32 place = co_await ask<WindowTextListIndexSelect>(
        {.HeaderText = harbour.name, .TextList = namesOf(harbour.goals)}, owner);
    const auto& goal = harbour.goals.at(size_t(place));
    if (co_await confirm(getRString("wind_ark_dialog_message", harbour.name, goal.name), owner))
      co_return goal.number;
  }
}
const auto arkKind = scriptQuestion<chooseHarbour<TYPE_ARK_AREA>>(TYPE_ARK_AREA, {.closed = -1});
const auto bossKind = scriptQuestion<chooseHarbour<TYPE_ARK_BOSS>>(TYPE_ARK_BOSS, {.closed = -1});

// ---- The maze, which one enters at every fifth floor

constexpr const char *kMaze = "eternalmaze.zip", *kMazeFolder = "EternalMaze";
constexpr int32 kFloors = 5;

/// As far as the player has come, and as many floors as are open.
int32 countFloors(int32 cleared) {
  constexpr std::string_view kKey = "labyrinthOpenFloor=";
  const auto lines = readTable(kMaze, kMazeFolder, "Seal_maze.dat");
  const auto open =
      std::ranges::find_if(lines, [&](const std::string& line) { return line.starts_with(kKey); });
  if (open == lines.end()) return 0;
  const int32 reached = cleared > 0 ? cleared + 1 : 0;
  return std::min(reached, parseInt(open->substr(kKey.size())).value_or(0) / kFloors);
}

Task<int32> chooseFloor(ScriptWish wish, Ref<SceneObject> owner) {
  std::vector<std::string> floors;
  for (int32 i = 0; i < countFloors(wish.number); ++i)
    floors.push_back(getRString("labyrinth_menu_select_floor", kFloors * i + 1));
  for (;;) {
    const int32 row = co_await ask<WindowTextListIndexSelect>(
        {.HeaderText = "labyrinth_menu_title", .TextList = floors}, owner);
    if (co_await confirm(getRString("labyrinth_menu_dialog_message", kFloors * row + 1), owner))
      co_return row;
  }
}
const auto mazeKind = scriptQuestion<chooseFloor>(TYPE_LABYRINTH, {.closed = -1});

}  // namespace

std::optional<Journey> journeyOf(int32 type, int32 choice) {
  if (type == TYPE_LABYRINTH) {
    const auto floors = numbersOf<6>(readTable(kMaze, kMazeFolder, "MapTable_maze.dat"));
    const auto* row = findRow(floors, choice);
    if (!row) return std::nullopt;
    const auto [number, playerYaw, cameraYaw, area, x, z] = *row;
    return Journey{area, x, z, playerYaw, cameraYaw};
  }
  const auto goals = arkGoals(type);
  const auto* row = findRow(goals, choice);
  return row ? std::optional(Journey{(*row)[1], (*row)[2], (*row)[3]}) : std::nullopt;
}

}  // namespace morva
