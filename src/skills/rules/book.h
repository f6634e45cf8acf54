// The player's skills, and what skills leave behind between the server's messages.
#pragma once
#include <array>
#include <functional>
#include <map>
#include <optional>

#include "engine/base/callback_list.h"
#include "engine/math/vector.h"
#include "engine/object/singleton.h"
#include "skills/rules/bonus_programs.h"
#include "skills/types.h"

namespace morva {

struct Buff;

using Skills = std::vector<std::shared_ptr<Skill>>;
using Buffs = std::vector<std::shared_ptr<Buff>>;

/// The counters that single classes gather. The server reports them inside skill uses.
enum class Gauge {
  AshuraAura,
  OverClock,
  Judgement,
  AsuraRealm,
  SoulPower,
  BestieTrieb,
  KnightWill,
  Combo,
  RationaleOfElement,
  Necromance,
  Sacrifice,
  StarArtsGauge,
  StarArtsStock,
  StarArtsComboID,
  Leadership,
  TacticsCommand,
  KujibunshinCount,
  MoneyArtCount,
  COUNT
};

namespace SkillManager {

/// Everything that SkillManager keeps: one in the field, one on the island. Elsewhere there is
/// none, and the questions answer 0, false or none.
class Keeper : public Singleton<Keeper> {
 public:
  Skills skillList;        // learnt, in the server's order
  Skills impermanentList;  // held for a while

  Buffs buffList, abnormalList;
  Buffs notdrawbufflist, notusebufflist;
  bool isUpdateBuffList = false, isUpdateAbnormalList = false;  // are to be sorted

  std::array<int32, size_t(Gauge::COUNT)> gauges{};
  BonusPrograms programs;
  bool m_isdisplay = true;                  // the last use's effects showed
  bool m_isEliminateBunshinByStun = false;  // the next stun says that the clones are gone

  /// Called when the book has been read anew.
  CallbackList<> CheckChangeFlagActionSkill;

  struct Place {
    Vector3 position, rotation;
  };
  std::map<int32, Place> beforeWarp;  // by uuid: where somebody stood before a skill moved them

  MEMBERS(Keeper, Singleton<Keeper>)
};

/// A character enters the field or the island.
void Init();

/// What master data says of a skill, at level 0 and as the player's weapon makes it. None when
/// there is no such skill.
std::optional<Skill> getDBSkill(int32 skillID);

// The book. A learnt skill goes before one held for a while. What is found by number is a copy; the
// lists hold the records themselves.
void addSkill(std::shared_ptr<Skill> skill);
void addImpermanentSkill(std::shared_ptr<Skill> skill);
void deleteSkillByID(int32 skillID);
/// Reads the server's two lists.
void readSkillLists();
const Skills& getSkillData();
const Skills& getImpermanentSkillData();
Skills getAllSkillData();
std::optional<Skill> findSkillByID(int32 skillID);
std::optional<Skill> findImpermanentSkillByID(int32 skillID);
std::optional<Skill> findAllSkillByID(int32 skillID);
/// 0 when it isn't known.
int32 getSkillLvByID(int32 skillID);
int32 getSkillLvByIDFromAllSkill(int32 skillID);

/// Whether the effects of the last use showed.
bool isDisplay();

int32 gauge(Gauge which);
void setGauge(Gauge which, int32 value);

// Where somebody stood before a warp, until it is over
void setWarpBeforePosAndRot(int32 uuid, Vector3 position, Vector3 rotation);
std::optional<Keeper::Place> warpBefore(int32 uuid);
void removeWarpBeforePosAndRot(int32 uuid);

}  // namespace SkillManager
}  // namespace morva
