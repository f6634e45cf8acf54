// Clones that stand by a ninja: who calls them, and what they add to a heal or a blow.
#include "battle/buff.h"
#include "foundation/localized_text.h"
#include "skills/presentation/one_by_one.h"
#include "skills/rules/book.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "state/script_state.h"

namespace morva {
namespace {

using enum SkillUsePacket::TargetKind;

// The one place where the count is set. It lives in ScriptState, so it outlasts the single use.
void setClones(int32 count) { customer().part<ScriptState>().SetOnesDouble(count); }

void tellPartysUse(Use& use, const Aim& aim) {
  if (aim.isPartys()) use.tellNews(LogSkillTargetUse(aim.user->getName(), use.name()));
}

/// How many there are now, and whether one has just been struck in the player's place.
void countOwnClones(Use& use, const SkillTarget& report) {
  // The report's uuid is no id here but says what happened: 2 means a clone was struck. Its value
  // is the number left.
  constexpr int32 kStruck = 2;
  const int32 left = report.value;
  const bool isStruck = report.uuid == kStruck;
  // The effect belongs to the calling of clones, so neither a struck clone nor an empty count
  // shows it.
  if (!isStruck && left >= 1) use.showEffect(use.user, use.user, use.exercise.owneruuid);
  if (use.ptFlg) use.tellNews(LogSkillTargetUse(use.user->getName(), use.name()));
  // The count is the player's own, and a party member's report must not overwrite it.
  if (!use.plFlg) return;
  setClones(left);
  if (isStruck) {
    stage().line(MSG_ERROR, left ? getRString("format_skill_bunshin_used_bunshin", left)
                                 : getRString("format_skill_bunshin_none"));
  } else if (left != 0) {
    auto line = LogSkillUse(use.name()) + getRString("format_skill_bunshin_left", left);
    if (SkillManager::isAbnormalExist(Buff::ABNORMAL_PARALYSIS))
      line += getRString("format_skill_while_paralyzed_minus");
    if (use.isNews()) use.tellError(line);
  } else if (auto keeper = SkillManager::Keeper::Instance()) {
    keeper->m_isEliminateBunshinByStun = true;
  }
  use.endNews();
}

/// A clone may heal, too, and is gone then.
void healWithClone(Use& use, const Aim& aim) {
  if (!aim.isMine()) return tellPartysUse(use, aim);
  use.tellNews(LogSkillUse(use.name()));
  // Three entries with fixed places: the user's heal, the clones' heal, and the count left, which
  // sits in the uuid of the third.
  const auto& [own, clones, left] = use.extension;
  if (!own.isUse) return;
  const auto user = aim.user->getName();
  use.tellNews(LogCastHeal(user, user, own.value));
  use.showHeal(aim, own.value, aim.range);
  use.countRecovery(own.value);
  // Without this mark no clone took part, so the count must stay as it is.
  if (own.differentSkill != SKILL_SHICHUKYUUKATSU_EXTRA_HEAL) return;
  setClones(left.uuid);
  Line line("format_skill_cast_extra_heal_hp", user);
  line.add("format_skill_heal_hp", user, clones.value);
  use.tellNews(line);
  constexpr int32 kLater = 200;
  // Drawn 200 later than the effect's delay, so that it doesn't cover the first number. Both heals
  // are counted apart: 300 and 200 make 500 in all.
  stage().number({.at = aim.target->m_position,
                  .number = clones.value,
                  .color = COLOR_HPRECOVER,
                  .delay = use.effectDelay + kLater,
                  .range = aim.range});
  use.countRecovery(clones.value);
  // Reads the count back, so it has to come after setClones.
  stage().line(MSG_ERROR, getRString("format_skill_shichuukyuukatsu_bunshin_left",
                                     customer().part<ScriptState>().mOnesDouble));
}

/// Clones may join in; their number comes with the use. One reads of the first blow alone.
void strikeWithClones(Use& use, const Aim& aim) {
  const auto target = aim.target->getName();
  // Just the clean hit goes into the text lines; the number drawn below gets all of the marks.
  const Marks told{.isCleanHit = aim.marks.isCleanHit};
  if (aim.isMine()) {
    use.tellNews(LogSkillUse(use.name()));
    const bool isNews = use.isNews();
    // -1 means that no count came with the use, so the old one stays. 0 is a real count and is
    // set.
    if (const int32 clones = use.extension[1].value; clones != -1) {
      setClones(clones);
      if (isNews) use.tellError(getRString("skill_kassatsujizai"));
    }
    if (isNews) use.tell(LogDisplayDamageTo(target, aim.value, told));
    // Outside the test for news, so later blows are still counted though no line tells of them.
    use.count(aim.uuid, aim.value);
  }
  tellPartysUse(use, aim);
  use.showDamage(aim, aim.value, aim.marks);
  if (aim.isPartys()) use.tell(LogDamageFrom(aim.user->getName(), target, aim.value, told));
}

// Clone reports come to countOwnClones as entries of their own kind, beside the aimed ones. The
// blows of the last skill are set 200 apart.
const auto cloneArts = presents({
    {SKILL_ONES_DOUBLE,
     aimed{.tells = tellPartysUse, .also = {{TK_SkillExpansion, countOwnClones}}}},
    {SKILL_SHICHUKYUUKATSU, aimed{.tells = healWithClone, .isForOne = true}},
    {SKILL_KASSATSUJIZAI, aimed{.tells = strikeWithClones, .apart = 200, .marksCount = false}},
});

}  // namespace
}  // namespace morva
