// Skills that call familiars, and command them.
#include "foundation/localized_text.h"
#include "skills/presentation/families.h"
#include "state/customer.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

// ---- Called

void tellSummons(Use& use, const Relation& user, const SkillTarget&) {
  // Only the entry in which the player is both user and target speaks, so the familiars of others
  // cost the player no lines.
  if (user.type != PLAYER_TO_PLAYER) return;
  use.tell(getRString("format_summon_skill_use_skill_exclamation", use.name()));
  // The price is written straight to the stage as MSG_ERROR and not through use, which sets it
  // apart from the line above.
  for (const auto* price : {"summon_demerit1"_text, "summon_demerit2"_text})
    stage().line(MSG_ERROR, getRString(price));
}
const buff kSummons{.says = "s-- -s- --s", .perTarget = tellSummons};

/// The entry names one by its number.
void healFamiliar(Use& use, const SkillTarget& entry) {
  // The owner is whoever used the skill, so this finds the familiars of others as well. A familiar
  // that is not found gets neither line nor number.
  const auto familiar = people().familiar(use.exercise.owneruuid, entry.uuid);
  if (!familiar) return;
  use.tell(LogHeal(familiar->getName(), entry.value));
  showRecovery(familiar, entry.value);
}

void soundForEach(Use& use, const Relation& target, const SkillTarget&) {
  // SKILL_CURACION turns its common sound off with Heard::Never, so this is where it is heard:
  // once for each entry with one of these relations.
  if (target.is({PLAYER_TO_PLAYER, PLAYER_TO_PTMEMBER, PTMEMBER_TO_PTMEMBER, OTHER_TO_OTHER}))
    use.play(0);
}

// ---- Commanded

/// Whom the player means.
Ref<Object3D> commanded(const Use& use, const Relation& order) {
  // Orders by anybody else give null, and so the callers say nothing about them.
  if (order.type != PLAYER_TO_MONSTER) return nullptr;
  // The level counts from 1 and the familiars from 0: level 1 means number 0, level 2 number 1.
  return people().familiar(customer().loginAvatarUuid, use.valueOf(TK_SkillLevel, 0) - 1);
}

void tellTarget(Use& use, const Relation& order, const SkillTarget&) {
  // Null covers both an order that is not the player's and a familiar that is not there. Past this
  // test the order has a monster as its target, so its name can be read.
  if (const auto familiar = commanded(use, order))
    use.tell(getRString("change_familiar_target", familiar->getName(), order.target->getName()));
}

// The number is a template argument because order takes a plain function pointer, which can carry
// no value of its own.
template <size_t skill>
void tellSkill(Use& use, const Relation& order, const SkillTarget&) {
  // Only 1 to 4 are valid: tellSkill<1> reads kSkills[0] and tellSkill<4> the last one.
  constexpr const char* kSkills[] = {"skill_one"_text, "skill_two"_text, "skill_three"_text,
                                     "skill_four"_text};
  if (const auto familiar = commanded(use, order))
    use.tell(
        getRString("command_skill_use_log", familiar->getName(), getRString(kSkills[skill - 1])));
}

// All five orders to one familiar share these letters and differ only in the function that words
// them.
buff order(void (*tells)(Use&, const Relation&, const SkillTarget&)) {
  return {.says = "--- --- --- Us-", .perTarget = tells};
}
// For orders to all familiars at once: no single one is looked up, the text is fixed and the
// effect is on the ground.
buff orderToAll(const char* text) { return {.then = text, .effects = {{.at = Spot::Ground}}}; }

// The familiars called by kSummons tell their price. The three under announce{} take the defaults
// and tell none.
const auto summons = presents({
    {SKILL_BABY_WOLF, kSummons},
    {SKILL_KNIGHT_COLON, kSummons},
    {SKILL_FALFE, kSummons},
    {SKILL_KETTSEY, kSummons},
    {SKILL_CURACION, buff{.says = "UU- -t- --s",
                          .sound = Heard::Never,
                          .also = {{TK_SkillExpansion, healFamiliar}},
                          .perTarget = soundForEach}},

    {SKILL_COMMAND_ATTACK, order(tellTarget)},
    {SKILL_COMMAND_SKILL_USE_ONE, order(tellSkill<1>)},
    {SKILL_COMMAND_SKILL_USE_TWO, order(tellSkill<2>)},
    {SKILL_COMMAND_SKILL_USE_THREE, order(tellSkill<3>)},
    {SKILL_COMMAND_SKILL_USE_FOUR, order(tellSkill<4>)},
    {SKILL_COMMAND_TEAM, orderToAll("command_team"_text)},
    {SKILL_REPATRIATION, orderToAll("familiar_repatriation"_text)},
    {SKILL_COMMAND_EXTERMINATION,
     support{.says = "U-- -s- --s", .then = "command_extermination_log"_text}},
    {SKILL_COMMAND_STINT, damage{}},

    {SKILL_SUMMON_SKELETON, announce{}},
    {SKILL_SUMMON_BONE_KNIGHT, announce{}},
    {SKILL_SUMMON_PHANTOM, announce{}},
});

}  // namespace
}  // namespace morva
