// How the player's guild, or without one the player, describes itself, and the ways to all else.
#include "features/guild/answers.h"
#include "features/guild/rights.h"
#include "features/recruit/menu_guild_introduction.h"
#include "features/recruit/profile_sheet.h"
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "state/news.h"
#include "state/recruit.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// Works below a MenuGuildIntroduction and keeps no profile itself: each method asks menu().own()
// anew, so an answer taken by the menu shows at the next call. onStart() fills everything;
// afterwards news of the guild redraws the sheet, and news of a deal renews the counts.
class RecruitOverviewPage : public Component {
 public:
  void onStart() override {
    const auto& own = menu().own();
    const bool decides = GroupManager::CheckHasAuthorityToEdit();
    _sheet->show(own);
    onChange(CHANGE_FLAG::GUILD).add(_listening, [this] { _sheet->show(menu().own()); });
    _editGuild->SetInteractable(decides);
    _searchPlayers->SetInteractable(decides);
    // A player without a guild may always publish themselves; a guild's switch needs the right to
    // edit.
    _publish->SetInteractable(!own.isGuild || decides);
    _towards->SetText(own.isGuild ? "dialog_apply_user_list" : "dialog_apply_guild_list");
    _from->SetText(own.isGuild ? "guild_scout_apply_list" : "guild_recruitment_apply_list");
    showState();
    count();
    customer().part<RecruitNews>().last.watchChanges(_listening,
                                                     [this](const RecruitNews::Deal&) { count(); });
  }

  void editPlayer() { edit(false); }
  void editGuild() { edit(true); }
  void searchGuilds() { menu().search(RecruitList::GUILDS); }
  void searchPlayers() { menu().search(RecruitList::PLAYERS); }
  void readTowards() { menu().read(*towards()); }
  void readFrom() { menu().read(*from()); }
  void publish() { publishAsync(); }

  MEMBERS(RecruitOverviewPage, Component, _sheet, _state, _counts, _editGuild, _searchPlayers,
          _publish, _towards, _from, editPlayer, editGuild, searchGuilds, searchPlayers,
          readTowards, readFrom, publish)

 private:
  MenuGuildIntroduction& menu() const { return *object().findAbove<MenuGuildIntroduction>(); }
  /// Who wants to come together with the player or the guild, and whom they have asked.
  const RecruitList* towards() const {
    // This and from() mirror each other: what a guild gets as applicants, a player gets as guilds
    // scouting them.
    return menu().own().isGuild ? &RecruitList::APPLICANTS : &RecruitList::SCOUTING_GUILDS;
  }
  const RecruitList* from() const {
    return menu().own().isGuild ? &RecruitList::SCOUTED_PLAYERS : &RecruitList::ASKED_GUILDS;
  }

  void edit(bool guild) {
    // Set before the page opens: both kinds of profile share one page, whose name doesn't tell
    // them apart.
    menu().editsGuild = guild;
    menu().show(guild ? "guild_profile_editing"_text : "player_profile_editing"_text,
                "UI_Recruit_Edit");
  }

  /// By whether it is a guild, and whether others find it.
  struct Switch {
    const char *state, *title, *question;
  };
  // The state tells how things are, title and question offer the opposite. A published player has
  // [0][1]: "profile_scout_wanted" beside the button "guild_scout_off".
  const Switch& now() const {
    static constexpr Switch kSwitches[2][2] = {
        {{"profile_scout_stop"_text, "guild_scout_on"_text, "dialog_text_scout_on"_text},
         {"profile_scout_wanted"_text, "guild_scout_off"_text, "dialog_text_scout_off"_text}},
        {{"profile_recruit_stop"_text, "guild_member_recruitment_on"_text,
          "dialog_text_recruitment_on"_text},
         {"profile_recruit_wanted"_text, "guild_member_recruitment_off"_text,
          "dialog_text_recruitment_off"_text}}};
    return kSwitches[menu().own().isGuild][menu().own().isPublished];
  }
  void showState() {
    _state(getRString(now().state));
    _publish->SetText(now().title);
  }

  /// The flag alone changes.
  Task<> publishAsync() {
    const bool isPublished = !menu().own().isPublished;  // a late answer may turn it, too
    const auto [state, title, question] = now();
    // While the question stood open the player may have joined or left a guild. Then nothing is
    // sent, as own() still goes by the membership at the menu's opening.
    if (!co_await agrees(question, object(), title) || menu().hasMembershipChanged()) co_return;
    // Starts from wanted() and not own(), so that an edit still waiting for its answer isn't
    // undone by this request.
    auto profile = menu().wanted(menu().own().isGuild);
    profile.isPublished = isPublished;
    co_await menu().change(profile, title);
    // The page may be gone after the wait. After a refusal this shows the old state again, since
    // it reads own().
    if (!destroyed()) showState();
  }

  Task<> count() {
    const auto some = co_await towards()->read({}, whileAlive());
    const auto others = co_await from()->read({}, whileAlive());
    // When either list is missing, the counts shown before stay.
    if (!some || !others) co_return;
    // Applications come first in the text. With two guilds scouting a player who has asked one,
    // `some` holds 2 and `others` 1, so the pair is swapped to read 1 application and 2 scouts.
    const auto& [applying, scouts] =
        menu().own().isGuild ? std::tie(some, others) : std::tie(others, some);
    _counts(getRString("profile_applications", applying->profiles.size()) + "  " +
            getRString("profile_scouts", scouts->profiles.size()));
  }

  Ref<ProfileSheet> _sheet;
  UIEvent<std::string> _state, _counts;
  Ref<ButtonExpansion> _editGuild, _searchPlayers, _publish, _towards, _from;
};

}  // namespace
}  // namespace morva
