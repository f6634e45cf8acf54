// The character's job and all skills that it knows. Some that work by themselves can be switched
// off.
#include "characters/player.h"
#include "engine/ui/sprite.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "foundation/text.h"
#include "net/packets/buff.h"
#include "net/requests/skill.h"
#include "skills/rules/book.h"
#include "skills/rules/conditions.h"
#include "skills/rules/costs.h"
#include "skills/rules/rule_files.h"
#include "state/jobs.h"
#include "state/skill.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/log/text_log.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"

namespace morva {
namespace {

using SkillRef = std::shared_ptr<Skill>;

// Active skills are out first; of the rest only those that the rule files name can be switched
// off.
bool isSuspendable(const Skill& skill) {
  return !skill.isActiveSkill() && skillRuleFiles().isSuspensionPassiveSkill(skill.m_skillID);
}

std::string cost(const Skill& skill, int32 level) {
  return skill.isActiveSkill() ? fmt::format("MP {}", SkillManager::getMPCost(
                                                          skill.m_skillID, level, /*isMenu=*/true))
                               : getRString("passive"_text);
}

// Levels on top of the learned one. Needs Player::Instance() to exist, unlike tellSuspension(),
// which checks.
int32 boostOf(const Skill& skill) {
  return get(Player::Instance()->skillLevelBoost, skill.m_skillID);
}

/// The store has it by now.
void tellSuspension(const SuspensionPassiveSkillVector&, int32 skill, const std::string& name,
                    bool wasOff) {
  // Compares the state after the answer with the one before the request: off before and still off
  // means that nothing changed, which is said as an error.
  const bool isOff = isInvalidPassiveSkill(skill);
  const auto player = Player::Instance();
  if (isOff && skill == SKILL_EXCEED && player) player->SetExceedEffect(false);
  textLog().say(isOff == wasOff ? MSG_ERROR : MSG_INFO, "change_passive_skill"_text, name,
                getRString(isOff ? "log_off"_text : "log_on"_text));
}

// The list shows the skills at their boosted level, the details one skill at a level the player
// can step through. choose() sets _chosen and _level, and describe() derives the details from
// them, so whatever changes either must call describe().
class MenuCharacterJob : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    _jobName(jobName(Player::Instance()->status.bJobs));
    const auto skills = SkillManager::getAllSkillData();
    // Compares addresses, not ids: _chosen must share its object with the list for the highlight
    // to appear.
    const auto color = [this](const Skill& skill) {
      return SkillManager::getElementColor(skill.m_attribute, &skill == _chosen.get());
    };
    const auto sign = [](const SkillRef& skill) {
      return Sprite::load(isInvalidPassiveSkill(skill->m_skillID) ? "switch_off" : "switch_on");
    };
    _list->show(
        skills,
        {column([color](const SkillRef& skill) {
           return AddTextColorTag(skill->m_skillName(), color(*skill));
         }),
         column([this](const SkillRef& skill) { return skill == _chosen; }),
         column([color](const SkillRef& skill) {
           // Learned at 3 with a boost of 2, a skill reads 5, in yellow; without a boost it keeps
           // its own colour. The cost column uses the same sum.
           const int32 boost = boostOf(*skill);
           return AddTextColorTag(getRString("skill_level_format"_text, skill->m_skillLv + boost),
                                  boost > 0 ? uint32(COLOR_ITEM_YELLOW) : color(*skill));
         }),
         column([color](const SkillRef& skill) {
           return AddTextColorTag(cost(*skill, skill->m_skillLv + boostOf(*skill)), color(*skill));
         }),
         column([](const SkillRef& skill) { return isSuspendable(*skill); }), column(sign)},
        bind(this, &MenuCharacterJob::choose));
    // Comes after the list was shown, and the columns look at _chosen, hence the refresh that
    // follows. Without any skill, null is chosen.
    choose(skills.empty() ? nullptr : skills[0]);
    _list->refresh();
    return UIHierarchyMenu::InitializeAsync();
  }

  /// Shows what it would cost at another level.
  void changeLevel(int32 way) {
    // Learned at 5 and shown at 5, a step of +1 stays at 5 and -1 gives 4. The inner max lifts a
    // learned level of 0 to 1, as std::clamp needs its bounds in order. Needs a chosen skill.
    _level = std::clamp(_level + way, 1, std::max(_chosen->m_skillLv, 1));
    describe();
  }

  Task<> suspend() {
    // Held by its own reference, as the player may choose another skill during the wait. The state
    // before is read here, for tellSuspension() to compare.
    const auto skill = _chosen;
    co_await awaited(RequestSuspensionPassiveSkill(skill->m_skillID, whileAlive())
                         .tells(tellSuspension, int32(skill->m_skillID), skill->m_skillName(),
                                isInvalidPassiveSkill(skill->m_skillID)));
    // The switch column and _isOn both read the store, so both are drawn again.
    _list->refresh();
    describe();
  }

  MEMBERS(MenuCharacterJob, UIHierarchyMenu, _list, _jobName, _name, _levelText, _cost, _comment,
          _hasLevels, _canRaise, _canLower, _isSuspendable, _isOn, changeLevel, suspend)

 private:
  void choose(const SkillRef& skill) {
    _chosen = skill;
    _level = skill ? skill->m_skillLv : 0;
    describe();
  }

  void describe() {
    const bool isActive = _chosen && _chosen->isActiveSkill();
    _hasLevels(isActive);
    // Learned at 3, level 1 can only go up, 2 both ways, 3 only down. Testing isActive first also
    // keeps a null _chosen from being read.
    _canRaise(isActive && _level < _chosen->m_skillLv);
    _canLower(isActive && _level > 1);
    _isSuspendable(_chosen && isSuspendable(*_chosen));
    _isOn(_chosen && !isInvalidPassiveSkill(_chosen->m_skillID));
    const auto grey = [](const char* key) { return AddTextColorTag(getRString(key), COLOR_GRAY); };
    _name(_chosen ? _chosen->m_skillName() : grey("do_not_remember_the_skills"_text));
    _levelText(_chosen ? getRString("skill_level_format"_text, _level) : grey("empty"_text));
    _cost(_chosen ? cost(*_chosen, _level) : grey("empty"_text));
    _comment(_chosen ? replaced(_chosen->m_skillComment(), "@", "\n") : grey("empty"_text));
  }

  Ref<ListScroll> _list;
  UIEvent<std::string> _jobName, _name, _levelText, _cost, _comment;
  UIEvent<bool> _hasLevels, _canRaise, _canLower, _isSuspendable, _isOn;
  SkillRef _chosen;
  int32 _level = 0;
};

const auto inMenus = menuRows({{8, CHARACTER_LIST, "job"_text, "UI_Menu_CharacterJob"}});

}  // namespace
}  // namespace morva
