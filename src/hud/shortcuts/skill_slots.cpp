// Slots with which the player fights.
#include "battle/monster.h"
#include "battle/targeting.h"
#include "bridge/connection.h"
#include "characters/player.h"
#include "characters/vicinage.h"
#include "features/zuridodur/zuridodur.h"
#include "foundation/lookup.h"
#include "hud/shortcuts/functions.h"
#include "skills/rules/book.h"
#include "state/customer.h"

namespace morva {
namespace {

using Slot = SlotKind::Slot;

bool isOnField() { return NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_GAME; }

// The first press only aims.

void strike() {
  if (AutoTarget(Skill::TYPE1_PHYSICAL)) Player::Instance()->setM_useSkill(SKILL_BLOW, 1);
}

void aimAtNextEnemy() {
  // With no enemy to be found the player is told so and the present target stays.
  if (const auto next = getNearTargetEnemy())
    setTarget(Target::MONSTER, next->uuid);
  else
    tellThatNobodyIsFree();
}
void ignite() {
  if (isOnField()) NativeConnection::useIgnite();
}
void aimAtOneself() { setTarget(Target::SELF, customer().loginAvatarUuid); }
void aimAtNextPlayer() {
  if (const auto next = getNearTargetVicinage()) setTarget(Target::VICINAGE, next->uuid);
}

constexpr Function kAttackRows[] = {
    {1, "40", "attack"_text, "attack"_text, "normal"_text, {}, strike},
    {2,
     "49",
     {},
     "zuridodur_ignite"_text,
     "zuridodur_ignite_shortcut1"_text,
     {},
     ignite,
     {},
     NativeConnection::checkZuridodur},
    {3,
     "next_foe",
     "target_enemy_change_icon"_text,
     "target_enemy_change"_text,
     "target_enemy_change_text"_text,
     {},
     aimAtNextEnemy},
    {4,
     "157",
     "target_player_change_icon"_text,
     "target_player_change"_text,
     "target_player_change_text"_text,
     {},
     aimAtOneself},
    {5,
     "41",
     "target_vicinage_change_icon"_text,
     "target_vicinage_change"_text,
     "target_vicinage_change_text"_text,
     {},
     aimAtNextPlayer},
};
constexpr Functions kAttackFunctions{TYPE_ATTACK, "40", kAttackRows};

// ---- Skills

const Skills& listOf(Slot slot) {
  // Everything but TYPE_SKILL gets the impermanent skills, so it is to be called for the two skill
  // types alone.
  return slot.Type == TYPE_SKILL ? SkillManager::getSkillData()
                                 : SkillManager::getImpermanentSkillData();
}

bool isLearnt(Slot slot) {
  // The blow is usable without being in the list of skills.
  if (slot.Id == SKILL_BLOW && slot.Type == TYPE_SKILL) return true;
  const auto& known = listOf(slot);
  const auto skill =
      std::ranges::find(known, slot.Id, [](auto& skill) { return skill->m_skillID; });
  // A slot keeps the level it was filled with. One for level 5 is usable while the skill is at 5
  // or above, and not when it is at 3.
  return skill != known.end() && (*skill)->isActiveSkill() && (*skill)->m_skillLv >= slot.Value;
}

SlotKind::Caption level(Slot slot) {
  // Needs a player to exist. The boost adds to the level shown, not to the one used: a slot of
  // level 5 with a boost of 2 shows 7, within the limit, while `useSkill` passes 5.
  const int32 boost = get(Player::Instance()->skillLevelBoost, slot.Id);
  const auto skill = SkillManager::getDBSkill(slot.Id);
  return {getRString("skill_level_format"_text, Skill::checkLevelLimit(slot.Value + boost)),
          !isLearnt(slot) ? COLOR_RED
          : boost >= 1    ? COLOR_ITEM_YELLOW
                          : COLOR_WHITE,
          skill ? skill->m_skillName() : ""};
}

void useSkill(Slot slot) {
  if (!isOnField()) return;
  // Handled apart because the blow is struck at level 1, whatever level the slot holds.
  if (slot.Id == SKILL_BLOW && slot.Type == TYPE_SKILL) return strike();
  const auto skill = SkillManager::getDBSkill(slot.Id);
  // Whether the skill is learnt isn't asked again here; the slot checks `isLearnt` when it
  // refreshes and holds back the press.
  if (skill && AutoTarget(*skill)) Player::Instance()->setM_useSkill(slot.Id, slot.Value);
}

SlotKind::Words describe(Slot slot) {
  // A skill that the database doesn't know gives empty words, which `SlotKind` takes as no longer
  // there.
  const auto skill = SkillManager::getDBSkill(slot.Id);
  if (!skill) return {};
  return {skill->m_skillName(), level(slot).text + "\n" + skill->m_skillComment()};
}

// A template because `SlotKind::offers` is a plain function pointer without arguments, so the type
// has to be part of the function itself.
template <eShortCutType type>
std::vector<ShortCutSaveDataUnit> offers() {
  std::vector<ShortCutSaveDataUnit> slots;
  // The temporary slot carries nothing but the type, which is all that `listOf` reads. A skill
  // with `m_Type1` 1 or 3 is offered, one with 2 is not.
  for (const auto& skill : listOf({type}))
    if (skill->m_Type1 > 0 && skill->m_Type1 % 2 == 1)  // the others work by themselves
      slots.push_back({type, skill->m_skillID, int16(skill->m_skillLv)});
  return slots;
}

std::shared_ptr<Sprite> iconOf(Slot slot) { return skillIcon(slot.Id); }

// Runs before `main`; the value only gives the call a place. Both skill types share their
// functions, which tell them apart by `slot.Type`; just the label and the offers differ.
const auto inShortcuts = slotKinds({
    {TYPE_ATTACK, kindOf<kAttackFunctions>("attack"_text)},
    {TYPE_SKILL, {"skill"_text, iconOf, level, useSkill, isLearnt, describe, offers<TYPE_SKILL>}},
    {TYPE_TEMPSKILL,
     {"add_skill"_text, iconOf, level, useSkill, isLearnt, describe, offers<TYPE_TEMPSKILL>}},
});

}  // namespace
}  // namespace morva
