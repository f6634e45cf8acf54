/*
 * Answers questions about areas and their people from the master database. An area's name and mode
 * come from one remembered row, and people's names are remembered by column and person.
 * Resurrection limits, portal areas and guild homes are queried at each call.
 */
#include "state/master/area.h"

#include "engine/base/global.h"
#include "state/master/query.h"
#include "state/master/remembered.h"

namespace morva {
namespace {

using namespace master;

struct Area {
  std::string name;
  int32 mode = -1;
};
constexpr Table kAreas{"Area", Column{"Name", &Area::name}, Column{"Mode", &Area::mode}};
constexpr Table kGuildHomes{"Area", Column{"AreaID", &GuildHomeArea::areaID},
                            Column{"Name", &GuildHomeArea::name}};

/// The columns that may be asked for.
struct NameColumn {
  // A column's name can't be bound to a "?" as a value can, so each column has a whole query of
  // its own. A field that isn't listed here never reaches the database.
  std::string_view field;
  Sql sql;
} constexpr kNameColumns[] = {
    {"JName", "SELECT JName FROM npcname WHERE JName = ?"},
    {"EName", "SELECT EName FROM npcname WHERE JName = ?"},
    {"THName", "SELECT THName FROM npcname WHERE JName = ?"},
};

Global<Remembered<int32, Area>> areas;
Global<Remembered<std::string, std::string>> npcNames;

Area areaOf(int32 id) {
  return areas->get(id, [=] {
    auto area = one(kAreas, "WHERE AreaID = ?", id);
    // Without a row the default Area stands in, which is where the empty name and the mode -1 come
    // from.
    return area ? *area : Area{};
  });
}

}  // namespace

std::string GetAreaName(int32 areaID) { return areaOf(areaID).name; }
int32 GetAreaMode(int32 areaID) { return areaOf(areaID).mode; }

int32 getAreaResurrectionLimit(int32 areaID) {
  constexpr int32 kUnlisted = -2;
  auto limit =
      scalar<int32>("SELECT ResurrectionLimit FROM AreaResurrectionLimit WHERE AreaID = ?", areaID);
  // A row with 3 gives 3, a row with -1 gives 0, and no row gives -2.
  return limit == -1 ? 0 : limit.value_or(kUnlisted);
}

std::vector<int32> GetAllPortalArea() { return list<int32>("SELECT AreaID FROM PortalArea"); }

std::vector<GuildHomeArea> GetGuildHomeAreaAll() {
  return all(kGuildHomes, "WHERE Mode = ?", AREA_MODE_GUILD_HOME);
}

std::string GetNPCName(const std::string& jname, const std::string& field) {
  for (const auto& [column, sql] : kNameColumns)
    if (column == field)
      return npcNames->get(field + jname,
                           [&] { return scalar<std::string>(sql, jname).value_or(""); });
  return "";
}

}  // namespace morva
