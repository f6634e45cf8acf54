/*
 * Collects the rows that features register at the start and makes each list from them. A list
 * takes the rows that fit its number, the current scene and the feature switches, then sorts them
 * with placeOf().
 */
#include "ui/menu_rows.h"

#include <algorithm>
#include <map>
#include <string_view>
#include <tuple>

#include "bridge/connection.h"
#include "engine/base/refuse_to_start.h"
#include "foundation/localized_text.h"

namespace morva {
namespace {

using namespace NativeConnection;

// Made on first use, because other files may add rows before this file's own statics are ready.
std::map<int32, MenuRow>& known() {
  static std::map<int32, MenuRow> all;  // by their numbers
  return all;
}

/// Whoever stands above another row goes just before that one's number.
std::tuple<int32, bool, int32> placeOf(int32 id) {
  // If row 46 stands above row 12, its key (12, false, 46) sorts before (12, true, 12). An unknown
  // label leaves the row at its own number.
  const MenuRow& row = known().at(id);
  if (row.above)
    for (const auto& [other, below] : known())
      if (below.list == row.list && std::string_view(below.label) == row.above)
        return {other, false, id};
  return {id, true, id};
}

}  // namespace

bool menuRows(std::initializer_list<MenuRow> rows) {
  for (const auto& row : rows)
    if (const auto [other, isNew] = known().emplace(row.id, row); !isNew)
      refuseToStart("two rows of the list of menus have the number {}: {} and {}", row.id,
                    other->second.label, row.label);
  return true;
}

const MenuRow* menuRow(int32 id) {
  const auto found = known().find(id);
  // Stays valid while more rows are added, as a map doesn't move its entries.
  return found == known().end() ? nullptr : &found->second;
}

std::vector<int32> allMenuRows() {
  std::vector<int32> ids;
  for (const auto& [id, row] : known()) ids.push_back(id);
  return ids;
}

std::vector<int32> defaultMenuList(int32 list) {
  // The field's main list is that of the ordinary menu, whichever is asked for.
  if (list == ISLAND_LIST && islandScene() == ISLAND_SCENE_GAME) list = MAIN_LIST;
  std::vector<int32> ids;
  // The scene's number picks the bit: places 6 lets 1 and 2 through. A feature has to be exactly
  // 1.
  for (const auto& [id, row] : known())
    if (row.list == list && row.places >> islandScene() & 1 &&
        (!row.feature || featureConfig().*row.feature == 1))
      ids.push_back(id);
  std::ranges::sort(ids, {}, placeOf);
  return ids;
}

bool isOnOwnIsland() { return islandScene() == ISLAND_SCENE_EDIT; }
constinit const MenuRow::Condition kOnOwnIsland{isOnOwnIsland, "only_on_own_island"_text};

}  // namespace morva
