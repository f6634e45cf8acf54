// How the day's raid goes: who came in each of its three parts, and who won the prize. A script
// opens it, and goes on by the button that the player has chosen.
#include "foundation/calendar.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/raid.h"
#include "script/engine/script_manager.h"
#include "script/ui/script_window.h"
#include "state/customer.h"
#include "state/item.h"
#include "state/raid.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

using Raid = DailyRaidGetInformationPacketRes;
using Prize = DailyRaidWinPrizeUnit;

constexpr const char* kTimes[] = {"raid_information_timetable1"_text,
                                  "raid_information_timetable2"_text,
                                  "raid_information_timetable3"_text};
// Three names give parts of 8 hours, so hour 23 falls to 23 / 8 = 2, the last index. The number of
// names has to divide 24: with five, 24 / 5 = 4 hours and 23 / 4 = 5, one past the end.
constexpr int32 kDayParts = std::size(kTimes), kHours = 24 / kDayParts;

DailyRaid& own() { return customer().part<DailyRaid>(); }

/// By Japan's clock, whose day the parts are. Empty where the server tells no time.
std::string drawnAt(const Prize& prize) {
  constexpr int32 kJapan = 9;  // hours ahead
  auto time = Calendar::read(prize.date);
  if (prize.flag & Prize::NOTHING || !time) return "";
  // The shift comes before both readings, so that date and part belong to the same day. A draw at
  // 20:00 on the 3rd becomes 05:00 on the 4th: part 5 / 8 = 0 of the 4th.
  time->Add(Calendar::HOUR, kJapan);
  const char* part = kTimes[time->get(Calendar::HOUR_OF_DAY) / kHours];
  return time->GetDateTimeText("yyyy/M/d") + ":" + getRString(part);
}

// A winner with neither NAMED nor NOTHING set. Masking the three flags together and comparing with
// WINNER alone tests them at once; other flags don't count.
bool isHidden(const Prize& prize) {
  return (prize.flag & (Prize::WINNER | Prize::NAMED | Prize::NOTHING)) == Prize::WINNER;
}

std::string winner(const Prize& prize) {
  // NOTHING is asked first: otherwise a part that has nothing to tell could read as one that
  // nobody won.
  if (prize.flag & Prize::NOTHING) return "";
  if (!(prize.flag & Prize::WINNER)) return getRString("raid_information_elected_none"_text);
  return isHidden(prize) ? getRString("raid_information_elected_anonymous"_text) : prize.name;
}

std::string won(const Prize& prize) {
  if ((prize.flag & (Prize::WINNER | Prize::NOTHING)) != Prize::WINNER) return "";
  Item item(GetItemData(prize.itemid));
  item.attack = prize.color;
  return getRString("raid_information_prize"_text) + item.getDrawName();
}

class RaidInformationWindow : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_RaidInformationWindow";
  struct WindowTransmitData {
    Raid raid;
    std::function<void(int32)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data) {
    UIHierarchyWindow::SetTransmitData({data.CallBack});
    own().hasNews = false;
    show(data.raid);
  }

  /// Whoever reads what is old by now is first offered to read it anew.
  Task<> choose(int32 answer) {
    constexpr int32 kAnew = 4;
    if (own().hasNews) {
      co_await ask<WindowConfirm>({.TitleText = "confirm_"_text,
                                   .MessageText = "raid_information_reopen"_text,
                                   .ButtonText = "yes"_text},
                                  object());
      // The script gets 4 in place of the button that was pressed, whatever the confirmation
      // returns.
      answer = kAnew;
    }
    OnBaseSelectCallBackInt(answer);
  }

  Task<> hideName() {
    const char* now = own().isAnonymous ? "raid_setting_on"_text : "raid_setting_off"_text;
    const bool hides = co_await ask<WindowYesNoSelect>(
        {.Title = "raid_information_settings"_text,
         .Message = getRString("raid_setting_anonymous"_text) + getRString(now),
         .IsBackNo = false},
        object());
    // Stores the new choice and compares it with the old in one go. The same answer again ends
    // here, with nothing sent and nothing read.
    if (std::exchange(own().isAnonymous, hides) == hides) co_return;
    SendDailyRaidNamePublicity(hides);
    // Reads anew so that the rows follow the changed setting. show is called directly, not through
    // SetTransmitData, so the callback and hasNews stay as they are; without an answer the old
    // rows stay.
    if (const auto raid = co_await awaited(RequestDailyRaidInformation(whileAlive()))) show(*raid);
  }

  MEMBERS(RaidInformationWindow, UIHierarchyWindow, _parts, choose, hideName)

 private:
  /// The present part comes last.
  void show(const Raid& raid) {
    // An age counts parts back from the present: 0 is now, 1 the part before, 2 the one before
    // that.
    const auto isNow = [](int32 age) { return age == 0; };
    const auto timeOf = [now = raid.nowSecNo](int32 age) {
      // C++ keeps the sign of a remainder, so a second one is needed to bring it back to 0..2.
      // With now = 0 and age = 2, -2 % 3 is -2, plus 3 is 1: the middle part of the day before.
      return getRString(kTimes[size_t(((now - age) % kDayParts + kDayParts) % kDayParts)]);
    };
    const auto colorOf = [=](int32 age) {
      return Color::argb(uint32(isNow(age) ? COLOR_ITEM_YELLOW : COLOR_WHITE));
    };
    // Copies the raid into the function, as the parameter refers to something that may be gone
    // when the list asks for a cell: in hideName it is a local of the coroutine.
    const auto entry = [raid](int32 age) { return get(raid.entrys, age); };
    const auto prize = [raid](int32 age) { return get(raid.winners, age); };
    _parts->show(std::vector{2, 1, 0},
                 {column(timeOf), column(colorOf), column([=](int32 age) {
                    return getRString("raid_information_entries"_text, entry(age).entrynum);
                  }),
                  column([=](int32 age) {
                    return getRString("raid_information_rate"_text, entry(age).rate);
                  }),
                  column([=](int32 age) { return drawnAt(prize(age)); }),
                  column([=](int32 age) { return winner(prize(age)); }), column([=](int32 age) {
                    return isHidden(prize(age)) ? Color{1, 0, 0, 1} : Color{1, 1, 1, 1};
                  }),
                  column([=](int32 age) { return won(prize(age)); })});
  }
  /// A part that the server says nothing about is empty.
  template <class Part>
  static Part get(const std::vector<Part>& parts, int32 age) {
    return size_t(age) < parts.size() ? parts[size_t(age)] : Part{};
  }

  Ref<ListScroll> _parts;
};

Task<int32> showRaid(ScriptWish, Ref<SceneObject> owner) {
  const auto token = ScriptManager::Instance()->whileAlive();
  const auto raid = co_await awaited(RequestDailyRaidInformation(token));
  if (!raid) co_return 0;
  co_return co_await ask<RaidInformationWindow>({*raid, {}}, owner);
}
const auto raidKind = scriptQuestion<showRaid>(TYPE_DAILYRAID);

}  // namespace
}  // namespace morva
