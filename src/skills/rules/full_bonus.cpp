/*
 * Adds up the player's bonuses from equipment, guild, pets, skills, buffs and job in bStatus(),
 * and derives the full HP from them. setBonus() goes through the sources in turn and hands buffs
 * to addBuffBonus(), which picks a way by their kind. The job comes last, since its share grows
 * with bJobBonusAddRate, which the sources before it may have raised. calcMaxHP() reads the
 * finished sum and so belongs after setBonus().
 */
#include "skills/rules/full_bonus.h"

#include "battle/buff.h"
#include "characters/player.h"
#include "engine/base/numbers.h"
#include "skills/player_side.h"
#include "skills/rules/bonus.h"
#include "skills/rules/book.h"
#include "skills/rules/buffs.h"
#include "skills/rules/conditions.h"
#include "skills/rules/equipment_bonus.h"
#include "skills/rules/skill_bonus.h"
#include "state/customer.h"
#include "state/pet_skills.h"
#include "state/script_state.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

using enum Bonus;

int32& sum(Bonus which) { return bStatus()[size_t(which)]; }

// Needs a Keeper; setBonus() has made sure of one before it calls this.
void addItemProgram(int32 item) {
  runBonus(SkillManager::Keeper::Instance()->programs.ofItem(item));
}

/// A buff that a script gives: the script has said what it raises, or which other one it runs.
void addScriptBuff(int32 buff) {
  const auto& own = customer().part<ScriptState>().buffs;
  // As size_t a negative number becomes huge, so this one test turns away both ends.
  if (size_t(buff) >= own.rules.size()) return;
  const auto& [raises, value] = own.rules[size_t(buff)];
  const auto area = AreaManager::Instance();
  // From 0 up, `raises` is the index of a bonus. With -1 `value` is the number of a script
  // instead, which runs only in the area that the rules belong to.
  if (raises >= 0 && raises < int32(MAX))
    bStatus()[size_t(raises)] += value;
  else if (raises == -1 && area && area->getAreaID() == own.area)
    playerSide().runScript(value);
}

// The order of the tests matters: the number of a script's buff is an index into the script's own
// rules, and that of a treasure goes to its own function, so neither may reach the lookup of
// skills below.
void addBuffBonus(const Buff& buff) {
  const int32 id = buff.getSkillID();
  if (buff.isScriptBuff()) return addScriptBuff(id);
  if (buff.category == Buff::CATEGORY_TREASURE) return skill_TreasureBuff(id);
  if (id == SKILL_BUFF_CADARUERECUCIO && buff.category == Buff::CATEGORY_SPSTATE) {
    const int32 percent = SkillManager::GetCadarerecioPercentage();
    return percent > 0 ? skill_cadarerecio(buff.skillLv, percent) : void();
  }
  if (id == SKILL_BUFF_SWORDTEMPEST) {
    const int32 value = SkillManager::GetSwordTempestval();
    return value > 0 ? skill_swordtempest(buff.skillLv, value) : void();
  }
  auto skill = SkillManager::getDBSkill(id);
  if (!skill) return;
  skill->m_skillLv = buff.skillLv;
  // Makes it look like the passive skills that setBonus() hands to useSkill().
  if (skill->isActiveSkillBuff()) skill->m_Type1 = Skill::TYPE1_PASSIVE;
  useSkill(*skill);
}

void setGuildLinkBonus() {
  // Whole steps of 20 levels: level 39 gives 1, and below 20 there is nothing.
  const int32 more = playerSide().guildLevel() / 20;
  for (const auto which : {bStr, bAgi, bDex, bLuk, bBasicInt, bBasicVit}) sum(which) += more;
}

