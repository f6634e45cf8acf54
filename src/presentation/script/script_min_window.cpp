/*
 * Runs a small text window through its states: MOVING slides the sheet in, DISP counts the time
 * down, HIDE slides it out, and EndWindow returns to NONE. SetDraw starts the run, and onStep
 * carries it on even while a menu hides the content.
 */
#include "presentation/script/script_min_window.h"

#include "engine/base/clock.h"
#include "engine/object/existing.h"
#include "foundation/text.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"

namespace morva {

void ScriptMinWindow::SetDraw(int32 displayTime, std::string_view text) {
  // 30 gives 3000 milliseconds; 255 gives -1, which DISP doesn't count down.
  _timeLeft = displayTime == kUntilClosed ? -1 : float(displayTime) * 100;
  _text->text = replaced(text, "/", "\n");
  _content->setActive(true);
  // A time of 0 starts in place and slides out at once.
  const bool stays = _timeLeft != 0;
  _sheet->setPosition({stays ? -_sheet->size().x : 0, 0});
  _state = stays ? MOVING : HIDE;
}

void ScriptMinWindow::EndWindow() {
  _content->setActive(false);
  _timeLeft = 0;
  _state = NONE;
}

/// A menu or a running script needs the place.
bool ScriptMinWindow::isInTheWay() const {
  auto menus = existing<UIHierarchyManager>();
  const bool hasMenu = menus && menus->GetAllHierarchyCount() > 0;
  return hasMenu || callIfSet(uiSurroundings().menuListShown) ||
         callIfSet(uiSurroundings().scriptRunning);
}

void ScriptMinWindow::onStep() {
  if (_state == NONE) return;
  _content->setActive(!isInTheWay());
  const float width = _sheet->size().x, passed = clock().frameSeconds();
  // Two widths a second, so a slide takes half a second.
  const float step = width * 2 * passed, x = _sheet->position().x;
  if (_state == MOVING) {
    _sheet->setPosition({std::min(x + step, 0.f), 0});
    if (x + step >= 0) _state = DISP;
  } else if (_state == DISP && _timeLeft >= 0) {
    _timeLeft = std::max(_timeLeft - passed * 1000, 0.f);
    if (_timeLeft == 0) _state = HIDE;
  } else if (_state == HIDE) {
    _sheet->setPosition({x - step, 0});
    if (x - step <= -width) EndWindow();
  }
}

}  // namespace morva
