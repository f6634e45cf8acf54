// Scripts speak, ask, and wait for the player.
#include "presentation/script/script_log.h"
#include "script/engine/interpreter.h"
#include "script/engine/messages.h"
#include "script/ui/scroll_dialog.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

// Shows a script's texts, offers menus and lists, and halts the script until the player answers. A
// waiting command first sets up the page or dialog and then calls run.waitFor with the phase that
// fits the answer. Menus leave their jump targets in messages.menuTargets, in the order of the
// rows shown. The skip state in run.script.skip is shared by setSkip and closeAtOnce.
constexpr size_t kMostChoices = 20;

/// A text of no length is followed by the number of what is to be said instead.
template <class Length>
std::string readText(Run& run) {
  const int32 place = run.code.place();
  const auto length = run.code.read<Length>();
  if (length <= 0) return run.variables().textOf(run.code.read<int32>());
  // The length was only peeked at. The reads below take it again as part of the text, so the
  // position has to go back first.
  run.code.jump(place);
  if constexpr (sizeof(Length) == 1)
    return run.code.read<std::string>();
  else
    return run.code.read<LongText>().text;
}

void say(Run& run) { script_mes(run.script, readText<uint8>(run)); }
const auto says = command<say>(10);
void sayMore(Run& run) { script_mes(run.script, readText<int32>(run)); }
const auto saysMore = command<sayMore>(315);
void sayParts(Run& run, const LongText& text) { script_mes_cat(run.script, text.text); }
const auto saysParts = command<sayParts>(382);

void sayOwn(Run& run, int32 number) {
  // A phase of zero means that there is nothing to wait for, and the script runs on.
  if (const PHASE_SC wait = script_mes_def(run.script, number)) run.waitFor(wait);
}
const auto saysOwn = command<sayOwn>(159);

void waitForNext(Run& run) {
  if (auto page = pageOf(run.script)) page->setNextMode();
  run.waitFor(PHASE_SC_NEXT);
}
const auto nexts = command<waitForNext>(11);

void turnByItself(Run& run, int32 steps) {
  // Without a positive count this is an ordinary wait for the player; otherwise the count goes
  // into nextWait and the page is not put into next mode.
  if (steps <= 0) return waitForNext(run);
  run.script.messages.nextWait = steps;
  run.waitFor(PHASE_SC_NEXT);
}
const auto autoNexts = command<turnByItself>(136, masked);

void waitForClose(Run& run) {
  if (auto page = pageOf(run.script)) page->setCloseMode();
  run.waitFor(PHASE_SC_CLOSE);
}
const auto closes = command<waitForClose>(12);

/// Without waiting.
void closeAtOnce(Run& run) {
  if (auto page = pageOf(run.script)) {
    closeMessageWindow();
    page->SetNpcMsg("------------------------------");
  }
  // Only the state that forbids skipping is lifted; the locks set by setSkip stay.
  if (run.script.skip == SSF_NOT_SKIP) run.script.skip = SSF_FALSE;
}
const auto closesAtOnce = command<closeAtOnce>(142);

std::string labelOf(const Run& run, std::string text) {
  return text.starts_with('#') ? run.script.variables.getMenuParamStr(text) : text;
}

/// Where nothing is left to choose, the button leads on.
void show(const Run& run, const std::vector<std::string>& rows, bool isToRead) {
  const auto list = findAny<ScrollDialog>();
  // Without a dialog or a page nothing is shown, yet the callers still go on to wait.
  if (!list || !pageOf(run.script)) return;
  list->Init();
  if (isToRead || rows.empty())
    list->setViewMode();
  else
    list->setSelectMode();
  for (const auto& row : rows) list->addLine(row);
  list->SetScrollTop();
}

/// Each choice has a place where the script goes on.
struct Choice {
  std::string label;
  int32 target;
};
std::vector<Choice> readChoices(Run& run) {
  std::vector<Choice> choices(run.code.read<uint8>());
  for (auto& [label, target] : choices)
    label = run.code.read<std::string>(), target = run.code.read<int32>();
  return choices;
}

