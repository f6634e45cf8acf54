// How many have fought in the last three sections of the day, and who has won their prizes. A
// script shows it, and hears where the player wants to go on.
#include "engine/ui/label.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/raid.h"
#include "script/engine/script.h"
#include "script/engine/script_manager.h"
#include "script/ui/script_window.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "state/raid.h"
#include "ui/awaited.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

constexpr int32 kSections = 3, kHours = 8;  // of each

std::string sectionName(int32 section) {
  constexpr const char* kNames[] = {"raid_information_timetable1"_text,
                                    "raid_information_timetable2"_text,
                                    "raid_information_timetable3"_text};
  return getRString(kNames[section % kSections]);
}

/// "20261224 2130" is the third section of that day.
std::string drawnAt(const std::string& date) {
  int year = 0, month = 0, day = 0, hour = 0;
  if (std::sscanf(date.c_str(), "%4d%2d%2d%*c%2d", &year, &month, &day, &hour) != 4) return "";
  return fmt::format("{}/{}/{} {}", year, month, day,
                     sectionName(std::clamp(hour, 0, 23) / kHours));
}

class RaidSection : public Component {
 public:
  void show(const std::string& time, const DailyRaidEntryUnit& entry,
            const DailyRaidWinPrizeUnit& prize, bool isNow) {
    for (auto& label : _head) label->color = Color::argb(isNow ? COLOR_ITEM_YELLOW : COLOR_WHITE);
    _head[0]->setText(time);
    _head[1]->setText(getRString("raid_information_people", entry.entrynum));
    _head[2]->setText(fmt::format("{}%", entry.rate));
    showPrize(prize);
  }

  MEMBERS(RaidSection, Component, _head, _foot)

 private:
  void showPrize(const DailyRaidWinPrizeUnit& prize) {
    enum { WINNER = 1, NAMED = 2, NOTHING_YET = 4 };
    if (prize.flag & NOTHING_YET) return;
    const bool isWon = prize.flag & WINNER, isNamed = prize.flag & NAMED;
    _foot[0]->setText(drawnAt(prize.date));
    _foot[1]->setText(!isWon    ? getRString("raid_information_elected_none"_text)
                      : isNamed ? prize.name
                                : getRString("raid_information_elected_anonymous"_text));
    _foot[1]->color = Color::argb(isWon && !isNamed ? COLOR_RED : COLOR_WHITE);
    _foot[2]->setText(isWon ? getRString("raid_information_prize"_text) +
                                  std::string(GetItemData(prize.itemid)->name)
                            : "");
  }

  std::vector<Ref<Label>> _head, _foot;  // time, people, chance; time, winner, prize
};

class RaidInformationWindow : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_RaidInformation";
  /// What scripts hear.
  enum RetVal : int32 { CLOSE = 0, GROUP = 1, GUILD = 2, EXPLAIN = 3, REOPEN = 4, SETTING = 5 };
  struct WindowTransmitData {
    DailyRaidGetInformationPacketRes Raid;
    std::function<void(int32)> CallBack;
  };
  /// The latest section stands last.
  void SetTransmitData(const WindowTransmitData& data) {
    _callBack = data.CallBack;
    const auto& raid = data.Raid;
    const size_t known = std::min({_sections.size(), raid.entrys.size(), raid.winners.size()});
    for (size_t age = 0; age < known; ++age)
      _sections[_sections.size() - 1 - age]->show(
          sectionName(raid.nowSecNo + kSections - int32(age)), raid.entrys[age], raid.winners[age],
          age == 0);
  }
  void choose(int32 where) {
    if (auto answer = std::exchange(_callBack, nullptr)) answer(where);
    Destory();
  }

  MEMBERS(RaidInformationWindow, UIHierarchyWindow, _sections, choose)

 private:
  std::vector<Ref<RaidSection>> _sections;
  std::function<void(int32)> _callBack;
};

/// Whether winners are named is kept for the player by the script's flags.
Task<> askForName(Ref<SceneObject> owner) {
  constexpr int32 kIsHidden = 2006;
  auto& flag = ScriptManager::Instance()->script().variables.flags[kIsHidden];
  const bool wasHidden = flag == 1;
  const bool isHidden = co_await ask<WindowYesNoSelect>(
      {.Title = "raid_button_name",
       .Message = getRString("raid_setting_anonymous") + "\n" +
                  getRString(wasHidden ? "raid_setting_on"_text : "raid_setting_off"_text),
       .YesButtonText = "yes",
       .NoButtonText = "no"},
      owner);
  if (isHidden == wasHidden) co_return;
  ScriptManager::Instance()->script().variables.flags[kIsHidden] = isHidden;
  SendDailyRaidNamePublicity(isHidden);
}

Task<int32> showRaid(ScriptWish, Ref<SceneObject> owner) {
  using Window = RaidInformationWindow;
  for (;;) {
    const auto raid =
        co_await awaited(RequestDailyRaidInformation(ScriptManager::Instance()->whileAlive()));
    if (!raid) co_return Window::CLOSE;
    customer().part<DailyRaid>().hasNews = false;
    const int32 choice = co_await ask<Window>({.Raid = *raid}, owner);
    if (choice == Window::CLOSE) co_return choice;
    if (choice == Window::SETTING) {
      co_await askForName(owner);
    } else if (customer().part<DailyRaid>().hasNews) {
      co_await ask<WindowConfirm>({.MessageText = "raid_information_reopen", .ButtonText = "ok"},
                                  owner);
      co_return Window::REOPEN;
    } else {
      co_return choice;
    }
  }
}
const auto raidKind = scriptQuestion<showRaid>(TYPE_DAILYRAID);

}  // namespace
}  // namespace morva
