#include "state/pet_skills.h"

#include <map>

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "foundation/code_reader.h"
#include "foundation/lookup.h"
#include "gfx/archives/native_unzip.h"
#include "state/master/skill.h"

namespace morva {
namespace {

using Names = std::map<int32, std::string>;

/// Of a damaged table, those before the damage. The first of two with one number counts.
Names readPetSkills() {
  Names names;
  const auto file = NativeUnzip::getZipedFile("bin.zip", "bin/petSkillDB.bin");
  try {
    if (!file) throw DataError("there is no table");
    CodeReader reader(*file);
    const auto count = std::max<int32>(reader.read<int16>(), 0);
    reader.skip(uint64(count) * sizeof(int32));  // where each begins
    for (int32 i = 0; i < count; ++i) {
      const auto id = reader.read<int32>();
      auto name = reader.read<std::string>();
      reader.skip(reader.read<uint16>());  // a program that nobody runs
      names.emplace(id, std::move(name));
    }
  } catch (const DataError& error) {
    logWarning("the pets' skills can't be read: {}", error.what());
  }
  return names;
}
Global<std::optional<Names>> petSkills;

}  // namespace

std::optional<std::string> petSkillName(int32 skill) {
  if (!*petSkills) *petSkills = readPetSkills();
  const auto known = (*petSkills)->find(skill);
  if (known == (*petSkills)->end()) return std::nullopt;
  const auto newName = GetPetSkillName(skill);
  return replaced(newName.empty() ? known->second : newName, "@", " ");
}

}  // namespace morva
