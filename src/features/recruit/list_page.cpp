// The guilds or players that were found, and what can be done with the chosen one.
#include "features/guild/answers.h"
#include "features/guild/rights.h"
#include "features/mail/window_report_user.h"
#include "features/profile/window_chara_profile_view.h"
#include "features/recruit/menu_guild_introduction.h"
#include "features/recruit/profile_sheet.h"
#include "foundation/localized_text.h"
#include "net/requests/mail.h"
#include "net/requests/recruit.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/recruit.h"
#include "state/servers.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

class RecruitListPage : public Component {
 public:
  void onStart() override {
    customer().part<RecruitNews>().last.watchChanges(_listening,
                                                     bind(this, &RecruitListPage::follow));
    showAll();
    _details->show(false);
    // The pointer becomes a bool: searching again is offered just where the list has a search
    // page.
    _again(menu().list->search);
  }
  void showCard() { CreateWindow<WindowCharaProfileView>({.uuid = chosen()->uuid}, object()); }
  void report() { reportAsync(); }
  void searchAgain() { menu().search(*menu().list); }

  MEMBERS(RecruitListPage, Component, _list, _details, _sheet, _deeds, _card, _report, _again,
          showCard, report, searchAgain)

 private:
  MenuGuildIntroduction& menu() const { return *object().findAbove<MenuGuildIntroduction>(); }
  // Points into the menu's finds, so it holds no longer than they do: act and reportAsync copy the
  // profile before they wait for anything. None when nothing is chosen or the row is past the end.
  const RecruitProfile* chosen() const {
    const auto& all = menu().finds.profiles;
    return _chosen >= 0 && _chosen < int32(all.size()) ? &all[size_t(_chosen)] : nullptr;
  }

  void showAll() {
    _list->show(menu().finds.profiles,
                {column(&RecruitProfile::shownName),
                 column([this](const RecruitProfile&, int32 row) { return row == _chosen; }),
                 column([](const RecruitProfile& one) { return Color::argb(one.shownColor()); }),
                 column(&RecruitProfile::facts)},
                [this](const RecruitProfile& one, ListChoice choice) {
                  _chosen = choice.row;
                  show(one);
                });
  }

  void show(const RecruitProfile& one) {
    _details->show(true);
    _sheet->show(one);
    const auto& deeds = menu().list->deeds;
    // The buttons are fixed and the deeds vary. A list with one deed uses the first button and
    // hides the others; a deed beyond the last button isn't shown.
    for (size_t i = 0; i < _deeds.size(); ++i) {
      _deeds[i]->object().setActive(i < deeds.size());
      if (i >= deeds.size()) continue;
      const char* asked = one.isGuild ? "claimed"_text : "scouted"_text;
      _deeds[i]->SetText(isAsked(one) ? asked : deeds[i].button);
      _deeds[i]->SetInteractable(mayDo(one));
      _deeds[i]->SetSelectedEvent([this, deed = deeds[i]] { act(deed); });
    }
    _card->object().setActive(!one.isGuild);
    // Closed for private profiles and for the player's own guild.
    _report->SetInteractable(!one.isPrivate() && !(one.isGuild && one.uuid == menu().guild.uuid));
  }

  bool isAsked(const RecruitProfile& one) const { return menu().finds.asked.contains(one.uuid); }
  /// Players can ask a guild while they are in none, and guilds players while they have room.
  bool mayDo(const RecruitProfile& one) const {
    // Lists without a search page, such as APPLICANTS, put no condition on their deeds; the checks
    // below are for new requests.
    if (!menu().list->search) return true;
    const auto& members = customer().part<Guild>().members;
    return !isAsked(one) && !one.isPrivate() &&
           (one.isGuild ? members.empty()
                        : GroupManager::CheckHasAuthorityToEdit() &&
                              members.size() < Guild::GuildMemberMax);
  }

  Task<> act(RecruitDeed deed) {
    const auto* found = chosen();
    if (!found) co_return;
    // A copy, since the list may be read anew or lose this row while the player thinks.
    const RecruitProfile one = *found;
    if (!co_await agrees(asTyped(getRString(deed.question, one.shownName())), object(),
                         deed.button))
      co_return;
    // The list isn't touched here. That is left to follow, which hears of the deal through
    // RecruitNews, so that a late answer is treated alike.
    co_await agreed(DoRecruit(deed.id, one.uuid, whileAlive()), menu().object(),
                    deed.done ? getRString(deed.done, one.shownName()) : "");
  }

  /// Whoever has asked, and however late the answer comes.
  void follow(const RecruitNews::Deal& deal) {
    const auto isMeant = [&](const RecruitDeed& one) { return one.id.question == deal.deed; };
    if (std::ranges::none_of(menu().list->deeds, isMeant)) return;  // it was about another list
    const auto* other = chosen();
    const bool isChosen = other && other->uuid == deal.with;
    // A search keeps its rows. Once a granted request is in asked, showing the chosen one again
    // gives its button the text for those already asked and locks it.
    if (menu().list->search) {
      if (deal.isGranted) menu().finds.asked.insert(deal.with);
      if (isChosen) show(*other);
    } else if (deal.isGranted) {
      // In the other lists a granted deed settles the entry, so it goes.
      leaveOut(deal.with);
    } else if (isChosen) {
      menu().read(*menu().list);  // they may have gone
    }
  }
  void leaveOut(int32 uuid) {
    auto& all = menu().finds.profiles;
    const auto gone = std::ranges::find(all, uuid, &RecruitProfile::uuid);
    if (gone == all.end()) return;
    const auto row = int32(gone - all.begin());
    all.erase(gone);
    // First whether the removed row was the chosen one, then whether it stood above it. With row 4
    // chosen and row 2 gone, the same entry is now row 3. If row 4 itself goes, _chosen is -1 and
    // the next test can't hold.
    if (row == _chosen) _chosen = -1, _details->show(false);
    if (row < _chosen) --_chosen;
    // Comes after _chosen has been put right, since a column of the list compares each row with
    // it.
    showAll();
  }

  Task<> reportAsync() {
    const auto* found = chosen();
    if (!found) co_return;
    const RecruitProfile one = *found;
    const char* question =
        one.isGuild ? "confirmation_report_guild"_text : "confirmation_report_user"_text;
    if (!co_await agrees(asTyped(getRString(question, one.shownName())), object(),
                         "guild_introduction_report"))
      co_return;
    // Both texts get their values in the same order: world, uuid, comment. A change to one has to
    // keep to that.
    const auto body = getRString(
        one.isGuild ? "introduction_guild_report_body"_text : "introduction_user_report_body"_text,
        servers().worldNumber, one.uuid, one.comment);
    const char* sent = one.isGuild ? "report_guild"_text : "report_user"_text;
    co_await awaited(
        sendReport(one.uuid, ReportReason::Chat, getRString("report_cat_chat"), body, whileAlive())
            .tells(tellReport, getRString(sent, one.shownName())));
  }

  Ref<ListScroll> _list;
  Ref<OpacityGroup> _details;  // hidden while nobody is chosen
  Ref<ProfileSheet> _sheet;
  std::vector<Ref<ButtonExpansion>> _deeds;
  Ref<ButtonExpansion> _card, _report;
  UIEvent<bool> _again;
  int32 _chosen = -1;  // private guilds share their uuid
};

}  // namespace
}  // namespace morva
