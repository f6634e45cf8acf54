// The player changes how they, or their guild, describe themselves.
#include "engine/ui/input_field.h"
#include "features/guild/answers.h"
#include "features/recruit/menu_guild_introduction.h"
#include "foundation/localized_text.h"
#include "text/word_check.h"
#include "ui/widgets/choice_stepper.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

class RecruitEditPage : public Component {
 public:
  void onStart() override {
    const auto& now = profile();
    _name(now.shownName());
    _facts(now.facts());
    _time->offer(recruitTimes(), now.time);
    _policy->offer(recruitPolicies(), now.policy);
    _comment->setTextSilently(now.comment);
  }
  void update() { updateAsync(); }

  MEMBERS(RecruitEditPage, Component, _name, _facts, _time, _policy, _comment, update)

 private:
  MenuGuildIntroduction& menu() const { return *object().findAbove<MenuGuildIntroduction>(); }
  const RecruitProfile& profile() const { return menu().wanted(menu().editsGuild); }

  Task<> updateAsync() {
    // Taken once, before the questions, so that the text that is checked is also the text that is
    // sent, even if the field changes meanwhile.
    const std::string comment = _comment->text;
    if (!isPresentable(comment)) {
      // A refused text gives way to the profile's comment; the chosen time and policy stay as they
      // are.
      _comment->setTextSilently(profile().comment);
      co_return co_await tell("warning_ngword", object(), "profile_update");
    }
    if (!co_await agrees("dialog_text_profile_update", object(), "profile_update")) co_return;
    // Starts from the whole profile, so that what this page doesn't edit, such as isPublished,
    // goes to the server unchanged.
    auto changed = profile();
    changed.time = _time->chosen();
    changed.policy = _policy->chosen();
    changed.comment = comment;
    const char* deed =
        menu().editsGuild ? "guild_profile_editing"_text : "player_profile_editing"_text;
    // On false the page stays open, with the player's input still in it.
    if (co_await menu().change(std::move(changed), deed)) menu().showOverview();
  }

  UIEvent<std::string> _name, _facts;
  Ref<ChoiceStepper> _time, _policy;
  Ref<InputField> _comment;
};

}  // namespace
}  // namespace morva
