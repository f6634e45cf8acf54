/*
 * Builds skills from master rows and sorts them by m_Type1.
 */
#include "skills/types.h"

#include <algorithm>

namespace morva {
namespace {

// Outlives every Skill, so the getters below can return a reference even without a row.
const std::string kNothing;

}  // namespace

// The level stays 0; whoever needs one sets it.
std::optional<Skill> Skill::byID(int32 skillID) {
  auto row = FindSkillData(skillID);
  return row ? std::optional<Skill>(std::move(row)) : std::nullopt;
}

const std::string& Skill::m_skillName() const { return _row ? _row->name : kNothing; }
const std::string& Skill::m_skillComment() const { return _row ? _row->comment : kNothing; }

bool Skill::isSupportSkill() const {
  switch (m_Type1) {
    case TYPE1_SUPPORT:
    case TYPE1_SELF_SUPPORT:
    case TYPE1_PARTY_SUPPORT:
    case TYPE1_PARTY_OTHER_SUPPORT:
    case TYPE1_FAMILIAR_SUPPORT:
      return true;
    default:
      return false;
  }
}

// Whatever isn't listed here counts as active, unknown types too.
bool Skill::isPassiveSkill() const {
  switch (m_Type1) {
    case TYPE1_PHYSICAL_AUTO:
    case TYPE1_MAGIC_AUTO:
    case TYPE1_PASSIVE:
    case TYPE1_COUNTEROFFENSIVE:
      return true;
    default:
      return false;
  }
}

// False for a use without entries.
bool SkillExercise::has(int32 kind) const {
  return std::ranges::any_of(targetarray, [=](auto& entry) { return entry.kind == kind; });
}

}  // namespace morva
