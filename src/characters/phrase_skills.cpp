/*
 * Queues skills, each with a level and a target, and hands them to the player's character one at a
 * time. setAutomaticSkill() checks a skill once, on entry. Update() takes entries from the front,
 * in frames in which the character neither casts nor waits out a delay; in such a frame a moved
 * stick or an open menu empties the queue instead.
 */
#include "characters/phrase_skills.h"

#include "characters/player.h"
#include "engine/base/clock.h"
#include "foundation/localized_text.h"
#include "skills/rules/book.h"
#include "skills/rules/rule_files.h"
#include "state/customer.h"
#include "state/party.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"
#include "world/target.h"

namespace morva {
namespace {

/// Other menus than that of the phrases.
bool isMenuOpen() {
  const auto menus = UIHierarchyManager::Instance();
  return callIfSet(uiSurroundings().menuListShown) ||
         (menus && menus->GetMenuHierarchyCount() > 0 &&
          menus->GetTopMenuHierarchyName() != "UI_Menu_FixedPhrase");
}

bool aimAt(int32 whom) {
  if (whom == AutomaticSkillUse::TARGET_ME) {
    target().choose(Target::SELF, customer().loginAvatarUuid);
    return true;
  }
  // Party targets start at 1, the index asked for at 0: TARGET_PT2 is 2, and less TARGET_PT1 that
  // gives 1.
  const auto* member = customer().part<Party>().nearMember(whom - AutomaticSkillUse::TARGET_PT1,
                                                           customer().loginAvatarUuid);
  if (member) target().choose(Target::VICINAGE, member->playeruuid);
  return member;
}

}  // namespace

void AutomaticSkillUse::setAutomaticSkill(const Skill& skill, int32 level, int32 target) {
  if (featureConfig().isUseFixedPhraseUseSkill != 1) return;
  const int32 id = skill.m_skillID;
  if (!skill.isSupportSkill()) return textLog().say(MSG_ERROR, "skill_error_not_support"_text);
  if (level < 1 || SkillManager::getSkillLvByIDFromAllSkill(id) < level)
    return textLog().say(MSG_ERROR, "skill_error_lack_level"_text, skill.m_skillName(), level);
  if (skill.m_Type1 == Skill::TYPE1_SELF_SUPPORT && target != TARGET_ME)
    return textLog().say(MSG_ERROR, "skill_error_skill_target"_text, skill.m_skillName());
  if (_waiting.size() >= SKILL_LIST_MAX) return;
  if (!skillRuleFiles().isUseFixedPhraseMacro(id))
    return textLog().say(MSG_ERROR, "skill_error_unavailable_skill"_text, skill.m_skillName());
  _waiting.push_back({id, level, target});
}

void AutomaticSkillUse::clearSkill() {
  if (_waiting.empty()) return;
  textLog().say(MSG_INFO, "cancel_fixed_pharse_skill"_text);
  _waiting.clear();
}

void AutomaticSkillUse::Update(Player& player) {
  constexpr int32 kPause = 2000;
  if (_waiting.empty() || player.cast.delay.left > 0 || player.IsCasting()) return;
  if (player.walk.touchInput != Vector2{} || isMenuOpen()) return clearSkill();
  // Counted only in frames that got past the checks above, so a cast in between doesn't shorten
  // the pause.
  _pause -= clock().frameMilliseconds();
  if (_pause > 0) return;
  const auto next = _waiting.front();
  _waiting.pop_front();
  // _pause isn't set again on this way out, so the next entry needn't wait for it.
  if (!aimAt(next.target)) return;  // who isn't there is passed over
  // Not setM_useSkill(), which would clear this very queue. Whether the skill was taken isn't
  // asked: the entry is gone and the pause begins either way.
  player.useSkill(next.skill, next.level);
  _pause = kPause;
}

}  // namespace morva
