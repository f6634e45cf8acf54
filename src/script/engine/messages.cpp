/*
 * Sorts a script's texts by their beginning into speech, log lines, notes for game masters and
 * quest changes, and turns keys and touches into answers that let the script go on. Buttons and
 * touches are first noted in keyPress or isTouched; dravet_mes_next and dravet_menu clear them
 * when they give an answer, so that one press doesn't count twice. Skipping goes its own way: it
 * clears the page and sets the phase so that the script runs on.
 */
#include "script/engine/messages.h"

#include <algorithm>

#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "presentation/screen/screen_fade.h"
#include "presentation/script/script_log.h"
#include "script/engine/script.h"
#include "script/ui/scroll_dialog.h"
#include "state/game_master.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

/// Old scripts have colours that the log has since given to others.
struct NewKind {
  int32 old, master, log;
};
// Old kind 12 becomes 20 for a game master and 1 in the log; a kind that isn't listed, such as 3,
// stays as it is.
constexpr NewKind kNewKinds[] = {
    {6, 12, 12}, {11, 19, 19}, {12, 20, 1}, {13, 6, 6}, {14, 13, 5}, {15, 21, 1}, {16, 11, 11},
};
int32 newKind(int32 old, int32 NewKind::* column) {
  const auto found = std::ranges::find(kNewKinds, old, &NewKind::old);
  return found == std::end(kNewKinds) ? old : found->*column;
}

/// "#L,6,text" and "#GM,6,text", without what stands before the kind.
struct KindAndText {
  int32 kind;
  std::string text;
  explicit KindAndText(const std::string& fields) {
    const auto parts = splitAt(fields, ",");
    kind = safeParseInt(parts[0]);
    if (parts.size() > 1) text = parts[1];
  }
};

std::string behind(const std::string& text, int32 units) {
  return textLength(text) > units ? substring(text, units) : "";
}

/// In the middle of the log's line.
std::string centered(const std::string& heading) {
  constexpr std::string_view kWideBlank = "　";
  constexpr int32 kLine = 26;
  // Blanks in the heading are dropped first, so that its own padding doesn't count. A length of 6
  // then gets (26 - 6) / 2 = 10 wide blanks in front, one of 25 or more gets none.
  std::string text = replaced(replaced(heading, " ", ""), kWideBlank, "");
  const int32 blanks = std::max(0, (kLine - textLength(text)) / 2);
  for (int32 i = 0; i < blanks; ++i) text.insert(0, kWideBlank);
  return text;
}

void writeToLog(const Script& script, const std::string& fields) {
  KindAndText line(fields);
  const auto& variables = script.variables;
  if (line.text.starts_with('@'))
    line.text = std::to_string(variables.getParam(safeParseInt(line.text)));
  if (line.text.starts_with('#')) line.text = variables.getMenuParamStr(line.text);
  // Looked for in the raw fields, so a bracket that only comes out of a variable makes no heading.
  // The kind doesn't count for a heading.
  if (fields.find("【") != std::string::npos)
    textLog().SetLog(MSG_INFO, centered(line.text));
  else
    textLog().SetLog(newKind(line.kind, &NewKind::log), line.text);
}

void tellMaster(const std::string& fields) {
  if (!isGameMaster()) return;
  const KindAndText line(fields);
  textLog().SetLog(newKind(line.kind, &NewKind::master), "CLIENT_" + line.text);
}

/// Who comes in between is read in the message log.
void say(const Script& script, const std::string& text) {
  if (auto page = pageOf(script))
    page->SetLog(MSG_NPC, text), openMessageWindow();
  else if (auto window = ScriptLog::Instance())
    window->SetNpcMsg(text);
}

Ref<ScrollDialog> list() { return findAny<ScrollDialog>(); }

}  // namespace

void script_mes(Script& script, const std::string& text) {
  if (text.empty()) return;
  if (text[0] != '#') return say(script, text);
  // A lone "#" is treated like "#F" and says nothing.
  switch (text.size() > 1 ? text[1] : 'F') {
    case 'F':
    case 'S':
      return;
    case 'G':
      // "#GM,6,text" leaves "6,text"; whatever else begins with "#G" is dropped.
      return text.starts_with("#GM") ? tellMaster(behind(text, 4)) : void();
    case 'L':
      return writeToLog(script, behind(text, 3));
    case 'Q':
      return changeQuest(script, text);
    default:
      return say(script, text.substr(1));
  }
}

