// A game master draws a party by lot: says whom it needs, lets players apply for a while, and ends
// it. What is shown follows the lottery, also of one that was begun before the window opened.
#include "features/party_lottery/party_lottery_menu.h"

#include <ranges>

#include "engine/base/clock.h"
#include "features/party_lottery/lottery_news.h"
#include "features/party_lottery/lottery_settings.h"
#include "net/requests/party_lottery.h"
#include "state/customer.h"
#include "state/jobs.h"
#include "state/news.h"
#include "state/party.h"
#include "state/party_lottery.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/log/text_log.h"
#include "ui/widgets/button_expansion_group.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

using Job = LotterySettings::Job;

PartyLottery& lottery() { return customer().part<PartyLottery>(); }
size_t partySize() { return customer().part<Party>().members.size(); }

// A negative id picks a group: -1 gives the first name, -3 the last. Ids must not go below -3.
std::string lotteryJobName(const Job& job) {
  constexpr const char* kGroups[] = {"party_lottery_second_jobs"_text,
                                     "party_lottery_first_jobs"_text, "adventurers"_text};
  return job.id < 0 ? getRString(kGroups[-job.id - 1]) : jobName(job.id);
}

// A refusal shows the same line whatever was asked, so `line` is read only for good news.
void tell(bool isGood, const char* line) {
  textLog().say(isGood ? MSG_SYSTEM : MSG_ERROR, isGood ? line : "server_refused"_text);
}
void tellDone(const PacketInt& answer, const char* line) { tell(answer.value == 0, line); }
// The winning numbers are logged only once the server has agreed (result 0), after the line that
// says it has ended.
void tellEnd(const EndPartyLotteryResultPacket& answer) {
  tell(answer.result == 0, "party_lottery_ended"_text);
  if (answer.result == 0) NativeConnection::AddPartyLotteryWinningNumbersTextLog();
}