void setJobBonus(const Caster& who) {
  constexpr Bonus kStrengths[] = {bStr, bInt, bVit, bAgi, bDex, bLuk};
  // A row is found by the job's number and its columns follow kStrengths, so neither may be
  // reordered alone.
  constexpr uint8 kPercents[][std::size(kStrengths)] = {
      // by job
      {0, 0, 0, 0, 0, 0},    {3, 0, 2, 2, 0, 0},    {0, 4, 0, 0, 3, 0},    {5, 0, 6, 4, 3, 0},
      {0, 9, 1, 1, 7, 0},    {8, 1, 10, 4, 4, 0},   {0, 11, 5, 1, 10, 0},  {5, 1, 6, 6, 6, 3},
      {1, 8, 10, 1, 7, 0},   {10, 2, 14, 4, 6, 0},  {0, 15, 6, 1, 14, 0},  {5, 3, 7, 8, 10, 3},
      {3, 10, 12, 2, 9, 0},  {12, 5, 17, 4, 7, 0},  {15, 2, 14, 5, 9, 0},  {0, 20, 7, 3, 15, 0},
      {0, 15, 8, 5, 17, 0},  {5, 5, 9, 9, 14, 3},   {5, 3, 8, 11, 10, 8},  {5, 13, 13, 3, 11, 0},
      {4, 5, 15, 11, 10, 0}, {13, 7, 20, 4, 10, 0}, {18, 3, 16, 5, 12, 0}, {0, 25, 8, 4, 17, 0},
      {0, 17, 9, 8, 20, 0},  {5, 6, 10, 9, 20, 4},  {5, 4, 9, 12, 10, 14}, {5, 18, 14, 3, 14, 0},
      {5, 6, 17, 16, 10, 0}, {14, 2, 12, 0, 8, 14}, {3, 15, 5, 15, 10, 2}, {0, 5, 3, 0, 2, 0}};
  if (size_t(who.bJobs) >= std::size(kPercents)) return;
  const int32 rate = sum(bJobBonusAddRate);
  for (size_t i = 0; i < std::size(kStrengths); ++i) {
    // At rate 0 the table's value counts as it is. At rate 50, job 1 gets 150 * 3 / 100 = 4
    // strength, rounded down.
    sum(kStrengths[i]) += (rate + 100) * kPercents[who.bJobs][i] / 100;
    // The row of job 0 is all zeros, so this is all it gets: 8 of each strength at level 85, given
    // a rate of 1 or more.
    if (who.bJobs == 0 && rate >= 1) sum(kStrengths[i]) += who.bLevel / 10;
  }
}

}  // namespace

void setBonus() {
  const auto player = Player::Instance();
  if (!player || !SkillManager::Keeper::Instance()) return;
  const auto& worn = player->m_equipUUID;
  GetEquipBStatus(worn);
  GetEquipStarBStatus(worn);
  GetSeasonBStatus(worn);
  setGuildLinkBonus();
  GetEquipCrystaBStatus(worn);
  for (const int32 skill : playerSide().petSkills()) runBonus(petSkillProgram(skill));

  for (const auto& skill : SkillManager::getSkillData())
    if (skill->m_Type1 == Skill::TYPE1_PASSIVE) useSkill(*skill);
  if (SkillManager::CheckBuffLentus()) addItemProgram(SKILL_IA_INDOMITABLEFORCE);
  if (SkillManager::CheckBuffFunevinde()) addItemProgram(27072);
  const auto buffs = SkillManager::getBuffList();  // a copy: a script may change it
  for (const auto& buff : buffs) addBuffBonus(*buff);
  setJobBonus(caster());
}

int32 calcMaxHP() {
  constexpr int32 kFighters[] = {1, 3, 5, 7, 9, 11, 13, 14, 17, 18, 21, 22, 25, 26, 29, 31};
  const auto who = caster();
  const bool fights = std::ranges::count(kFighters, who.bJobs) > 0;
  const int32 level = who.bLevel, vitality = who.bVit + sum(bBasicVit);
  // Level 100 with vitality 50 and no bonuses gives a fighter 300 + 400 + 134 + 2000 = 2834 and
  // others 300 + 400 + 28 + 1000 = 1728. bBasicVit counts like the character's own vitality, while
  // bVit enters only through the last term. The rate then applies to the whole, bMaxHP included.
  int32 hp = 6 * vitality + 4 * level + (fights ? 134 : 28) + sum(bMaxHP) +
             (fights ? 40 : 20) * level * vitality / 100 +
             toWhole<int32>(.8f * float(level) * float(sum(bVit)));
  hp += hp * sum(bMaxHPrate) / 100;
  return std::max(1, hp);
}

}  // namespace morva
