// What the world's areas are called, and who lives in them.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// Who one meets in an area.
enum AreaMode : int32 {
  AREA_MODE_NORMAL = 1,
  AREA_MODE_PRIVATE = 2,
  AREA_MODE_PARTY = 3,
  AREA_MODE_ISLAND = 4,
  AREA_MODE_GUILD = 5,
  AREA_MODE_GROUP = 6,
  AREA_MODE_CHANNEL = 7,
  AREA_MODE_PT_ONLY = 8,
  AREA_MODE_GUILD_HOME = 9,
};

/// Empty when there is no such area.
std::string GetAreaName(int32 areaID);
/// -1 when there is no such area.
int32 GetAreaMode(int32 areaID);

/// How often one may stand up again there; 0 as often as one likes, -2 when nothing is said.
int32 getAreaResurrectionLimit(int32 areaID);

std::vector<int32> GetAllPortalArea();

struct GuildHomeArea {
  int32 areaID = 0;
  std::string name;
};
std::vector<GuildHomeArea> GetGuildHomeAreaAll();

/// A person's name in the language whose column is asked for: "EName" or "THName". Empty when the
/// person or the column isn't known.
std::string GetNPCName(const std::string& jname, const std::string& field);

}  // namespace morva