// Holds little of its own: wishes live in lotterySettings() and the running lottery in the
// customer's PartyLottery. The window watches the latter and picks the pane from it.
class PartyLotteryMenu : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_PartyLotteryMenu";

  Task<bool> InitializeAsync() override {
    SendRequestLotteryWinnerUserNum();
    SendRequestTarvelChannelMode();
    lottery().winners.watch(_listening, [this](int32 count) { showWinners(count); });
    lottery().tarvelChannelMode.watch(_listening, [this](bool isOn) {
      _mode(getRString(isOn ? "party_lottery_mode_on"_text : "party_lottery_mode_off"_text));
    });
    onChange(CHANGE_FLAG::PARTY).add(_listening, bind(this, &PartyLotteryMenu::showPlaces));
    _tabs->OnButton_Select(0);
    // A lottery that begins brings up WAIT from wherever the player is. One that is over leads to
    // MAIN only from WAIT, so whoever is busy in the settings isn't thrown out of them.
    lottery().begun.watch(_listening, [this](const std::optional<double>& begun) {
      show(begun ? WAIT : _pane == WAIT ? MAIN : _pane);
    });
    // The server is asked only when nothing is known here yet, as the known starting time would
    // otherwise be replaced.
    if (!lottery().begun.value()) findOwn();
    return UIHierarchyWindow::InitializeAsync();
  }

  /// A lottery that has begun goes on without the window.
  void goBack() { _pane == SETTINGS ? show(MAIN) : Destory(); }
  void choose() { show(SETTINGS); }
  void switchMode() {
    // Turned over first, because the request on the next line sends the value as it stands then.
    lottery().tarvelChannelMode = !lottery().tarvelChannelMode;
    SendChangeTarvelChannelModeFlag(lottery().tarvelChannelMode);
  }

  // ---- The lottery
  Task<> reset() {
    if (co_await ask<WindowYesNoSelect>({.Title = "confirm_"_text,
                                         .Message = "party_lottery_reset_question"_text,
                                         .YesButtonText = "party_lottery_reset_yes"_text,
                                         .NoButtonText = "cancel"_text},
                                        object()))
      co_await awaited(
          RequestResetPartyLottery(whileAlive()).tells(tellDone, "party_lottery_reset_done"_text));
  }
  Task<> begin() {
    // Checked again at the press with the party's present size, so an incomplete wish isn't sent
    // whatever the button showed.
    if (!lotterySettings().isComplete(partySize())) co_return;
    co_await awaited(RequestBeginPartyLottery(lotterySettings().wish(), whileAlive())
                         .tells(tellDone, "party_lottery_begun"_text));
  }
  Task<> end() { co_await awaited(RequestEndPartyLottery(whileAlive()).tells(tellEnd)); }
  Task<> cancel() {
    const auto answer = co_await awaited(
        RequestCancelPartyLottery(whileAlive()).tells(tellDone, "party_lottery_cancelled"_text));
    // Back to the settings, where the wish can be changed and begun again. A refused or late
    // answer leaves the pane as it is.
    if (answer->value == 0 && !answer.isLate) show(SETTINGS);
  }

  // ---- Which jobs count. Nothing counts until it is taken over.
  void chooseTab(ButtonExpansionGroup::ButtonData tab) {
    // Tab 0 holds the places and has no role. Tabs 1, 2 and 3 give the bits 1, 2 and 4 of
    // Job::roles.
    const int32 role = tab.index ? 1 << (tab.index - 1) : 0;
    // Choosing the shown tab again must end here, or the changes not yet submitted would be lost
    // below.
    if (std::exchange(_role, role) == role) return;
    _parts[0]->object().setActive(!_role);
    _parts[1]->object().setActive(_role);
    // Each change of tab starts from the submitted jobs, so a draft left behind on another tab is
    // dropped.
    _jobs = lotterySettings().jobs;
    if (_role) showJobs(), _jobList->toStart();
  }
  void restoreJobs() {
    // Unlike the other changes, this one is submitted at once, so draft and settings are equal
    // again.
    _jobs = lotterySettings().jobs = LotterySettings::defaultJobs();
    showJobs();
  }
  void takeAllJobs() {
    // Adds the shown role to each row, the groups too, and leaves the other roles alone. It stays
    // a draft until it is submitted.
    for (auto& job : _jobs) job.roles |= _role;
    showJobs();
  }
  void submitJobs() {
    // Shown again afterwards because the draft now equals the settings, which turns the submit
    // button off.
    lotterySettings().jobs = _jobs;
    showJobs();
  }

  MEMBERS(PartyLotteryMenu, UIHierarchyWindow, _panes, _tabs, _parts, _places, _jobList, _drawnText,
          _drawn, _mode, _time, _canBegin, _canSubmit, goBack, choose, switchMode, reset, begin,
          end, cancel, chooseTab, restoreJobs, takeAllJobs, submitJobs)

 protected:
  void onStep() override {
    if (const auto begun = lottery().begun.value())
      _time(getRString("party_lottery_time"_text, secondsSince(*begun)));
  }

 private:
  enum Pane { MAIN, SETTINGS, WAIT };

  // Whole seconds, with the fraction cut off: 12.9 gives 12.
  static int32 secondsSince(double time) { return int32(clock().realTime() - time); }

  /// One that was begun before a new login still runs.
  Task<> findOwn() {
    // The answer tells only that a lottery runs, not since when. The time shown therefore counts
    // from this moment. No answer changes nothing.
    const auto answer = co_await RequestIsPartyLottery(customer().loginAvatarUuid, whileAlive());
    if (answer && answer->isPartyLottery == 1) lottery().begun = std::optional(clock().realTime());
  }

  void show(Pane pane) {
    _pane = pane;
    // The panes must lie in the order of Pane, since the index is compared with its value.
    for (size_t i = 0; i < _panes.size(); ++i) _panes[i]->object().setActive(i == size_t(pane));
    if (pane == SETTINGS) showPlaces();
  }

  void showWinners(int32 count) {
    // 99 is still written out; 100 and more become "99+".
    constexpr int32 kMost = 99;
    _drawnText(getRString(count > 0 ? "party_lottery_drawn"_text : "party_lottery_not_drawn"_text));
    _drawn(count > kMost ? fmt::format("{}+", kMost) : std::to_string(count));
  }

  // Also runs when the party changes, as each new member closes a place and may make the wish
  // complete or not.
  void showPlaces() {
    const auto isOpen = [](int32 place) { return LotterySettings::isOpen(place, partySize()); };
    const auto wants = [](int32 role) {
      return column([role](int32 place) {
        // The flags lie place by place: role 2 of place 1 is 1 * 3 + 2 = 5.
        return bool(lotterySettings().wanted[size_t(place * LotterySettings::kRoles + role)]);
      });
    };
    _places->show(
        std::views::iota(0, LotterySettings::kPlaces),
        {column([](int32 place) { return getRString("party_lottery_place"_text, place + 1); }),
         column(isOpen), column([=](int32 place) { return !isOpen(place); }), wants(0), wants(1),
         wants(2)},
        [this](int32 place, ListChoice choice) {
          auto& wanted = lotterySettings().wanted;
          // The action of the tapped switch is taken as the role, 0 to 2, so the switches must
          // keep the order of the wants() columns.
          const auto flag = size_t(place * LotterySettings::kRoles + choice.action);
          wanted[flag] = !wanted[flag];
          _canBegin(lotterySettings().isComplete(partySize()));
        });
    _canBegin(lotterySettings().isComplete(partySize()));
  }

  void showJobs() {
    _jobList->show(_jobs, {column(lotteryJobName), column([this](const Job&, int32 row) {
                             return bool(_jobs[size_t(row)].roles & _role);
                           })},
                   [this](const Job&, ListChoice choice) {
                     // Turns only the shown role over. The row is the index in _jobs, so the list
                     // must be shown in the order of _jobs.
                     _jobs[size_t(choice.row)].roles ^= _role;
                     _canSubmit(_jobs != lotterySettings().jobs);
                   });
    // Whole lists are compared, so a switch turned on and off again leaves nothing to submit.
    _canSubmit(_jobs != lotterySettings().jobs);
  }

  std::vector<Ref<UIRect>> _panes;
  std::vector<Ref<UIRect>> _parts;  // of the settings: places, jobs
  Ref<ButtonExpansionGroup> _tabs;
  Ref<ListScroll> _places, _jobList;
  UIEvent<std::string> _drawnText, _drawn, _mode, _time;
  UIEvent<bool> _canBegin, _canSubmit;

  Pane _pane = MAIN;
  // Starts at -1, which no tab gives, so that the first choice of tab 0 isn't taken for a repeated
  // one.
  int32 _role = -1;        // whose jobs are shown; 0: the places
  std::vector<Job> _jobs;  // as the player has changed them
};

}  // namespace

void openPartyLottery() { CreateWindow<PartyLotteryMenu>({}); }

}  // namespace morva
