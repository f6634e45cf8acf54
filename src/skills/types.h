// What a skill is to whoever speaks of one: its number, its record, its use.
#pragma once
#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "net/packets/skill.h"
#include "state/master/skill.h"

namespace morva {

enum SkillID : int32 {
  SKILL_BLOW = 1,  // without any skill
#define SKILL(id, name, ...) SKILL_##name = id,
#include "skills/rules/skill_table.inc"
#undef SKILL
  SKILL_BANAKEA = SKILL_PANAKEA,
  SKILL_ITEM_MIN = 27004,  // from here on the items' master data describes them
};

/// What strengthens a character: the places in the server's list of totals.
enum class Bonus : int32 {
#include "skills/bonus_names.inc"
  MAX
};
using BonusTotals = std::array<int32, size_t(Bonus::MAX)>;

/// What an entry of a received use tells.
using TargetKind = SkillUsePacket::TargetKind;

/// A skill as the client knows it. A copy shares the master row and allocates nothing, so that
/// whoever shows a use may change its own.
struct Skill {
  enum Kind : int32 {
    TYPE1_PHYSICAL = 1,
    TYPE1_PHYSICAL_AUTO = 2,
    TYPE1_MAGIC = 3,
    TYPE1_MAGIC_AUTO = 4,
    TYPE1_SUPPORT = 5,
    TYPE1_SUPPORT_AUTO = 6,
    TYPE1_SELF_SUPPORT = 7,
    TYPE1_PASSIVE = 8,
    TYPE1_PARTY_SUPPORT = 9,
    TYPE1_COUNTEROFFENSIVE = 10,
    TYPE1_PARTY_OTHER_SUPPORT = 11,
    TYPE1_FAMILIAR_SUPPORT = 13,
  };
  static constexpr int32 LEVEL_MAX = 99;

  Skill() = default;
  explicit Skill(std::shared_ptr<const SkillDB> row)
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
  /// As master data describe it, for all players alike. None when there is no such skill.
  static std::optional<Skill> byID(int32 skillID);

  int32 m_skillID = 0;
  int32 m_skillLv = 0;
  int32 m_MP = 0;  // what it costs at level 1
  int32 m_attribute = 0;
  int32 m_range = 0;
  int32 m_delay = 0;  // in 100 ms
  int32 m_flag = 0;
  int32 m_Type1 = 0;  // Kind
  int32 m_Type2 = 0;  // the weapon's type less 1; 0 is any
  int32 m_Type3 = 0;  // where its effect stands
  int32 m_effectID = 0, m_effectType = 0, m_SEID = 0;

  const std::string& m_skillName() const;
  const std::string& m_skillComment() const;

  bool isSupportSkill() const;
  bool isPassiveSkill() const;
  bool isActiveSkill() const { return !isPassiveSkill(); }
  /// Its buff works like a passive skill.
  bool isActiveSkillBuff() const {
    return m_skillID == SKILL_BRYUNAKU || m_skillID == SKILL_IFUDOUDOU ||
           m_skillID == SKILL_IMPERIAL_RAY;
  }
  /// The level to show and to use.
  static int32 checkLevelLimit(int32 level) { return std::min(LEVEL_MAX, level); }

 private:
  std::shared_ptr<const SkillDB> _row;
};

using SkillTarget = SkillTargetUnit;

/// Somebody used a skill, as the server reports it.
struct SkillExercise {
  int32 skillid = 0;
  uint8 ownerkind = 0;  // TargetKind
  int32 owneruuid = 0;
  std::vector<SkillTarget> targetarray;

  void addTarget(TargetKind kind, int32 uuid, int32 value) {
    targetarray.push_back({int8(kind), uuid, value});
  }
  /// Whether some entry is of that kind.
  bool has(int32 kind) const;
};

}  // namespace morva
