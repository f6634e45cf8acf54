// Skills of the bow.
#include "foundation/localized_text.h"
#include "skills/presentation/families.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

/// Many arrows, each with its number, of which one line tells the sum.
void HiddenArrow(Use& use) {
  use.AddSkillArray();
  // The mark belongs to the whole use, so all arrows share it and the sum can bear it too.
  const Marks marks{.isCleanHit = use.exercise.has(TK_CleanHit)};
  int32 total = 0, target = 0;
  Relation last;
  bool isFirst = true;
  for (const auto& entry : use.targets()) {
    use.collect(entry);
    const auto hit = use.relate(entry);
    if (!hit) continue;
    // Of arrows of 120, 80 and 95 each shows its number, and one line tells 295. The last of them
    // lends its names to that line, which presumes one target.
    if (hit.is({PLAYER_TO_MONSTER, PTMEMBER_TO_MONSTER})) {
      use.showDamage(hit, entry.value, marks);
      total += entry.value;
      target = entry.uuid;
      last = hit;
    }
    const bool isOwn = hit.type == PLAYER_TO_PLAYER;
    // announce() runs for party members too, so the test for the player must stay behind it.
    if ((isOwn || hit.type == PTMEMBER_TO_PTMEMBER) && use.announce(hit) && isOwn)
      use.tell(getRString("skill_hiddenarrow"));
    // An entry without a relation has been skipped by now and doesn't use up the first turn. The
    // sound comes once; the effect comes once as well, and again for each player among the
    // targets.
    if (isFirst) use.play(use.effectDelay);
    if (isFirst || entry.kind == TK_Player) use.showEffect(hit.user, hit.target, entry.uuid);
    isFirst = false;
  }
  // Also keeps `last` from being read when no arrow struck a monster, for then it has no target.
  if (total <= 0) return;
  const auto name = last.target->getName();
  use.tell(use.plFlg ? LogDamageTo(name, total, marks)
                     : LogDamageFrom(last.user->getName(), name, total, marks));
  if (use.plFlg) use.count(target, total, false, SKILL_HIDDENARROW);
}

// A row takes either a common form with options or a method of its own, as HiddenArrow, which must
// then do everything itself.
const auto shots = presents({
    {SKILL_BLINDARROW, damage{.sound = Heard::IfAny}},
    {SKILL_DORAGON_FALL_ARROW,
     damage{.marks = About::AllThatFollow, .effects = {{.waitsAlone = true}}}},
    {SKILL_HIDDEN_ARROW_EXTRA, HiddenArrow},
    {SKILL_FAIRYWIND, support{.says = "U-- T-- --- ---",
                              .then = "skill_activate_fairywind"_text,
                              .collects = true,
                              .effects = {{.at = Spot::Target}},
                              .sound = Heard::IfAny}},
    {SKILL_BREAKARROW, support{.says = "U-- -t- --- ---",
                               .then = "skill_breakarrow"_text,
                               .collects = true,
                               .sound = Heard::First}},

    {SKILL_CUT_ARROW, damage{.marks = About::TheNext,
                             .collected = Collected::Never,
                             .effects = {{.waitsAlone = true}}}},
});

}  // namespace
}  // namespace morva
