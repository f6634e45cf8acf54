// Whoever strikes the player is struck in return. Nobody reads of other people's counters.
#include "foundation/localized_text.h"
#include "skills/presentation/one_by_one.h"
#include "state/customer.h"
#include "world/people.h"

namespace morva {
namespace {

using enum SkillUsePacket::TargetKind;

std::string lineOfCounter(Marks marks, const Ref<Object3D>& monster, int32 value) {
  constexpr static MarkedTexts kTexts = {"skill_counter"_text, "skill_counter_crytical"_text,
                                         "skill_counter_cleanhit"_text,
                                         "skill_counter_crt_clh"_text};
  return getRString(textFor(marks, kTexts), monster->getName(), value);
}

/// The first entry's value is told, each one's own is shown.
void strikeBack(Use& use, const SkillTarget& entry, Marks marks, bool countsCritical) {
  const auto monster = use.plFlg ? people().monster(entry.uuid) : nullptr;
  if (!monster) return;
  const int32 told = use.targets()[0].value;
  use.count(entry.uuid, told, countsCritical && marks.isCritical);
  use.showDamage({.target = monster, .range = DRAWRANGE_Player}, entry.value, marks);
  use.tellNews(lineOfCounter(marks, monster, told));
}

void counter(Use& use, const SkillTarget& entry) {
  strikeBack(use, entry, {use.exercise.has(TK_Critical), use.exercise.has(TK_CleanHit)}, false);
  use.endNews();
}

/// It is seen at the monster, too.
void callStorm(Use& use, const SkillTarget& entry) {
  counter(use, entry);
  const auto monster = use.plFlg ? people().monster(entry.uuid) : nullptr;
  if (!monster) return;
  if (use.skl.m_effectID) use.showEffect(use.user, monster, use.exercise.owneruuid);
  use.play(0);
}

/// Its marks stand behind the first entry.
void counterFromShadow(Use& use, const SkillTarget& entry) {
  const auto& entries = use.targets();
  Marks marks;
  if (entries.size() == 2 || entries.size() == 3)
    marks = {entries[1].kind == TK_Critical, entries.back().kind == TK_CleanHit};
  strikeBack(use, entry, marks, true);
  use.endNews();
}

void parry(Use& use, const SkillTarget& entry) {
  const auto monster = use.plFlg ? people().monster(entry.uuid) : nullptr;
  if (!monster) return;
  const Marks marks{true, use.exercise.has(TK_CleanHit)};
  use.count(entry.uuid, entry.value, true);
  use.showDamage({.target = monster, .range = DRAWRANGE_Player}, entry.value, marks);
  use.tellNow(
      getRString(marks.isCleanHit ? "skill_stamparring_crt_clh"_text : "skill_stamparring"_text,
                 monster->getName(), entry.value));
}

/// The player makes ready for it.
void announceCounter(Use& use, const Aim& aim) {
  if (!aim.isMine()) return;
  use.tellNews(aim.uuid == customer().loginAvatarUuid
                   ? LogExclamation(use.name())
                   : Line("skill_counter_other", aim.target->getName()));
  use.endNews();
}

/// It is seen around its user only when it meets nobody.
void CallOfStorm(Use& use) {
  if (use.targets().empty()) return aimed{}(use);
  aimed{.effects = {}, .counters = callStorm}(use);
}

const auto countering = presents({
    {SKILL_COUNTER, aimed{.tells = announceCounter, .counters = counter}},
    {SKILL_CALL_OF_STORM, CallOfStorm},
    {SKILL_SKIA, aimed{.counters = counterFromShadow}},
    {SKILL_STANPARRING, aimed{.counters = parry}},
});

}  // namespace
}  // namespace morva
