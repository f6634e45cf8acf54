// The guilds or players that were found, and what can be done with the chosen one.
#include "features/guild/answers.h"
#include "features/guild/rights.h"
#include "features/profile/window_chara_profile_view.h"
#include "features/recruit/menu_guild_introduction.h"
#include "features/recruit/profile_sheet.h"
#include "foundation/localized_text.h"
#include "net/requests/mail.h"
#include "net/requests/recruit.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/servers.h"
#include "ui/list/list_scroll.h"
#include "ui/log/text_log.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

class RecruitListPage : public Component {
 public:
  void onStart() override {
    _list->show(menu().finds.profiles,
                {column(&RecruitProfile::shownName),
                 column([this](const RecruitProfile& one) { return one.uuid == _chosen; }),
                 column([](const RecruitProfile& one) { return Color::argb(one.shownColor()); }),
                 column(&RecruitProfile::facts)},
                bind(this, &RecruitListPage::choose));
    _details->show(false);
    _again(menu().list->search);
  }
  void showCard() { CreateWindow<WindowCharaProfileView>({.uuid = _chosen}, object()); }
  void report() { reportAsync(); }
  void searchAgain() { menu().search(*menu().list); }

  MEMBERS(RecruitListPage, Component, _list, _details, _sheet, _deeds, _card, _report, _again,
          showCard, report, searchAgain)

 private:
  MenuGuildIntroduction& menu() const { return *object().findAbove<MenuGuildIntroduction>(); }
  const RecruitProfile* chosen() const {
    const auto& all = menu().finds.profiles;
    const auto found = std::ranges::find(all, _chosen, &RecruitProfile::uuid);
    return found == all.end() ? nullptr : &*found;
  }

  void choose(const RecruitProfile& one) {
    _chosen = one.uuid;
    _details->show(true);
    _sheet->show(one);
    const auto& deeds = menu().list->deeds;
    for (size_t i = 0; i < _deeds.size(); ++i) {
      _deeds[i]->object().setActive(i < deeds.size());
      if (i >= deeds.size()) continue;
      _deeds[i]->SetText(isAsked(one) ? "claimed"_text : deeds[i].button);
      _deeds[i]->SetInteractable(mayDo(one));
      _deeds[i]->SetSelectedEvent([this, deed = deeds[i]] { act(deed); });
    }
    _card->object().setActive(!one.isGuild);
    _report->SetInteractable(!one.isPrivate() && !(one.isGuild && one.uuid == menu().guild.uuid));
  }

  bool isAsked(const RecruitProfile& one) const { return menu().finds.asked.contains(one.uuid); }
  /// Players can ask a guild while they are in none, and guilds players while they have room.
  bool mayDo(const RecruitProfile& one) const {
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
    const RecruitProfile one = *found;
    if (!co_await agrees(asTyped(getRString(deed.question, one.shownName())), object(),
                         deed.button))
      co_return;
    const bool isDone = co_await agreed(DoRecruit(deed.id, one.uuid, whileAlive()), object(),
                                        deed.done ? getRString(deed.done, one.shownName()) : "");
    if (!menu().list->search) co_return menu().read(*menu().list);  // a refused one is gone, too
    if (!isDone) co_return;
    menu().finds.asked.insert(one.uuid);
    choose(one);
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
    sendReport(one.uuid, ReportReason::Chat, getRString("report_cat_chat"),
               getRString(one.isGuild ? "introduction_guild_report_body"_text
                                      : "introduction_user_report_body"_text,
                          servers().worldNumber, one.uuid, one.comment));
    textLog().say(MSG_INFO, one.isGuild ? "report_guild"_text : "report_user"_text,
                  one.shownName());
  }

  Ref<ListScroll> _list;
  Ref<OpacityGroup> _details;  // hidden while nobody is chosen
  Ref<ProfileSheet> _sheet;
  std::vector<Ref<ButtonExpansion>> _deeds;
  Ref<ButtonExpansion> _card, _report;
  UIEvent<bool> _again;
  int32 _chosen = 0;
};

}  // namespace
}  // namespace morva
