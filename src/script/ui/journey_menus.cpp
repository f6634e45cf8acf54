// In which the player chooses a journey: the ark's harbours and what one reaches from them, and the
// floors at which one can enter the maze.
#include <ranges>

#include "foundation/localized_text.h"
#include "script/ui/journeys.h"
#include "script/ui/script_window.h"
#include "ui/list/list_scroll.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

/// Answers with a number once the player has confirmed it.
class JourneyMenu : public UIHierarchyWindow {
 public:
  MEMBERS(JourneyMenu, UIHierarchyWindow)

 protected:
  // The question is taken by value because the coroutine can run on after its caller has returned.
  // A no sends no answer, so the player can choose again.
  Task<> confirm(std::string question, int32 answer) {
    if (co_await agrees(asTyped(std::move(question)), object())) OnBaseSelectCallBackInt(answer);
  }
};

/// A page for each episode.
class ArkMenu : public JourneyMenu {
 public:
  static constexpr const char* TemplateName = "UI_Window_ArkMenu";
  struct WindowTransmitData {
    std::vector<ArkEpisode> episodes;
    std::function<void(int32)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data) {
    UIHierarchyWindow::SetTransmitData({data.CallBack});
    _episodes = data.episodes;
    _hasPages(_episodes.size() > 1);
    turnPage(0);
  }
  void turnPage(int32 by) {
    const auto count = int32(_episodes.size());
    // Without episodes the remainder below would divide by zero.
    if (!count) return;
    // Adding count keeps a step back from going negative: from page 0 of 3, -1 gives (0 - 1 + 3) %
    // 3 = 2.
    _page = (_page + by + count) % count;
    _harbour = -1;
    const auto& [title, harbours] = _episodes[size_t(_page)];
    _title(title);
    _harbours->show(harbours, {column(&ArkHarbour::name), isChosen<ArkHarbour>(_harbour)},
                    [this](const ArkHarbour& harbour, ListChoice choice) {
                      _harbour = choice.row;
                      showGoals(harbour);
                    });
    _harbours->toStart();
    // Empties the goals, which belong to a harbour of the page before.
    showGoals({});
  }

  MEMBERS(ArkMenu, JourneyMenu, _hasPages, _title, _harbours, _goals, turnPage)

 private:
  // Holds a reference, not a value, so that the column compares with the choice of the moment. The
  // number has to outlive the column, as the members used here do.
  template <class Record>
  static ListColumn<Record> isChosen(const int32& chosen) {
    return column([&chosen](const Record&, int32 row) { return row == chosen; });
  }
  void showGoals(const ArkHarbour& harbour) {
    _goal = -1;
    // A name such as "Cave,3" is listed as "Cave"; without a comma find gives npos, and the whole
    // name stays.
    const auto nameOf = [](const ArkGoal& goal) {
      return goal.name.substr(0, goal.name.find(','));
    };
    // `from` is a copy, because harbour may be a temporary that is gone by the time of the tap.
    _goals->show(harbour.goals, {column(nameOf), isChosen<ArkGoal>(_goal)},
                 [this, from = harbour.name](const ArkGoal& goal, ListChoice choice) {
                   _goal = choice.row;
                   confirm(getRString("wind_ark_dialog_message", from, goal.name), goal.number);
                 });
    _goals->toStart();
  }

  UIEvent<bool> _hasPages;
  UIEvent<std::string> _title;
  Ref<ListScroll> _harbours, _goals;
  std::vector<ArkEpisode> _episodes;
  int32 _page = 0, _harbour = -1, _goal = -1;  // which ones are chosen; -1: none
};

// The type is a template argument because the describing function gets only the wish.
template <int32 type>
ArkMenu::WindowTransmitData describeArk(const ScriptWish&) {
  return {readArk(type), {}};
}
const auto arkKind =
    scriptWindow<ArkMenu, describeArk<TYPE_ARK_AREA>>(TYPE_ARK_AREA, {.closed = -1});
const auto bossKind =
    scriptWindow<ArkMenu, describeArk<TYPE_ARK_BOSS>>(TYPE_ARK_BOSS, {.closed = -1});

/// The first tap marks a floor, the next one enters it.
class LabyrinthMenu : public JourneyMenu {
 public:
  static constexpr const char* TemplateName = "UI_Window_LabyrinthMenu";
  struct WindowTransmitData {
    int32 doors = 0;
    std::function<void(int32)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data) {
    UIHierarchyWindow::SetTransmitData({data.CallBack});
    // Door 0 is floor 1, and door 3 is floor 5 * 3 + 1 = 16.
    const auto nameOf = [](int32 door) {
      return getRString("labyrinth_menu_select_floor", kMazeStep * door + 1);
    };
    _doors->show(std::views::iota(0, data.doors),
                 {column(nameOf), column([this](int32 door) { return door == _marked; })},
                 [this](int32 door) { press(door); });
    _isMarked(false);
  }
  void enter() {
    confirm(getRString("labyrinth_menu_dialog_message", kMazeStep * _marked + 1), _marked);
  }

  MEMBERS(LabyrinthMenu, JourneyMenu, _doors, _isMarked, enter)

 private:
  void press(int32 door) {
    // A door other than the one kept before is only marked; the same door tapped again is entered.
    // Tapping 2, 3, 3 marks 2, moves the mark to 3, then enters 3.
    if (std::exchange(_marked, door) == door) return enter();
    _isMarked(true);
  }

  Ref<ListScroll> _doors;
  UIEvent<bool> _isMarked;
  int32 _marked = -1;
};

LabyrinthMenu::WindowTransmitData describeMaze(const ScriptWish& wish) {
  return {countMazeDoors(wish.number), {}};
}
// Door 0 is a real answer, so closing the menu without a choice has to give -1.
const auto mazeKind = scriptWindow<LabyrinthMenu, describeMaze>(TYPE_LABYRINTH, {.closed = -1});

}  // namespace
}  // namespace morva
