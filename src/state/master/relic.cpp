/*
 * Reads the relic crystals and the three kinds of recipes that yield them. Tables whose columns
 * each fill one member go through all(); CommonRelicCrystal is read by hand. Nothing is remembered
 * here, so each call asks the database again.
 */
#include "state/master/relic.h"

#include "foundation/text.h"
#include "state/master/query.h"

namespace morva {
namespace {

using namespace master;

constexpr Table kCrystals{"RelicCrystalMaster",
                          Column{"CrystId", &RelicCrystalDB::itemID},
                          Column{"Name", &RelicCrystalDB::name},
                          Column{"Comment", &RelicCrystalDB::comment},
                          Column{"Script", &RelicCrystalDB::script},
                          Column{"ItemId", &RelicCrystalDB::originalItemID},
                          Column{"EquipLimit", &RelicCrystalDB::overlap},
                          Column{"DestroyBonus", &RelicCrystalDB::conversionRate}};
constexpr Table kFadedMemories{
    "FadedMemories", Column{"ElementalItemID", &FadedMemoryDB::ElementalItemID},
    Column{"GenerateRelicCrystaItemID", &FadedMemoryDB::GenerateRelicCrystaItemID}};
constexpr Table kNamedCrystals{
    "NamedRelicCrystal", Column{"NeedMissionID", &NamedRelicCrystaDB::NeedMissionID},
    Column{"ElementalItemID", &NamedRelicCrystaDB::ElementalItemID},
    Column{"MemoryItemID", &NamedRelicCrystaDB::MemoryItemID},
    Column{"GenerateRelicCrystaItemID", &NamedRelicCrystaDB::GenerateRelicCrystaItemID}};

// Goes by position and doesn't look for the quotes, so the scripts in the table have to carry
// them. Anything shorter than two characters can't hold a pair and gives an empty text.
std::string withoutQuotes(const std::string& script) {
  const int32 length = textLength(script);
  return length < 2 ? "" : substring(script, 1, length - 1);
}

}  // namespace

std::map<int32, RelicCrystalDB> GetRelicCrystalAll() {
  std::map<int32, RelicCrystalDB> crystals;
  for (auto& crystal : all(kCrystals, "")) {
    crystal.script = withoutQuotes(crystal.script);
    // The script is cut before the record is moved into the map. When two rows share an id, the
    // later one stays.
    crystals.insert_or_assign(crystal.itemID, std::move(crystal));
  }
  return crystals;
}

std::vector<FadedMemoryDB> GetFadedMemoryItemAll() { return all(kFadedMemories, ""); }

std::vector<NamedRelicCrystaDB> GetDBNamedRelicCrystaItemAll(int32 cap) {
  // The cap itself is included: with 30, a row that needs 30 comes and one that needs 31 doesn't.
  return all(kNamedCrystals, "WHERE NeedMissionID <= ?", cap);
}

std::vector<CommonRelicCrystaDB> GetCommonRelicCrystaItemAll(int32 cap) {
  std::vector<CommonRelicCrystaDB> crystals;
  // Three columns go into one array, which a Table can't express with its one member for each
  // column. The numbers below count the columns of this SELECT from 0, so both must change
  // together; 3 to 5 fill the array.
  Answer row(
      "SELECT NeedMissionID, ElementalItemID, MemoryItemID, GenerateRelicCrystaItemID1, "
      "GenerateRelicCrystaItemID2, GenerateRelicCrystaItemID3 FROM CommonRelicCrystal "
      "WHERE NeedMissionID <= ?",
      cap);
  auto number = [&](int column) { return row.get<int32>(column); };
  while (row.next())
    crystals.push_back({number(0), number(1), number(2), {number(3), number(4), number(5)}});
  return crystals;
}

}  // namespace morva
