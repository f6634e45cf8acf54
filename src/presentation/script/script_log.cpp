/*
 * Writes what is said into a window, page by page, and tells whether a script holds the player.
 * SetLog fills one line after another and clearDrawLog ends the page; _hasPage makes the first
 * line of the next page wipe what forceDraw has left standing. ScriptWindows creates the windows
 * for the scenes that it is placed in.
 */
#include "presentation/script/script_log.h"

#include "engine/object/scene.h"
#include "engine/ui/picture.h"
#include "ui/log/text_log.h"
#include "ui/ui_resources_loader.h"
#include "world/surroundings.h"

namespace morva {
namespace {

/// Brings the windows of the scripts into their scenes.
class ScriptWindows : public Component {
  void onCreate() override {
    for (auto* name : {"UI_ScriptLog", "UI_ScriptMinWindow", "UI_BossMessage"})
      UIResourcesLoader::create(name)->setParent(&object());
  }
  MEMBERS(ScriptWindows, Component)
};
const auto placedScriptWindows = inScenes<ScriptWindows>("Game", "Island", "EffectStage");

}  // namespace

void ScriptLog::onStart() {
  SetNpcName("");
  clearDrawLog();
  _skip->setActive(false);
}

void ScriptLog::onStep() { _skip->setActive(canSkip()); }

void ScriptLog::showNext(bool shown) {
  _next->setActive(shown);
  _window->find<Picture>()->touchable = true;
}

void ScriptLog::setTouchMode() {
  // This comes first, because showNext makes the words touchable again.
  showNext(false);
  _window->find<Picture>()->touchable = false;
}

void ScriptLog::SetLog(int32 type, const std::string& text) {
  if (!std::exchange(_hasPage, true)) {
    for (auto& line : _lines) line->text = "";
    _line = 0;
  }
  if (type == MSG_NPC) SetNpcMsg(text);
  _window->setActive(true);
  _lines[_line]->text = text;
  _line = (_line + 1) % _lines.size();
}

void ScriptLog::SetNpcMsg(const std::string& text) {
  int32 remembered = 3;  // nobody wants to read the same again
  if (text.empty() || text == " " || text == "　") return;
  auto& said = textLog().GetNpcLogList();
  for (auto line = said.rbegin(); line != said.rend() && remembered > 0; ++line) {
    // A text found among the last three messages that aren't empty is not logged again.
    if (line->message == text) return;
    remembered -= !line->message.empty();  // else it is the rest of a longer one
  }
  textLog().SetLog(MSG_NPC, text);
}

void ScriptLog::clearDrawLog() {
  _hasPage = false;
  showNext(false);
  // Text and window stay as they are; the next SetLog resets _line.
  if (forceDraw) return;
  for (auto& line : _lines) line->text = "";
  _line = 0;
  _window->setActive(false);
}

void ScriptLog::SetNpcName(const std::string& name) {
  _name->text = name;
  showNpcName();
}

void ScriptLog::hideNpcName(bool hidden) {
  _isNameHidden = hidden;
  showNpcName();
}

// Depends on both the name and the hiding, so the setters of either end here.
void ScriptLog::showNpcName() { _namePlate->setActive(!_name->text->empty() && !_isNameHidden); }

bool isHeldByScript() {
  const auto& around = surroundings();
  const auto speech = ScriptLog::Instance();
  // A pause frees the player even while the window shows.
  return !around.isScriptPaused() && (around.isScriptRunning() || (speech && speech->isDisplay()));
}

}  // namespace morva
