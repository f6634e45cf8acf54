/*
 * Reads the bonuses and skills of faith, whose tables are made by scripts from a separate archive.
 * A call that finds its table missing from the master database runs the script first; later calls
 * find the table there and go straight to its rows. The rows themselves are read anew each time.
 */
#include "state/master/faith.h"

#include "engine/base/log.h"
#include "foundation/scramble.h"
#include "gfx/archives/native_unzip.h"
#include "state/master/db_access.h"
#include "state/master/query.h"

namespace morva {
namespace {

using namespace master;

constexpr Table kBonuses{"FaithBonus", Column{"FaithId", &FaithBonusDB::FaithId},
                         Column{"Level", &FaithBonusDB::Level},
                         Column{"UpStatus", &FaithBonusDB::UpStatus}};
constexpr Table kFaithSkills{"FaithSkill", Column{"SkillId", &FaithSkillDB::SkillId},
                             Column{"FaithId", &FaithSkillDB::FaithId},
                             Column{"Level", &FaithSkillDB::Level},
                             Column{"Comment", &FaithSkillDB::Comment}};

/// These tables come in an archive of their own.
template <class Table>
auto read(const Table& table) -> decltype(all(table, "")) try {
  // The table's name also names its script: FaithBonus comes from data/FaithBonus.bin.
  const std::string name = table.name;
  if (!exists("SELECT 1 FROM sqlite_master WHERE name = ?", name))
    if (auto script = NativeUnzip::getZipedFile("faith.zip", "data/" + name + ".bin"))
      DBAccess::Instance().ExecSQL(scrambled(*script));
  return all(table, "");
} catch (const std::exception& error) {
  // An exception from the archive, the script or the query ends here, so callers need no handler
  // of their own.
  logError("{}", error.what());
  return {};
}

}  // namespace

std::vector<FaithBonusDB> FindFaithBonusAll() { return read(kBonuses); }
std::vector<FaithSkillDB> FindFaithSkillAll() { return read(kFaithSkills); }

}  // namespace morva
