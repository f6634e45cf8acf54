// Parties on the lawn, and those who wait at table.
#include "foundation/localized_text.h"
#include "skills/presentation/families.h"
#include "world/people.h"

namespace morva {
namespace {

using enum SkillUsePacket::TargetKind;

/// The scent heals whoever breathes it.
void healByScent(Use& use, const SkillTarget& entry) {
  // A character that can't be found, or an amount below 1, ends it before the line, which needs a
  // name, and before the count.
  const auto who = people().character(entry.uuid);
  if (!who || entry.value < 1) return;
  use.tell(getRString("skill_log_heal", use.name(), who->getName(), entry.value));
  showRecovery(who, entry.value);
  use.countRecovery(entry.value);
}

/// A party member's is read by those who see it.
buff onLawn(const char* text) {
  // Three skills share this pattern and an effect on the ground; they differ in their text alone.
  return {.says = "U-- -v- --s", .then = text, .effects = {{.at = Spot::Ground}}};
}

// Registers the skills before main begins. Sweet aroma and reactive heal carry their heals in
// TK_SkillExpansion entries, which also hands to healByScent and healPlayer beside the ordinary
// targets. Sweep bloom is a damage entry, so its targets are struck and not helped.
const auto parties = presents({
    {SKILL_MAD_TEA_PARTY, onLawn("skill_mad_tea_party"_text)},
    {SKILL_KARM_TEA_PARTY, onLawn("skill_karm_tea_party"_text)},
    {SKILL_CLOCK_RABBIT, onLawn("skill_clock_rabbit"_text)},
    {SKILL_SWEET_AROMA, buff{.says = "U-- -T- --s",
                             .then = "skill_sweet_aroma"_text,
                             .effects = {{.at = Spot::Ground}},
                             .also = {{TK_SkillExpansion, healByScent}}}},
    {SKILL_WAITER_WORK, buff{}},
    {SKILL_REACTIVE_HEAL, buff{.says = "UOO mtt m-s",
                               .then = "skill_reactive_heal_log"_text,
                               .effects = {{.at = Spot::Ground}},
                               .also = {{TK_SkillExpansion, healPlayer}}}},
    {SKILL_SWEEP_BLOOM, damage{.words = Words::Spell,
                               .collected = Collected::Each,
                               .effects = {{.at = Spot::Target}},
                               .sound = Heard::Last}},
});

}  // namespace
}  // namespace morva
