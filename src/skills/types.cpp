#include "skills/types.h"

#include <algorithm>

namespace morva {
namespace {

const std::string kNothing;

}  // namespace

Skill::Skill(std::shared_ptr<const SkillDB> row)
    : m_skillID(row->ID),
      m_MP(row->MP),
      m_attribute(row->attribute),
      m_range(row->range),
      m_delay(row->delay),
      m_flag(row->flag),
      m_Type1(row->Type1),
      m_Type2(row->Type2),
      m_Type3(row->Type3),
      m_effectID(row->effectID),
      m_effectType(row->effectType),
      m_SEID(row->SEID),
      _row(std::move(row)) {}

std::optional<Skill> Skill::byID(int32 skillID) {
  auto row = GetSkillData(skillID);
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

bool SkillExercise::has(int32 kind) const {
  return std::ranges::any_of(targetarray, [=](auto& entry) { return entry.kind == kind; });
}

}  // namespace morva
