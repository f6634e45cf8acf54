/*
 * Keeps the pets' skill table from bin.zip in memory and answers two look-ups by skill number, one
 * for the name to show and one for the script bytes. Both go through find(), so a number that the
 * table lacks gives no name and an empty program.
 */
#include "state/pet_skills.h"

#include <map>

#include "engine/base/log.h"
#include "foundation/code_reader.h"
#include "foundation/lifetimes.h"
#include "foundation/lookup.h"
#include "gfx/archives/native_unzip.h"
#include "state/master/skill.h"

namespace morva {
namespace {

struct PetSkills {
  struct Row {
    std::string name;
    ByteView program;
  };
  // The programs in the rows are views into these bytes, so the file has to be held for as long as
  // the rows are.
  std::shared_ptr<const Bytes> file;  // where the programs lie
  std::map<int32, Row> rows;

  PetSkills();
};

/// Of a damaged table, those before the damage. The first of two with one number counts.
PetSkills::PetSkills() : file(NativeUnzip::getZipedFile("bin.zip", "bin/petSkillDB.bin")) {
  try {
    if (!file) throw DataError("there is no table");
    CodeReader reader(*file);
    // A negative count is read as none; cast to uint64 for the skip, it would become a huge
    // distance.
    const auto count = std::max<int32>(reader.read<int16>(), 0);
    reader.skip(uint64(count) * sizeof(int32));  // where each begins
    for (int32 i = 0; i < count; ++i) {
      const auto id = reader.read<int32>();
      auto name = reader.read<std::string>();
      rows.emplace(id, Row{std::move(name), reader.take(reader.read<uint16>())});
    }
  } catch (const DataError& error) {
    logWarning("the pets' skills can't be read: {}", error.what());
  }
}

PerDownload<PetSkills> petSkills;

const PetSkills::Row* find(int32 skill) {
  const auto found = petSkills->rows.find(skill);
  return found == petSkills->rows.end() ? nullptr : &found->second;
}

}  // namespace

std::optional<std::string> petSkillName(int32 skill) {
  const auto* known = find(skill);
  if (!known) return std::nullopt;
  // A name from GetPetSkillName() goes before the table's own, but only for a skill that the table
  // has.
  const auto newName = GetPetSkillName(skill);
  return replaced(newName.empty() ? known->name : newName, "@", " ");
}

ByteView petSkillProgram(int32 skill) {
  const auto* known = find(skill);
  return known ? known->program : ByteView();
}

}  // namespace morva
