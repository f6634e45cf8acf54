// What guild a player looks for, and what players a guild looks for.
#include "engine/ui/input_field.h"
#include "features/recruit/menu_guild_introduction.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "net/environment.h"
#include "state/jobs.h"
#include "text/typed_text.h"
#include "ui/widgets/choice_stepper.h"

namespace morva {
namespace {

/// "Any" comes first; the server knows it as -1.
std::vector<std::string> orAny(std::vector<std::string> texts) {
  texts.insert(texts.begin(), "pulldown_all"_text);
  return texts;
}

// What both searches share: time, policy and a range of levels. A derived page gives the upper
// limit by mostLevel(), runs this onStart() before filling its own fields, and puts its wish into
// the menu before it asks for the list.
class RecruitSearchPage : public Component {
 public:
  void onStart() override {
    _time->offer(orAny(recruitTimes()));
    _policy->offer(orAny(recruitPolicies()));
    // Begins with the widest range. The virtual mostLevel() may be called here, as the object is
    // fully built by then.
    showLevels(1, mostLevel());
  }

  /// The limit typed last stands, and takes the other along.
  void takeLowest() {
    // With 40 typed as the lowest and 30 standing as the highest, both become 40. Writing the
    // fields again also shows a typed number as it was clamped.
    const auto [lowest, highest] = levels();
    showLevels(lowest, std::max(lowest, highest));
  }
  // The mirror of takeLowest(): a highest of 10 pulls a lowest of 25 down to 10.
  void takeHighest() {
    const auto [lowest, highest] = levels();
    showLevels(std::min(lowest, highest), highest);
  }

  MEMBERS(RecruitSearchPage, Component, _time, _policy, _lowest, _highest, takeLowest, takeHighest)

 protected:
  virtual int32 mostLevel() const = 0;
  MenuGuildIntroduction& menu() const { return *object().findAbove<MenuGuildIntroduction>(); }

  /// The lowest and the highest. What is no number is no limit.
  std::pair<int16, int16> levels() const {
    const auto typed = [this](const Ref<InputField>& field, int32 otherwise) {
      // Under a limit of 100, "250" becomes 100 and "0" becomes 1. std::clamp needs a limit of at
      // least 1, which each mostLevel() must keep.
      return int16(std::clamp(parseInt(field->text).value_or(otherwise), 1, mostLevel()));
    };
    return {typed(_lowest, 1), typed(_highest, mostLevel())};
  }
  // Takes away the place that orAny() put in front: choice 0 becomes -1, choice 1 becomes code 0,
  // the first of recruitTimes().
  int8 time() const { return int8(_time->chosen() - 1); }
  int8 policy() const { return int8(_policy->chosen() - 1); }

 private:
  void showLevels(int32 lowest, int32 highest) {
    // Silently, so that correcting a field isn't taken for typing.
    _lowest->setTextSilently(std::to_string(lowest));
    _highest->setTextSilently(std::to_string(highest));
  }

  Ref<ChoiceStepper> _time, _policy;
  Ref<InputField> _lowest, _highest;
};

class GuildSearchPage : public RecruitSearchPage {
 public:
  void onStart() override {
    RecruitSearchPage::onStart();
    _match->offer(
        {"search_guild_append_matchcase_partial"_text, "search_guild_append_matchcase_exact"_text});
    _published->offer(orAny({"search_guild_append_ispublish"_text}));
    _name->setPlaceholder(getRString("search_guild_name"));
    _id->setPlaceholder(getRString("search_guild_id"));
  }
  void search() {
    const auto [lowest, highest] = levels();
    // The wish must be complete before read(), which is handed only the kind of list. An ID that
    // is no number goes as 0, and the second choice of `_match` asks for the exact name.
    // `_published` goes unshifted, 0 for any and 1 for published, unlike time and policy.
    menu().wish.guilds = {
        .activeTimeCode = time(),
        .playPolicyCode = policy(),
        .guildLevelMin = lowest,
        .guildLevelMax = highest,
        .guildName = guildNamePattern(Trim2(_name->text, TRIM_CHAT), _match->chosen() == 1),
        .guildUuid = parseInt(_id->text).value_or(0),
        .isPublish = int8(_published->chosen())};
    menu().read(RecruitList::GUILDS);
  }

  MEMBERS(GuildSearchPage, RecruitSearchPage, _name, _id, _match, _published, search)

 private:
  int32 mostLevel() const override { return 100; }

  Ref<InputField> _name, _id;
  Ref<ChoiceStepper> _match, _published;
};

class PlayerSearchPage : public RecruitSearchPage {
 public:
  void onStart() override {
    RecruitSearchPage::onStart();
    _job->offer(orAny(jobNames()));
  }
  void search() {
    const auto [lowest, highest] = levels();
    // The job is shifted like the time: "any" goes as -1, the first name as 0.
    menu().wish.players = {.activeTimeCode = time(),
                           .playPolicyCode = policy(),
                           .playerLevelMin = lowest,
                           .playerLevelMax = highest,
                           .jobs = int16(_job->chosen() - 1)};
    menu().read(RecruitList::PLAYERS);
  }

  MEMBERS(PlayerSearchPage, RecruitSearchPage, _job, search)

 private:
  int32 mostLevel() const override {
    // A missing or lower cap counts as 1, since the clamp in levels() would be undefined with a
    // limit below its lowest.
    return std::max(environmentValue(EnvironmentValue::LevelCap).value_or(1), 1);
  }

  Ref<ChoiceStepper> _job;
};

}  // namespace
}  // namespace morva