void showChoices(Run& run, const std::vector<Choice>& choices, bool isToRead) {
  // Twenty choices pass and twenty-one throw, before the targets of the previous menu are touched.
  if (choices.size() > kMostChoices) throw std::out_of_range("a menu has too many choices");
  std::vector<std::string> rows;
  auto& targets = run.script.messages.menuTargets;
  // Old targets must go first: row and target are added in pairs, so the number of a row is also
  // the index of its target.
  targets.clear();
  for (const auto& [label, target] : choices) {
    rows.push_back(labelOf(run, label));
    targets.push_back(target);
  }
  show(run, rows, isToRead);
  run.waitFor(PHASE_SC_MENU);
}

void askWhere(Run& run) {
  showChoices(run, readChoices(run), false);
  if (AreaManager::Instance()->isNormalField()) run.script.SetPlayerDefaultAnimationAndMovement();
}
const auto menus = command<askWhere>(13);

/// A bit hides a choice. "@" before the first one, even a hidden one, makes all of them lines to
/// read.
void askWhereOfSome(Run& run) {
  const int32 mask = run.code.read<uint8>();
  int32 hidden = run.code.read<int32>();
  const auto all = readChoices(run);
  // With bit 1 of the mask, the number just read names a variable that holds the hidden bits.
  if (mask & 1) hidden = run.value(hidden);
  const bool isToRead = !all.empty() && labelOf(run, all[0].label).starts_with('@');
  std::vector<Choice> choices;
  // Bit i hides choice i, counted from 0: a value of 5 drops the first and the third.
  for (size_t i = 0; i < all.size(); ++i)
    if (!(hidden >> i % 32 & 1)) choices.push_back(all[i]);
  showChoices(run, choices, isToRead || choices.size() == 1);
}
const auto someMenus = command<askWhereOfSome>(164);

/// "@" before the first one makes all of them lines to read, as does a single one.
void ask(Run& run) {
  std::vector<std::string> rows(run.code.read<uint8>());
  for (auto& row : rows) row = run.code.read<std::string>();
  if (rows.size() > kMostChoices) throw std::out_of_range("a list has too many lines");
  for (auto& row : rows) row = labelOf(run, row);
  // This must be settled before the next line cuts the mark away. Only "@" followed by a space is
  // cut; a bare "@" stays in the text.
  const bool isToRead = rows.size() == 1 || (!rows.empty() && rows[0].starts_with('@'));
  if (!rows.empty() && rows[0].starts_with("@ ")) rows[0].erase(0, 2);
  show(run, rows, isToRead);
  run.waitFor(PHASE_SC_SELECT);
}
const auto selects = command<ask>(104);

void setSkip(Run& run, int32 mode) {
  const auto area = AreaManager::Instance();
  switch (mode) {
    case 0:
      run.script.skip = SSF_FALSE;
      break;
    case 1:
      run.script.skip = SSF_NOT_SKIP;
      break;
    case 2:
      // In a private field mode 2 acts like mode 0; elsewhere it locks skipping like mode 5.
      run.script.skip = area->isPrivateField() ? SSF_FALSE : SSF_SKIP_LOCK;
      break;
    case 3:
      run.script.skip = SSF_FADE_LOCK;
      break;
    case 4:
      run.script.skip = SSF_TRUE;
      break;
    case 5:
      run.script.skip = SSF_SKIP_LOCK;
      break;
    default:
      break;
  }
}
const auto skips = command<setSkip>(148);

template <PHASE_SC phase>
void waitFor(Run& run) {
  run.waitFor(phase);
}
const auto stores = command<waitFor<PHASE_SC_STORE>>(15);
const auto inputs = command<waitFor<PHASE_SC_INPUT>>(45);

}  // namespace
}  // namespace morva
