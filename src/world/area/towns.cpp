/*
 * Answers which areas are towns, which are safe and what they are called.
 * CreateTownAndSafeAreaList() fills both lists of the one shared Towns, and the lookups search
 * them from the front; until they are filled, no area counts as safe.
 */
#include "world/area/towns.h"

#include <algorithm>

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/enciphered_rows.h"
#include "state/master/area.h"
#include "state/settings/feature_config.h"
#include "world/area/area_data.h"

namespace morva {
namespace {

Global<Towns> theTowns;

std::vector<Towns::Town> readTowns() {
  std::vector<Towns::Town> towns;
  if (featureConfig().isUsePortalAreaSql == 1) {
    for (int32 area : GetAllPortalArea())
      if (std::ranges::find(towns, area, &Towns::Town::area) == towns.end())
        towns.push_back({area, getAreaName(area)});
    return towns;
  }
  // A row is an area and a text key, such as "12,KEY". With more or fewer parts, or without a
  // number in front, it is logged and skipped; of duplicates the first row stays.
  for (const auto& row : encipheredRows("bin.zip", "bin/GuildPortal.dat")) {
    const auto parts = splitAt(row, ",");
    const auto area = parts.size() == 2 ? parseInt(parts[0]) : std::nullopt;
    if (!area)
      logWarning("GuildPortalData string Err: {}", row);
    else if (std::ranges::find(towns, *area, &Towns::Town::area) != towns.end())
      logWarning("GuildPortalData Duplicated Data: {}", row);
    else
      towns.push_back({*area, getRString(parts[1])});
  }
  return towns;
}

std::vector<int32> readSafeAreas() {
  std::vector<int32> areas;
  for (const auto& row : encipheredRows("bin.zip", "bin/SafeArea.dat"))
    if (const auto area = parseInt(row); !area)
      logWarning("SafeAreaList Data Error: {}", row);
    else if (std::ranges::find(areas, *area) == areas.end())
      areas.push_back(*area);
  return areas;
}

}  // namespace

Towns& towns() { return *theTowns; }

std::string getAreaName(int32 area) {
  const auto name = GetAreaName(AreaData::group(area));
  // Without a slash find() gives npos, and substr() keeps the whole name; "A/B" becomes "A".
  return name.substr(0, name.find('/'));
}

void Towns::CreateTownAndSafeAreaList() {
  // Replaces both lists, so a pointer from find() doesn't outlast this call.
  townAreaList = readTowns();
  safeAreaList = readSafeAreas();
}

const Towns::Town* Towns::find(int32 area) const {
  const auto town = std::ranges::find(townAreaList, area, &Town::area);
  return town == townAreaList.end() ? nullptr : &*town;
}

bool Towns::isSafe(int32 area) const {
  // Towns are safe without standing in the safe list.
  return isTown(area) || std::ranges::find(safeAreaList, area) != safeAreaList.end();
}

std::string Towns::GetTownName(int32 area) const {
  const auto* town = find(area);
  return town ? town->name : "";
}

}  // namespace morva