void script_mes_cat(Script& script, std::string_view text) {
  std::string message;
  for (size_t i = 0; i < text.size(); ++i) {
    const size_t end = text[i] == '%' ? text.find('%', i + 1) : std::string_view::npos;
    if (text[i] == '\\') {
      if (++i < text.size()) message += text[i];
    } else if (end != std::string_view::npos) {
      // What a variable holds isn't scanned again, so a "/" in it ends no line. "a\/b/%5%c" says
      // "a/b", then the text of variable 5 with "c" behind it.
      message += script.variables.textOf(safeParseInt(text.substr(i + 1, end - i - 1)));
      i = end;
    } else if (text[i] == '/') {
      script_mes(script, std::exchange(message, {}));
    } else {
      message += text[i];
    }
  }
  // After a final "/" this is empty, and script_mes passes over it.
  script_mes(script, message);
}

Ref<ScriptLog> pageOf(const Script& script) {
  return script.isInBetween ? nullptr : ScriptLog::Instance();
}

void openMessageWindow() {
  if (auto window = ScriptLog::Instance()) window->forceDraw = true;
}

void closeMessageWindow() {
  if (auto window = ScriptLog::Instance()) window->forceDraw = false;
  if (auto rows = list()) rows->Init();
}

void closeSpeech() {
  closeMessageWindow();
  if (auto window = ScriptLog::Instance()) window->clearDrawLog();
}

bool dravet_mes_next(Script& script) {
  auto& messages = script.messages;
  // While this counts down, keys and touches aren't looked at. From 3, the first two calls give
  // false and the third turns the page.
  if (messages.nextWait > 0) {
    if (--messages.nextWait > 0) return false;
  } else if (script.keyPress & Script::KEY_SELECT) {
    script.keyPress &= ~Script::KEY_SELECT;
  } else if (!messages.isTouchWait || !messages.isTouched) {
    return false;
  }
  messages.isTouchWait = messages.isTouched = false;  // else the next page would turn unread
  return true;
}

int32 dravet_menu(Script& script) {
  const auto rows = list();
  // Without a list the answer is 0, so that the script doesn't wait for a choice nobody can make.
  const int32 chosen = rows ? rows->selectIndex : 0;
  if (chosen == -1) return -1;
  script.keyPress &= ~Script::KEY_SELECT;
  if (rows) rows->Init();
  if (auto window = ScriptLog::Instance()) window->clearDrawLog();
  return chosen;
}

void checkTouched(Script& script) {
  const auto window = ScriptLog::Instance();
  const auto button = window ? window->getPushedButton() : ScriptLog::NONE;
  if (script.keyPress) return;
  if (button == ScriptLog::NEXT) script.keyPress = Script::KEY_SELECT;
  if (button == ScriptLog::SKIP && script.checkScriptSkip()) script.keyPress = Script::KEY_S2;
}

// Assigned, not compared: a touch is kept only while a page waits for one.
bool isTouched(Script& script) { return script.messages.isTouched = script.messages.isTouchWait; }

bool isTouchedDown(Script& script) {
  // As size_t, -1 becomes greater than the number of panels, so one comparison covers both ends.
  const auto panel = size_t(script.person.panel);
  const auto& panels = script.field.panels;
  if (script.isRunning() || panel >= panels.size() || panels[panel].mode != EventPanel::TAPPED)
    return false;
  script.setSelected();
  return true;
}

void script_checkExtraKey(Script& script) {
  auto& skip = script.skip;
  if (skip == SSF_FADE_LOCK) {
    const auto& fade = scriptFade();
    // The lock holds until one of the two fades has ended; the key is then looked at in the same
    // call.
    if (!fade.isFadeinEnd() && !fade.isFadeoutEnd()) return;
    skip = SSF_FALSE;
  }
  // Here the key stays in keyPress, while further down it is used up even if the skip is refused.
  if (skip == SSF_NOT_SKIP || skip == SSF_SKIP_LOCK) return;
  const int32 keys = featureConfig().isUseSettingSkipButton == 1 ? Script::KEY_S1 | Script::KEY_S2
                                                                 : Script::KEY_S2;
  if (!(script.keyPress & keys)) return;
  script.keyPress &= ~keys;
  if (skip != SSF_FALSE || refusesSkipKey(script.phase)) return;
  // This has to come before the phase is set to PHASE_SC_EXE, which no longer tells what the
  // script was waiting for.
  if (script.phase == PHASE_SC_CLOSE) closeMessageWindow();
  if (script.phase == PHASE_SC_NEXT || script.phase == PHASE_SC_CLOSE)
    if (auto window = ScriptLog::Instance()) window->clearDrawLog();
  script.phase = PHASE_SC_EXE;
  skip = SSF_TRUE;
  script.messages.nextWait = 0;
}

}  // namespace morva
