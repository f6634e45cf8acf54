// Heavy blows: one sees their number as they land, which may be before the effect is over.
#include "foundation/localized_text.h"
#include "skills/player_side.h"
#include "skills/presentation/one_by_one.h"
#include "skills/rules/conditions.h"

namespace morva {
namespace {

using enum SkillUsePacket::TargetKind;

// Presents single heavy hits, whose lines are timed to the moment the blow lands. The table gives
// each skill a function for its aims; most of them only work out value, marks and delay, and pass
// these as a Landing to land, which tells, counts and shows. raisePillar and judge do those steps
// themselves, as their lines differ. This delay is both the default for lines and the one that the
// table hands to the aimed family.
constexpr int32 kLands = 200;  // milliseconds

// What land needs to know of a blow. A caller names only the fields that differ from the defaults.
struct Landing {
  int32 value;
  Marks marks;
  int32 toldAfter = kLands;
  bool isNamed = true;
  bool countsCritical = true;  // for those who balance battles
};

// The player's blow is told and counted, a party member's only told. Strangers get no line, but
// the number is shown in each case.
void land(Use& use, const Aim& aim, const Landing& blow) {
  const auto target = aim.target->getName();
  if (use.plFlg) {
    if (blow.isNamed) use.tellNews(LogSkillUse(use.name()));
    use.tellNews(LogDisplayDamageTo(target, blow.value, blow.marks), blow.toldAfter);
    use.count(aim.uuid, blow.value, blow.marks.isCritical && blow.countsCritical);
  } else if (use.ptFlg) {
    const auto user = aim.user->getName();
    if (blow.isNamed) use.tellNews(LogSkillTargetUse(user, use.name()));
    use.tellNews(LogDisplayDamageOther(user, target, blow.value, blow.marks), blow.toldAfter);
  }
  use.showDamage({.target = aim.target, .range = use.range()}, blow.value, blow.marks);
}

/// A pillar for all of them, and a line for each.
void raisePillar(Use& use, const Aim& aim) {
  // The list is checked first, since without entries aim.index would point at nothing.
  if (use.targets().empty() || use.targets()[aim.index].kind != TK_Monster) return;
  const Marks marks = marksBehind(use, aim.index);
  const auto target = aim.target->getName();
  if (use.plFlg) {
    use.tellNews(LogSkillUse(use.name()));
    // Goes straight to the stage and not through tellNews, so targets after the first still get
    // their line once endNews has been called.
    stage().line(MSG_BLOG, LogDisplayDamageTo(target, aim.value, marks), aim.seenAfter);
    use.count(aim.uuid, aim.value, marks.isCritical);
  } else if (use.ptFlg) {
    const auto user = aim.user->getName();
    use.tellNews(LogSkillTargetUse(user, use.name()));
    stage().line(MSG_BLOG, LogDisplayDamageOther(user, target, aim.value, marks), aim.seenAfter);
  }
  if (use.plFlg || use.ptFlg) use.endNews();
  use.showDamage({.target = aim.target, .range = use.range()}, aim.value, marks);
}

void spark(Use& use, const Aim& aim) {
  if (use.targets().empty()) return;
  const bool isMarked = aim.marks.isCritical || aim.marks.isCleanHit;
  // With a mark, the value is taken from the first entry and not from the aim.
  land(use, aim,
       {.value = isMarked ? use.targets()[0].value : aim.value,
        .marks = aim.marks,
        .toldAfter = aim.seenAfter});
  if (use.plFlg) use.endNews();
}

/// It takes all of the player's strength, and may break the weapon.
void strikeLikeADragon(Use& use, const Aim& aim) {
  const auto& entries = use.targets();
  if (entries.empty()) return;
  using namespace SkillManager;
  // The line appears when the two answers differ; if both hold or neither does, it is left out.
  if (use.plFlg && CheckBuffPowerUp(SKILL_KAIRIKIRANSHIN) != isFlamesOfWar())
    use.tellNews(getRString("skill_garyuutennsei_tired"));
  // Each of these blows is marked critical, so counting them as such would tell nothing;
  // countsCritical keeps them out. Party members see the value and the delay of the aim, others
  // the first entry and kLands.
  land(use, aim,
       {.value = use.ptFlg ? aim.value : entries[0].value,
        .marks = {true, aim.marks.isCleanHit},
        .toldAfter = use.ptFlg ? aim.seenAfter : kLands,
        .countsCritical = false});
  const auto who = caster();
  // Without a weapon the function ends here, before the flash and endNews.
  if (!use.plFlg || !who.weaponType) return;
  // With refine at 0 the line names a tenth of m_MaxHp as the cost, and the check for a broken
  // weapon is not reached. Otherwise a second entry with uuid 1 says that it broke.
  if (who.refine == 0)
    stage().line(MSG_ERROR, getRString("skill_garyuutennsei_exhaustion", who.m_MaxHp / 10));
  else if (entries.size() >= 2 && entries[1].uuid == 1)
    stage().line(MSG_ERROR, getRString("skill_garyuutennsei_weapon_break"));
  stage().flash(1, 128, 70);
  use.endNews();
}

// Only the player's own line and number carry marks, and only the target at index 0 brings the
// name of the skill.
void breakEarth(Use& use, const Aim& aim) {
  if (use.targets().empty()) return;
  land(use, aim,
       {.value = aim.value,
        .marks = use.plFlg ? aim.marks : Marks{},
        .toldAfter = aim.seenAfter,
        .isNamed = aim.index == 0});
}

/// Two entries behind the target stand for both marks.
void crashHead(Use& use, const Aim& aim) {
  const auto& entries = use.targets();
  if (entries.empty()) return;
  Marks marks{entries.size() == 3, entries.size() == 3};
  // With two entries the kind of the second decides, so at most one mark is set. With one entry
  // there is none.
  if (entries.size() == 2) marks = {entries[1].kind == TK_Critical, entries[1].kind == TK_CleanHit};
  land(use, aim, {.value = entries[0].value, .marks = marks});
}

/// It may turn its target dark.
void judge(Use& use, const Aim& aim) {
  const auto& entries = use.targets();
  if (entries.empty()) return;
  const int32 value = entries[0].value;
  // Only the clean hit is passed on; a critical mark of the aim is dropped.
  const Marks marks{.isCleanHit = aim.marks.isCleanHit};
  const auto target = aim.target->getName();
  if (use.plFlg) {
    use.tell(LogSkillUse(use.name()));
    use.tell(LogPlainDamageTo(target, value, marks));
    use.count(aim.uuid, value);
  } else if (use.ptFlg) {
    use.tellPartyUse(aim);
    use.tell(LogDamageFrom(aim.user->getName(), target, value, marks));
  }
  use.showDamage({.target = aim.target, .range = use.range()}, value, marks);
  constexpr int32 kDark = 6;
  // Both the kind and the value of the second entry must fit: an element other than kDark gives no
  // line.
  const bool isDark =
      entries.size() == 2 && entries[1].kind == TK_Element && entries[1].value == kDark;
  if (isDark && (use.plFlg || use.ptFlg)) use.tell(getRString("native_state_element_dark", target));
}

// Skills whose entry sets isForOne have a function that reads the list by fixed places, such as
// entries[0] for the value.
const auto heavyBlows = presents({
    {SKILL_PILLAR_BLADE, aimed{.tells = raisePillar, .effects = {{.once = true}}, .delay = kLands}},
    {SKILL_ONESPARK, aimed{.tells = spark, .delay = kLands, .burstsCount = false}},
    {SKILL_GARYUTENSEI, aimed{.tells = strikeLikeADragon, .delay = kLands}},
    {SKILL_GEOBREAKER, aimed{.tells = breakEarth, .delay = kLands, .burstsCount = false}},
    {SKILL_HEAD_CRASH, aimed{.tells = crashHead, .delay = kLands, .isForOne = true}},
    {SKILL_RICHTER, aimed{.tells = judge, .delay = kLands, .isForOne = true}},
});

}  // namespace
}  // namespace morva
