// What the guild has learned, and what the player plans for it to learn next.
#include "features/guild/answers.h"
#include "features/guild/guild_skills.h"
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/news.h"
#include "ui/list/list_scroll.h"
#include "ui/undisturbed.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// Also the order of the rows in the list. isSame() goes through this table too, so a skill left
// out of it would change unnoticed.
constexpr const GuildSkill* kSkills[] = {&GuildSkill::PORTAL,  &GuildSkill::RATIONING,
                                         &GuildSkill::STORAGE, &GuildSkill::LINK,
                                         &GuildSkill::TACTICS, &GuildSkill::GATHERING};

const GuildStatePacket& state() { return customer().part<Guild>().state; }
// Skills without a level of their own are passed over, as there is no field to compare.
bool isSame(const GuildSkillPacket& a, const GuildSkillPacket& b) {
  return std::ranges::all_of(
      kSkills, [&](auto* skill) { return !skill->level || a.*skill->level == b.*skill->level; });
}

class GuildSkillPage : public Component {
 public:
  void onStart() override {
    // The draft counts as open while the plan differs from what is learned.
    _planned.emplace(object(), [this] { return !isSame(_plan, _known); });
    onChange(CHANGE_FLAG::GUILD).add(_listening, bind(this, &GuildSkillPage::readLevels));
    readLevels();
  }
  void learn() { learnAsync(); }

  MEMBERS(GuildSkillPage, Component, _list, _points, _learn, learn)

 private:
  using Skill = const GuildSkill*;
  enum Action { ListSelect, IncreaseSelect, DecreaseSelect };

  /// What was planned with other levels in view is dropped.
  void readLevels() {
    // A change that leaves these levels alone, such as the guild gaining a level, keeps the plan
    // and just shows the new points.
    if (!isSame(_known, state().skill)) _plan = _known = state().skill;
    show();
  }

  // A guild of level 12 with one skill planned at 3 has 12 - (4 + 3 + 3) = 2 left. That skill's
  // next step costs 3 and can't be planned; one at level 5 costs 2 and can.
  int32 pointsLeft() { return state().state.level - guildSkillPoints(_plan); }
  int32 levelOf(Skill skill) { return skill->level ? _plan.*skill->level : state().state.level; }
  bool mayRise(Skill skill) {
    const int32 level = levelOf(skill);
    // The maximum must be tested apart from the price, since guildSkillCost(10) is 0 and would
    // pass. The test for a level pointer comes first, so that PORTAL and LINK stop here.
    return skill->level && level < GuildSkill::MAX_LEVEL && guildSkillCost(level) <= pointsLeft();
  }
  // Planned steps can be taken back, learned ones can't.
  bool mayFall(Skill skill) { return skill->level && levelOf(skill) > _known.*skill->level; }

  // The price is that of the step after the planned level. At the maximum a note replaces it, and
  // skills that come with the guild's level have no plan.
  std::string planOf(Skill skill) {
    if (!skill->level) return "";
    if (levelOf(skill) >= GuildSkill::MAX_LEVEL) return getRString("guild_skill_max_level_is_10");
    return skill->statusAt(levelOf(skill)) + "\n" + getRString("guild_skill_text_required_points") +
           ": " + std::to_string(guildSkillCost(levelOf(skill)));
  }

  // Levels in the second column are the learned ones, from the state; the third has the planned
  // ones. The last two say which of the buttons for raising and lowering apply.
  void show() {
    _list->show(kSkills,
                {column([](Skill skill) { return skill->name; }),
                 column([](Skill skill) { return skill->statusAt(skill->levelIn(state())); }),
                 column([this](Skill skill) { return planOf(skill); }),
                 column([](Skill skill) { return bool(skill->level); }),
                 column([this](Skill skill) { return mayRise(skill); }),
                 column([this](Skill skill) { return mayFall(skill); })},
                [this](Skill skill, ListChoice choice) { choose(skill, choice.action); });
    showPoints();
  }

  void showPoints() {
    _points(fmt::format("{}/{}   ({}{})", guildSkillPoints(_plan), state().state.level,
                        getRString("guild_skill_points_left"), pointsLeft()));
    _learn->SetInteractable(!isSame(_plan, _known));
  }

  void choose(Skill skill, int32 action) {
    if (action == ListSelect)
      tell(GetLocalizeStringByKeys({skill->details[0], skill->details[1]}, "\n"), object(),
           skill->name);
    // Tested again at the press, which also keeps skills without a level pointer from being
    // written through it.
    if (action == IncreaseSelect && mayRise(skill)) ++(_plan.*skill->level);
    if (action == DecreaseSelect && mayFall(skill)) --(_plan.*skill->level);
    showPoints();
  }

  // Sends the whole plan, not the difference.
  Task<> learnAsync() {
    if (isSame(_plan, _known))
      co_return co_await tell("guild_skill_confirm_text_need_set_level", object(),
                              "guild_skill_confirm_text_top");
    if (!co_await agrees("guild_skill_level_up_check", object(), "guild_skill_confirm_text_top"))
      co_return;
    // readLevels() may have dropped the plan while the question was open. Starting over then ends
    // in the message that no level is set, instead of sending levels the player didn't choose.
    if (isSame(_plan, _known)) co_return co_await learnAsync();  // it was dropped meanwhile
    if ((co_await agreed(GuildSkillUp(_plan, whileAlive()), object())).isLate) co_return;
    // Unless the answer was late, both copies are taken from the state, even after a refusal, so
    // the plan ends here either way.
    _plan = _known = state().skill;
    show();
  }

  Ref<ListScroll> _list;
  UIEvent<std::string> _points;
  Ref<ButtonExpansion> _learn;
  GuildSkillPacket _known, _plan;  // as the server has them, and as the player wants them
  std::optional<Draft> _planned;
};

}  // namespace
}  // namespace morva
