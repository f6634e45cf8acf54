// What alchemists brew and throw.
#include "foundation/localized_text.h"
#include "skills/presentation/families.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

/// One spell that shows as several hits on each monster.
void IceFleur(Use& use) {
  use.AddSkillArray();
  // One number serves both the log line and the splitting of each monster's damage; it is 0 when
  // the use doesn't bring it.
  const int32 hits = use.valueOf(TK_SkillExpansion, 0);
  Showing showing(use, {{.at = Spot::Target, .once = true}}, Heard::First);
  Marks marks;
  for (const auto& entry : use.targets()) {
    use.collect(entry);
    // Marks gather over the entries until one of them makes a hit, so they must stand in front of
    // the monster that they belong to.
    addMark(marks, entry);
    const auto hit = use.relate(entry);
    if (!hit) continue;
    // The log line mentions just the clean hit; the numbers over the monster get all marks.
    const Marks inLine{.isCleanHit = marks.isCleanHit};
    if (hit.type == PLAYER_TO_MONSTER) {
      if (use.isNews()) {
        use.tellUse();
        use.tell(getRString("skill_format_hit", hits));
      }
      use.tellCollected();
      use.tell(LogDamageTo(hit.target->getName(), entry.value, inLine));
      use.count(entry.uuid, entry.value);
    } else if (hit.type == PTMEMBER_TO_MONSTER) {
      if (use.isNews()) use.tellPartyUse(hit);
      use.tell(LogDamageFrom(hit.user->getName(), hit.target->getName(), entry.value, inLine));
    }
    if (entry.kind == TK_Monster) {
      int32 delay = use.effectDelay;
      // The log has told the undivided value; here each part follows 200 behind the one before.
      // With an effectDelay of 300 the first three come at 300, 500 and 700.
      for (auto value : CalcMultipleDamage(hits, entry.value)) {
        use.showDamage(hit, value, marks, delay, true);
        delay += 200;
      }
    }
    showing.at(hit, entry.uuid);
    // Without this the next monster would inherit the marks of this one.
    marks = {};
  }
}

// Ice Fleur alone walks its entries by itself, as it splits one value into several numbers. The
// others leave that to damage and heal, and just set how these speak and which effects they show.
const auto potions = presents({
    {SKILL_METEOR_IMPACT, damage{.words = Words::Spell,
                                 .collected = Collected::Behind,
                                 .effects = {{.at = Spot::Target, .once = true}}}},
    {SKILL_VENOM_BOMB,
     damage{.words = Words::Spell,
            .use = Named::Each,
            .collected = Collected::Behind,
            .effects = {{.id = 7021, .at = Spot::Target, .once = true, .growth = 1},
                        {.at = Spot::Target, .once = true, .wait = 3000, .waitsAlone = true}}}},
    {SKILL_KILLER_THROW, damage{.marks = About::ItsTarget,
                                .fill = false,
                                .collected = Collected::Never,
                                .effects = {{.at = Spot::Target}}}},
    {SKILL_ICE_FLEUR, IceFleur},
    {SKILL_HAZE_REVITA, heal{}},
    {SKILL_THROW_REVITA, heal{.announcesOnce = true}},
});

}  // namespace
}  // namespace morva
