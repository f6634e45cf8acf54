// The heals that everybody learns first: of HP, and of MP.
#include "foundation/localized_text.h"
#include "skills/presentation/one_by_one.h"

namespace morva {
namespace {

// Each function here presents one entry of a heal, handed to it as an Aim by the aimed family in
// the table. Numbers, lines and the player's count of recovery are separate steps, as strangers
// may see a number without reading a line.
void healHP(Use& use, const Aim& aim) {
  use.showHeal(aim, aim.value, aim.range);
  if (aim.isMine() || aim.isPartys())
    use.tell(LogCastHeal(aim.user->getName(), aim.target->getName(), aim.value));
  if (aim.isMine()) use.countRecovery(aim.value);
}

void giveAid(Use& use, const Aim& aim) {
  if (aim.isMine()) use.tellNews(LogSkillUse(use.name()));
  if (aim.isPartys()) use.tellNews(LogSkillTargetUse(aim.user->getName(), use.name()));
  use.showHeal(aim, aim.value, aim.range);
  if (!aim.isMine()) return;
  use.tell(LogHeal(aim.target->getName(), aim.value));
  use.countRecovery(aim.value);
}

void healMP(Use& use, const Aim& aim) {
  const bool isKnown = aim.isMine() || aim.isPartys();
  // Strangers see these numbers too, except for SKILL_MANASCAT.
  if (isKnown || use.exercise.skillid != SKILL_MANASCAT)
    use.showHeal(aim, aim.value, aim.range, COLOR_MPRECOVER);
  if (!isKnown) return;
  Line line("format_skill_cast_heal_hp", aim.user->getName());
  line.add("format_skill_heal_mp", aim.target->getName(), aim.value);
  use.tell(line);
}

/// Some name whom they reach in one entry, and what it gives in the next.
bool isOnlyNamed(const Use& use, const Aim& aim) {
  // Entry 0 names, entry 1 gives, entry 2 names again. Without entries, the aim itself holds the
  // value.
  return !use.targets().empty() && aim.index % 2 == 0;
}

void healInPairs(Use& use, const Aim& aim) {
  if (isOnlyNamed(use, aim)) return;
  if (aim.isMine() || aim.isPartys()) {
    use.tellNews(LogSkillUse(use.name()));
    use.showHeal(aim, aim.value, DRAWRANGE_Player);
  }
  if (aim.isMine()) use.countRecovery(aim.value);
  // Comes last, because the name above is told only as news.
  use.endNews();
}
void rechargeMP(Use& use, const Aim& aim) {
  if (!isOnlyNamed(use, aim)) healMP(use, aim);
}
void scatterMP(Use& use, const Aim& aim) {
  // The first two entries give nothing to show; values start at index 2.
  if (use.targets().empty() || aim.index >= 2) healMP(use, aim);
}

const auto heals = presents({
    {SKILL_MINIHEAL, aimed{.tells = healHP}},
    {SKILL_HEAL, aimed{.tells = healHP}},
    {SKILL_AID, aimed{.tells = giveAid}},
    {SKILL_HEALING, aimed{.tells = healInPairs}},
    {SKILL_MANNA_RECHARGE, aimed{.tells = rechargeMP}},
    {SKILL_MANASCAT, aimed{.tells = scatterMP}},
});

}  // namespace
}  // namespace morva
