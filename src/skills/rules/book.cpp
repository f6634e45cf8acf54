/*
 * Keeps the player's skills, gauges and places before a warp in the scene's Keeper and answers
 * questions about them. The server's lists enter through readSkillLists, which builds each record
 * with getDBSkill and passes it to addSkill or addImpermanentSkill. Functions that need the Keeper
 * fetch it themselves; without one, changes do nothing and questions get a default answer.
 */
#include "skills/rules/book.h"

#include <algorithm>

#include "engine/object/scene.h"
#include "skills/player_side.h"
#include "skills/rules/conditions.h"
#include "skills/rules/costs.h"
#include "state/customer.h"
#include "state/skill.h"

namespace morva::SkillManager {
namespace {

const auto placedKeeper = inScenes<Keeper>("Game", "Island");

// The getters return references, so their empty answer has to outlive the call.
const Skills kNoSkills;

// The answer points into the list itself and holds only until that list changes. Null when the
// skill isn't there.
const std::shared_ptr<Skill>* find(const Skills& skills, int32 skillID) {
  auto found = std::ranges::find_if(skills, [=](auto& one) { return one->m_skillID == skillID; });
  return found == skills.end() ? nullptr : &*found;
}

std::optional<Skill> copyOf(const std::shared_ptr<Skill>* found) {
  return found ? std::optional(**found) : std::nullopt;
}

/// The player's skill of that number, learnt or held for a while.
const std::shared_ptr<Skill>* findAny(int32 skillID) {
  const auto* learnt = find(getSkillData(), skillID);
  return learnt ? learnt : find(getImpermanentSkillData(), skillID);
}

template <class Add>
void readList(const SkillListPacket& skills, const Add& add) {
  for (const auto& unit : skills.array) {
    auto skill = getDBSkill(unit.skillID);
    // Numbers that master data don't know are left out of the book.
    if (!skill) continue;
    skill->m_skillLv = unit.skillLv;
    add(std::make_shared<Skill>(std::move(*skill)));
  }
}

}  // namespace

std::optional<Skill> getDBSkill(int32 skillID) {
  auto skill = Skill::byID(skillID);
  if (!skill) return skill;
  // Without a weapon, or for a skill whose range doesn't depend on one, the range from master data
  // stands.
  if (const Caster who = caster(); who.weaponType && isSkillRangeWeaponDependence(skillID))
    skill->m_range = getSkillRangeBonus(skillID, who.weaponRange);
  skill->m_MP = getMPCost(skillID, 1);
  return skill;
}

// Empties the gauges, the skills and all four buff lists. The bonus programs stay, so their
// archives needn't be read again.
void Init() {
  auto keeper = Keeper::Instance();
  if (!keeper) return;
  keeper->gauges = {};
  for (auto* list : {&keeper->skillList, &keeper->impermanentList}) list->clear();
  for (auto* list : {&keeper->buffList, &keeper->abnormalList, &keeper->notdrawbufflist,
                     &keeper->notusebufflist})
    list->clear();
}

void addSkill(std::shared_ptr<Skill> skill) {
  auto keeper = Keeper::Instance();
  // The first record of a number wins: adding a learnt skill again changes neither the record nor
  // its level.
  if (keeper && !find(keeper->skillList, skill->m_skillID))
    keeper->skillList.push_back(std::move(skill));
}

void addImpermanentSkill(std::shared_ptr<Skill> skill) {
  auto keeper = Keeper::Instance();
  if (!keeper) return;
  // A skill held twice stays one record with the higher level: 3 in the list and 5 added give 5.
  // Whoever shares the record sees the new level.
  if (const auto* held = find(keeper->impermanentList, skill->m_skillID))
    (*held)->m_skillLv = std::max((*held)->m_skillLv, skill->m_skillLv);
  else
    keeper->impermanentList.push_back(std::move(skill));
}

// Touches the learnt list alone; the same skill held for a while remains and is then what
// findAllSkillByID finds.
void deleteSkillByID(int32 skillID) {
  auto keeper = Keeper::Instance();
  if (keeper)
    std::erase_if(keeper->skillList, [=](auto& one) { return one->m_skillID == skillID; });
}

void readSkillLists() {
  auto keeper = Keeper::Instance();
  if (!keeper) return;
  // Has to come before the adding. addSkill keeps a record that is already there, and
  // addImpermanentSkill keeps the higher level, so old levels would survive.
  keeper->skillList.clear();
  keeper->impermanentList.clear();
  const auto& received = customer().part<SkillState>();
  readList(received.userskill, addSkill);
  readList(received.impermanentskill, addImpermanentSkill);
  // Called after both lists are filled, so listeners never see half a book.
  keeper->CheckChangeFlagActionSkill();
}

const Skills& getSkillData() {
  auto keeper = Keeper::Instance();
  return keeper ? keeper->skillList : kNoSkills;
}

const Skills& getImpermanentSkillData() {
  auto keeper = Keeper::Instance();
  return keeper ? keeper->impermanentList : kNoSkills;
}

// Learnt skills come first, then those held for a while that aren't learnt as well. The list is
// new, but its records are shared with the book: changing one changes it there, too.
Skills getAllSkillData() {
  Skills all = getSkillData();
  for (const auto& skill : getImpermanentSkillData())
    if (!find(getSkillData(), skill->m_skillID)) all.push_back(skill);
  return all;
}

std::optional<Skill> findSkillByID(int32 skillID) { return copyOf(find(getSkillData(), skillID)); }
std::optional<Skill> findImpermanentSkillByID(int32 skillID) {
  return copyOf(find(getImpermanentSkillData(), skillID));
}
std::optional<Skill> findAllSkillByID(int32 skillID) { return copyOf(findAny(skillID)); }

int32 getSkillLvByID(int32 skillID) {
  const auto* skill = find(getSkillData(), skillID);
  return skill ? (*skill)->m_skillLv : 0;
}
// A learnt skill counts even where the held one is higher: learnt at 2 and held at 5 gives 2.
int32 getSkillLvByIDFromAllSkill(int32 skillID) {
  const auto* skill = findAny(skillID);
  return skill ? (*skill)->m_skillLv : 0;
}

bool isDisplay() {
  auto keeper = Keeper::Instance();
  // Without a Keeper the answer is true, not false.
  return !keeper || keeper->m_isdisplay;
}

// Gauge::COUNT is the size of the array and no gauge; as an index it would lie one past the end.
// The same goes for setGauge.
int32 gauge(Gauge which) {
  auto keeper = Keeper::Instance();
  return keeper ? keeper->gauges[size_t(which)] : 0;
}
void setGauge(Gauge which, int32 value) {
  if (auto keeper = Keeper::Instance()) keeper->gauges[size_t(which)] = value;
}

void setWarpBeforePosAndRot(int32 uuid, Vector3 position, Vector3 rotation) {
  // A second call for the same uuid replaces the place, so only the latest one is remembered.
  if (auto keeper = Keeper::Instance()) keeper->beforeWarp[uuid] = {position, rotation};
}
std::optional<Keeper::Place> warpBefore(int32 uuid) {
  auto keeper = Keeper::Instance();
  if (!keeper) return std::nullopt;
  auto found = keeper->beforeWarp.find(uuid);
  return found == keeper->beforeWarp.end() ? std::nullopt : std::optional(found->second);
}
void removeWarpBeforePosAndRot(int32 uuid) {
  if (auto keeper = Keeper::Instance()) keeper->beforeWarp.erase(uuid);
}

}  // namespace morva::SkillManager
